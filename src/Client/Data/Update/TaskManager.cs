namespace OrvGame;

/// <summary>Runs the steps of a content update one after the other. One that fails stays, to be run again.</summary>
public sealed class TaskManager
{
    readonly Queue<UpdateTask> mTaskQueue = [];

    public TaskManager() => onFailed = _ => NetworkDialogs.AskToRetry("ui_common_desc_01", Run);

    public Action? onCompleted { get; set; }

    /// <summary>Hears why a step failed. Unless it is replaced, it asks the player to try again.</summary>
    public Action<string> onFailed { get; set; }

    public bool IsCompleted => mTaskQueue.Count == 0;

    public void AddTask(UpdateTask task) => mTaskQueue.Enqueue(task);

    public void Run()
    {
        if (mTaskQueue.TryPeek(out var head)) head.Run();
    }

    public void Update()
    {
        if (!mTaskQueue.TryPeek(out var head) || !head.IsCompleted) return;
        mTaskQueue.Dequeue();
        if (IsCompleted) onCompleted?.Invoke();
        else Run();
    }
}
