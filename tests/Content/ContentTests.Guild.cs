/*
 * Lists which columns of the guild tables hold keys of other tables, and forbids rows whose price,
 * next level or number of attributes their readers could not use.
 */
namespace OrvTests;

// Guilds.
public sealed partial class ContentTests
{
    [Fact]
    public void The_rows_of_the_guild_fit_their_readers()
    {
        Refer("guild_level", "GuildBuff", "attribute_buff");
        Refer("guild_event", "ChatMessage", "dictionaries");
        Refer("guild_permissions", "PermissionsName", "dictionaries");
        Refer("guild_shop", "ItemId", "item");
        Refer("guild_shop_special", "ItemId", "item");
        Forbid("guild_shop_special", "rare goods have a price.", sTable.GuildShopSpecialById.Values.Where(row => row.Price <= 0));

        var levels = sTable.GuildLevelByGuildLevel;
        // Fails both ways: experience above 0 with no row for the next level, and 0 experience
        // although that row exists.
        Forbid("guild_level", "the next level is there exactly when experience leads to it.",
            levels.Values.Where(row => row.NeedExp > 0 != levels.ContainsKey(row.GuildLevel + 1)));
        // A level whose buff is not found gives null, and null > 2 is false, so it passes here.
        Forbid("guild_level", "a row of the level tips has room for two attributes.",
            levels.Values.Where(row => sTable.AttributeBuffById.GetValueOrDefault(row.GuildBuff)?.AttributeId.Count > 2));
    }
}
