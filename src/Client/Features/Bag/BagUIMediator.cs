using Logic;
using OrvTable;

namespace OrvGame;

/// <summary>Fills the bag with what the table "knapsack" puts on the chosen tab.</summary>
public sealed class BagUIMediator : UIBaseMediator<BagUI>
{
    const int Unsorted = 9999;

    string currentTabId = "";

    static IEnumerable<Tab_Knapsack> Tabs => TableManager.GetKnapsack().Values;

    /// <summary>In the order of the item table; what has no place there comes last.</summary>
    public static List<Item> Sorted(IEnumerable<Item> items) =>
    [
        .. items.OrderBy(item => TableManager.GetItemByID(item.TempID)?.Sort is { } sort and not 0 ? sort : Unsorted)
            .ThenBy(item => item.TempID),
    ];

    public override void OnRegister()
    {
        foreach (var tab in Tabs) View.navigationButtonList.AddTabButton(tab.PageName, I18N.T(tab.PageName));
        View.navigationButtonList.onSelectedCallback += Show;
        View.btnClose.OnClickWithSound(View.CloseUI);
        On(ApplicationFacade.BAG_UI_REFLUSH, Refresh);
    }

    protected override void OnOpened() => currentTabId = "";

    protected override void Refresh() =>
        View.navigationButtonList.Selected(currentTabId == "" ? Tabs.First().PageName : currentTabId);

    // The tab that shows already stays where it is scrolled to.
    void Show(string id)
    {
        var tab = Tabs.First(tab => tab.PageName == id);
        var player = PlayerProxy.Instance;
        var items = Sorted(tab.ShowType.SelectMany(player.GetItemListByType)
            .Concat(tab.ShowItem.SelectMany(player.GetItemListByTemplateId)));
        View.gridView.Fill(items, (CommonItemUI1 cell, Item item) => cell.UpdateData(item), reset: id != currentTabId);
        View.emptyObj.Active = items.Count == 0;
        View.emptyText.Value = I18N.T($"{id}_empty");
        currentTabId = id;
    }
}
