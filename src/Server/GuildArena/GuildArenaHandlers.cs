/*
 * Runs the war's ladder for one player: lists, targets, fights, bought chances, logs and boxes, on
 * top of what LadderHandlers does for ladders in general. The contestants come from
 * player.War.Sides, which GuildArenaRounds fills at the matching and empties once the week is
 * counted. A fight goes through Targets, TargetInfo, Challenge and End, with the ladder's record
 * holding the offered rivals, the target and the last fight. Most replies depend on how far the
 * war has come: CanJoin is true from the matching on, HasBegun from the start of the fights, and
 * both turn false when the player leaves the guild.
 */
using Logic;
using static Logic.GuildArenaBattleResult;
using static Logic.GuildArenaBuyChancesResult;
using static Logic.GuildArenaChallengeFailReason;

namespace OrvServer;

/// <summary>The fighters' side of the Banner War: one ladder for the group, on which only those of other guilds meet.</summary>
class GuildArenaHandlers : LadderHandlers
{
    const string Function = "guild";
    const int WeekMail = 42, SeasonMail = 43;

    protected override string Name => "guild_arena";

    protected override Period Lasts => Period.Week;

    protected override FormationType Defence => FormationType.GuildPvpDefense;

    protected override ChancePrices Prices => ChancePrices.GuildArena;

    protected override int BoxMail => 44;

    protected override IEnumerable<ContestBox> Boxes =>
        TableManager.GetGuildArenaTask().Values.Select(row => ContestBox.Of(row.Id, row.Condition, row.Reward));

    GuildArenaRounds Rounds => Game.Feature<GuildArenaRounds>();

    /// <summary>
    /// Narrower than the base check, since the player's own war must have begun too. Buy asks both
    /// versions to tell a closed ladder from a war that this player is not fighting in.
    /// </summary>
    public override bool IsRunning(Player player) => player.War.HasBegun && base.IsRunning(player);

    /// <summary>
    /// The contestants besides the player, mates included; IsFoe later separates these from the
    /// foes. The player is in no side's Rivals, because Match leaves that member out.
    /// </summary>
    protected override IEnumerable<Rival> Field(Player player) =>
        player.War.Sides.SelectMany(side => side.Rivals).Select(number => RivalsOf(player)[number]);

    /// <summary>
    /// SideOf(null) is the player's own side. A rival that no side holds makes SideOf throw, so
    /// only rivals of the current group may be passed.
    /// </summary>
    protected override bool IsFoe(Player player, Rival rival) => player.War.SideOf(rival) != player.War.SideOf(null);

    protected override string RewardOfFight(bool isWon) =>
        isWon ? TableManager.GetGuildArenaBaseByID("guild_arena_win_reward")!.Param : "";

    // It is the guild's place that pays.
    protected override void PayPlace(Player player, Period period, Ranking ranking)
    {
        // Needs the sides of the ending week, so it has to run before BeginAnew, where CountWeek
        // empties them. Without sides HasBegun is false and nothing is paid, which also holds for
        // a player who left the guild.
        if (period == Period.Week && player.War.HasBegun)
        {
            var group = Rounds.GroupOf(player);
            // GroupOf is sorted best first, so the index plus one is the place, from 1 to 4, and
            // place - 1 below leads back to the same row for its points.
            var place = group.FindIndex(row => row.Side == player.War.SideOf(null)) + 1;
            var reward = GuildArenaRules.GetRewardDataByRank(place)?.WeeklyReward;
            player.AddReward(WeekMail, Now, Rewards(reward), place, group[place - 1].Points);
        }
        else if (period == Period.Season && player.Guild is { } guild)
        {
            // WarRanking adds WarSeason to the current week, so this too must come before
            // BeginAnew clears WarSeason.
            var guilds = Game.Feature<GuildRankHandlers>().WarRanking(player).ToList();
            // A guild without points is not in the list: FindIndex gives -1 and the place becomes
            // 0.
            var place = guilds.FindIndex(row => row.Code == guild.Code) + 1;
            player.AddReward(SeasonMail, Now, Rewards(GuildArenaRules.GetSeasonRewardDataByRank(place)?.SeasonReward), place);
        }
    }

    protected override void BeginAnew(Player player, Period period)
    {
        // CountWeek works out the points from the ladder's standings, so it runs before the base
        // class begins the period anew.
        if (period == Period.Week) Rounds.CountWeek(player);
        else player.WarSeason = [];
        base.BeginAnew(player, period);
    }

    [Handles("logic-guild_arena_info", Function = Function)]
    S2C_GuildArenaInfo Info(Player player, C2S_GuildArenaInfo request)
    {
        var (war, chances, week) = (player.War, ChancesOf(player), RecordOf(player).Week);
        // After leaving the guild the player is shown no fights and no chances, although the
        // record still holds them. The enrolment deadline counts from Now only until the guild has
        // enrolled, then from that moment.
        return new()
        {
            EnrollEndAt = war.EnrollEndAt(Now), MatchEndAt = war.MatchEndAt(Now), FightEndAt = EndAt, CloseAt = CloseAt,
            SeasonEndAt = Period.Season.EndAt(Now), State = GuildArenaRounds.StateOf(player), CanJoin = war.CanJoin,
            ChallengeTimes = war.HasLeft ? 0 : week.Fights, ClaimedBoxIds = { week.ClaimedBoxes },
            RemainingChancesToday = war.HasLeft ? 0 : chances.Left, RemainingChancesCanBuyToday = chances.LeftToBuy,
            CurrentBattleID = OpenFightOf(player)?.Id ?? "",
        };
    }

    [Handles("logic-guild_arena_rank_list", Function = Function)]
    S2C_GuildArenaRankList RankList(Player player, C2S_GuildArenaRankList request)
    {
        if (request.Start < 1) throw new Refusal("A ranking begins at 1");
        if (!player.War.CanJoin) return new();
        var ranking = RankingOf(player);
        // The own row goes first so that one call describes everything; rows[0] is then Self and
        // the rest is the page. The request counts places from 1 and Page takes an offset, so
        // start 1 becomes 0.
        var rows = Describe(player, [ranking.Own, .. ranking.Page(request.Start - 1, request.Count)]);
        return new() { Self = rows[0], RankList = { rows.Skip(1) } };
    }

    /// <summary>
    /// The player's own row has no rival and has to be let through before IsFoe is asked; the other
    /// rows kept are mates.
    /// </summary>
    [Handles("logic-guild_arena_member_rank", Function = Function)]
    S2C_GuildArenaMemberRank Mates(Player player, C2S_GuildArenaMemberRank request) => !player.War.CanJoin ? new() : new()
    {
        RankList = { Describe(player, RankingOf(player).Rows.Where(row => row.Rival == null || !IsFoe(player, row.Rival))) },
    };

    [Handles("logic-guild_arena_targets", Function = Function)]
    S2C_GuildArenaTargets Targets(Player player, C2S_GuildArenaTargets request) =>
        IsRunning(player) ? new() { Targets = { Describe(player, OfferTargets(player)) } } : new();

    [Handles("logic-guild_arena_target_info", Function = Function)]
    S2C_GuildArenaTargetInfo TargetInfo(Player player, C2S_GuildArenaTargetInfo request)
    {
        if (!IsRunning(player)) return new() { Reason = GuildArenaReasonArenaInvalid };
        // Only a rival from the offered list can be inspected; for others the client is told that
        // the targets have changed.
        if (!RecordOf(player).Offered.Contains(NumberOf(player, request.TargetID)))
            return new() { Reason = GuildArenaReasonTargetRankChange };
        var army = ArmyOf(Aim(player, request.TargetID));
        // The cast works only while Hindrance and GuildArenaChallengeFailReason give the same
        // number to the same case. Challenge relies on this as well.
        return HindranceOf(player, request.TargetRank) is not Hindrance.None and var hindrance
            ? new() { Reason = (GuildArenaChallengeFailReason)hindrance }
            : new() { CanChallenge = true, Formation = army.Formation, HeroItem = { army.Heroes } };
    }

    [Handles("logic-guild_arena_challenge", Function = Function)]
    S2C_GuildArenaChallenge Challenge(Player player, C2S_GuildArenaChallenge request)
    {
        var record = RecordOf(player);
        // A fight can start only against the target held in the record. For another id BeginFight
        // is not called, so no fight begins.
        var isAimed = NumberOf(player, request.TargetID) == record.Target;
        var hindrance = isAimed ? BeginFight(player, request.TargetRank) : Hindrance.TargetMoved;
        // Built after BeginFight, so the counts are those after the attempt. LastFight is read
        // only when there was no hindrance.
        return new()
        {
            CanChallenge = hindrance == Hindrance.None, Reason = (GuildArenaChallengeFailReason)hindrance,
            BattleId = hindrance == Hindrance.None ? record.LastFight!.Id : "",
            RemainingChancesToday = ChancesOf(player).Left, ChallengeTimes = record.Week.Fights,
        };
    }

    // Never a refusal: the player has to be told why the fight did not count.
    [Handles("logic-guild_arena_challenge_end", Function = Function)]
    S2C_GuildArenaChallengeEnd End(Player player, C2S_GuildArenaChallengeEnd request)
    {
        var record = RecordOf(player);
        // What the client gets when the fight is not counted as won: a timeout stays a timeout,
        // and anything else, even a reported win, becomes a fail.
        var lost = request.Result == GuildArenaTimeout ? request.Result : GuildArenaFail;
        // A report on a fight other than the last one is answered without changing the record.
        if (record.LastFight?.Id != request.BattleId) return new() { Result = lost, Reason = GuildArenaReasonLoopEnd };

        // Without an open fight the target stays, so a late or repeated report does not wipe one
        // that was chosen since.
        if (OpenFightOf(player) != null) record.Target = 0;
        var (outcome, rewards) = EndFight(player, request.BattleId, request.Result == GuildArenaWin);
        // A late result brings neither places nor rewards into the reply; the reason tells a
        // player who left the guild from one whose fight is simply over.
        if (outcome.IsLate)
            return new() { Result = lost, Reason = player.War.HasLeft ? GuildArenaReasonArenaInvalid : GuildArenaReasonLoopEnd };
        return new()
        {
            Result = outcome.IsWon ? GuildArenaWin : lost,
            SelfRank = outcome.Place, PreSelfRank = outcome.PlaceBefore, Rewards = { rewards },
        };
    }

    [Handles("logic-guild_arena_buy_chances", Function = Function)]
    S2C_GuildArenaBuyChances Buy(Player player, C2S_GuildArenaBuyChances request)
    {
        var chances = ChancesOf(player);
        // The first case that applies decides the answer, so the order matters: a closed ladder is
        // reported before a war that has not begun for this player, and missing chances come last.
        // Only success leads to chances.Buy, so no other result costs anything.
        var result = player.Guild == null ? GuildArenaBuyFailNoGuild
            : !base.IsRunning(player) ? GuildArenaBuyFailFightEnd
            : !IsRunning(player) ? GuildArenaBuyFailOther
            : chances.LeftToBuy < 1 ? GuildArenaBuyFailNoTimes
            : GuildArenaBuySuccess;
        var paid = result == GuildArenaBuySuccess ? chances.Buy() : [];
        return new()
        {
            Result = result, ConsumeItem = { paid },
            RemainingChancesToday = chances.Left, RemainingChancesCanBuyToday = chances.LeftToBuy,
        };
    }

    /// <summary>
    /// Each rival in the log must belong to a side of the current group, or SideOf throws. That is
    /// why Match empties the logs when it draws a new group.
    /// </summary>
    [Handles("logic-guild_arena_challenge_logs", Function = Function)]
    S2C_GuildArenaChallengeLogs Logs(Player player, C2S_GuildArenaChallengeLogs request) => !player.War.CanJoin ? new() : new()
    {
        Logs =
        {
            from log in RecordOf(player).Logs
            let rival = RivalsOf(player)[log.Rival]
            let side = player.War.SideOf(rival)
            let guild = Rounds.GuildsOf(player).Find(side.Guild)!
            select new GuildArenaChallengeLog
            {
                Base = CardOf(player, rival), IsWin = log.IsWon, AddRank = log.PlacesGained, CombatEFT = log.RivalPower,
                ChallengeTime = log.At, BattleId = log.Id, ColorID = side.Colour, GuildCode = guild.Code, GuildName = guild.Name,
            },
        },
    };

    /// <summary>
    /// Asks for HasBegun and not IsRunning, so boxes can still be claimed after the fights are
    /// over, until the week's sides are cleared.
    /// </summary>
    [Handles("logic-guild_arena_box_reward", Function = Function)]
    S2C_GuildArenaBoxReward Claim(Player player, C2S_GuildArenaBoxReward request) => player.War.HasBegun
        ? new() { Rewards = { ClaimBox(player, request.BoxID) } }
        : throw new Refusal(ErrorCode.ActivityEnd, "The player is in no war");

    int NumberOf(Player player, string userId) => RivalsOf(player).Find(userId)?.Number ?? 0;

    List<GuildArenaMemberData> Describe(Player player, IEnumerable<Standing> rows)
    {
        // Each guild's base is built once and shared by its rows, so a page of 30 fighters needs
        // at most 4 of them.
        var guilds = player.War.Sides.ToDictionary(side => side, side => Rounds.BaseOf(player, side));
        return
        [
            .. from row in rows
               let side = player.War.SideOf(row.Rival)
               select new GuildArenaMemberData
               {
                   MemberBase = CardOf(player, row.Rival), GuildBase = guilds[side], ColorID = side.Colour, Rank = row.Place,
                   CombatEFT = PowerOf(player, row),
               },
        ];
    }
}
