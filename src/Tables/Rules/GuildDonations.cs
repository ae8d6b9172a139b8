using OrvTable;

namespace OrvGame;

/// <summary>What client and server agree on about giving to a guild.</summary>
public static class GuildDonations
{
    const int FirstOfFragments = 4;

    // The kinds of conditions that a fragment has to meet.
    const int HeroLevel = 1, Quality = 2;

    /// <summary>Of coins, and as many again of fragments.</summary>
    public static int MostADay => GuildRules.Number("donate_num");

    public static bool IsOfFragments(int id) => id >= FirstOfFragments;

    public static int MeritOf(Tab_GuildDonation row) =>
        ItemHelper.ParseItemStrToIntList(row.PersonPoint) is [[_, var count], ..] ? count : 0;

    /// <summary>The quality that a donation asks of its fragments, if it does.</summary>
    public static int? QualityOf(Tab_GuildDonation row) =>
        ItemHelper.ParseItemStrToIntList(row.ItemLimit).Find(limit => limit[0] == Quality)?[1];

    /// <summary>Only fragments of heroes that are owned can be given, and none to a donation without conditions.</summary>
    /// <param name="levelOfHero">By the hero's item; none for one that is not owned.</param>
    public static bool Takes(int id, int fragment, Func<int, int?> levelOfHero)
    {
        var limits = ItemHelper.ParseItemStrToIntList(TableManager.GetGuildDonationByID(id)?.ItemLimit);
        return limits.Count > 0 && TableManager.GetItemByID(fragment) is { ItemType: ItemHelper.ITEM_TYPE_HERO_FRAGMENT } row
            && levelOfHero(row.MappingId) is { } level
            && limits.TrueForAll(limit => limit[0] == Quality ? row.Color == limit[1]
                : limit[0] == HeroLevel && level >= limit[1]);
    }
}
