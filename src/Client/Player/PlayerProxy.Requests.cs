using Account;
using Logic;

namespace OrvGame;

// Requests that belong to the player as a whole.
public sealed partial class PlayerProxy
{
    static readonly Dictionary<BattleType, string> sStartEvents = new()
    {
        [BattleType.PVE] = "stage:battle", [BattleType.Tower] = "tower:battle",
    };

    /// <summary>Seconds until the war chest is full.</summary>
    public int MaxIdleChestDuration => TableManager.GetConfig().IdleChestTimer + VipProxy.Instance.GetIdleTimeSecondsAdded();

    public override void OnRegister()
    {
        Request.QuietRefusals("finish_level", ErrorCode.InvalidLevelIdx);
        Request.QuietRefusals("chest_open", ErrorCode.InvalidRequest);
        Request.QuietRefusals(AccountDeletion.Key);
        Request.OnRefusal("account-wallet_bind", ErrorCode.WalletAddressByOthers,
            () => NetworkConnectionErrorCodeHandler.CommonTips("ui_wallet_bind_tips_01"));
    }

    /// <summary>The look of the war chest at the player's stage; -1 where none is known.</summary>
    public int GetIdleBoxLevel() => OfflineRewardData.LevelAt(CurrentLevel.Value);

    /// <summary>Asks what the war chest holds by now.</summary>
    public void C2SRewardInfo(Sending how, Action<S2C_IdleRewardInfo>? callback) =>
        Request.Send<S2C_IdleRewardInfo>(new C2S_IdleRewardInfo(), "idle_reward_info", reply =>
        {
            OfflineRewardData.Rewards = GetTemplateItems(reply.IdleItems);
            OfflineRewardData.endTimestamp = reply.MaxTimestamp;
            OfflineRewardData.buyIdleRewardResidueTimes = reply.BuyTimes;
            RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_FastIdel);
            callback?.Invoke(reply);
        }, how);

    /// <summary>Empties the war chest into the bag.</summary>
    public void C2SGetRewardInfo(Action<S2C_GetIdleReward>? callback) =>
        Request.Send<S2C_GetIdleReward>(new C2S_GetIdleReward(), "get_idle_reward", reply =>
        {
            Gain(reply.Items);
            Gain(reply.IdleItems);
            OfflineRewardData.SaveReceiveTimestamp();
            callback?.Invoke(reply);
        });

    /// <summary>Buys what the war chest would earn in some hours.</summary>
    public void C2SBuyIdleReward(Action<S2C_BuyIdleReward>? callback) =>
        Request.Send<S2C_BuyIdleReward>(new C2S_BuyIdleReward(), "buy_idle_reward", reply =>
        {
            ConsumeBags(reply.Consume);
            Gain(reply.Reward);
            Gain(reply.IdleItems);
            OfflineRewardData.buyIdleRewardResidueTimes = reply.RemainChances;
            callback?.Invoke(reply);
        });

    /// <summary>One purchase less is left today, unless a privilege gives it.</summary>
    public void ReduceBuyOfflineRewardTimes()
    {
        if (!VipProxy.Instance.CheckAndConsumeIdleFreeChances()) OfflineRewardData.buyIdleRewardResidueTimes--;
    }

    /// <summary>Reports a fought stage. The reply brings its reward, and after a win the next stage is open.</summary>
    public void C2SLevelFinished(bool isSucceed, float killedRewardAddition, int killedRewardBase,
        Dictionary<int, int> killedUnits, Action<S2C_FinishLevel>? callback, Action<ErrorCode>? failed = null)
    {
        var result = new C2S_FinishLevel
        {
            LevelIdx = CurrentLevel.Value,
            IsSucessed = isSucceed,
            KilledRewardAddition = Percent(killedRewardAddition),
            KilledRewardBase = killedRewardBase,
            KilledUnits = { killedUnits },
        };
        Request.Send<S2C_FinishLevel>(result, "finish_level", reply =>
        {
            Gain(reply.Items);
            Gain(reply.ChapterRewards);
            if (isSucceed) SetLevel(result.LevelIdx + 1);
            callback?.Invoke(reply);
        }, Sending.ForResult, failed);
    }

    /// <summary>A video was watched: the stage that was just fought pays once more.</summary>
    public void C2SLevelFinishedRV(bool isSucceed, float killedRewardAddition, int killedRewardBase,
        Dictionary<int, int> killedUnits, Action<S2C_FinishLevel>? callback)
    {
        var result = new C2S_FinishLevelRV
        {
            LevelIdx = isSucceed ? ClearedLevel : CurrentLevel.Value,
            IsSucessed = isSucceed,
            KilledRewardAddition = Percent(killedRewardAddition),
            KilledRewardBase = killedRewardBase,
            KilledUnits = { killedUnits },
        };
        Request.Send<S2C_FinishLevel>(result, "finish_level_rv", reply =>
        {
            Gain(reply.Items);
            callback?.Invoke(reply);
        }, Sending.AfterVideo);
    }

    /// <summary>The same for all stages of a series.</summary>
    public void C2SBatchLevelFinishedRV(IList<int> levels, bool isSucceed, float killedRewardAddition, int killedRewardBase,
        Dictionary<int, int> killedUnits, Action<S2C_FinishBatchLevelRV>? callback)
    {
        var result = new C2S_FinishBatchLevelRV
        {
            LevelIdx = { levels },
            IsSucceed = isSucceed,
            KilledRewardAddition = Percent(killedRewardAddition),
            KilledRewardBase = killedRewardBase,
            KilledUnits = { killedUnits },
        };
        Request.Send<S2C_FinishBatchLevelRV>(result, "finish_batch_level_rv", reply =>
        {
            Gain(reply.Items);
            callback?.Invoke(reply);
        }, Sending.AfterVideo);
    }

    /// <summary>A battle begins.</summary>
    public void C2SLevelStart(BattleType battleType)
    {
        if (sStartEvents.TryGetValue(battleType, out var key)) C2STaskEventCollector(key, retry: true);
    }

    /// <summary>Tells the server of something that its tasks count.</summary>
    public void C2STaskEventCollector(string key, bool retry) =>
        Request.Send(new C2S_TaskEventCollector { EventType = key }, "task_event_collector",
            Sending.Background with { AutoRetry = retry });

    public void C2STaskEventCollectorForLogin() => C2STaskEventCollector("player:log_in", retry: false);

    /// <summary>Uses as many as the item counts. What comes of it is the caller's to put into the bag.</summary>
    public void C2SUseItem(Item item, Action<S2C_UseItem>? callback, Action<ErrorCode>? failed = null) =>
        Request.Send(new C2S_UseItem { Items = { item } }, "use_item", callback, Sending.Uncovered, failed);

    public void C2SWalletBind(string address, Action? callback) =>
        Request.Send<S2C_WalletBind>(new C2S_WalletBind { Address = address }, "account-wallet_bind", _ =>
        {
            WallectAddress = address;
            callback?.Invoke();
        });

    /// <summary>Deletes the account; the game then begins anew.</summary>
    public void C2SAccountDelete() => AccountDeletion.Ask(UserId);

    [AfterEnterHome(30)]
    internal static int AskForIdleReward()
    {
        Instance.C2SRewardInfo(Sending.Background, _ => Notify(ApplicationFacade.UPDATE_OFFLINE_REWARD_BOX));
        return 0;
    }

    // Fast marches can be bought anew. The server's day has begun some seconds ago, and one may be gone already.
    [OnNewDay(30)]
    static int BeginDay()
    {
        AskForIdleReward();
        return 1;
    }

    static int Percent(float share) => (int)(share * 100);
}
