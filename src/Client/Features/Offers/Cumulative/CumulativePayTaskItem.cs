/*
 * Draws one spending task: its goal, progress, rewards and claim button. UpdateInfo has Write turn
 * the amounts into text, shows or hides the parts by the task's state and stores the claim action
 * in mClaim. The click handler is registered once in OnCreated and invokes whatever action the
 * last UpdateInfo stored, so the item can be filled again for another task.
 */
using System.Globalization;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>An amount to spend, how far the player is, and the reward.</summary>
public sealed class CumulativePayTaskItem : Component
{
    const string Lacking = "FF4C4CFF";

    public Button claimBtn;
    public RewardRow rewardsContainer;
    public Text taskDesTxt, taskTargetTxt, taskProgressTxt;
    public SceneObject claimedObj, canClaimRedDot;

    Action? mClaim;

    /// <summary>Money is shown in the store's currency, rounded so that a target never looks reached too early.</summary>
    public static (string Goal, string Current, string Target) Write(CumulativePayType type, string current, string target,
        decimal rate, string currency)
    {
        return type switch
        {
            CumulativePayType.CumulativeCoin => (Short(target), Short(current), Short(target)),
            CumulativePayType.CumulativeDiamond => (Short(target), current, target),
            _ => (currency + Money(target, Math.Ceiling), Money(current, Math.Floor), Money(target, Math.Ceiling)),
        };

        static string Short(string amount) => StringUtils.ToShort((long)CumulativePayProxy.Amount(amount));

        // Rounds at the second decimal after the conversion: 4.99 at a rate of 0.9 is 4.491, so as
        // a target it reads 4.5 and as a current amount 4.49.
        string Money(string dollars, Func<decimal, decimal> round) =>
            (round(CumulativePayProxy.Amount(dollars) * rate * 100) / 100).ToString("0.##", CultureInfo.InvariantCulture);
    }

    public void UpdateInfo(CumulativePayType type, CumulativePayTask task, string currentCount,
        Action<CumulativePayType, int> callBack)
    {
        var store = StoreManager.Instance;
        var (goal, current, target) = Write(type, currentCount, task.TargetCount, (decimal)store.PriceRateByUSD, store.Currency);
        var state = (RewardState)task.State;
        var isOpen = state == RewardState.Closed;
        (taskDesTxt.Value, taskTargetTxt.Value) = (I18N.T(CumulativePayProxy.TextKey("text", type)), goal);
        // Once the task is past the closed state the target also stands in for the current amount,
        // so it reads as full, such as 500/500, whatever currentCount says.
        taskProgressTxt.Value = $"{(isOpen ? StringHelper.ColorText(current, Lacking) : target)}/{target}";
        claimedObj.Active = state == RewardState.Claimed;
        canClaimRedDot.Active = state == RewardState.Reached;
        claimBtn.Object.Active = !claimedObj.Active;
        claimBtn.Object.SetGrey(isOpen);
        // Stays null unless the reward is reached, so a tap on the grey button invokes nothing.
        mClaim = canClaimRedDot.Active ? () => callBack(type, task.TaskID) : null;
        rewardsContainer.Show(task.Rewards);
    }

    protected override void OnCreated() => claimBtn.OnClickWithSound(() => mClaim?.Invoke());
}
