/*
 * Tests the board game of one week: throws, bank, laps, tasks, ranks and the mails sent at its
 * end. OnBoard builds a game with a prepared board, no Prisms and 40 Tarnstone, and the refused
 * requests count on these amounts. Tests then send requests, or move the game's clock with Wait to
 * reach the settlement and the week after it. ToldStatus reads which of these phases the server
 * has announced.
 */
using Google.Protobuf;
using Logic;
using OrvServer;

namespace OrvTests;

/// <summary>What the server allows on the Wayfarer's Board, and what it pays when the week is over.</summary>
public class ServerBoardTests
{
    const int Bank = 15, Roulette = 6;
    const int Over = (int)ErrorCode.DiceInvalidActivity, Refused = (int)ErrorCode.DiceOptFailed;

    // From the clock's Wednesday noon.
    static readonly TimeSpan ToTheEnd = new(4, 15, 30, 0);

    /// <summary>
    /// Each row has the square to stand on, the request's key without its "logic-" prefix, and the
    /// request. The numbers lie just past what the test prepares: 41 of 40 Tarnstone owned, 101 of
    /// 100 saved, lap 3 when 2 are done. A change to OnBoard or to the prepared board can make a
    /// row pass or fail for another reason.
    /// </summary>
    static readonly Dictionary<string, (int Place, string Key, IMessage Request)> Wrongs = new()
    {
        ["a throw without a die"] = (1, "dice_random", new C2S_ActivityDiceRandom()),
        ["a die without money"] = (1, "dice_buy", new C2S_DiceBuy()),
        ["a bank far away"] = (1, "dice_bank_deposit", new C2S_ActivityDiceBankDeposit { PlaceId = Bank, DepositNum = 1 }),
        ["a bank that is none"] = (1, "dice_bank_deposit", new C2S_ActivityDiceBankDeposit { PlaceId = 1, DepositNum = 1 }),
        ["a deposit below 0"] = (Bank, "dice_bank_deposit", new C2S_ActivityDiceBankDeposit { PlaceId = Bank, DepositNum = -5 }),
        ["more than is owned"] = (Bank, "dice_bank_deposit", new C2S_ActivityDiceBankDeposit { PlaceId = Bank, DepositNum = 41 }),
        ["more than the bank has"] = (Bank, "dice_bank_draw", new C2S_ActivityDiceBankDraw { PlaceId = Bank, DrawNum = 101 }),
        ["a withdrawal below 0"] = (Bank, "dice_bank_draw", new C2S_ActivityDiceBankDraw { PlaceId = Bank, DrawNum = -1 }),
        ["a rate of one's own"] = (Roulette, "dice_wheel", new C2S_ActivityDiceWheel { PlaceId = Roulette, Rate = 2 }),
        ["a stake too high"] = (Roulette, "dice_wheel", new C2S_ActivityDiceWheel { PlaceId = Roulette, Rate = 5 }),
        ["a lap to come"] = (1, "dice_round_reward_claim", new C2S_DiceRoundRewardClaim { RoundIds = { 2, 3 } }),
        ["a lap again"] = (1, "dice_round_reward_claim", new C2S_DiceRoundRewardClaim { RoundIds = { 1 } }),
        ["not bought"] = (1, "dice_round_reward_claim", new C2S_DiceRoundRewardClaim { RoundIds = { 2 }, IsPurchase = true }),
        ["an open task"] = (1, "dice_task_complete", new C2S_DiceTaskComplete { TaskType = 8, TaskID = "tb_11" }),
        ["rows backwards"] = (1, "dice_leaderboard_range", new C2S_DiceLeaderboardRange { Start = 9, Stop = 3 }),
    };

    /// <summary>
    /// The theory passes names because the requests themselves are objects that a test runner can't
    /// simply write out as test data.
    /// </summary>
    public static TheoryData<string> WrongNames => [.. Wrongs.Keys];

    [Theory]
    [MemberData(nameof(WrongNames))]
    public void What_is_not_allowed_is_refused_and_after_the_end_everything_is(string wrong)
    {
        var (place, key, request) = Wrongs[wrong];
        using var game = OnBoard(board =>
            (board.Place, board.SpinsLeft, board.Laps, board.ClaimedFree, board.Savings[Bank]) = (place, 1, 2, [1], 100));
        // Five free throws are used up, which is the whole day's share: after one throw
        // A_throw_walks_its_points finds 4 left.
        game.Do(player => player.Today.FreeThrows = 5);
        Assert.Equal(Refused, game.Refusal("logic-" + key, request));
        game.Wait(ToTheEnd);
        // The same request now gets the other code, so the end of the week is reported ahead of
        // the request's own mistake.
        Assert.Equal(Over, game.Refusal("logic-" + key, request));
    }

    // A step reads as its square, ">" for a ferry, "=" its reward and "+" its interest.
    [Theory]
    [InlineData(1, 3, "2 3 4=20", 0)]
    [InlineData(7, 2, "8 9 >12=20", 0)]
    [InlineData(8, 2, "9 10=1000", 0)] // a ferry that is passed takes nobody
    [InlineData(13, 3, "14 15+3 16", 0)]
    [InlineData(23, 2, "24 1", 1)]
    public void A_throw_walks_its_points(int from, int points, string steps, int laps)
    {
        // With 101 saved, passing the bank on square 15 pays 3 interest, so 13 and 3 points read
        // "14 15+3 16". From 7, 2 points end on the ferry at 9, which adds a step to 12 and the
        // reward found there. The board has 24 squares, so from 23 the second step is square 1 and
        // one lap is counted.
        using var game = OnBoard(board => (board.Place, board.Savings[Bank]) = (from, 101));
        // Sets the points of the next throw, which would otherwise be left to chance.
        game.Command("set_dice_num", points);
        var reply = game.Ask("logic-dice_random", new C2S_ActivityDiceRandom(), S2C_ActivityDiceRandom.Parser);
        Assert.Equal(steps, string.Join(' ', reply.Steps.Select(step => (step.IsTransfer ? ">" : "") + step.PlaceId
            + string.Concat(step.StepRewards.Select(item => $"={item.Count}"))
            + string.Concat(step.ExtRewards.Select(item => $"+{item.Count}")))));
        Assert.Equal((points, laps, 4), (reply.DiceNum, reply.CurrentCircles, reply.LeftFreeDiceTimes));
    }

    [Fact]
    public void A_lap_pays_once_however_often_it_is_named()
    {
        using var game = OnBoard(board => (board.Laps, board.IsPurchased) = (17, true));
        // Lap 2 is named twice but paid once, so laps 2 and 17 come to 340 together. IsPurchase is
        // not set, so the claim is for the free rewards although the purchase has been made.
        var claim = new C2S_DiceRoundRewardClaim { RoundIds = { 2, 2, 17 }, IsAll = true };
        var reply = game.Ask("logic-dice_round_reward_claim", claim, S2C_DiceRoundRewardClaim.Parser);
        Assert.Equal(40 + 300, reply.Reward.Single().Count);
        // The claim itself has to mark the laps as paid, or sending it again would pay again.
        Assert.Equal(Refused, game.Refusal("logic-dice_round_reward_claim", claim));
    }

    /// <summary>
    /// Follows one week through settlement, the new week and three idle weeks. Laps 1 and 2 were
    /// claimed before the end, so the mail must hold what was still unclaimed and not pay those
    /// twice.
    /// </summary>
    [Fact]
    public void The_end_of_the_week_mails_all_that_was_earned_and_makes_a_champion()
    {
        using var game = OnBoard(board =>
            (board.Place, board.Laps, board.IsPurchased, board.Savings[Bank], board.ClaimedFree) = (9, 10, true, 77, [1, 2]));
        game.Do(player => player.Board.Tasks.Counts["tb_12"] = 40);
        game.Wait(ToTheEnd);
        Assert.Equal(ActiveDiceStatus.DiceSettlement, ToldStatus(game));
        game.Wait(TimeSpan.FromMinutes(30));
        Assert.Equal(ActiveDiceStatus.DiceNormal, ToldStatus(game));

        var page = new C2S_DiceLeaderboardRange { Stop = 49 };
        var ranks = game.Ask("logic-dice_leaderboard_range", page, S2C_DiceLeaderboardRange.Parser);
        // The new week starts with an empty list and 0 laps, while the 10 laps of the old one live
        // on in the champion's entry.
        Assert.Equal((0, 0, 10), (ranks.RankInfo.Count, ranks.PlayerInfo.Round, ranks.PreChampionInfo.Round));
        Assert.Equal(ranks.PlayerInfo.Base.UserID, ranks.PreChampionInfo.Base.UserID);

        // Three more weeks pass without play. The list below still has three mails, so the old
        // week is paid once and a week without laps sends nothing.
        game.Wait(TimeSpan.FromDays(21));
        Assert.Equal([("mail_51_title", Prisms, 200L), ("mail_52_title", Tarnstone, 260 + 825 + 20), ("mail_53_title", Tarnstone, 77)],
            game.Saved.Mails.Where(mail => mail.Title.StartsWith("mail_5"))
                .Select(mail => (mail.Title, mail.Items[0].TempID, mail.Items[0].Count)));
        Assert.Equal((1, 0, false), (game.Saved.Board.Place, game.Saved.Board.Laps, game.Saved.Board.IsPurchased));
    }

    // The mail names the laps and their place. Below the hundredth there is none.
    [Theory]
    [InlineData(10, "10 1: 200")]
    [InlineData(9, "9 18: 50")]
    [InlineData(7, "7 56: 20")]
    [InlineData(1, "")]
    public void The_week_is_paid_by_its_place(int laps, string mail)
    {
        // The rows show where a number of laps ends up: 10 laps are first and pay 200, 9 are 18th
        // and pay 50, 7 are 56th and pay 20. One lap is too few for a mail.
        using var game = OnBoard(board => board.Laps = laps);
        game.Wait(ToTheEnd + TimeSpan.FromMinutes(30));
        Assert.Equal(mail, string.Join(' ', game.Saved.Mails.Where(mail => mail.Title == "mail_51_title")
            .Select(mail => $"{string.Join(' ', mail.Params)}: {mail.Items.Single().Count}")));
    }

    /// <summary>
    /// Needs a status that has already been pushed, so call it after the Wait that causes the
    /// change.
    /// </summary>
    static ActiveDiceStatus ToldStatus(ServerGame game) =>
        S2C_NoticeActivityDiceStatus.Parser.ParseFrom(game.Pushes["logic-dice_activity_status"]).Status;

    static ServerGame OnBoard(Action<BoardWeek> prepare)
    {
        var game = new ServerGame(player => player.ClearedLevel = 42, developer: true);
        game.Do(player =>
        {
            // The test's own changes come first and the money is set after them, so a preparation
            // that adds Prisms would lose them here.
            prepare(player.Board);
            player.Bag.Take([(Prisms, player.Bag.Count(Prisms))]);
            return player.Bag.Add([(Tarnstone, 40)], player.CreateTime);
        });
        return game;
    }
}
