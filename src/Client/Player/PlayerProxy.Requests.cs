using Logic;

namespace OrvGame;

// Requests that belong to the player as a whole.
public sealed partial class PlayerProxy
{
    /// <summary>Seconds until the war chest is full.</summary>
    public int MaxIdleChestDuration => TableManager.GetConfig().IdleChestTimer;

    /// <summary>Asks what the war chest holds by now.</summary>
    public void C2SRewardInfo(SendMessageWhenSocketDisconnected handler, bool showLoading,
        Action<S2C_IdleRewardInfo>? callback) =>
        Request.Send<S2C_IdleRewardInfo>(new C2S_IdleRewardInfo(), "idle_reward_info", handler, showLoading, reply =>
        {
            OfflineRewardData.Rewards = GetTemplateItems(reply.IdleItems);
            OfflineRewardData.endTimestamp = reply.MaxTimestamp;
            OfflineRewardData.buyIdleRewardResidueTimes = reply.BuyTimes;
            callback?.Invoke(reply);
        });

    /// <summary>Reports a fought stage. The reply brings its reward, and after a win the next stage is open.</summary>
    public void C2SLevelFinished(bool isSucceed, float killedRewardAddition, int killedRewardBase,
        Dictionary<int, int> killedUnits, Action<S2C_FinishLevel>? callback)
    {
        var result = new C2S_FinishLevel
        {
            LevelIdx = CurrentLevel.Value,
            IsSucessed = isSucceed,
            KilledRewardAddition = (int)(killedRewardAddition * 100),
            KilledRewardBase = killedRewardBase,
            KilledUnits = { killedUnits },
        };
        const SendMessageWhenSocketDisconnected Insist = SendMessageWhenSocketDisconnected.ShowRetryPopupDialog;
        Request.Send<S2C_FinishLevel>(result, "finish_level", Insist, onReply: reply =>
        {
            MergeBags(reply.Items, setCurrencyAnimationData: true, tryAddSoldiersToFormation: true);
            MergeBags(reply.ChapterRewards, setCurrencyAnimationData: true, tryAddSoldiersToFormation: true);
            if (isSucceed) SetLevel(CurrentLevel.Value + 1);
            callback?.Invoke(reply);
            callback = null;
        }, onFail: FinishLevelErrorCode);
    }

    /// <summary>A battle begins.</summary>
    public void C2SLevelStart(BattleType battleType)
    {
        if (battleType == BattleType.PVE) C2STaskEventCollector("stage:battle", retry: true);
    }

    /// <summary>Tells the server of something that its tasks count.</summary>
    public void C2STaskEventCollector(string key, bool retry) =>
        Request.Send(new C2S_TaskEventCollector { EventType = key }, "task_event_collector", autoRetry: retry);

    public void C2STaskEventCollectorForLogin() => C2STaskEventCollector("player:log_in", retry: false);

    [AfterEnterHome(3)]
    static int AskForIdleReward()
    {
        Instance.C2SRewardInfo(SendMessageWhenSocketDisconnected.None, showLoading: false,
            _ => SendNotification(ApplicationFacade.UPDATE_OFFLINE_REWARD_BOX));
        return 1;
    }

    [OnNewDay(2)]
    static int CountLogin()
    {
        Instance.C2STaskEventCollectorForLogin();
        return 1;
    }

    // Quick rewards can be bought anew each day, as often as there are prices.
    [OnNewDay(3)]
    static int ResetFastIdleReward()
    {
        Instance.OfflineRewardData.buyIdleRewardResidueTimes = TableManager.GetFastIdleReward().Count;
        SendNotification(ApplicationFacade.BUY_IDLE_REWARD_TOMORROW_FRESH);
        return 1;
    }

    // A lost connection is tried again. Whatever else the server says, nothing comes of this fight any more.
    static void FinishLevelErrorCode(int code)
    {
        if (code != InitNetworkCommand.CODE_SOCKET_DISCONNECT) BattleWays.Leave();
    }
}
