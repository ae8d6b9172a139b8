using OrvEngine;

namespace OrvGame;

/// <summary>Compares the bonuses of both sides.</summary>
public sealed class BattleAttributeAdditionUI : UIPopup
{
    public Button btnClose;
    public Text playerNameTxt, playerPowerTxt, enemyNameTxt, enemyPowerTxt;

    /// <summary>Players have a picture of their own, all others the sign of their side.</summary>
    public Image playerPveAvatar, enemyPveAvatar;
    public CommonAvatar playerAvatar, enemyAvatar;
    public Toggle soldiersToggle, HerosToggle;
    public LoopList attributeList;
}

/// <summary>One attribute on both sides.</summary>
public sealed class BattleAttributeAdditionItem : Component
{
    const string None = "-";
    const float TipOffset = .25f, TipWidth = 400;

    public Image attributeImg;
    public Text attributeNameTxt, playerAttributeTxt, enemyAttributeTxt;

    /// <param name="enemy">None where an army is only arranged.</param>
    public void Show(int attributeId, Func<string, float> player, Func<string, float>? enemy)
    {
        if (TableManager.GetAttributeEnumByID(attributeId) is not { } row) return;
        ViewHelper.ChangeSpriteTexture(attributeImg, row.Icon);
        attributeNameTxt.Value = I18N.T(row.Name);
        // What is taken off, such as damage, is the better the less it is.
        var lessening = TableManager.GetWarHallBaseByID("blue_war_flag_attribute")?.Param.Split('|') ?? [];
        var lessens = lessening.Contains($"{attributeId}");
        playerAttributeTxt.Value = TextOf(player(row.Attribute), lessens);
        enemyAttributeTxt.Value = enemy == null ? "" : TextOf(enemy(row.Attribute), lessens);
    }

    protected override void OnCreated() => attributeImg.OnClickWithSound(() => UIManager.Instance.ShowUI<CommonTips>(
        new CommonTipsVO("", attributeNameTxt.Value, attributeImg.Object.Rect, TipOffset, width: TipWidth,
            alignment: TextAnchor.MiddleCenter)));

    static string TextOf(float rate, bool lessens) =>
        rate == 0 ? None : (lessens ? "-" : "+") + BattleAttributeBufferItem.PercentOf(rate);
}
