/*
 * Takes the player's guild through one week of the war, as a chain of states kept in player.War.
 * An officer's request or a timer enrols the guild, then NextPhase names the one event that leads
 * to the next state: Match draws the group, Begin starts the fights, and the last event ends them.
 * Every change of state passes through Enter, which also tells the client. Points are not stored
 * during the week but worked out from the ladder of GuildArenaHandlers, until CountWeek adds them
 * to WarSeason. OpenWeek then starts over with an empty WarRound.
 */
using Logic;
using static Logic.GuildArenaEnrollResult;
using static Logic.GuildArenaState;

namespace OrvServer;

/// <summary>The guilds' side of the Banner War: enrolment, the group, the week's phases, and the points.</summary>
class GuildArenaRounds : GuildFeature
{
    const int GuildsOfGroup = 4, MostFighters = 8;
    /// <summary>
    /// The range from which guilds outside the group draw their points for a week.
    /// </summary>
    const int LeastPointsElsewhere = 220, MostPointsElsewhere = 300;
    const long TimeOfLeader = 5 * GameDay.Minute; // until a character who leads the guild enrols it

    /// <summary>The state of the player's guild: one that was founded after the matching has no part in the war.</summary>
    public static GuildArenaState StateOf(Player player) =>
        player is { War.HasLeft: true, Guild.Id: Guilds.Founded } ? GuildArenaUnEnroll : player.War.State;

    /// <summary>
    /// Sums the finished weeks and the current one by guild: 500 in WarSeason and 250 this week
    /// make 750.
    /// </summary>
    public override IEnumerable<KeyValuePair<int, int>> WarPoints(Player player) =>
        player.WarSeason.Concat(PointsOfWeek(player)).AggregateBy(score => score.Key, 0, (sum, score) => sum + score.Value);

    public override void Left(Player player, GuildRecord guild)
    {
        // Once the group is drawn the sides are kept and the player only sits out. Before that
        // there is nothing to keep, and a fresh WarRound drops the enrolment.
        if (player.War.Sides.Count > 0) player.War.HasLeft = true;
        else player.War = new();

        // The next guild that the player founds has the same id.
        if (guild.Id == Guilds.Founded) player.WarSeason.Remove(guild.Id);
    }

    /// <summary>The group, the best first; of two with the same points, the one with the better fighter.</summary>
    public List<(WarSide Side, int Points)> GroupOf(Player player) =>
    [
        .. from row in Game.Feature<GuildArenaHandlers>().RankingOf(player).Rows
           group GuildArenaRules.GetArenaScoreByRank(row.Place) by player.War.SideOf(row.Rival) into side
           orderby side.Sum() descending
           select (side.Key, side.Sum()),
    ];

    public GuildBase BaseOf(Player player, WarSide side) => BaseOf(player, GuildsOf(player).Find(side.Guild)!);

    /// <summary>Adds the week's points to the season's.</summary>
    public void CountWeek(Player player)
    {
        // Must come before the sides are emptied, because the week's points are worked out from
        // them.
        player.WarSeason = WarPoints(player).ToDictionary();
        // Without sides HasBegun is false and PointsOfWeek is empty, so WarPoints does not add the
        // same week a second time.
        player.War.Sides = [];
    }

    [Opens(Period.Week)]
    void OpenWeek(Player player)
    {
        // Tells the client of the reset, unless the state was already this one. The new WarRound
        // then drops enrolment, sides and HasLeft, so CountWeek has to run earlier for the points
        // to be kept.
        if (player.War.State != GuildArenaUnEnroll) Enter(player, GuildArenaUnEnroll);
        player.War = new();
    }

    /// <summary>
    /// Every deadline counts from the enrolment, not from the time of asking, so a late call still
    /// gets the right moment. A guild enrolled at 12:00 is matched at 12:01 and fights from 12:03.
    /// After a failed matching or the end of the fights there is no event, and the state stays
    /// until OpenWeek.
    /// </summary>
    [Timed]
    IEnumerable<TimedEvent> NextPhase(Player player)
    {
        var (war, enrolledAt) = (player.War, player.War.EnrolledAt);
        return war.State switch
        {
            GuildArenaUnEnroll => EnrolmentByLeader(player),
            GuildArenaEnroll => [new(war.EnrollEndAt(enrolledAt), () => Match(player))],
            GuildArenaMatchSuccess => [new(war.MatchEndAt(enrolledAt), () => Begin(player))],
            GuildArenaRunning => [new(GameDay.EndOfContests(enrolledAt), () => Enter(player, GuildArenaCd))],
            _ => [],
        };
    }

    [Handles("logic-guild_arena_enroll", Function = Function)]
    S2C_GuildArenaEnroll OnEnroll(Player player, C2S_GuildArenaEnroll request)
    {
        // The first case that applies is the answer. The state is checked before the deadline, so
        // EnrollEndAt is asked only for a guild not yet enrolled and gives 30 minutes before the
        // contests end.
        var result = player.Guild is not { } guild ? GuildArenaEnrollNoGuild
            : !GuildJob.IsOfficer(guild.Own.Job) ? GuildArenaEnrollJobDisagree
            : player.War.State != GuildArenaUnEnroll ? GuildArenaEnrollFailOther
            : Now >= player.War.EnrollEndAt(Now) ? GuildArenaEnrollTimeOut
            : !IsLargeEnough(guild) ? GuildArenaEnrollMemberDisagree
            : GuildArenaEnrollSuccess;
        if (result == GuildArenaEnrollSuccess) Enroll(player);
        return new() { Result = result };
    }

    [Handles("logic-guild_arena_match_guild_list", Function = Function)]
    S2C_GuildArenaMatchGuildList Matched(Player player, C2S_GuildArenaMatchGuildList request) => new()
    {
        GuildList =
        {
            from side in player.War.Sides
            where player.War.CanJoin
            select new GuildArenaMatchGuildData
            {
                Base = BaseOf(player, side), ColorID = side.Colour, EnrollMemberNum = FightersOf(player, side),
            },
        },
    };

    [Handles("logic-guild_arena_group_point_rank", Function = Function)]
    S2C_GuildArenaGroupPointRank Points(Player player, C2S_GuildArenaGroupPointRank request) => new()
    {
        RankList =
        {
            from row in player.War.CanJoin ? GroupOf(player) : []
            select new GuildArenaGuildData
            {
                Base = BaseOf(player, row.Side), ColorID = row.Side.Colour, EnrollMemberNum = FightersOf(player, row.Side),
                RankPoint = row.Points,
            },
        },
    };

    static bool IsLargeEnough(GuildRecord guild) => guild.Members.Count >= GuildArenaRules.LeastMembers;

    /// <summary>
    /// The player fights for the first side but is not among its Rivals, hence the one more: 7
    /// rivals there make 8 fighters.
    /// </summary>
    static int FightersOf(Player player, WarSide side) => side.Rivals.Count + (side == player.War.Sides[0] ? 1 : 0);

    IEnumerable<TimedEvent> EnrolmentByLeader(Player player)
    {
        // A player who is an officer has to enrol the guild personally; the timer acts only for
        // other members of a large enough guild.
        if (player.Guild is not { } guild || GuildJob.IsOfficer(guild.Own.Job) || !IsLargeEnough(guild)) yield break;
        // Counts from the later of the day's beginning and the joining: who joins at 10:00 sees
        // the guild enrolled at 10:05.
        var at = Math.Max(player.Today.BeganAt, guild.Own.JoinedAt) + TimeOfLeader;
        if (at < player.War.EnrollEndAt(player.Today.LastMoment)) yield return new(at, () => Enroll(player));
    }

    void Enroll(Player player)
    {
        player.War.EnrolledAt = Now;
        Enter(player, GuildArenaEnroll);
    }

    void Match(Player player)
    {
        var own = GuildOf(player);
        // Checked again, since the guild may have lost members after enrolling.
        if (!IsLargeEnough(own))
        {
            Enter(player, GuildArenaMatchFaild);
            return;
        }
        var lot = player.Lot.For("war group", GameDay.WeekOf(Now));
        var foes = lot.Shuffle(GuildsOf(player).All.Where(guild => guild != own)).Take(GuildsOfGroup - 1);
        var colours = lot.For("colours").Shuffle(Enumerable.Range(1, GuildsOfGroup));
        // The own guild's size sets the number for all sides, up to 8. With 6 members the player
        // and 5 others meet at most 6 of each foe.
        var fighters = Math.Min(own.Members.Count, MostFighters);
        // The own guild must come first, because SideOf(null) and FightersOf take Sides[0] for the
        // player's side.
        player.War.Sides = [.. foes.Prepend(own).Zip(colours, (guild, colour) => new WarSide(guild.Id, colour, Field(guild)))];

        // Only a contest that has a record is closed with the week.
        Game.Feature<GuildArenaHandlers>().RecordOf(player).Logs = [];
        Enter(player, GuildArenaMatchSuccess);

        List<int> Field(GuildRecord guild) =>
        [
            .. lot.For("fighters", guild.Id).Shuffle(guild.Members.Where(member => !member.IsPlayer))
                .Take(guild == own ? fighters - 1 : fighters).Select(member => member.Rival),
        ];
    }

    void Begin(Player player)
    {
        Enter(player, GuildArenaRunning);
        if (player.War.CanJoin) Remark(GuildOf(player), "war");
    }

    void Enter(Player player, GuildArenaState state)
    {
        // Set before the push, since StateOf reads it. The state sent can differ from this one: a
        // player who left and then founded a guild is shown as not enrolled.
        player.War.State = state;
        if (player.Guild != null)
            Push("logic-guild_arena_notify_state", new S2C_GuildArenaNotifyState { State = StateOf(player) });
    }

    // The guilds outside the group score only in weeks in which the player's does.
    Dictionary<int, int> PointsOfWeek(Player player)
    {
        if (!player.War.HasBegun) return [];
        var points = GroupOf(player).ToDictionary(row => row.Side.Guild, row => row.Points);
        // Keyed by the week of the enrolment, not of Now, so the key stays the same when the
        // points are counted after the week is over.
        var lot = player.Lot.For("war points", GameDay.WeekOf(player.War.EnrolledAt));
        // TryAdd leaves the scores of the group's guilds alone and fills in only the others.
        foreach (var guild in GuildsOf(player).All)
            points.TryAdd(guild.Id, lot.For("guild", guild.Id).Between(LeastPointsElsewhere, MostPointsElsewhere));
        return points;
    }
}
