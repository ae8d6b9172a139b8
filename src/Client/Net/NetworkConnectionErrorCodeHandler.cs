using Com;
using OrvSDK;

namespace OrvGame;

/// <summary>What known errors mean, by key and code. Features add their own when they send the requests concerned.</summary>
public sealed class NetworkConnectionErrorCodeHandler : Singleton<NetworkConnectionErrorCodeHandler>
{
    // Somebody else deals with them, or they harm nobody.
    static readonly Dictionary<string, int[]> sHarmless = new()
    {
        ["logic-finish_level"] = [1001],
        ["base-breath"] = [1000],
        ["logic-chest_open"] = [1000],
        ["logic-combine_soldier"] = [1000],
        ["logic-master_challenge_claim_reward"] = [10000180, 10000181],
        ["account-account_delete"] = [10000125, 10000126],
        ["account-wallet_nft_refresh"] = [10000124],
    };

    readonly Dictionary<string, Action<CommonRes>?> mHandlerDic = [];

    NetworkConnectionErrorCodeHandler() { }

    /// <summary>Without an action the error is taken and nothing happens.</summary>
    public void RegisterHandler(string messageKey, int errorCode, Action<CommonRes>? callback) =>
        mHandlerDic[$"{messageKey}_{errorCode}"] = callback;

    /// <summary>False when nobody knows this error.</summary>
    public bool Handle(string messageKey, CommonRes commonRes)
    {
        if (!mHandlerDic.TryGetValue($"{messageKey}_{commonRes.Errcode}", out var callback)) return false;
        callback?.Invoke(commonRes);
        return true;
    }

    public void RegisterErrorCodeHandler()
    {
        foreach (var (key, codes) in sHarmless)
            foreach (var code in codes) RegisterHandler(key, code, null);
        // The list of level rewards is out of date; home brings the true one.
        foreach (var code in new[] { 10000120, 10000121 })
            RegisterHandler("logic-claim_player_level_reward", code, _ => BackHome("OrvGame.LevelRewardMainUI"));
    }

    /// <summary>Tells the player, who can only take note of it.</summary>
    public static void CommonTips(string key, IReadOnlyDictionary<string, string>? param = null, Action? callback = null) =>
        NetworkDialogs.Ask(I18N.T(key, param), "", I18N.T("ui_conmmon_btn_confirm"), callback, closeClickBg: true);

    static void BackHome(string form)
    {
        UIManager.Instance.CloseUI(form);
        MainContainer.Instance.BackMain();
    }
}
