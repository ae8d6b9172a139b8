/*
 * Plays the dice board: its throws, market, bank, roulette, lap rewards, tasks and ranking.
 * Scenarios come in through Enter, which fills the bag, lets the caller adjust the week's board
 * and the day's counters, and waits until the claimed rewards are loaded. ThrowA decides the
 * points of a throw beforehand, so the field where the piece lands follows from the Place that was
 * set.
 */
using OrvEngine;
using OrvServer;

namespace OrvTour;

sealed class BoardTour : Tour
{
    const int Stages = 42;

    public void Throw()
    {
        Enter();
        See<DiceBoardMainUI>();
        // ThrowA returns once the piece is moving, so the delays count from there and pick out one
        // moment of the move, such as .45 for the tumbling dice.
        ThrowA(4);
        See<DiceBoardMainUI>("Tumbling", after: .45);
        ThrowA(3);
        See<DiceBoardMainUI>("Hopping", after: 1.42);
        ThrowA(1);
        See<DiceBoardMainUI>("Ferry", after: 2.2);
        Play(3);
        ThrowA(2);
        See<CheckerboardAwardOre>("Reward", after: .35);
        Press("btnClose");
        PressDoor();
        See<DiceBoardMainUI>("Again");
        Press("btnTips");
        See<DiceBoardHelpUI>();
    }

    public void Market()
    {
        Enter();
        Press("btnStoneShop");
        See<TarnstoneShopUI>();
        Press("backBtn");
        ThrowA(6);
        See<DiceBoardMainUI>("Six", after: 1.3);
    }

    public void Bank()
    {
        // From field 13 a throw of 2 leads to 15, the bank that holds the savings of 240.
        Enter(board => (board.Place, board.Savings[15]) = (13, 240));
        ThrowA(2);
        See<DiceBoardBankPanel>();
        Press("btnDeposit");
        Press("btnMax");
        See<DiceBoardBankPanel>("Deposit");
    }

    public void Roulette()
    {
        // 15 + 3 = 18, the field with the roulette.
        Enter(board => board.Place = 15);
        ThrowA(3);
        See<StoneWheelUI>();
        Press("btnRate");
        Press("btnSpin");
        See<StoneWheelUI>("Won", after: 5.6);
    }

    public void Laps()
    {
        // A throw of 5 from field 22 completes a lap on top of the two already counted, whose free
        // rewards are marked as claimed.
        Enter(board => (board.Place, board.Laps, board.ClaimedFree) = (22, 2, [1, 2]));
        ThrowA(5);
        See<DiceBoardMainUI>("Lap", after: 4.4);
        Press("btnPassReward");
        See<PassRewardMainUI>();
        Press("purchaseBtn");
        See<DiceBoardPurchaseUI>();
    }

    public void BeyondTheTrack()
    {
        // Range takes a start and a count: free rewards 1 to 15 are claimed, but purchased ones
        // only up to 14, so the 15th is still open after 18 laps.
        Enter(board => (board.Laps, board.IsPurchased, board.ClaimedFree, board.ClaimedPurchased) =
            (18, true, [.. Enumerable.Range(1, 15)], [.. Enumerable.Range(1, 14)]));
        Press("btnPassReward");
        See<PassRewardMainUI>();
    }

    public void Tasks()
    {
        Enter(board => board.Tasks.Counts = new() { ["tb_11"] = 15, ["tb_12"] = 15, ["tb_13"] = 2, ["tb_14"] = 2 });
        Press("btnTask");
        See<DiceBoardTaskUI>();
        Press("weekBtn");
        See<DiceBoardTaskUI>("Week");
    }

    public void NoDiceLeft()
    {
        // FreeThrows counts the throws already used. At 5 none is left, and the button asks first.
        Enter(today: today => today.FreeThrows = 5);
        Press("btnThrowDice");
        See<ConfirmationUI>();
    }

    public void Ranking()
    {
        Enter(board => (board.Laps, board.LapAt) = (3, Clock.Now.ToUnixTimeMilliseconds()));
        Press("btnRank");
        See<LeaderboardUI>();
        Press("btnReward");
        See<LeaderboardRewardsUI>();

        // 4 * 24 + 17 = 113 hours, enough to carry the ranking into a new week.
        StartAgain(later: TimeSpan.FromHours(4 * 24 + 17));
        UntilHome();
        PressDoor();
        Press("btnRank");
        See<LeaderboardUI>("NewWeek");
        Press("scoreObj", skip: 1);
        See<LeaderboardUI>("Time");
    }

    /// <summary>
    /// Either callback may be left out, and that part of the player then stays as AtHome made it.
    /// </summary>
    void Enter(Action<BoardWeek>? board = null, Action<Today>? today = null)
    {
        AtHome(Stages, player =>
        {
            player.Bag.Add([(Tarnstone, 360), (Prisms, 200)], Clock.Now.ToUnixTimeMilliseconds());
            board?.Invoke(player.Board);
            today?.Invoke(player.Today);
        });
        PressDoor();
        Until(() => DiceBoardProxy.Instance.IsLoadedClaimedInfo);
    }

    void PressDoor() => Press<HomeSidebarItem>(item => item.Name.Contains("dice_board"));

    /// <summary>
    /// The board has to be on screen already, as the result of Find is used without a check for
    /// null. The points must be set before the button is pressed.
    /// </summary>
    void ThrowA(int points)
    {
        Command("set_dice_num", points);
        Press("btnThrowDice");
        Until(() => Scenes.Find<CheckerboardMain>()!.IsMoving);
    }
}
