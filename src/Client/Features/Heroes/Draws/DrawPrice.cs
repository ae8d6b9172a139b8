using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>What a card costs that is drawn before a battle.</summary>
static class DrawPrice
{
    public static bool CanPay(Tab_SoldierDrawCard? row) => row != null && ItemHelper.IsEnough(Of(row));

    /// <summary>The same; whoever cannot is offered the money.</summary>
    public static bool Check(Tab_SoldierDrawCard row)
    {
        if (CanPay(row)) return true;
        MissingMoney.Offer(Of(row), "notEnoughQuickBuy", "common_tips_02");
        return false;
    }

    public static int CoinsOf(Tab_SoldierDrawCard row) => Of(row).GetValueOrDefault(GameConstant.ITEM_TYPE_COIN);

    public static void Show(Text label, Tab_SoldierDrawCard row)
    {
        label.Value = $"{CoinsOf(row)}";
        label.Colour = CanPay(row) ? Colour.White : GameConstant.red;
    }

    static Dictionary<int, int> Of(Tab_SoldierDrawCard row) => ItemHelper.ParseItemStrToDict(row.Price);
}
