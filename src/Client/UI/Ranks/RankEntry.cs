using Logic;

namespace OrvGame;

/// <summary>A line of any ranking. Places count from 1.</summary>
public sealed record RankEntry(int Place, OtherUserInfo? Player, string Score)
{
    public long? Power { get; init; }

    /// <summary>Stands below the name, such as a guild or a date.</summary>
    public string Note { get; init; } = "";

    /// <summary>Stands instead of the place, such as "100+".</summary>
    public string? PlaceText { get; init; }

    public CardRules Rules { get; init; }

    /// <summary>Is among the best, whose names have a colour of their own.</summary>
    public bool IsTopName { get; init; }

    public bool IsVacant { get; private init; }

    /// <summary>A place that nobody holds yet.</summary>
    public static RankEntry Vacant(int place) => new(place, null, "") { IsVacant = true };
}
