using Google.Protobuf;
using Logic;

namespace OrvServer;

/// <summary>
/// The answers that the Ring of Shields and the High Ring share. Their messages are the same on the wire, so one set of
/// classes serves both.
/// </summary>
abstract class ShieldRingHandlers : RingHandlers
{
    const int LongestPage = 100;

    /// <summary>The kinds of the mails for the place at the end of a day and of a season.</summary>
    protected abstract (int Day, int Season) PlaceMails { get; }

    protected abstract IEnumerable<(List<int> Places, string Day, string Season)> PlaceRewards { get; }

    protected long BeginAt => Period.Week.StartAt(Now);

    protected long EndAt => GameDay.EndOfContests(Now);

    protected long CloseAt => Period.Week.EndAt(Now);

    protected IEnumerable<ArenaTarget> PageOf(Player player, int start, int count) =>
        RankingOf(player).Page(start, Math.Min(count, LongestPage)).Select(row => Describe(player, row));

    protected S2C_ArenaRankList RankList(Player player, C2S_ArenaRankList request) =>
        new() { RankList = { PageOf(player, request.Start, request.Count) } };

    protected S2C_ArenaChallengeLogs Logs(Player player) => new() { Logs = { DescribeLogs(player) } };

    protected S2C_ArenaTargets Targets(Player player)
    {
        CheckRunning(player);
        return new() { Targets = { OfferTargets(player).Select(row => Describe(player, row)) } };
    }

    protected S2C_BuyChallengeChances Buy(Player player)
    {
        CheckRunning(player);
        var paid = ChancesOf(player).Buy();
        return new() { Chances = DescribeChances(player), ConsumeItem = { paid } };
    }

    protected S2C_ArenaTargetInfo TargetInfo(Player player, C2S_ArenaTargetInfo request)
    {
        CheckRunning(player);
        var army = ArmyOf(Aim(player, request.TargetID));
        return new() { Formation = army.Formation, HeroItem = { army.Heroes } };
    }

    protected S2C_ArenaChallenge Challenge(Player player, IMessage request)
    {
        var hindrance = BeginFight(player, request);
        if (hindrance != Hindrance.None) throw new Refusal(ErrorCode.ActivityEnd, $"The fight cannot begin: {hindrance}");
        return new() { Chances = DescribeChances(player) };
    }

    protected S2C_ArenaChallengeEnd End(Player player, C2S_ArenaChallengeEnd request)
    {
        var wasOpen = OpenFightOf(player) != null;
        var (outcome, rewards) = EndFight(player, request.TargetID, request.IsWin, request.RecordID);
        // The next fight has to aim again, or one revenge could be taken over and over.
        if (wasOpen) RecordOf(player).Target = 0;
        return new()
        {
            SelfRank = outcome.Place - 1, SelfScore = outcome.Score, LastSelfScore = outcome.ScoreBefore,
            TargetRank = Math.Max(0, outcome.RivalPlace - 1), TargetScore = outcome.RivalScore, Rewards = { rewards },
        };
    }

    // A ring's season is a week.
    protected override void PayPlace(Player player, Period period, Ranking ranking)
    {
        if (period == Period.Season) return;
        var (place, _, score) = ranking.Own;
        var band = PlaceRewards.Last(band => band.Places[0] <= place);
        var (mail, reward) = period == Period.Day ? (PlaceMails.Day, band.Day) : (PlaceMails.Season, band.Season);
        player.AddReward(mail, Now, Rewards(reward), place, score);
    }

    void CheckRunning(Player player)
    {
        if (!IsRunning(player)) throw new Refusal(ErrorCode.ActivityEnd, $"{Name} is not running for the player");
    }
}
