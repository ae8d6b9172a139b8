/*
 * Checks what the rest of a game builds on: the life of components, routines, tweens, clips and
 * their states, rays, timers and the forgetting of what waits for frames. Each case gets its own
 * HeadlessHost and works by changing objects, running frames through Frame or RunUntil and
 * comparing a written record with the expected one. Recorder is the component that keeps such a
 * record, and it can also throw or act at a chosen moment. Time moves only with the host's frames,
 * sixty to the second, so moments can be compared exactly or nearly so.
 */
using System.Collections;
using System.Numerics;
using OrvEngine;
using R3;

namespace OrvTests;

/// <summary>Objects, routines, tweens and clips, as everything else counts on them.</summary>
[Collection("host")]
public sealed class EngineTests : IDisposable
{
    readonly string mFolder = Directory.CreateTempSubdirectory("dunmarch-engine-").FullName;
    readonly HeadlessHost mHost;

    /// <summary>
    /// xUnit makes a new instance for each case, so each starts with an empty folder and a new
    /// host. Cases rely on that: some expect Time.Frame and Time.Now to begin at 0.
    /// </summary>
    public EngineTests() => mHost = new(new() { ContentFolder = mFolder, DataFolder = mFolder, Seed = 1 });

    // What is done to an object with a child, a frame at each "|", and what the child's component hears.
    [Theory]
    [InlineData("|", "created enabled start update late")]
    [InlineData("off|", "created enabled disabled")]
    [InlineData("off|on||", "created enabled disabled enabled start update late update late")]
    [InlineData("|parent off|parent on|", "created enabled start update late disabled enabled update late")]
    [InlineData("parent off|on|", "created enabled disabled")]
    [InlineData("|component off|component on|", "created enabled start update late disabled enabled update late")]
    [InlineData("|destroy|", "created enabled start update late update late disabled destroyed")]
    [InlineData("|destroy now|", "created enabled start update late disabled destroyed")]
    [InlineData("|parent destroy now destroy now|", "created enabled start update late disabled destroyed")]
    [InlineData("parent off|destroy now", "created enabled disabled destroyed")]
    [InlineData("|away|", "created enabled start update late disabled")]
    [InlineData("|remove|", "created enabled start update late disabled destroyed")]
    public void A_component_hears_of_everything_in_its_turn(string steps, string heard)
    {
        // The parent, the child and the switched-off "hidden" cover the ways in which a component
        // can come to rest: by itself, through its object, through an object above it or by being
        // moved under one that is off.
        var (parent, child) = (new SceneObject("parent"), new SceneObject("child"));
        var hidden = new SceneObject("hidden") { Active = false };
        child.Transform.SetParent(parent.Transform);
        var told = child.AddComponent<Recorder>();
        // What the cases show: start comes once, however often the object is switched. Destroy
        // lets one more update and late pass, DestroyNow does not, and a second DestroyNow on what
        // went with its parent adds nothing. Switching on a child that is on already, under a
        // parent that is off, says nothing either.
        var acts = new Dictionary<string, Action>
        {
            ["on"] = () => child.Active = true, ["off"] = () => child.Active = false,
            ["parent on"] = () => parent.Active = true, ["parent off"] = () => parent.Active = false,
            ["component on"] = () => told.Enabled = true, ["component off"] = () => told.Enabled = false,
            ["destroy"] = child.Destroy, ["destroy now"] = child.DestroyNow, ["remove"] = () => child.RemoveComponent(told),
            ["away"] = () => child.Transform.SetParent(hidden.Transform),
            ["parent destroy now destroy now"] = () =>
            {
                parent.DestroyNow();
                child.DestroyNow();
            },
        };
        var parts = steps.Split('|');
        for (var i = 0; i < parts.Length; i++)
        {
            // The first act comes before any frame and each later one after its frame, so a case
            // reads from left to right in time. In "off|on||" the component is switched off before
            // it could start, and so starts only in the second frame.
            if (i > 0) mHost.Frame();
            if (parts[i] != "") acts[parts[i]]();
        }
        Assert.Equal(heard, string.Join(' ', told.Heard));
    }

    [Theory]
    [InlineData("created")]
    [InlineData("enabled")]
    [InlineData("start")]
    [InlineData("update")]
    [InlineData("late")]
    [InlineData("disabled")]
    [InlineData("destroyed")]
    public void A_mistake_stops_nobody_else_and_is_told_once(string moment)
    {
        var told = new List<string>();
        void Note(string kind, string line) => told.Add(line);
        Log.Written += Note;
        try
        {
            var (broken, other) = (new SceneObject("one"), new SceneObject("two"));
            other.Transform.SetParent(broken.Transform);
            // Nothing catches an exception here, so one thrown in OnCreated or OnEnabled must not
            // come out of AddComponent. It comes out of the next Frame, where it is counted.
            broken.AddComponent(new Recorder { Breaks = moment });
            var heard = other.AddComponent<Recorder>().Heard;
            var thrown = 0;
            for (var i = 0; i < 3; i++)
            {
                // Destroying before the third frame gives "disabled" and "destroyed" their turn
                // within that frame, after a last update and late.
                if (i == 2) broken.Destroy();
                thrown += Record.Exception(mHost.Frame) is InvalidOperationException ? 1 : 0;
            }
            Assert.Equal("created enabled start update late update late update late disabled destroyed", string.Join(' ', heard));
            // A mistake in update or late comes again in each of the three frames and is thrown
            // three times, but written to the log once. The other moments happen once and throw
            // once.
            Assert.Equal((1, moment is "update" or "late" ? 3 : 1), (told.Count, thrown));
        }
        finally
        {
            // The log's event is static and outlives the case, so the listener has to be taken off
            // even when an assertion fails.
            Log.Written -= Note;
        }
    }

    // Somebody among five siblings changes the tree when all are shown.
    [Theory]
    [InlineData("leave")]
    [InlineData("destroy")]
    [InlineData("move")]
    [InlineData("add")]
    public void A_tree_may_change_while_it_is_switched(string change)
    {
        var parent = new SceneObject("parent") { Active = false };
        var all = new List<Recorder>();
        for (var i = 0; i < 5; i++)
        {
            var child = new SceneObject($"{i}");
            child.Transform.SetParent(parent.Transform);
            all.Add(child.AddComponent<Recorder>());
        }
        // The second of five acts while the switching is under way, with siblings before and after
        // it. This can be set after AddComponent because the parent is off and nothing has been
        // enabled yet.
        all[1].Shown = () =>
        {
            var own = all[1].Object;
            if (change == "leave") own.Transform.SetParent(null);
            else if (change == "destroy") own.DestroyNow();
            else if (change == "move") own.Transform.SetAsLastSibling();
            else new SceneObject("more").Transform.SetParent(parent.Transform);
        };
        parent.Active = true;
        mHost.Frame();
        // An exact record finds both errors that a changed list could bring: a sibling passed over
        // would lack "enabled", one visited twice would have it two times. The destroyed one has a
        // longer record and is left out.
        foreach (var child in all.Where(child => child.Alive))
            Assert.Equal("created enabled start update late", string.Join(' ', child.Heard));
        parent.DestroyNow();
        // The one that left is no longer below the parent, so it alone outlives it.
        Assert.All(all, child => Assert.True(child.Alive == (change == "leave" && child == all[1])));
    }

    [Fact]
    public void Routines_wait_for_what_they_name_and_end_with_their_object()
    {
        var (owner, heard, open) = (new SceneObject("owner").AddComponent<Recorder>(), new List<string>(), false);
        IEnumerator Inner()
        {
            heard.Add("inner");
            yield return Wait.Seconds(.1);
        }
        IEnumerator Steps()
        {
            heard.Add("begun");
            yield return null;
            heard.Add($"frame {Time.Frame}");
            yield return Inner();
            heard.Add($"{Time.Now:0.0} s");
            yield return Wait.RealSeconds(.1);
            heard.Add($"{Time.RealNow:0.0} s");
            yield return Wait.For(() => open);
            heard.Add("open");
            while (true) yield return null;
        }
        // A routine runs to its first yield within StartRoutine, so "begun" is there before any
        // frame.
        var routine = owner.StartRoutine(Steps());
        Assert.Equal(["begun"], heard);
        mHost.RunUntil(() => heard.Count == 4, 1);
        // With game time standing still, only a wait in real seconds can end. Wait.RealSeconds
        // began at about 0.1 s and is over at about 0.2 s.
        Time.Scale = 0;
        mHost.RunUntil(() => false, .2);
        open = true;
        mHost.Frame();
        Assert.Equal(["begun", "frame 1", "inner", "0.1 s", "0.2 s", "open"], heard);
        // The routine's last loop has no end of its own, so only the switching off of its object
        // can finish it.
        owner.Object.Active = false;
        mHost.Frame();
        Assert.True(routine.Finished);

        // Also one that begins in the middle of a frame has a whole one between its steps.
        IEnumerator Count()
        {
            heard = [$"{Time.Frame}"];
            yield return null;
            heard.Add($"{Time.Frame}");
            yield return Wait.FrameEnd();
            heard.Add($"{Time.Frame}");
        }
        // The post is carried out within the next frame, so the routine begins in frame + 1. Its
        // null must last until frame + 2 and not end later in the same frame, while FrameEnd stays
        // within frame + 2.
        MainThread.Post(() => MainThread.StartRoutine(Count()));
        var frame = Time.Frame;
        mHost.Frame();
        mHost.Frame();
        Assert.Equal([$"{frame + 1}", $"{frame + 2}", $"{frame + 2}"], heard);
    }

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
    public void Tweens(string kind, string tenths, string values, string end)
    {
        var (value, heard, owner) = (0f, "", new SceneObject("owner"));
        // The namespace is needed: within this class the plain name Tweens means the test method.
        // The settings below are made after Run but before the first frame, so they hold from the
        // beginning.
        var tween = OrvEngine.Tweens.Run(1, t => value = t, Ease.Linear, owner);
        tween.Completed = () => heard += "end";
        tween.Delay = kind == "delay .5" ? .5f : 0;
        tween.Rounds = kind is "rounds 2" or "there and back" ? 2 : 1;
        tween.BackAndForth = kind == "there and back";
        tween.Endless = kind == "endless";
        var seen = new List<float>();
        // A tenth of a second is 6 frames. With two rounds the value is .5 at 5 and again at 15,
        // since the second round begins at 0; there and back it is falling at 15 and at 0 in the
        // end. The last looks at 16 and 21 leave a tenth for the end to be told.
        foreach (var tenth in tenths.Split(' '))
        {
            while (Time.Frame < int.Parse(tenth) * 6) mHost.Frame();
            seen.Add(value);
            // Kill and the loss of the owner leave the value where it is and do not call
            // Completed. Complete jumps to the end value and calls it.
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
        // Join runs beside the part before it, so the first step lasts as long as the longer of
        // the two, .3, and "a" comes then. The pause of .2 puts "b" at .5.
        var (heard, thing) = ("", new SceneObject("thing").Transform);
        var sequence = OrvEngine.Tweens.Sequence().Append(thing.TweenMove(new(1, 0, 0), .1f)).Join(thing.TweenScale(2, .3f))
            .Then(() => heard += "a").Pause(.2f).Then(() => heard += "b").Append(thing.TweenMove(new(9, 0, 0), 1));
        mHost.RunUntil(() => heard != "", 1);
        Assert.Equal((1, 2, .3), (thing.Position.X, thing.LocalScale.X, Math.Round(Time.Now, 1)));
        mHost.RunUntil(() => heard == "ab", 1);
        Assert.Equal(.5, Time.Now, .02);
        // Kills the move towards 9 before it gets anywhere. Nothing is left in the sequence after
        // it, so it finishes.
        OrvEngine.Tweens.Kill(thing);
        mHost.Frame();
        Assert.Equal((1, true), (MathF.Round(thing.Position.X, 3), sequence.Finished));

        // Here the destroyed object takes its move of 9 seconds with it, but the sequence does not
        // belong to the object: it goes on to the next part and "c" is heard after one frame.
        OrvEngine.Tweens.Sequence().Append(thing.TweenMove(default, 9)).Then(() => heard += "c");
        thing.Object.DestroyNow();
        mHost.Frame();
        Assert.Equal("abc", heard);
    }

    [Fact]
    public void Things_shake_and_turn_from_where_they_are()
    {
        var thing = new SceneObject("thing").Transform;
        thing.LocalPosition = new(1, 2, 3);
        thing.TweenShake(new(.5f, .5f, 0), .5f);
        thing.TweenTurn(new(0, 810, 0), 1, Ease.Linear);
        mHost.RunUntil(() => false, .2);
        // Half a unit each in two directions is at most .71 away, which the upper limit of .8
        // leaves room for. The lower one proves that the thing moves at all.
        Assert.InRange(Vector3.Distance(thing.LocalPosition, new(1, 2, 3)), .01f, .8f);
        mHost.RunUntil(() => false, 1);
        Assert.Equal(new(1, 2, 3), thing.LocalPosition);
        // 810 degrees are two full turns and a quarter, so what looked along z now looks along x.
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
        var curve = new Curve((0, 0), (.5f, 1), (.75f, 1), (1, .5f));
        // Before the first point and after the last the curve keeps their values: -1 gives 0 and 2
        // gives .5. The wide tolerance lets it bend between points, as at .25.
        Assert.Equal(value, curve.Evaluate(at), .13f);
        // A smooth curve could swing over 1 where the level stretch from .5 to .75 begins or ends.
        // The small excess allows for rounding.
        for (var i = 0; i <= 100; i++) Assert.InRange(curve.Evaluate(i / 100f), 0, 1.0001f);
    }

    // The chest of the home page: it stirs at rest, swallows coins once, and rests again.
    [Theory]
    [InlineData("flag rest|", "+rest")]
    [InlineData("flag rest|flag eat|||", "+rest -rest +eat -eat +rest")]
    [InlineData("flag rest|flag eat|flag open|||", "+rest -rest +eat -eat +open -open +rest")]
    [InlineData("flag rest|trigger eat|trigger open|", "+rest -rest +eat -eat +open -open +rest")]
    [InlineData("flag rest|flag away|", "-idle +rest -rest +idle")]
    [InlineData("trigger nothing|", "")]
    public void States_give_way_to_what_is_asked_for(string steps, string heard)
    {
        var thing = new SceneObject("chest");
        var player = thing.AddComponent<ClipPlayer>();
        foreach (var (name, loop) in new[] { ("rest", true), ("eat", false), ("open", false) }) player.Add(new(name, .5f, loop));
        // Idle is added for one case only. There the animator has it to fall back on when no flag
        // is set; elsewhere it would add its own entries to the record.
        if (steps.Contains("away")) player.Add(new("idle", 1, loop: true));
        var animator = new Animator();
        var told = new List<string>();
        animator.Left += state =>
        {
            told.Add("-" + state);
            // Taking the flag back on leaving makes a state play once. Rest keeps its flag, and so
            // is returned to afterwards.
            if (state != "rest") animator.SetBool(state, false);
        };
        animator.Entered += state => told.Add("+" + state);
        thing.AddComponent(animator);
        // Adding the animator may already enter a state, as idle is in the "away" case, and that
        // is not part of the story.
        told.Clear();
        foreach (var step in steps.Split('|'))
        {
            var words = step.Split(' ');
            if (words[0] == "trigger") animator.SetTrigger(words[1]);
            else if (words[^1] == "away") animator.SetBool("rest", false);
            else if (words[0] == "flag") animator.SetBool(words[1], true);
            // An empty step is longer than a clip of .5, the others are shorter. With triggers
            // "open" is asked for at .2 and has ended by .9, when the case is over; had it waited
            // for the end of "eat", it would run until 1.1. So it cuts "eat" short.
            mHost.RunUntil(() => false, words[0] == "" ? .6 : .1);
        }
        Assert.Equal(heard, string.Join(' ', told));
    }

    [Fact]
    public void A_clip_calls_at_its_frames_unless_its_object_is_switched_off()
    {
        var player = new SceneObject("unit").AddComponent<ClipPlayer>();
        player.Add(new("attack", 1));
        var heard = "";
        player.Finished += name => heard += name;
        player.Play("attack", speed: 2);
        player.CallAt("attack", 20, () => heard += "b");
        // A clip's frames count thirty to the second: at double speed frame 10 comes after 10 / 30
        // / 2 = .17 s and frame 20 after .33 s. The calls come by frame and not in the order they
        // were added, and Finished comes last, at .5 s.
        player.CallAt("attack", 10, () => heard += $"a{Time.Now:0.00} ");
        mHost.RunUntil(() => false, .6);
        Assert.Equal("a0.17 battack", heard);

        player.Play("attack");
        player.CallAt("attack", 5, () => heard += "never");
        // Switching off drops the calls that are still waiting, and switching on again does not
        // bring them back. Frame 5 would come after .17 s, well within the half second that
        // follows.
        player.Object.Active = false;
        player.Object.Active = true;
        mHost.RunUntil(() => false, .5);
        Assert.Equal("a0.17 battack", heard);
    }

    [Theory]
    [InlineData(0, 0, null, "near")]
    [InlineData(0, 0, "Camp", "far")]
    [InlineData(3, 0, null, "turned")]
    [InlineData(3, 1.2f, null, "")]
    [InlineData(9, 0, null, "")]
    public void A_ray_finds_the_nearest_box_of_its_layer(float x, float y, string? layer, string found)
    {
        // The sides are 2 long, so "far" begins at 8 behind "near" at 4. Only asking for the layer
        // Camp brings it out, and "off", closer than both, must not be met at all.
        Box("far", new(0, 0, 9), new(2)).Layer = "Camp";
        Box("near", new(0, 0, 5), new(2));
        Box("off", new(0, 0, 2), new(2)).Active = false;
        Box("turned", new(4.2f, 0, 5), new(2)).Transform.LocalRotation = Quaternion.CreateFromYawPitchRoll(MathF.PI / 4, 0, 0);
        var hit = Physics.Raycast(new(new(x, y, 0), Vector3.UnitZ), 100, layer);
        Assert.Equal(found, hit?.Object.Name ?? "");
        if (found == "near") Assert.Equal(new(0, 0, 4), hit!.Value.Point);

        static SceneObject Box(string name, Vector3 at, Vector3 size)
        {
            var made = new SceneObject(name);
            made.Transform.LocalPosition = at;
            made.AddComponent<BoxCollider>().Size = size;
            return made;
        }
    }

    [Fact]
    public void Timers_count_game_time_and_end_with_their_owner()
    {
        var (owner, ticks) = (new SceneObject("owner"), 0);
        Observable.Interval(TimeSpan.FromSeconds(.1), TestContext.Current.CancellationToken).Subscribe(_ => ticks++).AddTo(owner);
        // Stopping at 1.05 lies between two ticks, so a rounding error cannot add or lose one.
        mHost.RunUntil(() => false, 1.05);
        Assert.Equal(10, ticks);
        Time.Scale = 0;
        mHost.RunUntil(() => false, 1);
        Time.Scale = 1;
        // The delay counts game time as well. From 1.05 it reaches to 1.25, which lets the ticks
        // at 1.1 and 1.2 through and makes 12; the rest of the second adds none.
        owner.Destroy(seconds: .2f);
        mHost.RunUntil(() => false, 1);
        Assert.Equal((12, false), (ticks, owner.Alive));
    }

    // A game may begin anew in the middle of a frame.
    [Theory]
    [InlineData("routine")]
    [InlineData("timer")]
    [InlineData("stream")]
    [InlineData("tween")]
    public void Whatever_waits_for_frames_can_be_forgotten_from_within(string by)
    {
        var (heard, end) = ("", TestContext.Current.CancellationToken);
        void Say(string who)
        {
            heard += who + " ";
            if (who == by) Frames.Forget();
        }
        IEnumerator Steps()
        {
            while (true)
            {
                yield return null;
                Say("routine");
            }
        }
        // Two of each kind, so that the one that forgets has a twin waiting behind it, which must
        // fall silent within the same frame.
        for (var i = 0; i < 2; i++)
        {
            MainThread.StartRoutine(Steps());
            Observable.Interval(TimeSpan.FromMilliseconds(1), end).Subscribe(_ => Say("timer"));
            Observable.EveryUpdate(end).Subscribe(_ => Say("stream"));
            OrvEngine.Tweens.Run(9, _ => Say("tween"));
        }
        mHost.Frame();
        var before = heard;
        // The record must end with the one that forgot: neither its twin nor a kind that comes
        // later in the frame may speak after it. Kinds that had their turn earlier may stand
        // before it.
        Assert.EndsWith(by + " ", before);
        mHost.Frame();
        Assert.Equal((before, 0), (heard, Frames.Waiting));
    }

    public void Dispose()
    {
        // The host goes first, as it works with the folder for its content and data.
        mHost.Dispose();
        Directory.Delete(mFolder, recursive: true);
    }

    /// <summary>
    /// Writes each moment into Heard as one word, so a whole life can be compared as a line of
    /// text. Breaks can be set only while the object is made, because OnCreated may already need it
    /// when the component is added.
    /// </summary>
    sealed class Recorder : Component
    {
        public List<string> Heard { get; } = [];
        public string? Breaks { get; init; }
        public Action? Shown { get; set; }

        protected override void OnCreated() => Hear("created");

        protected override void OnEnabled()
        {
            Hear("enabled");
            Shown?.Invoke();
        }

        protected override void OnStart() => Hear("start");
        protected override void OnUpdate() => Hear("update");
        protected override void OnLateUpdate() => Hear("late");
        protected override void OnDisabled() => Hear("disabled");
        protected override void OnDestroyed() => Hear("destroyed");

        void Hear(string moment)
        {
            // Written before throwing, so the moment that breaks is in the record too. When
            // "enabled" breaks, Shown is not reached.
            Heard.Add(moment);
            if (moment == Breaks) throw new InvalidOperationException(moment);
        }
    }
}
