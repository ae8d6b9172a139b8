using OrvEngine;

namespace OrvGame;

/// <summary>Ends everything that this run has built and begins again with the loading scene, in the same process.</summary>
[CommandFor(Commands.RESTART_GAME)]
public sealed class ReStartGameCommand : SimpleCommand
{
    /// <summary>The environment as it was before a server list named another. It outlasts restarts.</summary>
    public static string ENV { get; set; } = "";

    // Whoever asks for it still runs, often on an object that is about to go: it happens after this turn of the frame.
    public override void Execute(Notification notification) => MainThread.Post(() =>
    {
        GameBoot.End();
        GameVersion.Env = ENV;
        GameBoot.Begin();
    });
}
