using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace OrvDesktop;

/// <summary>What the game settles with Linux itself.</summary>
static unsafe partial class Linux
{
    const int TrimThreshold = -1, TopPad = -2, MostMappings = -4, MostArenas = -8, ThisThread = 3;
    const int UsualMappings = 65536;

    readonly record struct Moment(long Seconds, long Nanoseconds);

    // As large as any event of X11.
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    struct KeyEvent
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(24)] public nint Display;
        [FieldOffset(32)] public nint Window;
        [FieldOffset(84)] public int Key;
    }

    /// <summary>What the game still does when its screen is gone. None of it may need that screen.</summary>
    public static Action? ScreenIsGone { get; set; }

    /// <summary>Milliseconds that the calling thread itself has worked.</summary>
    public static double ThreadMilliseconds
    {
        get
        {
            _ = clock_gettime(ThisThread, out var now);
            return now.Seconds * 1e3 + now.Nanoseconds / 1e6;
        }
    }

    public static void Prepare()
    {
        // Software OpenGL takes and returns large blocks all the time, which the system would hand out anew for each frame.
        _ = mallopt(TopPad, 64 << 20);
        _ = mallopt(TrimThreshold, 256 << 20);
        // What all threads have freed lies in one place then, from where it can be given back.
        _ = mallopt(MostArenas, 1);
        WriteUtf8();
        // These libraries would speak to the player in their own words.
        if (NativeLibrary.TryLoad("libX11.so.6", out _)) XSetIOErrorHandler(&TellScreenIsGone);
        if (NativeLibrary.TryLoad("libasound.so.2", out _)) _ = snd_lib_error_set_handler(&KeepQuiet);
    }

    /// <summary>Has C libraries write UTF-8, whatever the locale: .NET leaves them with ASCII.</summary>
    /// <remarks>
    /// Else libX11 never returns from the first accent that an input method composes. SDL opens the input method in the locale of the
    /// environment, or in the present one where that is not installed, and breaks down if it has no accents.
    /// </remarks>
    public static void WriteUtf8()
    {
        const int Letters = 0;
        const string Plain = "C.UTF-8";
        var name = setlocale(Letters, "");
        if (name == 0) name = setlocale(Letters, Plain);
        var isKnown = !NativeLibrary.TryLoad("libX11.so.6", out _) || XSupportsLocale() != 0;
        if (isKnown && IsUtf8(Marshal.PtrToStringUTF8(name) ?? "")) return;
        _ = CultureInfo.CurrentUICulture; // .NET reads the player's language from there once, and has to do so before
        _ = setenv("LC_ALL", Plain, overwrite: 1);
        _ = setlocale(Letters, Plain);
    }

    /// <summary>libX11 goes by the name: what is "vi_VN" has UTF-8 in C, and other letters there.</summary>
    public static bool IsUtf8(string locale) => locale.Contains("utf", StringComparison.OrdinalIgnoreCase);

    /// <summary>Gives the system what has been freed outside the managed heap; by itself that never happens.</summary>
    public static void ReturnFreeMemory() => _ = malloc_trim(0);

    /// <summary>Takes blocks from the heap. Once freed, they serve whoever asks for such ones next.</summary>
    /// <remarks>For the main thread only: another may have a heap of its own, whose end is never given back.</remarks>
    public static long[] TakeMemory(long bytes, int count)
    {
        // A block with a mapping of its own would go straight back to the system when it is freed.
        _ = mallopt(MostMappings, 0);
        var blocks = Enumerable.Range(0, count).Select(_ => (long)NativeMemory.Alloc((nuint)bytes)).ToArray();
        _ = mallopt(MostMappings, UsualMappings);
        return blocks;
    }

    /// <summary>The system gives a page when it is first written to, which takes a while, so all cores do that.</summary>
    public static long[] FillMemory(long[] blocks, long bytes)
    {
        const int Share = 256 << 10;
        var shares = (bytes + Share - 1) / Share;
        Parallel.For(0, blocks.Length * shares, share =>
        {
            var from = share % shares * Share;
            NativeMemory.Clear((void*)(blocks[share / shares] + from), (nuint)Math.Min(Share, bytes - from));
        });
        return blocks;
    }

    public static void FreeMemory(long[] blocks) => Array.ForEach(blocks, block => NativeMemory.Free((void*)block));

    /// <summary>Has an input method hand over the word that it shows in a box of its own.</summary>
    /// <remarks>It does so at any key that writes nothing. When the field is left, it forgets the word.</remarks>
    public static void EndWord(nint display, nint window)
    {
        const int Pressed = 2, Insert = 0xff63;
        var struck = new KeyEvent { Type = Pressed, Display = display, Window = window, Key = XKeysymToKeycode(display, Insert) };
        _ = XFilterEvent(&struck, 0);
    }

    // The library ends the program itself when this returns.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int TellScreenIsGone(nint display)
    {
        Terminal.Tell("The connection to the screen is lost.");
        ScreenIsGone?.Invoke();
        return 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void KeepQuiet(nint file, int line, nint function, int error, nint text) { }

    [LibraryImport("libc")]
    private static partial int mallopt(int parameter, int value);

    [LibraryImport("libc")]
    private static partial int malloc_trim(nuint keptAtTop);

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, out Moment now);

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint setlocale(int category, string locale);

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int setenv(string name, string value, int overwrite);

    [LibraryImport("libX11.so.6")]
    private static partial int XSupportsLocale();

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);

    [LibraryImport("libasound.so.2")]
    private static partial int snd_lib_error_set_handler(delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void> handler);

    [LibraryImport("libX11.so.6")]
    private static partial byte XKeysymToKeycode(nint display, nint key);

    [LibraryImport("libX11.so.6")]
    private static partial int XFilterEvent(KeyEvent* told, nint window);
}
