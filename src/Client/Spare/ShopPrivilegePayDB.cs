using OrvTable;

namespace OrvGame;

/// <summary>A privilege that is sold by itself, always for money.</summary>
public sealed class ShopPrivilegePayDB(Tab_PrivilegePay row) : ShopDB(GameConstant.SHOP_TAB_TYPE_PRIVILEGE)
{
    public override string GetID() => row.ID;
    public override int GetBuyType() => Deals.ForMoney;
    public override string GetPayment() => row.Payment;
}
