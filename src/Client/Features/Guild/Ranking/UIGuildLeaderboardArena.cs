using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>The guilds by the points of this season's war.</summary>
public sealed class UIGuildLeaderboardArena : GuildBoard
{
    public Button btnReward, btnTips;
    public SceneObject endTimeRoot;
    public Text txtEndTime;
}

/// <summary>Adds the season's end and its rewards to the ranking, which may be empty.</summary>
public sealed class UIGuildLeaderboardArenaMediator() : GuildBoardMediator<UIGuildLeaderboardArena>(GuildLeaderboardType.Arena)
{
    protected override bool IsFetched => !Rankings.NeedRequestArenaLeaderboard;

    public override void OnRegister()
    {
        View.btnReward.OnClickWithSound(() => GuildForms.Open(GuildDoor.SeasonRewards));
        GuildForms.Explain(View.btnTips, "ui_guild_rankpvp_tip", below: true);
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, UpdateEndTime);
        On(ApplicationFacade.REFRESH_GUILD_ARENA_ACTIVITY_DATA, UpdateEndTime);
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        UpdateEndTime();
    }

    protected override void Flush()
    {
        base.Flush();
        UpdateEndTime();
    }

    // The season's last fights end as long before it as each round's do before the round.
    void UpdateEndTime()
    {
        var war = Count > 0 ? Rankings.ArenaInfo : null;
        View.endTimeRoot.Active = war != null;
        if (war == null) return;
        var left = war.SeasonEndAt + war.FightEndAt - war.CloseAt - PlayerProxy.Instance.GetTimeStamp();
        View.txtEndTime.Value = left < 1 ? I18N.T("ui_guild_arena_settlement") : StringHelper.FormatRemainingTime(left / 1000);
    }
}
