using System.Text.Json.Serialization;

namespace OrvServer;

partial class Player
{
    public Dictionary<string, ContestRecord> Contests { get; set; } = []; // by name
}

/// <summary>What the player has changed in a contest; the rest of it is derived.</summary>
class ContestRecord
{
    public ContestWeek Week { get; set; } = new();

    // In a ring: the points beyond those that everybody begins with, which are negative after early losses.
    public int Points { get; set; }

    // On a ladder: null for the last place. And the place at the end of the last ladder, null without a fight on it.
    public int? Place { get; set; }
    public int? PlaceBefore { get; set; }
    public long LadderEndedAt { get; set; }

    // Of the player's own attacks.
    public long FirstFightAt { get; set; }
    public Fight? LastFight { get; set; }

    // Rivals by number: those on offer, and the one whose army was last looked at.
    public List<int> Offered { get; set; } = [];
    public int Target { get; set; }

    // How often the player has looked at those on offer, and when last.
    public int Looks { get; set; }
    public long LookedAt { get; set; }

    public List<FightLog> Logs { get; set; } = []; // the newest first
    public int LastFightNumber { get; set; }
}

/// <summary>What a contest forgets with the week.</summary>
class ContestWeek
{
    public int Fights { get; set; }
    public int Wins { get; set; }
    public int MostPoints { get; set; } // counted like those of the record
    public Dictionary<int, int> RivalPoints { get; set; } = []; // won from and lost to the player, by rival
    public HashSet<int> ClaimedBoxes { get; set; } = [];
}

/// <summary>An attack of the player; it is open until it has an outcome.</summary>
record Fight(string Id, int Rival, int RivalPlace, long BeganAt, FightOutcome? Outcome = null);

/// <summary>Where a fight left both sides. One that ended after its contest is late and has changed nothing.</summary>
record FightOutcome(long At, bool IsWon, bool IsLate, int PlaceBefore, int Place, int ScoreBefore, int Score, int RivalPlace,
    int RivalScore)
{
    [JsonIgnore] public int PlacesGained => PlaceBefore - Place;

    [JsonIgnore] public int PointsGained => Score - ScoreBefore;
}

/// <summary>A past fight from the player's side, with the power that the rival had then.</summary>
record FightLog(string Id, long At, int Rival, int RivalPower, bool IsAttack, bool IsWon, int PlacesGained, int PointsGained)
{
    public bool OffersRevenge { get; set; }
}

/// <summary>Why a fight cannot begin; the numbers are those of the protocol's two lists of reasons.</summary>
enum Hindrance { None = 0, TargetMoved = 4, NotRunning = 5, NoChance = 6 }
