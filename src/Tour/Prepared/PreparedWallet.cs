using OrvServer;

namespace OrvTour;

/// <summary>Gives a player's record what a visit to the wallet's pages would.</summary>
static class PreparedWallet
{
    /// <summary>Binds the wallet, passes the identity check, and adds the market's first heroes, ready to fight.</summary>
    public static void FillWallet(this Player player, int heroes = 1, int level = 1, decimal tokens = 0)
    {
        (player.Wallet.IsBound, player.Wallet.Tokens, player.IdentityId) = (true, tokens, "prepared");
        player.Bag.Add(PracticeWalletHandlers.Market().Take(heroes).Select(hero => (hero.Template, 1L)), now: 0);
        foreach (var hero in player.WalletHeroes()) hero.Level = level;
    }
}
