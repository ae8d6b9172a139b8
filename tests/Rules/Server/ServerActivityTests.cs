/*
 * Tests the time limits and the one-time rewards of three events. Players are set up at a given
 * stage or score, the clock is moved by whole days, and claims are sent twice or in a set order to
 * show that the second one fails. The last test leaves the server out and draws from the wheel's
 * weights directly.
 */
using Logic;
using OrvServer;

namespace OrvTests;

/// <summary>What the server allows of the seven-day targets, the Newcomers' Muster and the wheel.</summary>
public class ServerActivityTests
{
    const int Token = 1200101;

    [Theory]
    [InlineData(20, 0, "ts_101", ErrorCode.ActivityEnd)] // not begun
    [InlineData(21, 0, "ts_101", ErrorCode.InvalidRequest)] // not reached
    [InlineData(22, 6, "ts_101", null)]
    [InlineData(22, 7, "ts_101", ErrorCode.ActivityEnd)]
    [InlineData(80, 6, "tn_101", ErrorCode.InvalidRequest)] // the first set still runs
    [InlineData(80, 7, "tn_101", null)]
    public void A_target_is_claimed_once_and_only_while_its_set_runs(int cleared, int daysLater, string id, ErrorCode? refusal)
    {
        using var game = new ServerGame(player => player.ClearedLevel = cleared);
        // The login comes before the wait, so the days of a row are counted from it. For stage 22
        // the set still runs after 6 days and is over after 7, which is also when the second set
        // opens for stage 80.
        game.Login();
        game.Wait(TimeSpan.FromDays(daysLater));
        var claim = new C2S_SevenTargetTaskComplete { TaskID = id };
        // A null refusal stands for success and becomes 0.
        Assert.Equal((int?)refusal ?? 0, game.Refusal("logic-seven_target_task_complete", claim));
        // Fails in each row, either for the same reason again or because the reward was just
        // taken.
        Assert.NotEqual(0, game.Refusal("logic-seven_target_task_complete", claim));
    }

    [Theory]
    [InlineData(false, "ps_5")]
    [InlineData(true, "pn_5")]
    public void The_last_box_of_targets_opens_once_at_300_points(bool isSecondSet, string box)
    {
        using var game = new ServerGame(player => player.Targets = new(isSecondSet, player.CreateTime));
        // The score is set before each request: 299 is too little, 300 opens the box, and the same
        // 300 finds it already open.
        Assert.Equal([false, true, false], new[] { 299, 300, 300 }.Select(score =>
        {
            game.Do(player => player.Targets!.Progress.Score = score);
            return game.Refusal("logic-seven_target_task_chest", new C2S_SevenTargetTaskChest { ChestID = box }) == 0;
        }));
    }

    [Theory]
    [InlineData(58, 13, 1)]
    [InlineData(57, 13, 0)]
    [InlineData(58, 14, 0)]
    public void The_muster_pays_once_for_its_stage_in_time(int cleared, int daysLater, int mails)
    {
        using var game = new ServerGame(player => player.ClearedLevel = cleared);
        game.Clock.Now += TimeSpan.FromDays(daysLater);
        // The event is shown through day 13 and is gone from day 14.
        Assert.Equal(daysLater < 14, game.Login().UserData.Event != null);
        // From 58 with one mail expected this plays stages 59 to 61; from 57 with none it stops at
        // 59, short of the stage that pays.
        for (var stage = cleared + 1; stage <= cleared + 2 + mails; stage++)
            game.Ask("logic-finish_level", new C2S_FinishLevel { LevelIdx = stage, IsSucessed = true }, S2C_FinishLevel.Parser);
        Assert.Equal(Enumerable.Repeat((Prisms, 100L), mails), game.Saved.Mails.Where(mail => mail.Title == "mail_63_title")
            .SelectMany(mail => mail.Items).Select(item => (item.TempID, item.Count)));
    }

    [Fact]
    public void A_token_pays_one_turn_and_only_then_a_video_one_more()
    {
        ulong token = 0, coins = 0;
        // The ids are given out when the items are added, so they are caught here for the requests
        // below.
        using var game = new ServerGame(player =>
            (token, coins) = (player.Bag.Add([(Token, 1)], 0)[0].ID, player.Bag.Add([(Coins, 5)], 0)[0].ID));
        const int NoItem = (int)ErrorCode.LuckyWheelNoSuchItem, NoTurn = (int)ErrorCode.LuckyWheelUpToMaxCount;
        // The calls run from left to right and build on each other. A video is worth nothing
        // before a paid turn; coins do not pay for one, and the single token pays once. The video
        // turn must name that same token, and naming coins does not use it up.
        Assert.Equal([NoTurn, NoItem, 0, NoItem, NoTurn, 0, NoTurn],
            [Video(token), Spin(coins), Spin(token), Spin(token), Video(coins), Video(token), Video(token)]);

        int Spin(ulong id) => game.Refusal("logic-lucky_wheel", new C2S_LuckyWheel { ItemId = id });
        int Video(ulong id) => game.Refusal("logic-lucky_wheel_rv", new C2S_LuckyWheelRV { ItemId = id });
    }

    [Fact]
    public void The_wheel_stops_by_its_weights()
    {
        const int Turns = 100_000;
        var (weights, chance) = (PackedContent.ServerTables.Rules.LuckyWheelById[1].FirstWeight, new Random(1));
        // The fixed seed keeps the draws the same from run to run. CountBy leaves out sectors
        // never hit, so the lookup below would throw for one that got no turns.
        var stops = Enumerable.Range(0, Turns).CountBy(_ => LuckyWheelHandlers.SectorBy(weights, chance)).ToDictionary();
        // Compares shares, not counts. With 100,000 turns a share strays by about .0016 at most as
        // a standard deviation, so .004 leaves room for chance but not for wrong weights.
        Assert.All(weights.Index(),
            sector => Assert.Equal(1.0 * sector.Item / weights.Sum(), 1.0 * stops[sector.Index] / Turns, .004));
    }
}
