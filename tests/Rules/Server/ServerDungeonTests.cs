/*
 * Tests three daily modes, the hunt, the toll road and the species trials: when they are open,
 * what they pay and how many chances a day gives. Each test sends results as a client would report
 * them, including false ones, and checks the reward, the chances left or the coins in the bag.
 * Progress, tickets and earlier wins are set on the player beforehand, since these decide what is
 * allowed.
 */
using Google.Protobuf;
using Logic;
using OrvServer;

namespace OrvTests;

/// <summary>What the server pays for the daily modes, and what it refuses.</summary>
public class ServerDungeonTests
{
    const string Hunt = "logic-daily_boss_challenge", Toll = "logic-daily_money_challenge", Trial = "logic-sp_dungeon_challenge";

    [Fact]
    public void Nothing_is_fought_or_swept_ahead_of_its_turn()
    {
        using var game = new ServerGame(player =>
        {
            (player.ClearedLevel, player.ClearedDifficulties["daily_gold"]) = (29, 1);
            // Level 101 counts as won, but with a strength of 1, so that a sweep of it fails for
            // weakness and not for a missing win.
            player.Grounds[1] = new() { LevelID = 101, MaxEFT = 1 };
        });
        (string Why, string Key, IMessage Request)[] refused =
        [
            ("the mode is closed", Hunt, new C2S_DailyBossChallenge { DiffID = 1, IsSucess = true }),
            ("its stage is not won", Toll, new C2S_DailyMoneyChallenge { DiffID = 2, IsSucess = true }),
            ("no ticket", Toll, new C2S_DailyMoneyChallenge { DiffID = 1, IsQuick = true }),
            ("the species is closed", Trial, new C2S_SpeciesDungeonChallenge { LevelID = 201, IsSucess = true }),
            ("a level is skipped", Trial, new C2S_SpeciesDungeonChallenge { LevelID = 103, IsSucess = true }),
            ("too weak to sweep", Trial, new C2S_SpeciesDungeonChallenge { LevelID = 101, IsQuick = true }),
            ("no money", "logic-sp_dungeon_buy", new C2S_SpeciesDungeonBuy()),
        ];
        // Any code but 0 will do, so a row would also pass if it were refused for another reason
        // than the one it names.
        Assert.All(refused, row => Assert.NotEqual(0, game.Refusal(row.Key, row.Request)));

        // The hunt is open now and a ticket is there. Still, the second difficulty needs the first
        // to be won, and so does a sweep of the first.
        game.Do(player => (player.ClearedLevel = 60, player.Bag.Add([(MarchOrder, 1)], 0)));
        Assert.NotEqual(0, game.Refusal(Hunt, new C2S_DailyBossChallenge { DiffID = 2, IsSucess = true }));
        Assert.NotEqual(0, game.Refusal(Hunt, new C2S_DailyBossChallenge { DiffID = 1, IsQuick = true }));
    }

    [Theory]
    [InlineData(false, 0, 0, 2, 0)]
    [InlineData(false, 2, 330, 1, 0)]
    [InlineData(false, 99, 330, 1, 0)]
    [InlineData(true, 3, 495, 1, 1)]
    public void The_toll_road_pays_the_waves_that_were_won(bool won, int waves, long coins, int left, int cleared)
    {
        // A wave pays 165, so two pay 330 and three 495. A lost fight that claims 99 waves is paid
        // for two. Losing before the first wave is won pays nothing and costs no chance, so 2 are
        // left.
        using var game = new ServerGame(player => player.ClearedLevel = 22);
        var reply = game.Ask(Toll, new C2S_DailyMoneyChallenge { DiffID = 1, IsSucess = won, WinRound = waves },
            S2C_DailyMoneyChallenge.Parser);
        var info = game.Ask("logic-daily_money_info", new C2S_DailyMoneyInfo(), S2C_DailyMoneyInfo.Parser);
        Assert.Equal((coins, left, cleared), (reply.Rewards.Sum(item => item.Count), info.LeftChallengTimes, info.DiffID));
    }

    [Fact]
    public void Invented_kills_pay_no_more_than_all_enemies_could()
    {
        using var game = new ServerGame(player => player.ClearedLevel = 22);
        var boast = new C2S_DailyMoneyChallenge
        {
            DiffID = 1, IsSucess = true, KilledRewardAddition = int.MaxValue, KilledRewardBase = int.MaxValue,
            KilledUnits = { TableManager.GetSoldiers().Keys.ToDictionary(id => id, _ => int.MaxValue) },
        };
        Assert.Equal(0, game.Refusal(Toll, boast));
        Assert.InRange(game.Saved.Bag.Count(Coins), 2_000, 10_000);
    }

    [Fact]
    public void Chances_run_out_are_sold_at_rising_prices_and_come_back_with_the_day()
    {
        using var game = new ServerGame(player => (player.ClearedLevel, _) = (26, player.Bag.Add([(Prisms, 1000)], 0)));
        // A win without a chance left is still answered, but with no reward, so the reward and not
        // a refusal is what tells them apart.
        bool Pays() => game.Ask(Trial, new C2S_SpeciesDungeonChallenge { LevelID = 101, IsSucess = true },
            S2C_SpeciesDungeonChallenge.Parser).Rewards.Count > 0;
        long Buy() =>
            game.Ask("logic-sp_dungeon_buy", new C2S_SpeciesDungeonBuy(), S2C_SpeciesDungeonBuy.Parser).Consume[0].Count;

        // The first win is free.
        Assert.Equal(6, Enumerable.Range(0, 8).Count(_ => Pays()));
        Assert.Equal([20, 20, 20, 40, 40], [Buy(), Buy(), Buy(), Buy(), Buy()]);
        // Five chances cost 140 of the 1,000 Prisms, so it is the daily limit that refuses the
        // sixth, not the price.
        Assert.NotEqual(0, game.Refusal("logic-sp_dungeon_buy", new C2S_SpeciesDungeonBuy()));
        Assert.True(Pays());
        game.Wait(TimeSpan.FromDays(1));
        Assert.True(Pays());

        // A sweep takes one as well.
        game.Do(player => player.Grounds[1].MaxEFT = int.MaxValue);
        var sweep = new C2S_SpeciesDungeonChallenge { LevelID = 101, IsQuick = true };
        // The new day gave five chances and the win above took one, so four sweeps pass. The four
        // bought yesterday and not used do not add to them. Unlike a win, a sweep without a chance
        // is refused.
        Assert.Equal(4, Enumerable.Range(0, 8).Count(_ => game.Refusal(Trial, sweep) == 0));
    }
}
