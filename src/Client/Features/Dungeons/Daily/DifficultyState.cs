namespace OrvGame;

/// <summary>How a difficulty stands for the player.</summary>
/// <param name="IsReached">The stage that it waits for is won.</param>
/// <param name="IsMarked">It is the next to win, or the best that the road allows.</param>
public readonly record struct DifficultyState(bool IsReached, bool IsOpen, bool IsCleared, bool IsMarked)
{
    /// <param name="id">Counts from 1.</param>
    /// <param name="unlockLevels">Of all difficulties, in order.</param>
    /// <param name="next">The first difficulty that is not cleared.</param>
    /// <param name="stage">The first stage that is not won.</param>
    public static DifficultyState Of(int id, IReadOnlyList<int> unlockLevels, int next, int stage)
    {
        var isReached = unlockLevels[id - 1] < stage;
        var isOpen = isReached && id <= next;
        var isLastReached = id == unlockLevels.Count || unlockLevels[id] >= stage;
        return new(isReached, isOpen, isOpen && id < next, isOpen && (id == next || isLastReached));
    }
}
