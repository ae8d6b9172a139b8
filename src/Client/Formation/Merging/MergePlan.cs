using Logic;

namespace OrvGame;

/// <summary>All merges that one touch can bring: first troops on the field grow by equal cards, then cards merge.</summary>
/// <remarks>Nothing changes by planning. The plan works on cards with ids that the client gives.</remarks>
public sealed class MergePlan
{
    // A soldier on his way up the ranks; who comes from the field keeps his place there.
    sealed record Card(Item Item, int Rank, bool OnField = false)
    {
        public int Unit => RankIds.UnitOf(Rank);
    }

    readonly Func<int, int> mItemOfRank;
    readonly Func<ulong> mNewId;

    /// <param name="itemOfRank">The card of a rank; 0 above the highest.</param>
    public MergePlan(CampFormation formation, IEnumerable<Item> library, Func<ulong, Item?> ownedById, Func<int, int> itemOfRank,
        Func<ulong> newId)
    {
        (mItemOfRank, mNewId) = (itemOfRank, newId);
        var cards = library.Select(item => new Card(item, RankIds.OfCard(item.TempID)))
            .Where(card => formation.IsCompatible(card.Unit)).ToList();
        foreach (var (row, column) in CampFormation.Places())
            if (formation.Data[row, column] is { cells.Count: > 0 } troop && ownedById(troop.uniqueId) is { } item)
                Grow(new(item, troop.GetRankDataId(), OnField: true), cards);
        foreach (var kind in cards.GroupBy(card => card.Unit))
            Steps.AddRange(MergeAll([.. kind]).Select(merge => merge.Step));
    }

    public List<CombineStep> Steps { get; } = [];

    void Grow(Card soldier, List<Card> cards)
    {
        var merges = MergeAll([.. cards.Where(card => card.Unit == soldier.Unit), soldier]);
        if (merges.FindLast(merge => merge.Made.OnField).Made is not { } last) return;

        // Merges that don't lead to him are left to the others.
        var needed = new HashSet<ulong> { last.Item.ID };
        for (var i = merges.Count - 1; i >= 0; i--)
            if (needed.Contains(merges[i].Made.Item.ID)) needed.UnionWith(merges[i].Step.Soldiers.Select(used => used.ID));
            else merges.RemoveAt(i);
        Steps.AddRange(merges.Select(merge => merge.Step));
        cards.RemoveAll(card => needed.Contains(card.Item.ID));
    }

    // Round by round, the lowest rank last; who comes from the field is the first of his rank to find a partner.
    List<(CombineStep Step, Card Made)> MergeAll(List<Card> pool)
    {
        var merges = new List<(CombineStep Step, Card Made)>();
        var before = -1;
        while (before != merges.Count)
        {
            before = merges.Count;
            var left = new List<Card>();
            foreach (var same in pool.OrderByDescending(card => (card.Rank, card.OnField)).GroupBy(card => card.Rank))
            {
                var next = mItemOfRank(same.Key + 1);
                foreach (var pair in same.Chunk(2))
                {
                    if (pair.Length < 2 || next == 0)
                    {
                        left.AddRange(pair);
                        continue;
                    }
                    var made = new Card(new() { ID = mNewId(), TempID = next, Count = 1 }, same.Key + 1, pair[0].OnField);
                    merges.Add((new(pair[0].Item, pair[1].Item, made.Item, autoMerge: true), made));
                    left.Add(made);
                }
            }
            pool = left;
        }
        return merges;
    }
}
