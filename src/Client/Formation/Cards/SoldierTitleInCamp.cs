using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The stars of a troop, in its cell at the side of the player.</summary>
public sealed class SoldierTitleInCamp : FieldMark
{
    const int Kept = 36, MostSingleStars = 3;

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
        title.star3Node.Active = level <= MostSingleStars;
        title.starNumNode.Active = level > MostSingleStars;
        title.starNumText.Value = $"{level}";
        foreach (var (i, star) in title.star3Node.Transform.Children.Index()) star.Object.Active = i < level;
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

/// <summary>The stars of all troops on the field.</summary>
public sealed class SoldierTitles
{
    readonly List<SoldierTitleInCamp> mShown = [];

    public void Show()
    {
        Hide();
        var formation = CampManager.Instance.CurFormation;
        foreach (var (row, column) in CampFormation.Places().Where(formation.Holds))
        {
            var level = formation.Data[row, column]!.GetLevel();
            if (SoldierTitleInCamp.Show(new(row, column), level) is { } title) mShown.Add(title);
        }
    }

    public void Hide()
    {
        foreach (var title in mShown) title.Recycle();
        mShown.Clear();
    }
}
