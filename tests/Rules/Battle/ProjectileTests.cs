/*
 * Checks what flies, follows or lingers on the field: flights alone, then bullets, thinkers, auras
 * and summoned units inside a battle. Flights are stepped directly, without a field. The other
 * tests prepare a BattleField, mostly let Cast run one ability written as JSON, and move the
 * shared Battle.Instance on with Run. Where the battle isn't started, the test sets positions and
 * targets itself, so that exact hit points can be compared. Time is counted in steps, never by the
 * clock on the wall.
 */
using System.Numerics;
using OrvBalance;

namespace OrvTests;

[Collection("host")]
public class ProjectileTests
{
    const int Duellist = 111180101, Drummer = 111210101, Ozra = 211120101, Vessa = 211320101;

    static readonly Vector3 sFar = new(10, 0, 0);

    /// <summary>
    /// Each row holds a maker and not a finished flight, because the callback that counts arrivals
    /// exists only inside the test. A line takes a speed, so 10 at speed 5 lasts 2 seconds; the
    /// followers of a path take the seconds themselves. Without speed a flight stays where it began
    /// and still ends after 15 seconds.
    /// </summary>
    public static TheoryData<string, Func<Action, Flight>, float, Vector3> Flights => new()
    {
        { "line", arrived => new LinearLine(5, default, sFar, arrived), 2, sFar },
        { "bow", arrived => new BezierLine(5, default, sFar, arrived), 2, sFar },
        { "throw", arrived => new ParabolaLine(default, sFar, 5, 10, arrived), 2, sFar },
        { "path", arrived => new FlyFollowLinear(3, [default, new(3, 0, 0), new(3, 0, 4)], arrived), 3, new(3, 0, 4) },
        { "curve", arrived => new FlyFollowCatmullRom(3, [default, default, new(3, 0, 1), sFar, sFar], arrived), 3, sFar },
        { "three points", arrived => new FlyFollowBezier(1, [default, new(3, 0, 9), sFar], arrived), 1, sFar },
        { "four points", arrived => new FlyFollowBezier(1, [default, new(3, 0, 9), new(7, 0, 9), sFar], arrived), 1, sFar },
        { "no way", arrived => new LinearLine(5, sFar, sFar, arrived), 0, sFar },
        { "no time", arrived => new FlyFollowLinear(0, [default, sFar], arrived), 0, sFar },
        { "no speed", arrived => new LinearLine(0, default, sFar, arrived), 15, default },
    };

    [Theory]
    [MemberData(nameof(Flights))]
    public void A_flight_arrives_in_its_time(string name, Func<Action, Flight> make, float seconds, Vector3 place)
    {
        var arrivals = 0;
        var flight = make(() => arrivals++);
        var steps = 0;
        // The limit of 2000 keeps a flight that never ends from hanging the test.
        for (; !flight.Finished && steps < 2000; steps++) flight.Step(Battle.StepSeconds);
        // One step beyond the end: a finished flight must not report its arrival a second time.
        flight.Step(Battle.StepSeconds);
        Assert.True(arrivals == 1, name);
        // The time is known only in whole steps, hence the tolerance.
        Assert.Equal(seconds, steps * Battle.StepSeconds, 0.05);
        Assert.InRange(Vector3.Distance(place, flight.Position), 0, 0.2f);
    }

    [Fact]
    public void What_follows_a_path_goes_at_one_speed()
    {
        // The stretches between the points are about 3.2, 7 and 3.6 long. With an equal share of
        // the time for each, the middle one would go at about 1.05 a step and the first at less
        // than 0.5, both outside the range below.
        var path = new FlyFollowCatmullRom(1, [default, default, new(1, 0, 3), new(8, 0, 3), sFar, sFar], () => { });
        var last = path.Position;
        for (var i = 0; i < 20; i++)
        {
            path.Step(0.05f);
            // Its whole way is about 13.
            Assert.InRange(Vector3.Distance(last, path.Position), 0.5f, 0.8f);
            last = path.Position;
        }
    }

    [Fact]
    public void A_bullet_strikes_everybody_on_its_way_once()
    {
        using var field = new BattleField();
        field.Prepare(1, BattleField.Army(Militia));
        var caster = BattleField.World.BlueSides[0];
        var enemies = BattleField.World.RedSides.ToArray();
        // A row straight ahead, 2 apart and each a little more to the side. With a radius of 1.5
        // the bullet has the same enemy in reach for several steps, so striking him only once is
        // not a matter of course.
        for (var i = 0; i < enemies.Length; i++) enemies[i].Position = caster.Position + new Vector3(0.3f * i, 0, 2 + 2 * i);
        var before = enemies.Select(enemy => enemy.Hp).ToArray();
        Cast(caster, """
            {"abilityDo": "Bullet", "useNewTarget": true, "targetDefine": {"targetType": "Point",
                "point": {"pointType": "CasterForwardDirection"} }, "bulletParam": {"direction": true,
                "speed": {"inputValue": 10}, "distance": {"inputValue": 12}, "operates": [ DAMAGE ]} }
            """, "ContextPoint", radius: 1.5f);
        // 12 at speed 10 takes 1.2 seconds, and the steps go on a little longer, so the bullet
        // must be gone from the world too.
        Run(steps: 90);
        Assert.Equal(before.Select(hp => hp - 10), enemies.Select(enemy => enemy.Hp));
        Assert.Empty(BattleField.World.AbilityBullets);
    }

    [Fact]
    public void A_skull_strikes_as_often_as_it_may()
    {
        using var field = new BattleField();
        field.Prepare([Militia], BattleField.Army(Militia));
        var (caster, enemy) = (BattleField.World.BlueSides[0], BattleField.World.RedSides[0]);
        // The ability's "Target" is the unit that the caster has searched out. The battle isn't
        // started, so it is set by hand.
        caster.searchedTarget = enemy;
        var before = enemy.Hp;
        Cast(caster, """
            {"abilityDo": "CatapultBullet", "useNewTarget": true, "targetDefine": {"centerUnits": {"center": "Target"} },
                "catapultBullet": {"times": {"inputValue": 3}, "speed": {"inputValue": 14},
                    "targetDefine": {"centerUnits": {"center": "Target"} }, "onHitOneTargetOperates": [ DAMAGE ]} }
            """, "Target", radius: 1);
        Run(steps: 180);
        // Three hits of 10 on the only enemy there is. The steps would leave time for more, so it
        // is "times" that ends it.
        Assert.Equal(before - 30, enemy.Hp);
    }

    /// <summary>
    /// Each text is put behind "abilityDo" as it stands, which is why it begins with a quoted value
    /// and goes on with further properties. The two bullets carry their caster along; Blink and
    /// AttractionNear move him without a bullet.
    /// </summary>
    [Theory]
    [InlineData(""" "Bullet", "bulletParam": {"bCaster": true, "tracking": true, "speed": {"inputValue": 16} } """)]
    [InlineData(""" "Bullet", "bulletParam": {"bCaster": true, "trackingPath": "Bezier", "speed": {"inputValue": 16} } """)]
    [InlineData(""" "Blink", "blinkParam": {"target": "Target", "position": "Back"} """)]
    [InlineData("""
        "AttractionNear", "attractionNearParam": {"center": "Target", "speed": {"inputValue": 16}, "distance": {"inputValue": 9} }
        """)]
    public void Who_goes_to_somebody_in_the_air_stays_on_the_ground(string step)
    {
        using var field = new BattleField();
        field.Prepare([Militia], BattleField.Army(Militia));
        var (caster, enemy) = (BattleField.World.BlueSides[0], BattleField.World.RedSides[0]);
        (caster.searchedTarget, caster.Position) = (enemy, enemy.Position + new Vector3(3, 0, 0));
        // Throws the enemy up to a height of 2. He is still in the air when the caster sets out
        // and when he arrives.
        enemy.BeatFly.SetParam(seconds: 1, height: 2);
        Run(steps: 20);
        // A bullet is aimed at the enemy, while the other steps act on the caster himself, who is
        // then moved to the enemy.
        var center = step.Contains("Bullet") ? "Target" : "Caster";
        Cast(caster, $$"""
            {"useNewTarget": true, "targetDefine": {"centerUnits": {"center": "{{center}}"} }, "abilityDo": {{step}} }
            """, center, radius: 1);
        Run(steps: 15);
        Assert.InRange(enemy.Position.Y, 1.5f, 2);
        // Measured to the ground below the enemy, so a caster who had risen with him would be
        // farther away.
        Assert.InRange(Vector3.Distance(caster.Position, enemy.Position with { Y = 0 }), 0, 2);
        Run(steps: 60);
        // By now the enemy has come down again, and the caster must not have been left at some
        // height.
        Assert.Equal((0, 0), (caster.Position.Y, enemy.Position.Y));
    }

    /// <summary>
    /// An interval of 1 gives three hits in 3 seconds. A duration of -1 has no end, so the five
    /// seconds of the test give five. The moments of creation and finish come once each and need no
    /// interval.
    /// </summary>
    [Theory]
    [InlineData(1, 3, "onIntervalOperates", 30)]
    [InlineData(1, -1, "onIntervalOperates", 50)]
    [InlineData(0, 1, "createdOperates", 10)]
    [InlineData(0, 1, "finishedOperates", 10)]
    public void A_thinker_acts_in_its_rhythm(int interval, int duration, string moment, float damage)
    {
        using var field = new BattleField();
        field.Prepare([Militia], BattleField.Army(Militia));
        var (caster, enemy) = (BattleField.World.BlueSides[0], BattleField.World.RedSides[0]);
        var before = enemy.Hp;
        Cast(caster, $$$"""
            {"abilityDo": "CreateThinker", "useNewTarget": true, "targetDefine": {}, "createThinkerParam": {
                "interval": {"inputValue": {{{interval}}} }, "duration": {"inputValue": {{{duration}}} },
                "{{{moment}}}": [ DAMAGE ]} }
            """, "Caster", radius: 99);
        // Ten steps more than five seconds, so that the fifth hit is surely in and the sixth is
        // not.
        Run(steps: 5 * 60 + 10);
        Assert.Equal(before - damage, enemy.Hp);
    }

    [Fact]
    public void An_aura_knows_who_comes_and_goes()
    {
        using var field = new BattleField();
        field.Prepare(1, BattleField.Army(Militia));
        var (caster, enemy) = (BattleField.World.BlueSides[0], BattleField.World.RedSides[0]);
        var before = enemy.Hp;
        // The aura reaches 3, but its damage reaches 99. The enemy who has just left the circle
        // must still be struck by onOutOperates.
        Cast(caster, """
            {"abilityDo": "CreateAura", "useNewTarget": true, "targetDefine": {}, "auraParam": {"follow": true,
                "auraOperates": [{"useNewTarget": true, "newTarget": {"centerUnits": {"needRegion": true,
                    "units": {"regionType": "Circle", "radiusParam": {"inputValue": 3} } } },
                    "onEnterOperates": [ DAMAGE ], "onOutOperates": [ DAMAGE ]}]} }
            """, "Caster", radius: 99);
        var (near, far) = (caster.Position + Vector3.UnitX, enemy.Position);
        // Coming in costs 10, staying costs nothing, going out costs 10 and coming back 10 again.
        // The damage is counted from the beginning: 0, 10, 10, 20, 30.
        foreach (var (place, damage) in new[] { (far, 0), (near, 10), (near, 10), (far, 20), (near, 30) })
        {
            enemy.Position = place;
            Run(steps: 5);
            Assert.Equal(before - damage, enemy.Hp);
        }
    }

    [Fact]
    public void Friends_hear_the_drum_while_one_drummer_lives()
    {
        using var field = new BattleField();
        field.Prepare([Militia], BattleField.Army(Drummer, Drummer, Militia));
        Field.Start();
        Run(steps: 60);
        // One of two drummers falls; the other one has to keep the modifier up for everybody.
        BattleField.World.BlueSides.Find(member => member.TemplateId == Drummer / 100)!.Blew();
        Run(steps: 30);
        // Exactly one: two drummers must not have given it twice, and the death of one must not
        // have taken it away.
        Assert.All(BattleField.World.BlueSides, member => Assert.Equal(1, member.GetModifierCount("drum")));
    }

    [Fact]
    public void Who_is_summoned_fights_for_its_caster()
    {
        using var field = new BattleField();
        // Nine ranks above the first, so Ozra has level 10, which the summoned units are to take
        // over.
        field.Prepare(5, BattleField.Army(Ozra + 9));
        var ozra = BattleField.World.BlueSides[0];
        Battle.Instance.Start();
        Cast(ozra, """
            {"abilityDo": "SpawnOther", "useNewTarget": true, "targetDefine": {}, "spawnParam": {"position": "Circle",
                "circleParam": {"soldierId": 11903, "troopNum": {"inputValue": 3}, "radius": {"inputValue": 2} } } }
            """, "Caster", radius: 1);
        // The soldier 11903 of the ability appears on the field with the template 1190301.
        var pups = BattleField.World.BlueSides.Where(member => member.TemplateId == 1190301).ToArray();
        Assert.Equal(3, pups.Length);
        // Checked before the first step, while they still stand on the circle; afterwards they
        // walk.
        Assert.All(pups, pup => Assert.Equal(2, Vector3.Distance(pup.Position, ozra.Position), 0.01));
        Assert.All(pups, pup => Assert.Equal(10, pup.Level));
        Run(steps: 60);
        // After a while they move like other units and can be hurt.
        Assert.All(pups, pup => Assert.Equal((MemberStateType.Move, false), (pup.State, pup.NoDamage)));
    }

    // A skull bounces, a duelist dashes and a thinker thinks while the battle is left.
    [Fact]
    public void Nothing_strikes_in_the_next_battle()
    {
        using var field = new BattleField();
        field.Prepare(5, BattleField.Army(Duellist, Vessa));
        var world = BattleField.World;
        Battle.Instance.Start();
        var vessa = world.BlueSides.Find(member => member.TemplateId == Vessa / 100)!;
        vessa.searchedTarget = world.RedSides[0];
        ((ManualAbilityImp)vessa.AbilityManager.GetAbilityImp(AbilityBehavior.HeroSkill)!).Lanuch();
        // This thinker never finishes by itself. If leaving the battle counted as its finish, it
        // would summon three units and do damage in the next one, and both are looked for below.
        Cast(vessa, """
            {"abilityDo": "CreateThinker", "useNewTarget": true, "targetDefine": {}, "createThinkerParam": {
                "duration": {"inputValue": -1}, "finishedOperates": [{"abilityDo": "SpawnOther", "useNewTarget": true,
                    "targetDefine": {}, "spawnParam": {"position": "Circle", "circleParam": {"soldierId": 11903,
                        "troopNum": {"inputValue": 3}, "radius": {"inputValue": 2} } } }, DAMAGE]} }
            """, "Caster", radius: 99);
        Run(steps: 70);
        // Makes sure that something is really under way when the battle is left; otherwise the
        // checks below would prove nothing.
        Assert.NotEmpty(world.AbilityBullets);
        field.Prepare(5, BattleField.Army(Militia));
        // Taken after the second Prepare, which fills the same world with new enemies. Only harm
        // done from here on can change the sum.
        var before = world.RedSides.Sum(enemy => enemy.Hp);
        Run(steps: 120);
        Assert.Equal((0, 0, 0), (world.AbilityBullets.Count, world.AbilityThinkers.Count, world.Movers.Count));
        // One card of Militia puts three soldiers on the field. Summoned units would make it six.
        Assert.Equal(3, world.BlueSides.Count);
        Assert.Equal(before, world.RedSides.Sum(enemy => enemy.Hp));
    }

    // Lets a unit do one step. In it, the word stands for 10 damage to all enemies around.
    static void Cast(Member caster, string step, string center, float radius)
    {
        // With two dollar signs only double braces are filled in, so the single ones of the JSON
        // can stay as they are. Center and radius go into this text alone and have no effect on a
        // step without the word DAMAGE.
        var damage = $$"""
            {"abilityDo": "Damage", "useNewTarget": true, "targetDefine": {"centerUnits": {"center": "{{center}}",
                "needRegion": true, "units": {"regionType": "Circle", "radiusParam": {"inputValue": {{radius}} } } } },
                "damageParam": {"damage": {"inputValue": 10} } }
            """;
        var ability = AbilityConfig.Parse($$"""
            {"id": 1, "eventOperateList": [{"eventType": "OnCastStart", "operates": [{{step.Replace("DAMAGE", damage)}}]}]}
            """);
        // The event is raised directly, so the step runs at once within this call. What it sets
        // going, such as a bullet or a thinker, needs Run afterwards.
        new AbilityImp(ability, caster, 1, BattleType.PVE).HandleEvents(AbilityEventType.OnCastStart, null);
    }

    /// <summary>
    /// Runs the given number of steps even if the battle ends on the way.
    /// </summary>
    static void Run(int steps)
    {
        for (var i = 0; i < steps; i++) Battle.Instance.Step();
    }
}
