using OrvEngine;
using OrvTable;

namespace OrvTests;

// Every ability there is, cast in a small fight.
[Collection("host")]
public class AbilityCastTests
{
    const int Militia2 = 111070102, Slinger2 = 111080102, Gravetender = 111110101, Axeman = 111150102, Ysolde5 = 211010105;
    const float Longest = 90;

    // Nobody without eyes can tell whether they do anything.
    static readonly int[] sOnlySeen = [93011];

    [Fact]
    public void Every_ability_changes_the_fight()
    {
        var files = Directory.GetFiles(Path.Combine(PackedContent.Repository, "content/abilities"));
        var idle = files.Select(file => int.Parse(Path.GetFileNameWithoutExtension(file))).Except(sOnlySeen).Order()
            .Where(ability => Course(ability, without: true).SequenceEqual(Course(ability, without: false)))
            .ToArray();
        Assert.True(idle.Length == 0, $"These did nothing: {string.Join(", ", idle)}.");
    }

    // A plain attack may be due in the very moment in which a skill begins.
    [Fact]
    public void No_attack_takes_the_place_of_a_skill()
    {
        using var field = new BattleField();
        foreach (var hero in TableManager.GetSoldiers().Values.Where(row => row.SoldiersType == (int)SoldierType.Hero))
        {
            field.Prepare(1, BattleField.Army(hero.Id * 100 + 1));
            var member = BattleField.World.BlueSides[0];
            ((ManualAbilityImp)member.AbilityManager.GetAbilityImp(AbilityBehavior.HeroSkill)!).Lanuch();
            for (var i = 0; i < 3; i++) Battle.Instance.Step();
            var hasClip = member.Animation.IsPlaying("skill_1");
            member.NormalAttack();
            for (var i = 0; i < 10; i++) Battle.Instance.Step();
            Assert.True(!hasClip || member.Animation.IsPlaying("skill_1"), $"{hero.Id} strikes instead.");
        }
    }

    // What can be seen of a fight each half second. A sound takes its chance from the fight, and so shows too.
    static List<(double Hp, double Place, GoldParam Gold, int Chance)> Course(int ability, bool without)
    {
        using var field = new BattleField(seed: 3);
        ConfigParam.Instance.campSwitch = false;
        var unit = TableManager.GetSoldiers().Values.FirstOrDefault(row => row.SkillId.Contains($"{ability}"));
        Prepare(field, unit);
        var (battle, world) = (Battle.Instance, BattleField.World);
        Member[] all = [.. world.BlueSides, .. world.RedSides];
        if (unit == null) world.BlueSides[0].AbilityManager.LoadSkill(ability);
        if (without)
            foreach (var member in all) member.AbilityManager.GetAbilityImpByTemplateId(ability)?.Stop();
        // What belongs to no unit belongs to every battle, and has time.
        if (unit != null) battle.Start();
        EventManager.Publish(new GameEvents.BattleStart(1));
        EventManager.Publish(new AbilityEvents.TriggerBattleStart());
        foreach (var member in all)
        {
            EventManager.Publish(new AbilityEvents.TriggerCasterBorned(member.Id));
            EventManager.Publish(new AbilityEvents.TriggerUiShow(member.Id));
        }
        // Later, weariness would have felled whoever is to hear of it.
        if (unit == null) EventManager.Publish(new GameEvents.BattleWin());
        var course = new List<(double, double, GoldParam, int)>();
        for (var step = 0; !battle.IsOver && battle.Timer < Longest; step++) Step(step);
        for (var step = 0; step < 5; step++) Step(0);
        return course;

        void Step(int step)
        {
            battle.Step();
            if (step % 30 == 0)
                course.Add((all.Sum(member => (double)member.Hp), all.Sum(member => (double)member.Position.Z), battle.Gold,
                    GameHost.Current.Random.Next()));
        }
    }

    static void Prepare(BattleField field, Tab_Soldiers? unit)
    {
        int[] own = [Militia2, Slinger2, Axeman, Gravetender], others = [Axeman, Militia2, Slinger2, Gravetender];
        if (unit is { SoldiersType: (int)SoldierType.Boss })
            (own, others) = ([.. own.Select(rank => rank + 2), Ysolde5], [unit.Id * 100 + 1]);
        else if (unit != null) own = [unit.Id * 100 + 2, .. own];
        field.Prepare(others, BattleField.Army(own));
    }
}
