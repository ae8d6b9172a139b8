namespace OrvGame;

/// <summary>What the game asks of a wallet: on which chains, with which methods and events.</summary>
public sealed record SessionProposal(string Namespace, string[] Chains, string[] Methods, string[] Events);

/// <summary>A session that the player has approved: for each namespace its accounts, as "namespace:chain:address".</summary>
public sealed record WalletSession(IReadOnlyDictionary<string, string[]> Namespaces);

/// <summary>Pairs the game with the player's wallet. All it tells comes on the main thread.</summary>
public interface IWalletClient
{
    event Action<WalletSession>? Approved;

    /// <summary>With the reason.</summary>
    event Action<string>? Rejected;

    event Action? Disconnected;

    /// <param name="ready">Gets the link that shows the proposal in the wallet.</param>
    void Connect(SessionProposal proposal, Action<string> ready, Action<string> failed);
}
