using Logic;

namespace OrvGame;

/// <summary>The keys of what the page of a daily mode says.</summary>
public sealed record DungeonTexts(string Title, string Help, string Remaining, string Question, string Bought, string SoldOut,
    string NoneLeft);

/// <summary>What the pages of the daily modes share: help, the way back, and the sale of chances.</summary>
public abstract class DungeonPageMediator<TPage>(DungeonTexts texts) : UIBaseMediator<TPage, object?> where TPage : DungeonPage
{
    protected abstract DungeonModeProxy State { get; }

    protected ChancePurchase Purchase => new()
    {
        Prices = State.Prices, Counts = () => (State.LeftChallengeTimes, State.LeftBuyTimes),
        Send = State.C2S_BuyChallengeChances,
        QuestionKey = texts.Question, CountKey = texts.Bought, SoldOutKey = texts.SoldOut, NoneLeftKey = texts.NoneLeft,
        Source = "notEnoughCamp",
    };

    public override void OnRegister()
    {
        View.backBtn.OnClickWithSound(View.CloseToMain);
        View.tipsBtn.OnClickWithSound(() => CommonTips.ShowHelp(View.tipsBtn, texts.Help, texts.Title));
        View.addTimesBtn.OnClickWithSound(() => Purchase.Offer());
        On(State.Mode.ShowBuy, () => Purchase.Offer());
        On(State.Mode.ChancesChanged, UpdateBuyTimesShow);
    }

    protected static void ShowSwept(IList<Item> rewards) =>
        UIManager.Instance.ShowUI<CommonRewardUI>(BattleResultInfo.Merged(rewards));

    protected override void Refresh()
    {
        View.addTimesBtn.Object.Active = Purchase.IsOffered;
        UpdateBuyTimesShow();
    }

    /// <summary>If none is left, one is offered, or the player is told that it is over for today.</summary>
    protected bool CheckChance()
    {
        if (State.LeftChallengeTimes > 0) return true;
        if (State.LeftBuyTimes > 0) Notify(State.Mode.ShowBuy);
        else Toast(texts.NoneLeft);
        return false;
    }

    /// <summary>The chances have changed, and perhaps the progress with them.</summary>
    protected virtual void UpdateRows() => View.listView.RefreshShown();

    void UpdateBuyTimesShow()
    {
        View.remainTimesText.Value = I18N.T(texts.Remaining, "num", State.LeftChallengeTimes);
        UpdateRows();
    }
}
