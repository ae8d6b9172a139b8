using OrvEngine;

namespace OrvGame;

/// <summary>The row that is fixed below a list for the player.</summary>
static class OwnRow
{
    const float Gap = 16;

    /// <summary>Shows or hides the row; the list ends above it, or in its place.</summary>
    public static void MakeRoom(Component list, Component row, bool shown)
    {
        row.Object.Active = shown;
        var rect = list.Object.Rect;
        rect.OffsetMin = rect.OffsetMin with { Y = shown ? row.Object.Rect.Height + Gap : 0 };
    }
}
