using Logic;

namespace OrvGame;

/// <summary>Follows what the server says of the wallet's heroes; where one has left it, the game must begin again.</summary>
public static class CardPageDataManager
{
    static PlayerProxy Player => PlayerProxy.Instance;

    /// <summary>The wallet's heroes may have changed: their red dot and their list follow.</summary>
    public static void ShowWalletHeroes()
    {
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_HeroUpgrade);
        Notify(ApplicationFacade.CARD_PAGE_REFLASH_NFT_HEROLIST_NOTSHOW);
    }

    public static void ShowNFTItemConsumeRestartGameTips() =>
        AskToRestart(I18N.T("ui_nft_sell_tips"), I18N.T("ui_readyToFight_title_02"));

    public static void FollowWallet(IList<Item> nftItems, bool mayLose, Action? followed)
    {
        if (!mayLose && Player.CheckNeedConsumeNFTItem(nftItems))
        {
            ShowNFTItemConsumeRestartGameTips();
            return;
        }
        Player.RefreshNFTItemInBags(nftItems);
        followed?.Invoke();
    }

    public static void AskToRestart(string content, string title) =>
        NetworkDialogs.AskToRestart(content, title, I18N.T("ui_common_btn_relogin"));
}
