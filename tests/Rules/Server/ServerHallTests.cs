/*
 * Sends the hall's requests to a fresh ServerGame and checks the replies, the refusal codes and
 * the saved player. Both tests begin with stage 46 cleared and put the goods they need straight
 * into the bag. One follows the price and the limits of inspiring, the other offers wrong flags
 * before a right one. What has to hold in the end is the server's own record, not what the request
 * claims.
 */
using Logic;

namespace OrvTests;

/// <summary>What the server grants in the Hall of Banners, and what it refuses.</summary>
public class ServerHallTests
{
    const int BlueFlag = 3100001;
    const string Inspire = "logic-battle_hall_inspire", SetFlag = "logic-battle_hall_set_flag";

    [Fact]
    public void Three_are_free_five_are_sold_and_a_full_hall_takes_no_money()
    {
        using var game = new ServerGame(player => player.ClearedLevel = 46);
        game.Do(player => player.Bag.Add([(Prisms, 1000)], 0));
        // The price depends on how many requests came before, so these run in order, and ToList
        // runs them here once. They cost 300 of the 1000 Prisms, so the ninth is not refused for
        // want of money.
        var paid = Enumerable.Range(0, 8)
            .Select(_ => game.Ask(Inspire, new C2S_BattleHallInspire(), S2C_BattleHallInspire.Parser))
            .Select(reply => reply.Consume.Sum(item => item.Count)).ToList();
        Assert.Equal([0, 0, 0, 20, 40, 60, 80, 100], paid);
        Assert.NotEqual(0, game.Refusal(Inspire, new C2S_BattleHallInspire()));
        Assert.Equal((5, 100), (game.Saved.HallMorale, game.Saved.HallAdditions.Single().Value));

        game.Wait(TimeSpan.FromDays(1));
        // A day has passed and 700 Prisms are left, so it is the additions standing at their
        // limits that bring this refusal.
        game.Do(player => player.HallAdditions = HallRules.Limits.ToDictionary());
        Assert.NotEqual(0, game.Refusal(Inspire, new C2S_BattleHallInspire()));
    }

    [Fact]
    public void Only_an_owned_flag_of_the_right_colour_is_set_with_the_strength_that_it_has()
    {
        using var game = new ServerGame(player => player.ClearedLevel = 46);
        var flag = game.Do(player => player.Bag.Add([(BlueFlag, 1)], 0).Single().Clone());
        var prisms = game.Do(player => player.Bag.Add([(Prisms, 1)], 0).Single());
        (int Slot, Item? Flag)[] refused =
        [
            (HallRules.RedSlot, flag), (2, flag), (HallRules.RedSlot, prisms), (HallRules.RedSlot, null),
            (HallRules.BlueSlot, new(flag) { ID = 9999 }),
        ];
        Assert.All(refused, row =>
            Assert.Equal(10000171, game.Refusal(SetFlag, new C2S_BattleHallSetFlag { FlagId = row.Slot, FlagItem = row.Flag })));

        // The request claims a strength of 9000 for a flag that is owned. Messages compare by
        // value, so the last check fails if the hall took over that number.
        var boast = new C2S_BattleHallSetFlag { FlagId = HallRules.BlueSlot, FlagItem = new(flag) { IParam = 9000 } };
        game.Ask(SetFlag, boast, S2C_BattleHallSetFlag.Parser);
        var hall = game.Ask("logic-battle_hall_info", new C2S_BattleHallInfo(), S2C_BattleHallInfo.Parser).HallBase;
        Assert.Equal(flag, hall.FlagItems.Single());
    }
}
