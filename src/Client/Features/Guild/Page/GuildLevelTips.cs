/*
 * Fills a popup with one row for each key of the guild level table, and each row looks up its
 * level's buff and spreads the attributes over a fixed set of icons. Refresh passes the guild's
 * present level, so the lit row moves along with it.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>What each level of a guild gives its members.</summary>
[GuildForm]
public sealed class GuildLevelTips : UIPopup
{
    public Button btnClose;
    public ListPoolComponent content;
}

/// <summary>Lists all levels, and lights the guild's.</summary>
public sealed class GuildLevelTipsMediator : UIBaseMediator<GuildLevelTips>
{
    public override void OnRegister() => View.btnClose.OnClickWithSound(View.CloseUI);

    protected override void Refresh() => View.content.Fill(TableManager.GetGuildLevel().Keys,
        (GuildLevelTipsAttribute row, int level) => row.SetBuffLevel(level, level == GuildProxy.Instance.GetGuildLevel()));
}

/// <summary>A level and its bonus.</summary>
public sealed class GuildLevelTipsAttribute : Component
{
    const float Dimmed = .8f;

    public Text txtLevel;
    public Image highLightImage;
    public List<Image> attrIcons;
    public List<Text> txtAttrValues;

    public void SetBuffLevel(int level, bool highLight)
    {
        txtLevel.Value = GuildTexts.Level(level);
        highLightImage.Object.Active = highLight;
        // Level leads to buff id, and that to the buff; both table rows must exist.
        var buff = TableManager.GetAttributeBuffByID(TableManager.GetGuildLevelByID(level)!.GuildBuff)!;
        // Ids and values belong together by position, so lists of unequal length are not shown.
        if (buff.AttributeId.Count != buff.ModifyValue.Count) return;
        foreach (var (slot, icon) in attrIcons.Index())
        {
            // With two attributes and four icons, slots 2 and 3 are hidden through their parents.
            icon.Transform.Parent!.Object.Active = slot < buff.AttributeId.Count;
            if (slot >= buff.AttributeId.Count) continue;
            ViewHelper.ChangeSpriteTexture(icon, TableManager.GetAttributeEnumByID(buff.AttributeId[slot])!.Icon);
            // Values are hundredths of a percent: 500 is written as +5%.
            txtAttrValues[slot].Value = $"+{buff.ModifyValue[slot] / 100}%";
        }
        Object.SetGrey(!highLight, Dimmed);
        // Rows are filled again on refresh, so an existing group is reused and its alpha set both
        // ways.
        Object.GetOrAddComponent<CanvasGroup>().Alpha = highLight ? 1 : Dimmed;
    }
}
