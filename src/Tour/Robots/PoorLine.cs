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

    /// <summary>The key of a request whose next answer is lost, and the connection with it.</summary>
    public string? LosesAnswerTo { get; set; }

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
        readonly List<(string Key, IDisposable Answer)> mAwaited = [];
        bool mIsBroken;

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
                foreach (var (_, answer) in mAwaited) answer.Dispose();
                Closed?.Invoke(reason);
            };
            real.Connect();
        }

        public void Send(byte[] frame)
        {
            line.Sent.Add(KeyOf(frame));
            mAwaited.Add((KeyOf(frame), MainThread.AwaitOutside()));
            real.Send(frame);
        }

        public void Close() => real.Close();

        public void Deliver()
        {
            while (Late.TryPeek(out var late) && Time.RealNow >= late.CameAt + line.Lag) Received?.Invoke(Late.Dequeue().Frame);
        }

        static string KeyOf(byte[] frame)
        {
            var header = HeaderParseWrapper.Parser.ParseFrom(frame).WsHeader;
            return $"{header.Module}-{header.Sub}";
        }

        // The game's clock stands until an answer has come as far as here, not until the client hears it.
        void Take(byte[] frame)
        {
            var key = KeyOf(frame);
            if (mAwaited.FindIndex(awaited => awaited.Key == key) is >= 0 and var oldest)
            {
                mAwaited[oldest].Answer.Dispose();
                mAwaited.RemoveAt(oldest);
            }
            if (key == line.LosesAnswerTo)
            {
                (line.LosesAnswerTo, mIsBroken) = (null, true);
                real.Close();
            }
            if (mIsBroken) return;
            Late.Enqueue((frame, Time.RealNow));
            Deliver();
        }
    }
}
