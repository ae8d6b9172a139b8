using System.Text.Json.Serialization;
using Logic;

namespace OrvServer;

partial class Player
{
    public WarRound War { get; set; } = new();

    /// <summary>What the guilds have scored in the finished weeks of this season, by their ids.</summary>
    public Dictionary<int, int> WarSeason { get; set; } = [];
}

/// <summary>This week's Banner War. Its first deadlines follow from the enrolment, so nobody waits for a weekday.</summary>
sealed class WarRound
{
    const long LastCall = 30 * GameDay.Minute; // before the fights end
    const long TimeToMatch = GameDay.Minute, TimeToMuster = 2 * GameDay.Minute;

    public GuildArenaState State { get; set; }

    /// <summary>0 while the guild has not enrolled.</summary>
    public long EnrolledAt { get; set; }

    /// <summary>The guilds of the group, the player's first; none before the matching, and once the week is counted.</summary>
    public List<WarSide> Sides { get; set; } = [];

    /// <summary>The player has left the guild after the matching, and sits out the week.</summary>
    public bool HasLeft { get; set; }

    [JsonIgnore] public bool CanJoin => Sides.Count > 0 && !HasLeft;

    /// <summary>The player is on the ladder, whether its fights go on or are over.</summary>
    [JsonIgnore] public bool HasBegun => CanJoin && State != GuildArenaState.GuildArenaMatchSuccess;

    public long EnrollEndAt(long now) => EnrolledAt == 0 ? GameDay.EndOfContests(now) - LastCall : EnrolledAt + TimeToMatch;

    public long MatchEndAt(long now) => EnrollEndAt(now) + TimeToMuster;

    /// <summary>Without a rival, the player's side.</summary>
    public WarSide SideOf(Rival? rival) => rival == null ? Sides[0] : Sides.First(side => side.Rivals.Contains(rival.Number));
}

/// <summary>A guild of the group, its colour from 1, and the characters that it fields.</summary>
sealed record WarSide(int Guild, int Colour, List<int> Rivals);
