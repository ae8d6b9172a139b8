/*
 * Plays the board itself: throws, dice for sale, banks and wheels. Requests that change something
 * first pass RunningBoard, directly or through SquareUnder, and are refused once the contests have
 * ended. A throw walks square by square through Step, which moves the piece, pays rewards, counts
 * laps and adds interest. Banks and wheels serve only the square on which the piece stands. The
 * week's state lives in player.Board, the daily counters in player.Today.
 */
using Logic;
using OrvTable;

namespace OrvServer;

/// <summary>The Wayfarer's Board: a week of throws around a ring of squares.</summary>
partial class DiceBoardHandlers : Handlers
{
    const string Function = "activity_dice";
    const int Faces = 6;

    // What developers have set the die of a player to. It is no part of the saved game.
    readonly Dictionary<long, int> mLoadedDice = [];

    bool IsRunning => Now < GameDay.EndOfContests(Now);

    /// <summary>
    /// This reads player.Board without RunningBoard, so it still answers after the contests have
    /// ended, with the settlement status.
    /// </summary>
    [Handles("logic-dice_info", Function = Function)]
    S2C_ActivityDiceInfo Look(Player player, C2S_ActivityDiceInfo request) => new()
    {
        Status = IsRunning ? ActiveDiceStatus.DiceNormal : ActiveDiceStatus.DiceSettlement,
        EndAt = GameDay.EndOfContests(Now), CurrentPlace = player.Board.Place, CurrentCircles = player.Board.Laps,
        LeftFreeDiceTimes = FreeThrowsLeft(player), LeftBuyDiceTimes = PurchasesLeft(player),
        Caches =
        {
            TableManager.GetActivityDice().Values.Select(player.Board.CacheOf)
                .Where(cache => cache.Values.Count > 0 || cache.LeftStayTimes > 0),
        },
    };

    [Handles("logic-dice_random", Function = Function)]
    S2C_ActivityDiceRandom Throw(Player player, C2S_ActivityDiceRandom request)
    {
        var board = RunningBoard(player);
        var reply = new S2C_ActivityDiceRandom();
        // Free throws go first. After them a throw costs one die, and Pay refuses before the piece
        // has moved.
        if (FreeThrowsLeft(player) > 0) player.Today.FreeThrows++;
        else reply.Consumes.Add(Pay(player, [(Die, 1)]));
        // The upper bound of Next is exclusive, hence Faces + 1 for a range of 1 to 6.
        reply.DiceNum = mLoadedDice.TryGetValue(player.UserId, out var loaded) ? loaded : Game.Chance.Next(1, Faces + 1);
        player.Did("throw");

        // Squares count from 1, and the remainder leads from the last one back to 1. A 3 thrown on
        // square 5 of a longer ring steps on 6, 7 and 8; only 8 pays the reward for staying, the
        // others that for passing.
        for (var left = reply.DiceNum; left > 0; left--)
            reply.Steps.Add(Step(player, board.Place % DiceBoardRules.SquareCount + 1, stays: left == 1));
        // The pattern always matches and only names the square. A ferry adds one more step, and
        // its destination pays as a stay too. The test runs once, so a destination that is itself
        // a ferry does not carry the piece on.
        if (SquareOf(board.Place) is var ferry && ferry.Kind() == CheckerboardType.Transfer)
        {
            reply.Steps.Add(Step(player, ferry.Destination(), stays: true));
            reply.Steps[^1].IsTransfer = true;
        }
        (reply.CurrentPlace, reply.CurrentCircles, reply.LeftFreeDiceTimes) = (board.Place, board.Laps, FreeThrowsLeft(player));
        return reply;
    }

    [Handles("logic-dice_buy", Function = Function)]
    S2C_DiceBuy Buy(Player player, C2S_DiceBuy request)
    {
        RunningBoard(player);
        // NextDie gets the count from before this purchase, while PurchasesLeft below already sees
        // the raised one.
        var row = DiceBoardRules.NextDie(player.Today.DiceBought++)
            ?? throw Refused("No more dice are sold today");
        return new S2C_DiceBuy
        {
            Consume = { Pay(player, [.. Rewards(row.Price)]) }, Reward = { player.Bag.Add([(Die, 1)], Now) },
            LeftBuyDiceTimes = PurchasesLeft(player),
        };
    }

    [Handles("logic-dice_bank_deposit", Function = Function)]
    S2C_ActivityDiceBankDeposit Deposit(Player player, C2S_ActivityDiceBankDeposit request)
    {
        var (board, bank) = (player.Board, SquareUnder(player, request.PlaceId, CheckerboardType.Bank));
        // Zero and negative amounts are refused before the bag or the savings are touched.
        if (request.DepositNum <= 0) throw Refused("That is no amount");
        // Savings are not spent, so no task counts them.
        var paid = player.Bag.Take(Affordable(player, [(bank.Terms().Currency, request.DepositNum)]));
        board.Savings[bank.Id] = board.Savings.GetValueOrDefault(bank.Id) + request.DepositNum;
        return new S2C_ActivityDiceBankDeposit { Consumes = { paid }, Cache = board.CacheOf(bank) };
    }

    [Handles("logic-dice_bank_draw", Function = Function)]
    S2C_ActivityDiceBankDraw Withdraw(Player player, C2S_ActivityDiceBankDraw request)
    {
        var (board, bank) = (player.Board, SquareUnder(player, request.PlaceId, CheckerboardType.Bank));
        // Savings can't fall below zero: of 100 saved, 80 may be drawn and leave 20, but 101 is
        // refused. A bank without an entry counts as 0.
        if (request.DrawNum <= 0 || request.DrawNum > board.Savings.GetValueOrDefault(bank.Id))
            throw Refused("The bank does not hold that amount");
        board.Savings[bank.Id] -= request.DrawNum;
        return new S2C_ActivityDiceBankDraw
        {
            Items = { player.Bag.Add([(bank.Terms().Currency, request.DrawNum)], Now) }, Cache = board.CacheOf(bank),
        };
    }

    [Handles("logic-dice_wheel", Function = Function)]
    S2C_ActivityDiceWheel Spin(Player player, C2S_ActivityDiceWheel request)
    {
        var (board, roulette) = (player.Board, SquareUnder(player, request.PlaceId, CheckerboardType.Wheel));
        if (!DiceBoardRules.Rates.Contains(request.Rate)) throw Refused("There is no such rate");
        // The test sees the value before the decrement: with one spin left the spin goes ahead and
        // leaves 0. Step sets the number anew on each square.
        if (board.SpinsLeft-- <= 0) throw Refused("No spin is left");
        // The rate multiplies the stake here and the prize below, but not the weights: a rate of 2
        // doubles both amounts at the same odds.
        var paid = Pay(player, [(DiceBoardRules.Stake.Item, DiceBoardRules.Stake.Count * request.Rate)]);
        var won = Game.Chance.Pick(roulette.Sectors(), sector => sector.Weight)!;
        player.Did("spin");
        return new S2C_ActivityDiceWheel
        {
            WheelItemId = won.Id, Consume = { paid }, Cache = board.CacheOf(roulette),
            Reward = { Collect(player, Rewards(won.ItemReward).Select(prize => (prize.Template, prize.Count * request.Rate))) },
        };
    }

    /// <summary>Every throw shows these points from now on; 0 leaves them to chance again.</summary>
    [GameMaster("set_dice_num")]
    void LoadDie(Player player, int points)
    {
        // A 0 passes this check because it is the request to remove the setting.
        if (points is < 0 or > Faces) throw new Refusal($"A die shows 1 to {Faces} points");
        if (points == 0) mLoadedDice.Remove(player.UserId);
        else mLoadedDice[player.UserId] = points;
    }

    // Every move goes forwards, so one that ends on a lower square has passed the start.
    ActivityDiceStep Step(Player player, int place, bool stays)
    {
        var (board, square) = (player.Board, SquareOf(place));
        // This must compare before board.Place is overwritten below. A move from the last square
        // to 1 is a lap, and so is a ferry that lands on a lower square.
        if (place < board.Place)
        {
            (board.Laps, board.LapAt) = (board.Laps + 1, Now);
            player.Did("lap");
        }
        (board.Place, board.SpinsLeft) = (place, square.EventStayMaxTimes);
        var step = new ActivityDiceStep
        {
            PlaceId = place, StepRewards = { Collect(player, Rewards(stays ? square.ItemReward : square.ItemRewardPass)) },
        };
        // Interest falls due on passing a bank as well as on staying. It is added to the savings,
        // not to the bag, and the same item gives the amount shown and the amount saved.
        if (board.Savings.GetValueOrDefault(place) is var saved and > 0)
        {
            step.ExtRewards.Add(new Item { TempID = square.Terms().Currency, Count = square.Terms().InterestOn(saved) });
            board.Savings[place] += step.ExtRewards[0].Count;
        }
        return step;
    }

    /// <summary>
    /// Step and Spin pay through here so that their gains of the counted currency enter Collected,
    /// which the ranking shows. Bank withdrawals and bought dice go straight to the bag and are not
    /// counted.
    /// </summary>
    List<Item> Collect(Player player, IEnumerable<(int, long)> things)
    {
        var gained = player.Bag.Add(things, Now);
        player.Board.Collected += gained.Where(item => item.TempID == CountedCurrency).Sum(item => item.Count);
        return gained;
    }

    BoardWeek RunningBoard(Player player) =>
        IsRunning ? player.Board : throw new Refusal(ErrorCode.DiceInvalidActivity, "This week's board is over");

    /// <summary>
    /// The place in the request must be the one where the piece stands, and is looked up only after
    /// that match. RunningBoard comes first, so a finished week answers with its own error code.
    /// </summary>
    Tab_ActivityDice SquareUnder(Player player, int place, CheckerboardType kind) =>
        RunningBoard(player).Place == place && SquareOf(place).Kind() == kind
            ? SquareOf(place)
            : throw Refused("The piece does not stand there");

    static int CountedCurrency => TableManager.GetConfig().ActivityDiceStatisticsMoney;

    /// <summary>
    /// The row is taken to exist, so callers must pass a square of the ring and not an unchecked
    /// number from a request.
    /// </summary>
    static Tab_ActivityDice SquareOf(int place) => TableManager.GetActivityDiceByID(place)!;

    static int FreeThrowsLeft(Player player) => TableManager.GetConfig().ActivityDiceThrowForFree - player.Today.FreeThrows;

    static int PurchasesLeft(Player player) => DiceBoardRules.DiceADay - player.Today.DiceBought;

    static List<Item> Pay(Player player, List<(int Template, long Count)> price) => player.Pay(Affordable(player, price));

    // The bag would refuse as well, but not with the code that the board's screens answer to.
    static List<(int Template, long Count)> Affordable(Player player, List<(int Template, long Count)> price) =>
        price.TrueForAll(player.Bag.Has) ? price : throw Refused("That is too dear");

    static Refusal Refused(string reason) => new(ErrorCode.DiceOptFailed, reason);
}
