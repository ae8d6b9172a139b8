/*
 * Runs single abilities and modifiers against a prepared battle, without playing a whole fight
 * except once. The constructor sets a militiaman of the blue side, mOwner, against a slinger of
 * the red side, mEnemy, and xunit builds this anew for each row of a theory. A test writes its
 * modifier or ability as a piece of JSON, Parse completes it, Give puts it on a unit, Pass lets
 * time go by, and the hit points or state are then compared. Battle.Instance and BattleField.World
 * are shared by the whole process, so the class sits in the "host" collection, whose tests do not
 * run beside one another.
 */
using System.Numerics;
using System.Text.Json;
using OrvEngine;

namespace OrvTests;

// A militiaman of rank 1: 220 hit points, attack 20, defence 12, speed 6, an attack every 1.2 seconds.
[Collection("host")]
public sealed class AbilityTests : IDisposable
{
    /// <summary>
    /// Asks for a new target and leaves its definition empty, which comes out as the caster: Hurt
    /// takes its hit point from mOwner this way. The blank after the opening quotes is needed,
    /// since a raw string would count a quote right behind them as part of its delimiter.
    /// </summary>
    const string Self = """ "useNewTarget":true,"targetDefine":{} """;

    readonly BattleField mField = new();
    readonly Member mOwner, mEnemy;

    /// <summary>
    /// The field has to be prepared before the sides are read, because the two units are taken from
    /// the lists that Prepare fills.
    /// </summary>
    public AbilityTests()
    {
        mField.Prepare([Slinger], BattleField.Army(Militia));
        (mOwner, mEnemy) = (BattleField.World.BlueSides[0], BattleField.World.RedSides[0]);
    }

    public void Dispose() => mField.Dispose();

    /// <summary>
    /// Each row changes one value of the owner and names the number it must reach. Speed 6 less 50
    /// % is 3, but 6 less 10 stops at 0.1 and does not turn negative; defence 12 less 15 stops at
    /// 0. Attack speed is a time between attacks, so a bonus of 50 % shortens 1.2 to 0.6 seconds.
    /// Damage and healing scales start from 1.
    /// </summary>
    [Theory]
    [InlineData(""" "property":"Modify_MoveSpeed","addPercentage":{"inputValue":-0.5} """, 3)]
    [InlineData(""" "property":"Modify_MoveSpeed","addValue":{"inputValue":-10} """, 0.1)]
    [InlineData(""" "property":"Modify_AttackSpeed","addPercentage":{"inputValue":0.5} """, 0.6)]
    [InlineData(""" "property":"Modify_BaseAttackPower","addPercentage":{"inputValue":0.5} """, 30)]
    [InlineData(""" "property":"Modify_Def","addValue":{"inputValue":3} """, 15)]
    [InlineData(""" "property":"Modify_Def","addValue":{"inputValue":-15} """, 0)]
    [InlineData(""" "property":"Modify_HpMaxValue","addPercentage":{"inputValue":0.1} """, 242)]
    [InlineData(""" "property":"Modify_HpHealScaled","addPercentage":{"inputValue":-0.3} """, 0.7)]
    [InlineData(""" "property":"AddDamageModifier","damageType":"Normal","addPercentage":{"inputValue":0.2} """, 1.2)]
    [InlineData(""" "property":"AddDamagedModifier","damagedType":"Skill","addPercentage":{"inputValue":0.2} """, 1.2)]
    public void A_modifier_gives_back_what_it_took(string change, float changed)
    {
        var before = Values();
        Give(mOwner, $$"""{"name":"a","duration":{"inputValue":1},{{change}} }""");
        var after = Values();
        // Single also fails when a second value has moved, so a modifier may touch nothing but its
        // own property.
        Assert.Equal(changed, Assert.Single(after.Where((value, i) => value != before[i])), 0.001f);
        // The modifier lasts one second. Even the values that were held at a limit, such as
        // defence at 0, must return to exactly where they began.
        Pass(1.1f);
        Assert.Equal(before, Values(), (a, b) => MathF.Abs(a - b) < 0.001f);

        // Both readings are compared by index, so the order here does not matter but must be the
        // same each time.
        float[] Values() =>
        [
            mOwner.MoveSpeed, mOwner.AtkSpeed, mOwner.AtkPower, mOwner.Def, mOwner.MaxHp, mOwner.HpHealScale, mOwner.HpHealScaled,
            mOwner.NormalDamageExtraScale, mOwner.SkillDamageExtraScale, mOwner.NormalDamagedExtraScale,
            mOwner.SkillDamagedExtraScale,
        ];
    }

    /// <summary>
    /// Each of the three modifiers removes itself while the event is still being handed round. If
    /// the removal shifted the list under the loop, the next one would be passed over and stay. No
    /// time passes, so the event alone can take them off.
    /// </summary>
    [Fact]
    public void A_modifier_that_takes_itself_off_keeps_no_other_from_the_event()
    {
        foreach (var name in (string[])["a", "b", "c"])
            Give(mOwner, $$$"""
                {"name":"{{{name}}}","duration":{"inputValue":-1},"eventDo":[{"eventType":"OnDeath","operates":[
                {"abilityDo":"RemoveModifer",{{{Self}}},"removeModifierParam":{"modifierName":"{{{name}}}"} }]}]}
                """);
        mOwner.TellModifiers(ModifierEventType.OnDeath);
        Assert.Equal(0, mOwner.GetModifierCount("a") + mOwner.GetModifierCount("b") + mOwner.GetModifierCount("c"));
    }

    /// <summary>
    /// Blew kills at once, and Dead is final: a later change of state must be ignored.
    /// </summary>
    [Fact]
    public void The_dead_do_nothing_more()
    {
        mEnemy.Blew();
        mEnemy.ChangeState(MemberStateType.Skill);
        Assert.Equal(MemberStateType.Dead, mEnemy.State);
    }

    /// <summary>
    /// The blow is tied to a point of the clip. At 1.2 seconds an attack that point is not reached
    /// within a quarter of a second; with 0.6 seconds taken off, the clip runs fast enough to reach
    /// it. The speed changes after Play, so a clip that is already running has to take it up.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(-0.6, true)]
    public void A_blow_under_way_takes_up_a_new_speed(float seconds, bool landed)
    {
        var struck = false;
        mOwner.Animation.Play("attack");
        mOwner.Animation.SetProcess("attack", 12, () => struck = true);
        mOwner.AddAtkSpeed(seconds);
        mOwner.Animation.Advance(0.25f);
        Assert.Equal(landed, struck);
    }

    /// <summary>
    /// The clip is named before Begin, and it must be the one that plays once the unit is on its
    /// way, in place of "run".
    /// </summary>
    [Fact]
    public void A_unit_walks_with_the_clip_that_it_was_given()
    {
        mOwner.AnimationRun = "skill_2";
        mOwner.Begin();
        for (var i = 0; i < 3; i++) mOwner.Update(Battle.StepSeconds);
        Assert.True(mOwner.Animation.IsPlaying("skill_2"));
    }

    /// <summary>
    /// The middle action has no clip to play, so it ends in the first update, and its callback
    /// deletes the action in front of it while the manager is walking its list. The indexes shift
    /// by one there, yet the last action must still be started and the callback must not run again.
    /// Of three actions only the last is left, as its delay of 9 outlasts the update of 1.
    /// </summary>
    [Fact]
    public void An_action_that_deletes_an_earlier_one_finishes_once_and_skips_nobody()
    {
        var (actions, earlier, later, finished) = (new ActionManager(), new DelayAction(9), new DelayAction(9), 0);
        actions.PushAction(earlier);
        actions.PushAction(new PlayAnimationAction(mOwner, "missing")
        {
            mFinishedCallback = () =>
            {
                finished++;
                actions.DeleteAction(earlier);
            },
        });
        actions.PushAction(later);
        actions.Update(1);
        Assert.Equal((1, 1, true), (finished, actions.Count, later.Started));
    }

    // The slinger, who stands far off, strikes three times.
    [Theory]
    [InlineData(""" "property":"AddProtectedShieldHp","addValue":{"inputValue":50} """, 30, 180)]
    [InlineData(""" "property":"No_Damage" """, 900, 220)]
    [InlineData(""" "property":"No_Damage","damageSourceParam":{"attackType":"LongRange"} """, 900, 220)]
    [InlineData(""" "property":"No_Damage","damageSourceParam":{"attackType":"Melee"} """, 50, 70)]
    [InlineData(""" "property":"No_Damage","damageSourceParam":{"damageType":"Skill"} """, 50, 70)]
    [InlineData(""" "property":"NO_MeleeDamage" """, 50, 70)]
    [InlineData(""" "property":"OneHpNotDie" """, 900, 1)]
    [InlineData(""" "property":"SecondLife","addPercentage":{"inputValue":0.5},"addValue":{"inputValue":100} """, 100, 210)]
    [InlineData(""" "stateOperates":[{"state":"Invulneralble","operate":"Enable"}] """, 900, 220)]
    public void A_unit_is_protected(string protection, float blow, float left)
    {
        // The blows go in through DelHp, where defence takes nothing off. A shield of 50 against 3
        // x 30 lets 40 through, which leaves 180. Protection from melee or skill damage does not
        // match the slinger's normal blows, so 3 x 50 leaves 70. With a second life the blows
        // leave 120, then 20, and the third, which would kill, brings the unit back with 0.5 x 220
        // + 100 = 210.
        Give(mOwner, $$"""{"name":"a","duration":{"inputValue":-1},{{protection}} }""");
        for (var i = 0; i < 3; i++) mOwner.DelHp(blow, mEnemy, HpAttribute.Normal, DamageType.Normal);
        Assert.Equal(left, mOwner.Hp, 0.01);
    }

    /// <summary>
    /// The kind decides what a repeated name does. NoMultiple keeps the first and its end, Multiple
    /// puts each beside the others without regard to the limit of 3, Refresh keeps one and starts
    /// its time again, and Overlay piles up to 3 layers and renews them together. The last number
    /// is how long the count holds after the fourth is given.
    /// </summary>
    [Theory]
    [InlineData("NoMultiple", 1, 0.5)]
    [InlineData("Multiple", 4, 0.5)]
    [InlineData("Refresh", 1, 1)]
    [InlineData("Overlay", 3, 1)]
    public void Modifiers_of_one_name(string kind, int count, float lasts)
    {
        var modifier = $$"""{"name":"a","attribute":"{{kind}}","maxLayers":{"inputValue":3},"duration":{"inputValue":1} }""";
        for (var i = 0; i < 3; i++) Give(mOwner, modifier);
        Pass(0.5f);
        Give(mOwner, modifier);
        Assert.Equal(count, mOwner.GetModifierCount("a"));
        // The count is looked at a tenth of a second before and after the expected end.
        Pass(lasts - 0.1f);
        Assert.Equal(count, mOwner.GetModifierCount("a"));
        Pass(0.2f);
        // Of the Multiple ones the first three end together, half a second before the fourth,
        // which is still there.
        Assert.Equal(kind == "Multiple" ? 1 : 0, mOwner.GetModifierCount("a"));
    }

    /// <summary>
    /// Two stuns of one second each add up to two: the unit is still held at 1.9 seconds and free
    /// at 2.1. The state Tyrants then lifts a stun that is under way and, as long as it lasts,
    /// keeps a new one from taking hold.
    /// </summary>
    [Fact]
    public void A_stun_holds_until_something_stronger_frees()
    {
        const string Stun = """
            {"name":"stun","attribute":"Multiple","duration":{"inputValue":1},
                "stateOperates":[{"state":"Stunned","operate":"Enable"}]}
            """;
        Give(mOwner, Stun);
        Give(mOwner, Stun);
        Pass(1.9f);
        Assert.True(mOwner is { DonotRunUpdate: true, AbilitySilented: true });
        Pass(0.2f);
        Assert.False(mOwner.DonotRunUpdate);

        Give(mOwner, Stun);
        Give(mOwner, """{"name":"free","duration":{"inputValue":1},"stateOperates":[{"state":"Tyrants","operate":"Enable"}] }""");
        Assert.False(mOwner.DonotRunUpdate);
        Give(mOwner, Stun);
        Assert.False(mOwner.DonotRunUpdate);
    }

    /// <summary>
    /// Being held in place and being unable to cast are separate: Imprison stops the walk alone,
    /// Stunned stops both. The cast shows in the hit points, because the ability hurts its own
    /// caster.
    /// </summary>
    [Theory]
    [InlineData("Imprison", false, true)]
    [InlineData("Stunned", false, false)]
    public void A_state_keeps_a_unit_from_walking_and_casting(string state, bool walks, bool casts)
    {
        // The ability has to exist before the start of the battle is published, or it would not
        // hear of it.
        using var started = new Started(mOwner, Parse($$"""
            "triggerList":[{"triggerType":"BattleStart"}],
            "eventOperateList":[{"eventType":"OnCastStart","operates":[{{Hurt}}]}]
            """));
        Give(mOwner, $$"""
            {"name":"a","duration":{"inputValue":9},"stateOperates":[{"state":"{{state}}","operate":"Enable"}] }
            """);
        Battle.Instance.Start();
        EventManager.Publish(new AbilityEvents.TriggerBattleStart());
        var place = mOwner.Position;
        Pass(0.5f);
        started.Ability.Update(Battle.StepSeconds);
        // At speed 6 a free unit would cover far more than 0.5 in half a second, so a small push
        // does not count as walking.
        Assert.Equal((walks, casts), (Vector3.Distance(place, mOwner.Position) > 0.5f, mOwner.Hp < mOwner.MaxHp));
    }

    /// <summary>
    /// It bites after 1, 2 and 3 seconds and ends at 3.5, before a fourth bite, so 220 becomes 217.
    /// Waiting for 6 seconds shows that nothing comes later.
    /// </summary>
    [Fact]
    public void A_poison_bites_until_it_ends()
    {
        Give(mOwner, $$"""
            {"name":"a","duration":{"inputValue":3.5},"thinkInterval":{"inputValue":1},
                "eventDo":[{"eventType":"OnIntervalThink","operates":[{{Hurt}}]}] }
            """);
        Pass(6);
        Assert.Equal(217, mOwner.Hp);
    }

    /// <summary>
    /// The stun begins in the middle of the march. After 0.3 seconds it still holds, after 0.6 it
    /// is over, and then both the state and the clip must be those of a running unit, without
    /// another call of Begin.
    /// </summary>
    [Fact]
    public void Who_is_stunned_on_the_march_runs_on_afterwards()
    {
        mOwner.Begin();
        Pass(0.5f);
        Give(mOwner, """{"name":"a","duration":{"inputValue":0.5},"stateOperates":[{"state":"Stunned","operate":"Enable"}] }""");
        Pass(0.3f);
        Assert.True(mOwner.DonotRunUpdate);
        Pass(0.3f);
        Assert.Equal((MemberStateType.Move, true), (mOwner.State, mOwner.Animation.IsPlaying("run")));
    }

    /// <summary>
    /// Each digit is one event, and 1 means that the modifier answered it. With initTimes 2 and
    /// times 5 the first two are let pass, the third is answered, and then the fifth after it,
    /// which is the eighth. With times 2 alone it is every second one. An entry without a count
    /// answers each event of its own type and none of another.
    /// </summary>
    [Theory]
    [InlineData(""" "eventType":"OnAttack","attackParam":{"initTimes":2,"times":5} """, ModifierEventType.OnAttack, "0010000100")]
    [InlineData(""" "eventType":"OnNormalAttackedTimes","attackedParam":{"times":2} """, ModifierEventType.OnNormalAttackedTimes,
        "0101010101")]
    [InlineData(""" "eventType":"OnAttack" """, ModifierEventType.OnAttack, "1111111111")]
    [InlineData(""" "eventType":"OnAttack" """, ModifierEventType.OnDamage, "0000000000")]
    public void A_modifier_answers(string entry, ModifierEventType happens, string answers)
    {
        Give(mOwner, $$"""{"name":"a","duration":{"inputValue":-1},"eventDo":[{ {{entry}},"operates":[{{Hurt}}]}] }""");
        foreach (var answer in answers)
        {
            // Read again before each event, so that an answer is seen by itself and not mixed with
            // earlier ones.
            var before = mOwner.Hp;
            mOwner.TellModifiers(happens);
            Assert.Equal(answer == '1', mOwner.Hp < before);
        }
    }

    // From 60 % of its hit points.
    [Theory]
    [InlineData(0.2, true)]
    [InlineData(0.1, true)]
    [InlineData(0.05, false)]
    public void A_modifier_answers_when_half_the_health_is_gone(float blow, bool answers)
    {
        // The first blow falls before the modifier is given, so that it cannot set it off.
        mOwner.DelHp(mOwner.MaxHp * 0.4f, mEnemy, HpAttribute.Normal, DamageType.All);
        Give(mOwner, $$"""
            {"name":"a","duration":{"inputValue":-1},"eventDo":[{"eventType":"OnOwnerHpLessThan",
                "ownerHpLessThanParam":{"hpLessThan":{"inputValue":0.5001} },"operates":[{{Hurt}}]}] }
            """);
        mOwner.DelHp(mOwner.MaxHp * blow, mEnemy, HpAttribute.Normal, DamageType.All);
        // An answer costs one hit point more. Blows of 20 % and 10 % leave 40 % and 50 %, both
        // below 0.5001, so 87 and 109 remain; 5 % leaves 55 % and no answer, so 121. The answer is
        // itself damage below the limit, and must not call forth another.
        Assert.Equal(mOwner.MaxHp * (0.6f - blow) - (answers ? 1 : 0), mOwner.Hp, 0.01);
    }

    // The slinger strikes from afar.
    [Theory]
    [InlineData("All", 20)]
    [InlineData("LongRange", 20)]
    [InlineData("Melee", 0)]
    public void Thorns_answer_a_blow_once(string against, float damage)
    {
        var thorns = $$"""
            {"name":"a","duration":{"inputValue":-1},"eventDo":[{"eventType":"OnDamaged","operates":[
                {"abilityDo":"Rebound","useNewTarget":true,"targetDefine":{"centerUnits":{"center":"Attacker"} },
                    "reboundParam":{"attackDistance":"{{against}}","scaleParam":{"inputValue":0.5} } }]}] }
            """;
        // Both sides wear the thorns. If thrown back damage could be thrown back again, the owner
        // would fall below 180.
        Give(mOwner, thorns);
        Give(mEnemy, thorns);
        var health = mEnemy.Hp;
        // The blow of 40 leaves 180, and half of it, 20, goes back when the thorns are meant for
        // ranged attacks or for all. Thorns against melee do not match the slinger.
        mOwner.DelHp(40, mEnemy, HpAttribute.Normal, DamageType.Normal);
        Assert.Equal((180, health - damage), (mOwner.Hp, mEnemy.Hp));
    }

    /// <summary>
    /// HpHealScale weakens what a unit gives and HpHealScaled what it receives. So the second does
    /// nothing when the healer bears it, and halves 40 to 20 when the wounded one does.
    /// </summary>
    [Theory]
    [InlineData("Modify_HpHealScale", 0, 20)]
    [InlineData("Modify_HpHealScaled", 0, 40)]
    [InlineData("Modify_HpHealScaled", 1, 20)]
    public void Healing_is_as_strong_as_the_healer_and_as_the_wounded_allow(string weakness, int whose, float healed)
    {
        var healer = BattleField.World.BlueSides[1];
        // The owner is now at 120 and the only wounded unit, so a search for the friend with the
        // fewest hit points finds it.
        mOwner.DelHp(100, mEnemy, HpAttribute.Normal, DamageType.All);
        Give(whose == 0 ? healer : mOwner,
            $$"""{"name":"a","duration":{"inputValue":-1},"property":"{{weakness}}","addPercentage":{"inputValue":-0.5} }""");
        var heal = new AbilityImp(Parse("""
            "eventOperateList":[{"eventType":"OnCastStart","operates":[{"abilityDo":"Heal","useNewTarget":true,
                "targetDefine":{"centerUnits":{"needRegion":true,
                    "units":{"regionType":"Total","targetTeam":"Friendly","targetFlag":"HpMin"} } },
                "healParam":{"hpValue":{"inputValue":40} } }]}]
            """), healer, 1, BattleType.PVE);
        heal.HandleEvents(AbilityEventType.OnCastStart, null);
        Assert.Equal(120 + healed, mOwner.Hp);
        // Even at the weakest, six heals of 20 would lead from 120 to 240, so this reaches the
        // limit of 220, which healing may not pass.
        for (var i = 0; i < 5; i++) heal.HandleEvents(AbilityEventType.OnCastStart, null);
        Assert.Equal(mOwner.MaxHp, mOwner.Hp);
    }

    // The report after a fight shows it.
    [Fact]
    public void What_one_side_deals_the_other_suffers()
    {
        BattleField.Fight();
        var log = BattleLogSystem.Instance;
        // Each side has a single kind of unit and therefore a single entry in its log.
        var (own, other) = (Assert.Single(log.BlueLogList.Values), Assert.Single(log.RedLogList.Values));
        Assert.Equal(own.damage, other.damaged, 0.1);
        Assert.Equal(other.damage, own.damaged, 0.1);
        Assert.True(own is { attackCount: > 0, attackedCount: > 0, castAbilityCount: > 0 });
    }

    // Hurts its caster by 1 when it is cast. Each letter is half a second, and a blow of 10 % where it is an "x".
    [Theory]
    [InlineData(""" "triggerType":"NormalAttack","triggerParam":{"iValueParam":{"inputValue":2} } """, "......", 0)]
    [InlineData(""" "triggerType":"HpLessThan","triggerParam":{"fValueParam":{"inputValue":0.65} } """, "xxx...", 0)]
    [InlineData(""" "triggerType":"HpLessThan","triggerParam":{"fValueParam":{"inputValue":0.65} } """, "xxxxxx", 1)]
    [InlineData(""" "triggerType":"BattleStart" """, "......", 1)]
    [InlineData(""" "triggerType":"BattleWin" """, "......", 0)]
    public void An_ability_starts_by_itself(string trigger, string course, int casts)
    {
        using var started = new Started(mOwner, Parse($$"""
            "triggerList":[{ {{trigger}} }],"eventOperateList":[{"eventType":"OnCastStart","operates":[{{Hurt}}]}]
            """));
        EventManager.Publish(new AbilityEvents.TriggerBattleStart());
        var blows = 0;
        foreach (var moment in course)
        {
            if (moment == 'x')
            {
                blows++;
                mOwner.DelHp(22, mEnemy, HpAttribute.Normal, DamageType.All);
            }
            // Thirty steps make the half second of a letter, and the ability checks its trigger
            // while it is updated.
            for (var i = 0; i < 30; i++) started.Ability.Update(Battle.StepSeconds);
        }
        Assert.Equal(220 - blows * 22 - casts, mOwner.Hp, 0.01);
    }

    /// <summary>
    /// The constructor enrols each ability with the AbilityEventManager, which is why the new
    /// objects can be dropped. Two belong to the owner, who loses 2 hit points; the one of the
    /// enemy must not hear an event with another id.
    /// </summary>
    [Fact]
    public void An_event_of_a_unit_reaches_each_of_its_abilities()
    {
        var config = Parse($$"""
            "eventOperateList":[{"eventType":"OnBattleOver","operates":[{{Hurt}}]}]
            """);
        foreach (var member in (Member[])[mOwner, mOwner, mEnemy]) _ = new AbilityImp(config, member, 1, BattleType.PVE);
        var health = mEnemy.Hp;
        AbilityEventManager.Instance.HandleEventsWithCasterId(mOwner.Id, AbilityEventType.OnBattleOver, param: null);
        Assert.Equal((218, health), (mOwner.Hp, mEnemy.Hp));
    }

    /// <summary>
    /// Mistakes have to come out when the text is read, not in the middle of a fight. ThrowsAny
    /// also accepts types derived from JsonException, and the message must name the part that is at
    /// fault.
    /// </summary>
    [Theory]
    [InlineData("{", "JSON")]
    [InlineData("""{"triggerList":[{"triggerType":"HpLessThan"}]}""", "HpLessThan has no number")]
    [InlineData("""{"eventOperateList":[{"operates":[{"abilityDo":16,"target":{} }]}]}""", "Nobody carries out 16")]
    [InlineData("""{"eventOperateList":[{"operates":[{"abilityDo":"Damage","target":{} }]}]}""", "Damage lacks its parameters")]
    [InlineData("""{"eventOperateList":[{"operates":[{"abilityDo":"Blew"}]}]}""", "Blew has no target")]
    [InlineData("""
        {"eventOperateList":[{"operates":[{"abilityDo":"BeatOff","target":{},"beatOffParam":{"center":"ContextPoint"} }]}]}
        """, "there is no point")]
    [InlineData("""
        {"modifierList":[{"eventDo":[{"operates":[
            {"abilityDo":"ApplyModifier","target":{},"applyModifierParam":{"modifierName":["x"]} }]}]}]}
        """, "no modifier x")]
    [InlineData("""
        {"eventOperateList":[{"operates":[{"abilityDo":"Blew","useNewTarget":true,"targetDefine":{"targetType":"Point"} }]}]}
        """, "no point")]
    [InlineData("""{"eventOperateList":[{"operates":[null]}]}""", "null")]
    [InlineData("""{"eventOperateList":null}""", "eventOperateList")]
    public void A_broken_ability_says_what_is_wrong(string text, string problem) =>
        Assert.Contains(problem, Assert.ThrowsAny<JsonException>(() => AbilityConfig.Parse(text)).Message);

    /// <summary>
    /// Takes exactly 1 hit point from the caster, so a test can count casts by the loss. The blanks
    /// between the closing braces are needed: in a string with two dollar signs, two braces in a
    /// row would be read as the end of an inserted value.
    /// </summary>
    static string Hurt => $$"""{"abilityDo":"Damage",{{Self}},"damageParam":{"damage":{"inputValue":1} } }""";

    /// <summary>
    /// Adds the id and the outer braces, so callers write just the members of the object.
    /// </summary>
    static AbilityConfig Parse(string content) => AbilityConfig.Parse($$"""{"id":1,{{content}} }""");

    /// <summary>
    /// The caster is mOwner whoever bears the modifier. Each call makes a new ability, so modifiers
    /// of one name meet by their name and not by a shared ability.
    /// </summary>
    void Give(Member member, string modifier)
    {
        var ability = new AbilityImp(Parse($$"""
            "modifierList":[{{modifier}}]
            """), mOwner, 1, BattleType.PVE);
        member.AddModifier(ability, mOwner, ability.Config.modifierList[0]);
    }

    // Nobody has begun to fight.
    static void Pass(float seconds)
    {
        // A fraction of a step counts as a whole one, so at least the asked time passes. Tests
        // that look near an end leave a tenth of a second to spare.
        for (var i = 0; i < seconds / Battle.StepSeconds; i++) Battle.Instance.Step();
    }

    /// <summary>
    /// Lets a using declaration clear the ability even when an assertion fails. This happens at the
    /// end of the test method, before the class disposes of the field.
    /// </summary>
    sealed record Started(Member Caster, AbilityConfig Config) : IDisposable
    {
        public AbilityImp Ability { get; } = new(Config, Caster, 1, BattleType.PVE);

        public void Dispose() => Ability.Clear();
    }
}
