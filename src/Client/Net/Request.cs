using Google.Protobuf;

namespace OrvGame;

/// <summary>The common way to ask the game server for something.</summary>
public static class Request
{
    /// <summary>Sends a message under "module-sub"; the reply arrives as its message.</summary>
    public static NetWorkMessageRequestedRecord? Send<TReply>(IMessage message, string sub,
        SendMessageWhenSocketDisconnected handler = SendMessageWhenSocketDisconnected.None, bool showLoading = false,
        Action<TReply>? onReply = null, Action<int>? onFail = null, bool autoRetry = false, string module = "logic")
        where TReply : IMessage<TReply>, new()
    {
        ProtocolDispatcher.Instance.Register($"{module}-{sub}", bytes => onReply?.Invoke(ProtobufUtils.Unmarshal<TReply>(bytes)));
        return Send(message, sub, handler, showLoading, onFail, autoRetry, module);
    }

    /// <summary>Sends a message whose reply, if any, goes to the handler that is registered for the key.</summary>
    public static NetWorkMessageRequestedRecord? Send(IMessage message, string sub,
        SendMessageWhenSocketDisconnected handler = SendMessageWhenSocketDisconnected.None, bool showLoading = false,
        Action<int>? onFail = null, bool autoRetry = false, string module = "logic")
    {
        var header = NetworkConnectionManager.BuildHeader(module, sub);
        message.Descriptor.FindFieldByName("wsHeader").Accessor.SetValue(message, header);
        return NetworkConnectionManager.Instance.SendMessage(message, header, handler, showLoading, onFail, autoRetry);
    }
}
