using Logic;

namespace OrvServer;

/// <summary>Things that are in no bag, such as a price or a reward, are pairs of a template and a count.</summary>
static class Amounts
{
    /// <summary>Each template once, in the order in which they came first.</summary>
    public static IEnumerable<(int Template, long Count)> Summed(this IEnumerable<(int Template, long Count)> things) =>
        things.GroupBy(thing => thing.Template, (template, same) => (template, same.Sum(thing => thing.Count)));

    /// <summary>For a client to show; they have no ids.</summary>
    public static IEnumerable<Item> AsItems(this IEnumerable<(int Template, long Count)> things) =>
        things.Select(thing => new Item { TempID = thing.Template, Count = thing.Count });

    public static IEnumerable<(int Template, long Count)> AsAmounts(this IEnumerable<Item> items) =>
        items.Select(item => (item.TempID, item.Count));
}
