using OrvGame;
using OrvPacker;

namespace OrvBalance;

/// <summary>Fights a trial with the armies that players bring there, and finds how strong its enemies have to be.</summary>
public sealed class Calibration(Content content, Trial trial)
{
    public const string Header = "level  wins  seconds  left: own, enemy  idle";

    // The search begins with enemies so many times weaker and stronger than now, and ends when it knows their strength so well.
    static readonly double sWidest = Math.Log(3.5), sPrecise = Math.Log(1.05);

    // Chance has its part in a fight, so each army searches more than once.
    const int Searches = 3;

    // Where the powers that armies need are further apart than that, the line-up should be another one.
    const double Apart = 1.25;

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

    /// <summary>Its levels, with the power of armies that win half of the fights there.</summary>
    /// <param name="fits">Unless they are made by hand, they get the strength that is due to them.</param>
    public IEnumerable<Stage> Weigh(bool fits)
    {
        var powers = Array.ConvertAll(mArmies, FindEvenPower);
        if (powers.Max() / powers.Min() > Apart)
            Console.Error.WriteLine($"{trial.Series.Name} {trial.Number} suits some armies better than others: "
                + $"they need a power of {powers.Min():0} to {powers.Max():0}.");
        var factor = fits && !trial.IsHandMade ? trial.Share * trial.PowerThere(content) / powers.Average() : 1;
        return mWaves.Index().Select(wave => wave.Item.Times(factor) with
        {
            ShownPower = wave.Index == 0 ? (int)Math.Round(powers.Average() * factor) : null,
        });
    }

    // With that power the army would win half of its fights: it is weaker than now by as much as the enemy may be stronger.
    double FindEvenPower(Stage army) => army.Power / Math.Exp(Enumerable.Range(0, Searches).Average(_ =>
    {
        var (low, high) = (-sWidest, sWidest);
        while (high - low > sPrecise)
        {
            var middle = (low + high) / 2;
            if (Fight(army, Math.Exp(middle)).Won) low = middle;
            else high = middle;
        }
        return (low + high) / 2;
    }));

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
