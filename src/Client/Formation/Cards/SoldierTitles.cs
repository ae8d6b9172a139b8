/*
 * Shows a star title for each cell that the current formation holds, and remembers them in mShown
 * for Hide to recycle.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The stars of all troops on the field.</summary>
public sealed class SoldierTitles
{
    readonly List<SoldierTitleInCamp> mShown = [];

    public void Show()
    {
        // Otherwise a second call would leave the former titles standing among the new.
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
