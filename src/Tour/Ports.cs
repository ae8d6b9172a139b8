using System.Net;
using System.Net.Sockets;

namespace OrvTour;

/// <summary>
/// Ports for servers that go and come back. They lie below those that a system lends to connections, in a block that this
/// process has to itself, so that nobody takes one meanwhile.
/// </summary>
static class Ports
{
    const int First = 20_000, BlockSize = 100;

    // The block is ours as long as this socket holds its first number.
    static readonly UdpClient sClaim = FirstFree(block => new UdpClient(Local(First + block * BlockSize)));

    static int sTried;

    public static int Free()
    {
        var block = ((IPEndPoint)sClaim.Client.LocalEndPoint!).Port;
        return FirstFree(_ =>
        {
            var port = block + Interlocked.Increment(ref sTried) % BlockSize;
            using var trial = new TcpListener(Local(port));
            trial.Start();
            return port;
        });
    }

    static IPEndPoint Local(int port) => new(IPAddress.Loopback, port);

    static T FirstFree<T>(Func<int, T> take)
    {
        for (var attempt = 0; ; attempt++)
            try
            {
                return take(attempt);
            }
            catch (SocketException) when (attempt < BlockSize)
            {
                // Another program is there.
            }
    }
}
