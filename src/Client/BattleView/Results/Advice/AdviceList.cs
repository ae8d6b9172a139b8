using OrvEngine;

namespace OrvGame;

/// <summary>What would help the next time.</summary>
public sealed class AdviceList : Component
{
    public List<BattleLoseItem> loseFailedGuideContent;

    static FailedGuideManager Advice => FailedGuideManager.Instance;

    /// <summary>A tap hands over the way to where the advice can be followed.</summary>
    public void OnChosen(Action<Action> go)
    {
        foreach (var (i, advice) in loseFailedGuideContent.Index())
            advice.adviceBtn.OnClickWithSound(() =>
            {
                TrackingManager.Instance.TrackingClick($"defeat_guide_{Advice.CurrentFailedGuideIdList[i]}");
                go(() => Advice.GoFailedGuideTarget(i));
            });
    }

    /// <summary>It hides where it is not wanted or has nothing to say.</summary>
    public void Show(bool isWanted)
    {
        if (isWanted) Advice.CheckTrigger();
        int[] ways = isWanted ? [.. Advice.CurrentFailedGuideIdList] : [];
        Object.Active = ways.Length > 0;
        foreach (var (i, advice) in loseFailedGuideContent.Index())
        {
            advice.Object.Active = i < ways.Length;
            if (i < ways.Length) advice.Init(ways[i]);
        }
    }
}

/// <summary>One piece of advice.</summary>
public sealed class BattleLoseItem : Component
{
    public Button adviceBtn;
    public Image iconImg;
    public Text nameText;

    public void Init(int failedGuideID)
    {
        if (TableManager.GetImproveWaysByID(failedGuideID) is not { } way) return;
        nameText.Value = I18N.T(way.NameDec);
        ViewHelper.ChangeSpriteTexture(iconImg, way.Icon);
    }
}
