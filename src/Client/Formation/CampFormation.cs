using Logic;

namespace OrvGame;

/// <summary>One of the player's formations.</summary>
public sealed class CampFormation(FormationKind kind)
{
    public FormationKind Kind { get; } = kind;

    public int Type => (int)Kind.Type;

    /// <summary>Troops by row and column; the last row is the front.</summary>
    public FormationBigCell?[,] Data { get; private set; } =
        new FormationBigCell?[GameConstant.MAX_BIG_CELL_ROW, GameConstant.MAX_BIG_CELL_COLUMN];

    public List<HeroCell> HeroCellList { get; } = [];

    public FormationCellUnlock CellUnlock { get; private set; } = new(3, 0);

    /// <summary>What the player calls it.</summary>
    public string Name { get; set; } = "";

    public bool IsUnLocked => Kind.Unlock == null || UnlockSystemHelper.IsFunctionUnlock(Kind.Unlock);

    public int GetSoldierCount() => Places().Count(Holds);

    public bool IsEmpty => HeroCellList.Count == 0 && GetSoldierCount() == 0;

    public bool IsFormationFull => GetSoldierCount() >= CellUnlock.MaxCount;

    /// <summary>The one who leads it.</summary>
    public HeroCell? CurHero => HeroCellList.FirstOrDefault();

    /// <summary>The cards of its heroes, as far as the player still has them.</summary>
    public IEnumerable<Item> HeroItems =>
        HeroCellList.Select(hero => PlayerProxy.Instance.GetItemById(hero.ID)).OfType<Item>();

    /// <summary>Whether it takes this unit, soldier or hero.</summary>
    public bool IsCompatible(int soldierId) =>
        Kind.Species == 0 || TableManager.GetSoldiersByID(soldierId)?.Species == Kind.Species;

    public bool Contains(ulong uniqueId) => FindPlaceOf(uniqueId) != null;

    public bool CheckRowColInUnlockArea(int row, int column) => CellUnlock.Contains(row, column);

    /// <summary>Whether a troop stands there.</summary>
    public bool Holds((int Row, int Column) place) => Data[place.Row, place.Column] is { cells.Count: > 0 };

    /// <summary>Where the soldiers of a card stand.</summary>
    public (int Row, int Column)? FindPlaceOf(ulong uniqueId)
    {
        foreach (var (row, column) in Places())
            if (uniqueId != 0 && Data[row, column]?.uniqueId == uniqueId) return (row, column);
        return null;
    }

    /// <summary>Where the soldiers of these cards stand, the foremost first.</summary>
    public IEnumerable<(int Row, int Column, Item Card)> PlacesOf(IReadOnlyList<Item> cards) =>
        from place in Places()
        from card in cards
        where Data[place.Row, place.Column]?.uniqueId == card.ID
        select (place.Row, place.Column, card);

    /// <summary>A card takes the foremost place of others that are gone; false when none of them stands here.</summary>
    public bool Replace(Item card, IReadOnlyList<Item> gone)
    {
        if (PlacesOf(gone).ToArray() is not [var (row, column, _), .. var others]) return false;
        foreach (var (otherRow, otherColumn, _) in others) Data[otherRow, otherColumn] = null;
        // Soldiers of an equal card just stay.
        if (card.TempID == gone[0].TempID) Data[row, column]!.uniqueId = card.ID;
        else Data[row, column] = CampManager.MakeTroop(card);
        return true;
    }

    public void Clear()
    {
        Array.Clear(Data);
        HeroCellList.Clear();
    }

    /// <summary>Opens the cells that the player has won by now. A step is the last stage that still keeps them closed.</summary>
    public void Init(int[] formationUnlockStep)
    {
        var passed = formationUnlockStep.TakeWhile(step => step < PlayerProxy.Instance.CurrentLevel.Value).Count();
        CellUnlock = Kind.Area switch
        {
            FormationArea.Smallest => new(3, 0),
            FormationArea.Whole => new(6, 0),
            FormationArea.NftArena when TableManager.GetConfig().NftFormationRow == 5 => new(1, 5, 2, 6) { cameraRowEnd = 6 },
            FormationArea.NftArena => new(6, 0),
            _ when passed == formationUnlockStep.Length => new(6, 0),
            _ => new(3 + passed, 0),
        };
    }

    /// <summary>The first place without a troop, from the front and the left.</summary>
    public (int Row, int Column)? FindFreePlace()
    {
        foreach (var (row, column) in Places())
            if (CheckRowColInUnlockArea(row, column) && !Holds((row, column))) return (row, column);
        return null;
    }

    /// <summary>Every place of the grid, the front row first.</summary>
    public static IEnumerable<(int Row, int Column)> Places()
    {
        for (var row = GameConstant.MAX_BIG_CELL_ROW - 1; row >= 0; row--)
            for (var column = 0; column < GameConstant.MAX_BIG_CELL_COLUMN; column++) yield return (row, column);
    }
}
