/*
 * Queues the announcements and plays them on one strip, made at the first need and kept. Each Play
 * gets PlayNext as its ending, so the queue drains by itself.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Announces finished tasks of every kind, one after the other, over whatever screen is shown.</summary>
public sealed class TaskTipUIMediator : Mediator
{
    readonly Queue<TaskAniData> mAniQueue = [];
    TaskTipUI? TaskPanel;
    bool isPlaying;

    public override void OnRegister() => On<TaskAniData>(ApplicationFacade.TASK_UI_TIP, tip =>
    {
        mAniQueue.Enqueue(tip);
        // During a strip the tip only waits; a second Play would disturb the running one.
        if (!isPlaying) PlayNext();
    });

    [WithMainScreens]
    static void Start() => ApplicationFacade.Instance.RegisterMediator(new TaskTipUIMediator());

    static TaskTipUI MakeStrip() => AssetLoader.LoadAsset<Template>(Res.PREFAB_TASK_COMPLETE_TIP)!
        .Instantiate(UIManager.Instance.transTopMessage).GetComponent<TaskTipUI>()!;

    void PlayNext()
    {
        // An empty queue clears the flag, so the next tip starts playing again.
        isPlaying = mAniQueue.Count > 0;
        if (isPlaying) (TaskPanel ??= MakeStrip()).Play(mAniQueue.Dequeue(), PlayNext);
    }
}
