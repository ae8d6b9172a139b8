using System.Globalization;
using System.Text;

namespace OrvGame;

/// <summary>What client and server agree on about guilds: what may be written, who may join, how many fit.</summary>
public static class GuildRules
{
    public const int ShortestName = 4, LongestName = 14, ShortestCode = 3, LongestCode = 4;
    public const int ShortestManifesto = 4, LongestManifesto = 100, LongestLine = 100;

    /// <summary>The player levels that a guild may ask for; it keeps the index.</summary>
    public static int[] LevelLimits => Numbers(Setting("join_guild_level_limit"));

    public static (int Item, int Count) FoundingCost =>
        ItemHelper.ParseItemStrToIntList(Setting("create_guild_cost")) is [[var item, var count], ..] ? (item, count) : default;

    public static string Setting(string name) => TableManager.GetGuildBaseByID(name)!.Param;

    public static int Number(string setting) => int.Parse(Setting(setting), CultureInfo.InvariantCulture);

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
