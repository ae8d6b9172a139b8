/*
 * Keeps a queue of questions and at most one on screen. Ask shows a question at once if none is
 * shown, while Enqueue only stores it until a dequeue or the close of another calls ShowNext. Each
 * second, and before each Ask, questions that no longer stand are withdrawn.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Asks one question at a time. Some questions wait until somebody calls for them; they hold up no other.</summary>
public sealed class ConfirmationMediator : Mediator
{
    readonly List<ConfirmationVO> mQueue = [];
    ConfirmationVO? mShown;
    ConfirmationUI? mDialog;

    public override void OnRegister()
    {
        On<ConfirmationVO>(ApplicationFacade.SHOW_CONFIRMATION, Ask);
        On<ConfirmationVO>(ApplicationFacade.ENQUEUE_CONFIRMATION, Enqueue);
        On(ApplicationFacade.SHOW_CONFIRMATION_DEQUEUE, () =>
        {
            if (mShown == null) ShowNext();
        });
        On(ApplicationFacade.CLOSE_CONFIRMATION, ShowNext);
        On<object>(ApplicationFacade.WITHDRAW_CONFIRMATION, subject => Withdraw(vo => vo.Subject == subject));
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, WithdrawOutlived);
    }

    void Ask(ConfirmationVO vo)
    {
        WithdrawOutlived();
        if (mShown == null && !IsAsked(vo)) Show(vo);
        else Enqueue(vo);
    }

    void Enqueue(ConfirmationVO vo)
    {
        if (!IsAsked(vo)) mQueue.Add(vo);
    }

    // A question with a subject is asked once for that subject. Others are the same when their words follow each other.
    bool IsAsked(ConfirmationVO vo)
    {
        // The shown question leads the list, so the head below is the one on screen or, without
        // one, the first that waits.
        var asked = mShown == null ? mQueue : [mShown, .. mQueue];
        if (vo.Subject != null) return asked.Any(other => other.Subject == vo.Subject);
        return asked is [{ Subject: null } head, ..] && head.content == vo.content;
    }

    void WithdrawOutlived() => Withdraw(vo => !vo.StillStands());

    void Withdraw(Predicate<ConfirmationVO> isOver)
    {
        // The queue is cleared first, so that ShowNext cannot bring up a question that is over as
        // well.
        mQueue.RemoveAll(isOver);
        if (mShown == null || !isOver(mShown)) return;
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
        // Set before the template has loaded, so that a question asked meanwhile joins the queue
        // instead of opening a second dialog.
        mShown = vo;
        AssetLoader.LoadAssetAsync<Template>(Res.PREFAB_CONFIRMATION_PANEL, template =>
        {
            if (mShown != vo) return; // withdrawn meanwhile
            mDialog = template?.Instantiate(UIManager.Instance.transComfirTrans).GetComponent<ConfirmationUI>();
            mDialog?.Show(vo);
        });
    }
}
