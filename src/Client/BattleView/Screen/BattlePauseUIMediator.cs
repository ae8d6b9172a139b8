using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Stops the clock, and lets the player go on or leave.</summary>
public sealed class BattlePauseUIMediator : UIBaseMediator<BattlePauseUI, LoadBattleInfo>
{
    float originTimeScale = 1;

    LoadBattleInfo Info => Data;

    public override void OnRegister()
    {
        View.btnResume.OnClickWithSound(OnResume);
        View.btnQuit.OnClickWithSound(() =>
        {
            if (!Info.IsPvp()) OnQuit();
            else Notify(ApplicationFacade.SHOW_CONFIRMATION, new ConfirmationVO(
                I18N.T("ui_arena_tips_28"), "", ConfirmationVO.ButtonMask.Left | ConfirmationVO.ButtonMask.Right, OnQuit, null,
                I18N.T("ui_conmmon_btn_confirm"), I18N.T("ui_conmmon_btn_cancel")));
        });
        On(ApplicationFacade.BATTLE_PAUSE_RESUME, OnResume);
    }

    protected override void OnOpened()
    {
        // The window may be left while the fight is paused already; then the first speed counts.
        if (Time.Scale > 0) originTimeScale = MathF.Max(1, Time.Scale);
        // A fight against time goes on.
        if (Info.resultType != BattleResultType.Timer) Time.Scale = 0;
    }

    void OnResume()
    {
        View.CloseUI();
        Time.Scale = originTimeScale;
        Notify(ApplicationFacade.BATTLE_PANEL_RESUME);
    }

    void OnQuit()
    {
        // While the player was asked, the fight may have ended by itself.
        if (Battle.Instance.IsOver) return;
        View.CloseUI();
        GameQualitySettings.ResetTimeScale();
        // A march ends with its result: what it has brought so far is shown.
        if (Info.resultType == BattleResultType.Auto_OneByOne)
        {
            Notify(ApplicationFacade.BATTLE_PANEL_RESUME);
            Battle.Instance.ForceQuitBattle();
        }
        else Notify(ApplicationFacade.BATTLE_PANEL_QUIT);
    }
}
