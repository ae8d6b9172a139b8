/*
 * Keeps the three collections and the chosen tab, and draws one shelf at a time. Refresh reads the
 * collections anew, updates the counts on the tabs and calls Show, which draws only from what was
 * read last. Taps from each shelf arrive in ClickCardInList, which either makes a hero or opens
 * the details.
 */
using Logic;
using static OrvGame.UICardAppendType;

namespace OrvGame;

/// <summary>Fills the tabs of the collection, and decides what a tap on a card does.</summary>
public sealed class CardListPageMediator : UIBaseMediator<CardListPage>
{
    CardCollection mHeroes, mSoldiers, mWalletHeroes;
    /// <summary>
    /// Set by OnOpened, which has to run before the first Refresh, as that shows this tab.
    /// </summary>
    SingleToggleTextButton mTab = null!;

    public override void OnRegister()
    {
        foreach (var tab in new[] { View.heroBtn, View.soilderBtn, View.nftHeroBtn })
            tab.button.OnClickWithSound(() => Show(tab));
        View.nftHeroFlashBtn.OnClickWithSound(() =>
        {
            // The request is still called without a wallet: it then sends nothing and runs
            // ShowWalletHeroes at once.
            if (!PlayerProxy.Instance.HasWallet) Toast("ui_token_exchange_unlock_tips");
            CardPageDataProxy.C2SWalletNFTRefresh(CardPageDataManager.ShowWalletHeroes, showLoading: true, refreshData: true);
        });
        View.nftHeroMergeNode.Active = !Global.IsVerifiedVersion();
        View.nftHeroMergeBtn.OnClickWithSound(() => UIManager.Instance.ShowUI<CardNFTHeroMergeTips>());
        On(ApplicationFacade.CARD_PAGE_FLUSH, Refresh);
        // Draws the chosen tab again from the collections at hand, without reading them anew.
        On(ApplicationFacade.CARD_PAGE_DOWN_HERO, () => Show(mTab));
        On(ApplicationFacade.CARD_PAGE_REFLASH_NFT_HEROLIST, Refresh);
        On(ApplicationFacade.CARD_PAGE_REFLASH_NFT_HEROLIST_NOTSHOW, Refresh);
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, View.nftHeroScrollview.UpdateCoolDown);
    }

    protected override void OnOpened()
    {
        mTab = PlayerProxy.Instance.IsHaveNTFHero() ? View.nftHeroBtn : View.heroBtn;
        foreach (var shelf in new[] { View.heroScrollview, View.soilderScrollview, View.nftHeroScrollview })
            shelf.scroll.At = default;
    }

    protected override void Refresh()
    {
        (mHeroes, mSoldiers, mWalletHeroes) = (CardShelves.Heroes(), CardShelves.Soldiers(), CardShelves.WalletHeroes());
        // Owned out of all: 12 owned and 8 missing give "12/20". The wallet tab shows the owned
        // alone.
        View.heroBtn.SetText(ShareOf(mHeroes));
        View.soilderBtn.SetText(ShareOf(mSoldiers));
        View.nftHeroBtn.SetText($"{mWalletHeroes.Owned.Count}");
        Show(mTab);

        static string ShareOf(CardCollection cards) => $"{cards.Owned.Count}/{cards.Owned.Count + cards.Missing.Count}";
    }

    void Show(SingleToggleTextButton tab)
    {
        View.Choose(mTab = tab);
        if (tab == View.heroBtn) View.heroScrollview.Show(mHeroes, HeroActive, HeroUnActive, ClickCardInList);
        else if (tab == View.soilderBtn) View.soilderScrollview.Show(mSoldiers, SoilderActive, SoilderUnActive, ClickCardInList);
        else View.nftHeroScrollview.Show(mWalletHeroes, NFTHeroActive, NFTHeroUnActive, ClickCardInList);
    }

    void ClickCardInList(Item item, UICardAppendType cardType)
    {
        // A missing hero with enough fragments is made by the tap itself, and no details open.
        if (cardType == HeroUnActive && item.CanLevelUp())
        {
            CardPageDataProxy.HeroFragMerge(PlayerProxy.Instance.GetHeroFragmentItemBySoldierID(item.SoldierId())!);
            return;
        }
        // Asked before the details open, so that the answer is the one from the moment of the tap.
        var losesItsPlace = cardType == NFTHeroActive && UserDataManager.Instance.IsNewHero(item.ID);
        var heroes = item.IsNFTHero() ? mWalletHeroes : mHeroes;
        CardDetails.Open(item, cardType, [.. heroes.Owned, .. heroes.Missing]);
        if (!losesItsPlace) return;
        // The list is read again without his place among the new ones, and the shelf goes back to
        // its start.
        Refresh();
        View.nftHeroScrollview.scroll.At = default;
    }
}
