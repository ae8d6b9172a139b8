namespace OrvTour;

/// <summary>What each errand has brought and cost, day by day.</summary>
sealed class Ledger
{
    public List<(int Day, string Source, int Item, long Change)> Entries { get; } = [];
}
