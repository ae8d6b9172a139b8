using System.Text.Json.Serialization;
using Logic;

namespace OrvServer;

/// <summary>Something that tasks count; the detail narrows it (a battle, an item), the grade is a colour or a rank.</summary>
public readonly record struct Deed(string Kind, string Detail = "", int Grade = 0, int Times = 1)
{
    public static readonly HashSet<string> Kinds =
    [
        "login", "battle", "win", "draw", "merge", "chest", "idle", "fast", "recruit", "hero_level", "altar", "mode", "spend",
        "throw", "lap", "spin",
    ];
}

partial class Player
{
    // Done in the request that is being answered.
    [JsonIgnore] public List<Deed> Deeds { get; } = [];

    public void Did(string kind, string detail = "", int grade = 0, int times = 1)
    {
        if (!Deed.Kinds.Contains(kind)) throw new ArgumentException($"No task counts \"{kind}\"", nameof(kind));
        Deeds.Add(new Deed(kind, detail, grade, times));
    }

    // The price that was paid, by the entries of the bag that it came from.
    public List<Item> Pay(IEnumerable<(int Template, long Count)> price)
    {
        var paid = Bag.Take(price);
        foreach (var item in paid) Did("spend", $"{item.TempID}", times: (int)Math.Min(item.Count, int.MaxValue));
        return paid;
    }
}
