namespace OrvServer;

/// <summary>
/// Chance that is the same whenever it is asked for, in every run and every version: a hash of the player's seed and of what
/// the question is about.
/// </summary>
readonly record struct Lot(ulong Hash)
{
    /// <summary>The lot for a purpose, and for the day, week or subject that the numbers name.</summary>
    public Lot For(string purpose, params ReadOnlySpan<long> numbers)
    {
        var hash = Hash;
        foreach (var letter in purpose) hash = Mix(hash, letter);
        foreach (var number in numbers) hash = Mix(hash, (ulong)number);
        return new Lot(hash);
    }

    /// <summary>From 0 up to, but without, 1.</summary>
    public double Share => (Hash >> 11) / (double)(1UL << 53);

    /// <summary>Both ends can come.</summary>
    public long Between(long least, long most) => least + (long)(Hash % (ulong)(most - least + 1));

    public int Between(int least, int most) => (int)Between((long)least, most);

    public T Pick<T>(IReadOnlyList<T> choices) => choices[Between(0, choices.Count - 1)];

    public List<T> Shuffle<T>(IEnumerable<T> things)
    {
        var hash = Hash;
        return [.. things.Index().OrderBy(thing => Mix(hash, (ulong)thing.Index)).Select(thing => thing.Item)];
    }

    // Every bit of the two changes about half of the bits of the result.
    static ulong Mix(ulong hash, ulong value)
    {
        hash = (hash ^ value) + 0x9E3779B97F4A7C15;
        hash = (hash ^ (hash >> 30)) * 0xBF58476D1CE4E5B9;
        hash = (hash ^ (hash >> 27)) * 0x94D049BB133111EB;
        return hash ^ (hash >> 31);
    }
}
