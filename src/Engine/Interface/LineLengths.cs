namespace OrvEngine;

/// <summary>How long the lines of a list are and where each begins. Unseen lines count as long as the first.</summary>
sealed class LineLengths(Func<float> guess)
{
    readonly List<float> mLengths = [], mStarts = [];

    // How many starts are still true.
    int mKnownStarts;

    public float Gap { get; set; }

    public float Total(int lines) => lines == 0 ? 0 : Start(lines - 1) + mLengths[lines - 1];

    public float Start(int line)
    {
        while (mLengths.Count <= line)
        {
            mLengths.Add(mLengths.Count > 0 ? mLengths[0] : guess());
            mStarts.Add(0);
        }
        for (; mKnownStarts <= line; mKnownStarts++)
            mStarts[mKnownStarts] = mKnownStarts == 0 ? 0 : mStarts[mKnownStarts - 1] + mLengths[mKnownStarts - 1] + Gap;
        return mStarts[line];
    }

    /// <summary>The line at a distance from the beginning; a gap belongs to the line after it.</summary>
    public int At(float distance, int lines)
    {
        var (low, high) = (0, Math.Max(0, lines - 1));
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (Start(middle) + mLengths[middle] <= distance) low = middle + 1;
            else high = middle;
        }
        return low;
    }

    /// <summary>Remembers the true length of a line; answers with how much that is more than before.</summary>
    public float Learn(int line, float length)
    {
        Start(line);
        var change = length - mLengths[line];
        if (change == 0) return 0;
        mLengths[line] = length;
        mKnownStarts = Math.Min(mKnownStarts, line + 1);
        return change;
    }

    public void Forget(int fromLine = 0)
    {
        if (fromLine >= mLengths.Count) return;
        mLengths.RemoveRange(fromLine, mLengths.Count - fromLine);
        mStarts.RemoveRange(fromLine, mStarts.Count - fromLine);
        mKnownStarts = Math.Min(mKnownStarts, fromLine);
    }
}
