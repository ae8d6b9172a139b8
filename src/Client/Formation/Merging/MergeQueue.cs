using Logic;

namespace OrvGame;

/// <summary>Merges that the server has yet to make. One request is on its way at a time; whoever comes meanwhile waits.</summary>
/// <remarks>
/// The bag is the server's, and on top of it lie the merges that the player has made by hand. When the server answers they are
/// taken off, and those that it has yet to make are put on again.
/// </remarks>
public sealed class MergeQueue(CampManager camp)
{
    readonly List<CombineStep> mCombineSteps = [];
    readonly Queue<SaveRequest> mBehind = [];
    readonly List<Action> mChanges = [];

    // What the last request carried, until its fate is known. A lost connection leaves it open.
    CombineStep[] mSent = [];
    bool mIsCombining;

    public IReadOnlyList<CombineStep> Steps => mCombineSteps;

    public void Add(CombineStep step)
    {
        mCombineSteps.Add(step);
        if (!step.autoMerge) Apply(step);
    }

    /// <summary>Brings the server up to date: merges first, since formations name the cards that come of them.</summary>
    public void Send(SaveRequest request)
    {
        if (mIsCombining) mBehind.Enqueue(request);
        else if (mCombineSteps.Count == 0) Save(request);
        // They are sent after the login, which shows first what became of those before.
        else if (NetworkConnectionManager.Instance.LoggingIn) request.Failed?.Invoke();
        else SendSteps(request);
    }

    /// <summary>The server sends the cards that it makes ahead of its answer. They come into the bag together with it.</summary>
    public void ChangeBag(Action change)
    {
        if (mIsCombining) mChanges.Add(change);
        else change();
    }

    /// <summary>After a new login the bag is the server's, with or without the merges that were on their way.</summary>
    public void HandleRelogin()
    {
        mIsCombining = false;
        mChanges.Clear();
        var made = mSent.SelectMany(step => step.Soldiers)
            .Any(soldier => soldier.ID < CampManager.NEWITEMIDSTART && !PlayerProxy.Instance.IsHaveItem(soldier.ID));
        if (mCombineSteps.Count > 0) Settle(made ? mSent : []);
    }

    void SendSteps(SaveRequest request)
    {
        var steps = mCombineSteps.ToArray();
        mIsCombining = true;
        Request.QuietRefusals("combine_soldier", ErrorCode.InvalidRequest); // undone below
        var message = new C2S_CombineSoldier();
        foreach (var step in steps)
            message.SoldierCombines.Add(new SoldiersCombine { Soldiers = { step.Soldiers.Select(ForServer) } });
        var record = Request.Send<S2C_CombineSoldier>(message, "combine_soldier",
            reply =>
            {
                mIsCombining = false;
                TakeOff();
                camp.ConsumeBags(reply.ConsumeSoldiers);
                Settle(steps);
                Save(request);
                SendNext();
            },
            Sending.CoveredIf(request.ShowLoading),
            onFail: error =>
            {
                mIsCombining = false;
                if (error != InitNetworkCommand.CODE_SOCKET_DISCONNECT)
                {
                    // Kept, these merges would hold up every later save.
                    TakeOff();
                    mCombineSteps.Clear();
                    Settle([]);
                }
                request.Failed?.Invoke();
                SendNext();
            });
        if (record != null) mSent = steps;
    }

    // Leaves the server's bag.
    void TakeOff()
    {
        foreach (var step in Enumerable.Reverse(mCombineSteps).Where(step => !step.autoMerge))
        {
            PlayerProxy.Instance.DeleteItem([step.newSoldier]);
            camp.MergeBags(step.Soldiers, setCurrencyAnimationData: false, tryAddSoldiersToFormation: false);
        }
        foreach (var change in mChanges) change();
        mChanges.Clear();
    }

    // The bag is the server's, which has made these merges. The others are made on top of it again, as far as they still can
    // be; a plan that has changed nothing yet is given up.
    void Settle(IReadOnlyList<CombineStep> made)
    {
        mSent = [];
        mCombineSteps.RemoveAll(made.Contains);
        camp.FillUniqueIdIs0Item(made);
        var lost = mCombineSteps.Where(step => step.autoMerge || !ApplyIfPossible(step)).ToArray();
        mCombineSteps.RemoveAll(lost.Contains);
        camp.RefreshTotalFormationCell(made, lost);
    }

    void Apply(CombineStep step)
    {
        camp.ConsumeBags(step.Soldiers);
        camp.MergeBags([step.newSoldier], setCurrencyAnimationData: false, tryAddSoldiersToFormation: false);
    }

    bool ApplyIfPossible(CombineStep step)
    {
        var possible = step.Soldiers.All(soldier => PlayerProxy.Instance.GetItemCountById(soldier.ID) > 0);
        if (possible) Apply(step);
        return possible;
    }

    void Save(SaveRequest request)
    {
        if (camp.Save(request)) return;
        // During a login nothing is sent, whatever there may be to save.
        if (NetworkConnectionManager.Instance.LoggingIn) request.Failed?.Invoke();
        else request.Done?.Invoke();
    }

    // Those without merges of their own wait for no reply, so all of them go on at once.
    void SendNext()
    {
        while (!mIsCombining && mBehind.TryDequeue(out var next)) Send(next);
    }

    // The server doesn't know the ids of cards that were made here; any equal one will do.
    static Item ForServer(Item soldier) =>
        soldier.ID < CampManager.NEWITEMIDSTART ? soldier : new() { TempID = soldier.TempID, Count = 1 };
}

/// <summary>Somebody wants the server to know all merges and formations.</summary>
public sealed record SaveRequest(Action? Done, Action? Failed, bool ShowLoading);
