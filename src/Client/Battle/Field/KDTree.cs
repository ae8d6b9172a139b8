/*
 * Finds points by place, the nearest to a position or those within a region, and answers with
 * indexes into the array handed to Build. Build has to run first, and again whenever points move,
 * because the tree keeps that array and sorts only mOrder, in which each node owns a stretch.
 * Divide cuts a stretch in two with SplitOf and Partition; the search for one nearest point and
 * Find go down from node 0 and use Sides to leave out far halves. Both reuse working lists, so
 * searches must not overlap.
 */
using System.Numerics;

namespace OrvGame;

/// <summary>Points on the ground, divided again and again along x and z, so that a search looks at few of them.</summary>
/// <remarks>The order of what it finds is part of the game: of equally near units the same one is always taken.</remarks>
public sealed class KDTree(int maxPointsPerLeafNode)
{
    struct Node
    {
        /// <summary>
        /// A node owns mOrder from Start up to, but without, End. Negative leads to what lies below
        /// Split, Positive to the rest, including points right on it.
        /// </summary>
        public int Start, End, Negative, Positive;
        public float Split;
        public bool Leaf, AlongZ;
        public Vector3 Min, Max;
    }

    readonly List<(int Node, Vector3 Nearest)> mPending = [];
    readonly List<(float Distance, int Node, Vector3 Nearest)> mHeap = [];
    Vector3[] mPoints = [];
    int[] mOrder = [];
    Node[] mNodes = new Node[64];
    int mNodeCount;

    public int Count { get; private set; }

    /// <summary>Takes over the array; only the first points count.</summary>
    public void Build(Vector3[] points, int count)
    {
        mPoints = points;
        Count = count;
        if (mOrder.Length < count) mOrder = new int[points.Length];
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (var i = 0; i < count; i++)
        {
            mOrder[i] = i;
            min = Vector3.Min(min, points[i]);
            max = Vector3.Max(max, points[i]);
        }
        mNodeCount = 0;
        // The first node is divided even when its points would fit into one leaf; with a single
        // point the lower half is empty.
        if (count > 0) Divide(Add(0, count, min, max));
    }

    /// <summary>The nearest point, -1 without points.</summary>
    public int Nearest(Vector3 position)
    {
        var (best, worst) = (-1, float.PositiveInfinity);
        if (Count == 0) return best;
        mHeap.Clear();
        Push(0, Vector3.Clamp(position, mNodes[0].Min, mNodes[0].Max), position);
        while (mHeap.Count > 0)
        {
            var (distance, index, nearest) = Pop();
            // Boxes just as far as the best point are still opened, and the <= below lets a later
            // point at equal distance win. Stricter tests would change which of equally near units
            // is taken.
            if (distance > worst) continue;
            ref var node = ref mNodes[index];
            if (!node.Leaf)
            {
                var (near, far, across) = Sides(node, nearest);
                Push(near, nearest, position);
                if (mNodes[far].End > mNodes[far].Start) Push(far, across, position);
                continue;
            }
            for (var i = node.Start; i < node.End; i++)
                if (Vector3.DistanceSquared(mPoints[mOrder[i]], position) is var found && found <= worst)
                    (best, worst) = (mOrder[i], found);
        }
        return best;
    }

    /// <summary>Adds so many of the nearest points to the list, the farthest of them first.</summary>
    public void Nearest(Vector3 position, int count, List<int> found) => found.AddRange(mOrder.Take(Count)
        .OrderBy(point => Vector3.DistanceSquared(mPoints[point], position)).Take(count).Reverse());

    /// <summary>Adds the points of a region to the list.</summary>
    public void Find<T>(T region, List<int> found) where T : struct, IRegion
    {
        if (Count == 0) return;
        mPending.Clear();
        mPending.Add((0, Vector3.Clamp(region.Start, mNodes[0].Min, mNodes[0].Max)));
        // The list grows while it is read, so nodes come level by level, the near half before the
        // far one. This sets the order of what is found.
        for (var next = 0; next < mPending.Count; next++)
        {
            var (index, nearest) = mPending[next];
            ref var node = ref mNodes[index];
            if (!node.Leaf)
            {
                var (near, far, across) = Sides(node, nearest);
                mPending.Add((near, nearest));
                if (mNodes[far].End > mNodes[far].Start && region.Reaches(across)) mPending.Add((far, across));
                continue;
            }
            for (var i = node.Start; i < node.End; i++)
                if (region.Contains(mPoints[mOrder[i]])) found.Add(mOrder[i]);
        }
    }

    static (int Near, int Far, Vector3 Across) Sides(in Node node, Vector3 nearest)
    {
        // The same < as in Partition, so a position on the cut goes to the half that holds the
        // points on it. With a cut at x = 5, (1, 0, 2) stays as it is for the lower half and
        // becomes (5, 0, 2) for the upper.
        var below = (node.AlongZ ? nearest.Z : nearest.X) < node.Split;
        var across = node.AlongZ ? nearest with { Z = node.Split } : nearest with { X = node.Split };
        return below ? (node.Negative, node.Positive, across) : (node.Positive, node.Negative, across);
    }

    void Divide(int index)
    {
        // A copy, written back below: Add may replace a full mNodes by a larger array, and a
        // reference would then point into the old one.
        var node = mNodes[index];
        node.Leaf = false;
        node.AlongZ = node.Max.X - node.Min.X < node.Max.Z - node.Min.Z;
        node.Split = SplitOf(node);
        var middle = Partition(node);
        var (below, above) = node.AlongZ
            ? (node.Max with { Z = node.Split }, node.Min with { Z = node.Split })
            : (node.Max with { X = node.Split }, node.Min with { X = node.Split });
        node.Negative = Add(node.Start, middle, node.Min, below);
        node.Positive = Add(middle, node.End, above, node.Max);
        mNodes[index] = node;
        // A cut that leaves one side empty ends the division, or points on one spot would be
        // divided without end: 40 of them stay one leaf even with a limit of 32.
        if (middle == node.Start || middle == node.End) return;
        if (middle - node.Start > maxPointsPerLeafNode) Divide(node.Negative);
        if (node.End - middle > maxPointsPerLeafNode) Divide(node.Positive);
    }

    // The middle, or where the points begin or end when all lie on one side of it.
    float SplitOf(in Node node)
    {
        var middle = node.AlongZ ? (node.Min.Z + node.Max.Z) * 0.5f : (node.Min.X + node.Max.X) * 0.5f;
        var (least, most) = (float.MaxValue, float.MinValue);
        for (var i = node.Start; i < node.End; i++)
        {
            var at = Along(node, mOrder[i]);
            (least, most) = (MathF.Min(least, at), MathF.Max(most, at));
        }
        // In a box from 0 to 10 the middle is 5: points at 1, 2 and 3 are cut at 3, those at 6, 7
        // and 8 at 6, which leaves the lower half empty.
        return most < middle ? most : least >= middle ? least : middle;
    }

    /// <summary>
    /// Gives back where the upper half begins. With a cut at 5, the values 2 7 9 4 stop at 7 and 4,
    /// are swapped to 2 4 9 7, and the answer is Start + 2. The test low &lt; high keeps both from
    /// leaving the stretch.
    /// </summary>
    int Partition(in Node node)
    {
        var (low, high) = (node.Start - 1, node.End);
        while (true)
        {
            do low++;
            while (low < high && Along(node, mOrder[low]) < node.Split);
            do high--;
            while (low < high && Along(node, mOrder[high]) >= node.Split);
            if (low >= high) return low;
            (mOrder[low], mOrder[high]) = (mOrder[high], mOrder[low]);
        }
    }

    float Along(in Node node, int point) => node.AlongZ ? mPoints[point].Z : mPoints[point].X;

    int Add(int start, int end, Vector3 min, Vector3 max)
    {
        if (mNodeCount == mNodes.Length) Array.Resize(ref mNodes, mNodes.Length * 2);
        mNodes[mNodeCount] = new() { Start = start, End = end, Leaf = true, Min = min, Max = max };
        return mNodeCount++;
    }

    void Push(int node, Vector3 nearest, Vector3 position)
    {
        mHeap.Add((Vector3.DistanceSquared(nearest, position), node, nearest));
        for (var at = mHeap.Count; at > 1 && mHeap[at / 2 - 1].Distance > mHeap[at - 1].Distance; at /= 2) Swap(at, at / 2);
    }

    (float Distance, int Node, Vector3 Nearest) Pop()
    {
        var top = mHeap[0];
        mHeap[0] = mHeap[^1];
        mHeap.RemoveAt(mHeap.Count - 1);
        for (int at = 1, child; (child = at * 2) <= mHeap.Count; at = child)
        {
            // Since child counts from 1, mHeap[child] is the right child, if there is one; at
            // equal distance the left one goes up.
            if (child < mHeap.Count && mHeap[child].Distance < mHeap[child - 1].Distance) child++;
            if (mHeap[child - 1].Distance >= mHeap[at - 1].Distance) break;
            Swap(at, child);
        }
        return top;
    }

    // The heap counts from 1.
    void Swap(int one, int other) => (mHeap[one - 1], mHeap[other - 1]) = (mHeap[other - 1], mHeap[one - 1]);
}
