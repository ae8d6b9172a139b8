using Logic;
using OrvEngine;
using OrvSDK;
using R3;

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
            ApplicationFacade.Instance.SendNotification(ApplicationFacade.BATTLE_PAUSE_RESUME);
        Observable.Timer(TimeSpan.FromSeconds(SecondsToCheer)).Subscribe(_ => Report(result)).AddTo(MainContainer.Instance);
        if (sSounds.TryGetValue(result.result, out var sounds)) Play(sounds.AtOnce);
    }

    static void Report(BattleResultInfo result)
    {
        if (sSounds.TryGetValue(result.result, out var sounds)) Play(sounds.Later);
        UIManager.Instance.OpenBattleUIInput();
        BattleKind.Of(result.battleType).Report(result, (rewards, chapterRewards) =>
        {
            result.rewards.AddRange(Merged(rewards));
            result.chapterRewards.AddRange(Merged(chapterRewards));
            OpenVictoryOrFailedInterface(result);
        });
    }

    static void OpenVictoryOrFailedInterface(BattleResultInfo result)
    {
        GameQualitySettings.ResetTimeScale();
        if (BattleKind.Of(result.battleType).Screens.TryGetValue(result.result, out var screen))
            UIManager.Instance.ShowUI(screen, result);
    }

    static List<Item> Merged(IEnumerable<Item> items) => ItemHelper.MergeItems(items, mergeIncludeBaseItems: true, sort: true);

    static void Play(string sound) =>
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.PLAY_SOUND, new SoundVO(sound));
}
