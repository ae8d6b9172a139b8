using OrvEngine;
using OrvPacker;
using OrvServer;
using SDL;
using static SDL.SDL3;

namespace OrvDesktop;

/// <summary>The game cannot start; the message tells the player why.</summary>
sealed class StartException(string message) : Exception(message);

/// <summary>Tells the player in one sentence what has stopped the start.</summary>
static unsafe class FailedStart
{
    /// <summary>None for a fault of the program itself, which keeps its stack trace.</summary>
    public static string? SentenceFor(Exception problem) => problem switch
    {
        StartException or ServerStartException or ContentException or TemplateException => problem.Message,
        IOException or UnauthorizedAccessException =>
            $"The game cannot read or write its files ({problem.Message.TrimEnd('.')}).",
        _ => null,
    };

    /// <summary>Waits until the player has read it. Where there is no screen, nothing happens.</summary>
    public static void ShowMessageBox(string sentence) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, DesktopHost.Title, sentence, null);
}
