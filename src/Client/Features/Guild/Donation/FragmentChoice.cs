using Logic;

namespace OrvGame;

/// <summary>How many of which fragments make up a donation. Each chosen pile gives as much as is still needed.</summary>
public sealed class FragmentChoice(IReadOnlyList<Item> piles, int target)
{
    // Indices of piles, in the order in which they were chosen.
    readonly List<int> mChosen = [];

    public int Target => target;

    public long Total => Math.Min(target, mChosen.Sum(index => piles[index].Count));

    public bool IsComplete => Total == target;

    /// <summary>It was made among just these piles.</summary>
    public bool IsAmong(IReadOnlyList<Item> others) =>
        piles.Select(pile => (pile.TempID, pile.Count)).SequenceEqual(others.Select(pile => (pile.TempID, pile.Count)));

    public bool Holds(int index) => mChosen.Contains(index);

    /// <summary>Takes a pile back, for which the others make up, or chooses it while more is needed.</summary>
    public void Toggle(int index)
    {
        if (!mChosen.Remove(index) && !IsComplete) mChosen.Add(index);
    }

    /// <summary>Copies of the chosen piles, with what is taken from each as their counts.</summary>
    public IEnumerable<Item> Taken()
    {
        long needed = target;
        foreach (var index in mChosen)
        {
            var part = new Item(piles[index]) { Count = Math.Min(needed, piles[index].Count) };
            needed -= part.Count;
            yield return part;
        }
    }
}
