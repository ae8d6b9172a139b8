using Logic;

namespace OrvServer;

partial class Player
{
    /// <summary>The one guild that is kept: made by joining or founding, dropped by leaving.</summary>
    public GuildRecord? Guild { get; set; }
}

/// <summary>A guild: the player's as it is saved, or an invented one as it stands today.</summary>
partial class GuildRecord
{
    public int Id { get; set; }
    public string Name { get; set; } = "";
    public string Code { get; set; } = "";
    public string Manifesto { get; set; } = "";
    public string Language { get; set; } = "";
    public bool NeedsApproval { get; set; }
    public int RequireId { get; set; }
    public long CodeChangedAt { get; set; }

    public int Level { get; set; } = 1;
    public long Exp { get; set; } // within the level
    public long Stores { get; set; }

    public List<GuildMember> Members { get; set; } = [];

    // The oldest first.
    public List<GuildMessage> Chat { get; set; } = [];
    public List<GuildMembersLogItem> Log { get; set; } = [];

    /// <summary>The player, in the player's guild.</summary>
    public GuildMember Own => Members.Single(member => member.IsPlayer);

    public GuildMember Leader => Members.Single(member => member.Job == GuildJob.President);

    public bool IsFull => Members.Count >= GuildRules.MostMembers(Level);

    public bool Admits(int playerLevel) => playerLevel >= GuildRules.LevelLimit(RequireId);

    public bool HasPlaceFor(int job) =>
        job == GuildJob.Member || Members.Count(member => member.Job == job) < GuildRules.PlacesOf(job, Level);

    /// <summary>At the top level experience only piles up.</summary>
    public void Gain(long exp)
    {
        Exp += exp;
        while (TableManager.GetGuildLevelByID(Level) is { NeedExp: > 0 and var needed } && Exp >= needed)
            (Level, Exp) = (Level + 1, Exp - needed);
    }
}

/// <summary>The player or a character in a guild.</summary>
sealed class GuildMember
{
    /// <summary>The character's number; 0 is the player.</summary>
    public int Rival { get; set; }

    public int Job { get; set; }

    /// <summary>What the member has given this week.</summary>
    public long Contribution { get; set; }

    /// <summary>0 for those who were there before the player.</summary>
    public long JoinedAt { get; set; }

    public bool IsPlayer => Rival == 0;
}
