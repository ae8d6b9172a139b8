using Google.Protobuf;

namespace OrvGame;

/// <summary>Asks about the guild. What an answer has changed, the forms that show and the red dots follow.</summary>
static class GuildRequest
{
    public static void Send<TReply>(IMessage message, string key, Action<TReply> take, Sending? how = null,
        Action<ErrorCode>? onFail = null) where TReply : IMessage<TReply>, new() =>
        Request.Send<TReply>(message, key, reply =>
        {
            take(reply);
            UIManager.Instance.RefreshSoon();
        }, how, onFail);
}
