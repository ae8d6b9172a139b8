/*
 * Runs the daily, weekly and seasonal play of a three-hero ladder on top of LadderHandlers,
 * filling in its rules and turning its results into replies and pushes. A fight passes through
 * three requests: the target list, then the challenge, which aims at one offered rival and begins
 * the fight, then the end report, which settles it. The record of the player carries the offer and
 * the aim between these requests, so their order matters. Running is judged by the clock against
 * EndAt and by which wallet heroes the player holds.
 */
using Logic;
using OrvTable;

namespace OrvServer;

/// <summary>The Triad Ring: a ladder for armies with three heroes. It lasts a season, and rests after each weekly loop.</summary>
class NftArenaHandlers : LadderHandlers
{
    const string Function = "nft_arena";

    protected override string Name => Function;

    protected override FormationType Defence => FormationType.NftDefense;

    protected override ChancePrices Prices => ChancePrices.NftArena;

    protected override Period Lasts => Period.Season;

    protected override int Heroes => TriadRules.MostHeroes;

    /// <summary>
    /// The table value counts seconds; multiplying by GameDay.Second brings it to the unit of the
    /// game's clock.
    /// </summary>
    protected override long? LongestFight => Config.Arena3v3MaxTimeServer * GameDay.Second;

    protected override int BoxMail => Config.Arena3v3MailDailyTask;

    protected override IEnumerable<ContestBox> Boxes =>
        TableManager.GetArena3v3Task().Values.Select(row => ContestBox.Of(row.Id, row.Condition, row.Reward));

    static Tab_Config Config => TableManager.GetConfig();

    /// <summary>
    /// The end is exclusive: at exactly EndAt the ladder already rests.
    /// </summary>
    NFTArenaStatus Status => Now < EndAt ? NFTArenaStatus.ArenaRun : NFTArenaStatus.ArenaCd;

    /// <summary>
    /// Both must hold: the ladder's own condition, and wallet heroes that TriadRules admits.
    /// CheckRunning guards the requests for targets and for buying chances.
    /// </summary>
    public override bool IsRunning(Player player) => base.IsRunning(player) && Admits(player);

    protected override string RewardOfFight(bool isWon) => isWon ? Config.Arena3v3WinReward : Config.Arena3v3LoseReward;

    /// <summary>
    /// Only wallet heroes that also stand in the defence count. Their levels are added up, so three
    /// at level 10 look up the bonus for 30; a sum that reaches no bonus gives 0.
    /// </summary>
    protected override double BonusOfDefence(Player player)
    {
        var levels = DefendersOf(player).Intersect(player.WalletHeroes()).Sum(hero => hero.Level);
        return TriadRules.BonusAt(levels) is { } bonus ? Power.ShareOfBuff(bonus.AddAttribute) : 0;
    }

    protected override void Fought(Player player, FightLog log)
    {
        if (log.IsAttack)
        {
            // What was on offer suited the place before this fight.
            RecordOf(player).Offered = [];
            Push("logic-nft_arena_task_update", new S2C_NFTArenaTaskUpdate { Tasks = { TasksOf(player) } });
            return;
        }
        // From here the player was the one attacked. The attacker must have a row with a Rival in
        // the ranking, as both lookups rely on it. The log holds one moment, which serves as start
        // and end.
        var ranking = RankingOf(player);
        var attacker = ranking.Find(log.Rival)!;
        Push("logic-nft_arena_notify_battle", new S2C_NFTArenaNotifyBattle
        {
            AttackerId = attacker.Rival!.UserId, DefenderId = $"{player.UserId}",
            AttackStartTime = log.At, AttackEndTime = log.At, Status = NFTBattleStatus.BattleEnded,
            AttackerRank = attacker.Place, DefenderRank = ranking.Own.Place,
        });
    }

    protected override void PayPlace(Player player, Period period, Ranking ranking)
    {
        var place = ranking.Own.Place;
        // Takes the last band that starts at or above the place, so the rows must come in
        // ascending order of their first place. With bands starting at 1, 2 and 4, place 3 gets
        // the one starting at 2. A place before the first band would throw.
        var band = TableManager.GetArena3v3RankReward().Values.Last(row => row.RankRange[0] <= place);
        var (mail, reward) = period switch
        {
            Period.Day => (Config.Arena3v3MailDaily, band.DailyReward),
            Period.Week => (Config.Arena3v3MailWeekly, band.WeeklyReward),
            _ => (Config.Arena3v3MailSeason, band.SeasonReward),
        };
        player.AddReward(mail, Now, Rewards(reward), place);
    }

    /// <summary>
    /// Players without an entry for this contest get no event, and so no push when the loop ends.
    /// </summary>
    [Timed]
    IEnumerable<TimedEvent> LoopEnd(Player player) =>
        player.Contests.ContainsKey(Name) ? player.AtEndOfContests($"{Name} end", () => TellStatus(player)) : [];

    [Opens(Period.Week)]
    void TellStatus(Player player)
    {
        if (player.Contests.ContainsKey(Name))
            Push("logic-nft_arena_activity_status", new S2C_NoticeActivityNFTStatus { Status = Status });
    }

    /// <summary>
    /// The loop counts from 1 within its season: if a season had 4 weeks, week number 9 would give
    /// 9 % 4 + 1 = 2. Without an open fight the battle ID is empty.
    /// </summary>
    [Handles("logic-nft_arena_activity_info", Function = Function)]
    S2C_NFTArenaActivityInfo Info(Player player, C2S_NFTArenaActivityInfo request) => new()
    {
        BeginAt = BeginAt, EndAt = EndAt, CloseAt = CloseAt, Status = Status, CanJoin = Admits(player),
        Chances = DescribeChances(player),
        SelfRank = Describe(player, RankingOf(player).Own), CurrentBattleID = OpenFightOf(player)?.Id ?? "",
        CurSeason = player.SeasonAt(Now), CurLoop = (int)(Period.Week.NumberAt(Now) % Periods.WeeksOfSeason) + 1,
    };

    [Handles("logic-nft_arena_rank_list", Function = Function)]
    S2C_NFTArenaRankList RankList(Player player, C2S_NFTArenaRankList request) =>
        new() { RankList = { PageOf(player, RankingOf(player).Rows, request.Start, request.Count) } };

    [Handles("logic-nft_arena_pre_rank_list", Function = Function)]
    S2C_NFTArenaPreRankList RankListBefore(Player player, C2S_NFTArenaPreRankList request)
    {
        // The first season has none before it, so the reply stays empty.
        if (player.SeasonAt(Now) == 1) return new();
        var (rows, own) = LadderBefore(player);
        return new()
        {
            RankList = { PageOf(player, rows, request.Start, request.Count) },
            SelfRank = own == null ? null : Describe(player, own),
        };
    }

    [Handles("logic-nft_arena_targets", Function = Function)]
    S2C_NFTArenaTargets Targets(Player player, C2S_NFTArenaTargets request)
    {
        CheckRunning(player);
        return new() { Targets = { OfferTargets(player).Select(row => Describe(player, row)) } };
    }

    [Handles("logic-nft_arena_buy_changes", Function = Function)]
    S2C_NFTArenaBuyChances Buy(Player player, C2S_NFTArenaBuyChances request)
    {
        CheckRunning(player);
        // Buying comes before the reply is built, so that the chances in it include the new one.
        var paid = ChancesOf(player).Buy();
        return new() { Chances = DescribeChances(player), ConsumeItem = { paid } };
    }

    [Handles("logic-nft_arena_target_info", Function = Function)]
    S2C_NFTArenaTargetInfo TargetInfo(Player player, C2S_NFTArenaTargetInfo request)
    {
        var rival = AimIfOffered(player, request.TargetID);
        // Must follow the aiming, since the aim is part of what is judged. The rival is used below
        // only when nothing hinders, which is why it may be null until then. The cast needs both
        // enums to keep the same numbers.
        var hindrance = HindranceOf(player, request.TargetRank);
        if (hindrance != Hindrance.None) return new() { Reason = (NFTChallengeFailReason)hindrance };
        var army = ArmyOf(rival!);
        return new() { CanChallenge = true, Formation = army.Formation, HeroItem = { army.Heroes } };
    }

    [Handles("logic-nft_arena_challenge", Function = Function)]
    S2C_NFTArenaChallenge Challenge(Player player, C2S_NFTArenaChallenge request)
    {
        // The result is dropped because BeginFight works from the aim left in the record. A
        // refused target comes back as a reason in the reply.
        AimIfOffered(player, request.TargetID);
        var hindrance = BeginFight(player, request.TargetRank);
        return new()
        {
            CanChallenge = hindrance == Hindrance.None, Reason = (NFTChallengeFailReason)hindrance,
            BattleId = hindrance == Hindrance.None ? OpenFightOf(player)!.Id : "", Chances = DescribeChances(player),
        };
    }

    [Handles("logic-nft_arena_challenge_end", Function = Function)]
    S2C_NFTArenaChallengeEnd End(Player player, C2S_NFTArenaChallengeEnd request)
    {
        // The client only claims a result; the outcome decides. A claimed win that did not count
        // is answered as a timeout, a claimed defeat stays a defeat.
        var (outcome, rewards) = EndFight(player, request.BattleId, request.Result == NFTBattleResult.Win);
        return new()
        {
            SelfRank = outcome.Place, PreSelfRank = outcome.PlaceBefore, Rewards = { rewards },
            // A win that is not believed was reported after the fight's time.
            Result = outcome.IsWon ? NFTBattleResult.Win
                : request.Result == NFTBattleResult.Fail ? NFTBattleResult.Fail
                : NFTBattleResult.Timeout,
            Reason = outcome.IsLate ? NFTChallengeFailReason.ReasonLoopEnd : NFTChallengeFailReason.ReasonNone,
        };
    }

    /// <summary>
    /// Heroes come from the rival's army as ArmyOf gives it now, while the power is the one noted
    /// in the log.
    /// </summary>
    [Handles("logic-nft_arena_challenge_logs", Function = Function)]
    S2C_NFTArenaChallengeLogs Logs(Player player, C2S_NFTArenaChallengeLogs request)
    {
        var rivals = RivalsOf(player);
        var logs = RecordOf(player).Logs.Select(log => new NFTArenaChallengeLog
        {
            Base = CardOf(player, rivals[log.Rival]), HeroItems = { ArmyOf(rivals[log.Rival]).Heroes },
            IsWin = log.IsWon, AddRank = log.PlacesGained, CombatEFT = log.RivalPower, ChallengeTime = log.At, BattleId = log.Id,
        });
        return new() { Logs = { logs } };
    }

    [Handles("logic-nft_arena_task_list", Function = Function)]
    S2C_NFTArenaTaskList Tasks(Player player, C2S_NFTArenaTaskList request) => new() { Tasks = { TasksOf(player) } };

    [Handles("logic-nft_arena_task_complete", Function = Function)]
    S2C_NFTArenaTaskComplete Claim(Player player, C2S_NFTArenaTaskComplete request) =>
        new() { TaskID = request.TaskID, RewardItems = { ClaimBox(player, request.TaskID, ErrorCode.ActivityTaskClaimFailed) } };

    static bool Admits(Player player) => TriadRules.Admits(player.WalletHeroes().Select(hero => hero.TempID));

    /// <summary>
    /// Follows the order of the formation. A hero no longer in the bag drops out, and without a
    /// saved defence the result is empty.
    /// </summary>
    static IEnumerable<Item> DefendersOf(Player player) =>
        from hero in player.Formations.GetValueOrDefault((int)FormationType.NftDefense)?.Heros ?? []
        join card in player.Bag.Items on hero.ID equals card.ID
        select card;

    // Anybody else leaves the player without a target, which the client takes for a rival who has moved.
    Rival? AimIfOffered(Player player, string userId)
    {
        var record = RecordOf(player);
        // Cleared before the check, so that a refused request can't leave an earlier aim standing
        // for the next challenge.
        record.Target = 0;
        return RivalsOf(player).Find(userId) is { } rival && record.Offered.Contains(rival.Number) ? Aim(player, userId) : null;
    }

    /// <summary>
    /// Cuts the page first, so that armies are gathered just for the rows shown.
    /// </summary>
    IEnumerable<NFTArenaTarget> PageOf(Player player, IEnumerable<Standing> rows, int start, int count) =>
        Page(rows, start, count).Select(row => Describe(player, row));

    /// <summary>
    /// A row without a Rival is the player's own, whose heroes come from the saved defence.
    /// </summary>
    NFTArenaTarget Describe(Player player, Standing row) => new()
    {
        Base = CardOf(player, row.Rival), Rank = row.Place, CombatEFT = PowerOf(player, row),
        HeroItems = { row.Rival is { } rival ? ArmyOf(rival).Heroes : DefendersOf(player) },
    };

    NFTArenaChallengeChances DescribeChances(Player player)
    {
        // During the rest the counts are left at zero, whatever the player still had.
        if (Status != NFTArenaStatus.ArenaRun) return new();
        var chances = ChancesOf(player);
        return new() { RemainingChancesToday = chances.Left, RemainingChancesCanBuyToday = chances.LeftToBuy };
    }

    IEnumerable<NFTTaskItem> TasksOf(Player player) => Boxes.Select(box =>
        new NFTTaskItem { NftTaskId = box.Id, NftTaskState = (int)StateOf(player, box), NftTaskScore = ProgressOf(player, box) });
}
