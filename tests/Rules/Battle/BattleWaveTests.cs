/*
 * Plays whole fights on a test field and checks what survives from wave to wave and how a time
 * limit ends a battle. The wave tests chain three loaded levels through PrepareThreeWaves, start
 * the field and then drive the shared Battle.Instance by hand until it is over. The tests with a
 * time limit also run frames between the steps, because there the limit and the fight may go at
 * different speeds. The field has to be prepared before it is started, and it stays open until the
 * last check has read the battle.
 */
using System.Numerics;
using OrvBalance;
using OrvEngine;
using R3;

namespace OrvTests;

/// <summary>What only some kinds of battle have: several waves, and a clock.</summary>
[Collection("host")]
public sealed class BattleWaveTests
{
    const int Militia4 = 111070104, Gravetender = 111110102, TombGuard = 111270104, Ysolde5 = 211010105, Mordrec = 211330101;

    [Fact]
    public void Waves_follow_one_another_and_the_player_goes_on_with_what_is_left()
    {
        using var field = new BattleField(seed: 2);
        var battle = Battle.Instance;
        var started = new List<int>();
        // Filled when the first wave starts and only read afterwards. A unit that joined later
        // would be missing here, and the lookup would throw.
        var places = new Dictionary<Member, (Vector3, float)>();
        // When the next enemies have come, the player's units stand where they began, as hurt and as quick as before.
        using var starts = EventManager.GetEvent<GameEvents.BattleStart>().Subscribe(start =>
        {
            started.Add(start.Wave);
            if (start.Wave == 1)
                places = Field.World.BlueSides.ToDictionary(member => member, member => (member.Position, member.MoveSpeed));
            Assert.All(Field.World.BlueSides, member => Assert.Equal(places[member], (member.Position, member.MoveSpeed)));
            // In the first wave nobody may be hurt, in the later ones somebody must be. That would
            // fail if the units were healed between waves.
            Assert.Equal(start.Wave > 1, Field.World.BlueSides.Exists(member => member.Hp < member.MaxHp));
        });
        // The subscription comes first, so the start of wave 1 is heard as well.
        PrepareThreeWaves(BattleField.Army(Militia4, Militia4, Gravetender, Ysolde5));
        var soldiers = Field.World.BlueSides.Count;
        // A move rate other than the usual one makes a lost modifier visible: the speed noted in
        // wave 1 already holds it, and a reset would differ from it later.
        foreach (var member in Field.World.BlueSides) member.ModifierAttributeByBuffers([], new() { ["move_rate"] = 0.5f });
        Field.Start();
        while (!battle.IsOver && battle.Timer < Field.LongestFight) Field.Step();
        // The loop above also ends at LongestFight, so a fight that hangs fails here and doesn't
        // run forever.
        Assert.Equal((BattleResult.Win, 3), (battle.Result, battle.Round));
        Assert.Equal([1, 2, 3], started);
        // The upper bound shows that no wave brought the player new soldiers.
        Assert.InRange(Field.World.BlueSides.Count, 1, soldiers);
    }

    [Fact]
    public void The_weariness_of_one_wave_does_not_reach_into_the_next()
    {
        // Three waves make 90 seconds of fighting. Weariness counted on through all of them would
        // show in the hit points checked at the end.
        const int SecondsInWave = 30;
        using var field = new BattleField();
        var battle = Battle.Instance;
        // Nobody's blows do any harm.
        PrepareThreeWaves(BattleField.Army(Militia4), strength: 0);
        Field.Start();
        while (!battle.IsOver)
        {
            Pass(SecondsInWave);
            WinWave();
        }
        Assert.Equal(BattleResult.Win, battle.Result);
        Assert.All(Field.World.BlueSides, member => Assert.InRange(member.GetHpPercent, 0.96f, 1));
    }

    [Fact]
    public void Who_has_not_yet_risen_may_in_a_later_wave_and_the_felled_are_counted_on()
    {
        using var field = new BattleField();
        PrepareThreeWaves(BattleField.Army(TombGuard, Mordrec), strength: 0);
        var guard = Field.World.BlueSides.Find(member => member.TemplateId == TombGuard / 100)!;
        var mordrec = Field.World.BlueSides.Find(member => member.TemplateId == Mordrec / 100)!;
        Field.Start();
        for (var wave = 1; wave <= 3; wave++)
        {
            Pass(seconds: 10);
            // True in waves 1 and 2, false in wave 3: the deadly blow on the next line falls in
            // wave 2, after this check, and uses the second life up.
            Assert.Equal(wave < 3, guard.SecondLife);
            if (wave == 2) guard.DelHp(guard.MaxHp, Field.World.RedSides[0], HpAttribute.Normal, DamageType.Skill);
            Assert.False(guard.IsDead);
            mordrec.TellModifiers(ModifierEventType.KillOneEnemy);
            // One kill is told per wave, so the counter reads 1, 2, 3. It isn't reset between
            // waves, and the enemies that WinWave removes don't add to it.
            Assert.Equal(wave, mordrec.GetModifierCounter("harvest"));
            WinWave();
        }
    }

    [Theory]
    [InlineData(BattleResultType.Timer, 3, BattleResult.Timeout)]
    [InlineData(BattleResultType.Round, 3, BattleResult.Win)]
    public void A_fight_against_time_ends_by_the_players_clock(BattleResultType type, float seconds, BattleResult result)
    {
        using var field = new BattleField();
        field.Prepare(5, BattleField.Army(Militia4, Militia4, Militia4),
            new(0, BattleType.GuildPvp) { resultType = type, duration = seconds });
        Field.Start();
        while (!Battle.Instance.IsOver)
        {
            field.Frame();
            // Twice as fast: the clock on the wall doesn't care.
            for (var i = 0; i < 2; i++) Battle.Instance.Step();
        }
        Assert.Equal(result, Battle.Instance.Result);
        if (result != BattleResult.Timeout) return;
        // With a limit of 3 seconds and double speed the battle's own timer stands at 6 or a
        // little more, 9 at most.
        Assert.InRange(Battle.Instance.Timer, 2 * seconds, 2 * seconds + 3);
        Assert.All(BattleField.World.BlueSides, member => Assert.Equal(MemberStateType.Lose, member.State));
        var own = Assert.Single(BattleLogSystem.Instance.BlueLogList.Values);
        // The three cards share one log entry, whose time is summed over its troops. Divided by
        // their number it must come within a second of the whole fight, as nobody fell early.
        Assert.InRange(own.liveDuration / own.troopNum, Battle.Instance.Timer - 1, Battle.Instance.Timer);
    }

    /// <remarks>Its pictures come every fifth of a second, and the fight goes on by a tenth with each.</remarks>
    [Fact]
    public void A_slow_machine_loses_no_fight_against_time()
    {
        using var field = new BattleField();
        var info = new LoadBattleInfo(0, BattleType.GuildPvp) { resultType = BattleResultType.Timer, duration = 20 };
        field.Prepare(5, BattleField.Army(Militia4, Militia4, Militia4), info);
        Field.Start();
        while (!Battle.Instance.IsOver)
        {
            // Counted by the .2 that pass, the 20 seconds would be gone after 100 pictures, with
            // only 10 seconds fought. Counted by .1 they last for 200.
            Frames.Run(.1f, passed: .2);
            for (var i = 0; i < 6; i++) Battle.Instance.Step();
        }
        Assert.Equal(BattleResult.Win, Battle.Instance.Result);
    }

    static void Pass(int seconds)
    {
        for (var step = 0; step < seconds / Battle.StepSeconds; step++) Battle.Instance.Step();
    }

    // The enemies give up by themselves.
    static void WinWave()
    {
        var battle = Battle.Instance;
        // Goes through a copy, since the list may change while its members are blown away.
        foreach (var enemy in Field.World.RedSides.ToArray()) enemy.Blew();
        // Steps until the next round begins. After the last wave the round stays at 3, so there
        // the end of the battle stops the loop.
        for (var won = battle.Round; battle.Round == won && !battle.IsOver;) battle.Step();
    }

    static void PrepareThreeWaves(BattleFormation army, float strength = 1)
    {
        // The list is made at once: LaterWaves is set on its first element, and that same object
        // has to reach Prepare.
        var waves = Enumerable.Range(0, 3).Select(_ => Level.LoadLevel(Level.FirstStageId + 2)).ToList();
        waves[0].LaterWaves = waves[1..];
        Field.Prepare(waves[0], army, (strength, strength), BattleType.DailyMoney);
    }
}
