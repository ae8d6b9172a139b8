namespace OrvGame;

/// <summary>After so many misses in a row a draw is sure: in the Muster Hall of a colour, in the Vault of a hero.</summary>
public readonly record struct Guarantee(int Misses, int Prize)
{
    /// <summary>How many draws it takes at most, the sure one among them.</summary>
    public int DrawsToGo(int misses) => Misses - misses + 1;

    /// <summary>From a field that is written "[[misses,prize]]".</summary>
    public static Guarantee Of(string text)
    {
        var pair = ItemHelper.ParseItemStrToIntList(text)[0];
        return new(pair[0], pair[1]);
    }
}
