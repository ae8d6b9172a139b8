using R3;

namespace OrvGame;

/// <summary>Counts anew what waits for the player, whenever a feature says that something about it has changed.</summary>
public sealed class RedDotManager : Singleton<RedDotManager>
{
    // Most dots refresh all leaves below them; these others.
    static readonly Dictionary<RedDotEnum, RedDotEnum[]> sRefreshes = new()
    {
        [RedDotEnum.Root_LeftSidebar] =
            [RedDotEnum.Root_LeftSidebar_Activity_SevenDay, RedDotEnum.Root_LeftSidebar_Activity_SignIn],
        [RedDotEnum.Root_Territory] = [],
        [RedDotEnum.Root_Territory_Guild_Setting] = [],
        [RedDotEnum.Root_Territory_Guild_Activity] = [],
        [RedDotEnum.Root_Challenge] =
        [
            RedDotEnum.Root_Challenge_Arena_Reward_Normal, RedDotEnum.Root_Challenge_Arena_Reward_Legend,
            RedDotEnum.Root_Challenge_Tower_Reward, RedDotEnum.Root_Challenge_SpDungeon,
            RedDotEnum.Root_Challenge_NFTArena_Challenge, RedDotEnum.Root_Challenge_NFTArena_Task,
            RedDotEnum.Root_Challenge_NFTArena_BattleLog,
        ],
        [RedDotEnum.Root_Territory_BattleHall_BlueFlag] = Flags,
        [RedDotEnum.Root_Territory_BattleHall_RedFlag] = Flags,
    };

    static RedDotEnum[] Flags =>
        [RedDotEnum.Root_Territory_BattleHall_BlueFlag, RedDotEnum.Root_Territory_BattleHall_RedFlag];

    static readonly Dictionary<RedDotEnum, Func<int?>> sChecks =
        MarkedMethods.Find<RedDotLeafAttribute, Func<int?>>().ToDictionary(found => found.Mark.Leaf, found => found.Call);

    static readonly RedDotEnum[] sWithDeadline =
        [.. MarkedMethods.Marked<RedDotLeafAttribute>().Where(found => found.Mark.HasDeadline).Select(found => found.Mark.Leaf)];

    readonly RedDotSystem mRedDotSystem = new();

    RedDotManager() { }

    public void FreshRedDot(RedDotEnum id)
    {
        foreach (var leaf in sRefreshes.GetValueOrDefault(id) ?? mRedDotSystem.LeavesOf(id))
            if (sChecks[leaf]() is { } count) SetInvoke(leaf, count);
    }

    public int GetRedDotNodePointNum(RedDotEnum id) => mRedDotSystem.Find(id)?.pointNum ?? 0;

    public void SetInvoke(RedDotEnum id, int count) => mRedDotSystem.Find(id)?.SetRedPointNum(count);

    /// <summary>
    /// Tells the present count at once, and from now on every change, in the place of whoever was told before. Dispose the answer
    /// to hear no more.
    /// </summary>
    public IDisposable SetRedDotNodeCallBack(RedDotEnum id, Action<RedDotNode> callback)
    {
        if (mRedDotSystem.Find(id) is not { } node) return Disposable.Empty;
        callback(node);
        node.numChangeFunc = callback;
        return Disposable.Create(() =>
        {
            if (node.numChangeFunc == callback) node.numChangeFunc = null;
        });
    }

    [EverySecond]
    static void FollowClock()
    {
        foreach (var leaf in sWithDeadline)
            if (sChecks[leaf]() is { } count && count != Instance.GetRedDotNodePointNum(leaf)) Instance.SetInvoke(leaf, count);
    }
}
