using OrvGame;
using OrvPacker;

namespace OrvBalance;

/// <summary>Makes up the enemies of a trial, about as strong as the armies that meet them, and the same every time.</summary>
public sealed class LevelGenerator(Content content, Trial trial)
{
    const int FewestTroops = 4, MostTroops = 30, StagesForOneTroop = 5, MostSoldiers = 160;
    const int StagesForOneHero = 5, StagesInChapter = 15;
    const double HeroShare = 0.15, FirstKindShare = 0.6;
    const int White = 1, Yellow = 4; // colours above it are those of heroes from wallets

    // From the front to the back, and how an army may be shared among them.
    static readonly string[] sProfessions = ["Warrior", "Assassin", "Support", "Ranged"];
    static readonly double[][] sMixes = [[.45, .1, .1, .35], [.6, .1, .1, .2], [.3, .1, .1, .5], [.35, .3, .1, .25]];

    // The first stage at which enemies of each colour are met.
    static readonly int[] sColourFrom = [0, 0, 4, 18, 45];

    readonly Random mRandom = new(unchecked(7919 * trial.LevelIds.First() + 13));

    /// <summary>One level for each wave.</summary>
    public Stage[] Generate()
    {
        var power = trial.Armies(content).Average(army => army.Power);
        return [.. trial.Waves.Select((share, wave) => Wave(trial.Number + wave, share * power))];
    }

    Stage Wave(int number, double budget)
    {
        var count = Math.Min(MostTroops, FewestTroops + trial.Stage / StagesForOneTroop + mRandom.Next(3));
        var heroes = Heroes(budget);
        var rest = budget - heroes.Sum(hero => hero.Unit.PowerAt(hero.Level));
        var units = Units(count);
        var troops = Ranked(units, rest, trial.Boss?.Share * budget);
        while (troops.Sum(troop => troop.Unit.SizeAt(troop.Rank)) > MostSoldiers)
        {
            units.RemoveAt(mRandom.Next(units.Count));
            troops = Ranked(units, rest, trial.Boss?.Share * budget);
        }
        return new(number, rest / troops.Sum(troop => troop.Unit.PowerAt(troop.Rank)), Stage.InRows(troops), heroes);
    }

    // In a hunt the boss's health is shown, which a hero's would be taken for.
    List<(Unit Unit, int Level)> Heroes(double budget)
    {
        if (trial.Stage % StagesForOneHero != 0 || trial.Type == BattleType.DailyBoss) return [];
        var hero = Pick(content.Units.FindAll(unit => unit.IsHero && unit.Color <= Yellow && Foes().Contains(unit.Species)));
        return [(hero, hero.RankFor(HeroShare * budget))];
    }

    // Two kinds for each profession.
    List<Unit> Units(int count)
    {
        var (met, mix, units) = (content.Units.FindAll(IsMet), Pick(sMixes), new List<Unit>());
        for (var i = 0; i < sProfessions.Length; i++)
        {
            // A single species has its rarest profession only in later stages; until then the others stand in.
            var kinds = met.FindAll(unit => unit.Profession == sProfessions[i]) is { Count: > 0 } found ? found : met;
            var (first, second) = (Pick(kinds), Pick(kinds));
            var filled = (int)Math.Round(count * mix.Take(i + 1).Sum());
            while (units.Count < filled) units.Add(mRandom.NextDouble() < FirstKindShare ? first : second);
        }
        return [.. units.OrderBy(unit => Array.IndexOf(sProfessions, unit.Profession))];
    }

    // One factor scales all, so the troops' ranks follow that of a boss, who stands in the middle of the front.
    List<(Unit Unit, int Rank)> Ranked(List<Unit> units, double budget, double? bossBudget)
    {
        if (bossBudget is not { } wanted) return units.ConvertAll(unit => (unit, unit.RankFor(budget / units.Count)));
        var boss = content.Units.Single(unit => unit.Letter == $"{trial.Boss?.Letter}");
        var rank = boss.RankFor(wanted);
        var troops = Ranked(units, (budget - wanted) * boss.PowerAt(rank) / wanted, bossBudget: null);
        troops.Insert(Stage.WidthFor(units.Count + 1) / 2, (boss, rank));
        return troops;
    }

    bool IsMet(Unit unit) => unit.IsSoldier && trial.Stage >= sColourFrom[unit.Color]
        && (Foes().Contains(unit.Species) || unit.Color == White && trial.Species == null);

    // The two species of the stage's chapter, or the foe of the player's own.
    string[] Foes()
    {
        var chapter = (trial.Stage - 1) / StagesInChapter;
        int[] places = trial.Species == null ? [chapter, chapter + 1] : [Array.IndexOf(Trial.Circle, trial.Species) + 1];
        return Array.ConvertAll(places, place => Trial.Circle[place % Trial.Circle.Length]);
    }

    T Pick<T>(IReadOnlyList<T> choices) => choices[mRandom.Next(choices.Count)];
}
