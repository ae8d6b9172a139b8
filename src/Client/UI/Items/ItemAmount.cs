using OrvEngine;

namespace OrvGame;

/// <summary>An item beside an amount, such as what comes in an hour.</summary>
public sealed class ItemAmount : Component
{
    public Image icon;
    public Text label;

    /// <summary>Shows amounts in the places for them, within a text if there is one; places that are left over hide.</summary>
    public static void Show(List<ItemAmount> places, IReadOnlyList<(int Item, long Amount)> amounts, string key = "")
    {
        if (amounts.Count > places.Count) Log.Warn($"{amounts.Count} amounts have only {places.Count} places.");
        for (var i = 0; i < places.Count; i++)
        {
            places[i].Object.Active = i < amounts.Count;
            if (i >= amounts.Count) continue;
            ViewHelper.SetItemIcon(places[i].icon, amounts[i].Item);
            var amount = StringUtils.ToShort(amounts[i].Amount);
            places[i].label.Value = key == "" ? amount : I18N.T(key, "num", amount);
        }
    }

    /// <summary>Amounts for an hour, as "264/H".</summary>
    public static void ShowPerHour(List<ItemAmount> places, IEnumerable<KeyValuePair<int, int>> rates) =>
        Show(places, [.. rates.Where(rate => rate.Value != 0).Select(rate => (rate.Key, (long)rate.Value))], "ui_per_hour");
}
