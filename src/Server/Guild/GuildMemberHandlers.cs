/*
 * Keeps the member list and the queue of characters who want in. Knocks plans when somebody asks,
 * NextCaller chooses who, and Knock either admits the character or notes an applicant for an
 * officer, whom Answer then admits or turns away. Admit, Dismiss, Appoint and PassLead make the
 * changes and announce them without checking any right or limit; that is up to their callers, here
 * and in GuildLife. LastKnockAt and LastSeenAt link these paths, as they set when the next
 * character asks and which one.
 */
using Logic;

namespace OrvServer;

partial class GuildRecord
{
    /// <summary>A character who asked to join, on this played day.</summary>
    public record Applicant(int Rival, int Day);

    /// <summary>
    /// May still hold characters whose patience has run out, so go through Waiting for those who
    /// can be accepted.
    /// </summary>
    public List<Applicant> Applicants { get; set; } = [];

    /// <summary>When each character last asked, left or was removed. Those who never did ask first.</summary>
    public Dictionary<int, long> LastSeenAt { get; set; } = [];

    /// <summary>The character who last left of their own will, and does not ask to come back.</summary>
    public int LastLeaver { get; set; }

    /// <summary>When somebody last asked to join, or room was made for somebody to do so.</summary>
    public long LastKnockAt { get; set; }
}

/// <summary>Who belongs to the player's guild in which job, and the characters who want to.</summary>
class GuildMemberHandlers : GuildFeature
{
    // A guild that is too small for its war is found quickly.
    const int SmallGuild = 5, KnocksADay = 2, MostWaiting = 5, DaysOfPatience = 2;
    const long TimeBetweenKnocks = 25 * GameDay.Second;

    /// <summary>Takes a character without a guild into the player's.</summary>
    public void Admit(Player player, int rival)
    {
        // Does not look for a free place: Answer checks it beforehand, and Knock relies on
        // NextCaller, which finds nobody for a full guild.
        var (guild, member) = (GuildOf(player), new GuildMember { Rival = rival, Job = GuildJob.Member, JoinedAt = Now });
        guild.Members.Add(member);
        Announce(guild, GuildLine.Entered, NameOf(player, member));
        Remark(guild, "newcomer");
    }

    /// <summary>The line names who leaves, and after that whatever else it is given.</summary>
    public void Dismiss(Player player, GuildMember member, string line, params string[] values)
    {
        var guild = GuildOf(player);
        guild.Members.Remove(member);
        // The character goes to the back of the queue in NextCaller, and the wait for the next
        // knock starts now that a place is free.
        guild.LastSeenAt[member.Rival] = guild.LastKnockAt = Now;
        Announce(guild, line, [NameOf(player, member), .. values]);
    }

    /// <summary>
    /// Not for the leader's job, which would leave two leaders and make GuildRecord.Leader throw;
    /// PassLead is for that.
    /// </summary>
    public void Appoint(Player player, GuildMember by, GuildMember member, int job)
    {
        member.Job = job;
        Announce(GuildOf(player), GuildLine.Appointed, NameOf(player, by), NameOf(player, member), GuildJob.KeyOf(job));
    }

    public void PassLead(Player player, GuildMember heir, string line)
    {
        var guild = GuildOf(player);
        // Kept before the jobs change, because Leader searches by job and would find the heir
        // afterwards. The days of service start again here, so a player who gives up the lead does
        // not earn it back at the next review.
        var leader = guild.Leader;
        (leader.Job, heir.Job, guild.ServesSinceDay) = (GuildJob.Member, GuildJob.President, player.PlayedDays);
        Announce(guild, line, NameOf(player, leader), NameOf(player, heir));
    }

    [Handles("logic-guild_user_list", Function = Function)]
    S2C_GuildUserList List(Player player, C2S_GuildUserList request)
    {
        var users = (player.Guild?.Members ?? []).ConvertAll(member => UserOf(player, member));
        return new() { Users = { users }, TotalCombatEFT = users.Sum(user => user.CombatEFT) };
    }

    [Handles("logic-guild_user_set", Function = Function)]
    S2C_GuildUserSet SetJob(Player player, C2S_GuildUserSet request)
    {
        var (guild, job) = (GuildOf(player), request.JobId);
        if (job is < GuildJob.President or > GuildJob.Member) throw new Refusal("There is no such job");
        var member = Find(player, request.UserId) ?? throw new Refusal(ErrorCode.GuildAppointNotMember);
        // A smaller number ranks higher: the leader may give any job, others only jobs below their
        // own. The next check also asks whether the player commands the member's present job.
        var mayGive = guild.Own.Job == GuildJob.President || guild.Own.Job < job;
        if (!mayGive || !GuildJob.Commands(guild.Own.Job, member.Job)) throw new Refusal(ErrorCode.GuildAppointNotAuthorized);
        // Handing over the lead needs no free place, since the two change at once. Giving a member
        // the job already held succeeds without an announcement.
        if (job == GuildJob.President) PassLead(player, member, GuildLine.HandedOver);
        else if (job != member.Job)
        {
            if (!guild.HasPlaceFor(job)) throw new Refusal(ErrorCode.GuildAppointAdminLimit);
            Appoint(player, guild.Own, member, job);
        }
        return new() { IsSuccess = true };
    }

    [Handles("logic-guild_member_remove", Function = Function)]
    S2C_GuildMemberRemove Remove(Player player, C2S_GuildMemberRemove request)
    {
        var own = GuildOf(player).Own;
        // An unknown member and a missing right both get an answer without success, where SetJob
        // refuses.
        if (Find(player, request.UserId) is not { } member || !GuildJob.Commands(own.Job, member.Job)) return new();
        Dismiss(player, member, GuildLine.Removed, NameOf(player, own));
        return new() { IsSuccess = true };
    }

    // Every client asks after its login, whatever its job.
    [Handles("logic-guild_verify_list", Function = Function)]
    S2C_GuildVerifyList ListApplicants(Player player, C2S_GuildVerifyList request) => !IsOfficer(player) ? new()
        : new() { Users = { Waiting(player).Select(applicant => UserOf(player, new GuildMember { Rival = applicant.Rival })) } };

    [Handles("logic-guild_verify_dispose", Function = Function)]
    S2C_GuildVerifyDispose Answer(Player player, C2S_GuildVerifyDispose request)
    {
        if (!IsOfficer(player)) throw new Refusal("Only officers answer requests");
        // An unknown user id gives null, which equals no applicant's number, so it ends in the
        // refusal on the next line.
        var (guild, rival) = (GuildOf(player), RivalsOf(player).Find(request.UserID)?.Number);
        var applicant = guild.Applicants.Find(asked => asked.Rival == rival) ?? throw new Refusal(ErrorCode.GuildVerifyJoined);
        // The applicant is still on the list but has waited too long: one who asked on day 5 can
        // be accepted on days 5 and 6, not on day 7.
        if (!Waiting(player).Contains(applicant)) throw new Refusal(ErrorCode.GuildVerifyJoinedOther);
        // Only acceptance needs a place, so a full guild can still turn applicants away. The check
        // comes before the removal, so a refused acceptance leaves the applicant waiting.
        if (request.IsPass && guild.IsFull) throw new Refusal(ErrorCode.GuildVerifyFull);
        guild.Applicants.Remove(applicant);
        if (request.IsPass) Admit(player, applicant.Rival);
        else guild.LastKnockAt = Now;
        return new() { IsSuccess = true };
    }

    [Timed]
    IEnumerable<TimedEvent> Knocks(Player player)
    {
        if (player.Guild is not { } guild || !IsOfficer(player)) return [];
        // From five members on there are two knocks a day, each under its own name so that both
        // can happen, and neither before LastKnockAt.
        if (guild.Members.Count >= SmallGuild) return Enumerable.Range(1, KnocksADay)
            .SelectMany(number => player.OnceToday($"guild knock {number}", () => Knock(player), after: guild.LastKnockAt));
        // Applicants count as if they had joined: three members and one waiting bring another
        // knock, three and two do not.
        if (guild.Members.Count + Waiting(player).Count >= SmallGuild || NextCaller(player) == null) return [];
        // Counted from the later of the last knock and the day's beginning: with the day begun at
        // second 0 and a knock at second 100, the next comes at second 125.
        return [new(Math.Max(guild.LastKnockAt, player.Today.BeganAt) + TimeBetweenKnocks, () => Knock(player))];
    }

    static bool IsOfficer(Player player) => player.Guild is { } guild && GuildJob.IsOfficer(guild.Own.Job);

    // The others have gone elsewhere.
    static List<GuildRecord.Applicant> Waiting(Player player) =>
        GuildOf(player).Applicants.FindAll(applicant => player.PlayedDays - applicant.Day < DaysOfPatience);

    /// <summary>
    /// A member for whom RivalOf gives no rival is compared by the player's own user id, so the
    /// player can be found too.
    /// </summary>
    GuildMember? Find(Player player, string userId) => GuildOf(player).Members
        .Find(member => (RivalOf(player, member)?.UserId ?? $"{player.UserId}") == userId);

    /// <summary>
    /// Changes nothing, so Knocks can ask it while planning and Knock again when the time comes.
    /// Null means a full guild, five already waiting, or no character who fits.
    /// </summary>
    Rival? NextCaller(Player player)
    {
        var (guild, guilds, waiting) = (GuildOf(player), GuildsOf(player), Waiting(player));
        if (guild.IsFull || waiting.Count >= MostWaiting) return null;
        // The character unseen for longest comes first, with 0 for one never seen: 0 goes before
        // 500. Equal times are settled by the draw's hash.
        return RivalsOf(player).All
            .Where(rival => guilds.IdOf(rival.Number) == 0 && rival.Number != guild.LastLeaver && guild.Admits(rival.Level))
            .Where(rival => !waiting.Exists(applicant => applicant.Rival == rival.Number))
            .MinBy(rival => (guild.LastSeenAt.GetValueOrDefault(rival.Number), player.Lot.For("guild knock", rival.Number).Hash));
    }

    void Knock(Player player)
    {
        // Asked again because the guild may have filled up, or the character found another place,
        // since the event was planned.
        if (NextCaller(player)?.Number is not { } rival) return;
        var guild = GuildOf(player);
        guild.LastSeenAt[rival] = guild.LastKnockAt = Now;
        // NextCaller passes over those still waiting, so what goes here is an expired request,
        // which would otherwise stand beside the new one.
        guild.Applicants.RemoveAll(applicant => applicant.Rival == rival);
        if (guild.NeedsApproval)
        {
            guild.Applicants.Add(new(rival, player.PlayedDays));
            Push("logic-guild_verify_notify", new S2C_GuildVerifyNotify());
        }
        else Admit(player, rival);
    }
}
