/*
 * Picks the tutorial steps the home page fires, in order of priority. ShowPopupOrCheckGuide gives
 * way to a pending popup and otherwise hands CheckGuide to the tutorial, which goes from the gold
 * box through the chests and both sidebars to the general hint. GuideToChest and RightUnlockGuide
 * are also called alone, when a chest may be ready or the right sidebar has folded, so they test
 * their own conditions.
 */
namespace OrvGame;

// Which steps of the tutorial the page offers. Of those fired in a row, the first that is due starts.
public sealed partial class HomePageMediator
{
    static UIManager Forms => UIManager.Instance;

    void ListenForGuide()
    {
        On(ApplicationFacade.HOME_SHOW_Soldier_Box_Guide, () => GuideToChest(View.soilderButton));
        On(ApplicationFacade.HOME_SHOW_OPEN_SIDEBAR_RIGHT, () => Guide.Fire(GuideStep.RightSidebar, View));
    }

    void ShowPopupOrCheckGuide()
    {
        // When a popup came up instead, its CLOSE_ONE_POPU_DIALOG leads back here, so the pending
        // popups run out before the check.
        if (Forms.ShowPengdingPopuInHomePage() == null) Guide.CheckSoon(View, CheckGuide);
    }

    void CheckGuide()
    {
        if (Forms.isTaskJumpOtherPage || LoadBattleSceneCommand.fighting) return;
        Guide.Fire(GuideStep.CollectGoldBox, View);
        GuideToChest(View.soilderButton);
        GuideToChest(View.heroButton);
        if (UnlockSystemHelper.IsFastIdleUnlock()) Guide.Fire(GuideStep.FastIdle, View);
        RightUnlockGuide();
        LeftUnlockGuide();
        Guide.Fire(GuideStep.HomeHint, View);
    }

    void GuideToChest(HomeChest chest)
    {
        if (chest.IsReady && !LoadBattleSceneCommand.fighting)
            Guide.Fire(chest.Kind == UIBoxType.Hero ? GuideStep.HeroBox : GuideStep.SoldierBox, View);
    }

    void RightUnlockGuide()
    {
        if (Forms.IsHasPopUpUIShow()) return;
        if (UnlockSystemHelper.IsFunctionUnlock("bag")) Guide.Fire(GuideStep.Bag, View);
        if (UnlockSystemHelper.IsFunctionUnlock("mail")) Guide.Fire(GuideStep.Email, View);
        if (TaskDataManager.Instance.HasTasks && View.leftHomePageSidebar.Object.ActiveInTree) Guide.Fire(GuideStep.Task, View);
    }

    void LeftUnlockGuide()
    {
        var activities = ActivityDataManager.Instance;
        if (activities.HasAny) Guide.Fire(GuideStep.SignIn, View);
        // The Activity step leans on SevenDay: it is fired only while that step has a trigger, is
        // neither completed nor resting, and a seven-day activity runs.
        var showsTargets = GuideManager.Instance.GetTriggerTypeByID(GuideStep.SevenDay) != TriggerType.NoneTrigger;
        var mayCome = !Guide.IsCompleted(GuideStep.SevenDay) && !Guide.Rests(GuideStep.SevenDay);
        if (showsTargets && mayCome && activities.HasRunningSevenDay)
            Guide.Fire(GuideStep.Activity, View);
    }
}
