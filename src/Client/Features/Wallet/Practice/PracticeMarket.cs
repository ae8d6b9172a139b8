/*
 * Answers the site's links with practice pages. Tokens and heroes go through Enter, which demands
 * an unlocked exchange and a bound wallet and then fetches the WalletState; the compose page shows
 * its text without either. Every purchase or sale goes to PracticeService, and the state it
 * answers with is handed to the matching Show method, which builds the page anew.
 */
namespace OrvGame;

/// <summary>The pages of the game's site that sell tokens and wallet heroes.</summary>
static class PracticeMarket
{
    static string Title => I18N.T("source_wallet_name");

    static PracticeButton Back => new(I18N.T("practice_back"), () => { });

    [OpensLink("/tokens")]
    static void OpenTokens(Uri link) => Enter(ShowTokens);

    [OpensLink("/heroes")]
    static void OpenHeroes(Uri link) => Enter(ShowHeroes);

    [OpensLink("/compose")]
    static void OpenCompose(Uri link) => new PracticePage(Title, I18N.T("wallet_compose_text")).Show();

    static void Enter(Action<WalletState> show)
    {
        // The lock is tested first, so a player who has neither the level nor a wallet is told of
        // the level.
        if (!UnlockSystemHelper.IsFunctionUnlock("TRS_exchange_entrance"))
            new PracticePage(Title,
                I18N.T("wallet_market_closed", "num", UnlockSystemHelper.GetFunctionUnlockLevel("TRS_exchange_entrance"))).Show();
        else if (!PlayerProxy.Instance.HasWallet)
            new PracticePage(Title, I18N.T("wallet_market_unbound"))
            {
                Buttons = [new(I18N.T("wallet_to_account"), () => UIManager.Instance.ShowUI<AccountBindUI>()), Back],
            }.Show();
        else PracticeService.Instance.Ask(new ShowWallet(), show);
    }

    /// <summary>
    /// Each answer builds a new BuyTokens from the state just received, so a second purchase
    /// carries that state's Turn and not the one of the first.
    /// </summary>
    static void ShowTokens(WalletState wallet)
    {
        var price = PracticeCheckout.Dollars(BuyTokens.Cents);
        new PracticePage(Title, I18N.T("wallet_tokens_text", ("num", BuyTokens.Tokens), ("price", price),
            ("tokens", WalletTexts.Brief(wallet.Tokens)), ("purse", PracticeCheckout.Dollars(wallet.PurseCents))))
        {
            Buttons =
            [
                Asking(I18N.T("store_buy", "price", price), new BuyTokens(wallet.Turn), ShowTokens),
                new(I18N.T("wallet_to_exchange"), () => UIManager.Instance.ShowUI<AccountWalletExchange>()),
                Back,
            ],
        }.Show();
    }

    static void ShowHeroes(WalletState wallet) =>
        ShowHeroPage(I18N.T("wallet_heroes_text", "tokens", WalletTexts.Brief(wallet.Tokens)),
            [.. wallet.Heroes.Select(offer => ButtonFor(offer, wallet)), Back]);

    /// <summary>
    /// Chosen by ownership and price. A hero not owned is free at 0 tokens and otherwise bought; an
    /// owned one at 0 can't be sold, so his button is disabled. An owned hero at 5 tokens leads to
    /// a second page that asks again, and cancelling there shows the list from the same state
    /// without a new request.
    /// </summary>
    static PracticeButton ButtonFor(HeroOffer offer, WalletState wallet) => (offer.IsOwned, offer.Tokens) switch
    {
        (false, 0) => Asking(Words("wallet_hero_free", offer), new BuyWalletHero(offer.Template), ShowHeroes),
        (false, _) => Asking(Words("wallet_hero_buy", offer), new BuyWalletHero(offer.Template), ShowHeroes),
        (true, 0) => new(Words("wallet_hero_owned", offer), () => { }) { Enabled = false },
        (true, _) => new(Words("wallet_hero_sell", offer), () => ShowHeroPage(Words("wallet_hero_sell_text", offer),
        [
            Asking(Words("wallet_hero_sell", offer), new SellWalletHero(offer.Template), ShowHeroes),
            new(I18N.T("store_cancel"), () => ShowHeroes(wallet)),
        ])),
    };

    /// <summary>
    /// Purchases and sales change which wallet heroes the player owns, so closing the page has the
    /// card page's list fetched again.
    /// </summary>
    static void ShowHeroPage(string text, PracticeButton[] buttons) => new PracticePage(Title, text)
    {
        Buttons = buttons,
        Closed = () =>
            CardPageDataProxy.C2SWalletNFTRefresh(CardPageDataManager.ShowWalletHeroes, showLoading: true, refreshData: true),
    }.Show();

    static string Words(string key, HeroOffer offer) => I18N.T(key,
        ("name", I18N.T(TableManager.GetSoldiersByID(ItemHelper.GetSoilderByTemID(offer.Template))!.Name)),
        ("num", WalletTexts.Brief(offer.Tokens)));

    /// <summary>
    /// Stays is set because the next page shows only when the answer has come.
    /// </summary>
    static PracticeButton Asking(string label, IPracticeRequest<WalletState> request, Action<WalletState> then) =>
        new(label, () => PracticeService.Instance.Ask(request, then)) { Stays = true };
}
