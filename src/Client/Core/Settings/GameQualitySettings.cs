using OrvEngine;

namespace OrvGame;

/// <summary>How fast and how smooth the game runs.</summary>
public static class GameQualitySettings
{
    public static void SetTargetFrameRate() => RenderSwitches.TargetFrameRate = 60;

    public static void ResetTimeScale() => Time.Scale = 1;

    /// <summary>While something loads, frames may take longer for pictures to come sooner.</summary>
    public static void IncreaseAsyncLoadSettings() => RenderSwitches.Uploads = (Milliseconds: 8, Megabytes: 32);

    public static void ResetAsyncLoadSettings() => RenderSwitches.Uploads = (Milliseconds: 4, Megabytes: 16);
}
