using System.Globalization;
using Logic;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>Names of the drawings for qualities, species and professions, their words, and putting them on images.</summary>
public static class ViewHelper
{
    // Relics have the qualities of their colours, ten higher.
    const int Relic = 10;

    const int UnitStep = 100;

    static readonly string[] sQualities = ["white", "blue", "purple", "yellow"];

    static readonly Dictionary<int, string> sQualityTexts = new()
    {
        [1] = "ui_drawSoldiers_lab_02", [2] = "ui_drawSoldiers_lab_03",
        [3] = "ui_drawSoldiers_lab_04", [4] = "ui_drawSoldiers_lab_09",
    };

    /// <summary>Keeps the old drawing when there is none of that name.</summary>
    public static void ChangeSpriteTexture(Image? image, string name)
    {
        if (image != null && AssetLoader.LoadSprite(name) is { } sprite) image.Sprite = sprite;
    }

    public static void SetItemIcon(Image image, int templateId) => ChangeSpriteTexture(image, GetItemIcon(templateId));

    /// <summary>The name of its drawing; empty for an unknown item.</summary>
    public static string GetItemIcon(int templateId) => TableManager.GetItemByID(templateId)?.Icon ?? "";

    public static string GetItemName(int templateId) => I18N.T(TableManager.GetItemByID(templateId)?.Name ?? "");

    /// <summary>What it is good for. A flag gets its strength only when somebody gains it.</summary>
    public static string GetItemDesc(Item item)
    {
        var row = TableManager.GetItemByID(item.TempID);
        if (row?.ItemType != ItemHelper.ITEM_TYPE_BATTLE_HALL_FLAG) return I18N.T(row?.Desc ?? "");
        return I18N.T(row.Desc, "num1", item.IParam > 0 ? Percent(item.IParam)
            : $"{Percent(HallRules.WeakestFlag)}–{Percent(HallRules.StrongestFlag)}");
    }

    public static void SetSoldierIcon(RawImage image, int soldierId) =>
        image.Texture = UnitFigures.Portrait(soldierId, IsHero(soldierId) ? PortraitCut.Tall : PortraitCut.Card) ?? image.Texture;

    public static void SetCampCardUIIcon(RawImage image, int soldierId) =>
        image.Texture = UnitFigures.Portrait(soldierId, PortraitCut.Face) ?? image.Texture;

    public static void SetSoldierIconBorder(Image image, int soldierId)
    {
        var isRelic = TableManager.GetSoldiersByID(soldierId)?.Color > Relic;
        SetBorder(image, soldierId, isRelic ? "cardframe_{0}_nft" : "cardframe_{0}");
    }

    public static void SetCampCardUIIconBorder(Image image, int soldierId) => SetBorder(image, soldierId, "avatarframe_{0}");

    public static void SetHeroFragIconBorder(Image image, int heroId) => SetBorder(image, heroId, "cardframe_{0}_frag");

    /// <summary>For soldiers who can rise no higher.</summary>
    public static void SetMaxLvSoldierIconBorder(Image image, int soldierId) => SetBorder(image, soldierId, "cardframe_{0}_top");

    /// <summary>The paper of a list's row, on which the player's own stands out.</summary>
    public static void SetRowPaper(Image? paper, bool isOwn) => ChangeSpriteTexture(paper, isOwn ? "panel_row_hot" : "panel_row");

    public static string GetItemFrameBg(int quality) => "iconframe_" + QualityName(quality);

    public static string GetCardFrame(int quality) => "cardframe_" + QualityName(quality);

    public static string GetCardBg(int quality) => "cardback_" + QualityName(quality);

    public static string GetItemFragFrameImg(int quality) => $"iconframe_{FragmentName(quality)}_frag";

    public static string GetFragProgressImg(int quality) =>
        quality > Relic ? "icon_item_nftstone" : "icon_fragments_" + FragmentName(quality);

    public static string GetRacePath(int race) => $"hero_sp_{race}";

    public static string GetRaceIconPath(int race) => $"soldier_sp_{race}";

    public static string GetProfessionPath(int profession) => $"hero_pro_{profession}";

    public static string GetQualityPath(int quality) => quality switch
    {
        1 or 2 or 12 => "legend_1",
        3 or 13 => "legend_2",
        4 or 14 => "legend_3",
        _ => "",
    };

    public static string GetNFTBuffIconPath(int buffId) => buffId switch
    {
        GameConstant.ADDITION_DEF_ID => "icon3",
        GameConstant.ADDITION_ATK_ID => "icon2",
        _ => "icon1",
    };

    public static string GetRaceText(int race) => I18N.T($"ui_card_bank_species_0{race}");

    public static string GetProfessionText(int profession) => I18N.T($"ui_card_bank_professions_0{profession}");

    public static string GetQualityText(int quality) =>
        sQualityTexts.TryGetValue(quality % Relic, out var key) ? I18N.T(key) : "";

    /// <summary>"12.5%" for 1250.</summary>
    public static string Percent(int tenThousandths) => PercentOf(tenThousandths / 10000f);

    /// <summary>"12.5%" for 0.125.</summary>
    public static string PercentOf(float share) => (share * 100).ToString("G6", I18N.Numbers) + "%";

    /// <summary>A value as it is (0), as a share of a hundred (1) or in seconds (2).</summary>
    public static string GetAttSuffix(string text, int kind) => kind switch
    {
        0 => text,
        1 => PercentOf(float.Parse(text, CultureInfo.InvariantCulture)),
        2 => Seconds(text),
        _ => "",
    };

    /// <summary>"2.5s" for "2.5", as the tables write it.</summary>
    public static string Seconds(string number) =>
        I18N.T("ui_common_seconds", "num", number.Replace(".", I18N.Numbers.NumberDecimalSeparator));

    /// <summary>The unit whose picture an item shows, by the number of its model; 0 where it is a thing.</summary>
    public static int GetPortraitUnit(Tab_Item item)
    {
        if (ItemHelper.GetSoilderByTemID(item.Id) is var soldier and > 0) return soldier;
        // The icon of an avatar ends with the unit that it shows; any of its levels will do.
        if (item.ItemType != ItemHelper.ITEM_TYPE_AVATAR) return 0;
        return int.TryParse(item.Icon[(item.Icon.LastIndexOf('_') + 1)..], out var unit) ? unit * UnitStep + 1 : 0;
    }

    static bool IsHero(int soldierId) => TableManager.GetSoldiersByID(soldierId)?.SoldiersType == (int)SoldierType.Hero;

    static void SetBorder(Image image, int soldierId, string name)
    {
        if (TableManager.GetSoldiersByID(soldierId) is { } row && row.Color % Relic is >= 1 and <= 4)
            ChangeSpriteTexture(image, string.Format(CultureInfo.InvariantCulture, name, QualityName(row.Color % Relic)));
    }

    static string QualityName(int quality) => sQualities[quality is >= 1 and <= 4 ? quality - 1 : 0];

    // The least a shard can be is blue.
    static string FragmentName(int quality) => quality is 3 or 4 ? QualityName(quality) : "blue";
}
