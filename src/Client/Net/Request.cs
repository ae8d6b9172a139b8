using Com;
using Google.Protobuf;

namespace OrvGame;

/// <summary>How a feature talks to the game server: it sends requests, hears pushes, and says what refusals mean.</summary>
/// <remarks>A key is "get_mails" for the module "logic", and "account-login" for any other.</remarks>
public static class Request
{
    const string DefaultModule = "logic";

    static NetworkConnectionErrorCodeHandler Errors => NetworkConnectionErrorCodeHandler.Instance;

    /// <summary>Sends a request, by default under the cover. `onFail` gets the refusal's code, or 9999 when offline.</summary>
    public static NetWorkMessageRequestedRecord? Send<TReply>(IMessage message, string key, Action<TReply>? onReply,
        Sending? how = null, Action<ErrorCode>? onFail = null) where TReply : IMessage<TReply>, new() =>
        Dispatch(message, key, onReply == null ? null : Reading(onReply), how, onFail);

    /// <summary>Sends a request whose reply goes to whoever hears the key, if anybody does.</summary>
    public static NetWorkMessageRequestedRecord? Send(IMessage message, string key, Sending? how = null,
        Action<ErrorCode>? onFail = null) =>
        Dispatch(message, key, onReply: null, how, onFail);

    /// <summary>An `onFail` for a refusal only, which shows that the client's copy is out of date.</summary>
    public static Action<ErrorCode> IfRefused(Action reaction) => code =>
    {
        if (code != InitNetworkCommand.CODE_SOCKET_DISCONNECT) reaction();
    };

    /// <summary>Takes the pushes of a key, and the replies to requests that have no callback of their own.</summary>
    public static void Hear<T>(string key, Action<T> take) where T : IMessage<T>, new() =>
        ProtocolDispatcher.Instance.Register(FullKey(key), Reading(take));

    /// <summary>Names the text that is toasted for each code of a refusal; none leaves it to the general toast.</summary>
    public static void Refusals(string key, Func<ErrorCode, string?> textKeyOf) => Errors.RegisterTexts(FullKey(key), textKeyOf);

    /// <summary>Reacts to a refusal, after the request's own `onFail` and in place of any toast.</summary>
    public static void OnRefusal(string key, ErrorCode code, Action reaction) =>
        Errors.RegisterHandler(FullKey(key), code, _ => reaction());

    /// <summary>No toast for these refusals: they are harmless, or `onFail` tells the player. No codes means all.</summary>
    public static void QuietRefusals(string key, params ErrorCode[] codes)
    {
        if (codes.Length == 0) Errors.RegisterQuietKey(FullKey(key));
        foreach (var code in codes) Errors.RegisterHandler(FullKey(key), code, callback: null);
    }

    static NetWorkMessageRequestedRecord? Dispatch(IMessage message, string key, Action<byte[]>? onReply, Sending? how,
        Action<ErrorCode>? onFail)
    {
        var header = HeaderOf(key);
        how ??= Sending.Covered;
        if (how.MayGoAgain) header.Number = NetworkConnectionManager.Instance.NextNumber();
        message.Descriptor.FindFieldByName("wsHeader").Accessor.SetValue(message, header);
        return NetworkConnectionManager.Instance.SendMessage(new(message, header, how)
        {
            onResolveCallback = onReply,
            onFailCallback = onFail,
        });
    }

    static Action<byte[]> Reading<T>(Action<T> take) where T : IMessage<T>, new() =>
        bytes => take(ProtobufUtils.Unmarshal<T>(bytes));

    static string FullKey(string key) => key.Contains('-') ? key : $"{DefaultModule}-{key}";

    static WSHeader HeaderOf(string key)
    {
        var parts = FullKey(key).Split('-');
        return NetworkConnectionManager.BuildHeader(parts[0], parts[1]);
    }
}
