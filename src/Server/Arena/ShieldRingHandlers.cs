/*
 * Answers the requests that two rings have in common, while each subclass supplies its name, mails
 * and rewards. Every shared method carries one mark per ring, and Takes picks the mark that
 * belongs to the subclass. A fight runs through Targets, TargetInfo, Challenge and End, with the
 * fight and the player's record kept by the base class. PayPlace turns a final ranking into a
 * mail, and the Describe methods turn standings and chances into messages.
 */
using Logic;

namespace OrvServer;

/// <summary>
/// The requests that the Ring of Shields and the High Ring share. Each ring has its own keys, but their messages are the same on
/// the wire, so one set of classes serves both.
/// </summary>
abstract class ShieldRingHandlers : RingHandlers
{
    // The names of the two, which are also their functions in the unlock table.
    protected const string Shields = "arena", HighRing = "legend_arena";

    /// <summary>The kinds of the mails for the place at the end of a day and of a season.</summary>
    protected abstract (int Day, int Season) PlaceMails { get; }

    protected abstract IEnumerable<(List<int> Places, string Day, string Season)> PlaceRewards { get; }

    /// <summary>
    /// Both subclasses inherit the same marked methods, so each must leave the other's keys alone:
    /// the ring named "arena" takes only marks whose Function is "arena".
    /// </summary>
    public override bool Takes(HandlesAttribute mark) => mark.Function == Name;

    [Handles("logic-arena_ranklist", Function = Shields)]
    [Handles("logic-legend_arena_rank_list", Function = HighRing)]
    protected S2C_ArenaRankList RankList(Player player, C2S_ArenaRankList request) =>
        new() { RankList = { PageOf(player, request.Start, request.Count) } };

    [Handles("logic-arena_challengelogs", Function = Shields)]
    [Handles("logic-legend_arena_challenge_logs", Function = HighRing)]
    protected S2C_ArenaChallengeLogs Logs(Player player, C2S_ArenaChallengeLogs request)
    {
        var (rivals, own) = (RivalsOf(player), $"{player.UserId}");
        var logs = from log in RecordOf(player).Logs
                   let rival = rivals[log.Rival]
                   select new ArenaChallengeLog
                   {
                       // The log is kept from the player's side, so IsAttack decides which of the
                       // two ids goes out as attacker and which as defender.
                       Base = CardOf(player, rival), IsWin = log.IsWon, Score = log.PointsGained, Revenge = log.OffersRevenge,
                       AtkUserID = log.IsAttack ? own : rival.UserId, DefUserID = log.IsAttack ? rival.UserId : own,
                       LogID = log.Id,
                   };
        return new() { Logs = { logs } };
    }

    [Handles("logic-arena_targets", Function = Shields)]
    [Handles("logic-legend_arena_targets", Function = HighRing)]
    protected S2C_ArenaTargets Targets(Player player, C2S_ArenaTargets request)
    {
        CheckRunning(player);
        return new() { Targets = { OfferTargets(player).Select(row => Describe(player, row)) } };
    }

    [Handles("logic-arena_buy_challengechanges", Function = Shields)]
    [Handles("logic-legend_arena_buy_challenge_changes", Function = HighRing)]
    protected S2C_BuyChallengeChances Buy(Player player, C2S_BuyChallengeChances request)
    {
        CheckRunning(player);
        // Buying comes before DescribeChances, so the reply shows the numbers after the purchase.
        var paid = ChancesOf(player).Buy();
        return new() { Chances = DescribeChances(player), ConsumeItem = { paid } };
    }

    [Handles("logic-arena_target_info", Function = Shields)]
    [Handles("logic-legend_arena_target_info", Function = HighRing)]
    protected S2C_ArenaTargetInfo TargetInfo(Player player, C2S_ArenaTargetInfo request)
    {
        CheckRunning(player);
        var army = ArmyOf(Aim(player, request.TargetID));
        return new() { Formation = army.Formation, HeroItem = { army.Heroes } };
    }

    [Handles("logic-arena_challenge", Function = Shields)]
    [Handles("logic-legend_arena_challenge", Function = HighRing)]
    protected S2C_ArenaChallenge Challenge(Player player, C2S_ArenaChallenge request)
    {
        var hindrance = BeginFight(player);
        if (hindrance != Hindrance.None) throw new Refusal(ErrorCode.ActivityEnd, $"The fight cannot begin: {hindrance}");
        return new() { Chances = DescribeChances(player) };
    }

    [Handles("logic-arena_challenge_end", Function = Shields)]
    [Handles("logic-legend_arena_challenge_end", Function = HighRing)]
    protected S2C_ArenaChallengeEnd End(Player player, C2S_ArenaChallengeEnd request)
    {
        // This is read before EndFight, because it asks about the state before the fight is ended.
        // When no fight was open, the chosen target is left as it is.
        var wasOpen = OpenFightOf(player) != null;
        var (outcome, rewards) = EndFight(player, request.TargetID, request.IsWin, request.RecordID);
        // The next fight has to aim again, or one revenge could be taken over and over.
        if (wasOpen) RecordOf(player).Target = 0;
        // Places count from 1 here but from 0 in the message, so place 1 goes out as rank 0. A
        // rival place of 0 would give -1 and is held at 0.
        return new()
        {
            SelfRank = outcome.Place - 1, SelfScore = outcome.Score, LastSelfScore = outcome.ScoreBefore,
            TargetRank = Math.Max(0, outcome.RivalPlace - 1), TargetScore = outcome.RivalScore, Rewards = { rewards },
        };
    }

    // A ring's season is a week.
    protected override void PayPlace(Player player, Period period, Ranking ranking)
    {
        // Any period other than a day gets the season mail below, so without this return
        // Period.Season would pay that reward as well as the week.
        if (period == Period.Season) return;
        var (place, _, score) = ranking.Own;
        // Takes the last band that starts at or before the place: with bands starting at 1, 4 and
        // 11, place 5 gets the band of 4. The rows must therefore rise by first place. The upper
        // end is not read, so the last band covers all places after it, and a place before the
        // first band makes Last throw.
        var band = PlaceRewards.Last(band => band.Places[0] <= place);
        var (mail, reward) = period == Period.Day ? (PlaceMails.Day, band.Day) : (PlaceMails.Season, band.Season);
        player.AddReward(mail, Now, Rewards(reward), place, score);
    }

    protected IEnumerable<ArenaTarget> PageOf(Player player, int start, int count) =>
        Page(RankingOf(player).Rows, start, count).Select(row => Describe(player, row));

    /// <summary>
    /// As in End, the rank sent is the place less one.
    /// </summary>
    protected ArenaTarget Describe(Player player, Standing row) => new()
    {
        Base = CardOf(player, row.Rival), Score = row.Score, Rank = row.Place - 1, CombatEFT = PowerOf(player, row),
    };

    protected ArenaChallengeChances DescribeChances(Player player)
    {
        var chances = ChancesOf(player);
        return new() { RemainingChancesToday = chances.Left, RemainingChancesCanBuyToday = chances.LeftToBuy };
    }
}
