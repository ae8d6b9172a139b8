using System.Diagnostics;

namespace OrvEngine;

/// <summary>
/// Changes files that a virus scanner or a backup may be reading. Windows refuses that as long as they do, so it is tried
/// again for a moment.
/// </summary>
public static class PatientFiles
{
    /// <summary>What Windows calls a file that another program holds.</summary>
    public const int SharingViolation = unchecked((int)0x80070020);

    static readonly TimeSpan sPatience = TimeSpan.FromMilliseconds(500);

    public static void Move(string from, string to, bool overwrite = false) => Do(() => File.Move(from, to, overwrite));

    public static void Delete(string path) => Do(() => File.Delete(path));

    /// <summary>Opens a file that is there for writing, whoever reads it meanwhile.</summary>
    public static FileStream OpenWrite(string path) =>
        Do(() => new FileStream(path, FileMode.Open, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete));

    public static void Do(Action work) => Do(() =>
    {
        work();
        return true;
    });

    public static T Do<T>(Func<T> work)
    {
        var begun = Stopwatch.GetTimestamp();
        var pause = new SpinWait();
        while (true)
        {
            try
            {
                return work();
            }
            catch (Exception fault) when (IsHeld(fault) && Stopwatch.GetElapsedTime(begun) < sPatience)
            {
                pause.SpinOnce();
            }
        }
    }

    // Windows says that access is denied, or that the file or a part of it is in use.
    static bool IsHeld(Exception fault) => OperatingSystem.IsWindows() && (fault.HResult & 0xFFFF) is 5 or 32 or 33;
}
