using System.Numerics;
using static OrvGame.BattleConstants;

namespace OrvGame;

/// <summary>A place of the player's side: a cell of the grid, or the platform of a hero, whose row is its slot.</summary>
public readonly record struct FormationCell(int row, int column)
{
    const float Half = FightScene.CELL_SIZE / 2;

    /// <summary>Left, right, behind.</summary>
    public static readonly IReadOnlyList<FormationCell> Platforms =
        [.. Enum.GetValues<HeroSlot>().Select(Battle.GetHeroFormationCell)];

    public bool IsHero => row >= (int)HeroSlot.Left;

    public HeroSlot Slot => (HeroSlot)row;

    /// <summary>The middle of it. A narrow area stands in the middle of the field.</summary>
    public Vector3 Position
    {
        get
        {
            var area = Battle.Instance.FormationCellUnlock;
            return IsHero
                ? FightScene.GetHeroPosition(Slot, red: false, area.columnStart, area.columnEnd, area.rowStart, area.rowEnd,
                    area.OffSet, 0, Battle.Instance.CurrentBattleType)
                : FightScene.GetCellCenterPosition(row, column, area.OffSet);
        }
    }

    public bool Holds(Vector3 position)
    {
        var way = position - Position;
        return MathF.Abs(way.X) < Half && MathF.Abs(way.Z) < Half;
    }

    /// <summary>Where a soldier stands in his troop, seen from its middle.</summary>
    public static Vector3 PlaceInCell(FormationCellStyle style, int index) =>
        FightScene.GetPositionInOneCell(0, 0, enemy: false, index, style, 0) - FightScene.GetPosition(0, 0, red: false);
}
