namespace OrvGame;

/// <summary>The page of the special offers that sells the march pass.</summary>
public sealed class VipChargePanelUI : UIBase
{
    public List<VipChargePackageItem> vipChargeItemArr;

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.Pentrate);
}
