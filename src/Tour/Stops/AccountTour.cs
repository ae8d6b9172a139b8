/*
 * Drives the account screens from the home page: naming and binding an account, asking for its
 * deletion, and answering the policy and rating panels. Each scenario begins with AtHome and so
 * relies on nothing that another has left behind. Within a scenario the order is fixed, because
 * each press needs the panel that the step before has brought up.
 */
namespace OrvTour;

sealed class AccountTour : Tour
{
    public void Names()
    {
        AtHome(clearedLevels: 18);
        this.OpenAccount();
        See<AccountBindUI>("Empty");
        Press("network1BindBtn");
        See<PracticePageUI>("Network");
        Type("Osric");
        See<ConfirmationUI>("Bound");
        Press("rightBtn");
        See<CommonRewardUI>("Reward", after: 2);
        Tap(640, 300);
        Press("network1BindBtn");
        See<ConfirmationUI>("Unbind");
        Press("leftBtn");
        Open<LevelSelectAvatarUI>();
        // The portrait is found by its avatar id, not by its place in the list, so it's still
        // found when the list is reordered.
        Press<LevelAvatarItem>(cell => cell.GetAvatarId() == TableManager.GetConfig().SocialHead);
        See<LevelSelectAvatarUI>("Portrait");
    }

    public void Deletion()
    {
        AtHome(clearedLevels: 5);
        Play(1);
        Open<AccountLogoutUI>();
        See<AccountLogoutUI>();
        Press("closeImage");
        Open<AccountDeleteTips>();
        Press("btnCannot");
        See<AccountDeleteTips>("TooYoung");
        // The first request ends at TooYoung; after a restart seven days on, the same panel lets
        // the toggle and btnOk lead to AccountDeleteUI.
        StartAgain(later: TimeSpan.FromDays(7));
        UntilHome();
        Open<AccountDeleteTips>();
        Press("toggleAgree");
        See<AccountDeleteTips>();
        Press("btnOk");
        See<AccountDeleteUI>();
    }

    public void Questions()
    {
        AtHome(clearedLevels: 5);
        Play(1);
        Open<PrivatePolicyPanel>();
        See<PrivatePolicyPanel>();
        Press("btnReceive");
        Open<RateUsAsk>(false);
        See<RateUsAsk>();
        Press("starts3");
        See<RateUsAsk>("ThreeStars");
        Press("btnClose");
        Open<RateUsSubmit>(5);
        See<RateUsSubmit>();
        ConsoleCommand.Open(nameof(HelpDesk));
        See<PracticePageUI>("HelpDesk");
    }
}
