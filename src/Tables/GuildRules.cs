using System.Globalization;
using System.Text;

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

/// <summary>The texts of the guild's own chat lines that the client acts on, and how their values name a player.</summary>
public static class GuildLine
{
    public const string Entered = "ui_guild_set_member_enter", Left = "ui_guild_set_member_text1";
    public const string Removed = "ui_guild_set_member_kickout", Appointed = "ui_guild_set_member_text2";
    public const string HandedOver = "ui_guild_set_member_text3", SteppedDown = "ui_guild_set_member_autochange";
    public const string Upgraded = "ui_guild_upgrade";

    /// <summary>Stands before the id of a player who has no name.</summary>
    public const string ById = "player_";

    /// <summary>None where the value is a name.</summary>
    public static string? IdIn(string value) => value.Contains(ById) ? value.Replace(ById, "") : null;
}

/// <summary>What client and server agree on about guilds: what may be written, who may join, how many fit.</summary>
public static class GuildRules
{
    public const int ShortestName = 4, LongestName = 14, ShortestCode = 3, LongestCode = 4;
    public const int ShortestManifesto = 4, LongestManifesto = 100, LongestLine = 100;

    /// <summary>The player levels that a guild may ask for; it keeps the index.</summary>
    public static int[] LevelLimits => Numbers(TableManager.GetGuildBaseByID("join_guild_level_limit")!.Param);

    public static (int Item, int Count) FoundingCost =>
        ItemHelper.ParseItemStrToIntList(TableManager.GetGuildBaseByID("create_guild_cost")!.Param) is [[var item, var count], ..]
            ? (item, count) : default;

    public static int LevelLimit(int requireId) => LevelLimits.ElementAtOrDefault(requireId);

    public static bool IsRequirement(int requireId) => requireId >= 0 && requireId < LevelLimits.Length;

    public static int MostMembers(int level) => TableManager.GetGuildLevelByID(level)?.MaxMember ?? 0;

    /// <summary>How many may hold one of the three upper jobs.</summary>
    public static int PlacesOf(int job, int level) =>
        Numbers(TableManager.GetGuildLevelByID(level)?.MembershipCount ?? "").ElementAtOrDefault(job - 1);

    /// <summary>From when on the code may be changed again.</summary>
    public static long NextCodeChange(long lastChange) => lastChange + TableManager.GetConfig().GuildCodeReviseTimes * 60_000L;

    /// <summary>Pictures and marks that pile up on a letter are kept out of what others read.</summary>
    public static bool FitsText(Rune letter) => letter.IsBmp && Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.Control
        or UnicodeCategory.NonSpacingMark or UnicodeCategory.ModifierSymbol or UnicodeCategory.OtherSymbol);

    public static bool FitsName(Rune letter) => FitsText(letter) && letter.Value != ' ';

    public static bool IsName(string text) => text.Length is >= ShortestName and <= LongestName
        && text.EnumerateRunes().All(FitsName) && !text.AsSpan().ContainsAny('<', '>') && GuildLine.IdIn(text) == null;

    public static bool IsCode(string text) => text.Length is >= ShortestCode and <= LongestCode && text.All(char.IsLetterOrDigit);

    public static bool IsManifesto(string text) =>
        text.Length is >= ShortestManifesto and <= LongestManifesto && text.EnumerateRunes().All(FitsText);

    public static bool IsLine(string text) =>
        text.Length <= LongestLine && text.Trim(' ') != "" && text.EnumerateRunes().All(FitsText);

    static int[] Numbers(string list) =>
        [.. list.Split('|').Select(part => int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : 0)];
}
