using OrvEngine;

namespace OrvGame;

/// <summary>The player's guild: its card, and the ways to all that it offers.</summary>
[GuildForm]
public sealed class GuildPageUI : UIBase
{
    public GuildCrest crest;
    public Text txtGuildName, txtGuildPower, txtGuildLevel, txtGuildExp, txtGuildPresident, txtGuildManifasto, txtGuildCode;
    public Slider imgGuildExpFill;
    public Button btnClose, btnTips, btnSign, btnDonation, btnMember, btnSupport, btnShop, btnSetting, btnActivity, btnRank;

    /// <summary>The leader's editors take the places of what they edit, until the return key or a tap beside them.</summary>
    public Button btnManifesto, btnCodeEdit, btnEndEditing;
    public InputField manifestoField, codeField;
    public SceneObject codeObj;

    public void Edit(InputField field, string text)
    {
        ShowEditor(field);
        field.Value = text;
        field.Focus();
    }

    public void ShowEditor(InputField? field)
    {
        btnEndEditing.Object.Active = field != null;
        manifestoField.Object.Active = field == manifestoField;
        codeField.Object.Active = field == codeField;
        codeObj.Active = field != codeField;
    }

    protected override void OnCreated()
    {
        txtGuildName.Markup = txtGuildManifasto.Markup = txtGuildCode.Markup = false;
        codeField.Max = GuildRules.LongestCode;
        GuildInputs.ForManifesto(manifestoField);
    }
}
