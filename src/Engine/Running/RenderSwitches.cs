namespace OrvEngine;

/// <summary>How smooth the edges of the world are, by the samples of each pixel.</summary>
public enum Antialiasing { None, Low = 2, High = 4 }

/// <summary>How the window is drawn. Scenes set some of it; developers switch things off to see what they cost.</summary>
public static class RenderSwitches
{
    static RenderSwitches() => Reset();

    public static bool UnitShadows { get; set; }

    /// <summary>Parts of the interface that follow one another share a draw call where they can.</summary>
    public static bool Batching { get; set; }

    /// <summary>Off: a plain colour lies behind the world.</summary>
    public static bool Sky { get; set; }

    public static Antialiasing Edges { get; set; }

    /// <summary>The colours of all that is solid in the world are kept for what is drawn after it.</summary>
    public static bool OpaqueTexture { get; set; }

    /// <summary>The same for its depths.</summary>
    public static bool DepthTexture { get; set; }

    /// <summary>What a frame may spend on bringing pictures to the graphics card; the rest waits for the next one.</summary>
    public static (int Milliseconds, int Megabytes) Uploads { get; set; }

    /// <summary>The most frames that the window shows in a second.</summary>
    public static int TargetFrameRate { get; set; }

    public static void Reset()
    {
        UnitShadows = Batching = Sky = true;
        OpaqueTexture = DepthTexture = false;
        Edges = Antialiasing.High;
        Uploads = (4, 16);
        TargetFrameRate = 60;
    }
}
