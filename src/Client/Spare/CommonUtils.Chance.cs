using System.Globalization;
using System.Numerics;
using OrvEngine;

namespace OrvSDK;

// Chance by weights, lists of numbers in texts, short numbers, and the end of several movements.
public static partial class CommonUtils
{
    /// <summary>A whole number from the first up to, but without, the second.</summary>
    public static int GetRandom(int min, int max) => GameHost.Current.Random.Next(min, max);

    /// <summary>A point moved by whole numbers, at most half the range to each side.</summary>
    public static Vector2 RandomVector2WithRange(Vector2 self, Vector2 range)
    {
        var (x, y) = ((int)range.X / 2, (int)range.Y / 2);
        return self + new Vector2(GetRandom(-x, x), GetRandom(-y, y));
    }

    /// <summary>An index drawn by weight; 0 of an empty list, the last one where nothing weighs anything.</summary>
    public static int GetRandomWithWeight(IReadOnlyList<int> weightList)
    {
        if (weightList.Count == 0) return 0;
        var index = IndexAt(weightList, GetRandom(0, weightList.Sum()));
        return index >= 0 ? index : weightList.Count - 1;
    }

    /// <summary>An index drawn by weight; -1 where nothing weighs anything.</summary>
    public static int GetRandomWithPower(IReadOnlyList<int> powers)
    {
        var sum = powers.Sum();
        if (sum > 0) return IndexAt(powers, GetRandom(0, sum));
        Log.Error("A draw by weight has no weights.");
        return -1;
    }

    public static int GetIntFromListWithWeight(IReadOnlyList<int> itemList, IReadOnlyList<int> weightList) =>
        itemList[GetRandomWithPower(weightList)];

    public static int GetIntFromListWithWeightString(string itemStr, string weightStr) =>
        GetIntFromListWithWeight(ConvertStringToIntArray(itemStr, ','), ConvertStringToIntArray(weightStr, ','));

    /// <summary>Several draws from "5,1,1". Unique ones never repeat, unless there are too few to choose from.</summary>
    public static List<int> GetIndexFromWeightString(string weightStr, int count, bool isUnique)
    {
        var weights = ConvertStringToIntArray(weightStr, ',');
        isUnique &= weights.Count(weight => weight > 0) >= count;
        var drawn = new List<int>(count);
        while (drawn.Count < count && GetRandomWithPower(weights) is var index and >= 0)
        {
            drawn.Add(index);
            if (isUnique) weights[index] = 0;
        }
        return drawn;
    }

    public static List<int> ConvertStringToIntArray(string source, char separator) =>
        source.Split(separator).Select(number => int.Parse(number, CultureInfo.InvariantCulture)).ToList();

    /// <summary>"[1,2],[3]" as lists; what stands between the groups means nothing.</summary>
    public static List<List<int>> ConvertStringTo2DIntArray(string source) =>
        source.Split('[').Skip(1).Where(group => group.Contains(']'))
            .Select(group => ConvertStringToIntArray(group[..group.IndexOf(']')], ',')).ToList();

    public static string GetUuid() => Guid.NewGuid().ToString();

    /// <summary>Six digits stay; what is longer loses three at a time: 1,234K, 2,147M.</summary>
    public static string ToThousandsAbbrev(int bigInt) => bigInt switch
    {
        <= 999_999 => Grouped(bigInt),
        < 1_000_000_000 => Grouped(bigInt / 1000) + "K",
        _ => Grouped(bigInt / 1_000_000) + "M",
    };

    /// <summary>Calls once when the last of these movements has ended; false when there are none.</summary>
    public static bool ListenTweenLastComplete(IReadOnlyCollection<Tween?>? tweens, Action action)
    {
        if (tweens is not { Count: > 0 }) return false;
        var left = tweens.Count(tween => tween != null);
        foreach (var tween in tweens)
            if (tween != null)
                tween.Completed += () =>
                {
                    if (--left == 0) action();
                };
        return true;
    }

    // Whose share of the sum the number falls into.
    static int IndexAt(IReadOnlyList<int> weights, int number)
    {
        for (var i = 0; i < weights.Count; i++)
            if ((number -= weights[i]) < 0) return i;
        return -1;
    }

    static string Grouped(int number) => number.ToString("N0", CultureInfo.InvariantCulture);
}
