using System.Net;
using System.Net.Sockets;

namespace OrvTour;

/// <summary>
/// Ports for servers that go and come back. They lie below those that a system lends to connections,
/// so that nobody takes one meanwhile.
/// </summary>
static class Ports
{
    static int sLast = 20_000 + Environment.ProcessId % 100 * 100;

    public static int Free()
    {
        while (true)
            try
            {
                using var trial = new TcpListener(IPAddress.Loopback, Interlocked.Increment(ref sLast));
                trial.Start();
                return ((IPEndPoint)trial.LocalEndpoint).Port;
            }
            catch (SocketException)
            {
                // Another program is there.
            }
    }
}
