/*
 * Checks the order in which components hear of their lives, and how routines, timers and streams
 * wait and end. The tests act on scene objects between frames of mStage and compare what was
 * noted, mostly through Recorder, which writes down each callback and can throw or run an action
 * from within. Both the order and the number of entries count, so a callback that comes twice
 * fails a test just like a missing one.
 */
using System.Collections;
using OrvEngine;
using R3;

namespace OrvTests;

/// <summary>Objects, routines and timers, as everything else counts on them.</summary>
[Collection("host")]
public sealed class ObjectTests : IDisposable
{
    readonly EngineStage mStage = new();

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
        var (parent, child) = (new SceneObject("parent"), new SceneObject("child"));
        // Moving the child under this inactive parent switches it off while its own Active stays
        // true.
        var hidden = new SceneObject("hidden") { Active = false };
        child.Transform.SetParent(parent.Transform);
        // Being created and enabled is heard right here, before any frame, while start waits for
        // the first frame in which the component is active.
        var told = child.AddComponent<Recorder>();
        var acts = new Dictionary<string, Action>
        {
            ["on"] = () => child.Active = true, ["off"] = () => child.Active = false,
            ["parent on"] = () => parent.Active = true, ["parent off"] = () => parent.Active = false,
            ["component on"] = () => told.Enabled = true, ["component off"] = () => told.Enabled = false,
            ["destroy"] = child.Destroy, ["destroy now"] = child.DestroyNow, ["remove"] = () => child.RemoveComponent(told),
            ["away"] = () => child.Transform.SetParent(hidden.Transform),
            ["parent destroy now destroy now"] = () =>
            {
                // The parent takes the child with it, so the second call meets an object that is
                // already destroyed and must add nothing to what was heard.
                parent.DestroyNow();
                child.DestroyNow();
            },
        };
        var parts = steps.Split('|');
        for (var i = 0; i < parts.Length; i++)
        {
            // A frame runs before each part but the first. "off|on||" is therefore off, frame, on,
            // frame, frame, which gives one start and two updates.
            if (i > 0) mStage.Frame();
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
        // The event is static, so the finally block has to take the handler off again, or it would
        // go on listening during later tests.
        Log.Written += Note;
        try
        {
            var (broken, other) = (new SceneObject("one"), new SceneObject("two"));
            // The healthy object is a child of the broken one, so a mistake in the parent could
            // also cut off what is passed down the tree.
            other.Transform.SetParent(broken.Transform);
            // The recorder is handed over ready-made, because Breaks must be set before OnCreated
            // runs.
            broken.AddComponent(new Recorder { Breaks = moment });
            var heard = other.AddComponent<Recorder>().Heard;
            var thrown = 0;
            for (var i = 0; i < 3; i++)
            {
                // Destroy takes effect at the end of the coming frame, so the last round still
                // updates before "disabled" and "destroyed" are heard.
                if (i == 2) broken.Destroy();
                // The stage's Frame throws what a component threw, even if that happened in
                // AddComponent before the frame.
                thrown += Record.Exception(() => mStage.Frame()) is InvalidOperationException ? 1 : 0;
            }
            Assert.Equal("created enabled start update late update late update late disabled destroyed", string.Join(' ', heard));
            // A mistake in "update" or "late" is thrown in all three frames but logged once. The
            // other moments come once, so they throw once.
            Assert.Equal((1, moment is "update" or "late" ? 3 : 1), (told.Count, thrown));
        }
        finally
        {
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
        // The second of five acts while its parent is still going through the children, with
        // siblings both before and after it.
        all[1].Shown = () =>
        {
            var own = all[1].Object;
            if (change == "leave") own.Transform.SetParent(null);
            else if (change == "destroy") own.DestroyNow();
            else if (change == "move") own.Transform.SetAsLastSibling();
            else new SceneObject("more").Transform.SetParent(parent.Transform);
        };
        parent.Active = true;
        mStage.Frame();
        // Each living recorder must be told exactly once, even if its place among the siblings
        // changed meanwhile. In the "destroy" case the second is no longer alive and is left out.
        foreach (var child in all.Where(child => child.Alive))
            Assert.Equal("created enabled start update late", string.Join(' ', child.Heard));
        parent.DestroyNow();
        // Only the child that left its parent outlives it.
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
        // StartRoutine runs to the first yield at once, so "begun" is there before any frame.
        var routine = owner.StartRoutine(Steps());
        Assert.Equal(["begun"], heard);
        mStage.Until(() => heard.Count == 4, 1);
        // With game time stopped, RealSeconds still runs out. The routine then waits for open,
        // which is set only after that.
        Time.Scale = 0;
        mStage.Play(.2);
        open = true;
        mStage.Frame();
        Assert.Equal(["begun", "frame 1", "inner", "0.1 s", "0.2 s", "open"], heard);
        // Steps never ends by itself, so only switching its object off can finish it.
        owner.Object.Active = false;
        mStage.Frame();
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
        // The posted call runs within the next frame, so the routine begins in the middle of frame
        // + 1. Its yield of null lasts until frame + 2, and FrameEnd is still reached in that same
        // frame.
        MainThread.Post(() => MainThread.StartRoutine(Count()));
        var frame = Time.Frame;
        mStage.Frame();
        mStage.Frame();
        Assert.Equal([$"{frame + 1}", $"{frame + 2}", $"{frame + 2}"], heard);
    }

    [Fact]
    public void Timers_count_game_time_and_end_with_their_owner()
    {
        var (owner, ticks) = (new SceneObject("owner"), 0);
        owner.Bind(Observable.Interval(TimeSpan.FromSeconds(.1), TestContext.Current.CancellationToken).Subscribe(_ => ticks++));
        // Ticks fall at .1 to 1.0 s, which makes ten. The extra .05 keeps the end of the span away
        // from a tick.
        mStage.Play(1.05);
        Assert.Equal(10, ticks);
        Time.Scale = 0;
        mStage.Play(1);
        Time.Scale = 1;
        // Time stood still at 1.05 s, so this goes on to 1.25 and adds the ticks at 1.1 and 1.2.
        // After Destroy the count stays at 12.
        mStage.Play(.2);
        owner.Destroy();
        mStage.Play(1);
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
        // Two of each kind are waiting, so when the first one calls Forget, another of its kind is
        // still in line and must stay silent. The timer of one millisecond is due in the first
        // frame, and the tween of 9 seconds is far from its end.
        for (var i = 0; i < 2; i++)
        {
            MainThread.StartRoutine(Steps());
            Observable.Interval(TimeSpan.FromMilliseconds(1), end).Subscribe(_ => Say("timer"));
            Observable.EveryUpdate(end).Subscribe(_ => Say("stream"));
            OrvEngine.Tweens.Run(9, _ => Say("tween"));
        }
        mStage.Frame();
        var before = heard;
        // Nothing may speak after the one that called Forget, neither in the rest of this frame
        // nor in the next.
        Assert.EndsWith(by + " ", before);
        mStage.Frame();
        Assert.Equal((before, 0), (heard, Frames.Waiting));
    }

    public void Dispose() => mStage.Dispose();

    sealed class Recorder : Component
    {
        public List<string> Heard { get; } = [];
        public string? Breaks { get; init; }
        public Action? Shown { get; set; }

        protected override void OnCreated() => Hear("created");

        protected override void OnEnabled()
        {
            Hear("enabled");
            // Runs at each enabling, after the moment is noted, and not at all if Hear throws.
            Shown?.Invoke();
        }

        protected override void OnStart() => Hear("start");
        protected override void OnUpdate() => Hear("update");
        protected override void OnLateUpdate() => Hear("late");
        protected override void OnDisabled() => Hear("disabled");
        protected override void OnDestroyed() => Hear("destroyed");

        void Hear(string moment)
        {
            // The moment is noted before the throw, so a broken recorder also keeps a record of
            // it.
            Heard.Add(moment);
            if (moment == Breaks) throw new InvalidOperationException(moment);
        }
    }
}
