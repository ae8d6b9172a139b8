using OrvEngine;

namespace OrvGame;

/// <summary>One of the two rewards of a row of the lap track.</summary>
public sealed class PassRewardTrack : Component
{
    const float TickScale = .55f, TickSeconds = .5f;

    public CommonItemUI2 rewardItem;
    public SceneObject effect, redTipsObj;
    public Text amount, redTipsText;

    CanvasGroup Tick => rewardItem.tickedObj.GetOrAddComponent<CanvasGroup>();

    /// <param name="badge">For so many laps it can be claimed at once; 0 says nothing of that.</param>
    public void Show(string reward, ClaimState state, int badge)
    {
        if (ItemHelper.ParseItemStrToListItem(reward) is [var item, ..])
        {
            rewardItem.UpdateData(item, state == ClaimState.Claimed);
            amount.Value = $"x{item.Count}";
        }
        rewardItem.SetTickScale(TickScale);
        Tweens.Kill(Tick);
        Tick.Alpha = 1;
        effect.Active = state == ClaimState.Claimable;
        (redTipsObj.Active, redTipsText.Value) = (effect.Active && badge > 0, $"{badge}");
    }

    public void ShowClaimed()
    {
        effect.Active = redTipsObj.Active = false;
        rewardItem.TickCheck();
        Tick.Alpha = 0;
        Tick.TweenFade(1, TickSeconds);
    }
}
