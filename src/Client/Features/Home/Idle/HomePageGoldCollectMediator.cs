/*
 * Shows the contents of the war chest from the server's answer and collects them on request.
 * Refresh fills the view from Data, and ShowItems keeps the listed items in mItemList, which
 * Collect later reads to tell an empty chest from a full one. The gathering time is not part of
 * that answer: it comes from the player's offline data and is written anew each second.
 */
using System.Globalization;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Shows what the war chest holds, and empties it.</summary>
public sealed class HomePageGoldCollectMediator : UIBaseMediator<HomePageGoldCollect, S2C_IdleRewardInfo>
{
    const int RewardPriority = 10000;

    List<Item> mItemList = [];

    static PlayerProxy Player => PlayerProxy.Instance;

    public override void OnRegister()
    {
        View.closeButton.OnClickWithSound(View.CloseUI);
        View.collectButton.OnClickWithSound(Collect);
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, UpdateIdleTimeLabel);
    }

    /// <summary>The data is the server's answer about the chest.</summary>
    protected override void OnOpened()
    {
        // The guide's delay is given in milliseconds, so 500 waits half a second; without a
        // parameter it is 0.
        var milliseconds = GuideManager.Instance.GetEntityParamByID(GuideStep.CollectGold)?[0] ?? 0;
        View.After(milliseconds / 1000f, () => Guide.Fire(GuideStep.CollectGold, View));
    }

    protected override void Refresh()
    {
        var chest = Data;
        // Fixed to one culture so that 5400 seconds read "1.5" whatever the device's decimal sign.
        var hours = (Player.MaxIdleChestDuration / 3600f).ToString(CultureInfo.GetCultureInfo("en-US"));
        View.maxOfflineIns.Value = I18N.T("idle_chest_desc_02", "num", hours);
        View.txtCurrentLv.Value = I18N.T("ui_hero_level", "num", Player.GetIdleBoxLevel());
        View.SetGoldAndDiamondNum(chest.IdleItems);
        ShowItems(chest);
        UpdateIdleTimeLabel();
    }

    protected override void Ask() => Player.C2SRewardInfo(Sending.Background, chest => Data = chest);

    public override void OnClose()
    {
        TrackingManager.Instance.TrackingGuide(Funnel.WarChestLeft);
        GuideManager.Instance.EndCollectGoldGuide();
    }

    /// <summary>
    /// The chest is asked for first and its answer handed to the popup, as the view cannot be
    /// filled without it.
    /// </summary>
    [JumpLink(nameof(HomePageGoldCollect))]
    static void JumpHere(string param) => Player.C2SRewardInfo(Sending.Covered,
        chest => JumpPageCommand.Show(typeof(HomePageGoldCollect).FullName!, chest));

    // What comes by the hour first, then the cards that lay beside it, the newest last.
    void ShowItems(S2C_IdleRewardInfo chest)
    {
        var byTheHour = ItemHelper.SortListItemsByDefaultSort([.. chest.IdleItems]);
        var others = ItemHelper.SortListItemsByDefaultSort([.. chest.Items], includeCreateTime: true);
        // Entries with a count of 0 are dropped, so a chest holding only those counts as empty
        // here and in Collect.
        mItemList = [.. byTheHour.Concat(others).Where(item => item.Count != 0)];
        View.nothingYet.Active = mItemList.Count == 0;
        View.gridView.Show(mItemList);
    }

    void UpdateIdleTimeLabel()
    {
        var time = TimeUtils.SecToHmsFormat(Player.OfflineRewardData.GetOfflineBoxFullDeltaTime());
        View.IdleTimeText.Value = I18N.T("idle_chest_desc_04", "num", time);
    }

    void Collect()
    {
        // Time is tested before contents: too early gives the toast even for an empty chest, and
        // later an empty one just closes without asking the server.
        var least = TableManager.GetConfig().IdleMinGetTime;
        if (Player.OfflineRewardData.GetOfflineBoxFullDeltaTime() < least)
            Toast("idle_time_cd_tips", "num", least);
        else if (mItemList.Count == 0) View.CloseUI();
        else Player.C2SGetRewardInfo(ShowReward);
    }

    void ShowReward(S2C_GetIdleReward reply)
    {
        // The reply decides what is shown as won, not the list on screen, which may be older. With
        // nothing in it no reward popup is queued, yet the chest still closes and its box is told
        // to update.
        var rewards = reply.IdleItems.Concat(reply.Items).Where(item => item.Count != 0).ToList();
        if (rewards.Count > 0)
            UIManager.Instance.ShowPopuWithPendingInMainchrome(typeof(CommonRewardUI).FullName!, rewards, RewardPriority);
        View.CloseUI();
        Notify(ApplicationFacade.UPDATE_OFFLINE_REWARD_BOX);
    }
}
