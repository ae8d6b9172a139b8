using Logic;
using OrvSDK;

namespace OrvGame;

/// <summary>Asks for what belongs to the player's level and portrait, and hears of a new level.</summary>
[RegisteredProxy(13)]
public sealed class PlayerLevelDataProxy() : Proxy(NAME)
{
    const string NAME = "PlayerLevelDataProxy";

    public static PlayerLevelDataProxy Instance => ApplicationFacade.Proxy<PlayerLevelDataProxy>(NAME);

    static PlayerLevelDataManager Manager => PlayerLevelDataManager.Instance;

    public override void OnRegister()
    {
        PlayerProxy.Instance.ReadLogin(login => Manager.SetServerData(login.UserData.Avatar));
        ProtocolDispatcher.Instance.Register("logic-player_level",
            bytes => Manager.PlayerLevelNotify(ProtobufUtils.Unmarshal<S2C_UpdatePlayerLevel>(bytes)));
    }

    public void C2S_ClaimedPlayerLevelInfo(Action? callBack, bool activeLoading) =>
        Request.Send<S2C_ClaimedPlayerLevelInfo>(new C2S_ClaimedPlayerLevelInfo(), "claimed_player_level_info",
            SendMessageWhenSocketDisconnected.ShowToast, activeLoading, reply =>
            {
                Manager.PlayerClaimedInfoNotify(reply);
                ApplicationFacade.Instance.SendNotification(ApplicationFacade.HOME_ACTIVITY_BTN_VISIBLE);
                callBack?.Invoke();
            });

    public void C2S_ClaimPlayerLevelReward(int levelID, Action<S2C_ClaimPlayerLevelReward>? callBack) =>
        Request.Send<S2C_ClaimPlayerLevelReward>(new C2S_ClaimPlayerLevelReward { LevelID = levelID },
            "claim_player_level_reward", SendMessageWhenSocketDisconnected.ShowToast, showLoading: true, reply =>
            {
                Manager.PlayerClaimLevelRewardNotify(reply, levelID);
                callBack?.Invoke(reply);
            });

    public void RequestChangeAvatar(Logic.AvatarInfo info, Action? callBack) => Request.Send<S2C_UpdateAvatar>(
        new C2S_UpdateAvatar { Info = info }, "update_avatar", SendMessageWhenSocketDisconnected.ShowToast, showLoading: true,
        onReply: _ => callBack?.Invoke());

    [AfterEnterHome(4)]
    static int AskForClaims()
    {
        if (UnlockSystemHelper.IsLevelRewardUnlock()) Instance.C2S_ClaimedPlayerLevelInfo(null, activeLoading: false);
        return 1;
    }
}
