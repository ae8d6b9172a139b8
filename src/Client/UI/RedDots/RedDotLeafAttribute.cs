namespace OrvGame;

/// <summary>
/// Marks a static method that counts what waits at a leaf: a number, or 0 and 1. None leaves the count as it was, for what is
/// not unlocked.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class RedDotLeafAttribute(RedDotEnum leaf) : Attribute
{
    public RedDotEnum Leaf { get; } = leaf;

    /// <summary>What waits there ends by the clock, with nobody to tell of it: it is counted anew each second.</summary>
    public bool HasDeadline { get; set; }
}
