using System.Globalization;
using System.Text;
using OrvGame;

namespace OrvSDK;

/// <summary>Numbers as screens show them, and texts as bytes.</summary>
public static class StringUtils
{
    static readonly (double Size, string Unit)[] sUnits = [(1e12, "T"), (1e9, "G"), (1e6, "M"), (1e3, "K")];

    /// <summary>Splits a number: 48250 is 48.25 and "K". Thousands are cut, the rest is rounded.</summary>
    public static double ConvertToKMG(double data, out string unit, int decimalPlaces)
    {
        unit = "";
        var digits = Math.Pow(10, decimalPlaces);
        foreach (var (size, letter) in sUnits)
        {
            if (Math.Abs(data) < size) continue;
            unit = letter;
            // The little more saves whole hundredths from being cut to the next lower one.
            if (letter == "K") return Math.Truncate(data / size * digits + 1e-9) / digits;
            return Math.Round(data / size, decimalPlaces);
        }
        return Math.Round(data, decimalPlaces);
    }

    /// <summary>At most five signs and a unit: 1.28K, 48.25K, 105.3K.</summary>
    public static string ToShort(long count, long wholeBelow = 1000)
    {
        if (Math.Abs(count) < wholeBelow) return count.ToString(CultureInfo.InvariantCulture);
        var scaled = ConvertToKMG(count, out var unit, 2);
        if (Math.Abs(scaled) >= 100) scaled = ConvertToKMG(count, out unit, 1);
        return scaled.ToString("0.##", I18N.Numbers) + unit;
    }

    /// <summary>Two bytes for each letter, the low one first.</summary>
    public static byte[] GetBytes(string str) => Encoding.Unicode.GetBytes(str);

    public static string GetString(byte[] bytes) => Encoding.Unicode.GetString(bytes);

    public static byte[] Str2Bytes(string str) => Encoding.UTF8.GetBytes(str);

    public static string Bytes2Str(byte[] bytes) => Encoding.UTF8.GetString(bytes);

    /// <summary>Without tabs and line breaks; blanks stay.</summary>
    public static string RemoveSpace(string text) => text.Replace("\t", "").Replace("\n", "").Replace("\r", "");
}
