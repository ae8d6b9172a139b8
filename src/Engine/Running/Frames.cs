using System.Collections.Concurrent;
using System.Reflection;

namespace OrvEngine;

/// <summary>Drives every running component through a frame, always in the same order.</summary>
public static class Frames
{
    static readonly ConcurrentDictionary<Type, (bool Update, bool Late)> sOverrides = new();
    static readonly Runners sUpdates = new(component => component.OnUpdate());
    static readonly Runners sLateUpdates = new(component => component.OnLateUpdate());
    static readonly List<Component> sStarting = [];
    static readonly List<SceneObject> sDoomed = [];

    /// <summary>Routines, timers, streams and movements that still want a part of frames to come.</summary>
    public static int Waiting =>
        Routines.Count + GameTimeProvider.Shared.Count + EngineFrameProvider.Shared.Count + Tweens.Count;

    /// <summary>Drops all of them, for a game that begins anew.</summary>
    public static void Forget()
    {
        Routines.Clear();
        GameTimeProvider.Shared.Clear();
        EngineFrameProvider.Shared.Clear();
        Tweens.Clear();
    }

    /// <summary>
    /// One frame of this many real seconds. Input has been sampled; drawing comes after. More may have passed since the last
    /// one: when the machine slept, nothing moves on by hours, but the clock tells the right time.
    /// </summary>
    public static void Run(float seconds, double? passed = null)
    {
        Time.Advance(seconds, passed ?? seconds);
        Input.Dispatch();
        Start();
        sUpdates.Run();
        MainThread.RunPosted();
        Routines.Step();
        GameTimeProvider.Shared.Step();
        EngineFrameProvider.Shared.Step();
        Tweens.Step();
        ClipPlayer.StepAll();
        Start();
        sLateUpdates.Run();
        Routines.StepFrameEnd();
        Settle();
        Input.EndFrame();
    }

    /// <summary>Takes out what was destroyed in this frame and brings the layout up to date.</summary>
    public static void Settle()
    {
        for (var i = 0; i < sDoomed.Count; i++) sDoomed[i].DestroyNow();
        sDoomed.Clear();
        Layout.Step();
    }

    internal static void Add(Component component)
    {
        var (update, late) = sOverrides.GetOrAdd(component.GetType(), Overrides);
        if (update) sUpdates.Add(component);
        if (late) sLateUpdates.Add(component);
        if (!component.Started) sStarting.Add(component);
    }

    internal static void Remove(Component component)
    {
        sUpdates.Remove(component);
        sLateUpdates.Remove(component);
    }

    internal static void DestroyLater(SceneObject doomed) => sDoomed.Add(doomed);

    internal static void Clear()
    {
        sUpdates.Clear();
        sLateUpdates.Clear();
        sStarting.Clear();
        sDoomed.Clear();
    }

    static void Start()
    {
        for (var i = 0; i < sStarting.Count; i++)
        {
            var component = sStarting[i];
            if (component.Started || !component.Running) continue;
            component.Started = true;
            Faults.Guard(component, static starting => starting.OnStart());
        }
        sStarting.Clear();
    }

    static (bool, bool) Overrides(Type type)
    {
        const BindingFlags Any = BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public;
        return (Has(nameof(Component.OnUpdate)), Has(nameof(Component.OnLateUpdate)));

        bool Has(string name) => type.GetMethod(name, Any)!.DeclaringType != typeof(Component);
    }

    // Components may come and go during a pass: who comes waits for the next frame, who goes is passed over.
    sealed class Runners(Action<Component> step)
    {
        readonly List<Component?> mAll = [];
        readonly Dictionary<Component, int> mPlaces = [];

        public void Add(Component component)
        {
            if (mPlaces.TryAdd(component, mAll.Count)) mAll.Add(component);
        }

        public void Remove(Component component)
        {
            if (mPlaces.Remove(component, out var place)) mAll[place] = null;
        }

        public void Run()
        {
            var count = mAll.Count;
            for (var i = 0; i < count && i < mAll.Count; i++)
                if (mAll[i] is { } component)
                    Faults.Guard(component, step);
            if (mAll.Count > mPlaces.Count * 2 + 16) Close();
        }

        public void Clear()
        {
            mAll.Clear();
            mPlaces.Clear();
        }

        void Close()
        {
            mAll.RemoveAll(component => component == null);
            for (var i = 0; i < mAll.Count; i++) mPlaces[mAll[i]!] = i;
        }
    }
}
