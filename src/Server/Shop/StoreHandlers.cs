using Logic;

namespace OrvServer;

/// <summary>The shop's packages, which can be bought anew every day, week or month.</summary>
class StoreHandlers : Handlers
{
    const int NewcomerDays = 7;

    [Handles("logic-store_list")]
    S2C_StoreList List(Player player, C2S_StoreList request) => new()
    {
        Newbie = new StoreGiftPacks { EndAt = GameDay.StartOfDay(GameDay.DayOf(player.CreateTime) + NewcomerDays) },
        Daily = new StoreGiftPacks { EndAt = GameDay.StartOfDay(GameDay.DayOf(Now) + 1) },
        Weekly = new StoreGiftPacks { EndAt = GameDay.StartOfWeek(GameDay.WeekOf(Now) + 1) },
        Monthly = new StoreGiftPacks { EndAt = GameDay.EndOfMonth(Now) },
    };
}
