using System.Collections;
using OrvEngine;

namespace OrvGame;

/// <summary>Keeps the address that the wallet has last approved, and answers those who ask for it.</summary>
public sealed class WalletSessionListener : Component
{
    Action<string>? connectedCallback;

    public bool Connected { get; private set; }

    /// <summary>It outlasts the session.</summary>
    public string Address { get; set; } = "";

    WalletConnection Connection => GetComponent<WalletConnection>()!;

    /// <summary>Answers at once, or after the player has been to the wallet; with nothing if no connection is made.</summary>
    public void GetAddress(Action<string> callback)
    {
        if (Address != "")
        {
            callback(Address);
            return;
        }
        connectedCallback = callback;
        Connection.OpenDeepLink();
    }

    protected override void OnEnabled()
    {
        Connection.OnConnectionFailedEvent = () => Answer("");
        Connection.OnConnectedEventSession = address =>
        {
            (Connected, Address) = (true, address);
            Answer(address);
        };
        Connection.OnDisconnectedEvent = () =>
        {
            Connected = false;
            StartRoutine(DelayToDisconnect());
        };
    }

    protected override void OnDisabled()
    {
        Connected = false;
        if (GetComponent<WalletConnection>() is not { } connection) return;
        connection.OnConnectionFailedEvent = connection.OnDisconnectedEvent = null;
        connection.OnConnectedEventSession = null;
    }

    void Answer(string address)
    {
        var callback = connectedCallback;
        connectedCallback = null;
        callback?.Invoke(address);
    }

    static IEnumerator DelayToDisconnect()
    {
        yield return Wait.RealSeconds(1);
        Notify(ApplicationFacade.WALLET_SESSION_DISCONNECTED);
    }
}
