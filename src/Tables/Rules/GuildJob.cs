namespace OrvGame;

/// <summary>The jobs in a guild, as the protocol numbers them: the lower, the more rights.</summary>
public static class GuildJob
{
    /// <summary>No member's job: it marks the lines that the guild itself writes.</summary>
    public const int System = 0;

    public const int President = 1, Manager = 2, Elite = 3, Member = 4;

    /// <summary>Answers requests to join, appoints, removes, and enrols the guild for its war.</summary>
    public static bool IsOfficer(int job) => job <= Manager;

    /// <summary>Whether one job may appoint and remove those who hold another.</summary>
    public static bool Commands(int job, int other) => IsOfficer(job) && job < other;

    /// <summary>The text that names a job below the president's.</summary>
    public static string KeyOf(int job) => $"ui_guild_member_{job - 1}";

    public static int OfKey(string key) => new[] { Manager, Elite, Member }.FirstOrDefault(job => KeyOf(job) == key, System);
}
