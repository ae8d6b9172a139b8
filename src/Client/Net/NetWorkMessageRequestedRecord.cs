using Com;
using Google.Protobuf;

namespace OrvGame;

/// <summary>A request that waits for its reply or for the next connection. It keeps its callbacks through every resend.</summary>
public sealed class NetWorkMessageRequestedRecord(IMessage message, WSHeader header, Sending how)
{
    int timeDt;

    public IMessage message { get; } = message;

    public string key { get; } = $"{header.Module}-{header.Sub}";

    public Sending How { get; internal set; } = how;

    /// <summary>The forms that show are drawn anew when the answer is there.</summary>
    public bool RefreshesForms { get; } = StagedRequests.IsAsking;

    /// <summary>The form that was in front.</summary>
    public string AskedOn { get; } = UIManager.Instance.CurrentStackTop.Name;

    /// <summary>Called with the server's error code, or with 9999 when the connection is gone.</summary>
    public Action<ErrorCode>? onFailCallback { get; set; }

    /// <summary>Takes the reply. A request without one gets what the dispatcher holds for the key when it leaves.</summary>
    public Action<byte[]>? onResolveCallback { get; set; }

    /// <summary>Ends when the answer is there, whatever it says.</summary>
    internal IDisposable? Awaited { get; private set; }

    /// <summary>Counts a second of waiting; answers how many there were.</summary>
    public int UpdateTick() => ++timeDt;

    internal void SendOver(IWebSocket socket)
    {
        timeDt = 0;
        Awaited = socket.AwaitAnswer();
        socket.Send(message.ToByteArray());
    }
}
