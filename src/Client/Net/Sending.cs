using static OrvGame.SendMessageWhenSocketDisconnected;

namespace OrvGame;

/// <summary>What a request does when there is no connection.</summary>
public enum SendMessageWhenSocketDisconnected { None, ShowToast, ShowRetryPopupDialog, ShowRetryPopupDialogAndCanClose }

/// <summary>What the player notices of a request. Rarer ways are made from the common ones by `with`.</summary>
/// <param name="Policy">What happens when there is no connection.</param>
/// <param name="ShowLoading">The screen is covered until the reply is there.</param>
/// <param name="AutoRetry">A request that found no connection goes out again after the next login.</param>
public sealed record Sending(SendMessageWhenSocketDisconnected Policy, bool ShowLoading, bool AutoRetry = false)
{
    /// <summary>It may go out again, by itself or when the player says so. The server then has to know it for the same.</summary>
    public bool MayGoAgain => AutoRetry || Policy is ShowRetryPopupDialog or ShowRetryPopupDialogAndCanClose;

    /// <summary>The player waits under the cover; without a connection there is a toast. The default.</summary>
    public static Sending Covered { get; } = new(ShowToast, ShowLoading: true);

    /// <summary>The player goes on meanwhile; without a connection there is a toast.</summary>
    public static Sending Uncovered { get; } = new(ShowToast, ShowLoading: false);

    /// <summary>The player notices nothing, with or without a connection.</summary>
    public static Sending Background { get; } = new(None, ShowLoading: false);

    /// <summary>The player notices nothing; without a connection the request waits for the next login.</summary>
    public static Sending WhenConnected { get; } = Background with { AutoRetry = true };

    /// <summary>Under the cover. What a video has earned is not lost with the connection.</summary>
    public static Sending AfterVideo { get; } = WhenConnected with { ShowLoading = true };

    /// <summary>The player waits under the cover, and is asked to retry until the request gets through.</summary>
    public static Sending Insistent { get; } = new(ShowRetryPopupDialog, ShowLoading: true);

    /// <summary>The end of a battle: the winners stay to be seen, and the player is asked to retry.</summary>
    public static Sending ForResult { get; } = new(ShowRetryPopupDialog, ShowLoading: false);

    /// <summary>Covered or uncovered, as the caller says.</summary>
    public static Sending CoveredIf(bool showLoading) => showLoading ? Covered : Uncovered;
}
