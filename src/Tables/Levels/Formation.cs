using OrvTable;

namespace OrvGame;

/// <summary>How the places of a cell lie: three rows of three, one pair, two pairs, or two rows of three.</summary>
public enum FormationCellStyle { Nine, Two, Four, Six }

/// <summary>Where a hero stands beside the troops.</summary>
public enum HeroSlot { Left = 11, Right = 22, Behind = 33 }

/// <summary>One soldier of a troop.</summary>
public class FormationSmallCell
{
    public int soldierId;
    public int level;
    public int index; // its place in the cell
    public float atkScale = 1;
    public float hpScale = 1;
    public float defScale = 1;
    public int skillLv = 1;

    /// <summary>The same soldier anew, on a place of choice.</summary>
    public FormationSmallCell CopyTo(int place)
    {
        var copy = (FormationSmallCell)MemberwiseClone();
        copy.index = place;
        return copy;
    }
}

/// <summary>One troop: soldiers of one kind and level on the places of one cell of the grid.</summary>
public partial class FormationBigCell
{
    // For each place the one that it changes with.
    static readonly Dictionary<FormationCellStyle, int[]> Mirrors = new()
    {
        [FormationCellStyle.Nine] = [2, 1, 0, 5, 4, 3, 8, 7, 6],
        [FormationCellStyle.Two] = [1, 0],
        [FormationCellStyle.Four] = [1, 0, 3, 2],
        [FormationCellStyle.Six] = [1, 0, 3, 2, 5, 4],
    };

    public List<FormationSmallCell> cells { get; } = [];

    public FormationCellStyle style;

    /// <summary>The player's card that this troop comes from; 0 when there is none.</summary>
    public ulong uniqueId;

    public bool IsEmpty => First == null;

    public int GetSoldierId() => First?.soldierId ?? 0;

    public int GetLevel() => First?.level ?? 0;

    public int GetRankDataId() => First is { } soldier ? RankIds.Of(soldier.soldierId, soldier.level) : 0;

    /// <summary>Sets it up anew on the first places of the pattern for a troop of some size; on one at least.</summary>
    public void Fill(int soldierId, int level, FormationCellStyle style, int troopIndex, int troopNums)
    {
        this.style = style;
        cells.Clear();
        foreach (var place in (TroopPatterns.Find((int)style, troopIndex, alternative: 0) ?? []).Take(Math.Max(1, troopNums)))
            cells.Add(new() { soldierId = soldierId, level = level, skillLv = level, index = place });
    }

    /// <summary>The same soldiers anew; they come from no card.</summary>
    public FormationBigCell Clone() => Copy(place => place);

    /// <summary>A copy with left and right exchanged.</summary>
    public FormationBigCell CloneLeft() => Copy(place => Mirrors[style].ElementAtOrDefault(place));

    /// <summary>A mirror shows the same from either side.</summary>
    public FormationBigCell CloneRight() => CloneLeft();

    FormationSmallCell? First => cells.Find(cell => cell.soldierId > 0);

    FormationBigCell Copy(Func<int, int> placeOf)
    {
        var copy = new FormationBigCell { style = style };
        copy.cells.AddRange(cells.Select(soldier => soldier.CopyTo(placeOf(soldier.index))));
        return copy;
    }
}

/// <summary>One hero of a formation.</summary>
public class HeroCell
{
    /// <summary>The player's hero card and its template; 0 for heroes of a level file.</summary>
    public ulong ID { get; set; }

    public int itemId { get; set; }

    public int heroId;
    public int level = 1;
    public HeroSlot slot = HeroSlot.Left;

    public HeroCell() { }

    public HeroCell(ulong id, int itemId, int heroId, int level, HeroSlot slot) =>
        (ID, this.itemId, this.heroId, this.level, this.slot) = (id, itemId, heroId, level, slot);

    public HeroCell(HeroCell other) : this(other.ID, other.itemId, other.heroId, other.level, other.slot) { }

    public bool IsValid() => heroId > 0;
}
