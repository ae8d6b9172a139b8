namespace OrvDesktop;

/// <summary>Counts how often the graphics card, or whoever stands in for it, is asked to draw.</summary>
static class DrawCalls
{
    public static int Count { get; set; }
}
