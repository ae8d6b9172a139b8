/*
 * Turns a wheel whose weights and prizes come from the table row that the token's item maps to.
 * Spin takes one token and records in LastWheelTurn which it was and how many video turns may
 * follow; SpinForVideo draws on that record until it runs out, with weights of its own. Both draw
 * a position with SectorBy and give its prize with Win.
 */
using Logic;
using OrvTable;

namespace OrvServer;

partial class Player
{
    public WheelTurn? LastWheelTurn { get; set; }
}

/// <summary>The token that last turned the wheel, and how many turns videos may still add.</summary>
record WheelTurn(ulong Token, int VideosLeft);

/// <summary>The Festival Wheel: a token pays one turn, and videos pay more right after it.</summary>
class LuckyWheelHandlers : Handlers
{
    [Handles("logic-lucky_wheel")]
    S2C_LuckyWheel Spin(Player player, C2S_LuckyWheel request)
    {
        if (player.Bag.Find(request.ItemId) is not { Count: > 0 } token || WheelOf(token) is not { } wheel)
            throw new Refusal(ErrorCode.LuckyWheelNoSuchItem);
        var sector = SectorBy(wheel.FirstWeight, Game.Chance);
        // Replaces the record of the paid turn before, so video turns left over from that one are
        // lost.
        player.LastWheelTurn = new(token.ID, TableManager.GetConfig().LuckywheelAdTime);
        var paid = player.Pay([(token.TempID, 1)]);
        return new() { RewardIndex = sector, ConsumeItems = { paid }, RewardItems = { Win(player, wheel, sector) } };
    }

    [Handles("logic-lucky_wheel_rv")]
    S2C_LuckyWheelRV SpinForVideo(Player player, C2S_LuckyWheelRV request)
    {
        if (player.LastWheelTurn is not { VideosLeft: > 0 } last || last.Token != request.ItemId)
            throw new Refusal(ErrorCode.LuckyWheelUpToMaxCount);
        // The paid turn may have used up the last token, so its count is not checked here.
        var wheel = WheelOf(player.Bag.Find(last.Token)!)!;
        var sector = SectorBy(wheel.AdWeight, Game.Chance);
        player.LastWheelTurn = last with { VideosLeft = last.VideosLeft - 1 };
        return new() { RewardIndex = sector, RewardItems = { Win(player, wheel, sector) } };
    }

    /// <summary>
    /// The position counts from 0, and Win takes the prize at the same position of ItemList.
    /// </summary>
    public static int SectorBy(List<int> weights, Random chance) => chance.Pick(weights.Index(), sector => sector.Item).Index;

    static Tab_LuckyWheel? WheelOf(Item token) =>
        TableManager.GetItemByID(token.TempID) is { ItemType: ItemHelper.ITEM_TYPE_LUCKYWHEEL } row
            ? TableManager.GetLuckyWheelByID(row.MappingId) : null;

    List<Item> Win(Player player, Tab_LuckyWheel wheel, int sector) =>
        player.Bag.Add([Rewards(wheel.ItemList).ElementAt(sector)], Now);
}
