using OrvEngine;

namespace OrvGame;

/// <summary>Stops the clock, and lets the player go on or leave.</summary>
public sealed class BattlePauseUIMediator : UIBaseMediator<BattlePauseUI, LoadBattleInfo>
{
    float originTimeScale = 1;

    public override void OnRegister()
    {
        View.btnResume.OnClickWithSound(OnResume);
        View.btnQuit.OnClickWithSound(() =>
        {
            if (Data.IsPvp()) AskToGiveUp();
            else GiveUp();
        }, "paused_quit");
        On(ApplicationFacade.BATTLE_PAUSE_RESUME, OnResume);
    }

    // A fight against time may end while the player is asked.
    public override void OnClose() => Notify(ApplicationFacade.WITHDRAW_CONFIRMATION, this);

    protected override void OnOpened()
    {
        // A fight against time goes on.
        var stops = Data.resultType != BattleResultType.Timer;
        // The first stages have no home to leave to; what pauses them is the window that is left.
        View.btnQuit.ShowWithFrame(Data.Kind.CanPause());
        View.txtPaused.Value = I18N.T(stops ? "ui_battle_paused" : "ui_battle_goes_on");
        // The window may be left while the fight is paused already; then the first speed counts.
        if (Time.Scale > 0) originTimeScale = MathF.Max(1, Time.Scale);
        if (stops) Time.Scale = 0;
    }

    void OnResume()
    {
        TrackingManager.Instance.TrackingClick("paused_resume");
        View.CloseUI();
        // The tutorial may have stopped the clock before, and goes on.
        if (!GuideManager.Instance.HoldsClock) Time.Scale = originTimeScale;
        EventManager.Publish(new GameEvents.BattleResume());
        Notify(ApplicationFacade.BATTLE_PANEL_RESUME);
    }

    void AskToGiveUp() => Notify(ApplicationFacade.SHOW_CONFIRMATION,
        ConfirmationVO.Question(I18N.T("ui_arena_tips_28"), GiveUp, subject: this));

    // The fight stands until the server has answered, so that it cannot come to a result of its own as well.
    void GiveUp()
    {
        if (Battle.Instance.IsOver) return;
        Time.Scale = 0;
        Data.Kind.GiveUp(OnQuit, BattleWays.LeaveIfRefused);
    }

    void OnQuit()
    {
        View.CloseUI();
        GameQualitySettings.ResetTimeScale();
        // A march ends with its result: what it has brought so far is shown.
        if (Data.resultType == BattleResultType.Auto_OneByOne)
        {
            Notify(ApplicationFacade.BATTLE_PANEL_RESUME);
            Data.IsLeft = true;
            Battle.Instance.ForceQuitBattle();
        }
        else Notify(ApplicationFacade.BATTLE_PANEL_QUIT);
    }
}
