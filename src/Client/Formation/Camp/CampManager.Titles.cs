using System.Numerics;

namespace OrvGame;

// What is written above the troop or the heroes while the player carries one.
public partial class CampManager
{
    SoldierTitle? mSoldierTitle;

    /// <summary>Shows the power of a rank over a place; with the animation it rises from that of the rank before.</summary>
    public void ShowSoldierTitle(int rankDataId, Vector3 place, bool playAnimation)
    {
        if (mSoldierTitle is not { Alive: true }) mSoldierTitle = SoldierTitle.Make();
        SetSoldierTitleVisible(true);
        mSoldierTitle?.UpdateData(rankDataId, playAnimation);
        mSoldierTitle?.UpdateSoldierTitlePosWithWorldPos(place);
    }

    /// <summary>Celebrates the troop that a merge has left on this cell.</summary>
    public void PlaySoldierTitleUpgradeAnimation(FormationCell cell) =>
        ShowSoldierTitle(CurFormationData[cell.row, cell.column]!.GetRankDataId(), cell.Position, playAnimation: true);

    public void SetSoldierTitleVisible(bool visible)
    {
        if (mSoldierTitle is { Alive: true } title) title.Object.Active = visible;
    }

    /// <summary>The cards open or close: a merge is celebrated no longer.</summary>
    public void ResetSoldierTitle()
    {
        if (mSoldierTitle is { IsCelebrating: true }) SetSoldierTitleVisible(false);
    }

    /// <summary>The fight begins.</summary>
    public void ClearTitles()
    {
        SetSoldierTitleVisible(false);
        Battle.Instance.ShowBlueHeroesTitleTxt(false);
    }
}
