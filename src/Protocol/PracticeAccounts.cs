using Account;

namespace OrvGame;

// What the practice networks and the practice wallet are asked.

public sealed record SignInToNetwork(SocialName Network, string Name) : IPracticeRequest<SocialProfile>
{
    public const int LongestName = 16;
}

/// <summary>Who somebody is in a social network. Not every network has pictures.</summary>
public sealed record SocialProfile(string Id, string Name, string Picture);

/// <summary>The wallet as its pages show it.</summary>
/// <param name="Turn">Counts its payments. A payment names the turn that it has seen, so one sent twice is made once.</param>
public sealed record WalletState(string Address, decimal Tokens, int PurseCents, int Turn, List<HeroOffer> Heroes);

/// <summary>A hero of the practice market: what he costs, or what he fetches if he is owned.</summary>
public sealed record HeroOffer(int Template, bool IsOwned, decimal Tokens);

public sealed record ShowWallet : IPracticeRequest<WalletState>;

public sealed record SendTokens(int Turn, string Receiver, decimal Tokens) : IPracticeRequest<WalletState>;

public sealed record BuyTokens(int Turn) : IPracticeRequest<WalletState>
{
    public const int Tokens = 5, Cents = 499;
}

public sealed record BuyWalletHero(int Template) : IPracticeRequest<WalletState>;

public sealed record SellWalletHero(int Template) : IPracticeRequest<WalletState>;
