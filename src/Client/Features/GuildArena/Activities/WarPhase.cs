using Logic;
using static Logic.GuildArenaState;

namespace OrvGame;

/// <summary>The screens that a tap on the war may open.</summary>
public enum WarDoor { None, Enrolment, Muster, Page }

/// <summary>Where the war stands at a moment, for a guild that may or may not take part in it.</summary>
/// <param name="State">As it is shown: fights whose time is up are being counted, whatever the server has said so far.</param>
/// <param name="TimeKey">The text of the countdown; none for a deadline that is only waited for.</param>
/// <param name="EndsAt">0 once the week is over.</param>
public readonly record struct WarPhase(GuildArenaState State, string? TimeKey, long EndsAt)
{
    public const string Enrolling = "ui_guild_arena_signup_time", Mustering = "ui_guild_arena_time_start",
        Fighting = "ui_guild_arena_time_end", NotStarted = "ui_guild_arena_notstart";

    public string LabelKey => State switch
    {
        GuildArenaUnEnroll => "ui_guild_arena_unregistered",
        GuildArenaEnroll => "ui_guild_arena_signup",
        GuildArenaMatchSuccess => "ui_guild_arena_match_s",
        GuildArenaMatchFaild => "ui_guild_arena_match_f",
        GuildArenaRunning => "ui_guild_arena_inprogress",
        _ => "ui_guild_arena_settlement",
    };

    public static WarPhase Of(S2C_GuildArenaInfo info, long now)
    {
        var state = info.State == GuildArenaRunning && now >= info.FightEndAt ? GuildArenaCd : info.State;
        var isAside = state is GuildArenaUnEnroll or GuildArenaMatchFaild;
        if (state == GuildArenaEnroll || state == GuildArenaUnEnroll && now < info.EnrollEndAt)
            return new(state, Enrolling, info.EnrollEndAt);
        if (state == GuildArenaMatchSuccess || isAside && now < info.MatchEndAt) return new(state, Mustering, info.MatchEndAt);
        if (state == GuildArenaRunning || isAside && now < info.FightEndAt) return new(state, Fighting, info.FightEndAt);
        return new(state, null, now < info.CloseAt ? info.CloseAt : 0);
    }

    /// <summary>What a tap opens, or the text that says why nothing does.</summary>
    public static (WarDoor Door, string? RefusalKey) DoorOf(S2C_GuildArenaInfo info, long now, bool hasEnoughMembers) =>
        info.State switch
        {
            _ when now >= info.CloseAt => (WarDoor.None, NotStarted),
            GuildArenaUnEnroll when now <= info.EnrollEndAt => (WarDoor.Enrolment, null),
            GuildArenaUnEnroll => (WarDoor.None, "ui_guild_arena_cantenter"),
            GuildArenaEnroll => (WarDoor.None, NotStarted),
            GuildArenaMatchFaild when hasEnoughMembers => (WarDoor.None, "ui_guild_arena_match_fail_tip2"),
            GuildArenaMatchFaild => (WarDoor.None, "ui_guild_arena_match_fail_tip"),
            _ when !info.CanJoin => (WarDoor.None, "ui_guild_arena_miss_tip"),
            GuildArenaMatchSuccess => (WarDoor.Muster, null),
            _ => (WarDoor.Page, null),
        };

    /// <summary>A countdown's text, with the time in a colour of its own.</summary>
    public static string Write(string key, TimeSpan left, string colour = SeasonTexts.Running) =>
        I18N.T(key, "num", $"<color={colour}>{StringHelper.FormatRemainingTime(left)}</color>");
}
