using System.Security.Cryptography;
using Logic;

namespace OrvServer;

partial class Player
{
    public Wallet Wallet { get; set; } = new();

    /// <summary>The address of the player's practice wallet, bound or not.</summary>
    public string WalletAddress() =>
        "0x" + Convert.ToHexStringLower(SHA256.HashData(BitConverter.GetBytes(Lot.For("wallet", UserId).Hash)), 0, 20);

    public List<Item> WalletHeroes() => Bag.Items.FindAll(item => UnitRules.IsWalletHero(item.TempID));
}

/// <summary>What the practice wallet holds besides its heroes, which are entries of the bag.</summary>
class Wallet
{
    public bool IsBound { get; set; }
    public decimal Tokens { get; set; }

    /// <summary>Tokens that have been sent to the game, and whose Tarnstone is not claimed yet.</summary>
    public decimal Sent { get; set; }

    public int Turn { get; set; }

    public void Take(decimal tokens) => Tokens -= tokens <= Tokens ? tokens : throw new PracticeRefusal("wallet_tokens_short");
}
