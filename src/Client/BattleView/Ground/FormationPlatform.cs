using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>The cells on which the player's troops stand before a fight, each in the colour of its troop's quality.</summary>
/// <remarks>While he carries something they show him where it may go, and otherwise which troops could merge.</remarks>
public sealed class FormationPlatform : Component
{
    readonly List<FormationTile> FormationCells = [];
    readonly HashSet<FormationCell> mCanMerge = [];
    int mSeenChange = -1;

    /// <summary>Troops that could merge are marked: not in a fight, and not until the newcomers have been seen.</summary>
    public bool Reminds { get; private set; } = true;

    static CampManager Camp => CampManager.Instance;

    protected override void OnCreated()
    {
        Object.AddComponent<CampHand>();
        EventManager.GetEvent<GameEvents.UpdateCanMergeEffect>().Subscribe(marks => Reminds = !marks.isHide).AddTo(this);
        InitFormationCells();
    }

    protected override void OnEnabled() => mSeenChange = -1;

    // The hand has moved by now.
    protected override void OnLateUpdate()
    {
        if (mSeenChange != Camp.ChangeCount)
        {
            mSeenChange = Camp.ChangeCount;
            mCanMerge.Clear();
            mCanMerge.UnionWith(Camp.GetAllCanMergeFormationCells());
        }
        RefreshFormationCells(GetComponent<CampHand>()!.CurPickUpSoldierMoveNode);
    }

    void InitFormationCells()
    {
        foreach (var (row, column) in CampFormation.Places()) FormationCells.Add(new(new(row, column), Transform));
    }

    void RefreshFormationCells(Carried? carried)
    {
        var area = Battle.Instance.FormationCellUnlock;
        foreach (var tile in FormationCells)
            if (area.Contains(tile.Cell.row, tile.Cell.column)) ShowOpen(tile, carried);
            else tile.SetLocked(opensNext: area.IsNext(tile.Cell.row, tile.Cell.column));
    }

    void ShowOpen(FormationTile tile, Carried? carried)
    {
        var troop = Camp.CurFormationData[tile.Cell.row, tile.Cell.column] is { cells.Count: > 0 } standing ? standing : null;
        if (troop == null) tile.ResetFormationCell();
        else tile.ShowTroop(troop);
        if (carried is CarriedTroop { Troop: var held } && troop != null && troop != held
            && Camp.CanMerge(troop.GetRankDataId(), held.GetRankDataId())) tile.PlayCanMergeEffects();
        else if (carried == null && Reminds && mCanMerge.Contains(tile.Cell)) tile.PlayAllCanMergeEffects();
        else tile.RecycleCanMergeEffects();
        if (carried?.HasEnteredSoldierFormationCell == tile.Cell) tile.Select();
    }
}
