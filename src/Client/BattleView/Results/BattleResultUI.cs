using OrvEngine;

namespace OrvGame;

/// <summary>The end of every battle beyond the road: the player leaves, or fights on.</summary>
public sealed class BattleResultUI : ResultSheet
{
    static readonly Colour sGain = new(143 / 255f, 240 / 255f, 83 / 255f), sLoss = new(1, 0.55f, 0.48f);

    /// <summary>Where another battle may follow, its button is the golden one, and leaving has a smaller one.</summary>
    public Button leaveBtn, retryBtn;
    public SceneObject nextObject, leaveObject, retryObject, flags;
    public Text retryText, noteText;
    public AdviceList failedGuideContent;

    public SceneObject standingRow, changeObj, upArrowObj, downArrowObj, balanceObj;
    public Image emblem;
    public Text standingLabel, standingText, changeText;

    public void ShowStanding(ResultStanding? standing)
    {
        standingRow.Active = standing != null;
        if (standing == null) return;
        ViewHelper.ChangeSpriteTexture(emblem, standing.Emblem);
        standingLabel.Value = I18N.T(standing.LabelKey);
        standingText.Value = standing.Value;
        changeObj.Active = standing.Change != null;
        if (standing.Change is not { } change) return;
        changeText.Value = $"{change:+0;-0;0}";
        changeText.Colour = change > 0 ? sGain : change < 0 ? sLoss : Colour.White;
        (upArrowObj.Active, downArrowObj.Active, balanceObj.Active) = (change > 0, change < 0, change == 0);
    }

    public void ShowRepeat(string? labelKey)
    {
        nextObject.Active = labelKey == null;
        leaveObject.Active = retryObject.Active = labelKey != null;
        if (labelKey != null) retryText.Value = I18N.T(labelKey);
    }
}
