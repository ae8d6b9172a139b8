using Account;

namespace OrvGame;

// What the running game asks the account service when its connection was in doubt.
public sealed partial class ContentVersionManager
{
    /// <summary>Asks whether the server lets anybody in; if not, the player learns why and nothing more is sent.</summary>
    public static void CheckServerState(Action? sucCallback, Action? failCallback) =>
        LoadingDataProxy.Instance.GetServerList(reply =>
        {
            sucCallback?.Invoke();
            TurnsAway(reply);
        }, _ => failCallback?.Invoke());

    /// <summary>The same, and whether other content has been published since this start. The next login asks again.</summary>
    public static void CheckOTANeedUpgrade() => LoadingDataProxy.Instance.GetServerList(reply =>
    {
        if (TurnsAway(reply) || reply.State != ServerState.Running) return;
        if (reply.OtaServerVersion == "" || reply.OtaServerVersion == PlayerProxy.Instance.OTAVersion) return;
        NetworkConnectionManager.Instance.DoWhenServerMaintain();
        RestartWhenNeedUpdateOTA();
    }, _ => { });

    public static void RestartWhenNeedUpdateOTA() => NetworkDialogs.AskToRestart(
        I18N.T("ui_common_desc_08"), I18N.T("ui_common_update_tips_03"), I18N.T("ui_conmmon_btn_confirm"));

    static bool TurnsAway(S2C_ServerList reply)
    {
        if (reply is not ({ State: ServerState.Maintain } or { State: ServerState.Running, IsForceUpgrade: true })) return false;
        NetworkConnectionManager.Instance.DoWhenServerMaintain();
        if (reply.State == ServerState.Maintain) LoadingDataProxy.Instance.HandleServerMaintain(reply.MaintainInfo ?? new());
        else LoadingDataProxy.Instance.HandleForceUpgrade(reply.UpgradeURL);
        return true;
    }
}
