/*
 * Turns the war's info and the current time into a tile, with WarPhase deciding label, countdown
 * and deadline. ShowLoading hides the content until UpdateArenaState brings the first info. The
 * panel reads TimeEndAt to know when to ask for news.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The war's tile: its state, and the time until the next one.</summary>
public sealed class GuildActivityItem : Component
{
    const string WaitingColour = "#FEC731";

    public Button btn, tipsBtn;
    public Countdown countDownTxt;
    public Image stateBgImg;
    public Text stateTxt;
    public SceneObject containerObj, loadingObj;

    /// <summary>When the shown phase ends; 0 if none runs.</summary>
    public long TimeEndAt { get; private set; }

    public bool IsLoading => loadingObj.Active;

    /// <summary>
    /// The 0 keeps the panel's timer from asking while no phase is shown.
    /// </summary>
    public void ShowLoading() => (containerObj.Active, loadingObj.Active, TimeEndAt) = (false, true, 0);

    public void UpdateArenaState(S2C_GuildArenaInfo info)
    {
        var now = PlayerProxy.Instance.GetTimeStamp();
        var phase = WarPhase.Of(info, now);
        var isClosed = now >= info.CloseAt;
        (containerObj.Active, loadingObj.Active, TimeEndAt) = (true, false, phase.EndsAt);
        stateTxt.Value = I18N.T(phase.LabelKey);
        stateBgImg.Object.Active = !isClosed;
        ViewHelper.ChangeSpriteTexture(stateBgImg, $"guild_arena_event_statebg_{(int)phase.State}");
        // A phase without a text hides the countdown until CloseAt, though EndsAt still holds that
        // deadline; from then on it reads as not started.
        countDownTxt.Object.Active = phase.TimeKey != null || isClosed;
        if (phase.TimeKey is not { } key) countDownTxt.Stop(I18N.T(WarPhase.NotStarted));
        else if (key == WarPhase.Fighting) countDownTxt.Run(phase.EndsAt, left => WarPhase.Write(key, left));
        else countDownTxt.Run(phase.EndsAt, left => WarPhase.Write(key, left, WaitingColour));
    }
}
