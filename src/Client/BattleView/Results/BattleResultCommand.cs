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

    static BattleResultInfo? sUntold; // while the winners cheer

    /// <summary>Tells the server of a battle that is decided; whoever closes the game does not wait for the end of the cheers.</summary>
    public static void Tell()
    {
        if (sUntold is not { } result) return;
        sUntold = null;
        Report(result);
    }

    public override void Execute(Notification notification)
    {
        var result = (BattleResultInfo)notification.Body!;
        UIManager.Instance.CloseBattleUIInput();
        if (UIManager.Instance.CurrentStackTop.Form is BattlePauseUI) Notify(ApplicationFacade.BATTLE_PAUSE_RESUME);
        Notify(ApplicationFacade.BATTLE_WAVE_REWARD_LOSE);
        sUntold = result;
        MainContainer.Instance.After(SecondsToCheer, () =>
        {
            if (sUntold == result) Tell();
        });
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
