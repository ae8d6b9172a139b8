namespace OrvEngine;

/// <summary>What developers switch off to see what it costs.</summary>
public static class RenderSwitches
{
    public static bool UnitShadows { get; set; } = true;

    /// <summary>Parts of the interface that follow one another share a draw call where they can.</summary>
    public static bool Batching { get; set; } = true;

    public static void Reset() => UnitShadows = Batching = true;
}
