using OrvGame;
using OrvPacker;

namespace OrvBalance;

/// <summary>Fights a trial with the armies that players bring there, and finds how strong its enemies have to be.</summary>
public sealed class Calibration(Content content, Trial trial)
{
    public const string Header = "level  wins  seconds  left: own, enemy  idle";

    // The search begins with enemies this many times weaker and stronger than now, and ends when it knows their strength so well.
    const double Widest = 2.5, Precise = 1.04;

    // Chance has its part in a fight, so each army tries more than once.
    const int Attempts = 3;

    // Players slowly gain levels on the stages, which makes their blows a little harder.
    const int StagesForOneLevelAhead = 40;

    readonly Stage[] mWaves = [.. trial.LevelIds.Select(id => content.Levels[id])];
    readonly Stage[] mArmies = trial.Armies(content);

    /// <summary>A line of the table: how the fights of all armies went.</summary>
    public string Play()
    {
        var fights = Array.ConvertAll(mArmies, army => Fight(army, factor: 1));
        return $"{trial.Number,5}{fights.Count(fight => fight.Won),4}/{fights.Length}"
            + $"{fights.Min(fight => fight.Seconds),5:0} -{fights.Max(fight => fight.Seconds),3:0}"
            + $"{fights.Average(fight => fight.BlueLeft),10:0%}{fights.Average(fight => fight.RedLeft),7:0%}"
            + $"{fights.Sum(fight => fight.Idlers),6}";
    }

    /// <summary>Its levels at the right strength.</summary>
    public Stage[] Calibrate()
    {
        var (low, high) = (1 / Widest, Widest);
        while (high / low > Precise)
        {
            var middle = Math.Sqrt(low * high);
            if (IsWonByHalf(middle)) low = middle;
            else high = middle;
        }
        return Array.ConvertAll(mWaves, wave => wave.Times(Math.Sqrt(low * high) * trial.Share));
    }

    // Fights only until the answer is certain.
    bool IsWonByHalf(double factor)
    {
        var fights = mArmies.Length * Attempts;
        var (won, lost) = (0, 0);
        while (won * 2 < fights && lost * 2 <= fights)
        {
            if (Fight(mArmies[(won + lost) % mArmies.Length], factor).Won) won++;
            else lost++;
        }
        return won * 2 >= fights;
    }

    Outcome Fight(Stage army, double factor)
    {
        var waves = mWaves.Zip(trial.LevelIds, (wave, id) => Level.Parse(wave.Times(factor).ToLevel(id, 1).ToJson())).ToList();
        waves[0].LaterWaves = waves[1..];
        var steps = TableManager.GetConfig().FormationsConfig.Split('|').Count(step => int.Parse(step) < trial.Stage);
        var area = Battle.Instance.FormationCellUnlock = new(3 + steps, 0);
        var own = Field.Army(area, army.Rows.Select(row => row.ConvertAll(troop => troop.Unit.CardId(troop.Rank))),
            army.Heroes.Select(hero => hero.Unit.CardId(hero.Level)));
        var ahead = trial.Type == BattleType.PVE ? trial.Stage / StagesForOneLevelAhead : 0;
        Field.Prepare(waves[0], own, SuppressLevelSystem.GetSuppressLevelScale(ahead, 0), trial.Type);
        var outcome = Field.Fight();
        Battle.Instance.Exit();
        return outcome;
    }
}
