/*
 * Visits the pages about the player: portrait and name, settings, renown rewards, advice after a
 * lost fight, and the bag. The items and claims given at the start decide what these pages offer.
 * Advice skips the lost battle and hands its trigger to the manager directly.
 */
namespace OrvTour;

sealed class ProfileTour : Tour
{
    public void Portrait()
    {
        AtHome(clearedLevels: 60, (2100002, 1), (2100004, 1));
        Press("portrait");
        See<LevelInfoUI>();
        Press("item");
        See<LevelSelectAvatarUI>();
        Press("frameToggle");
        See<LevelSelectAvatarUI>("Frames");
        Key("Escape");
        Open<ChangeNameUI>();
        See<ChangeNameUI>();
    }

    public void Settings()
    {
        AtHome(clearedLevels: 5);
        Press("portrait");
        Press("setBtn");
        Press("vibrateToggle");
        See<SettingUI>();
        Press("languageBtn");
        See<SettingLanguageUI>();
        Press("showListBtn");
        See<SettingLanguageUI>("languages");
    }

    public void Renown()
    {
        // Range takes a start and a count, so this claims levels 1 to 9 and leaves the later ones
        // for the claim button.
        AtHome(clearedLevels: 30, player => player.ClaimedLevels.UnionWith(Enumerable.Range(1, 9)));
        Press("prefab_side_btn_level_reward");
        See<LevelRewardMainUI>();
        Press("claimBtn");
        See<CommonRewardUI>(after: 2);
        Key("Escape");
        Press("atkAttributeBtn");
        See<CommonTips>();
        Key("Escape");
        Press("tipRewardBtn");
        See<LevelRewardMainUI>("Ahead", after: 2);
    }

    public void Advice()
    {
        AtHome(clearedLevels: 40, (HeraldsWrit, 10));
        EnterBattle();
        var advice = FailedGuideManager.Instance;
        // Single throws unless exactly one way has this id, and CheckTrigger must not return null
        // for the player prepared above. The trigger has to be on the list before target 0 is
        // followed.
        advice.CurrentFailedTriggerList.Add(FailedGuideBase.All.Single(way => way.FailedGuideID == 1008).CheckTrigger()!);
        advice.GoFailedGuideTarget(0);
        See<LotteryUI>("Recruit");
    }

    public void Bag()
    {
        AtHome(clearedLevels: 30, (1300001, 25), (1300002, 3), (RecruitsWrit, 12), (MarchOrder, 4), (Die, 9), (WheelToken, 2));
        Press("prefab_side_btn_bag");
        See<BagUI>();
        Press<CommonItemUI1>(cell => cell.mItem?.TempID == 1300001);
        See<CommonItemDetail>();
        Tap(640, 2200);
        // None of the items given above belongs under this tab, which is why it shows the empty
        // bag.
        Press<UINavigationButton>(tab => tab.Id == "bag_tab_4");
        See<BagUI>("Empty");
    }
}
