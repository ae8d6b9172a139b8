using Com;
using OrvSDK;

namespace OrvGame;

/// <summary>What known errors mean, by key and code. Features add their own when they send the requests concerned.</summary>
public sealed class NetworkConnectionErrorCodeHandler : Singleton<NetworkConnectionErrorCodeHandler>
{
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

    // Errors that somebody else deals with, or that harm nobody.
    public void RegisterErrorCodeHandler()
    {
        RegisterHandler("logic-finish_level", 1001, null);
        RegisterHandler("base-breath", 1000, null);
        RegisterHandler("logic-combine_soldier", 1000, null);
    }
}
