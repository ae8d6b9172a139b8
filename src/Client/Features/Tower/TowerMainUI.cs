using System.Collections;
using OrvEngine;

namespace OrvGame;

/// <summary>The Beacon Tower from foot to fire. The page owns the climb, so its rows may be scrolled away meanwhile.</summary>
public sealed class TowerMainUI : UIBase
{
    const float CurrentFloorDistance = 400, SecondsToFirstTick = 1, SecondsOfTick = .2f, SecondsToGlide = .5f;

    public Button btnBack, btnReward, btnRank, btnTips;
    public LoopList listView;
    public Text textTowerId;

    // They differ while a climb is shown.
    int mOldFloor, mNewFloor;
    int mTicks;

    /// <summary>The floor to fight next, or the one that is being climbed to.</summary>
    public int Floor => mNewFloor;

    /// <summary>The floors, and the tower's foot and top.</summary>
    static int DataCount => TowerProxy.MaxFloor + 2;

    public void SetData(int oldFloor, int newFloor)
    {
        StopAllRoutines();
        (mOldFloor, mNewFloor, mTicks) = (Math.Min(oldFloor, newFloor), newFloor, 0);
        listView.SnapPoint = CurrentFloorDistance;
        listView.Init(DataCount, OnGetItemByIndex);
        listView.MoveTo(mOldFloor, CurrentFloorDistance);
        if (mOldFloor < mNewFloor) StartRoutine(Climb());
    }

    FloorState StateOf(int floor) => floor < mOldFloor ? FloorState.Passed : floor > mOldFloor ? FloorState.Ahead
        : mOldFloor < mNewFloor ? FloorState.JustWon : FloorState.Current;

    SceneObject? OnGetItemByIndex(LoopList list, int index)
    {
        if (index < 0 || index >= DataCount) return null;
        if (TableManager.GetTowerByID(index) is not { } floor)
        {
            var end = list.NewRow("topempty");
            end.GetComponent<TowerEnd>()!.Show(isTop: index > 0, isLit: mNewFloor > TowerProxy.MaxFloor);
            return end;
        }
        var row = list.NewRow(floor.LevelType == 1 ? "prefab_tower_table_ordinary" : "prefab_tower_table_advanced");
        var cell = row.GetComponent<TowerMainListItem>()!;
        cell.SetData(floor, StateOf(index));
        if (index == mOldFloor) cell.Tick(mTicks);
        return row;
    }

    IEnumerator Climb()
    {
        yield return Wait.Seconds(SecondsToFirstTick);
        foreach (var _ in TowerMainListItem.RewardsOf(TableManager.GetTowerByID(mOldFloor)!))
        {
            mTicks++;
            listView.RowAt(mOldFloor)?.GetComponent<TowerMainListItem>()!.Tick(mTicks);
            yield return Wait.Seconds(SecondsOfTick);
        }
        (mOldFloor, mTicks) = (mNewFloor, 0);
        foreach (var (floor, row) in listView.Shown) row.GetComponent<TowerMainListItem>()?.Become(StateOf(floor));
        if (mNewFloor > TowerProxy.MaxFloor) yield break;
        yield return Wait.Seconds(SecondsToGlide);
        listView.SnapTo(mNewFloor);
    }
}

/// <summary>The foot of the tower, or its top, whose beacon burns once every floor is won.</summary>
public sealed class TowerEnd : Component
{
    public SceneObject footObj, topObj, beaconObj;

    public void Show(bool isTop, bool isLit) => (footObj.Active, topObj.Active, beaconObj.Active) = (!isTop, isTop, isLit);
}
