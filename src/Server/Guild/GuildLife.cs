/*
 * Plans the daily events of the player's guild and carries them out. Events lists what is due: a
 * gift from each character, one occasion for talk, one for a farewell, one review of the player,
 * and the remarks waiting in guild.Remarks. Talk passes through that list: Remark is called for an
 * event, and Speak later picks a speaker and a line. Farewells and changes of job are left to
 * GuildMemberHandlers, which also announces them.
 */
namespace OrvServer;

partial class GuildRecord
{
    /// <summary>The played day since which the player has been below a character's lead.</summary>
    public int ServesSinceDay { get; set; }
}

partial class Today
{
    /// <summary>
    /// Counts only the remarks really made; Speak holds it to the daily limit and numbers its draws
    /// with it.
    /// </summary>
    public int GuildRemarks { get; set; }
}

/// <summary>What the characters of the player's guild do by themselves on a played day.</summary>
class GuildLife : GuildFeature
{
    const int RemarksADay = 3, LinesNotRepeated = 9;
    const int DaysBetweenFarewells = 7, SettledGuild = 8;
    const int DaysToElite = 2, DaysToManager = 4, DaysToLead = 10, IdleDaysToWarning = 2;

    static readonly int[] Gifts = [20, 60, 200];

    GuildMemberHandlers Members => Game.Feature<GuildMemberHandlers>();

    [Timed]
    IEnumerable<TimedEvent> Events(Player player)
    {
        if (player.Guild is not { } guild) return [];
        return
        [
            .. guild.Members.Where(member => !member.IsPlayer)
                .SelectMany(member => Daily($"guild gift {member.Rival}", () => Donate(player, member), member.JoinedAt)),
            .. Daily("guild talk", () => Remark(guild, "day")),
            .. Daily("guild farewell", () => SayFarewell(player, guild)),
            .. Daily("guild review", () => Review(player, guild)),
            .. guild.Remarks.Select(remark => new TimedEvent(remark.At, () => Speak(player, guild, remark))),
        ];

        // Nothing happens before the player has joined, nor a character's gift before that
        // character has. A JoinedAt of 0 leaves the player's own time as the limit.
        IEnumerable<TimedEvent> Daily(string name, Action happen, long after = 0) =>
            player.OnceToday(name, happen, Math.Max(after, guild.Own.JoinedAt));
    }

    void Donate(Player player, GuildMember member)
    {
        // Day and character are part of the draw's key, so every character has a draw of its own
        // each day. A gift of 60 adds 60 to experience, stores and contribution alike.
        var gift = player.Lot.For("guild gift size", player.Today.Day, member.Rival).Pick(Gifts);
        Contribute(player, member, exp: gift, stores: gift, contribution: gift);
    }

    void SayFarewell(Player player, GuildRecord guild)
    {
        // Possible on played days 7, 14 and so on, and only with nine members or more, so a
        // farewell never leaves fewer than eight.
        if (player.PlayedDays % DaysBetweenFarewells != 0 || guild.Members.Count <= SettledGuild) return;
        // Only characters who came after the player may go. The leader is left out because
        // GuildRecord.Leader needs exactly one.
        var latecomers = guild.Members
            .FindAll(member => member is { IsPlayer: false, JoinedAt: > 0, Job: not GuildJob.President });
        if (latecomers.Count == 0) return;
        var leaver = player.Lot.For("guild leaver", player.Today.Day).Pick(latecomers);
        guild.LastLeaver = leaver.Rival;
        Members.Dismiss(player, leaver, GuildLine.Left);
    }

    // A character who leads the guild looks at what the player has done for it.
    void Review(Player player, GuildRecord guild)
    {
        var own = guild.Own;
        if (own.Job == GuildJob.President) return;
        // With the last gift on day 10, day 12 brings the warning and day 13 the removal. Officers
        // and other guilds count as 0 idle days.
        var idleDays = guild.Id == Guilds.Strict && !GuildJob.IsOfficer(own.Job) ? player.PlayedDays - guild.LastGiftDay : 0;
        var earned = (player.PlayedDays - guild.ServesSinceDay) switch
        {
            >= DaysToLead => GuildJob.President,
            >= DaysToManager => GuildJob.Manager,
            >= DaysToElite => GuildJob.Elite,
            _ => GuildJob.Member,
        };
        // The first case that applies wins, so removal goes before promotion. A smaller job number
        // ranks higher, so the player is only ever raised here; if the earned job has no free
        // place, nothing changes that day.
        if (idleDays > IdleDaysToWarning) Game.Feature<GuildJoiningHandlers>().Remove(player);
        else if (idleDays == IdleDaysToWarning) Tell(guild, "ui_guild_chat_warning", NameOf(player, own));
        else if (earned == GuildJob.President) Members.PassLead(player, own, GuildLine.SteppedDown);
        else if (earned < own.Job && guild.HasPlaceFor(earned)) Members.Appoint(player, guild.Leader, own, earned);
    }

    void Speak(Player player, GuildRecord guild, GuildRecord.Remark remark)
    {
        // Removed before anything is decided, so a remark that finds no speaker or no line is
        // dropped and does not come due again.
        guild.Remarks.Remove(remark);

        // Who has only just come does not greet the newcomer.
        var speakers = guild.Members.SkipLast(remark.Event == "newcomer" ? 1 : 0).Where(member => !member.IsPlayer).ToList();
        var lines = TableManager.GetGuildEvent().Values.Where(row => row.Event == remark.Event)
            .Select(row => Languages.Text(row.ChatMessage, player.Language))
            .Where(text => !guild.Chat.TakeLast(LinesNotRepeated).Any(said => said.Content == text)).ToList();
        if (speakers.Count == 0 || lines.Count == 0 || player.Today.GuildRemarks >= RemarksADay) return;
        // The count goes up only once a remark is certain, and its old value keys the draw: 0 for
        // the day's first remark, 1 for the second.
        var lot = player.Lot.For("guild remark", player.Today.Day, player.Today.GuildRemarks++);
        Say(player, lot.For("speaker").Pick(speakers), lot.Pick(lines));
    }
}
