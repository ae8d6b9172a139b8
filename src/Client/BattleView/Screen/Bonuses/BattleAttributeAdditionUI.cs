using OrvEngine;

namespace OrvGame;

/// <summary>Compares the bonuses of both sides.</summary>
public sealed class BattleAttributeAdditionUI : UIBase
{
    public Button btnClose;
    public Text playerNameTxt, playerPowerTxt, enemyNameTxt, enemyPowerTxt;
    public Toggle soldiersToggle, HerosToggle;
    public LoopList attributeList;

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.ImPenetrable);
}

/// <summary>One attribute on both sides.</summary>
public sealed class BattleAttributeAdditionItem : Component
{
    const string None = "-";

    public Image attributeImg;
    public Text attributeNameTxt, playerAttributeTxt, enemyAttributeTxt;

    public void Show(int attributeId, Func<string, float> player, Func<string, float> enemy)
    {
        if (TableManager.GetAttributeEnumByID(attributeId) is not { } row) return;
        ViewHelper.ChangeSpriteTexture(attributeImg, row.Icon);
        attributeNameTxt.Value = I18N.T(row.Name);
        playerAttributeTxt.Value = TextOf(player(row.Attribute));
        enemyAttributeTxt.Value = TextOf(enemy(row.Attribute));
    }

    static string TextOf(float rate) =>
        rate == 0 ? None : (rate > 0 ? "+" : "") + BattleAttributeBufferItem.PercentOf(rate);
}
