using System.Globalization;

namespace OrvGame;

/// <summary>A very large amount as a short number and a suffix for its thousands. 1000K is not equal to 1M.</summary>
public readonly record struct MoneyNumber
{
    const int Thousand = 1000;

    /// <summary>One for each power of a thousand.</summary>
    public static IReadOnlyList<string> SuffixTABLE { get; } =
    [
        .. NumberUtils.Named, .. NumberUtils.Letters(letter => $"{letter}").Except(["n"]),
        .. NumberUtils.Letters(letter => $"{letter}{letter}"),
        .. NumberUtils.Letters(letter => $"{char.ToUpperInvariant(letter)}{letter}"),
    ];

    readonly int mThousands;

    public MoneyNumber(float character, string suffix) : this(character, IndexOf(suffix)) { }

    MoneyNumber(float character, int thousands)
    {
        if (thousands >= SuffixTABLE.Count) throw new OverflowException("The amount is larger than the last suffix.");
        (this.character, mThousands) = (character, thousands);
    }

    /// <summary>The short number.</summary>
    public float character { get; }

    /// <summary>The power of ten that it is multiplied by.</summary>
    public int zeroQuantity => 3 * mThousands;

    public string suffix => SuffixTABLE[mThousands];

    public static MoneyNumber operator +(MoneyNumber a, MoneyNumber b) =>
        Normalised(a.Convert(b.suffix).character + b.character, b.mThousands);

    public static MoneyNumber operator -(MoneyNumber a, MoneyNumber b) =>
        Normalised(a.Convert(b.suffix).character - b.character, b.mThousands);

    public static MoneyNumber operator *(MoneyNumber a, float factor) => Normalised(a.character * factor, a.mThousands);

    public static MoneyNumber operator *(float factor, MoneyNumber a) => a * factor;

    public static MoneyNumber operator *(MoneyNumber a, MoneyNumber b) =>
        Normalised(a.character * b.character, a.mThousands + b.mThousands);

    /// <summary>-1 for what is no suffix.</summary>
    public static int FindIndexInLetterTable(string letter) => NumberUtils.IndexIn(SuffixTABLE, letter);

    /// <summary>The same amount under another suffix.</summary>
    public MoneyNumber Convert(string otherSuffix)
    {
        var thousands = IndexOf(otherSuffix);
        return new(Finite((float)(character * Math.Pow(Thousand, mThousands - thousands))), thousands);
    }

    /// <summary>The same amount with a short number below a thousand.</summary>
    public MoneyNumber Update() => Normalised(character, mThousands);

    public override string ToString() =>
        character == 0 ? "0" : character.ToString("0.###", CultureInfo.InvariantCulture) + suffix;

    static MoneyNumber Normalised(float character, int thousands)
    {
        for (; MathF.Abs(Finite(character)) >= Thousand; thousands++) character /= Thousand;
        return new(character, thousands);
    }

    static float Finite(float character) =>
        float.IsFinite(character) ? character : throw new OverflowException("The amount does not fit under this suffix.");

    static int IndexOf(string suffix) => FindIndexInLetterTable(suffix) is var index and >= 0
        ? index : throw new ArgumentException($"\"{suffix}\" is no suffix.", nameof(suffix));
}
