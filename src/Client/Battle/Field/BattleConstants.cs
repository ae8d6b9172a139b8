using System.Numerics;

namespace OrvGame;

/// <summary>The one battlefield: where cells, the places in them and heroes lie.</summary>
public static class BattleConstants
{
    public static class FightScene
    {
        public const float CELL_SIZE = 3, OFFSET = 0.2f, OFFSET_HERO_X = 0.4f;
        public const int ROW_BLUE = 6, COLUMN_BLUE = 6, ROW_RED = 10, COLUMN_RED = 10;

        const float Pitch = CELL_SIZE + OFFSET;
        const float Half = CELL_SIZE / 2;
        const float HeroDistance = Pitch + OFFSET_HERO_X;
        const int MiddlePlace = 4;

        /// <summary>The centre of the first blue cell: the last row, leftmost column. Row 5 is the front.</summary>
        public static readonly Vector3 LEFTBOTTOM = new(-4, 0, -21);

        /// <summary>The centre of the first red cell: the last row, leftmost column. Row 9 is the front.</summary>
        public static readonly Vector3 LEFTTOP = new(-10.4f, 0, 36);

        // By style: places side by side, and from place to place sideways and in depth.
        static readonly (int Columns, float Sideways, float Deep)[] Styles =
            [(3, 1, 1), (2, 1.5f, 3), (2, 1.5f, 1.5f), (3, 1, 1.5f)];

        // Arenas bring the enemy's heroes nearer, since those armies are smaller: (sideways, closer, closer for the one behind).
        static readonly Dictionary<BattleType, (float Side, float Beside, float Behind)> RedHeroShift = new()
        {
            [BattleType.PVP] = (6, 13.5f, 12),
            [BattleType.LEGEND] = (6, 13.5f, 12),
            [BattleType.GuildPvp] = (6, 13.5f, 12),
            [BattleType.NTFAttack] = (7.5f, 10.5f, 15),
        };

        public static Vector3 GetPosition(int row, int column, bool red) => red
            ? LEFTTOP + new Vector3(column * Pitch, 0, -row * Pitch)
            : LEFTBOTTOM + new Vector3(column * Pitch, 0, row * Pitch);

        /// <summary>The middle of a cell of the player's; the offset counts half cells to the right.</summary>
        public static Vector3 GetCellCenterPosition(int row, int column, float offset) =>
            GetPosition(row, column, red: false) + new Vector3(offset * Half, 0, 0);

        /// <summary>A soldier's place; the offset counts half cells to the right.</summary>
        public static Vector3 GetPositionInOneCell(int row, int column, bool enemy, int index, FormationCellStyle style,
            float offset)
        {
            if (index is < 0 or > 8) index = MiddlePlace;
            var (columns, sideways, deep) = Styles[(int)style];
            var x = offset * Half + sideways * (index % columns + 0.5f) - Half;
            var z = Half - deep * (index / columns + 0.5f);
            return GetPosition(row, column, enemy) + new Vector3(x, 0, enemy ? -z : z);
        }

        /// <summary>Blue heroes stand around the open cells, red ones at fixed places.</summary>
        public static Vector3 GetHeroPosition(HeroSlot slot, bool red, int blueColumnStart, int blueColumnEnd, int blueRowStart,
            int blueRowEnd, int offset, float offsetY, BattleType battleType)
        {
            if (red)
            {
                var (side, beside, behind) = RedHeroShift.GetValueOrDefault(battleType);
                return slot switch
                {
                    HeroSlot.Left => LEFTTOP + new Vector3(-HeroDistance + side, 0, -4.5f * Pitch - beside),
                    HeroSlot.Right => LEFTTOP + new Vector3(9 * Pitch + HeroDistance - side, 0, -4.5f * Pitch - beside),
                    HeroSlot.Behind => LEFTTOP + new Vector3(4.5f * Pitch, 0, 2.8f - behind),
                    _ => Vector3.Zero,
                };
            }
            var left = (blueColumnStart - 1) * Pitch + offset * Half;
            var right = (blueColumnEnd - 1) * Pitch + offset * Half;
            var front = (6 - blueRowStart) * Pitch - Pitch / 2;
            return slot switch
            {
                HeroSlot.Left => LEFTBOTTOM + new Vector3(left - HeroDistance, offsetY, front),
                HeroSlot.Right => LEFTBOTTOM + new Vector3(right + HeroDistance, offsetY, front),
                HeroSlot.Behind => LEFTBOTTOM + new Vector3((left + right) / 2, offsetY, (6 - blueRowEnd) * Pitch - HeroDistance),
                _ => Vector3.Zero,
            };
        }

        public static Vector3 GetBattleCenter() => GetPosition(5, 2, red: false) + new Vector3(0, 0, 6);

        public static Vector3 GetFormationFirstRowMiddle(bool red) =>
            (red ? GetPosition(9, 5, red: true) : GetPosition(5, 3, red: false)) - new Vector3(Half, 0, 0);

        public static Vector3 GetFormationCenterPos(bool red) =>
            (red ? GetPosition(5, 5, red: true) : GetPosition(3, 3, red: false)) - new Vector3(Half, 0, Half);
    }
}
