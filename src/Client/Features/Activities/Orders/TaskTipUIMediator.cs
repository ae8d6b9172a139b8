using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Announces finished tasks of every kind, one after the other, over whatever screen is shown.</summary>
public sealed class TaskTipUIMediator : Mediator
{
    const string Strip = "Assets/Dunmarch/OTA/Prefabs/UI/Task/prefab_task_complete_tip.prefab";

    readonly Queue<TaskAniData> mAniQueue = [];
    TaskTipUI? TaskPanel;
    bool isPlaying;

    public override void OnRegister() => On<TaskAniData>(ApplicationFacade.TASK_UI_TIP, tip =>
    {
        mAniQueue.Enqueue(tip);
        if (!isPlaying) PlayNext();
    });

    [WithMainScreens]
    static void Start() => ApplicationFacade.Instance.RegisterMediator(new TaskTipUIMediator());

    static TaskTipUI MakeStrip() =>
        AssetLoader.LoadAsset<Template>(Strip)!.Instantiate(UIManager.Instance.transTopMessage).GetComponent<TaskTipUI>()!;

    void PlayNext()
    {
        isPlaying = mAniQueue.Count > 0;
        if (isPlaying) (TaskPanel ??= MakeStrip()).Play(mAniQueue.Dequeue(), PlayNext);
    }
}
