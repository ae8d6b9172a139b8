using System.Net;

namespace OrvSDK;

/// <summary>How the game reaches web addresses: through the system's proxy, except for those on this machine.</summary>
public static class WebAccess
{
    public static TimeSpan Patience { get; } = TimeSpan.FromSeconds(20);

    public static IWebProxy Proxy { get; } = new ProxyForOthers();

    public static HttpClient NewClient(int mostBytes = int.MaxValue) =>
        new(new SocketsHttpHandler { Proxy = Proxy }) { Timeout = Patience, MaxResponseContentBufferSize = mostBytes };

    // A proxy would take the loopback address for its own.
    sealed class ProxyForOthers : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => HttpClient.DefaultProxy.Credentials = value;
        }

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
