using Com;

namespace OrvGame;

/// <summary>What known errors mean, by key and code. Each feature says so through <see cref="Request"/>.</summary>
public sealed class NetworkConnectionErrorCodeHandler : Singleton<NetworkConnectionErrorCodeHandler>
{
    readonly Dictionary<string, Action<CommonRes>?> mHandlerDic = [];
    readonly Dictionary<string, Func<ErrorCode, string?>> mTexts = [];
    readonly HashSet<string> mQuietKeys = [];

    NetworkConnectionErrorCodeHandler() { }

    /// <summary>Without an action the error is taken and nothing happens.</summary>
    public void RegisterHandler(string messageKey, ErrorCode errorCode, Action<CommonRes>? callback) =>
        mHandlerDic[$"{messageKey}_{(int)errorCode}"] = callback;

    /// <summary>Names the toast for the codes of a key that have no handler.</summary>
    public void RegisterTexts(string messageKey, Func<ErrorCode, string?> textKeyOf) => mTexts[messageKey] = textKeyOf;

    /// <summary>Takes every error of a key that has neither handler nor text.</summary>
    public void RegisterQuietKey(string messageKey) => mQuietKeys.Add(messageKey);

    /// <summary>False when nobody knows this error.</summary>
    public bool Handle(string messageKey, CommonRes commonRes)
    {
        if (mHandlerDic.TryGetValue($"{messageKey}_{commonRes.Errcode}", out var callback)) callback?.Invoke(commonRes);
        else if (mTexts.GetValueOrDefault(messageKey)?.Invoke((ErrorCode)commonRes.Errcode) is { } textKey) Toast(textKey);
        else return mQuietKeys.Contains(messageKey);
        return true;
    }

    /// <summary>Tells the player, who can only take note of it.</summary>
    public static void CommonTips(string key, IReadOnlyDictionary<string, string>? param = null, Action? callback = null) =>
        NetworkDialogs.Show(ConfirmationVO.Notice(I18N.T(key, param), callback));

    /// <summary>Closes a form whose data are out of date, and the battle behind it.</summary>
    public static void BackHome(string form)
    {
        UIManager.Instance.CloseUI(form);
        BattleWays.LeaveHome();
    }
}
