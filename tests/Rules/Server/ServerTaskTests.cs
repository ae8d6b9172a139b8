/*
 * Checks how deeds become task counts, and how finished tasks and boxes are claimed. The first two
 * tests build a TaskList straight over a TaskPeriod, which keeps the counts, so two lists over one
 * period see the same progress. The others send requests through a ServerGame and read the counts
 * back from the saved player or from a feature's own period. A task's Completed value is 1 while
 * it is under way, 2 when it is finished and 3 once it is claimed.
 */
using Google.Protobuf;
using Logic;
using OrvServer;

namespace OrvTests;

/// <summary>What counts for a task, and when its points and boxes can be claimed.</summary>
public class ServerTaskTests
{
    static readonly TaskRule Merges = new("merges", new("merge", "", LeastGrade: 3, Target: 2), Points: 0, "");
    /// <summary>
    /// Day 2 holds back the claim and not the count: a list on day 1 refuses to pay this task
    /// although its deed is already counted. Its 20 points are exactly what the box below asks for.
    /// </summary>
    static readonly TaskRule Fights = new("fights", new("battle", "tower", LeastGrade: 0, Target: 1), Points: 20, "", Day: 2);
    static readonly TaskBox Box = new("box", Position: 1, Points: 20, "");

    /// <summary>
    /// A deed needs the kind and detail of the task and at least its grade. For the merge task
    /// (grade 3, target 2), one merge of grade 3 gives count 1, five of grade 4 stop at 2, and one
    /// of grade 2 reports nothing.
    /// </summary>
    [Theory]
    [InlineData("merge", "", 3, 1, "merges 1 1")]
    [InlineData("merge", "", 4, 5, "merges 2 2")] // no more than the task asks for
    [InlineData("merge", "", 2, 1, "")]
    [InlineData("battle", "tower", 0, 1, "fights 1 2")]
    [InlineData("battle", "stage", 0, 1, "")]
    public void Deeds_count_for_the_tasks_that_name_them(string kind, string detail, int grade, int times, string changed)
    {
        List<TaskItem> told = [];
        var list = new TaskList(new TaskPeriod(), [Merges, Fights], []) { Changed = told.AddRange };
        list.Count([new Deed(kind, detail, grade, times)], _ => null);
        Assert.Equal(changed, string.Join(", ", told.Select(task => $"{task.ID} {task.Count} {task.Completed}")));
    }

    [Fact]
    public void Points_and_boxes_are_claimed_in_turn_and_once()
    {
        // The period is shared with the second list made below, so the refusal there comes from
        // its Day = 1 and not from a missing count.
        var progress = new TaskPeriod();
        var list = new TaskList(progress, [Fights], [Box]) { Day = 2 };
        Assert.Throws<Refusal>(() => list.ClaimTask("fights"));
        list.Count([new Deed("battle", "tower")], _ => null);
        Assert.Throws<Refusal>(() => new TaskList(progress, [Fights], [Box]) { Day = 1 }.ClaimTask("fights"));
        // The task is finished but its points are not claimed yet, so the score is still short of
        // the box's 20.
        Assert.Throws<Refusal>(() => list.ClaimBox("box"));
        Assert.Equal(20, list.ClaimTask("fights").Points);
        Assert.Throws<Refusal>(() => list.ClaimTask("fights"));
        list.ClaimBox("box");
        Assert.Throws<Refusal>(() => list.ClaimBox("box"));
        var shown = list.Describe(0, 1);
        Assert.Equal((20, 3, 2), (shown.Score, shown.Tasks[0].Completed, shown.Chests[0]));
    }

    [Fact]
    public void A_login_counts_once_a_day_and_orders_begin_anew_with_the_week()
    {
        using var game = new ServerGame();
        // The hours add up: the rounds take place 0, 0, 1, 25, 25 and 121 hours after the start.
        // The second day raises the count to 2, and by the last round a new week has set it back,
        // so that login is number 1 again.
        foreach (var (hours, counted) in ((int, int)[])[(0, 1), (0, 1), (1, 1), (24, 2), (0, 2), (4 * 24, 1)])
        {
            game.Clock.Now += TimeSpan.FromHours(hours);
            game.Login();
            // The client reports the login as well, yet both together count once. The returned
            // code is ignored, because only the count matters here.
            game.Refusal("logic-task_event_collector", new C2S_TaskEventCollector { EventType = "player:log_in" });
            Assert.Equal(counted, game.Saved.WeeklyTasks.Counts["tw_01"]);
        }
    }

    [Fact]
    public void A_feature_only_declares_its_list_and_stage_and_power_count_as_they_stand()
    {
        const int AllThreeShares = 30; // of 1 % each
        using var game = new ServerGame(player =>
        {
            player.ClearedLevel = 4;
            player.Bag.Add([(2400001, AllThreeShares)], 0);
        }, with: [typeof(Targets)]);
        game.Ask("logic-finish_level", new C2S_FinishLevel { LevelIdx = 5, IsSucessed = true }, S2C_FinishLevel.Parser);

        var counts = game.Feature<Targets>().Progress.Counts;
        // One won level moves "win" by 1, while "stage" takes the level reached, 5, and "power"
        // the present figure, 110, instead of adding up deeds.
        Assert.Equal((5, 110, 1), (counts["stage"], counts["power"], counts["win"]));
    }

    [Fact]
    public void A_level_that_a_hero_had_before_the_targets_began_counts()
    {
        using var game = new ServerGame(player =>
        {
            player.Targets = new(IsSecondSet: true, player.CreateTime);
            player.Bag.Add([(211110101, 1)], 0);
            // The hero just added is the last item in the bag. He stands at level 19 before the
            // login, and no upgrade follows, so the count can only come from the level he already
            // has.
            player.Bag.Items[^1].Level = 19;
        });
        game.Login();
        Assert.Equal(["tn_304"], game.Saved.Targets!.Progress.Counts.Keys.Where(task => task.StartsWith("tn_3")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_authored_task_is_moved_by_playing(bool secondSet)
    {
        const int Hero = 211110101, Fragments = 211110100;
        const int MilitiaOfRank3 = 111070103, Axeman = 111150101, SoldierChest = 14, HeroChest = 15;
        const int Roulette = 6, LastSquare = 24;
        using var game = new ServerGame(player =>
        {
            (player.ClearedLevel, player.Targets) = (80, new(secondSet, player.CreateTime));
            // Stocks the player so that none of the requests below is refused for want of means;
            // Play fails on the first refusal.
            player.Bag.Add([(Coins, 9_000_000), (Prisms, 9000), (Tarnstone, 100), (Fragments, 9000), (4001, 1), (4002, 1)], 0);
            player.Stand("arena", 1100);
        });
        game.Login();
        game.Wait(TimeSpan.FromHours(1));

        Play("task_event_collector", new C2S_TaskEventCollector { EventType = "player:log_in" });
        Play("task_event_collector", new C2S_TaskEventCollector { EventType = "stage:battle" });
        Play("get_idle_reward", new C2S_GetIdleReward());
        Play("buy_idle_reward", new C2S_BuyIdleReward());
        Play("draw_card", new C2S_DrawCard { TemID = 1001 });
        Play("combine_soldier",
            new C2S_CombineSoldier { SoldierCombines = { new SoldiersCombine { Soldiers = { Cards(MilitiaOfRank3, 2) } } } });
        Play("compound_soldier", new C2S_CompoundSoldier { Quality = 3, CompoundSoldiers = { Cards(Axeman, 3) } });
        var hero = Cards(Hero, 1)[0];
        // The hero is a clone, so raising its level here keeps the request in step with the server
        // without touching the bag. The last request goes out at level 19.
        for (; hero.Level < 20; hero.Level++) Play("upgrade_hero", new C2S_UpgradeHero { HeroItem = hero });
        Play("chest_open", new C2S_ChestOpen { ChestType = SoldierChest });
        Play("chest_open", new C2S_ChestOpen { ChestType = HeroChest });
        Play("lottery_draw", new C2S_LotteryDraw { LotteryID = LotteryProxy.OneSoldier });
        Play("daily_money_challenge", new C2S_DailyMoneyChallenge { DiffID = 1, WinRound = 1 });
        Play("daily_boss_challenge", new C2S_DailyBossChallenge { DiffID = 1, IsSucess = true });
        Play("sp_dungeon_challenge", new C2S_SpeciesDungeonChallenge { LevelID = 101, IsSucess = true });
        var rival = game.Ask("logic-arena_targets", new C2S_ArenaTargets(), S2C_ArenaTargets.Parser).Targets[0];
        // The challenge that follows names no rival, so the one on offer is looked up first.
        Play("arena_target_info", new C2S_ArenaTargetInfo { TargetID = rival.Base.UserID });
        Play("arena_challenge", new C2S_ArenaChallenge());
        // The board is set by hand to make the outcome independent of the dice: place 24 before
        // the throw, then place 6 with one spin left for the wheel.
        game.Do(player => player.Board.Place = LastSquare);
        Play("dice_random", new C2S_ActivityDiceRandom());
        game.Do(player => (player.Board.Place, player.Board.SpinsLeft) = (Roulette, 1));
        Play("dice_wheel", new C2S_ActivityDiceWheel { PlaceId = Roulette, Rate = 1 });

        // Takes the IDs in the task tables and removes those with a count above 0 in some
        // feature's list. What is left was never moved, or stands in no list, and the failure
        // shows its ID. ToList runs the query while Do still has the player at hand.
        Assert.Empty(game.Do(player => TableManager.GetTask().Keys.Concat(TableManager.GetActivityTask().Keys)
            .Concat(secondSet ? TableManager.GetActivitySevenTargetTaskNew().Keys
                : TableManager.GetActivitySevenTargetTask().Keys)
            .Except(game.Game.Features.SelectMany(feature => feature.TaskLists(player)).SelectMany(list => list.Items)
                .Where(task => task.Count > 0).Select(task => task.ID)).ToList()));

        // The key is compared along with the code, so that a failure names the refused request.
        void Play(string key, IMessage request) => Assert.Equal((key, 0), (key, game.Refusal("logic-" + key, request)));

        List<Item> Cards(int card, int count) =>
            game.Do(player => player.Bag.Add(Enumerable.Repeat((card, 1L), count), 0).ConvertAll(item => item.Clone()));
    }

    /// <summary>
    /// Has no handlers of its own. TaskLists builds a new list on each call, so the counts have to
    /// live in Progress. The target of 1000 keeps the cap out of the way of a power of 110.
    /// </summary>
    class Targets : Handlers
    {
        static readonly string[] Kinds = ["stage", "power", "win"];

        public TaskPeriod Progress { get; } = new();

        public override IEnumerable<TaskList> TaskLists(Player player) =>
            [new(Progress, Kinds.Select(kind => new TaskRule(kind, new(kind, "", 0, Target: 1000), 0, "")), [])];
    }
}
