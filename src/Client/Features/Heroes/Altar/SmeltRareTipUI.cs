using OrvEngine;

namespace OrvGame;

/// <summary>Warns that soldiers who are to go into the altar stand in a formation.</summary>
public sealed class SmeltRareTipUI : UIPopup
{
    public Button confirmBtn, cancelBtn;
    public List<BoxCardItem> cards;
}

/// <summary>Shows those soldiers, each in the place of his slot, and goes on to the chances.</summary>
public sealed class SmeltRareTipUIMediator : UIBaseMediator<SmeltRareTipUI, SmeltData>
{
    public override void OnRegister()
    {
        View.cancelBtn.OnClickWithSound(View.CloseUI);
        View.confirmBtn.OnClickWithSound(() =>
        {
            View.CloseUI();
            UIManager.Instance.ShowUI<SmelCommonTipUI>(Data);
        });
    }

    protected override void Refresh()
    {
        if (!Data.IsOwned) View.CloseUI();
        foreach (var (card, soldier) in View.cards.Zip(Data.SmeltList))
        {
            card.Object.Active = CampManager.Instance.IsUniqueIdInFormation(soldier.ID);
            card.UpdateDataSmelt(soldier, showInCamp: true);
        }
    }
}
