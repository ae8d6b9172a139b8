using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Spends the token that it was opened with on one turn, and offers more for videos.</summary>
public sealed class LuckyWheelUIMediator : UIBaseMediator<LuckyWheelUI, Item>
{
    const string CLOSE_ANIM_NAME = "Close";
    const float SecondsBeforeReward = 0.8f;
    const GameAdManager.RvAdsPlacementType Placement = GameAdManager.RvAdsPlacementType.LuckyWheel;

    int mTurns; // that were won since it opened
    bool mIsRotate; // from the press to the reward
    bool mIsAsked; // the token's turn has no answer yet; a lost connection only puts that off
    bool mIsClosing;

    public override void OnRegister()
    {
        View.btnSpin.OnClickWithSound(RotateLuckyWheel);
        View.btnSpinRV.OnClickWithSound(WatchVideo);
        View.btnNext.OnClickWithSound(AnimCloseUI);
        View.btnCloseBg.OnClickWithSound(() =>
        {
            if (TableManager.GetConfig().CanCloseLuckywheel == 1) AnimCloseUI();
        });
        // The wheel covers the button's middle, where the key looks for it.
        View.btnCloseBg.Object.AddComponent<EscapeButton>().Pressed = View.btnCloseBg.Click;
        View.transTable.Braking += new SoundVO(Res.SFX_LUCKYWHEEL_SPIN_STOP).Play;
        GameAdManager.Instance.GreyWithoutVideo(View.btnSpinRV);
    }

    protected override void OnOpened()
    {
        var wheel = TableManager.GetLuckyWheelByID(TableManager.GetItemByID(Data.TempID)!.MappingId)!;
        (mTurns, mIsClosing) = (0, false);
        Tweens.Kill(View);
        View.Clips.Stop(); // the last visit ended with the clip that takes the wheel away
        View.transTable.Show(ItemHelper.ParseItemStrToListItem(wheel.ItemList), countPrefix: "x ");
        Rest();
    }

    public override void OnClose() => Tweens.Kill(View);

    void RotateLuckyWheel()
    {
        StartRotate();
        if (mIsAsked) return;
        mIsAsked = true;
        LuckyWheelProxy.Instance.C2SLuckyWheel(Data.ID, reply =>
        {
            mIsAsked = false;
            StopRotateByIndex(reply.RewardItems, reply.RewardIndex);
        }, code =>
        {
            mIsAsked = code == InitNetworkCommand.CODE_SOCKET_DISCONNECT;
            Rest();
        });
    }

    void WatchVideo()
    {
        TrackingManager.TrackOtherRVClick();
        if (GameAdManager.Instance.IsRewardedAdReady(Placement))
            GameAdManager.Instance.ShowRewardedVideoAds(Placement, RotateLuckyWheelRV);
    }

    void RotateLuckyWheelRV()
    {
        StartRotate();
        LuckyWheelProxy.Instance.C2SLuckyWheelRV(Data.ID, reply =>
        {
            StopRotateByIndex(reply.RewardItems, reply.RewardIndex);
            TrackingManager.TrackOtherRVCollect();
        }, _ => Rest());
    }

    void StartRotate()
    {
        if (mIsRotate) return;
        mIsRotate = View.effect.Active = true;
        View.ShowButtons();
        View.transTable.Spin();
        new SoundVO(Res.SFX_LUCKYWHEEL_SPIN).Play();
    }

    // When a reply that was lost is given again, the wheel stands, or may have been closed.
    void StopRotateByIndex(IList<Item> prize, int rewardIndex)
    {
        if (!View.IsActive() || mIsClosing)
        {
            UIManager.Instance.ShowUI<CommonRewardUI>(prize);
            return;
        }
        StartRotate();
        View.transTable.StopAt(rewardIndex, () =>
        {
            new SoundVO(Res.SFX_LUCKYWHEEL_REWARD).Play();
            Tweens.Sequence(View).Pause(SecondsBeforeReward).Then(() => ShowRewardPanel(prize));
        });
    }

    void ShowRewardPanel(IList<Item> prize)
    {
        mTurns++;
        Rest();
        UIManager.Instance.ShowUI<CommonRewardUI>(prize);
    }

    // The wheel stands, and offers what is left.
    void Rest()
    {
        mIsRotate = View.effect.Active = false;
        View.transTable.Halt();
        var hasVideo = mTurns > 0 && mTurns <= TableManager.GetConfig().LuckywheelAdTime;
        View.ShowButtons(spin: mTurns == 0, video: hasVideo, next: mTurns > 0);
    }

    void AnimCloseUI()
    {
        if (mIsRotate || mIsClosing) return;
        mIsClosing = true;
        View.ShowButtons();
        View.Clips.Play(CLOSE_ANIM_NAME);
        Tweens.Sequence(View).Pause(View.Clips.LengthOf(CLOSE_ANIM_NAME)).Then(() =>
        {
            View.CloseUI();
            if (UIManager.Instance.IsUIShown<CampUI>()) Notify(ApplicationFacade.CAMP_SHOW_ALL_SOLDIER_TITLE);
        });
    }
}
