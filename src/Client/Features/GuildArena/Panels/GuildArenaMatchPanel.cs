/*
 * Shows the drawn guilds with a countdown to the fights. The guild list is asked for in the
 * background, and Refresh shows the loading hint until it is filled. When the war starts running,
 * the group's points are fetched first and HandOver then replaces this panel with the war's page.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The guilds that were drawn into the group, until the fights begin.</summary>
[GuildForm]
public sealed class GuildArenaMatchPanel : UIPopup
{
    public Button btnClose, btnConfirm;
    public Countdown countdownTxt;
    public Text guildNumTxt, memberNumTxt;
    public ListPoolComponent contentTrans;
    public SceneObject loadingTipsObj;
}

/// <summary>Counts down, and hands over to the war's page.</summary>
public sealed class GuildArenaMatchPanelMediator : UIBaseMediator<GuildArenaMatchPanel>
{
    static GuildArenaProxy War => GuildArenaProxy.Instance;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnConfirm.OnClickWithSound(View.CloseUI);
        On(ApplicationFacade.GUILD_ARENA_STATUS_CHANGED, () =>
        {
            // Waiting for the reply means the page finds GuildDataList filled for its podium.
            if (War.IsRunning) War.C2S_GuildArenaGroupRank(HandOver);
        });
    }

    protected override void Refresh()
    {
        var guilds = War.GuildMatchList;
        View.loadingTipsObj.Active = guilds.Count == 0;
        View.contentTrans.Fill(guilds, (GuildArenaGuildItem row, GuildArenaMatchGuildData guild) =>
            row.Init(guild.Base, guild.ColorID, guild.EnrollMemberNum));
        View.guildNumTxt.Value = I18N.T("ui_guild_arena_group_guildnum", "num", guilds.Count);
        View.memberNumTxt.Value = I18N.T("ui_guild_arena_group_num", "num", guilds.Sum(guild => guild.EnrollMemberNum));
        // The countdown aims a grace beyond the end of matching; if the war starts running sooner,
        // HandOver closes the panel instead.
        var start = (War.ActivityInfo?.MatchEndAt ?? 0) + SeasonAsker.Grace;
        View.countdownTxt.Run(start, left => WarPhase.Write(WarPhase.Mustering, left), View.CloseUI);
    }

    protected override void Ask() => War.C2S_GuildArenaMatchGuildList(how: Sending.Background);

    void HandOver()
    {
        // The panel may have been closed while the points were on their way; the page opens in
        // either case.
        if (View.IsActive()) View.CloseUI();
        GuildForms.Show<GuildArenaPage>();
    }
}
