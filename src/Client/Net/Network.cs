using Com;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using OrvEngine;

namespace OrvGame;

/// <summary>Requests to the account service: one message posted, one message or an error back.</summary>
public static class Network
{
    const int TransportFailure = 1;

    static readonly HttpClient sHttp = WebAccess.NewClient();

    /// <summary>A connection that is not opened yet; none without an address.</summary>
    public static IWebSocket? CreateWebSocket(string url) => string.IsNullOrEmpty(url) ? null : new WebSocketClient(url);

    /// <summary>Posts an authentication, which carries no user id yet.</summary>
    public static void SendHttpAuthProtocol(string url, IMessage protoMsg, Action<byte[]> callbackAction,
        Action<int, string> failCallbackAction) =>
        SendPost(url, protoMsg, callbackAction, failCallbackAction, ignoreUserId: true, ignoreDistinctId: false);

    public static void SendPost(string url, IMessage protoMsg, Action<byte[]>? callbackAction,
        Action<int, string>? failCallbackAction, bool ignoreUserId, bool ignoreDistinctId)
    {
        FillCommonReqField(protoMsg, ignoreUserId, ignoreDistinctId);
        Exchange(HttpMethod.Post, url, protoMsg.ToByteArray(), body =>
        {
            if (ReadError(body) is { } error) failCallbackAction?.Invoke(error.Errcode, error.Errmsg);
            else callbackAction?.Invoke(body);
        }, reason => failCallbackAction?.Invoke(TransportFailure, reason));
    }

    /// <summary>The error that a body holds. It is told by its first field, which a good reply leaves out.</summary>
    public static CommonRes? ReadError(byte[] body)
    {
        try
        {
            return CommonResWrapper.Parser.ParseFrom(body).Common;
        }
        catch (InvalidProtocolBufferException unreadable)
        {
            return new CommonRes { Errcode = TransportFailure, Errmsg = unreadable.Message };
        }
    }

    /// <summary>Puts a new common block into a request, whatever its type.</summary>
    public static void FillCommonReqField(IMessage msg, bool ignoreUserId, bool ignoreDistinctId = true)
    {
        var field = msg.Descriptor.Fields.InFieldNumberOrder()
            .FirstOrDefault(field => field.FieldType == FieldType.Message && field.MessageType == CommonReq.Descriptor);
        field?.Accessor.SetValue(msg, ConstructCommonReq(ignoreUserId, ignoreDistinctId));
    }

    public static CommonReq ConstructCommonReq(bool ignoreUserId, bool ignoreDistinctId = true) => new()
    {
        ClientID = PlatformUtilBase.GetUdid(),
        Platform = PlatformUtilBase.GetPlatform(),
        ID = ignoreUserId ? "" : PlayerProxy.Instance.UserId,
        GameVersion = GameVersion.MAIN,
        DistinctId = ignoreDistinctId ? "" : TrackingManager.Instance.GetDistinctId(),
    };

    /// <summary>One request and its answer. One of the two is called on the main thread.</summary>
    internal static async void Exchange(HttpMethod method, string url, byte[]? body, Action<byte[]> onSuccess,
        Action<string> onFail)
    {
        var awaited = MainThread.AwaitOutside();
        var asking = ApplicationFacade.Instance;
        Action answer;
        try
        {
            using var request = new HttpRequestMessage(method, url);
            if (body != null)
                request.Content = new ByteArrayContent(body) { Headers = { { "Content-Type", "application/octet-stream" } } };
            using var reply = await sHttp.SendAsync(request).ConfigureAwait(false);
            reply.EnsureSuccessStatusCode();
            var bytes = await reply.Content.ReadAsByteArrayAsync().ConfigureAwait(false);
            answer = () => Take(bytes);
        }
        catch (Exception failure) when (failure is HttpRequestException or OperationCanceledException or InvalidOperationException
            or UriFormatException)
        {
            answer = () => onFail(failure.Message);
        }
        MainThread.Post(() =>
        {
            awaited.Dispose();
            // After a restart nobody waits for it any more.
            if (asking == ApplicationFacade.Instance) answer();
        });

        void Take(byte[] bytes)
        {
            try
            {
                onSuccess(bytes);
            }
            catch (InvalidProtocolBufferException unreadable)
            {
                onFail(unreadable.Message);
            }
        }
    }
}
