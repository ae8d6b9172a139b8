using OrvEngine;

namespace OrvGame;

/// <summary>Names of the drawings for qualities, species and professions, and putting them on images.</summary>
public static class ViewHelper
{
    /// <summary>Keeps the old drawing when there is none of that name.</summary>
    public static void ChangeSpriteTexture(Image? image, string name)
    {
        if (image != null && AssetLoader.LoadSprite(name) is { } sprite) image.Sprite = sprite;
    }

    public static string GetItemFrameBg(int quality) => "iconframe_" + QualityName(quality);

    public static string GetCardFrame(int quality) => "cardframe_" + QualityName(quality);

    public static string GetCardBg(int quality) => "cardback_" + QualityName(quality);

    public static string GetItemFragFrameImg(int quality) => quality switch
    {
        3 => "iconframe_purple_frag",
        4 => "iconframe_yellow_frag",
        _ => "iconframe_blue_frag",
    };

    public static string GetRaceIconPath(int race) => $"soldier_sp_{race}";

    public static string GetProfessionPath(int profession) => $"hero_pro_{profession}";

    static string QualityName(int quality) => quality switch { 2 => "blue", 3 => "purple", 4 => "yellow", _ => "white" };
}
