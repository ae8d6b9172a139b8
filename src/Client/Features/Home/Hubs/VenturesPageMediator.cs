/*
 * Connects the items of the town page with the buildings behind them. Refresh sets plate and house
 * from the same Ventures.IsOpen, which OnClick asks again before it enters. CheckGuide runs at
 * each opening and fires lottery, altar and hall in that order.
 */
namespace OrvGame;

/// <summary>Shows which buildings are open, leads into them, and offers their tutorial steps.</summary>
public sealed class VenturesPageMediator : UIBaseMediator<VenturesPage>
{
    public override string MediatorName => "OfficeMediator";

    public override void OnRegister()
    {
        foreach (var item in View.venturesItems) item.imgBuilding.OnClickWithSound(() => OnClick(item));
    }

    protected override void OnOpened() => CheckGuide();

    protected override void Refresh()
    {
        foreach (var item in View.venturesItems)
        {
            item.Refresh();
            // A building that opens with stage 5 is still closed while 5 is the current level and
            // opens at 6.
            View.HouseOf(item).Show(Ventures.IsOpen(item.building));
        }
    }

    void OnClick(VenturesItem item)
    {
        View.HouseOf(item).Bounce();
        if (!Ventures.IsOpen(item.building))
        {
            JumpPageCommand.TellLocked(item.building.ToString());
            return;
        }
        // Guild and exchange shop have no step, so an empty array is passed for them.
        Guide.CheckPoint(Ventures.StepsOf(item.building));
        if (item.building == VenturesBuilding.lottery) TrackingManager.Instance.TrackingGuide(Funnel.LotteryOpened);
        Doors.Instance.Buildings[item.building]();
    }

    void CheckGuide()
    {
        if (Ventures.HasLotteryStep) Guide.Fire(GuideStep.Lottery, View);
        if (Ventures.IsOpen(VenturesBuilding.altar)) Guide.Fire(GuideStep.Smelt, View);
        if (Ventures.HasHallStep) Guide.Fire(GuideStep.BattleHall, View);
    }
}
