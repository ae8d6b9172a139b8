/*
 * Lets the player send and buy tokens and trade heroes, answering with the whole state of the
 * wallet. Sending and buying tokens go through Once, which ignores a request whose turn has
 * passed. Trades in heroes need no turn, since owning the hero or not already tells whether the
 * trade was done. Tokens sent wait in Wallet.Sent until ExchangeHandlers pays Tarnstone for them.
 */
using Account;

namespace OrvServer;

/// <summary>Stands in for the wallet's own program, the seller of tokens and the market of heroes.</summary>
class PracticeWalletHandlers : Handlers
{
    const string MarketOpensWith = "TRS_exchange_entrance";

    // In tokens, by the order of the heroes' ids.
    static readonly decimal[] HeroPrices = [0, 10, 30];

    /// <summary>The heroes that the market has.</summary>
    public static IEnumerable<(int Template, decimal Price)> Market() =>
        TableManager.GetItem().Keys.Where(UnitRules.IsWalletHero).Order().Zip(HeroPrices);

    [Handles("account-wallet_nft_refresh")]
    S2C_WalletNFTRefresh ListHeroes(Player player, C2S_WalletNFTRefresh request) =>
        player.Wallet.IsBound ? new() { NftItems = { player.WalletHeroes() } }
            : throw new Refusal(ErrorCode.InvalidWalletAddress);

    [Practice]
    WalletState Show(Player player, ShowWallet request) => StateOf(player);

    // What the game would give nothing for is not taken.
    [Practice]
    WalletState Send(Player player, SendTokens request) => Once(player, request.Turn, wallet =>
    {
        // A negative amount has to stop here, because Take would add it to the balance.
        if (request.Receiver != TableManager.GetConfig().ContractAddress || request.Tokens <= 0 || !player.MayExchange())
            throw new PracticeRefusal("wallet_payment_refused");
        wallet.Take(request.Tokens);
        // The scale is in stones, so 2 tokens are looked up as 180.
        if (!ExchangeScale.Received.Has(request.Tokens * ExchangeHandlers.StonesFromToken))
            throw new PracticeRefusal("wallet_payment_refused");
        wallet.Sent += request.Tokens;
    });

    [Practice]
    WalletState Buy(Player player, BuyTokens request) => Once(player, request.Turn, wallet =>
    {
        // Once checks only that a wallet is bound; the market must have opened for the player too.
        CheckMarket(player);
        player.Purse.Take(BuyTokens.Cents, Now);
        wallet.Tokens += BuyTokens.Tokens;
    });

    [Practice]
    WalletState Buy(Player player, BuyWalletHero request)
    {
        // A hero already owned is not bought twice: the player just gets the present state.
        if (OfferOf(player, request.Template) is { IsOwned: false } offer)
        {
            // Take throws if the tokens fall short, so it comes before the hero is handed over.
            player.Wallet.Take(offer.Tokens);
            player.Bag.Add([(offer.Template, 1)], Now);
        }
        return StateOf(player);
    }

    [Practice]
    WalletState Sell(Player player, SellWalletHero request)
    {
        if (OfferOf(player, request.Template) is not { IsOwned: true } offer) return StateOf(player);
        // Half of a price of 0 is still 0, which marks the hero that was free.
        if (offer.Tokens == 0) throw new Refusal("The gift is not for sale");
        player.Discard(player.WalletHeroes().First(hero => hero.TempID == offer.Template));
        player.Wallet.Tokens += offer.Tokens;
        // Lists the heroes that remain, so it follows the removal.
        Push("account-wallet_nft_sold_notify", new S2C_WalletNFTSoldNotify { NftItems = { player.WalletHeroes() } });
        return StateOf(player);
    }

    /// <summary>
    /// At turn 4 a request with 4 is carried out and the turn becomes 5; the same request sent
    /// again changes nothing. If pay throws, the turn stays, and the request can be repeated with
    /// it.
    /// </summary>
    WalletState Once(Player player, int turn, Action<Wallet> pay)
    {
        if (!player.Wallet.IsBound) throw new PracticeRefusal("ui_token_exchange_unlock_tips");
        if (turn != player.Wallet.Turn) return StateOf(player);
        pay(player.Wallet);
        player.Wallet.Turn++;
        return StateOf(player);
    }

    static void CheckMarket(Player player)
    {
        if (!player.Wallet.IsBound || !player.HasOpened(MarketOpensWith)) throw new Refusal("The market is closed");
    }

    /// <summary>
    /// Asking for an offer also checks that the market is open, so Buy and Sell of heroes need no
    /// check of their own.
    /// </summary>
    static HeroOffer OfferOf(Player player, int template)
    {
        CheckMarket(player);
        return Offers(player).Find(offer => offer.Template == template) ?? throw new Refusal("The market has no such hero");
    }

    /// <summary>
    /// A hero of 30 tokens is offered at 30, and once owned at 15, the price at which it can be
    /// sold. Heroes beyond the length of the price list are not offered.
    /// </summary>
    static List<HeroOffer> Offers(Player player) =>
    [
        .. from hero in Market()
           let isOwned = player.Bag.Count(hero.Template) > 0
           select new HeroOffer(hero.Template, isOwned, isOwned ? hero.Price / 2 : hero.Price),
    ];

    WalletState StateOf(Player player) =>
        new(player.WalletAddress(), player.Wallet.Tokens, player.Purse.CentsAt(Now), player.Wallet.Turn, Offers(player));
}
