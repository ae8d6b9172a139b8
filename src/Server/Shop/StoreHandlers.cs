using Logic;

namespace OrvServer;

/// <summary>The shop's packages, which can be bought anew every day, week or month.</summary>
class StoreHandlers : Handlers
{
    const int NewcomerDays = 7;

    [Handles("logic-store_list")]
    S2C_StoreList List(Player player, C2S_StoreList request) => new()
    {
        Newbie = new StoreGiftPacks { EndAt = GameDay.EndOfDays(player.CreateTime, NewcomerDays) },
        Daily = new StoreGiftPacks { EndAt = Period.Day.EndAt(Now) },
        Weekly = new StoreGiftPacks { EndAt = Period.Week.EndAt(Now) },
        Monthly = new StoreGiftPacks { EndAt = Period.Month.EndAt(Now) },
    };
}
