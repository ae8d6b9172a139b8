using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Asks one question at a time. Some questions wait until somebody calls for them; they hold up no other.</summary>
public sealed class ConfirmationMediator() : Mediator(NAME)
{
    public const string NAME = "ConfirmationMediator";

    readonly Queue<ConfirmationVO> mQueue = [];
    ConfirmationVO? mShown;

    public override IEnumerable<string> ListNotificationInterests() =>
    [
        ApplicationFacade.SHOW_CONFIRMATION, ApplicationFacade.ENQUEUE_CONFIRMATION,
        ApplicationFacade.SHOW_CONFIRMATION_DEQUEUE, ApplicationFacade.CLOSE_CONFIRMATION,
    ];

    public override void HandleNotification(Notification notification)
    {
        switch (notification)
        {
            case { Name: ApplicationFacade.SHOW_CONFIRMATION, Body: ConfirmationVO vo } when !IsAsked(vo):
                if (mShown == null) Show(vo);
                else mQueue.Enqueue(vo);
                break;
            case { Name: ApplicationFacade.ENQUEUE_CONFIRMATION, Body: ConfirmationVO vo } when !IsAsked(vo):
                mQueue.Enqueue(vo);
                break;
            case { Name: ApplicationFacade.SHOW_CONFIRMATION_DEQUEUE } when mShown == null:
                ShowNext();
                break;
            case { Name: ApplicationFacade.CLOSE_CONFIRMATION }:
                mShown = null;
                ShowNext();
                break;
        }
    }

    // The same question twice in a row is one question, even if its answers would do different things.
    bool IsAsked(ConfirmationVO vo) => (mShown ?? mQueue.FirstOrDefault())?.content == vo.content;

    void ShowNext()
    {
        if (mQueue.TryDequeue(out var next)) Show(next);
    }

    void Show(ConfirmationVO vo)
    {
        mShown = vo;
        AssetLoader.LoadAssetAsync<Template>(Res.PREFAB_CONFIRMATION_PANEL, template =>
            template?.Instantiate(UIManager.Instance.transComfirTrans).GetComponent<ConfirmationUI>()!.Show(vo));
    }
}
