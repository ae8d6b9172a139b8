/*
 * Plays whole battles through the real rules and checks how they end, along with the parts that
 * decide them: choice of target, rhythm of blows, damage, summoning, gold and the report. A test
 * makes a BattleField, prepares a level or a list of enemies against an army, and then either lets
 * Fight run to the end or starts the battle and steps it by hand. Units, time and result are read
 * from BattleField.World and Battle.Instance, which are shared, so a field is disposed of before
 * the next is made and the tests do not run side by side.
 */
using System.Numerics;
using OrvBalance;
using OrvEngine;

namespace OrvTests;

[Collection("host")]
public class BattleTests
{
    const int Gravetender = 111110101;

    [Theory]
    [InlineData(1, new[] { Militia })]
    [InlineData(2, new[] { Militia, Ysolde })]
    [InlineData(5, new[] { Militia + 1, Militia + 1, Slinger + 1, Gravetender, Ysolde + 2 })]
    public void A_fight_is_won_in_time_and_repeats_with_its_seed(int stage, int[] army)
    {
        // Two separate fields with the same seed must agree in all four values, the sum of the hit
        // points to the last bit. A random number from anywhere else, or state left by the first
        // fight, would break this.
        var (first, second) = (Play(), Play());
        Assert.Equal(first, second);
        Assert.Equal(BattleResult.Win, first.Result);
        // The first stage has to be won in 7 to 12 seconds, the others in 15 to 60.
        Assert.InRange(first.Seconds, stage == 1 ? 7 : 15, stage == 1 ? 12 : 60);

        (BattleResult Result, float Seconds, int Left, float Hp) Play()
        {
            using var field = new BattleField(seed: 7);
            field.Prepare(stage, BattleField.Army(army));
            var (result, seconds) = BattleField.Fight();
            var left = BattleField.World.BlueSides;
            // The values are worked out before the using declaration disposes of the field.
            return (result, seconds, left.Count, left.Sum(member => member.Hp));
        }
    }

    [Fact]
    public void The_weaker_army_loses()
    {
        using var field = new BattleField();
        field.Prepare(15, BattleField.Army(Militia));
        Assert.Equal(BattleResult.Fail, BattleField.Fight().Result);
        Assert.All(BattleField.World.RedSides, member => Assert.Equal(MemberStateType.Win, member.State));
    }

    // Three enemies, of whom the last is out of reach. The nearest is the weakest, and each later one stronger.
    [Theory]
    [InlineData(SearchStrategy.Nearest, 0)]
    [InlineData(SearchStrategy.NearestIfNoFarestInDistanceCircle, 1)]
    [InlineData(SearchStrategy.HerOrMaxHpSoldier, 2)]
    public void Whom_a_unit_hunts(SearchStrategy strategy, int enemy)
    {
        using var field = new BattleField();
        field.Prepare([Militia], BattleField.Army(Militia));
        var (hunter, enemies) = (BattleField.World.BlueSides[0], BattleField.World.RedSides);
        for (var i = 0; i < enemies.Count; i++)
        {
            // The enemies stand at 0.4, 0.8 and 1.2 times the range, with 0, 1 and 2 extra hit
            // points. So the second is the farthest within reach, and the third has the most hit
            // points although it is too far away.
            enemies[i].Position = hunter.Position + new Vector3(0, 0, hunter.AtkRangeFixed * (0.4f + 0.4f * i));
            enemies[i].IncreaseMaxHp(i);
        }
        // The units were moved by hand, so the helper has to be told before a search is made.
        BattleHelper.Instance.Changed();
        Assert.Same(enemies[enemy], SearchTargetStrategy.SearchTarget(hunter, strategy, excludeCannotSearched: true));
    }

    // Each blow fells its enemy, and is broken off as soon as it has landed.
    [Fact]
    public void Who_turns_to_a_new_enemy_strikes_when_the_next_blow_is_due()
    {
        // Neither losing the target nor breaking off the attack may bring the next blow forward or
        // put it off: it is due one AtkSpeed after the last, within 0.1 seconds.
        using var field = new BattleField();
        field.Prepare([Militia], BattleField.Army(Militia));
        var fighter = BattleField.World.BlueSides[0];
        foreach (var enemy in BattleField.World.RedSides) enemy.Position = fighter.Position + Vector3.UnitZ;
        Field.Start();
        var blows = new List<float>();
        while (blows.Count < 3 && Battle.Instance.Timer < 10)
        {
            Battle.Instance.Step();
            // attackTimes runs ahead of the list by one just after a blow, and that step gives its
            // time.
            if (fighter.attackTimes == blows.Count) continue;
            blows.Add(Battle.Instance.Timer);
            fighter.searchedTarget!.Blew();
            fighter.AbilityManager.InterruptAbility(AbilityInterruptAndImmunity.Stunned);
        }
        Assert.All(blows.Zip(blows[1..]), pair => Assert.Equal(fighter.AtkSpeed, pair.Second - pair.First, 0.1));
    }

    /// <summary>
    /// The rows agree with attack x attack / (attack + defence): 20 x 20 / 32 = 12.5. A negative
    /// attack does 0 and no healing, and 0 against 0 gives 0 where the division would have no
    /// result.
    /// </summary>
    [Theory]
    [InlineData(100, 100, 50)]
    [InlineData(100, 0, 100)]
    [InlineData(20, 12, 12.5)]
    [InlineData(-5, 10, 0)]
    [InlineData(0, 0, 0)]
    public void Defence_softens_a_blow(float attack, float defence, float damage) =>
        Assert.Equal(damage, AbilityDoNormalAttackHandler.GetDamage(attack, defence));

    // Militia of rank 1: 220 hit points, attack 20, defence 12. A bonus doubles what skills do.
    [Theory]
    [InlineData(""" "damage":{"inputValue":50}""", 50)]
    [InlineData(""" "damageBaseMaxHpPercent":{"inputValue":0.1},"damageBaseCurrentHpPercent":{"inputValue":0.5}""", 22)]
    [InlineData(""" "damageBaseCurrentHpPercent":{"inputValue":0.5}""", 110)]
    [InlineData(""" "casterAttribute":"Atk","casterAttributePercent":{"inputValue":1.5}""", 30)]
    [InlineData(""" "casterAttributePercent":{"inputValue":1.5}""", 0)]
    [InlineData(""" "totalDamage":true,"damage":{"inputValue":90},"damageBaseMaxHpPercent":{"inputValue":0.1}""", 30)]
    [InlineData(""" "damage":{"inputValue":900}""", 220)]
    public void A_skill_hurts_by_all_that_it_names(string amount, float each)
    {
        using var field = new BattleField();
        field.Prepare(1, BattleField.Army(Militia));
        // The copy keeps the enemies in view even if death takes them off the list.
        var enemies = BattleField.World.RedSides.ToArray();
        // Takes away the strength that the level gives its enemies, so that each has the plain 220
        // hit points.
        foreach (var enemy in enemies) enemy.SetScaleFromFormationCell(new());
        var caster = BattleField.World.BlueSides[0];
        caster.SkillDamageExtraScale = 2;
        var ability = AbilityConfig.Parse($$"""
            {"id": 1, "eventOperateList": [{"eventType": 1, "operates": [{"abilityDo": "Damage", "useNewTarget": true,
                "targetDefine": {"centerUnits": {"needRegion": true, "units": {"regionType": "Total"} } },
                "damageParam": { {{amount}} } }]}]}
            """);
        new AbilityImp(ability, caster, 1, BattleType.PVE).HandleEvents(AbilityEventType.OnCastStart, null);
        Assert.All(enemies, enemy => Assert.Equal(MathF.Max(220 - 2 * each, 0), enemy.Hp, 0.01));
    }

    [Fact]
    public void An_enemy_and_whom_it_calls_are_as_strong_as_the_level_says()
    {
        const int Bonewalker = 1190102;
        using var field = new BattleField();
        field.Prepare([Militia], BattleField.Army(Militia));
        var (usual, strong) = (BattleField.World.RedSides[0], BattleField.World.RedSides[1]);
        // Three different factors, so that one applied to the wrong value would show.
        strong.SetScaleFromFormationCell(new() { atkScale = 2, hpScale = 3, defScale = 4 });
        Battle.Instance.Start();
        Battle.Instance.Summon(usual, Bonewalker, usual.Position);
        Battle.Instance.Summon(strong, Bonewalker, strong.Position);
        // The summoned come in the order of the calls, so the first was called by the usual enemy
        // and the second by the strong one.
        Member[] called = [.. BattleField.World.RedSides.Where(member => member.IsSummoned)];
        Assert.All([(usual, strong), (called[0], called[1])], pair => Assert.Equal(
            (2 * pair.Item1.AtkPower, 3 * pair.Item1.MaxHp, 4 * pair.Item1.Def),
            (pair.Item2.AtkPower, pair.Item2.MaxHp, pair.Item2.Def)));
    }

    /// <summary>
    /// When both sides fall in the same step, the player wins, and each enemy still brings its 14
    /// coins.
    /// </summary>
    [Fact]
    public void Who_fells_the_last_enemy_with_his_last_breath_has_won_and_is_paid()
    {
        using var field = new BattleField();
        field.Prepare([Militia], BattleField.Army(Militia));
        Field.Start();
        Battle.Instance.Gold = new(1.2f, 2);
        // Counted while the enemies are alive, since their death may shorten the list.
        var coins = 14 * BattleField.World.RedSides.Count;
        // ToArray makes a copy to walk through, as the sides may change while units are killed.
        foreach (var member in BattleField.World.BlueSides.Concat(BattleField.World.RedSides).ToArray()) member.Blew();
        Battle.Instance.Step();
        Assert.Equal((BattleResult.Win, coins), (Battle.Instance.Result, BattleStatisticsSystem.Instance.GoldCount));
    }

    /// <summary>
    /// Each text must be turned down by Level.Parse itself. Throws wants exactly
    /// InvalidDataException, so even a text that is not JSON may not surface as an error of the
    /// JSON reader.
    /// </summary>
    [Theory]
    [InlineData("{", "")]
    [InlineData("{}", "Nobody")]
    [InlineData("{\"redString\":[[\"0*1110702,1,4|\"]],\"redHeroCells\":[{\"heroId\":2999901}]}", "2999901")]
    [InlineData("{\"redString\":[[\"0*1110702,99,4|\"]]}", "rank 99")]
    [InlineData("{\"redString\":[[\"1110702,1,4|\"]]}", "no troop")]
    [InlineData("{\"redString\":[[\"0*1110702|\"]]}", "no soldier")]
    [InlineData("{\"redString\":[[\"7*1110702,1,4|\"]]}", "style 7")]
    [InlineData("{\"redString\":[[\"0*1110702,1,4,1,NaN|\"]]}", "strength")]
    [InlineData("{\"redString\":[[\"0*1110702,1,4|\"]],\"redHeroCells\":[{\"heroId\":2110101,\"slot\":4}]}", "place 4")]
    [InlineData("{\"redString\":[null]}", "null")]
    [InlineData("{\"redHeroCells\":[null]}", "null")]
    public void A_broken_level_says_what_is_wrong(string text, string problem)
    {
        using var field = new BattleField();
        Assert.Contains(problem, Assert.Throws<InvalidDataException>(() => Level.Parse(text)).Message);
    }

    /// <summary>
    /// The level does not exist. The command must neither change the state nor leave the fighting
    /// mark set, which could stand in the way of a later battle, and it has to tell the player in a
    /// message.
    /// </summary>
    [Fact]
    public void A_battle_without_a_level_leaves_the_player_where_they_are()
    {
        using var stage = new FormStage();
        ApplicationFacade.Instance.State = GlobalState.Other;
        ApplicationFacade.Instance.SendNotification(Commands.LOAD_BATTLE, new LoadBattleInfo(11019999, BattleType.PVE));
        stage.Frame();
        Assert.Equal(GlobalState.Other, ApplicationFacade.Instance.State);
        Assert.False(LoadBattleSceneCommand.fighting);
        Assert.NotNull(Scenes.Find<UITopMessagePopup>());
    }

    [Fact]
    public void The_report_knows_who_has_done_what()
    {
        const int Soldier = Militia + 3, Healer = Gravetender + 1, Hero = Ysolde + 4;
        using var field = new BattleField(seed: 4);
        field.Prepare(5, BattleField.Army(Soldier, Soldier, Healer, Hero));
        // Number and hit points are taken before the fight, because the list of enemies changes
        // during it.
        var (enemies, enemyHp) = (BattleField.World.RedSides.Count, BattleField.World.RedSides.Sum(member => member.Hp));
        Assert.Equal(BattleResult.Win, BattleField.Fight().Result);
        var log = BattleLogSystem.Instance;
        Assert.Equal(enemies, log.blueKill.Count);
        // The log is kept by unit id, so both troops of this soldier share one entry, with ten men
        // in all.
        Assert.Equal(10, log.BlueLogList[Soldier].troopNum);
        // All enemies fell, so at least their hit points were dealt; healing or the last blows may
        // make it more.
        Assert.True(log.BlueLogList.Values.Sum(unit => BattleReport.Exact(BattleLogAttribute.Damage, unit)) >= enemyHp);
        Assert.All(log.BlueLogList.Values, unit => Assert.True(unit is { attackCount: > 0, liveDuration: > 0 }));
        Assert.True(BattleReport.Exact(BattleLogAttribute.Heal, log.BlueLogList[Healer]) > 0);
        // Whatever one unit gives another of the same side receives, so both sums must agree.
        Assert.Equal(log.BlueLogList.Values.Sum(unit => unit.healedHp), log.BlueLogList.Values.Sum(unit => unit.healHp), 0.1);
        Assert.True(log.BlueLogList[Hero].damage > 0);
        Assert.Contains(log.RedLogList.Values, unit => unit.attackedCount > 0);
        Assert.All(log.RedLogList.Values, unit => Assert.Equal(0, unit.healedHp));
    }

    // The weariness of long fights comes from nobody, whom thorns cannot hurt; so no fight lasts for ever. Nor do reinforcements
    // win it by coming until then.
    [Fact]
    public void Nothing_ends_what_belongs_to_the_whole_battle()
    {
        using var field = new BattleField();
        field.Prepare(1, BattleField.Army(Militia));
        Field.Start();
        // LongestFight bounds the loop in case the battle does not end by itself.
        for (var step = 0; !Battle.Instance.IsOver && Battle.Instance.Timer < Field.LongestFight; step++)
        {
            if (step % 60 == 0) Battle.Instance.Reinforce(GameConstant.FIRST_SOLDIER_ID, 1, Vector3.Zero);
            // Set before each step, so that those who have just arrived stand still too. With
            // nobody striking, the weariness alone can end the fight.
            foreach (var member in BattleField.World.BlueSides.Concat(BattleField.World.RedSides)) member.DonotRunUpdate = true;
            // A huge rebound must not remove the units that belong to neither side, or the
            // weariness would end with them.
            foreach (var nobody in BattleField.World.WorldSides)
                nobody.DelHp(1_000_000, BattleField.World.RedSides[0], HpAttribute.Rebound, DamageType.Skill);
            Battle.Instance.Step();
        }
        Assert.Equal(BattleResult.Fail, Battle.Instance.Result);
    }

    /// <summary>
    /// Sixty random fights share one field, so something left by one would meet the next. The seed
    /// is the loop number, and a fight that fails can be played again by it.
    /// </summary>
    [Fact]
    public void Whatever_fights_whoever_it_ends_and_leaves_nothing_behind()
    {
        using var field = new BattleField();
        for (var seed = 0; seed < 60; seed++) RandomFights.Play(seed);
    }
}
