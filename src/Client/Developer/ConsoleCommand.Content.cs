/*
 * Sends the server two commands about content, with words instead of numbers, so both use the
 * overload of GameMaster.Send that takes Params.
 */
using Com;

namespace OrvGame;

// What the developer's own server publishes.
public static partial class ConsoleCommand
{
    [DebugCommand("publish", "Has the server publish a folder that the packer has written")]
    public static void Publish(string folder) => GameMaster.Send("publish", [new Param { S = folder }], null);

    /// <summary>
    /// The console splits a line at blanks, hence the underscore: "hottext title Well_done" sends
    /// "Well done". Underscores in the key are kept.
    /// </summary>
    [DebugCommand("hottext", "Has the server change a text in the present language; _ stands for a blank")]
    public static void HotText(string key, string words) => GameMaster.Send("hot_text",
        new[] { key, $"{I18N.Instance.CurrentLanguage}", words.Replace('_', ' ') }.Select(word => new Param { S = word }), null);
}
