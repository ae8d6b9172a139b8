using Logic;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>A battle is decided: lets the winners cheer, tells the server, and shows what it pays.</summary>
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
        if (UIManager.Instance.GetPopUpTopUIName() == typeof(BattlePauseUI).FullName)
            Notify(ApplicationFacade.BATTLE_PAUSE_RESUME);
        Notify(ApplicationFacade.BATTLE_WAVE_REWARD_LOSE);
        MainContainer.Instance.After(SecondsToCheer, () => Report(result));
        if (sSounds.TryGetValue(result.result, out var sounds)) Play(sounds.AtOnce);
    }

    static void Report(BattleResultInfo result)
    {
        if (sSounds.TryGetValue(result.result, out var sounds)) Play(sounds.Later);
        UIManager.Instance.OpenBattleUIInput();
        if (result.battleType == BattleType.PVP && ConfigParam.Instance.pveSimulatePvp) result.battleType = BattleType.PVE;
        if (BattleKind.Of(result.battleType).Report is not { } report) BattleWays.Leave();
        else report(result, (rewards, chapterRewards) =>
        {
            result.rewards.AddRange(Merged(rewards));
            result.chapterRewards.AddRange(Merged(chapterRewards));
            if (!CheckAutoOneByOne(result)) OpenVictoryOrFailedInterface(result);
        });
    }

    static void OpenVictoryOrFailedInterface(BattleResultInfo result)
    {
        GameQualitySettings.ResetTimeScale();
        // A march that has won something ends well, even with a defeat.
        var shown = result.battleInfo is { levelFinished.Count: > 1, resultType: BattleResultType.Auto_OneByOne }
            ? BattleResult.Win : result.result;
        if (!BattleKind.Of(result.battleType).Screens.TryGetValue(shown, out var screen)) BattleWays.Leave();
        else UIManager.Instance.ShowUI(screen, result);
    }

    // One of a row of stages: true when the next one has begun. At the end the result tells of all of them.
    static bool CheckAutoOneByOne(BattleResultInfo result)
    {
        var (march, player) = (result.battleInfo, PlayerProxy.Instance);
        if (march.resultType != BattleResultType.Auto_OneByOne) return false;
        march.AddRewards(result.rewards);
        march.AddKillUnits(result.killedUnits);
        march.FinishLevel(march.levelId - GameConstant.LEVEL_MAIN_ID_START);
        if (result is { result: BattleResult.Win, chapterRewards.Count: 0 } && !march.InterruptAutoWhenFinishLevel
            && !player.IsLevelCompleted && march.LevelIndexInAutoOneByOne < march.MaxLevelCountInAutoOneByOne - 1
            && VipProxy.Instance.GetMaxKeepOnBattleCount() > 0)
        {
            march.levelId = GameConstant.LEVEL_MAIN_ID_START + player.CurrentLevel.Value;
            BattleWays.Fight(march);
            return true;
        }
        result.rewards.Clear();
        result.rewards.AddRange(march.Rewards);
        result.killedUnits = march.KilledUnits;
        return false;
    }

    static List<Item> Merged(IEnumerable<Item> items) => ItemHelper.MergeItems(items, mergeIncludeBaseItems: true, sort: true);

    static void Play(string sound) =>
        Notify(ApplicationFacade.PLAY_SOUND, new SoundVO(sound));
}
