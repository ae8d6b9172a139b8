/*
 * Shows the progress between waves: a new round renews the caption, announces the rewards and
 * makes them shine, and the reward button opens their list.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

// Fights in which one enemy army follows the other.
public sealed partial class MainBattleUIMediator
{
    const float SecondsToShine = 1;

    void DailyMoneyUpdateWave()
    {
        var won = Battle.Instance.Round;
        View.sides.ShowCaption(battleInfo);
        Notify(ApplicationFacade.BATTLE_WAVE_REWARD_FRESH, won);
        foreach (var part in View.waveRewardShiny) part.Sweep(SecondsToShine);
    }

    /// <summary>
    /// The wave is passed on less one, so wave 1 becomes 0.
    /// </summary>
    void ShowWaveRewards() => UIManager.Instance.ShowUI<MainBattleWaveRewardUI>(
        new WaveRewardVO(View.waveRewardBtn.Transform.Position, battleInfo.RowId, battleInfo.Wave - 1));
}
