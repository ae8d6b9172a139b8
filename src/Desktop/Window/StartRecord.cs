using System.Diagnostics;
using System.Runtime;
using OrvEngine;
using OrvGame;

namespace OrvDesktop;

/// <summary>Watches the way to the home page: how long it takes, and which code the next start can make ready ahead.</summary>
static class StartRecord
{
    /// <summary>Since the process began.</summary>
    public static double Seconds
    {
        get
        {
            using var own = Process.GetCurrentProcess();
            return (DeviceClock.UtcNow - own.StartTime).TotalSeconds;
        }
    }

    public static void Begin(string dataFolder)
    {
        // The runtime writes this file, and passes over one that another build has written.
        ProfileOptimization.SetProfileRoot(dataFolder);
        ProfileOptimization.StartProfile("start.profile");
        UIManager.FormOpened += Note;
    }

    static void Note(UIBase form)
    {
        if (form is not HomePage) return;
        UIManager.FormOpened -= Note;
        // The first turn may still come in this frame, before its picture.
        MainThread.Post(() => MainThread.Post(End));
    }

    static void End()
    {
        Log.Info($"At home after {Seconds:0.00} s.");
        // Writing the file would hold up a frame.
        Task.Run(() => ProfileOptimization.StartProfile(null));
    }
}
