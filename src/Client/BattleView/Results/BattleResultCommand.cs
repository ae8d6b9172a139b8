using OrvEngine;

namespace OrvGame;

/// <summary>A battle is decided: lets the winners cheer, then has its kind tell the server and show what it pays.</summary>
[CommandFor(Commands.HANDLE_BATTLE_RESULT)]
public sealed class BattleResultCommand : SimpleCommand
{
    const float SecondsToCheer = 3;

    static readonly Dictionary<BattleResult, (string AtOnce, string Later)> sSounds = new()
    {
        [BattleResult.Win] = (Res.SFX_FIGHTWIN_02, Res.SFX_FIGHTWIN_01),
        [BattleResult.Fail] = (Res.SFX_FIGHTLOSE_02, Res.SFX_FIGHTLOSE_01),
    };

    public override void Execute(Notification notification)
    {
        var result = (BattleResultInfo)notification.Body!;
        UIManager.Instance.CloseBattleUIInput();
        if (UIManager.Instance.CurrentStackTop.Form is BattlePauseUI) Notify(ApplicationFacade.BATTLE_PAUSE_RESUME);
        Notify(ApplicationFacade.BATTLE_WAVE_REWARD_LOSE);
        MainContainer.Instance.After(SecondsToCheer, () => Report(result));
        if (sSounds.TryGetValue(result.result, out var sounds)) new SoundVO(sounds.AtOnce).Play();
    }

    static void Report(BattleResultInfo result)
    {
        UIManager.Instance.OpenBattleUIInput();
        // Something may have led the player away meanwhile.
        if (!LoadBattleSceneCommand.fighting || Battle.Instance.LoadBattleInfos != result.battleInfo) return;
        if (sSounds.TryGetValue(result.result, out var sounds)) new SoundVO(sounds.Later).Play();
        var kind = result.battleInfo.Kind;
        if (result.battleType == BattleType.PVP && ConfigParam.Instance.pveSimulatePvp)
        {
            result.battleType = BattleType.PVE;
            kind = BattleKind.Of(BattleType.PVE);
        }
        kind.Report(result, BattleWays.LeaveIfRefused);
    }
}
