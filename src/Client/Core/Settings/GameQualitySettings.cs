using OrvEngine;

namespace OrvGame;

/// <summary>How fast and how smooth the game runs.</summary>
public static class GameQualitySettings
{
    public static void ResetTimeScale() => Time.Scale = 1;
}
