/*
 * Turns the server's replies and pushes about level and portrait into calls on
 * PlayerLevelDataManager, which holds the state; nothing is stored here. OnRegister hooks up the
 * login data, the level push and two refusals. Claimed levels are asked for on entering home or
 * once "level_reward" unlocks.
 */
using Logic;

namespace OrvGame;

/// <summary>Asks for what belongs to the player's level and portrait, and hears of a new level.</summary>
[RegisteredProxy(13)]
public sealed class PlayerLevelDataProxy : Proxy<PlayerLevelDataProxy>
{
    static PlayerLevelDataManager Manager => PlayerLevelDataManager.Instance;

    public override void OnRegister()
    {
        // A login without a portrait keeps the present one, but the cached level is dropped either
        // way and counted again from experience when next read.
        PlayerProxy.Instance.ReadLogin(login => Manager.SetServerData(login.UserData.Avatar));
        Request.Hear<S2C_UpdatePlayerLevel>("player_level", push => Manager.PlayerLevelNotify(push));
        Request.OnRefusal("claim_player_level_reward", ErrorCode.PlayerLevelExpNotConfigured, LeaveRewards);
        Request.OnRefusal("claim_player_level_reward", ErrorCode.PlayerLevelExpTooLower, LeaveRewards);
    }

    public void C2S_ClaimedPlayerLevelInfo(Action? callBack, bool activeLoading) =>
        Request.Send<S2C_ClaimedPlayerLevelInfo>(new C2S_ClaimedPlayerLevelInfo(), "claimed_player_level_info", reply =>
        {
            // The manager takes the list first, so whoever hears the notification or the callback
            // already finds the claimed levels there.
            Manager.PlayerClaimedInfoNotify(reply);
            Notify(ApplicationFacade.HOME_ACTIVITY_BTN_VISIBLE);
            callBack?.Invoke();
        }, Sending.CoveredIf(activeLoading));

    public void C2S_ClaimPlayerLevelReward(int levelID, Action<S2C_ClaimPlayerLevelReward>? callBack)
    {
        var request = new C2S_ClaimPlayerLevelReward { LevelID = levelID };
        Request.Send<S2C_ClaimPlayerLevelReward>(request, "claim_player_level_reward", reply =>
        {
            // The claimed level is taken from the request, not read from the reply.
            Manager.PlayerClaimLevelRewardNotify(reply, levelID);
            callBack?.Invoke(reply);
        });
    }

    /// <summary>
    /// Leaves the manager's portrait untouched; ChangeAvatar sets it in its callback.
    /// </summary>
    public void RequestChangeAvatar(Logic.AvatarInfo info, Action? callBack) =>
        Request.Send<S2C_UpdateAvatar>(new C2S_UpdateAvatar { Info = info }, "update_avatar", _ => callBack?.Invoke());

    static void LeaveRewards() => NetworkConnectionErrorCodeHandler.BackHome(typeof(LevelRewardMainUI).FullName!);

    [AfterEnterHome(40, ShapesHome = true)]
    static int AskForClaims()
    {
        if (UnlockSystemHelper.IsFunctionUnlock("level_reward")) Ask();
        return 1;
    }

    // Their button on the home page waits for the answer.
    [OnUnlock("level_reward", order: 22)]
    static void Ask() => Instance.C2S_ClaimedPlayerLevelInfo(null, activeLoading: false);
}
