/*
 * Runs the pairing with a wallet client and keeps its state: connecting, link ready, or neither.
 * Connect yields a link, OpenDeepLink hands it to the wallet, and the approval arrives later as an
 * event carrying the address. Callers hear of results through the settable actions.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Proposes a session to the player's wallet, and learns its address when the player approves.</summary>
public sealed class WalletConnection : ComponentSingleton<WalletConnection>
{
    static readonly SessionProposal sProposal = new("chain", ["chain:31337"],
        ["sendTransaction", "signTransaction", "sign", "signPersonal", "signTypedData", "getBalance"],
        ["chainChanged", "accountsChanged"]);

    /// <summary>
    /// Set when the client delivers a link; approval leaves it in place, and Connect and Init clear
    /// it.
    /// </summary>
    string? mPairingUri;

    public IWalletClient Client { get; } = new PracticeWalletClient();

    public WalletSessionListener Listener { get; private set; }

    /// <summary>A proposal waits for the wallet to be opened.</summary>
    public bool IsReady => mPairingUri != null;

    public bool IsConnecting { get; private set; }

    public Action? OnDisconnectedEvent { get; set; }

    public Action? OnConnectionFailedEvent { get; set; }

    public Action<string>? OnConnectedEventSession { get; set; }

    /// <summary>That of the first account; empty where the session names none.</summary>
    public static string GetCurrentAddress(WalletSession session) =>
        session.Namespaces.FirstOrDefault() is { Value: [var account, ..] } first && !string.IsNullOrWhiteSpace(first.Key)
        && account.Split(':') is [_, _, var address, ..] ? address : "";

    public void Init() => (mPairingUri, IsConnecting) = (null, false);

    /// <summary>
    /// Resets the state before calling the client, so that an old link cannot be opened meanwhile
    /// and an immediate answer is not overwritten.
    /// </summary>
    public void Connect()
    {
        (mPairingUri, IsConnecting) = (null, true);
        Log.Info("Connecting sign client..");
        Client.Connect(sProposal, uri =>
        {
            (mPairingUri, IsConnecting) = (uri, false);
            Log.Info("Connection successful"); // without the link, which holds the pairing's key
        }, reason =>
        {
            // The link stays null here, so IsReady remains false until another Connect succeeds.
            IsConnecting = false;
            OnConnectionFailedEvent?.Invoke();
            Log.Warn($"Connect Exceptions:{reason}");
        });
    }

    public void OpenDeepLink()
    {
        if (mPairingUri != null) NativeManager.OpenURL(mPairingUri);
    }

    public void OnDisconnected()
    {
        // State is cleared before the event, so a handler may call Connect at once without its new
        // state being wiped.
        Init();
        OnDisconnectedEvent?.Invoke();
    }

    public override void OnSingletonInit()
    {
        Client.Approved += OnSessionApproved;
        // A rejection is only logged: neither the failure event nor the state changes.
        Client.Rejected += reason => Log.Info($"Approval failed: {reason}");
        Client.Disconnected += OnDisconnected;
        Listener = Object.AddComponent<WalletSessionListener>();
    }

    void OnSessionApproved(WalletSession session)
    {
        // An account "chain:31337:abc" gives "abc". With no account, or fewer than three parts,
        // the address is empty and is still passed on.
        var address = GetCurrentAddress(session);
        Log.Info($"address:{address}");
        MainThread.Post(() => OnConnectedEventSession?.Invoke(address));
    }
}
