using System.Runtime;
using OrvGame;

namespace OrvDesktop;

/// <summary>Collects garbage when nobody notices. The runtime would do it in the busiest frames.</summary>
sealed class HeapTidier
{
    // Told to conserve memory, the runtime itself steps in at twice this share.
    const double MostGaps = .15;

    const long MostFreshBytes = 2 << 20;

    bool mWasDown;
    long mCollectedAt;

    public static void Compact()
    {
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: true, compacting: true);
    }

    /// <summary>Is called after each picture.</summary>
    public void Tidy()
    {
        UseCurtain();
        var made = GC.GetTotalAllocatedBytes();
        if (made < mCollectedAt + MostFreshBytes || !WorkClock.IsFrameLight) return;
        mCollectedAt = made;
        GC.Collect(generation: 0);
    }

    // Closing the gaps takes several frames' time, so it is done when the curtain has just come down.
    void UseCurtain()
    {
        var isDown = !UIManager.IsNull() && UIManager.Instance.IsCurtainDown;
        if (isDown && !mWasDown && GC.GetGCMemoryInfo() is var heap && heap.FragmentedBytes > heap.HeapSizeBytes * MostGaps)
            Compact();
        mWasDown = isDown;
    }
}
