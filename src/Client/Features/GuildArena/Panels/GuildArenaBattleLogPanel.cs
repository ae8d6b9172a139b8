using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>The player's fights of this war, as attacker and as defender.</summary>
[GuildForm]
public sealed class GuildArenaBattleLogPanel : UIPopup
{
    public Button btnClose;
    public PagedList listView;
}

/// <summary>Lists the logs that were fetched for it.</summary>
public sealed class GuildArenaBattleLogPanelMediator : UIBaseMediator<GuildArenaBattleLogPanel>
{
    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        On(ApplicationFacade.GUILD_ARENA_STATUS_CHANGED, View.CloseUI);
    }

    protected override void OnOpened()
    {
        var logs = GuildArenaProxy.Instance.ChallengeLogs;
        NameFold.Of(View).Open = true;
        View.listView.Show<GuildArenaBattleLogListItem>(() => logs.Count, (row, index) => row.Init(logs[index]));
    }
}
