using Logic;

namespace OrvGame;

/// <summary>Merges that the server has yet to make. One request is on its way at a time; whoever comes meanwhile waits.</summary>
/// <param name="camp">Its bag takes and gives the cards.</param>
/// <param name="confirmed">The server has made these merges; the cards that it made are in the bag.</param>
/// <param name="repair">The bag has changed otherwise than the player saw it.</param>
/// <param name="save">Saves the formations; false when there was nothing to save.</param>
public sealed class MergeQueue(CampManager camp, Action<IReadOnlyList<CombineStep>> confirmed, Action repair,
    Func<SaveRequest, bool> save)
{
    readonly List<CombineStep> mCombineSteps = [];
    readonly Queue<SaveRequest> mBehind = [];

    // What the last request carried, until its fate is known. A lost connection leaves it open.
    CombineStep[] mSent = [];
    bool mIsCombining;

    public IReadOnlyList<CombineStep> Steps => mCombineSteps;

    /// <summary>The bag has just come from the server, and none of these merges is made in it yet.</summary>
    public bool BagIsServers { get; private set; }

    public void Add(CombineStep step) => mCombineSteps.Add(step);

    /// <summary>Brings the server up to date: merges first, since formations name the cards that come of them.</summary>
    public void Send(SaveRequest request)
    {
        if (mIsCombining) mBehind.Enqueue(request);
        else if (mCombineSteps.Count == 0) Save(request);
        // They are sent after the login, which shows first what became of those before.
        else if (NetworkConnectionManager.Instance.LoggingIn) request.Failed?.Invoke();
        else SendSteps(request);
    }

    /// <summary>After a new login the bag is the server's. Merges that it has made are done, others are made anew.</summary>
    public void HandleRelogin()
    {
        mIsCombining = false;
        var made = mSent.SelectMany(step => step.Soldiers)
            .Any(soldier => soldier.ID < CampManager.NEWITEMIDSTART && !PlayerProxy.Instance.IsHaveItem(soldier.ID));
        BagIsServers = true;
        if (made) Confirm(mSent);
        mSent = [];
        mCombineSteps.RemoveAll(step => step.autoMerge || !ApplyIfPossible(step));
        BagIsServers = false;
    }

    /// <summary>Makes a merge in the bag, ahead of the server.</summary>
    public void Apply(CombineStep step)
    {
        camp.ConsumeBags([.. step.Soldiers]);
        camp.MergeBags([step.newSoldier], setCurrencyAnimationData: false, tryAddSoldiersToFormation: false);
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
                mSent = [];
                camp.ConsumeBags(reply.ConsumeSoldiers);
                Confirm(steps);
                Save(request);
                SendNext();
            },
            Sending.CoveredIf(request.ShowLoading),
            onFail: error =>
            {
                mIsCombining = false;
                // A plan that has changed nothing yet is given up; the player may ask for it again.
                mCombineSteps.RemoveAll(step => step.autoMerge);
                if (error != InitNetworkCommand.CODE_SOCKET_DISCONNECT) UndoAll();
                request.Failed?.Invoke();
                SendNext();
            });
        if (record != null) mSent = steps;
    }

    // The server doesn't agree. Kept, these steps would hold up every later save.
    void UndoAll()
    {
        mSent = [];
        foreach (var step in Enumerable.Reverse(mCombineSteps))
        {
            PlayerProxy.Instance.DeleteItem([step.newSoldier]);
            camp.MergeBags([.. step.Soldiers], setCurrencyAnimationData: false, tryAddSoldiersToFormation: false);
        }
        mCombineSteps.Clear();
        repair();
    }

    bool ApplyIfPossible(CombineStep step)
    {
        var possible = step.Soldiers.All(soldier => PlayerProxy.Instance.GetItemCountById(soldier.ID) > 0);
        if (possible) Apply(step);
        return possible;
    }

    void Confirm(CombineStep[] steps)
    {
        mCombineSteps.RemoveAll(steps.Contains);
        confirmed(steps);
    }

    void Save(SaveRequest request)
    {
        if (save(request)) return;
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
