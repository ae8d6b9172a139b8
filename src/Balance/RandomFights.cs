/*
 * Plays fights put together by chance, to bring out errors that arranged ones would not. Play
 * draws both armies and perhaps an early end from one seed, steps the shared battle, and throws as
 * soon as a fight lasts too long or a number is no longer finite. After leaving the battle it
 * checks that the world's lists are empty. A Field must be open before the call, since the tables
 * are loaded there.
 */
using OrvEngine;
using OrvGame;

namespace OrvBalance;

/// <summary>Fights that nobody would arrange: any units, ranks and abilities, left at any moment.</summary>
public static class RandomFights
{
    const int MostTroops = 14;

    /// <summary>Plays one. What goes wrong is thrown.</summary>
    public static Outcome Play(int seed)
    {
        // Every draw below comes from this one generator, so adding, removing or reordering one
        // changes the fight that a seed stands for.
        var random = new Random(seed);
        // Only odd ids are drawn, for both armies; red's are made even further down.
        var units = TableManager.GetSoldiers().Values
            .Where(unit => unit.SoldiersType == (int)SoldierType.Soldier && unit.Id % 2 == 1)
            .Select(unit => unit.Id).ToArray();
        var heroes = TableManager.GetSoldiers().Values.Where(unit => unit.SoldiersType == (int)SoldierType.Hero)
            .Select(unit => unit.Id).ToArray();
        var area = new FormationCellUnlock(random.Next(3, 7), 0);
        var battle = Battle.Instance;
        battle.FormationCellUnlock = area;
        // The upper bound is exclusive, so 1 to 13 troops come, with 0 to 3 heroes. All stand in
        // one row, and Field.Army moves those beyond its width to free places.
        var blue = Field.Army(area, [Ranks(units, 12, random.Next(1, MostTroops))], Ranks(heroes, 40, random.Next(4)));
        var red = Field.Army(new(6, 0), [Ranks(units, 12, random.Next(1, MostTroops))], []);
        foreach (var soldier in red.formation!.Cast<FormationBigCell?>().SelectMany(troop => troop?.cells ?? []))
            soldier.soldierId += soldier.soldierId % 2;
        var level = new Level { redFormation = red.formation };
        if (random.Next(3) == 0)
            level.redHeroCells.Add(new(0, 0, heroes[random.Next(heroes.Length)], random.Next(1, 41), HeroSlot.Behind));

        // About one fight in three is left after at most 1999 steps, perhaps before the first.
        var leaves = random.Next(3) == 0 ? random.Next(2000) : int.MaxValue;
        Field.Prepare(level, blue, (1, 1));
        Field.Start();
        for (var step = 0; !battle.IsOver && step < leaves; step++)
        {
            Field.Step();
            if (battle.Timer > Field.LongestFight) throw new InvalidOperationException($"Fight {seed} does not end.");
            if (step % 30 == 0) CheckNumbers(seed);
        }
        // The winners cheer for a while.
        for (var step = random.Next(200); step > 0; step--) battle.Step();
        // The shares left and the idlers are not measured here, so they are 0.
        var outcome = new Outcome(battle.Result, battle.Timer, 0, 0, 0);
        battle.Exit();
        CheckNothingLeft(seed);
        return outcome;

        int[] Ranks(int[] from, int highest, int count) =>
            [.. Enumerable.Range(0, count).Select(_ => RankIds.Of(from[random.Next(from.Length)], random.Next(1, highest + 1)))];
    }

    static void CheckNumbers(int seed)
    {
        // A squared length takes in all components, so a single NaN or infinity among them shows.
        foreach (var member in Field.World.BlueSides.Concat(Field.World.RedSides))
            if (!float.IsFinite(member.Hp) || !float.IsFinite(member.Body.Position.LengthSquared())
                || !float.IsFinite(member.Body.Rotation.LengthSquared()) || !float.IsFinite(member.AtkPower))
                throw new InvalidOperationException($"Fight {seed}: unit {member.TemplateId} has got lost.");
    }

    static void CheckNothingLeft(int seed)
    {
        // Counts cannot be negative, so the sum is 0 only when each list is empty.
        var world = Field.World;
        if (world.BlueSides.Count + world.RedSides.Count + world.DieSides.Count + world.WorldSides.Count + world.Movers.Count
            + world.AbilityAuras.Count + world.AbilityBullets.Count + world.AbilityBoomerangs.Count
            + world.AbilityThinkers.Count > 0)
            throw new InvalidOperationException($"Fight {seed} leaves something behind.");
    }
}
