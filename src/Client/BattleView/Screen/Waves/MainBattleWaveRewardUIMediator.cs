/*
 * Fills the reward panel from the data it was opened with, and refills it whenever a notification
 * brings a new count of won waves. Winning or losing also closes the panel a second later, even if
 * no count came along.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Ticks the waves as they are won, and goes with the fight.</summary>
public sealed class MainBattleWaveRewardUIMediator : UIBaseMediator<MainBattleWaveRewardUI, WaveRewardVO>
{
    const float SecondsToStay = 1;

    static readonly Vector3 sBesideButton = new(0, 0.5f, 0);

    public override void OnRegister()
    {
        On<int?>(ApplicationFacade.BATTLE_WAVE_REWARD_FRESH, ShowWon);
        On<int?>(ApplicationFacade.BATTLE_WAVE_REWARD_WIN, ShowLast);
        On<int?>(ApplicationFacade.BATTLE_WAVE_REWARD_LOSE, ShowLast);
    }

    protected override void OnOpened()
    {
        var vo = Data;
        View.rewardContentRect.Position = vo.worldPos + sBesideButton;
        Show(vo);
    }

    void ShowWon(int? waves)
    {
        // Null keeps the ticks as they are; the copy changes only the count, so the place and
        // difficulty stay.
        if (waves is { } won) Show(Data with { wave = won });
    }

    void ShowLast(int? waves)
    {
        ShowWon(waves);
        View.After(SecondsToStay, View.CloseUI);
    }

    void Show(WaveRewardVO vo)
    {
        if (TableManager.GetDailyGoldDiffByID(vo.dailyGoldDiff) is not { } difficulty) return;
        var rows = difficulty.Waves.ToArray();
        View.MakeRoom(rows.Length);
        // Rows count from 0: with wave = 2, rows 0 and 1 are ticked.
        View.waveRewardRect.Fill<MainBattleWaveRewardItem>(rows.Length,
            (row, index) => row.UpdateRewardInfo(rows[index], index < vo.wave));
    }
}
