namespace OrvGame;

/// <summary>A connection that carries whole binary frames. Its events come on the main thread; closing is the last.</summary>
public interface IWebSocket
{
    event Action? Opened;
    event Action<byte[]>? Received;

    /// <summary>With the reason that the other side gave. A connection that never came about ends like this too.</summary>
    event Action<string>? Closed;

    void Connect();

    void Send(byte[] frame);

    void Close();

    /// <summary>The other side owes an answer, for which a host without a window waits; disposed when it is there.</summary>
    IDisposable? AwaitAnswer() => null;
}
