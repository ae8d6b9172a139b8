using System.Numerics;
using OrvEngine;

namespace OrvGame;

// Fights in which one enemy army follows the other.
public sealed partial class MainBattleUIMediator
{
    const float Swelling = 1.2f, SecondsToSwell = 0.5f;

    void DailyMoneyUpdateWave()
    {
        var won = Battle.Instance.Round;
        View.sides.ShowCaption(battleInfo);
        Notify(ApplicationFacade.BATTLE_WAVE_REWARD_FRESH, won);
        var button = View.waveRewardBtn.Transform;
        button.LocalScale = new(Swelling);
        button.TweenScale(Vector3.One, SecondsToSwell, Ease.OutBack);
    }

    void ShowWaveRewards() => UIManager.Instance.ShowUI<MainBattleWaveRewardUI>(
        new WaveRewardVO(View.waveRewardBtn.Transform.Position, battleInfo.RowId, battleInfo.Wave - 1));
}
