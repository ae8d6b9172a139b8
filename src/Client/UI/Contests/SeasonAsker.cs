namespace OrvGame;

/// <summary>Asks for the next season under an open page, with pauses, until the server has it.</summary>
/// <param name="request">Sends the request; it calls the first action on the reply, the second on failure.</param>
public sealed class SeasonAsker(Action<Sending, Action, Action<ErrorCode>> request)
{
    /// <summary>The milliseconds that the server gets to open a season.</summary>
    public const long Grace = 5000;

    const long PauseAfterReply = 1000, PauseAfterFailure = 10_000;

    bool mRefreshing, mHasAsked;
    long mNextAskAt;

    static long Now => PlayerProxy.Instance.GetTimeStamp();

    /// <summary>A season runs.</summary>
    public void Reset() => mHasAsked = false;

    /// <summary>Only the first try covers the screen, so that the player can leave while the server has nothing new.</summary>
    public void AskIfDue()
    {
        if (mRefreshing || Now < mNextAskAt) return;
        var how = mHasAsked ? Sending.Background : Sending.Covered;
        mRefreshing = mHasAsked = true;
        request(how, () => Rest(PauseAfterReply), _ => Rest(PauseAfterFailure));
    }

    void Rest(long time) => (mRefreshing, mNextAskAt) = (false, Now + time);
}
