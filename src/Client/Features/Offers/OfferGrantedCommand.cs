namespace OrvGame;

/// <summary>Lets the offers follow a purchase, also one that is granted late, when their page no longer shows.</summary>
[CommandFor(ApplicationFacade.SHOP_PURCHASE_SUCCESS)]
public sealed class OfferGrantedCommand : SimpleCommand
{
    public override void Execute(Notification notification)
    {
        if (notification.Body is not string dealId) return;
        if (dealId == RechargeProxy.ChargeGift.DealId) RechargeProxy.Refresh();
        else RoundRechargeProxy.Instance.MoveOnFrom(dealId);
    }
}
