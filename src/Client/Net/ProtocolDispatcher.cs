/*
 * Routes each incoming message by a key made of module and protocol name. HandleProtocol first
 * offers the bytes to NetworkConnectionManager, and looks in the handler table only if they were
 * not taken there. The table starts with built-in entries, which decode the bytes and pass them to
 * the proxies and managers; Register and Remove change the same table while the game runs.
 */
using Account;
using Logic;

namespace OrvGame;

/// <summary>Brings replies and pushes to whoever handles their key.</summary>
public sealed class ProtocolDispatcher : Singleton<ProtocolDispatcher>
{
    // What the connection itself hands out; a proxy that registers the same key takes it over.
    readonly Dictionary<string, Action<byte[]>> mProtocolHandler = new()
    {
        ["base-breath"] = _ => { },
        ["bi-chat"] = _ => { },
        ["account-social_info"] = bytes => Accounts.ReceiveAccountSocialInfo(ProtobufUtils.Unmarshal<S2C_SocialInfo>(bytes)),
        ["account-social_bind"] = bytes => Accounts.ReceiveAccountBind(ProtobufUtils.Unmarshal<S2C_SocialBind>(bytes)),
        ["account-social_unbind"] = bytes => Accounts.ReceiveAccountUnBind(ProtobufUtils.Unmarshal<S2C_SocialUnbind>(bytes)),
        ["account-login"] = bytes => PlayerProxy.Instance.LoginSuccessed(ProtobufUtils.Unmarshal<S2C_Login>(bytes)),
        ["logic-add_items"] = bytes => PlayerProxy.Instance.AddItems(ProtobufUtils.Unmarshal<S2C_AddItems>(bytes)),
        ["logic-chest_activate"] = bytes => RefreshBox(ProtobufUtils.Unmarshal<S2C_ChestActivate>(bytes)),
        ["logic-del_items"] = bytes => PlayerProxy.Instance.DelItems(ProtobufUtils.Unmarshal<S2C_DelItems>(bytes)),
        ["logic-gm"] = _ => RedrawCamp(),
        ["account-force_upgrade"] = bytes =>
            LoadingDataProxy.Instance.HandleForceUpgrade(ProtobufUtils.Unmarshal<S2C_ForceUpgradeApp>(bytes).WebsitePackageUrl),
        ["account-server_maintain"] = bytes => OpenServerMaintain(ProtobufUtils.Unmarshal<S2C_ServerMaintain>(bytes)),
    };

    ProtocolDispatcher() { }

    static AccountManager Accounts => AccountManager.Instance;

    /// <summary>Sets who handles a key, from now until somebody else does.</summary>
    public void Register(string module, Action<byte[]>? action)
    {
        // A null action leaves the present handler in place; only Remove takes one away.
        if (action != null) mProtocolHandler[module] = action;
    }

    /// <summary>
    /// A built-in handler that was replaced does not come back after this, as the table holds one
    /// action for a key.
    /// </summary>
    public void Remove(string module) => mProtocolHandler.Remove(module);

    public Action<byte[]>? GetResolvedCallback(string module) => mProtocolHandler.GetValueOrDefault(module);

    public void HandleProtocol(string module, string protocolName, byte[] message)
    {
        // "logic" and "gm" give "logic-gm", the form that Request.FullKey builds for Register.
        // Both have to agree, or a handler is never found.
        var key = $"{module}-{protocolName}";
        // A key without a handler is dropped silently.
        if (!NetworkConnectionManager.Instance.HandleMessageResolve(key, message)) GetResolvedCallback(key)?.Invoke(message);
    }

    static void RefreshBox(S2C_ChestActivate push) =>
        PlayerProxy.Instance.RefreshBoxTimestamp(push.ChestType, push.ActivatedAt, push.ChestItem, refreshCurrentBox: true);

    // Somebody may have changed what the open camp shows.
    static void RedrawCamp()
    {
        if (CampManager.Instance.IsOpenCampInterface) Notify(Commands.UPDATE_CAMP_DATA);
    }

    static void OpenServerMaintain(S2C_ServerMaintain push)
    {
        // Any state but Running closes the connection first, and only then is the maintenance
        // shown, with an empty info if the push has none.
        if (push.State == ServerState.Running) return;
        NetworkConnectionManager.Instance.CloseWebSocket();
        NetworkConnectionManager.Instance.DoWhenServerMaintain();
        LoadingDataProxy.Instance.HandleServerMaintain(push.MaintainInfo ?? new());
    }
}
