/*
 * Runs the popup of a waiting chest, from the countdown to the three ways out of it: opening it
 * when ready, paying, or watching a video to shorten the wait. Everything is derived from Kind,
 * the type of chest the popup was opened with. OnOpened sets what stays the same while it is open,
 * and Refresh redraws the rest each second and whenever a chest or video count changes. Both ways
 * of opening wait for the server's reply and end in ShowContent.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Counts down until a chest is ready, and opens it at once for whoever pays.</summary>
public sealed class DisplayBoxDetailUIMediator : UIBaseMediator<DisplayBoxDetailUI, UIBoxType>
{
    /// <summary>
    /// BoxType, Placement and Price all follow from this, and are worked out anew at each reading,
    /// so Price keeps up with the seconds that remain.
    /// </summary>
    UIBoxType Kind => Data;

    int BoxType => SoldierAndHeroBoxData.TypeOf(Kind);

    GameAdManager.RvAdsPlacementType Placement =>
        Kind == UIBoxType.Hero ? GameAdManager.RvAdsPlacementType.BoxHero : GameAdManager.RvAdsPlacementType.BoxSoilder;

    (int Item, int Count) Price =>
        ChestRules.PriceOfWaiting(BoxType, PlayerProxy.Instance.GetBoxCoundAndCdTime(BoxType).RemainingSeconds);

    public override void OnRegister()
    {
        View.closeBtnImage.OnClickWithSound(View.CloseUI, "chest_close");
        View.helpBtn.OnClickWithSound(() => ToggleHelp(View.helpObject));
        View.accHelpBtn.OnClickWithSound(() => ToggleHelp(View.accObject));
        foreach (var help in new[] { View.helpObject, View.accObject })
            help.AddComponent<EscapeButton>().Pressed = () => help.Active = false;
        // The free way, shown by Refresh only once the wait is over; OpenAtOnce sends a different
        // request, which pays with an item.
        View.openBtnImage.OnClickWithSound(() =>
            PlayerProxy.Instance.C2SOpenChest(BoxType, reply => ShowContent(reply.RewardItems)));
        View.coinBtnImage.OnClickWithSound(OpenAtOnce);
        View.rvBtnImage.OnClickWithSound(WatchVideo);
        GameAdManager.Instance.GreyWithoutVideo(View.rvBtnImage);
        On(ApplicationFacade.HOME_UPDATE_HBOX_NUM, Refresh);
        On(ApplicationFacade.HOME_UPDATE_SBOX_NUM, Refresh);
        On(ApplicationFacade.UI_BOX_RV_NUM, Refresh);
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, Refresh);
    }

    protected override void OnOpened()
    {
        var isHero = Kind == UIBoxType.Hero;
        View.titleText.Value = I18N.T(isHero ? "treasureBox_title_02" : "treasureBox_title_01");
        ViewHelper.ChangeSpriteTexture(View.boxImage, OpenBoxUI.PictureOf(Kind));
        // The icon is set only here, while Refresh updates just the amount and its colour.
        ViewHelper.SetItemIcon(View.coinTypeImage, Price.Item);
        View.minHourText.Value = $"-1 {I18N.T("treasureBox_btn_02")}";
        View.helpObject.Active = View.accObject.Active = false;
    }

    protected override void Refresh()
    {
        var (count, _, remaining) = PlayerProxy.Instance.GetBoxCoundAndCdTime(BoxType);
        View.boxRetainBkImg.Active = count > 1;
        View.boxRetainText.Value = $"{count}";
        // Less than one second counts as ready: at 1 the countdown and the paid button still show,
        // at 0 only the button for opening.
        View.openObject.Active = remaining < 1;
        View.coinOpenObject.Active = View.countDownObject.Active = remaining >= 1;
        if (remaining < 1) View.accObject.Active = false;
        var videos = PlayerProxy.Instance.GetBoxRvRetainCount(Kind);
        // The video button needs both a wait to shorten and a video left for the day.
        View.rvObject.Active = remaining >= 1 && videos > 0;
        View.rvRetainCountText.Value = $"{videos}/{ChestRules.VideosADay(BoxType)}";
        View.countDownText.Value = TimeUtils.SecToHmsFormat(remaining);
        var (item, price) = Price;
        View.consumeText.Value = $"{price}";
        View.consumeText.Colour = PriceLabel.ColourOf(item, price);
    }

    // Both lie over the chest, so only one shows.
    void ToggleHelp(SceneObject panel)
    {
        PointerEvents.ForgetClicked(); // who clicks twice wants to read it
        // Must be read before both panels are hidden; afterwards it would be true each time, and a
        // second click could not close the panel.
        var show = !panel.Active;
        View.helpObject.Active = View.accObject.Active = false;
        panel.Active = show;
    }

    // Whoever watches one waits an hour less.
    void WatchVideo()
    {
        var (videos, player) = (GameAdManager.Instance, PlayerProxy.Instance);
        if (player.GetBoxRvRetainCount(Kind) < 1)
        {
            TrackClick("rv", "notimes");
            return;
        }
        // With videos left but none loaded, the click ends here without being tracked.
        if (!videos.IsRewardedAdReady(Placement)) return;
        TrackClick("rv", "havetimes");
        // The wait is shortened only after the video has been rewarded and the server has
        // answered. The click is tracked as soon as the video has been asked for.
        videos.ShowRewardedVideoAds(Placement, () => player.C2SChestAdReward(BoxType, _ =>
        {
            player.OnReduceBoxTimeByType(Kind);
            TrackingManager.TrackOtherRVCollect();
        }));
        TrackingManager.TrackOtherRVClick();
    }

    void OpenAtOnce()
    {
        // Read once, so that the check and the offer speak of the same price even if a second
        // passes.
        var (item, price) = Price;
        // Holding exactly the price is enough: 50 against 50 is not short.
        var isShort = PlayerProxy.Instance.GetItemCountByTemplateId(item) < price;
        TrackClick("diamond", isShort ? "nodiamond" : "havediamond");
        if (isShort) MissingMoney.Offer(new() { [item] = price }, "notEnoughChest", "common_tips_03");
        else PlayerProxy.Instance.C2SChestOpenByItem(BoxType, reply => ShowContent(reply.RewardItems));
    }

    /// <summary>
    /// Gives names such as "diamond_accelerate_hero_nodiamond".
    /// </summary>
    void TrackClick(string means, string outcome) =>
        TrackingManager.Instance.TrackingClick($"{means}_accelerate_{(Kind == UIBoxType.Hero ? "hero" : "soilder")}_{outcome}");

    void ShowContent(IList<Item> content)
    {
        // The popup goes first, so that the reveal does not open on top of it.
        View.CloseUI();
        OpenBoxUI.Reveal(Kind, content);
    }
}
