/*
 * Plays the wallet through its screens: binding it, changing Tarnstone into tokens and back,
 * claiming what was paid, and trading heroes. Each test starts its own game with a prepared bag or
 * wallet, presses and chooses as a player would, and waits with Until, because answers arrive
 * later. Change and OnServer reach the server's side, so that what the player is shown can be
 * compared with what is stored. The sums rest on 100 Tarnstone for a token and 90 for a token
 * given back.
 */
using OrvEngine;

namespace OrvTests;

/// <summary>The practice wallet, from its connection to its heroes.</summary>
[Collection("host")]
public class WalletTests
{
    static PlayerProxy Player => PlayerProxy.Instance;

    static long Stones => Owned(Tarnstone);

    [Fact]
    public void Tarnstone_goes_into_tokens_and_back_after_the_identity_check()
    {
        using var game = TestGame.AtHome(clearedLevels: 12, player => player.Bag.Add([(Tarnstone, 340)], now: 0));
        game.OpenAccount();
        game.OpenWallet();
        game.Press("choice1");
        game.PressWords("Bind");
        game.PressWords("Exchange");
        var screen = game.Until<AccountWalletExchange>();
        game.Until(() => screen.t2sTokenCountText.Value == "1.000");

        game.PressWords("Exchange");
        game.Until<AccountIdentityEmailTips>();
        // Closing the check must not count as passing it, so the next press on Exchange has to ask
        // again.
        game.Key("Escape");
        Assert.False(game.Shows<AccountIdentityEmailTips>());
        game.PressWords("Exchange");
        game.TypeInto("emailInputField", "osric@dunmarch.example");
        game.Press("rightBtn");
        // The game's clock is moved by hand, which spares the test five seconds of waiting.
        game.Clock.Now += TimeSpan.FromSeconds(5);
        game.UntilServer(() => screen.identityVerifyTick.Active);
        game.Press("rightBtn");

        // The count goes from 100 to 200 and back to 100. The maximum is 300, because the 340 in
        // the bag pay for three whole tokens and 40 are left over.
        foreach (var (button, stones) in new[] { ("addS2TBtn", "200"), ("subS2TBtn", "100"), ("maxS2TBtn", "300") })
        {
            game.Press(button);
            game.Until(() => screen.s2tCountTxt.Value == stones);
        }
        game.PressWords("Exchange");
        game.PressWords("Exchange");
        game.Until(() => screen.walletTRTCountText.Value == "3.000");
        Assert.Equal(40, Stones);

        game.Press("addT2SBtn");
        Pay(choice: 2);
        game.Play(1);
        // The payment was declined with choice 2, so neither side of the exchange may have moved.
        Assert.Equal((40, "3.000"), (Stones, screen.walletTRTCountText.Value));
        Pay(choice: 1);
        game.Until<CommonRewardUI>();
        // Two tokens were paid, so 3 - 2 = 1 is left, and 40 + 2 * 90 = 220 Tarnstone.
        Assert.Equal((220, "1.000"), (Stones, screen.walletTRTCountText.Value));

        void Pay(int choice)
        {
            // Two buttons bear this word. Skipping one passes over the way from Tarnstone to
            // tokens, which was pressed above without a skip.
            game.PressWords("Exchange", skip: 1);
            game.PressWords("Exchange");
            game.Choose(choice);
        }
    }

    [Fact]
    public void The_exchange_shows_the_true_balance_after_a_lost_answer_and_after_a_claim_for_two_payments()
    {
        using var game = TestGame.AtHome(clearedLevels: 12, player => player.FillWallet(heroes: 0, tokens: 5));
        UIManager.Instance.ShowUI<AccountWalletExchange>();
        var screen = game.Until<AccountWalletExchange>();
        game.Until(() => screen.walletTRTCountText.Value == "5.000");
        game.Play(1); // the quotes have come too

        // Puts the server where it would be after a payment of 2 whose answer got lost: 5 - 2 = 3
        // tokens, and 2 sent but not yet claimed. The screen learns of it through the new
        // connection.
        game.Change(player => (player.Wallet.Tokens, player.Wallet.Sent) = (3, 2));
        game.LoseConnection();
        game.Until(() => screen.walletTRTCountText.Value == "3.000");

        game.PressWords("Exchange", skip: 1);
        game.PressWords("Exchange");
        game.Choose(1);
        game.Until<CommonRewardUI>();
        game.Until(() => screen.walletTRTCountText.Value == "2.000");
        // The claim covers the 2 lost tokens and the one just paid: 3 * 90 = 270.
        Assert.Equal(270, Stones);
    }

    [Fact]
    public void Tokens_that_were_sent_before_the_game_ended_are_claimed_once_after_the_next_start()
    {
        using var game = TestGame.AtHome(clearedLevels: 12, player => player.FillWallet(heroes: 0, tokens: 2));
        NativeManager.OpenURL(WalletTexts.PaymentLink(2));
        game.Choose(1);
        // The game ends after the payment and before a claim, so the reward has to come from the
        // next start.
        game.StartAgain();
        game.Until<CommonRewardUI>(seconds: 60);
        game.StartAgain();
        game.UntilHome();
        // Leaves time for a second reward to appear. The count must stay at 2 * 90 = 180.
        game.Play(15);
        Assert.Equal((180, false), (Stones, game.Shows<CommonRewardUI>()));
    }

    [Fact]
    public void A_payment_that_comes_twice_is_made_once_and_one_that_buys_nothing_is_not_made()
    {
        using var game = TestGame.AtHome(clearedLevels: 5, player => player.FillWallet(heroes: 0, tokens: 5));
        var receiver = TableManager.GetConfig().ContractAddress;
        SendTokens[] payments =
            [new(0, "0xbad", 1), new(0, receiver, -1), new(0, receiver, 1.5m), new(0, receiver, 6), new(0, receiver, 2)];
        // The last payment is sent twice. A wrong receiver, a negative amount, a fraction and 6
        // out of 5 tokens must change nothing, so the single payment of 2 leaves 3 tokens and 2
        // sent.
        foreach (var payment in payments.Append(payments[^1]))
        {
            PracticeService.Instance.Ask(payment, _ => { });
            // The next payment waits for this answer, so that none is turned away just because
            // another is under way.
            game.Until(() => !PracticeService.Instance.IsBusy);
        }
        game.OnServer(player => Assert.Equal((3, 2), (player.Wallet.Tokens, player.Wallet.Sent)));
    }

    [Fact]
    public void A_wallet_that_is_refused_closed_cancelled_or_somebody_elses_is_not_bound()
    {
        using var game = TestGame.AtHome(clearedLevels: 12);
        game.OpenAccount();
        game.OpenWallet();
        game.PressWords("Refuse");
        game.OpenWallet();
        game.Key("Escape");
        Assert.False(WalletConnection.Instance.IsReady);

        game.OpenWallet();
        game.Press("choice1");
        game.Press("btnClose");
        game.Expect("10000122");
        // The address changes after the wallet has connected, so the one to be bound is no longer
        // the one that connected.
        WalletConnection.Instance.Listener.Address = "0x0000000000000000000000000000000000000bad";
        game.Press("walletBtn");
        game.PressWords("Bind");
        game.Until<ConfirmationUI>();
        // The player's side has no address and still shows the offer to bind; the server is asked
        // separately below, since the two could disagree.
        Assert.Equal(("", true), (Player.WallectAddress, game.Shows<AccountWalletBindTips>()));
        game.OnServer(player => Assert.False(player.Wallet.IsBound));
    }

    [Fact]
    public void The_first_hero_is_free_and_another_is_bought_with_tokens_and_sold_for_half()
    {
        using var game = TestGame.AtHome(clearedLevels: 60, player => player.FillWallet(heroes: 0, tokens: 5));
        NativeManager.OpenURL(TableManager.GetConfig().TRTToTRSExchangeAddress);
        game.Choose(1);
        game.Choose(3);
        NativeManager.OpenURL(TableManager.GetConfig().NftUrl);
        foreach (var choice in (int[])[1, 2, 3]) game.Choose(choice);
        // The purchase fails for want of tokens but the page stays open, so the next choice is
        // made on it.
        Assert.Equal(I18N.T("wallet_tokens_short"), Scenes.Find<PracticePageUI>()!.problem.Value);
        game.Choose(4);
        game.Until(() => Player.GetNFTHeroList().Count == 2);

        NativeManager.OpenURL(TableManager.GetConfig().NftUrl);
        foreach (var choice in (int[])[2, 1, 4]) game.Choose(choice);
        // Taken before the press, because afterwards the restart may already have replaced it and
        // there would be nothing to compare with.
        var before = AccountManager.Instance;
        game.PressWords("Sign in");
        game.UntilRestarted(before);
        Assert.Single(Player.GetNFTHeroList());
        game.OnServer(player => Assert.Equal(5, player.Wallet.Tokens));
    }
}
