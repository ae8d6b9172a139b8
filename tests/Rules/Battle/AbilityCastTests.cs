using System.Text.Json.Nodes;
using OrvEngine;
using OrvTable;

namespace OrvTests;

// Every ability there is, cast in a small fight.
[Collection("host")]
public class AbilityCastTests
{
    const int Militia2 = 111070102, Slinger2 = 111080102, Gravetender = 111110101, Axeman = 111150102, Ysolde5 = 211010105;
    const int HeroStage = 30;
    const float Longest = 90;

    // Nobody without eyes can tell whether the first one does anything.
    static readonly int[] sOnlySeen = [93011], sOnlyHeard = [90001, 99011];

    // All other steps are seen or heard, or lead to these.
    static readonly string[] sActing =
    [
        "ActiveAbility", "ApplyModifier", "AttractionNear", "BeatFly", "BeatOff", "Blew", "Blink", "Damage", "FlyBlink", "Gold",
        "Heal", "NormalAttack", "Rebound", "ReduceCd", "SealedAbility", "SpawnOther",
    ];

    // Some abilities wait for a long fight, others for a hard one.
    static readonly (int Health, int EnemyRanks)[] sFights = [(1, 0), (3, 0), (1, 1)];

    [Fact]
    public void Every_ability_changes_the_fight()
    {
        var files = Directory.GetFiles(Path.Combine(PackedContent.Repository, "content/abilities"));
        var idle = files.Select(file => int.Parse(Path.GetFileNameWithoutExtension(file))).Except(sOnlySeen).Order()
            .Where(ability => Array.TrueForAll(sFights,
                fight => Course(ability, fight, acts: false).SequenceEqual(Course(ability, fight, acts: true))))
            .ToArray();
        Assert.True(idle.Length == 0, $"These did nothing: {string.Join(", ", idle)}.");
    }

    // The enemy's hero needs nobody's tap.
    [Fact]
    public void A_hero_of_the_enemy_uses_its_skill_after_its_first_wait()
    {
        using var field = new BattleField();
        field.Prepare(HeroStage, BattleField.Army(Militia2));
        var hero = Battle.Instance.RedHeroes[0];
        var skill = hero.AbilityManager.GetAbilityImp(AbilityBehavior.HeroSkill)!;
        hero.SetNoDamaged(true, null);
        foreach (var member in BattleField.World.BlueSides) member.IncreaseMaxHp(1_000_000);
        Battle.Instance.Start();
        EventManager.Publish(new GameEvents.BattleStart(1));
        while (skill.CheckDone() && Battle.Instance.Timer < 30) Battle.Instance.Step();
        Assert.Equal(new SkillConfig(skill.TempalteId, hero.Type).FirstCoolTime, Battle.Instance.Timer, 0.2);
    }

    [Fact]
    public void No_burden_lasts_for_ever() =>
        Assert.All(Directory.GetFiles(Path.Combine(PackedContent.Repository, "content/abilities")), file =>
            Assert.DoesNotContain(AbilityConfig.Parse(File.ReadAllText(file)).modifierList,
                modifier => modifier is { isDeBuff: true, duration.inputValue: < 0 }));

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

    // What can be seen of a fight each half second. A sound takes its chance from the fight, and so shows too; thus an ability
    // that does more is compared with itself without that, and not with none.
    static List<(double Hp, double Place, GoldParam Gold, int Chance)> Course(int ability, (int Health, int EnemyRanks) fight,
        bool acts)
    {
        using var field = new BattleField(seed: 3);
        ConfigParam.Instance.campSwitch = false;
        var unit = TableManager.GetSoldiers().Values.FirstOrDefault(row => row.SkillId.Contains($"{ability}"));
        Prepare(field, unit, fight.EnemyRanks);
        var (battle, world) = (Battle.Instance, BattleField.World);
        Member[] all = [.. world.BlueSides, .. world.RedSides];
        if (unit == null) world.BlueSides[0].AbilityManager.LoadSkill(ability);
        if (!acts) TakeOutActing(ability, all);
        foreach (var member in all) member.IncreaseMaxHp((int)member.MaxHp * (fight.Health - 1));
        // While the player still waits, some prepare themselves.
        for (var step = 0; step < 5; step++) battle.Step();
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

    static void TakeOutActing(int ability, Member[] all)
    {
        var file = Path.Combine(PackedContent.Repository, $"content/abilities/{ability}.json");
        var steps = JsonNode.Parse(File.ReadAllText(file))!;
        TakeOut(steps);
        var known = all.Select(member => member.AbilityManager.GetAbilityImpByTemplateId(ability)).First(found => found != null)!;
        known.Config.eventOperateList = AbilityConfig.Parse(steps.ToJsonString()).eventOperateList;
        // The next fight reads the file anew.
        AbilityManager.ForgetConfigs();

        void TakeOut(JsonNode? node)
        {
            if (node is JsonArray list) list.RemoveAll(Acts);
            foreach (var part in node is JsonObject parts ? parts.Select(pair => pair.Value) : node as JsonArray ?? [])
                TakeOut(part);
        }

        bool Acts(JsonNode? step) => step is JsonObject && step["abilityDo"] is { } kind
            && (sOnlyHeard.Contains(ability) || sActing.Contains($"{kind}"));
    }

    static void Prepare(BattleField field, Tab_Soldiers? unit, int enemyRanks)
    {
        int[] own = [Militia2, Slinger2, Axeman, Gravetender], others = [Axeman, Militia2, Slinger2, Gravetender];
        if (unit is { SoldiersType: (int)SoldierType.Boss })
            (own, others) = ([.. own.Select(rank => rank + 2), Ysolde5], [unit.Id * 100 + 1]);
        else if (unit != null) (own, others) = ([unit.Id * 100 + 2, .. own], [.. others.Select(rank => rank + enemyRanks)]);
        field.Prepare(others, BattleField.Army(own));
    }
}
