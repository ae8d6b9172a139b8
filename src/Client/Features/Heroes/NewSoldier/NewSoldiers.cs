using Logic;

namespace OrvGame;

/// <summary>Introduces soldiers to the player, each of them once.</summary>
public static class NewSoldiers
{
    /// <summary>The card of a soldier whom the player has never had is shown large. More of them follow one another.</summary>
    public static void ShowIfNew(Item card)
    {
        if (ItemHelper.GetItemType(card.TempID) != ItemHelper.ITEM_TYPE_SOLDIER) return;
        var soldier = ItemHelper.GetSoilderByTemID(card.TempID);
        if (soldier <= 0 || !UserDataManager.Instance.SoldierNotGot(soldier)) return;
        UserDataManager.Instance.SoldierGotted(soldier);
        var data = new SoldierNewCardData(card.TempID);
        if (UIManager.Instance.GetPopUpTopUIName() == typeof(GetNewSoldierUI).FullName)
            Notify(ApplicationFacade.GET_NEW_SOLDIER_ADD_DATA, data);
        else UIManager.Instance.ShowUI<GetNewSoldierUI>(data);
    }
}
