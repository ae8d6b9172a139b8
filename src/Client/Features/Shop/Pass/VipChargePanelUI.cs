namespace OrvGame;

/// <summary>The page of the special offers that sells the march pass.</summary>
public sealed class VipChargePanelUI : UISubPage
{
    public List<VipChargePackageItem> vipChargeItemArr;
}
