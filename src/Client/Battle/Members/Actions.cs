namespace OrvGame;

/// <summary>A small job that takes time.</summary>
public abstract class BaseAction
{
    public bool Finished { get; protected set; }

    public bool Started { get; private set; }

    /// <summary>Begins with the first step, goes on with those after it.</summary>
    public void Step(float elapsed)
    {
        if (Started) Update(elapsed);
        else
        {
            Started = true;
            Start();
        }
    }

    protected virtual void Start() { }

    protected abstract void Update(float elapsed);
}

/// <summary>Runs its jobs at the same time, or one after the other.</summary>
public sealed class ActionManager(bool sequence = false)
{
    readonly List<BaseAction> mActionList = [];
    int mNext;

    /// <summary>Nothing begins or goes on meanwhile.</summary>
    public bool Paused { get; set; }

    public int Count => mActionList.Count;

    public void PushAction(BaseAction action) => mActionList.Add(action);

    public void DeleteAction(BaseAction action)
    {
        var place = mActionList.IndexOf(action);
        if (place < 0) return;
        mActionList.RemoveAt(place);
        if (place < mNext) mNext--;
    }

    /// <summary>Drops all of them; none of their callbacks runs.</summary>
    public void Clear()
    {
        mActionList.Clear();
        mNext = 0;
    }

    // A job may bring new ones, which still get their turn, or delete any, itself included.
    public void Update(float elapsed)
    {
        if (Paused) return;
        for (mNext = 0; mNext < mActionList.Count;)
        {
            var action = mActionList[mNext++];
            action.Step(elapsed);
            if (action.Finished) DeleteAction(action);
            if (sequence) return;
        }
    }
}

/// <summary>Plays a clip on a unit, with calls at frames of it and at its end.</summary>
public sealed class PlayAnimationAction(Member member, string name) : BaseAction
{
    List<(int Frame, Action Call)>? mFrameEvents;

    /// <summary>At the clip's end, or at once when the unit has no such clip. Not when another one comes between.</summary>
    public Action? mFinishedCallback { get; set; }

    public void SetProcess(int frame, Action callback) => (mFrameEvents ??= new(capacity: 1)).Add((frame, callback));

    protected override void Start()
    {
        var helper = member.Animation;
        helper.ClearAnimationEvents(name);
        if (!helper.Play(name))
        {
            Finish();
            return;
        }
        if (mFrameEvents != null)
            foreach (var (frame, call) in mFrameEvents) helper.SetProcess(name, frame, call);
    }

    protected override void Update(float elapsed)
    {
        if (member.Animation.IsPlayCompleted(name)) Finish();
        else if (!member.Animation.IsPlaying(name)) Finished = true;
    }

    void Finish()
    {
        Finished = true;
        mFinishedCallback?.Invoke();
    }
}
