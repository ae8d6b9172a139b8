using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The stars of a troop, in its cell at the side of the player.</summary>
public sealed class SoldierTitleInCamp : FieldMark
{
    const int Kept = 36;

    // As wide as a cell looks when this is drawn in its own size.
    const float CellWidth = 160;

    public SceneObject star3Node, starNumNode;
    public Text starNumText;

    FormationCell mCell;

    // Not on the edge itself, where the heads of those behind would hide whose stars they are.
    protected override Vector3 Place => mCell.Position - new Vector3(0, 0, BattleConstants.FightScene.CELL_SIZE * 0.34f);

    public static SoldierTitleInCamp? Show(FormationCell cell, int level)
    {
        if (Show<SoldierTitleInCamp>(Res.PREFAB_SOLDIER_TITLE_INCAMP, Kept) is not { } title) return null;
        title.mCell = cell;
        StarRow.Show(level, title.star3Node, title.starNumNode, title.starNumText);
        title.OnLateUpdate();
        return title;
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        var half = new Vector3(BattleConstants.FightScene.CELL_SIZE / 2, 0, 0);
        if (Camera.Main is { } camera && camera.WorldToScreen(Place - half) is { } left
            && camera.WorldToScreen(Place + half) is { } right)
            Transform.LocalScale = new((right.X - left.X) / Screen.Scale / CellWidth);
    }
}
