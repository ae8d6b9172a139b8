using System.Runtime;
using OrvGame;

namespace OrvDesktop;

/// <summary>Closes the gaps in the heap behind the curtain, before the runtime stops the game for that in plain sight.</summary>
sealed class HeapTidier
{
    // Told to conserve memory, the runtime itself steps in at twice this share.
    const double MostGaps = .15;

    bool mWasDown;

    public static void Compact()
    {
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: true, compacting: true);
    }

    /// <summary>Is called after each picture, and acts when the curtain has just come down.</summary>
    public void UseCurtain()
    {
        var isDown = !UIManager.IsNull() && UIManager.Instance.IsCurtainDown;
        if (isDown && !mWasDown && GC.GetGCMemoryInfo() is var heap && heap.FragmentedBytes > heap.HeapSizeBytes * MostGaps)
            Compact();
        mWasDown = isDown;
    }
}
