using OrvEngine;

namespace OrvGame;

/// <summary>In a row or column a button stands in a frame of its own, which is what takes up the room.</summary>
public static class Framed
{
    /// <summary>Shows or hides the button with its frame, so that its neighbours close up.</summary>
    public static void ShowWithFrame(this Button button, bool show) => button.Transform.Parent!.Object.Active = show;
}
