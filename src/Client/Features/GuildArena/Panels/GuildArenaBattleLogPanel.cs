/*
 * Shows the proxy's ChallengeLogs in the order they are held and closes when the war changes
 * state. The page loads the logs before opening it, and Ask fetches them again in the background.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The player's fights of this war, as attacker and as defender.</summary>
[GuildForm]
public sealed class GuildArenaBattleLogPanel : UIPopup
{
    public Button btnClose;
    public PagedList listView;
}

/// <summary>Lists the logs.</summary>
public sealed class GuildArenaBattleLogPanelMediator : UIBaseMediator<GuildArenaBattleLogPanel>
{
    static GuildArenaProxy War => GuildArenaProxy.Instance;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        On(ApplicationFacade.GUILD_ARENA_STATUS_CHANGED, View.CloseUI);
    }

    protected override void OnOpened() => NameFold.Of(View).Open = true;

    protected override void Refresh()
    {
        // A new reply replaces the proxy's list, so the local keeps count and rows on the same
        // one.
        var logs = War.ChallengeLogs;
        View.listView.Show<GuildArenaBattleLogListItem>(() => logs.Count, (row, index) => row.Init(logs[index]),
            fromTop: IsOpening);
    }

    protected override void Ask() => War.C2S_ChallegeLogs(Sending.Background);
}
