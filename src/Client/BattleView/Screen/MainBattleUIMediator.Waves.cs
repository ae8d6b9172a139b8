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
        View.levelText.Value = mKind.Caption(battleInfo);
        Notify(ApplicationFacade.BATTLE_WAVE_REWARD_FRESH, won);
        var button = View.waveRewardBtn.Transform;
        button.LocalScale = new(Swelling);
        button.TweenScale(Vector3.One, SecondsToSwell, Ease.OutBack);
    }

    void ShowWaveRewards()
    {
        var first = TableManager.GetDailyGold().Values.FirstOrDefault(row => row.ProgramLevel == battleInfo.levelId);
        if (first != null) UIManager.Instance.ShowUI<MainBattleWaveRewardUI>(
            new WaveRewardVO(View.waveRewardBtn.Transform.Position, first.LevelDiff, Battle.Instance.Round));
    }
}
