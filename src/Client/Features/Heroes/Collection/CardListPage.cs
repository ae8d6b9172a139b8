/*
 * Holds the three tabs of the collection and their bodies; Choose shows the body of one tab and
 * hides the others, while filling them is left to the mediator.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The collection: heroes, soldiers and the heroes of the wallet, each on a tab.</summary>
[MainPage(MainChromeTap.Card)]
public sealed class CardListPage : UIBase
{
    public SingleToggleTextButton heroBtn, soilderBtn, nftHeroBtn;
    public CardShelf heroScrollview, soilderScrollview, nftHeroScrollview;
    public SceneObject walletObj, nftHeroMergeNode;
    public Button nftHeroFlashBtn, nftHeroMergeBtn;

    public void Choose(SingleToggleTextButton chosen)
    {
        // The wallet tab switches walletObj instead of its shelf, so its body is more than a list.
        foreach (var (tab, body) in new[]
            { (heroBtn, heroScrollview.Object), (soilderBtn, soilderScrollview.Object), (nftHeroBtn, walletObj) })
        {
            body.Active = tab == chosen;
            if (body.Active) tab.Selected();
            else tab.UnSelected();
        }
    }

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.Fixed, UIFormLucenyType.ImPenetrable);
}
