using System.Numerics;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Ticks the waves as they are won, and goes with the fight.</summary>
public sealed class MainBattleWaveRewardUIMediator(UIBase form) : UIBaseMediator<MainBattleWaveRewardUI>(NAME, form)
{
    public const string NAME = "MainBattleWaveRewardUIMediator";

    static readonly Vector3 sBesideButton = new(0, 0.5f, 0);

    public override IEnumerable<string> ListNotificationInterests() =>
    [
        ApplicationFacade.BATTLE_WAVE_REWARD_FRESH, ApplicationFacade.BATTLE_WAVE_REWARD_WIN,
        ApplicationFacade.BATTLE_WAVE_REWARD_LOSE,
    ];

    public override void HandleNotificationWhenShowing(Notification notification)
    {
        if (notification.Body is int won) Show(((WaveRewardVO)View.uiData!) with { wave = won });
        if (notification.Name != ApplicationFacade.BATTLE_WAVE_REWARD_FRESH)
            View.After(1, View.CloseUI);
    }

    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        var vo = (WaveRewardVO)data!;
        View.rewardContentRect.Position = vo.worldPos + sBesideButton;
        Show(vo);
    }

    void Show(WaveRewardVO vo)
    {
        var waves = TableManager.GetDailyGoldDiffByID(vo.dailyGoldDiff)?.MaxWave ?? 0;
        var rows = TableManager.GetDailyGold().Values
            .Where(row => row.LevelDiff == vo.dailyGoldDiff && row.Wave <= waves).OrderBy(row => row.Wave).ToArray();
        View.waveRewardRect.Init(rows.Length, (list, index) =>
        {
            var made = list.NewRow();
            made.GetComponent<MainBattleWaveRewardItem>()!.UpdateRewardInfo(rows[index], index < vo.wave);
            return made;
        });
    }
}
