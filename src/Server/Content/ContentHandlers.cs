namespace OrvServer;

/// <summary>How a developer publishes from the debug console.</summary>
class ContentHandlers : Handlers
{
    [GameMaster("publish")]
    void Publish(Player player, string folder) => Game.Content.Publish(folder);

    [GameMaster("hot_text")]
    void SetHotText(Player player, string key, string language, string text) => Game.HotTexts.Set(key, language, text);
}
