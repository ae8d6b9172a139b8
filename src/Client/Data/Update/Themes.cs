namespace OrvGame;

/// <summary>The scenery of later stages may come after the rest of an update.</summary>
public static class Themes
{
    /// <summary>This theme, or the first of all while its scenes are still on their way.</summary>
    public static int AtHand(int theme) =>
        TableManager.GetThemesResourceByID(theme) is { } row
        && (IsMissing("Battle", row.LevelScene) || IsMissing("Home", row.AreaBg))
            ? TableManager.GetConfig().InitialThemesResource
            : theme;

    static bool IsMissing(string kind, string scene) =>
        ContentVersionManager.Instance.CheckBundleNeedDownload($"Scenes/{kind}/{scene}");
}
