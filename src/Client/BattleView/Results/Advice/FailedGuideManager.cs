using OrvSDK;

namespace OrvGame;

/// <summary>After a lost battle: what the player could do right now to grow stronger, and the way there.</summary>
public sealed class FailedGuideManager : Singleton<FailedGuideManager>
{
    const int Most = 3, SoldierBox = 14, HeroBox = 15;
    const long LongIdle = 2 * 60 * 60;

    // What the table "improve_ways" names. Of those with the same number only the first that can be done is offered.
    static readonly Advice[] sAdvice =
    [
        new(1001, Fight, "campBtn", () => Camp.NewSoldierCardLibrary.Count > 0 && Camp.CurFormation.FindFreePlace() != null),
        new(1002, Fight, AdviceTip.HeroPlatform, () => Player.GetHerosCount() > 0 && Camp.CurHeroCell == null),
        new(1003, Fight, AdviceTip.EqualTroops, () => Camp.HasCanMergeInFormation()),
        new(1003, Fight, "campBtn", () => UnlockSystemHelper.IsMergeSoldierUnlock()
            && Camp.NewSoldierCardLibrary.Values.Any(same => same.Exists(Camp.IsCanMerge))),
        new(1004, Home, "soilderButton", () => CanOpen(SoldierBox)),
        new(1004, Home, "heroButton", () => CanOpen(HeroBox)),
        new(1005, Fight, AdviceTip.HeroPlatform, () => Player.GetHerosCount() > 1),
        new(1007, Fight, "cardBtn", CanDraw),
        new(1009, Home, "boxButton", () => UnlockSystemHelper.IsIdleRewardUnlock()
            && (!CanDraw() || Player.OfflineRewardData.GetOfflineBoxFullDeltaTime() > LongIdle)),
    ];

    List<Advice> mChosen = [];
    Advice? mFollowed;
    AdviceTip? mTip;

    FailedGuideManager() { }

    /// <summary>The advice of the last defeat, the most useful first.</summary>
    public IEnumerable<int> CurrentFailedGuideIdList => mChosen.Select(advice => advice.Id);

    /// <summary>An advice is being followed, from its choice to the first touch after its hand has appeared.</summary>
    public bool IsGuiding => mFollowed != null || mTip is { Alive: true };

    static string Fight => typeof(MainBattleUI).FullName!;

    static string Home => typeof(HomePage).FullName!;

    static CampManager Camp => CampManager.Instance;

    static PlayerProxy Player => PlayerProxy.Instance;

    public override void OnSingletonInit() => UIManager.FormOpened += ShowTips;

    public override void Dispose()
    {
        UIManager.FormOpened -= ShowTips;
        base.Dispose();
    }

    public void CheckTrigger() => mChosen =
    [
        .. sAdvice.OrderBy(advice => TableManager.GetImproveWaysByID(advice.Id)?.Priority)
            .Where(advice => advice.Holds()).DistinctBy(advice => advice.Id).Take(Most),
    ];

    /// <summary>Leaves the lost battle for the place where this can be done, which is then pointed at.</summary>
    public void GoFailedGuideTarget(int index)
    {
        mFollowed = mChosen[index];
        if (mFollowed.Form == Fight) BattleWays.FightAgain();
        else BattleWays.LeaveHome();
    }

    void ShowTips(UIBase form)
    {
        if (mFollowed?.Form != form.GetClassName()) return;
        mTip = AdviceTip.Show(form, mFollowed.Control);
        mFollowed = null;
    }

    static bool CanDraw() => DrawCardDataManager.Instance.CheckRedPoint();

    static bool CanOpen(int box) => Player.GetBoxCoundAndCdTime(box) is { Count: > 0, RemainingSeconds: < 1 };

    /// <param name="Id">Its row in "improve_ways".</param>
    /// <param name="Form">The screen where it is done.</param>
    /// <param name="Control">What the player has to touch there.</param>
    /// <param name="Holds">Whether it can be done now.</param>
    sealed record Advice(int Id, string Form, string Control, Func<bool> Holds);
}
