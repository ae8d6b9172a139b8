/*
 * Takes numbers and marked parts out of texts without checking their form. The bracket methods
 * only split the text and leave each piece to Numbers, while ConvertToArray1 hands its whole text
 * to ItemHelper.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace OrvGame;

// Lists of numbers and marked parts in texts.
public static partial class StringHelper
{
    public static string GetLocalizedString(string key) => I18N.T(key);

    /// <summary>Every part that stands between the two marks; one without an end is none.</summary>
    public static List<string> GetAllSubStringMiddle(string origin, string start, string end)
    {
        var found = new List<string>();
        // An empty start mark is found at every position, so the loop below would stay at the same
        // end mark forever.
        if (start == "") return found;
        for (var at = 0; (at = origin.IndexOf(start, at, StringComparison.Ordinal)) >= 0;)
        {
            at += start.Length;
            var stop = origin.IndexOf(end, at, StringComparison.Ordinal);
            if (stop < 0) break;
            found.Add(origin[at..stop]);
            // Goes on at the end mark, not behind it, so one mark can close a part and open the
            // next: "|a|b|" with "|" for both gives a and b.
            at = stop;
        }
        return found;
    }

    public static List<List<int>> ConvertToArray1(string text) => ItemHelper.ParseItemStrToIntList(text);

    /// <summary>"[12,7,3]".</summary>
    public static List<int> ConvertToArray(string text) => Numbers(text.Split(']')[0]);

    /// <summary>"[{1,2},{3}][{4,5}]": lists of groups.</summary>
    public static List<List<List<int>>> ConvertToArray2(string text) =>
        text.Split(']', StringSplitOptions.RemoveEmptyEntries)
            .Select(list => list.Split('{').Skip(1).Select(group => Numbers(group.Split('}')[0])).ToList()).ToList();

    /// <summary>
    /// Only runs of digits count, so "-5" gives 5 and a text without digits an empty list; a number
    /// beyond int throws.
    /// </summary>
    static List<int> Numbers(string text) =>
        Digits().Matches(text).Select(number => int.Parse(number.Value, CultureInfo.InvariantCulture)).ToList();

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Digits();
}
