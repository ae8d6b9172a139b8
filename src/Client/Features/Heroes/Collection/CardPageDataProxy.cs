/*
 * Sends the requests that make and raise heroes, and asks the server which heroes the wallet
 * holds. Replies are first written to the player's bags and only then announced, so that listeners
 * read the new state. All news of the wallet's content goes through FollowWallet, which either
 * takes over the list or, where a loss is not allowed, asks for a restart. The two counters feed
 * the red dots.
 */
using Account;
using Logic;
using static OrvGame.CardPageDataManager;

namespace OrvGame;

/// <summary>Makes and raises heroes, and keeps those of the wallet in step with it.</summary>
[RegisteredProxy(11)]
public sealed class CardPageDataProxy : Proxy<CardPageDataProxy>
{
    const string Upgrade = "upgrade_hero", Refresh = "account-wallet_nft_refresh";

    static PlayerProxy Player => PlayerProxy.Instance;

    public override void OnRegister()
    {
        // A sale is not taken over silently: if FollowWallet finds that a hero has gone, it asks
        // for a restart, leaves the bags alone and does not call ShowWalletHeroes.
        Request.Hear<S2C_WalletNFTSoldNotify>("account-wallet_nft_sold_notify", push =>
            FollowWallet(push.NftItems, mayLose: false, ShowWalletHeroes));
        Request.Hear<S2C_NoticeNftHeroStatus>("logic-nft_hero_status_notify", _ =>
            AskToRestart(I18N.T("NFT_hero_compose_address_tips2"), title: ""));
        // The refusal tells that the hero has changed hands, so it ends in the same restart dialog
        // as a sale.
        Request.OnRefusal(Upgrade, ErrorCode.NftHeroOwnerChanged, ShowNFTItemConsumeRestartGameTips);
        Request.QuietRefusals(Refresh, ErrorCode.InvalidWalletAddress);
    }

    public static void LevelUp(Item item) =>
        Request.Send<S2C_UpgradeHero>(new C2S_UpgradeHero { HeroItem = item.Clone() }, Upgrade, reply =>
        {
            // The cost leaves the bags and the hero takes his new level before the page hears of
            // it.
            Player.ConsumeBags(reply.ConsumeItems);
            Player.HeroLevelUp(reply.HeroItem);
            Notify(ApplicationFacade.HERO_UI_LEVEL_UP);
        });

    /// <summary>Makes a hero from these fragments.</summary>
    public static void HeroFragMerge(Item item) =>
        Request.Send<S2C_UpgradeHeroPuzzle>(new C2S_UpgradeHeroPuzzle { HeroItem = item.Clone() }, "upgrade_hero_puzzle", reply =>
        {
            Player.ConsumeBags(reply.ConsumeItems);
            Player.Gain([reply.HeroItem]);
            // IsDirectory makes the reveal skip the chest and introduce the hero directly.
            UIManager.Instance.ShowUI<OpenBoxUI>(new BoxOpenData(UIBoxType.Hero, reply.HeroItem) { IsDirectory = true });
            Notify(ApplicationFacade.CARD_PAGE_FLUSH);
            RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_HeroUpgrade_Hero);
        });

    /// <summary>Asks which heroes the wallet holds. Without `refreshData`, one that has left it takes a restart.</summary>
    public static void C2SWalletNFTRefresh(Action? callback, bool showLoading, bool refreshData, Action<ErrorCode>? onFail = null)
    {
        // Without a wallet there is nothing to ask, so the callback runs at once and onFail plays
        // no part.
        if (!Player.HasWallet) callback?.Invoke();
        else Request.Send<S2C_WalletNFTRefresh>(new C2S_WalletNFTRefresh(), Refresh,
            reply => FollowWallet(reply.NftItems, refreshData, callback),
            showLoading ? Sending.Covered : Sending.Background, onFail);
    }

    /// <summary>
    /// Login waits for `answered`, so it is called on a failure too. With `refreshData` false,
    /// FollowWallet could stop at the restart dialog and leave it uncalled.
    /// </summary>
    public static void AskAtLogin(Action answered) =>
        C2SWalletNFTRefresh(answered, showLoading: false, refreshData: true, onFail: _ => answered());

    // Those who can rise, and those who can be made.
    [RedDotLeaf(RedDotEnum.Root_HeroUpgrade_Hero)]
    static int? CountHeroes()
    {
        var (owned, missing) = CardShelves.Heroes();
        // Two owned heroes who can rise and one missing who can be made give 3.
        return owned.Concat(missing).Count(ClassFunExtension.CanLevelUp);
    }

    [RedDotLeaf(RedDotEnum.Root_HeroUpgrade_NFTHero)]
    static int? CountWalletHeroes() => Player.GetNFTHeroList().Count(ClassFunExtension.CanLevelUp);
}

/// <summary>From time to time the wallet is asked what it holds.</summary>
[CommandFor(Commands.REFRESH_NFT_ITEMS)]
public sealed class RefreshNFTItemCommand : SimpleCommand
{
    /// <summary>
    /// With `refreshData` false, a hero who has left the wallet since the last time brings up the
    /// restart dialog.
    /// </summary>
    public override void Execute(Notification notification) =>
        CardPageDataProxy.C2SWalletNFTRefresh(ShowWalletHeroes, showLoading: false, refreshData: false);
}
