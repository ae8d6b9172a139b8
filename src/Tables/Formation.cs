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
}

/// <summary>One troop: soldiers of one kind and level on the places of one cell of the grid.</summary>
public partial class FormationBigCell
{
    public List<FormationSmallCell> cells { get; } = [];

    public FormationCellStyle style;

    /// <summary>The player's card that this troop comes from; 0 when there is none.</summary>
    public ulong uniqueId;

    public int GetSoldierId() => First?.soldierId ?? 0;

    public int GetLevel() => First?.level ?? 0;

    public int GetRankDataId() => First is { } soldier ? soldier.soldierId * 100 + soldier.level : 0;

    FormationSmallCell? First => cells.Find(cell => cell.soldierId > 0);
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
