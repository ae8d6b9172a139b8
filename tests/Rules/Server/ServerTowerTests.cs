/*
 * Checks the tower's climbing and reward requests through a ServerGame, whose answers, pushes and
 * saved player are compared with the tables or fixed sums. Within a test the requests build on
 * each other: a floor has to be won before winning it again can be refused. The second test jumps
 * ahead with a developer command instead of climbing.
 */
using Google.Protobuf;
using Logic;

namespace OrvTests;

/// <summary>What the server pays in the Beacon Tower, and what it refuses.</summary>
public class ServerTowerTests
{
    const string Climb = "logic-tower_climb", Claim = "logic-tower_take_rewards";

    [Fact]
    public void Floors_are_won_in_order_and_everything_is_paid_once()
    {
        using var game = new ServerGame(player => player.ClearedLevel = 27);
        // The thousand reported kills must not add to the pay: the answer holds just the coins
        // that the table names for floor 1.
        var first = new C2S_TowerClimb { LevelIdx = 1, KilledUnits = { [12345] = 1000 } };
        Assert.NotEqual(0, game.Refusal(Climb, first));
        // The tower opens at cleared level 28; at 27 the same request was refused.
        game.Do(player => player.ClearedLevel = 28);
        Assert.Equal(ItemHelper.ParseItemStrToDict(TableManager.GetTowerByID(1)!.Reward)[Coins],
            game.Ask(Climb, first, S2C_TowerClimb.Parser).Rewards.Single().Count);

        (string Why, string Key, IMessage Request)[] refused =
        [
            ("a floor is won again", Climb, first),
            ("a floor is skipped", Climb, new C2S_TowerClimb { LevelIdx = 3 }),
            ("no such floor", Climb, new C2S_TowerClimb { LevelIdx = 0 }),
            ("no reward floor", Claim, new C2S_TowerTakeRewards { LevelIdx = { 4 } }),
            ("nobody was there", Claim, new C2S_TowerTakeRewards { LevelIdx = { 30 } }),
            ("twice", Claim, new C2S_TowerTakeRewards { LevelIdx = { 5, 5 } }),
        ];
        Assert.All(refused, row => Assert.NotEqual(0, game.Refusal(row.Key, row.Request)));
        // The request for floor 5 twice claimed nothing at all, not even once.
        Assert.Empty(game.Saved.ClaimedTowerFloors);
        var both = new C2S_TowerTakeRewards { LevelIdx = { 5, 10 } };
        // The player himself has won only floor 1, yet floors 5 and 10 pay 50 each, joined in one
        // item.
        Assert.Equal(50 + 50, game.Ask(Claim, both, S2C_TowerTakeRewards.Parser).Rewards.Single().Count);
    }

    [Fact]
    public void A_player_who_is_ahead_of_all_rivals_is_the_first_on_his_floors()
    {
        using var game = new ServerGame(player => player.ClearedLevel = 28, developer: true);
        game.Command("set_tower_level", 25);
        var own = S2C_TowerClimb.Parser.ParseFrom(game.Pushes[Climb]).SelfInfo;
        var firsts = game.Ask("logic-tower_rewards_info", new C2S_TowerRewardsInfo { LevelIdxes = { 5, 25, 30 } },
            S2C_TowerRewardsInfo.Parser).Infos;
        Assert.Equal((0, 25), (own.Rank, own.Level));
        // Floor 30 is missing from the answer because nobody has reached it, and floor 5 belongs
        // to somebody who came earlier.
        Assert.Equal([(5, false), (25, true)], firsts.Select(first => (first.Level, first.Base.UserID == own.Base.UserID)));
    }
}
