using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Asks one question at a time. Some questions wait until somebody calls for them; they hold up no other.</summary>
public sealed class ConfirmationMediator() : Mediator(NAME)
{
    public const string NAME = "ConfirmationMediator";

    readonly List<ConfirmationVO> mQueue = [];
    ConfirmationVO? mShown;
    ConfirmationUI? mDialog;

    public override IEnumerable<string> ListNotificationInterests() =>
    [
        ApplicationFacade.SHOW_CONFIRMATION, ApplicationFacade.ENQUEUE_CONFIRMATION,
        ApplicationFacade.SHOW_CONFIRMATION_DEQUEUE, ApplicationFacade.CLOSE_CONFIRMATION,
        ApplicationFacade.WITHDRAW_CONFIRMATION,
    ];

    public override void HandleNotification(Notification notification)
    {
        switch (notification)
        {
            case { Name: ApplicationFacade.SHOW_CONFIRMATION, Body: ConfirmationVO vo } when !IsAsked(vo):
                if (mShown == null) Show(vo);
                else mQueue.Add(vo);
                break;
            case { Name: ApplicationFacade.ENQUEUE_CONFIRMATION, Body: ConfirmationVO vo } when !IsAsked(vo):
                mQueue.Add(vo);
                break;
            case { Name: ApplicationFacade.SHOW_CONFIRMATION_DEQUEUE } when mShown == null:
                ShowNext();
                break;
            case { Name: ApplicationFacade.CLOSE_CONFIRMATION }:
                ShowNext();
                break;
            case { Name: ApplicationFacade.WITHDRAW_CONFIRMATION, Body: { } subject }:
                Withdraw(subject);
                break;
        }
    }

    // A question with a subject is asked once for that subject. Others are the same when their words follow each other.
    bool IsAsked(ConfirmationVO vo)
    {
        var asked = mShown == null ? mQueue : [mShown, .. mQueue];
        if (vo.Subject != null) return asked.Any(other => other.Subject == vo.Subject);
        return asked is [{ Subject: null } head, ..] && head.content == vo.content;
    }

    void Withdraw(object subject)
    {
        mQueue.RemoveAll(vo => vo.Subject == subject);
        if (mShown?.Subject != subject) return;
        mDialog?.Close();
        ShowNext();
    }

    void ShowNext()
    {
        mShown = null;
        mDialog = null;
        if (mQueue is not [var next, ..]) return;
        mQueue.RemoveAt(0);
        Show(next);
    }

    void Show(ConfirmationVO vo)
    {
        mShown = vo;
        AssetLoader.LoadAssetAsync<Template>(Res.PREFAB_CONFIRMATION_PANEL, template =>
        {
            if (mShown != vo) return; // withdrawn meanwhile
            mDialog = template?.Instantiate(UIManager.Instance.transComfirTrans).GetComponent<ConfirmationUI>();
            mDialog?.Show(vo);
        });
    }
}
