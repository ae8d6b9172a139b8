/*
 * Covers the account requests: changing Tarnstone into tokens, the identity check, binding and
 * unbinding names, passwords and the cards of wallet heroes. Apart from the password test, which
 * works on WebAccount alone, each test prepares a player in a ServerGame, sends a request and then
 * looks at the refusal, the saved player or the pushes.
 */
using System.Text;
using Account;
using Logic;
using OrvServer;
using OrvTour;

namespace OrvTests;

/// <summary>What the server refuses of names and wallets, and what it does only once.</summary>
public class ServerAccountTests
{
    const int GildedFaelin = 211410101;

    [Theory]
    [InlineData(Tarnstone, 200, true, true, 0)]
    [InlineData(Tarnstone, 300, true, true, 10000127)]
    [InlineData(Tarnstone, 150, true, true, 10000127)]
    [InlineData(Tarnstone, 0, true, true, 10000127)]
    [InlineData(Tarnstone, -100, true, true, 10000127)]
    [InlineData(GameConstant.ITEM_TYPE_COIN, 100, true, true, 10000127)]
    [InlineData(Tarnstone, 100, false, true, 10000127)]
    [InlineData(Tarnstone, 100, true, false, 10000127)]
    public void Tarnstone_is_changed_in_whole_steps_for_a_bound_and_checked_wallet(int item, int count,
        bool bound, bool known, int code)
    {
        using var game = new ServerGame(player =>
        {
            // With 250 in the bag, 200 is two whole steps of 100 and gives two tokens. 300 would
            // be a whole number of steps but is more than the player has, and 150 is covered but
            // not whole.
            player.Bag.Add([(Tarnstone, 250)], now: 0);
            (player.Wallet.IsBound, player.IdentityId) = (bound, known ? "known" : "");
        });
        var request = new C2S_WalletWithdraw { TarnStoneItem = new Item { TempID = item, Count = count } };
        Assert.Equal(code, game.Refusal("account-wallet_withdraw", request));
        // A refused change must not leave any tokens behind.
        Assert.Equal(code == 0 ? 2 : 0, game.Saved.Wallet.Tokens);
    }

    [Fact]
    public void The_identity_check_passes_while_the_player_is_away_and_keeps_no_address()
    {
        using var game = new ServerGame();
        Assert.False(Submit("osric@nowhere"));
        Assert.True(Submit("osric@dunmarch.example"));
        // The check needs time, and nobody is logged in while it passes; the login afterwards
        // already shows the IdentityId.
        game.Clock.Now += TimeSpan.FromDays(3);
        Assert.NotEmpty(game.Login().UserData.IdentityId);
        // Searches the whole saved player as text, so the address would be found in whatever field
        // it was kept.
        Assert.DoesNotContain("osric", Encoding.UTF8.GetString(game.Saved.Save()));

        bool Submit(string email) =>
            game.Ask("account-identity_email_submit", new C2S_IdentityEmailSubmit { Email = email },
                S2C_IdentityEmailSubmit.Parser).IsSuccess;
    }

    [Theory]
    [InlineData(SocialName.Network1, "made up", "Osric")]
    [InlineData(SocialName.None, "", "Osric")]
    [InlineData(SocialName.Network2, "", "")]
    public void A_name_that_no_network_has_given_is_not_bound(SocialName network, string id, string name)
    {
        // Each row breaks one thing: an id that does not belong to the name, no network at all, or
        // an empty name.
        using var game = new ServerGame();
        Assert.NotEqual(0, game.Refusal("account-social_bind",
            new C2S_SocialBind { Social = network, SocialID = id, Name = name }));
    }

    // On another device than the account's own, the last name is the way to it.
    [Theory]
    [InlineData(1, false, 0)]
    [InlineData(2, false, 1)]
    [InlineData(2, true, 1)]
    [InlineData(1, true, 1)]
    public void A_name_is_unbound_unless_it_is_a_visitors_last(int names, bool isVisited, int left)
    {
        using var game = new ServerGame(player =>
        {
            // Network1 is taken first, so the name that the request unbinds is there in each row.
            foreach (var network in new[] { SocialName.Network1, SocialName.Network2 }.Take(names))
                player.Names[network] = new($"{network}", "Osric");
            // A DeviceAccount makes the player a visitor from another device. With one name left
            // it must stay, because without it there would be no way back to the account; with
            // two, one may go.
            if (isVisited) player.DeviceAccount = 7;
        });
        game.Ask("account-social_unbind", new C2S_SocialUnbind { Social = SocialName.Network1 }, S2C_SocialUnbind.Parser);
        Assert.Equal(left, game.Saved.Names.Count);
    }

    [Fact]
    public void Equal_passwords_are_kept_as_different_hashes()
    {
        WebAccount[] accounts = [new("1", "Osric", null), new("2", "Hesk", null)];
        foreach (var account in accounts) account.SetPassword("black lake");
        // The same password gives two hashes, so equal hashes cannot reveal equal passwords, and a
        // check has to go through HasPassword. It tells capitals from small letters.
        Assert.NotEqual(accounts[0].PasswordHash, accounts[1].PasswordHash);
        Assert.All(accounts, account => Assert.True(account.HasPassword("black lake") && !account.HasPassword("Black lake")));
    }

    [Fact]
    public void Each_copy_of_a_wallet_hero_is_a_card_and_the_client_hears_when_one_is_taken_away()
    {
        // The wallet starts with one hero; two copies added and one taken away leave the two cards
        // expected below.
        using var game = new ServerGame(player => player.FillWallet(heroes: 1), developer: true);
        game.Command("add_items", GildedFaelin, 2);
        game.Command("del_items", GildedFaelin, 1);
        // Looked up right after the removal, before another request is sent.
        Assert.Contains("logic-nft_hero_status_notify", game.Pushes.Keys);
        Assert.Equal(2, game.Ask("account-wallet_nft_refresh", new C2S_WalletNFTRefresh(),
            S2C_WalletNFTRefresh.Parser).NftItems.Count);
    }
}
