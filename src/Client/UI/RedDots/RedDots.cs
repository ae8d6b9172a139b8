using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>
/// Marks a static method that counts what waits at a leaf: a number, or 0 and 1. None leaves the count as it was, for what is
/// not unlocked.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class RedDotLeafAttribute(RedDotEnum leaf) : Attribute
{
    public RedDotEnum Leaf { get; } = leaf;
}

/// <summary>A place for a red dot. It shows the sum of what waits below it.</summary>
public sealed class RedDotNode(string nodeName, RedDotNode? parent)
{
    public string nodeName { get; } = nodeName;

    public RedDotNode? parent { get; } = parent;

    public int pointNum { get; private set; }

    /// <summary>The badge that shows it; the last one that was bound.</summary>
    public Action<RedDotNode>? numChangeFunc { get; set; }

    public Dictionary<string, RedDotNode> dicChilds { get; } = [];

    /// <summary>Only leaves can be counted.</summary>
    public void SetRedPointNum(int count)
    {
        if (dicChilds.Count > 0) return;
        pointNum = count;
        numChangeFunc?.Invoke(this);
        parent?.ChangePredPointNum();
    }

    void ChangePredPointNum()
    {
        var sum = dicChilds.Values.Sum(child => child.pointNum);
        if (sum == pointNum) return;
        pointNum = sum;
        numChangeFunc?.Invoke(this);
        parent?.ChangePredPointNum();
    }
}

/// <summary>The tree of all red dots, as their names tell it.</summary>
public sealed class RedDotSystem
{
    readonly Dictionary<RedDotEnum, RedDotNode> mNodes = [];

    public RedDotSystem()
    {
        var root = new RedDotNode(nameof(RedDotEnum.Root), null);
        foreach (var id in Enum.GetValues<RedDotEnum>())
        {
            var node = root;
            foreach (var part in id.ToString().Split('_').Skip(1))
                node = node.dicChilds.TryGetValue(part, out var child) ? child : node.dicChilds[part] = new(part, node);
            if (node != root) mNodes[id] = node;
        }
    }

    /// <summary>None for the root, and for what is no red dot.</summary>
    public RedDotNode? Find(RedDotEnum id) => mNodes.GetValueOrDefault(id);

    /// <summary>The leaves at and below a node.</summary>
    public IEnumerable<RedDotEnum> LeavesOf(RedDotEnum id)
    {
        if (Find(id) is not { } top) return [];
        return mNodes.Where(entry => entry.Value.dicChilds.Count == 0 && IsAt(entry.Value, top)).Select(entry => entry.Key);
    }

    static bool IsAt(RedDotNode? node, RedDotNode top)
    {
        while (node != null && node != top) node = node.parent;
        return node != null;
    }
}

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
}
