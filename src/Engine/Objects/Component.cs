using System.Collections;

namespace OrvEngine;

/// <summary>What a scene object can do: behaviour, a drawing, a control. Override the callbacks that you need.</summary>
public abstract class Component
{
    bool mEnabled = true;

    public SceneObject Object { get; internal set; } = null!;

    public Transform Transform => Object.Transform;

    /// <summary>False from the end of the frame in which the component or its object was destroyed.</summary>
    public bool Alive { get; internal set; } = true;

    public string Name
    {
        get => Object.Name;
        set => Object.Name = value;
    }

    public bool Enabled
    {
        get => mEnabled;
        set
        {
            if (mEnabled == value) return;
            mEnabled = value;
            Refresh();
        }
    }

    /// <summary>Enabled, and its object active in the whole tree above it.</summary>
    public bool Running { get; private set; }

    internal bool Created { get; set; }
    internal bool Started { get; set; }

    /// <summary>Once, when the object has been made whole, whether it is active or not.</summary>
    protected internal virtual void OnCreated() { }

    /// <summary>Each time the component starts to run.</summary>
    protected internal virtual void OnEnabled() { }

    /// <summary>Once, before the first update.</summary>
    protected internal virtual void OnStart() { }

    protected internal virtual void OnUpdate() { }

    /// <summary>After all updates, routines and clips of the frame, before layout and drawing.</summary>
    protected internal virtual void OnLateUpdate() { }

    protected internal virtual void OnDisabled() { }

    protected internal virtual void OnDestroyed() { }

    protected internal virtual void OnQuit() { }

    protected internal virtual void OnPause(bool paused) { }

    /// <summary>Another program has the keyboard now, while the game goes on.</summary>
    protected internal virtual void OnFocusLost() { }

    public T? GetComponent<T>() where T : class => Object.GetComponent<T>();

    /// <summary>Runs step by step, once a frame, until it ends or this component's object goes inactive.</summary>
    public Routine StartRoutine(IEnumerator steps) => Routines.Start(steps, this);

    public void StopAllRoutines() => Routines.StopAll(this);

    internal void Refresh()
    {
        var run = Alive && mEnabled && Created && Object.ActiveInTree;
        if (run == Running) return;
        Running = run;
        if (run)
        {
            Frames.Add(this);
            Faults.Guard(this, static component => component.OnEnabled());
        }
        else
        {
            Frames.Remove(this);
            Faults.Guard(this, static component => component.OnDisabled());
        }
    }
}
