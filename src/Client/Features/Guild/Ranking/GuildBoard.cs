using OrvEngine;

namespace OrvGame;

/// <summary>A tab of the guilds' rankings: a podium if it has one, the list of the others, and the player's guild.</summary>
public abstract class GuildBoard : UIBase
{
    public PagedList loopListView;
    public GuildRankRow leaderboardSelf;
    public Text refreshTimeTxt;

    public GuildPodiumStep[] Steps => [.. Object.GetAllInChildren<GuildPodiumStep>().OrderBy(step => step.Object.Name)];
}

/// <summary>Fetches a ranking when its tab first shows, and more of it when the list is pulled.</summary>
public abstract class GuildBoardMediator<TBoard>(GuildLeaderboardType type) : UIBaseMediator<TBoard> where TBoard : GuildBoard
{
    protected static GuildLeaderboardProxy Rankings => GuildLeaderboardProxy.Instance;

    protected int Count => Rankings.GetRankCount(type);

    protected override void OnOpened()
    {
        if (Rankings.IsFetched(type)) return;
        View.loopListView.Wait();
        View.leaderboardSelf.Object.Active = View.refreshTimeTxt.Object.Active = false;
        foreach (var step in View.Steps) step.Object.Active = false;
        Ask();
    }

    protected override void Refresh()
    {
        if (!Rankings.IsFetched(type)) return;
        var steps = View.Steps;
        foreach (var (index, step) in steps.Index())
        {
            step.Object.Active = index < Count || type == GuildLeaderboardType.Arena && Count > 0;
            step.Show(Rankings.GetRankDataByIndex(type, index), index + 1, type);
        }
        View.loopListView.Show<GuildRankRow>(() => Math.Max(0, Count - steps.Length),
            (row, index) => row.SetData(Rankings.GetRankDataByIndex(type, index + steps.Length)!, type),
            ended => Rankings.LoadMoreData(type, GuildProxy.PageSize, ended), fromTop: IsOpening);
        View.loopListView.empty.Active = Count == 0;
        View.leaderboardSelf.Object.Active = Count > 0 || type != GuildLeaderboardType.Arena;
        View.leaderboardSelf.SetData(Rankings.GetSelf(type) ?? GuildRankRow.Unranked(), type);

        var madeAt = Rankings.GetRefreshTime(type);
        View.refreshTimeTxt.Object.Active = madeAt != 0;
        View.refreshTimeTxt.Value =
            $"{I18N.T("ui_guild_rankinglist_refresh_time")}{TimeUtils.Write(madeAt, "yyyy/MM/dd HH:mm:ss")} UTC";
    }

    // As many as are held, so that a reader keeps his place.
    protected override void Ask() =>
        Rankings.RequestRankList(type, start: 1, Math.Max(Count, GuildProxy.PageSize), callback: null);
}
