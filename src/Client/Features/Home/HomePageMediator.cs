/*
 * Drives the home page: the level strip, the two chests, the offline reward box, the sidebars and
 * the battle button. OnRegister wires clicks and notifications, OnOpened plays what has happened
 * since the last visit, and Refresh brings the standing parts up to date. Much of the flow goes
 * through notifications that this class sends and also handles: FlushLevel shows the level and
 * then sets off UpdateRewardAni, which empties mRewardList and lets the chests fly.
 * UpdateTotalBoxState follows only when they land, so a change to one handler can shift the whole
 * chain.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Shows how far the road is won and what waits, and leads to the next battle.</summary>
public sealed partial class HomePageMediator : UIBaseMediator<HomePage>
{
    const int SecondsPerBoxRefresh = 10;
    const float SecondsToFold = .25f, SecondsBeforeStrip = .25f;

    // What analytics is told of a new player's progress, by the stage that is next.
    static readonly Dictionary<int, int> sFunnel = new()
    {
        [3] = 1230, [4] = 1600, [5] = 2200, [6] = 2600, [7] = 3800, [8] = 4100, [9] = 4400, [10] = 4700, [11] = 5000, [12] = 5500,
        [13] = 5800, [14] = 6100, [15] = 6400, [17] = 7800, [18] = 8100, [19] = 8600, [20] = 8900, [21] = 9400, [22] = 10300,
        [23] = 10900,
    };

    /// <summary>
    /// Ticks since the last box refresh. OnOpened sets it back to 0, so each visit starts a full
    /// interval.
    /// </summary>
    int mFreshBoxAnimTimer;
    /// <summary>
    /// mKnowsWarChest turns true once a chest with an end timestamp has been shown; until then
    /// UpdateOfflineRewardBox overrides its caller.
    /// </summary>
    bool mFirstEnter = true, mKnowsWarChest;
    /// <summary>
    /// Won items that have still to fly. HOME_UPDATE_REWARD_DATA replaces them, UpdateRewardAni
    /// takes them out, and while any are left Refresh does not touch the chest counts.
    /// </summary>
    List<Item> mRewardList = [];

    static PlayerProxy Player => PlayerProxy.Instance;

    // Beyond the last stage the strip shows the last one.
    static int CurrentLevel => Math.Min(Player.CurrentLevel.Value, TableManager.GetConfig().MaxLevel);

    public override void OnRegister()
    {
        StoreManager.Instance.AutoInit();
        View.fightBtn.OnClickWithSound(Fight, "home_battle");
        View.boxButton.OnClickWithSound(OpenIdleBox, "home_idle_reward");
        View.buyIdleBtn.OnClickWithSound(() =>
        {
            Guide.CheckPoint(GuideStep.FastIdle);
            UIManager.Instance.ShowUI<BuyIdleRewardUI>();
        }, "home_fast_reward");
        View.chapterBtn.OnClickWithSound(() => UIManager.Instance.ShowUIAsync(typeof(MapUI).FullName!), "home_map");
        View.masterChallengeBtn.OnClickWithSound(() => UIManager.Instance.ShowUI<MasterChallengeUI>());
        View.idleBoxTips.btnBg.OnClickWithSound(() =>
            Toast(HomePageGoldCollect.IsBestAt(CurrentLevel) ? "ui_hero_max_level" : "ui_onhook_rate_tips"));
        View.soilderButton.chestBtn.OnClickWithSound(() => OpenChest(View.soilderButton));
        View.heroButton.chestBtn.OnClickWithSound(() => OpenChest(View.heroButton));
        View.rightHomePageSidebar.hideBtn.OnClickWithSound(() =>
        {
            Guide.CheckPoint(GuideStep.RightSidebar);
            // The state flips before the notification, because the handler reads it back to know
            // which way to fold.
            Player.ChangeHomeRightSideBtnsShow();
            Notify(ApplicationFacade.HOME_UPDATE_RIGHTSIDESORH);
        });
        Player.LoadHomeRightSideBtnsShow();
        Listen();
        ListenForGuide();
    }

    protected override void OnOpened()
    {
        NativeManager.ShowPrivatePolicyPopup();
        // Stages without an entry report nothing: with stage 15 next 6400 is sent, with 16
        // nothing, with 17 it is 7800.
        if (sFunnel.TryGetValue(Player.CurrentLevel.Value, out var step)) TrackingManager.Instance.TrackingGuide(step);
        ShowWaitingPopup();
        Notify(ApplicationFacade.HOME_UPDATE_EXP_ANI);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_RightSidebar_Task);
        ShopDataManager.Instance.RequestShopData();
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_HeroUpgrade);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Shop);
        ShowStrip();
        mFreshBoxAnimTimer = 0;
        UpdateOfflineRewardBox(showSoldiersIfFull: true);
        Notify(ApplicationFacade.SHOW_CONFIRMATION_DEQUEUE);
    }

    protected override void Refresh()
    {
        UpdateHomeUnlock();
        View.avatarPanel.UpdateData();
        // Won chests are counted when they have flown in.
        if (mRewardList.Count == 0) UpdateTotalBoxState();
        UpdateMasterChallenge();
        UpdateOfflineRewardBox(showSoldiersIfFull: false);
        var hasTips = UnlockSystemHelper.IsIdleRewardUnlock() && TableManager.GetConfig().IdleRewardLevelOpen == 1;
        View.idleBoxTips.Object.Active = hasTips;
        if (hasTips) View.idleBoxTips.RefreshUI(Player.ClearedLevel + 1);
    }

    void Listen()
    {
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, Tick);
        On(ApplicationFacade.HOME_UPDATE_LEVEL_BAR, FlushLevel);
        On(ApplicationFacade.HOME_UPDATE_REWARD_ANI, UpdateRewardAni);
        On(ApplicationFacade.HOME_UPDATE_BOX_ACTIVE, UpdateTotalBoxState);
        On(ApplicationFacade.HOME_UPDATE_HBOX_NUM, UpdateHeroBox);
        On(ApplicationFacade.HOME_UPDATE_SBOX_NUM, View.soilderButton.UpdateState);
        On(ApplicationFacade.HOME_UPDATE_UNLOCK_FLUSH, Refresh);
        // A sender without a count, such as OnOpened, arrives as null and plays 0.
        On<long?>(ApplicationFacade.HOME_UPDATE_EXP_ANI, count => View.avatarPanel.Play(count ?? 0));
        On(ApplicationFacade.SHOP_PURCHASE_SUCCESS, InitLeftSidebar);
        On(ApplicationFacade.CHECKERBOARD_STATE_CHANGED, InitLeftSidebar);
        On(ApplicationFacade.HOME_ACTIVITY_BTN_VISIBLE, InitLeftSidebar);
        On(ApplicationFacade.UPDATE_HOMEPAGE_RIGHTSIDE_STATE, InitRightSidebar);
        On(ApplicationFacade.HOME_UPDATE_RIGHTSIDESORH, () =>
        {
            View.rightHomePageSidebar.UpdateSidebarShowOrHide(Player.GetHomeRightSideBtnsShow(), SecondsToFold);
            // Waits as long as the fold takes, so the steps for the sidebar's buttons are not
            // offered while these still move.
            View.After(SecondsToFold, RightUnlockGuide);
        });
        On(ApplicationFacade.MASTER_CHALLENGE_INFO, UpdateMasterChallenge);
        On(ApplicationFacade.MASTER_CHALLENGE_TASK_CLAIMED, UpdateMasterChallenge);
        On(ApplicationFacade.UPDATE_OFFLINE_REWARD_BOX, () => UpdateOfflineRewardBox(showSoldiersIfFull: false));
        On(ApplicationFacade.HOME_UPDATE_RENDER_TEXTURE, () =>
        {
            View.ShowWorld();
            UpdateOfflineRewardBox(showSoldiersIfFull: true);
        });
        // Each closed popup calls for the next pending one; when none is left, the tutorial gets
        // its turn.
        On(ApplicationFacade.CLOSE_ONE_POPU_DIALOG, ShowPopupOrCheckGuide);
        On<bool?>(ApplicationFacade.HOME_RECEIVE_CARD_ANI, isHomeBox => FlyCard(isHomeBox == true));
        OnAlways(ApplicationFacade.HOME_UPDATE_AVATAR, () => View.avatarPanel.UpdateData());
        // The spread makes a list of its own, so later changes to the sender's list do not reach
        // it; null becomes an empty list.
        OnAlways<List<Item>?>(ApplicationFacade.HOME_UPDATE_REWARD_DATA, rewards => mRewardList = [.. rewards ?? []]);
    }

    // A new level of the player is announced when its experience has flown in; after a new login nothing waits to fly.
    void ShowWaitingPopup()
    {
        var levels = PlayerLevelDataManager.Instance;
        // Read before the flag is cleared below. A level-up thus holds back popups and tutorial
        // for one opening at most, even if the other two conditions fail this time.
        var waits = levels.HasLevelUpToPopu && Player.ExpCountAdded > 0 && UIManager.Instance.IsHaveLevelUpPendingPopu();
        levels.HasLevelUpToPopu = false;
        if (!waits) ShowPopupOrCheckGuide();
    }

    void UpdateHomeUnlock()
    {
        View.boxButton.Object.Active = UnlockSystemHelper.IsIdleRewardUnlock();
        View.buyIdleBtn.Object.Active = UnlockSystemHelper.IsFastIdleUnlock();
        InitLeftSidebar();
        InitRightSidebar();
    }

    void InitLeftSidebar() => View.leftHomePageSidebar.InitSidebarState(true);

    void InitRightSidebar() => View.rightHomePageSidebar.InitSidebarState(Player.GetHomeRightSideBtnsShow());

    // Whoever comes back sees the strip move on.
    void ShowStrip()
    {
        // The first opening shows the level at once, later ones after a quarter of a second.
        // Either way the rewards fly only from FlushLevel on.
        if (mFirstEnter) FlushLevel();
        else View.After(SecondsBeforeStrip, FlushLevel);
        mFirstEnter = false;
    }

    void Tick()
    {
        View.soilderButton.UpdateState();
        // Once the hero chest is ready the tick leaves it alone; otherwise UpdateHeroBox would
        // fire its tutorial step again every second.
        if (!View.heroButton.IsReady) UpdateHeroBox();
        // Counts before it compares: ticks 1 to 9 return here, the tenth starts over at 0 and
        // refreshes the box.
        if (++mFreshBoxAnimTimer < SecondsPerBoxRefresh) return;
        mFreshBoxAnimTimer = 0;
        Player.OfflineRewardData.RefreshBox();
    }

    void UpdateHeroBox()
    {
        View.heroButton.UpdateState();
        // The chest is updated first, since GuideToChest asks whether it is ready. Under an open
        // popup the step is not fired.
        if (!UIManager.Instance.IsHasPopUpUIShow()) GuideToChest(View.heroButton);
    }

    void UpdateOfflineRewardBox(bool showSoldiersIfFull)
    {
        var chest = Player.OfflineRewardData;
        // After a start the page may show before the server has told of the chest: then the player comes home with the answer.
        showSoldiersIfFull |= !mKnowsWarChest;
        // Set after its old value was used above. If the page opens with timestamp 0, it stays
        // false, so the answer still shows the soldiers although its notification passes false;
        // from the next call on the caller decides.
        mKnowsWarChest = chest.endTimestamp != 0;
        // Without a coin entry among the rewards the box is shown with 0.
        View.TimeLine.SetBoxState(chest.Rewards.GetValueOrDefault(GameConstant.ITEM_TYPE_COIN),
            chest.GetOfflineBoxFullDeltaTime(), showSoldiersIfFull);
        View.TimeLine.PlayIdleAnimation();
    }

    void UpdateTotalBoxState()
    {
        var (soldierLevel, heroLevel) = Player.GetSoldierBoxUnlockLevel();
        View.soilderButton.UpdateActive(soldierLevel);
        View.heroButton.UpdateActive(heroLevel);
        // The sidebars are placed for chests if the table opens these or the player holds at least
        // one, so a single soldier chest is enough.
        View.PlaceSidebars(TableManager.GetConfig().ChestOpen != 0 || View.soilderButton.Count + View.heroButton.Count > 0);
        // Handled by UpdateHeroBox, which may also fire the hero chest's tutorial step; the next
        // one only updates the soldier button.
        Notify(ApplicationFacade.HOME_UPDATE_HBOX_NUM);
        Notify(ApplicationFacade.HOME_UPDATE_SBOX_NUM);
    }

    // The last milestone stays on the button when it has been claimed.
    void UpdateMasterChallenge()
    {
        var milestones = MasterChallengeProxy.Instance;
        // While the feature is locked the id is 0, and the proxy is not asked for a target.
        var id = UnlockSystemHelper.IsMasterChallengeUnlock() ? milestones.GetFirstChallengeTargetId() : 0;
        View.ShowMasterChallenge(id, milestones.IsClaimed(id));
    }

    void FlushLevel()
    {
        // Has to come before the notification: UpdateRewardAni takes the strip's current item as
        // the place from which chests fly.
        View.levelStrip.ShowLevel(CurrentLevel);
        Notify(ApplicationFacade.HOME_UPDATE_REWARD_ANI);
    }

    // Won chests fly from their level to their buttons, currencies to their counters.
    void UpdateRewardAni()
    {
        // A set of ids, so two stacks of coins start one coin animation. The list is emptied
        // before anything flies, and a repeated notification finds nothing left.
        var gained = mRewardList.Select(item => item.TempID).ToHashSet();
        mRewardList = [];
        if (gained.Contains(GameConstant.ITEM_TYPE_COIN)) Notify(ApplicationFacade.HOME_UPDATE_COIN_ANI);
        if (gained.Contains(GameConstant.ITEM_TYPE_DIAMOND)) Notify(ApplicationFacade.HOME_UPDATE_DIA_ANI);
        // A chest flies once if any won item is of its box type, however many were won. The counts
        // follow through the callback.
        foreach (var chest in new[] { View.soilderButton, View.heroButton })
            if (gained.Any(item => ItemHelper.GetItemType(item) == chest.boxType))
                chest.FlyIn(View.levelStrip.CurrentItem.bubbleIcon.Transform.Position, UpdateTotalBoxState);
    }

    void FlyCard(bool isHomeBox)
    {
        // Without the main chrome there is no target and the card does not fly, but the tutorial
        // step below is still fired.
        if (MainContainer.Instance.mainChrome is { } chrome) View.FlyCardTo(chrome.bottomView.cardButton.Transform.Position);
        if (isHomeBox) Guide.Fire(GuideStep.HomeBattle, View);
    }

    void OpenChest(HomeChest chest)
    {
        // Three outcomes: no chest gives a toast; two chests with 30 remaining open the detail
        // popup; two with 0 remaining ask the server to open one. Only the last is tracked as
        // "high", the others as "common".
        var (count, _, remaining) = Player.GetBoxCoundAndCdTime(chest.boxType);
        var (owner, look) = (chest.Kind == UIBoxType.Hero ? "hero" : "soldier", count > 0 && remaining < 1 ? "high" : "common");
        TrackingManager.Instance.TrackingClick($"home_{owner}_chest_{look}");
        if (count < 1) Toast("ui_home_chest_none");
        else if (remaining < 1) Player.C2SOpenChest(chest.boxType, reply => OpenBoxUI.Reveal(chest.Kind, reply.RewardItems));
        else UIManager.Instance.ShowUI<DisplayBoxDetailUI>(chest.Kind);
    }

    /// <summary>
    /// Everything hangs on the server's reply, which carries the chest to show. The tutorial step
    /// is passed only after the screen has been asked for, not at the click.
    /// </summary>
    static void OpenIdleBox() => Player.C2SRewardInfo(Sending.Covered, chest =>
    {
        TrackingManager.Instance.TrackingGuide(Funnel.WarChestOpened);
        UIManager.Instance.ShowUI<HomePageGoldCollect>(chest);
        Guide.CheckPoint(GuideStep.CollectGoldBox);
    });

    static void Fight()
    {
        var config = TableManager.GetConfig();
        // Stops only a player who has completed the last stage while the table forbids repeating
        // it; with RepeatMaxLevel other than 0 the battle starts again.
        if (Player.IsLevelCompleted && Player.CurrentLevel.Value == config.MaxLevel && config.RepeatMaxLevel == 0)
        {
            Toast("ui_home_battle_end_tips_01");
            return;
        }
        // If the rating popup comes up, it uses up this click, and no battle starts.
        if (RateUsProxy.CheckAndPopuRate()) return;
        MainContainer.FightCurrentLevel();
    }
}
