using OrvServer;

namespace OrvTour;

/// <summary>Plays as somebody who wants to reach the road's end without paying: three sittings a day, and every errand.</summary>
sealed partial class CarefulRobot(int seed) : Robot(seed)
{
    const int SittingsADay = 3;

    // The Prisms that are kept for something better.
    const int PrismsKept = 300;

    static readonly int[] sHoursAway = [6, 6, 12];

    Errand[]? mErrands;
    int mSittings;

    public Ledger Ledger { get; } = new();

    /// <summary>Counted from 1.</summary>
    public int Day => mSittings / SittingsADay + 1;

    /// <summary>What can wait for the evening does, since the army is strongest then.</summary>
    public bool IsEvening => mSittings % SittingsADay == SittingsADay - 1;

    /// <summary>The stage that is next.</summary>
    public static int Stage => PlayerProxy.Instance.CurrentLevel.Value;

    /// <summary>Changes a prepared account before its first sitting.</summary>
    public Action<Player>? Outfit { get; init; }

    /// <summary>Only the errands of these names are run; all where there are none.</summary>
    public string[] Only { get; init; } = [];

    // In the order of a sitting: first what brings something, then what spends it, then the road.
    Errand[] Errands => mErrands ??=
    [
    ];

    public static long Owned(int item) => PlayerProxy.Instance.GetItemCountByTemplateId(item);

    /// <summary>The price can be paid; in Prisms a reserve stays, unless it is a bargain.</summary>
    public static bool Affords(int item, long price, bool isBargain = false) =>
        Owned(item) >= price + (item == Prisms && price > 0 && !isBargain ? PrismsKept : 0);

    protected override void Equip(Player player) => Outfit?.Invoke(player);

    protected override TimeSpan Absence() => TimeSpan.FromHours(sHoursAway[mSittings++ % SittingsADay]);

    protected override void Sit()
    {
        ComeHome();
        foreach (var errand in Errands)
            if ((Only is [] || Only.Contains(errand.Name)) && errand.IsDue) Attend(errand);
    }

    void Attend(Errand errand)
    {
        var before = Holdings();
        try
        {
            errand.Run();
        }
        catch (PlaythroughException) when (Guide.Running != null)
        {
            // The tutorial has cut in, and comes first.
            ComeHome();
            if (errand.IsDue) errand.Run();
        }
        ComeHome();
        var after = Holdings();
        foreach (var item in before.Keys.Union(after.Keys))
            if (after.GetValueOrDefault(item) - before.GetValueOrDefault(item) is not 0 and var change)
                Ledger.Entries.Add((Day, errand.Name, item, change));
    }

    Dictionary<int, long> Holdings() => Server.Game.With(long.Parse(Global.UserId), player => player.Bag.Items
        .GroupBy(item => item.TempID).ToDictionary(same => same.Key, same => same.Sum(item => item.Count)));
}
