/*
 * Walks the wallet twice: ConnectAndExchange signs in, binds a wallet and exchanges both ways up
 * to a payment page, and Market visits the trading pages with heroes and tokens in the wallet.
 * Both put the goods into the record before the client starts.
 */
namespace OrvTour;

sealed class WalletTour : Tour
{
    public void ConnectAndExchange()
    {
        AtHome(clearedLevels: 18, (Tarnstone, 1250));
        this.OpenAccount();
        this.SignInAs("Osric", "network2BindBtn");
        Press("rightBtn");
        this.TakeRewards();
        this.OpenWallet();
        See<PracticePageUI>("Connect");
        Press("choice1");
        See<AccountWalletBindTips>();
        Press("btnOk");
        See<AccountBindUI>("Bound");
        Press("exchangeBtn");
        See<AccountWalletExchange>("Empty");
        Press("identityBtn");
        See<AccountIdentityEmailTips>();
        TypeInto("emailInputField", "osric@dunmarch.example");
        Press("rightBtn");
        // No waiting would bring these seconds, because the clock stands until it is set.
        Clock.Now += TimeSpan.FromSeconds(5);
        Press("refleshBtn");
        Press("rightBtn");
        Press("maxS2TBtn");
        Press("exchangeS2TBtn");
        See<AccountWalletExchangeTips>();
        Press("okBtn");
        Press("addT2SBtn");
        See<AccountWalletExchange>(after: 3);
        Press("exchangeT2SBtn");
        Press("okBtn");
        See<PracticePageUI>("Payment");
    }

    public void Market()
    {
        AtHome(clearedLevels: 60, player => player.FillWallet(heroes: 2, tokens: 12));
        Drag("prefab_side_btn_announcement", 0, 300, hold: .2f);
        Play(1);
        Press("prefab_side_btn_buy_trs");
        See<BuyTRSTipsUI>();
        Press("goBtn");
        // The same form serves three stops of this walk, so each needs a name of its own; Walk
        // throws on a repeated one.
        See<PracticePageUI>("Tokens");
        Press("choice3");
        // The address is opened directly, without a button, and the page shown for it is the next
        // stop.
        NativeManager.OpenURL(TableManager.GetConfig().NftUrl);
        See<PracticePageUI>("Heroes");
        Press("choice2");
        See<PracticePageUI>("Sale");
    }
}
