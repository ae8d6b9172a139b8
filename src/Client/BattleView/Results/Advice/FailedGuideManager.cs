using Logic;

namespace OrvGame;

/// <summary>After a lost battle: what the player could do right now to grow stronger, and the way there.</summary>
public sealed class FailedGuideManager : Singleton<FailedGuideManager>
{
    const int Most = 3, NormalRecruitPage = 1, HighRecruitPage = 2;

    // The screens that show the hand. The shop and the first page of recruits have none.
    static readonly Dictionary<AdvicePage, string> sForms = new()
    {
        [AdvicePage.Battle] = nameof(MainBattleUI),
        [AdvicePage.Home] = nameof(HomePage),
        [AdvicePage.Hero] = nameof(HeroDetailUI),
        [AdvicePage.LotteryH] = nameof(LotteryUI),
    };

    FailedTrigger? mCurrentFailedTrigger;

    FailedGuideManager() { }

    /// <summary>The advice of the last defeat, the most useful first.</summary>
    public List<int> CurrentFailedGuideIdList { get; } = [];

    /// <summary>For each of them, the case that holds.</summary>
    public List<FailedTrigger> CurrentFailedTriggerList { get; } = [];

    /// <summary>An advice is being followed, from its choice to the next press.</summary>
    public bool IsGuiding => mCurrentFailedTrigger != null;

    // What a march has brought is announced on the way, and closed by presses that are not meant for the advice.
    bool IsCovered => UIManager.Instance.CurrentStackTop.Form is { currentUIType.type: UIFormType.PopUp } popup
        && popup.GetType().Name != PointedForm;

    // The screen that shows the hand.
    string? PointedForm => mCurrentFailedTrigger is { } trigger ? sForms.GetValueOrDefault(trigger.Page) : null;

    public override void OnSingletonInit() => UIManager.FormOpened += ShowTips;

    public override void Dispose()
    {
        UIManager.FormOpened -= ShowTips;
        base.Dispose();
    }

    /// <summary>Chooses the advice to offer. Of two with the same priority the later one comes first.</summary>
    public void CheckTrigger()
    {
        CurrentFailedGuideIdList.Clear();
        CurrentFailedTriggerList.Clear();
        foreach (var advice in FailedGuideBase.All
            .OrderBy(advice => TableManager.GetImproveWaysByID(advice.FailedGuideID)?.Priority)
            .ThenByDescending(advice => advice.FailedGuideID))
        {
            if (advice.CheckTrigger() is not { } trigger) continue;
            CurrentFailedGuideIdList.Add(advice.FailedGuideID);
            CurrentFailedTriggerList.Add(trigger);
            if (CurrentFailedGuideIdList.Count == Most) return;
        }
    }

    /// <summary>Leaves the lost battle for the place where this can be done, which is then pointed at.</summary>
    public void GoFailedGuideTarget(int index)
    {
        if (CurrentFailedTriggerList.ElementAtOrDefault(index) is not { } trigger) return;
        mCurrentFailedTrigger = trigger;
        // Only at home the fight's pay flies in; anywhere else it can be spent at once.
        if (trigger.Page != AdvicePage.Home) CoinCounter.SettleAll();
        switch (trigger.Page)
        {
            case AdvicePage.Battle: BattleWays.FightAgain(); break;
            case AdvicePage.Home: BattleWays.LeaveHome(); break;
            case AdvicePage.Hero: ReturnToHeroPanel(); break;
            case AdvicePage.LotteryH: ReturnToLotteryHigh(); break;
            case AdvicePage.LotteryL: ReturnToLotteryLow(); break;
            case AdvicePage.Shop: BattleWays.Leave(MainContainer.Instance.BackShop); break;
        }
    }

    /// <summary>Any press ends the advice, also one on the control that is pointed at.</summary>
    public void CloseTips()
    {
        if (!IsGuiding || IsCovered) return;
        mCurrentFailedTrigger = null;
        GuideHelper.ClearFailedTips();
    }

    static void ReturnToHeroPanel()
    {
        BattleWays.Leave(MainContainer.Instance.BackCard);
        if (CampManager.Instance.CurHeroCell is { } cell && PlayerProxy.Instance.GetItemById(cell.ID) is { } hero)
            UIManager.Instance.ShowUI<HeroDetailUI>(new HeroDetailShowParam(hero));
    }

    static void ReturnToLotteryHigh() => ReturnToLottery(HighRecruitPage);

    static void ReturnToLotteryLow() => ReturnToLottery(NormalRecruitPage);

    static void ReturnToLottery(int page)
    {
        BattleWays.Leave(MainContainer.Instance.BackVenture);
        MainContainer.Instance.HideMainContainer();
        UIManager.Instance.ShowUI<LotteryUI>(page);
    }

    void ShowTips(UIBase form)
    {
        if (mCurrentFailedTrigger is not { } trigger || PointedForm != form.GetType().Name) return;
        if (trigger.Control == null) CloseTips();
        else AdviceTip.Show(form, trigger);
    }
}
