using Logic;

namespace OrvGame;

/// <summary>What the guilds are ranked by.</summary>
public enum GuildLeaderboardType { Power, Level, Arena }

/// <summary>The three rankings of the guilds, as far as they have been fetched since their panel was opened.</summary>
[RegisteredProxy(39)]
public sealed class GuildLeaderboardProxy : Proxy<GuildLeaderboardProxy>
{
    readonly Dictionary<GuildLeaderboardType, Ranking> mRankings =
        Enum.GetValues<GuildLeaderboardType>().ToDictionary(type => type, _ => new Ranking());

    public override string ProxyName => "guildLeaderboardProxy";

    public GuildRankData? SelfLeaderboardArena => GetSelf(GuildLeaderboardType.Arena);

    public bool NeedRequestArenaLeaderboard => !IsFetched(GuildLeaderboardType.Arena);

    /// <summary>It may be empty all the same.</summary>
    public bool IsFetched(GuildLeaderboardType type) => mRankings[type].IsFetched;

    public IReadOnlyList<GuildRankData> GetRankList(GuildLeaderboardType type) => mRankings[type].Rows;

    public int GetRankCount(GuildLeaderboardType type) => GetRankList(type).Count;

    public GuildRankData? GetRankDataByIndex(GuildLeaderboardType type, int index) => GetRankList(type).ElementAtOrDefault(index);

    /// <summary>The player's guild; none while it has no place.</summary>
    public GuildRankData? GetSelf(GuildLeaderboardType type) => mRankings[type].Self;

    /// <summary>When the server made the ranking; 0 if it has not said.</summary>
    public long GetRefreshTime(GuildLeaderboardType type) => mRankings[type].MadeAt;

    /// <summary>Places count from 1. The first page replaces what is held, and the next one adds to it.</summary>
    public void RequestRankList(GuildLeaderboardType type, int start, int count, Action? callback,
        Action<ErrorCode>? onFail = null)
    {
        var ranking = mRankings[type];
        var rows = ranking.Rows;
        if (type == GuildLeaderboardType.Power)
            GuildRequest.Send<S2C_GuildRankCombatEFT>(new C2S_GuildRankCombatEFT { Start = start, Count = count },
                "guild_rank_combat_eft", page => Take(page.RankList, page.Self, page.RefreshTime), Sending.Uncovered, onFail);
        else if (type == GuildLeaderboardType.Level)
            GuildRequest.Send<S2C_GuildRankLevelExp>(new C2S_GuildRankLevelExp { Start = start, Count = count },
                "guild_rank_level_exp", page => Take(page.RankList, page.Self, page.RefreshTime), Sending.Uncovered, onFail);
        else
            GuildRequest.Send<S2C_GuildRankArenaPoint>(new C2S_GuildRankArenaPoint { Start = start, Count = count },
                "guild_rank_arena_point", page => Take(page.RankList, page.Self, madeAt: 0), Sending.Uncovered, onFail);

        void Take(IEnumerable<GuildRankData> page, GuildRankData? self, long madeAt)
        {
            // It was asked for before the lists were dropped.
            if (rows != ranking.Rows) return;
            if (start == 1)
            {
                rows.Clear();
                ranking.Self = self;
            }
            if (start > (rows.LastOrDefault()?.Rank ?? 0)) rows.AddRange(page);
            (ranking.MadeAt, ranking.IsFetched) = (madeAt, true);
            callback?.Invoke();
        }
    }

    /// <summary>Calls back when the next page has come or failed.</summary>
    public void LoadMoreData(GuildLeaderboardType type, int count, Action callback)
    {
        if (GetRankList(type) is [.., var last]) RequestRankList(type, last.Rank + 1, count, callback, _ => callback());
        else callback();
    }

    /// <summary>Drops the lists, or all but one; the own entries and the times stay.</summary>
    public void Clear(GuildLeaderboardType? but = null)
    {
        foreach (var (type, ranking) in mRankings)
            if (type != but) (ranking.Rows, ranking.IsFetched) = ([], false);
    }

    sealed class Ranking
    {
        public List<GuildRankData> Rows = [];
        public GuildRankData? Self;
        public long MadeAt;
        public bool IsFetched;
    }
}
