using System.Globalization;
using Logic;
using OrvSDK;

namespace OrvGame;

/// <summary>Shows what the war chest holds, and empties it.</summary>
public sealed class HomePageGoldCollectMediator(UIBase form) : UIBaseMediator<HomePageGoldCollect>(NAME, form)
{
    public const string NAME = "HomePageGoldCollectMediator";

    const int RewardPriority = 10000;

    List<Item> mItemList = [];

    static PlayerProxy Player => PlayerProxy.Instance;

    public override IEnumerable<string> ListNotificationInterests() => [ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION];

    public override void OnRegister()
    {
        View.closeButton.OnClickWithSound(View.CloseUI);
        View.collectButton.OnClickWithSound(Collect);
    }

    /// <summary>The data is the server's answer about the chest.</summary>
    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        var chest = (S2C_IdleRewardInfo)data!;
        var level = Player.CurrentLevel.Value;
        var hours = (Player.MaxIdleChestDuration / 3600f).ToString(CultureInfo.GetCultureInfo("en-US"));
        View.maxOfflineIns.Value = I18N.T("idle_chest_desc_02", "num", hours);
        View.txtCurrentLv.Value = "Lv." + Player.GetIdleBoxLevel();
        View.SetGoldAndDiamondNum(level);
        ShowItems(chest);
        UpdateIdleTimeLabel();
    }

    public override void HandleNotificationWhenShowing(Notification notification) => UpdateIdleTimeLabel();

    public override void OnClose() => TrackingManager.Instance.TrackingGuide(5120);

    [JumpLink(nameof(HomePageGoldCollect))]
    static void JumpHere(string param) => Player.C2SRewardInfo(Sending.Covered,
        chest => JumpPageCommand.Show(typeof(HomePageGoldCollect).FullName!, chest));

    // What comes by the hour first, then the cards that lay beside it, the newest last.
    void ShowItems(S2C_IdleRewardInfo chest)
    {
        var byTheHour = ItemHelper.SortListItemsByDefaultSort([.. chest.IdleItems]);
        var others = ItemHelper.SortListItemsByDefaultSort([.. chest.Items]).OrderBy(item => item.CreateTime);
        mItemList = [.. byTheHour.Concat(others).Where(item => item.Count != 0)];
        View.nothingYet.Active = mItemList.Count == 0;
        View.gridView.Init(mItemList.Count, (list, index) =>
        {
            var cell = list.NewRow("prefab_common_item1");
            cell.GetComponent<CommonItemUI1>()!.UpdateData(mItemList[index]);
            return cell;
        });
    }

    void UpdateIdleTimeLabel()
    {
        var time = TimeUtils.SecToHmsFormat(Player.OfflineRewardData.GetOfflineBoxFullDeltaTime());
        View.IdleTimeText.Value = I18N.T("idle_chest_desc_04", "num", time);
    }

    void Collect()
    {
        var least = TableManager.GetConfig().IdleMinGetTime;
        if (Player.OfflineRewardData.GetOfflineBoxFullDeltaTime() < least)
            UIManager.Instance.EnqueueMsg(I18N.T("idle_time_cd_tips", "num", least.ToString()));
        else if (mItemList.Count == 0) View.CloseUI();
        else Player.C2SGetRewardInfo(ShowReward);
    }

    void ShowReward(S2C_GetIdleReward reply)
    {
        var rewards = reply.IdleItems.Concat(reply.Items).Where(item => item.Count != 0).ToList();
        if (rewards.Count > 0)
            UIManager.Instance.ShowPopuWithPendingInMainchrome(typeof(CommonRewardUI).FullName!, rewards, RewardPriority);
        View.CloseUI();
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.UPDATE_OFFLINE_REWARD_BOX);
    }
}
