using System.Globalization;
using System.Numerics;

namespace OrvGame;

/// <summary>Writes whole numbers of up to 252 digits short, such as 3.04aa, and reads them back.</summary>
public static class NumberUtils
{
    const int Thousand = 1000;

    internal static readonly string[] Named = ["", "K", "M", "B", "T"];

    static readonly BigIntegerOutResult parseResult = new();

    /// <summary>One for each power of a thousand.</summary>
    public static IReadOnlyList<string> SuffixTABLE { get; } =
    [
        .. Named, .. Letters(letter => $"{letter}{letter}"), .. Letters(letter => $"{char.ToUpperInvariant(letter)}{letter}"),
        .. Letters(letter => $"{letter}{letter}".ToUpperInvariant()), "aA",
    ];

    /// <summary>The first number that has no suffix.</summary>
    public static BigInteger Limit { get; } = BigInteger.Pow(Thousand, SuffixTABLE.Count);

    /// <summary>-1 for what is no suffix.</summary>
    public static int FindIndex(string suffix) => IndexIn(SuffixTABLE, suffix);

    /// <summary>Three decimals of the prefix count; an unknown suffix gives 0.</summary>
    public static BigInteger ParseTo(float prefix, string? suffix) => FindIndex(suffix ?? "") switch
    {
        < 0 => 0,
        0 => new(prefix),
        var thousands => new BigInteger(prefix * Thousand) * BigInteger.Pow(Thousand, thousands - 1),
    };

    /// <summary>999.0, 1K, 1.234K.</summary>
    public static string ToIdleString(BigInteger value) =>
        value < Thousand ? value.ToString("N1", CultureInfo.InvariantCulture) : Write(value, leastDecimals: 0).ToString();

    /// <summary>999, 1.0K, 1.234K, without allocating. It holds until the next call of this class.</summary>
    public static BigIntegerOutResult ToCharArray(BigInteger value) => Write(value, leastDecimals: 1);

    internal static IEnumerable<string> Letters(Func<char, string> suffixOf) => "abcdefghijklmnopqrstuvwxyz".Select(suffixOf);

    internal static int IndexIn(IReadOnlyList<string> table, string suffix) =>
        table.Index().FirstOrDefault(entry => entry.Item == suffix, (Index: -1, Item: "")).Index;

    static BigIntegerOutResult Write(BigInteger value, int leastDecimals)
    {
        Span<char> digits = stackalloc char[3 * SuffixTABLE.Count];
        if (!BigInteger.Abs(value).TryFormat(digits, out var count, provider: CultureInfo.InvariantCulture))
            throw new OverflowException("The number is larger than the last suffix.");
        var thousands = (count - 1) / 3;
        var whole = count - 3 * thousands;
        parseResult.Clear();
        if (value.Sign < 0) parseResult.Append("-");
        parseResult.Append(digits[..whole]);
        if (thousands == 0) return parseResult;
        var decimals = Math.Max(leastDecimals, digits.Slice(whole, 3).TrimEnd('0').Length);
        if (decimals > 0) parseResult.Append(".");
        parseResult.Append(digits.Slice(whole, decimals));
        parseResult.Append(SuffixTABLE[thousands]);
        return parseResult;
    }

    /// <summary>A short number in a buffer that is used again.</summary>
    public sealed class BigIntegerOutResult
    {
        public char[] chars { get; } = new char[10];

        public int length { get; private set; }

        public override string ToString() => new(chars, 0, length);

        internal void Clear()
        {
            Array.Fill(chars, char.MaxValue);
            length = 0;
        }

        internal void Append(ReadOnlySpan<char> text)
        {
            text.CopyTo(chars.AsSpan(length));
            length += text.Length;
        }
    }
}
