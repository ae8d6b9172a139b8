/*
 * Checks four parts of the framework: singletons and their common end, published events, the
 * facade's notifications, and pooled objects. The small classes at the bottom are the tests' own
 * services, commands, mediators and components, and they record what is done to them. Singletons,
 * event subscriptions and pools outlive a single call, so tests clean up by
 * SingletonCreator.Dispose, EventManager.Clear or the end of a stage, and the collection keeps
 * them from running at the same time.
 */
using OrvEngine;
using R3;

namespace OrvTests;

/// <summary>Services, events, notifications and pools.</summary>
[Collection("host")]
public class FrameworkTests
{
    [Fact]
    public void Services_live_until_all_are_disposed_together()
    {
        var first = Counter.Instance;
        Assert.Same(first, Counter.Instance);
        SingletonCreator.Dispose();
        Assert.NotSame(first, Counter.Instance);
        // The first instance was set up once and ended once; asking for the service again made a
        // new object and did not revive the old one.
        Assert.Equal((1, 1), (first.Inits, first.Ends));
        Assert.Contains(nameof(Open), Assert.Throws<InvalidOperationException>(() => Open.Instance).Message);
        // This ends the second Counter, which would otherwise be left for the next test.
        SingletonCreator.Dispose();
    }

    /// <summary>
    /// Guest asks for Counter only while it is destroyed, when the game is already ending. The
    /// service is created that late and must still be disposed.
    /// </summary>
    [Fact]
    public void A_service_that_is_asked_for_at_the_very_end_goes_with_the_others()
    {
        using var stage = new EngineStage();
        var guest = new SceneObject("guest").AddComponent<Guest>();
        GameBoot.End();
        Assert.Equal(1, guest.Asked!.Ends);
    }

    [Fact]
    public void Events_reach_those_who_asked_for_exactly_their_class()
    {
        var heard = "";
        // Nobody listens yet, and the event is not kept for later subscribers. Those to object do
        // not hear a Shout either, as the class has to match exactly.
        EventManager.Publish(new Shout());
        EventManager.GetEvent<Shout>().Subscribe(_ => heard += "a");
        EventManager.GetEvent<Shout>().Subscribe(_ => heard += "b");
        EventManager.GetEvent<object>().Subscribe(_ => heard += "c");
        EventManager.Publish(new Shout());
        EventManager.Clear();
        EventManager.Publish(new Shout());
        Assert.Equal("ab", heard);
    }

    /// <summary>
    /// The inner notification is delivered completely before the command goes on. "first" then
    /// removes "second" while "greet" is still being passed round, and "second" must not hear it
    /// any more.
    /// </summary>
    [Fact]
    public void A_notification_runs_its_command_first_and_passes_over_who_has_gone()
    {
        using var stage = new ClientStage();
        var (facade, heard) = (ApplicationFacade.Instance, "");
        facade.RegisterCommand("greet", () => new Act(() =>
        {
            heard += "command ";
            facade.SendNotification("inner");
            heard += "done ";
        }));
        facade.RegisterMediator(new Listener("first", "greet", () =>
        {
            heard += "first ";
            facade.RemoveMediator("second");
        }));
        facade.RegisterMediator(new Listener("second", "greet", () => heard += "second "));
        facade.RegisterMediator(new Listener("third", "inner", () => heard += "inner "));
        facade.SendNotification("greet");
        Assert.Equal("command inner done first ", heard);
    }

    [Fact]
    public void Pools_lend_the_same_objects_again_and_keep_no_more_than_they_may()
    {
        using var stage = new FormStage();
        FormStage.AddForm("Arrow", UIFormType.Window);
        var pools = PoolSystem.Instance;
        const string Address = "Prefabs/UI/Arrow";
        var (first, second) = (pools.Spawn(Address)!, pools.Spawn(Address)!);
        Assert.True(pools.Recycle(Address, first));
        // Returning the same object twice must not store it twice, or two later callers would
        // share it.
        pools.Recycle(Address, first);
        pools.Recycle(Address, second);
        stage.Frame();
        // The pool keeps the first object, switched off, and has no room for the second, which is
        // destroyed.
        Assert.Equal((true, false, false), (first.Alive, first.Active, second.Alive));
        Assert.Same(first, pools.Spawn(Address));
        Assert.True(first.Active);
        Assert.NotSame(first, pools.Spawn(Address));
        Assert.False(pools.Recycle("Prefabs/UI/Nobody", first));
    }

    [Fact]
    public void What_is_left_of_a_battle_goes_back_to_its_pool_once()
    {
        using var stage = new FormStage();
        FormStage.AddForm("Arrow", UIFormType.Window);
        const string Address = "Prefabs/UI/Arrow";
        var pools = PoolSystem.Instance;
        var arrow = pools.Spawn(Address)!;
        // The arrow is switched off but was never returned; recycling has to find it all the same.
        arrow.Active = false;
        arrow.AddComponent<Flight>().Follow(Address);
        pools.RecycleActiveVfx();
        Assert.Same(arrow, pools.Spawn(Address));
        // The arrow is in use again and follows no path now, so a second round must leave it
        // active.
        pools.RecycleActiveVfx();
        Assert.True(arrow.Active);
    }

    sealed class Act(Action action) : SimpleCommand
    {
        public override void Execute(Notification notification) => action();
    }

    /// <summary>
    /// Subscribes when it is registered, so it hears nothing before RegisterMediator.
    /// </summary>
    sealed class Listener(string name, string interest, Action heard) : Mediator
    {
        public override string MediatorName => name;

        public override void OnRegister() => On(interest, heard);
    }

    sealed class Counter : Singleton<Counter>
    {
        /// <summary>
        /// The constructor has to be private; Open below has a public one and is refused by name.
        /// </summary>
        Counter() { }

        public int Inits, Ends;

        public override void OnSingletonInit() => Inits++;

        public override void Dispose()
        {
            Ends++;
            base.Dispose();
        }
    }

    sealed class Guest : Component
    {
        public Counter? Asked;

        protected override void OnDestroyed() => Asked = Counter.Instance;
    }

    sealed class Open : Singleton<Open>
    {
        public Open() { }
    }

    sealed record Shout;

    sealed class Flight : VFXActionHelper
    {
        public void Follow(string path) => Begin(path);
    }
}
