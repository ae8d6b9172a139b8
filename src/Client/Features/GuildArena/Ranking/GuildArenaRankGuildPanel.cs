/*
 * Lists the guilds in the order of GuildDataList, which the rank menu loads before it shows this
 * tab. The place is the index plus one, so the first guild gets 1.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The guilds of the group by their points.</summary>
public sealed class GuildArenaRankGuildPanel : UIPopup
{
    public ListPoolComponent containerTrans;
}

/// <summary>Lists the group.</summary>
public sealed class GuildArenaRankGuildPanelMediator : UIBaseMediator<GuildArenaRankGuildPanel>
{
    protected override void Refresh() => View.containerTrans.Fill(GuildArenaProxy.Instance.GuildDataList.Index(),
        (GuildArenaGuildItem row, (int Index, GuildArenaGuildData Guild) at) =>
            row.Init(at.Guild.Base, at.Guild.ColorID, at.Guild.RankPoint, rank: at.Index + 1));
}
