namespace OrvGame;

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
            if (node != root || id == RedDotEnum.Root) mNodes[id] = node;
        }
    }

    /// <summary>None for what is no red dot.</summary>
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
