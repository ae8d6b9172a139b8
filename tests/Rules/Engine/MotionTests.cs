/*
 * Checks tweens, sequences, curves, clips and animator states against the engine's clock. Each
 * test sets up objects, lets mStage run frames, and compares positions or a string gathered by
 * callbacks, so the order of calls is checked along with their number. Expected times rest on
 * frames of a sixtieth of a second.
 */
using System.Numerics;
using OrvEngine;

namespace OrvTests;

/// <summary>Tweens, clips and states.</summary>
[Collection("host")]
public sealed class MotionTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case, so each gets a fresh stage before its objects
    /// exist. The tests count on Time starting at zero with it.
    /// </summary>
    readonly EngineStage mStage = new();

    // A tween from 0 to 1 in a second, and where it stands at certain tenths of seconds.
    [Theory]
    [InlineData("once", "0 5 10 15", "0 .5 1 1", "end")]
    [InlineData("delay .5", "4 10 16", "0 .5 1", "end")]
    [InlineData("rounds 2", "5 15 21", ".5 .5 1", "end")]
    [InlineData("there and back", "5 10 15 21", ".5 1 .5 0", "end")]
    [InlineData("endless", "5 25", ".5 .5", "")]
    [InlineData("kill", "5 10", ".5 .5", "")]
    [InlineData("complete", "5 10", ".5 1", "end")]
    [InlineData("owner gone", "5 10", ".5 .5", "")]
    public void A_tween_runs_as_it_is_told_until_it_is_ended(string kind, string tenths, string values, string end)
    {
        var (value, heard, owner) = (0f, "", new SceneObject("owner"));
        var tween = OrvEngine.Tweens.Run(1, t => value = t, Ease.Linear, owner);
        // The options are set after Run but before the first frame, so they hold for the whole
        // tween.
        tween.Completed = () => heard += "end";
        tween.Delay = kind == "delay .5" ? .5f : 0;
        tween.Rounds = kind is "rounds 2" or "there and back" ? 2 : 1;
        tween.BackAndForth = kind == "there and back";
        tween.Endless = kind == "endless";
        var seen = new List<float>();
        foreach (var tenth in tenths.Split(' '))
        {
            while (Time.Frame < int.Parse(tenth) * 6) mStage.Frame();
            // The value is read before the tween is ended, so what Kill or Complete did shows only
            // at the next tenth. Killed at 5, it still stands at .5 at 10; completed, it stands at
            // 1.
            seen.Add(value);
            if (kind == "kill") tween.Kill();
            if (kind == "complete") tween.Complete();
            if (kind == "owner gone") owner.DestroyNow();
        }
        foreach (var (expected, actual) in values.Split(' ').Select(float.Parse).Zip(seen)) Assert.Equal(expected, actual, .02f);
        Assert.Equal(end, heard);
    }

    [Fact]
    public void A_sequence_runs_its_parts_in_turn_and_loses_those_that_are_killed()
    {
        var (heard, thing) = ("", new SceneObject("thing").Transform);
        // The move ends at .3 s and calls "a", the pause ends at .5 s and calls "b", then the
        // second move begins.
        var sequence = OrvEngine.Tweens.Sequence().Append(thing.TweenMove(new(1, 0, 0), .3f))
            .Then(() => heard += "a").Pause(.2f).Then(() => heard += "b").Append(thing.TweenMove(new(9, 0, 0), 1));
        mStage.Until(() => heard != "", 1);
        Assert.Equal((1, .3), (thing.Position.X, Math.Round(Time.Now, 1)));
        mStage.Until(() => heard == "ab", 1);
        Assert.Equal(.5, Time.Now, .02);
        // This kills the second move as it begins, so X stays at 1, and the sequence, having
        // nothing left, is finished.
        OrvEngine.Tweens.Kill(thing);
        mStage.Frame();
        Assert.Equal((1, true), (MathF.Round(thing.Position.X, 3), sequence.Finished));

        OrvEngine.Tweens.Sequence().Append(thing.TweenMove(default, 9)).Then(() => heard += "c");
        // The move of 9 seconds goes with its object, but the sequence lives on and calls "c" in
        // the next frame.
        thing.Object.DestroyNow();
        mStage.Frame();
        Assert.Equal("abc", heard);
    }

    [Fact]
    public void Things_shake_and_turn_from_where_they_are()
    {
        var thing = new SceneObject("thing").Transform;
        thing.LocalPosition = new(1, 2, 3);
        thing.TweenShake(new(.5f, .5f, 0), .5f);
        var straight = new SceneObject("straight").Transform;
        straight.TweenShake(Vector3.One, .5f, randomness: 0, fadeOut: false);
        thing.TweenTurn(new(0, 810, 0), 1, Ease.Linear);
        mStage.Play(.2);
        Assert.InRange(Vector3.Distance(thing.LocalPosition, new(1, 2, 3)), .01f, .8f);
        mStage.Play(.05);
        // Without randomness the three axes swing alike, and without fading the swing is still
        // near its full strength halfway through.
        Assert.Equal(new(straight.LocalPosition.X), straight.LocalPosition);
        Assert.InRange(MathF.Abs(straight.LocalPosition.X), .9f, 1);
        mStage.Play(1);
        Assert.Equal((new(1, 2, 3), default), (thing.LocalPosition, straight.LocalPosition));
        // 810 degrees are two full turns and 90 more, which leaves forward pointing along X.
        Assert.Equal(1, thing.Forward.X, .001f);
    }

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(.25f, .5f)]
    [InlineData(.5f, 1)]
    [InlineData(.6f, 1)]
    [InlineData(2, .5f)]
    public void Curves_keep_within_their_points(float at, float value)
    {
        // Outside the points the end values hold: -1 gives 0 and 2 gives .5. The wide tolerance
        // leaves room for a smooth curve, but the loop forbids it to swing beyond 0 and 1.
        var curve = new Curve((0, 0), (.5f, 1), (.75f, 1), (1, .5f));
        Assert.Equal(value, curve.Evaluate(at), .13f);
        for (var i = 0; i <= 100; i++) Assert.InRange(curve.Evaluate(i / 100f), 0, 1.0001f);
    }

    [Theory]
    [InlineData("rest eat", "eat eat")]
    [InlineData("idle eat", "eat idle")]
    public void A_state_that_has_ended_gives_way_to_idle(string clips, string states)
    {
        var thing = new SceneObject("chest");
        foreach (var clip in clips.Split(' ')) thing.GetOrAddComponent<ClipPlayer>().Add(new(clip, .5f, loop: clip != "eat"));
        var animator = thing.AddComponent<Animator>();
        Assert.True(animator.Play("eat"));
        // "eat" lasts .5 s, so it still plays at .4 and has ended at .6. Without a clip called
        // "idle" the state stays "eat".
        mStage.Play(.4);
        var before = animator.Current;
        mStage.Play(.2);
        Assert.Equal(states, $"{before} {animator.Current}");
    }

    [Fact]
    public void A_clip_calls_at_its_frames_unless_its_object_is_switched_off()
    {
        var player = new SceneObject("unit").AddComponent<ClipPlayer>();
        player.Add(new("attack", 1));
        var heard = "";
        player.Finished += name => heard += name;
        player.Play("attack", speed: 2);
        // The later call is registered first, yet frame 10 must come before 20. At 30 frames a
        // second and double speed, frame 10 falls at 10 / 60 = 0.17 s. The "attack" after "b"
        // comes from Finished.
        player.CallAt("attack", 20, () => heard += "b");
        player.CallAt("attack", 10, () => heard += $"a{Time.Now:0.00} ");
        mStage.Play(.6);
        Assert.Equal("a0.17 battack", heard);

        player.Play("attack");
        player.CallAt("attack", 5, () => heard += "never");
        // Off and on again before any frame is enough to drop the call, though frame 5 would fall
        // within the time played.
        player.Object.Active = false;
        player.Object.Active = true;
        mStage.Play(.5);
        Assert.Equal("a0.17 battack", heard);
    }

    public void Dispose() => mStage.Dispose();
}
