/*
 * Wires each boat's button to its index and keeps the states so that a tap selects one boat and
 * sets the others aside, except the dead.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The sandbox's boats, of which one can be chosen.</summary>
public sealed class WarrareBoatListCtrl : Component
{
    public List<WarrareBoatItem> boatItemList;

    /// <summary>
    /// Sets dead boats to Normal as well, unlike a selection, which leaves them alone.
    /// </summary>
    public void SetInitState() => boatItemList.ForEach(boat => boat.CurrentState = BoatState.Normal);

    public void OnSelectBoatItem(int index)
    {
        // Sent before the check, so a tap on a chosen or dead boat also calls for the camp, though
        // the selection stays.
        Notify(ApplicationFacade.CRUSADE_DISPLAY_CAMP);
        if (boatItemList[index].CurrentState is BoatState.Select or BoatState.Death) return;
        foreach (var (i, boat) in boatItemList.Index())
            if (boat.CurrentState != BoatState.Death) boat.CurrentState = i == index ? BoatState.Select : BoatState.Unselect;
    }

    protected override void OnCreated()
    {
        foreach (var (i, boat) in boatItemList.Index()) boat.boatBtn.OnClickWithSound(() => OnSelectBoatItem(i));
        SetInitState();
    }
}
