/*
 * Does the guild's daily round in a fixed order. Join comes first because the other steps work
 * from the guild page, and SignIn and Donate leave the robot there for the next; Buy is last and
 * ends in the shop.
 */
using static OrvTour.CarefulRobot;

namespace OrvTour;

/// <summary>Joins the best guild that is open to all, signs in, gives the smallest gifts, and spends the Merit.</summary>
sealed class GuildErrand(CarefulRobot robot) : DailyErrand(robot, "guild")
{
    const int SmallestGift = 1;

    static GuildProxy Guild => GuildProxy.Instance;

    protected override void Visit()
    {
        if (Guild.playerGuildBase == null) Join();
        Robot.Enter<GuildPageUI>(VenturesBuilding.guild);
        SignIn();
        Donate();
        Buy();
    }

    void Join()
    {
        Robot.Enter<GuildMenuUI>(VenturesBuilding.guild);
        // The number of leading guilds with IsVerify set is also the index of the first without
        // it: two of them give index 2.
        var place = Guild.guildList.TakeWhile(guild => guild.IsVerify).Count();
        Robot.Do(Robot.Find<GuildListItem>(Robot.Until<GuildListUI>().listView.list, place).joinBtn);
        Robot.Until<GuildPageUI>();
    }

    void SignIn()
    {
        if (Guild.isSigned) return;
        Robot.Do("btnSign");
        Robot.Do("signBtn");
        Robot.BackTo<GuildPageUI>();
    }

    void Donate()
    {
        var gift = GuildDonateItem.RowOf(SmallestGift);
        Robot.Do("btnDonation");
        // The number of gifts left is read once and lowered with each press, while Affords is
        // asked afresh.
        for (var left = Guild.leftDonationTimes; left > 0 && Affords(gift.ItemId, gift.ItemCount); left--) Robot.Do("donateBtn");
        Robot.BackTo<GuildPageUI>();
    }

    void Buy()
    {
        Robot.Do("btnShop");
        var shelf = Robot.Until<GuildShopUI>().loopGrid;
        foreach (var goods in Wishes.Among(() => Guild.guildShopGoodsList.Where(goods => goods.ShopStock > 0), Merit,
                     goods => (goods.Item.TempID, goods.Consume.Count)))
        {
            // The index comes from the full list, since goods without stock are missing from the
            // filtered one and would shift it.
            Robot.Do(Robot.Find<GuildShopItem>(shelf, Guild.guildShopGoodsList.IndexOf(goods)).buyBtn);
            Robot.BackTo<GuildShopUI>();
        }
    }
}
