using Logic;

namespace OrvGame;

/// <summary>The fighters of the player's guild, and what each brings it.</summary>
public sealed class GuildArenaRankMemberPanel : UIPopup
{
    public RankList listView;
}

/// <summary>Numbers the fighters among themselves; their places on the ladder stand below their names.</summary>
public sealed class GuildArenaRankMemberPanelMediator : UIBaseMediator<GuildArenaRankMemberPanel, List<GuildArenaMemberData>>
{
    protected override void Refresh()
    {
        var entries = Data.Select((fighter, index) =>
            fighter.ToEntry(I18N.T("ui_guild_arena_place", "num", fighter.Rank)) with { Place = index + 1 }).ToList();
        View.listView.Show(() => entries.Count, index => entries[index], fromTop: IsOpening);
        View.listView.ShowOwn(entries.Find(entry => PlayerCard.IsOwn(entry.Player)));
    }

    protected override void Ask() =>
        GuildArenaProxy.Instance.C2S_GuildArenaMemberRank(fighters => Data = fighters, Sending.Background);
}
