/*
 * Answers three guild ranking requests by building a row for each guild, sorting the rows and
 * cutting out the page that was asked for. Entries makes the rows, the handler or WarRanking sorts
 * them, and Page numbers them and picks the row of the player's own guild. Nothing is kept between
 * requests. GuildArenaHandlers also reads WarRanking, to find a guild's place at the end of a
 * season.
 */
using Logic;

namespace OrvServer;

/// <summary>Ranks the guilds by power, by level and by the points of their war, anew for each question.</summary>
class GuildRankHandlers : GuildFeature
{
    [Handles("logic-guild_rank_combat_eft", Function = Function)]
    S2C_GuildRankCombatEFT ByPower(Player player, C2S_GuildRankCombatEFT request)
    {
        var ranking = Entries(player).OrderByDescending(row => row.TotalCombatEFT);
        var (page, own) = Page(player, ranking, request.Start, request.Count);
        return new() { RankList = { page }, Self = own, RefreshTime = Now };
    }

    [Handles("logic-guild_rank_level_exp", Function = Function)]
    S2C_GuildRankLevelExp ByLevel(Player player, C2S_GuildRankLevelExp request)
    {
        // The tuple compares level first, then experience, then power, so a guild of level 5 with
        // no experience stands above one of level 4 with 900.
        var ranking = Entries(player).OrderByDescending(row => (row.Level, row.CurrentExp, row.TotalCombatEFT));
        var (page, own) = Page(player, ranking, request.Start, request.Count);
        return new() { RankList = { page }, Self = own, RefreshTime = Now };
    }

    [Handles("logic-guild_rank_arena_point", Function = Function)]
    S2C_GuildRankArenaPoint ByWar(Player player, C2S_GuildRankArenaPoint request)
    {
        var (page, own) = Page(player, WarRanking(player), request.Start, request.Count);
        return new() { RankList = { page }, Self = own };
    }

    /// <summary>The best first; a guild without points has no place.</summary>
    public IEnumerable<GuildRankData> WarRanking(Player player) =>
        Entries(player).Where(row => row.RankArenaPoint > 0).OrderByDescending(row => row.RankArenaPoint);

    // Places count from 1 and are never shared. No two guilds have one code.
    static (IEnumerable<GuildRankData> Page, GuildRankData? Own) Page(Player player, IEnumerable<GuildRankData> ranking,
        int start, int count)
    {
        if (start < 1) throw new Refusal("A ranking begins at 1");
        var rows = ranking.ToList();
        // Numbered before the cut, because the own row needs its place even when it lies outside
        // the page. With start 11 and count 10 the page holds places 11 to 20. The own row is null
        // if the guild is not in the ranking, as in the war ranking while it has no points.
        foreach (var (index, row) in rows.Index()) row.Rank = index + 1;
        return (rows.Skip(start - 1).Take(count), rows.Find(row => row.Code == player.Guild?.Code));
    }

    IEnumerable<GuildRankData> Entries(Player player)
    {
        // ToDictionary throws on a repeated key, so no two features may report points for the same
        // guild. A guild that none reports gets 0 below, which WarRanking leaves out.
        var points = GuildFeatures.SelectMany(feature => feature.WarPoints(player)).ToDictionary();
        return from guild in GuildsOf(player).All
               let card = BaseOf(player, guild)
               select new GuildRankData
               {
                   Name = card.Name, Code = card.Code, President = card.President, TotalCombatEFT = card.TotalCombatEFT,
                   Level = guild.Level, CurrentExp = guild.Exp, RankArenaPoint = points.GetValueOrDefault(guild.Id),
               };
    }
}
