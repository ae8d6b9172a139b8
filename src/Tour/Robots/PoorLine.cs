using Com;
using OrvEngine;

namespace OrvTour;

/// <summary>Lies between the client and its server, and lets what the server says come late. A break loses what is late.</summary>
sealed class PoorLine
{
    readonly Func<string, IWebSocket?> mConnect;
    Socket? mSocket;

    public PoorLine() => mConnect = address => mSocket = new(this, Network.CreateWebSocket(address)!);

    /// <summary>In seconds of the game. It holds for what is late already, too.</summary>
    public double Lag { get; set; }

    /// <summary>The server has said something that the client has not heard yet.</summary>
    public bool IsBehind => mSocket?.Late.Count > 0;

    /// <summary>The keys of all requests so far.</summary>
    public HashSet<string> Sent { get; } = [];

    /// <summary>To be called after every frame: a client that starts anew forgets the line.</summary>
    public void Pass()
    {
        NetworkConnectionManager.Instance.CreateWebSocket = mConnect;
        mSocket?.Deliver();
    }

    sealed class Socket(PoorLine line, IWebSocket real) : IWebSocket
    {
        readonly List<IDisposable?> mAwaited = [];

        public event Action? Opened;
        public event Action<byte[]>? Received;
        public event Action<string>? Closed;

        public Queue<(byte[] Frame, double CameAt)> Late { get; } = new();

        public void Connect()
        {
            real.Opened += () => Opened?.Invoke();
            real.Received += Take;
            real.Closed += reason =>
            {
                Late.Clear();
                Closed?.Invoke(reason);
            };
            real.Connect();
        }

        public void Send(byte[] frame)
        {
            var header = HeaderParseWrapper.Parser.ParseFrom(frame).WsHeader;
            line.Sent.Add($"{header.Module}-{header.Sub}");
            real.Send(frame);
        }

        public void Close() => real.Close();

        public IDisposable? AwaitAnswer()
        {
            mAwaited.Add(real.AwaitAnswer());
            return mAwaited[^1];
        }

        public void Deliver()
        {
            while (Late.TryPeek(out var late) && Time.RealNow >= late.CameAt + line.Lag) Received?.Invoke(Late.Dequeue().Frame);
        }

        void Take(byte[] frame)
        {
            if (line.Lag == 0 && Late.Count == 0)
            {
                Received?.Invoke(frame);
                return;
            }
            Late.Enqueue((frame, Time.RealNow));
            // The game's clock would stand until the answer is heard.
            foreach (var awaited in mAwaited) awaited?.Dispose();
            mAwaited.Clear();
        }
    }
}
