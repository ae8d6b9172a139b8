using System.Globalization;
using OrvTable;

namespace OrvGame;

/// <summary>What the tables say of the Banner War, to client and server alike. Places count from 1.</summary>
public static class GuildArenaRules
{
    /// <summary>So many members a guild needs to take part.</summary>
    public static int LeastMembers =>
        int.Parse(TableManager.GetGuildArenaBaseByID("group_limit_guild_member_count")!.Param, CultureInfo.InvariantCulture);

    /// <summary>The points that a fighter's place brings to the guild.</summary>
    public static int GetArenaScoreByRank(int rank) =>
        RowOf(TableManager.GetGuildArenaScore().Values, row => row.Rank, rank)?.Score ?? 0;

    public static Tab_GuildArenaReward? GetRewardDataByRank(int rank) =>
        RowOf(TableManager.GetGuildArenaReward().Values, row => row.RankRange, rank);

    public static Tab_GuildArenaRankReward? GetSeasonRewardDataByRank(int rank) =>
        RowOf(TableManager.GetGuildArenaRankReward().Values, row => row.RankRange, rank);

    // A row without a range ends its table.
    static TRow? RowOf<TRow>(IEnumerable<TRow> rows, Func<TRow, List<int>> rangeOf, int rank) =>
        rows.TakeWhile(row => rangeOf(row).Count > 0).FirstOrDefault(row => rangeOf(row).Covers(rank));
}
