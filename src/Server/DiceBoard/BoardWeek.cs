using Logic;
using OrvTable;

namespace OrvServer;

partial class Player
{
    public BoardWeek Board { get; set; } = new();

    /// <summary>How the last week ended in which the player ran a lap.</summary>
    public BoardResult? LastBoard { get; set; }
}

partial class Today
{
    public int FreeThrows { get; set; }
    public int DiceBought { get; set; }
    public TaskPeriod BoardTasks { get; set; } = new();
}

/// <summary>The laps of a week, when the last was complete, and what the squares paid of the counted currency.</summary>
record BoardResult(long Week, int Laps, long LapAt, long Collected);

/// <summary>All that a player has done on this week's board.</summary>
sealed class BoardWeek
{
    public int Place { get; set; } = DiceBoardRules.StartSquare;
    public int Laps { get; set; }
    public long LapAt { get; set; }
    public long Collected { get; set; }
    public int SpinsLeft { get; set; } // of the roulette on which the piece stands
    public Dictionary<int, long> Savings { get; set; } = []; // by the bank's square
    public bool IsPurchased { get; set; }
    public HashSet<int> ClaimedFree { get; set; } = [];
    public HashSet<int> ClaimedPurchased { get; set; } = [];
    public TaskPeriod Tasks { get; set; } = new();

    public ActivityDiceCache CacheOf(Tab_ActivityDice square)
    {
        var cache = new ActivityDiceCache { PlaceId = square.Id, LeftStayTimes = square.Id == Place ? SpinsLeft : 0 };
        if (Savings.TryGetValue(square.Id, out var saved))
            cache.Values.Add(new Item { TempID = square.Terms().Currency, Count = saved });
        return cache;
    }

    /// <summary>Marks the rewards of these laps on one track as taken, and answers with those that were still there.</summary>
    public List<string> Claim(IEnumerable<int> laps, bool isPurchase)
    {
        if (isPurchase && !IsPurchased) return [];
        var claimed = isPurchase ? ClaimedPurchased : ClaimedFree;
        return [.. laps.Where(claimed.Add).Select(lap => DiceBoardRules.LapReward(lap, isPurchase))];
    }

    public List<string> ClaimBoth(IReadOnlyCollection<int> laps) =>
        [.. Claim(laps, isPurchase: false), .. Claim(laps, isPurchase: true)];

    public List<int> CompleteLaps() => [.. Enumerable.Range(1, Laps)];

    public Dictionary<int, RoundRewardClaimed> ClaimsOf(IEnumerable<int> laps) => laps.ToDictionary(lap => lap,
        lap => new RoundRewardClaimed { Rewarded = ClaimedFree.Contains(lap), ExtRewarded = ClaimedPurchased.Contains(lap) });
}
