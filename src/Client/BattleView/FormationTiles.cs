/*
 * Builds one flat tile per cell of the blue side, hides those outside the unlocked area, and
 * colours the rest by who stands on them. The tiles are made once, row by row, and their place in
 * the shared list is the only record of row and column, so the other methods work both out from
 * the index. Enabling reads the unlocked area and forces a repaint; each update then repaints only
 * when the number of blue soldiers has changed.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The tiles on which the player's squads stand before a fight, each in the colour of its squad's quality.</summary>
public sealed class FormationTiles : Component
{
    const float HalfCell = BattleConstants.FightScene.CELL_SIZE / 2;

    static readonly Tones[] sEmpty = [Tones.Of("B9AA7E", "8F8A5E", "C4B88C"), Tones.Of("B9AA7E", "878258", "C4B88C")];

    // White, blue, purple, yellow: the rim and what lies in it.
    static readonly Tones[] sQualities =
        [Tones.Of("B9C3D8", "817F73", "B9C3D8"), Tones.Of("58A8F8", "687A7C", "58A8F8"), Tones.Of("A672F0", "7C6C7A", "A672F0"),
            Tones.Of("FFC43C", "94804B", "FFC43C")];

    readonly List<Figure> mTiles = [];
    int mSeenSoldiers = -1;

    protected override void OnCreated()
    {
        for (var row = 0; row < BattleConstants.FightScene.ROW_BLUE; row++)
            for (var column = 0; column < BattleConstants.FightScene.COLUMN_BLUE; column++)
            {
                var tile = new SceneObject($"cell{row}{column}");
                tile.Transform.SetParent(Transform);
                tile.Transform.LocalPosition = BattleConstants.FightScene.GetPosition(row, column, red: false);
                var figure = tile.AddComponent<Figure>();
                figure.Flat = true;
                mTiles.Add(figure);
            }
    }

    // Open cells alone are seen; the area counts rows from the front and columns from the left, both from 1.
    protected override void OnEnabled()
    {
        var area = Battle.Instance.FormationCellUnlock;
        for (var i = 0; i < mTiles.Count; i++)
        {
            // The first tiles made get the highest row number: with 3 rows of 4, index 5 gives row
            // 3 - 1 = 2 and column 1 + 1 = 2.
            var (row, column) = (BattleConstants.FightScene.ROW_BLUE - i / BattleConstants.FightScene.COLUMN_BLUE,
                i % BattleConstants.FightScene.COLUMN_BLUE + 1);
            mTiles[i].Object.Active =
                row >= area.rowStart && row <= area.rowEnd && column >= area.columnStart && column <= area.columnEnd;
        }
        // No count equals -1, so the next update repaints even if the number of soldiers is the
        // same.
        mSeenSoldiers = -1;
    }

    protected override void OnUpdate()
    {
        var soldiers = Battle.Instance.World.BlueSides;
        if (soldiers.Count == mSeenSoldiers) return;
        mSeenSoldiers = soldiers.Count;
        for (var i = 0; i < mTiles.Count; i++)
        {
            var middle = mTiles[i].Transform.Position;
            var soldier = soldiers.Find(soldier => IsOn(soldier.Body.Position - middle));
            mTiles[i].Model = Figures.Find(soldier == null ? "tile_empty" : "tile");
            // Adding the row to the index shifts the two shades by one per row, a chequerboard
            // when rows have an even number of cells. Color counts from 1 and must not exceed the
            // four entries.
            mTiles[i].Tones = soldier == null
                ? sEmpty[(i + i / BattleConstants.FightScene.COLUMN_BLUE) % 2]
                : sQualities[soldier.Table.Color - 1];
        }
    }

    /// <summary>
    /// Height is ignored, and a soldier exactly on an edge is on neither tile.
    /// </summary>
    static bool IsOn(Vector3 fromMiddle) => MathF.Abs(fromMiddle.X) < HalfCell && MathF.Abs(fromMiddle.Z) < HalfCell;
}
