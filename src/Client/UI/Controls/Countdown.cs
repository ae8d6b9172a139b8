using OrvEngine;
using static OrvGame.GameDay;

namespace OrvGame;

/// <summary>Writes the time that is left until a moment of the server's clock into the text that it sits on or holds.</summary>
public sealed class Countdown : Component
{
    Text mLabel = null!;
    Func<TimeSpan, string>? mWrite;
    Action? mEnded;
    bool mShowsSeconds;
    long mEndAt, mWritten, mNextEndNotice;

    /// <summary>"Ends in 2d 4h".</summary>
    /// <param name="ended">Called once when the time is up, in a later frame, while the label shows.</param>
    public void Run(long endAt, Action? ended = null) => Run(endAt, StringHelper.FormatRemainingTime, ended);

    /// <summary>The two largest of days, hours and minutes, in the words of the given format.</summary>
    public void Run(long endAt, Func<TimeSpan, string> write, Action? ended = null) =>
        Begin(endAt, write, showsSeconds: false, ended);

    /// <summary>"26:03:09", alone or as the "num" of a text.</summary>
    public void RunAsClock(long endAt, string key = "", Action? ended = null)
    {
        Begin(endAt, Write, showsSeconds: true, ended);

        string Write(TimeSpan left) =>
            key == "" ? CommonUtils.ToHourMinuteAndSecond(left) : StringHelper.Formathhmmss(left, key, "num");
    }

    /// <summary>Stops counting and shows these words instead.</summary>
    public void Stop(string text = "")
    {
        (mWrite, mEnded) = (null, null);
        mLabel.Value = text;
    }

    protected override void OnCreated() => mLabel = Object.GetInChildren<Text>()!;

    protected override void OnUpdate()
    {
        if (mWrite == null) return;
        var now = PlayerProxy.Instance.GetTimeStamp();
        Write(now);
        if (now < mEndAt || now < mNextEndNotice || mEnded is not { } ended) return;
        // Whoever answers the end by asking the server, and is told the same end again, asks only once a second.
        (mEnded, mNextEndNotice) = (null, now + Second);
        ended();
    }

    void Begin(long endAt, Func<TimeSpan, string> write, bool showsSeconds, Action? ended)
    {
        (mEndAt, mWrite, mShowsSeconds, mEnded, mWritten) = (endAt, write, showsSeconds, ended, -1);
        Write(PlayerProxy.Instance.GetTimeStamp());
    }

    // A new text is made only when the smallest unit that shows has changed.
    void Write(long now)
    {
        var left = Math.Max(0, mEndAt - now);
        var unit = mShowsSeconds ? Second : left >= Day ? Hour : Minute;
        var shown = left - left % unit;
        if (shown == mWritten) return;
        mWritten = shown;
        mLabel.Value = mWrite!(TimeSpan.FromMilliseconds(shown));
    }
}
