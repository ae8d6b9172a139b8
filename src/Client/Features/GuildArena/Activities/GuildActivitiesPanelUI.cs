using OrvEngine;

namespace OrvGame;

/// <summary>What a guild does together, which is the Banner War.</summary>
[GuildForm]
public sealed class GuildActivitiesPanelUI : UIBase
{
    public Button btnClose;
    public GuildActivityItem arenaItem;

    protected override void OnCreated() => currentUIType.lucenyType = UIFormLucenyType.Lucency;
}

/// <summary>Keeps the war's tile up to date, and opens the screen that fits the war's phase.</summary>
public sealed class GuildActivitiesPanelUIMediator : UIBaseMediator<GuildActivitiesPanelUI>
{
    // In milliseconds: so long after a deadline the server has had time to push the next state.
    const long Grace = 3000;

    static GuildArenaProxy War => GuildArenaProxy.Instance;

    static long Now => PlayerProxy.Instance.GetTimeStamp();

    GuildActivityItem Tile => View.arenaItem;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseToPrevious);
        Tile.btn.OnClickWithSound(ActivityOpenClick);
        Tile.tipsBtn.OnClickWithSound(() => CommonTips.Explain(Tile.tipsBtn, "ui_guild_arena_enter_tip", below: true));
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, () =>
        {
            if (Tile.TimeEndAt != 0 && Now >= Tile.TimeEndAt + Grace) Ask();
        });
    }

    public override void OnOpendFromStackTop() => Ask();

    protected override void OnOpened()
    {
        Tile.ShowLoading();
        Ask();
    }

    protected override void Refresh()
    {
        if (!Tile.IsLoading && War.ActivityInfo is { } info) Tile.UpdateArenaState(info);
    }

    protected override void Ask() => War.C2S_GuildArenaInfo(Tile.UpdateArenaState);

    static void ActivityOpenClick()
    {
        if (War.ActivityInfo is not { } info || GuildProxy.Instance.playerGuildBase is not { } guild) return;
        var (door, refusal) = WarPhase.DoorOf(info, Now, guild.MemberNum >= GuildArenaRules.LeastMembers);
        if (refusal != null) Toast(refusal);
        else if (door == WarDoor.Enrolment) GuildForms.Show<GuildArenaEnrollTips>();
        else if (door == WarDoor.Muster) War.C2S_GuildArenaMatchGuildList(GuildForms.Show<GuildArenaMatchPanel>);
        else War.C2S_GuildArenaGroupRank(GuildForms.Show<GuildArenaPage>);
    }
}
