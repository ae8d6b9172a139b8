using OrvEngine;

namespace OrvGame;

/// <summary>The quarters: a little town whose buildings lead to their features.</summary>
[MainPage(MainChromeTap.Venture)]
public sealed class VenturesPage : WorldPage
{
    public List<VenturesItem> venturesItems;

    protected override string Scene => "Assets/Dunmarch/Scenes/town.scene";

    /// <summary>What stands in the town below an item.</summary>
    public TownBuilding HouseOf(VenturesItem item) =>
        World.GetAllInChildren<TownBuilding>().First(house => house.building == item.building);
}

/// <summary>The touch area and name plate of a building.</summary>
public sealed class VenturesItem : Component
{
    public TouchArea imgBuilding;
    public SceneObject lockedObj, unlockedObj;
    public Text txtLocked;

    public VenturesBuilding building { get; set; }

    public void Refresh()
    {
        unlockedObj.Active = Ventures.IsOpen(building);
        lockedObj.Active = !unlockedObj.Active;
        txtLocked.Value = UnlockSystemHelper.FindOpeningStage(building.ToString()) is { } stage
            ? I18N.T("ui_ventures_lab_stage", "num", stage)
            : I18N.T("common_tips_01");
    }
}
