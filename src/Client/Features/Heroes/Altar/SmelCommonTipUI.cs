/*
 * Asks for the last confirmation before soldiers are smelted. Refresh shows the soldiers from Data
 * and fills one StarItem for each chance that Smelting reckons from their quality and templates.
 * Confirming closes the popup and hands the quality and the soldiers to SmeltDataProxy, which
 * sends the request.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The last look at three soldiers, and at the ranks that the new one may have.</summary>
public sealed class SmelCommonTipUI : UIPopup
{
    public Button closeBtn, confirmBtn;
    public List<BoxCardItem> cardList;
    public Image mergeImage;
    public ListPoolComponent starItems;
}

/// <summary>One rank and its chance.</summary>
public sealed class StarItem : Component
{
    public SceneObject starList, upStarObj;
    public Text starText, descText;

    public void UpdateData(int level, int rate)
    {
        BoxCardItem.ShowStars(level, starList, upStarObj, starText);
        // The rate is already in percent: 25 is shown as 25%.
        descText.Value = $"{I18N.T("ui_altar_lab_3", "num", level)}{rate}%";
    }
}

/// <summary>Reckons the chances, and sends the soldiers into the fire.</summary>
public sealed class SmelCommonTipUIMediator : UIBaseMediator<SmelCommonTipUI, SmeltData>
{
    public override void OnRegister()
    {
        foreach (var card in View.cardList) card.CardType = UICardAppendType.SoilderActive;
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.confirmBtn.OnClickWithSound(() =>
        {
            View.CloseUI();
            SmeltDataProxy.Instance.Smelt(Data.Quality, Data.SmeltList);
        });
    }

    protected override void Refresh()
    {
        // A soldier can leave the bag while this popup is open, and then the choice in Data can no
        // longer be carried out.
        if (!Data.IsOwned) View.CloseUI();
        foreach (var (card, soldier) in View.cardList.Zip(Data.SmeltList)) card.UpdateDataSmelt(soldier, showInCamp: true);
        ViewHelper.ChangeSpriteTexture(View.mergeImage, SmeltData.CardOf(Data.SmeltIndex));
        View.starItems.Fill(Smelting.Chances(Data.Quality, Data.Templates),
            (StarItem line, Smelting.Chance chance) => line.UpdateData(chance.Level, chance.Percent));
    }
}
