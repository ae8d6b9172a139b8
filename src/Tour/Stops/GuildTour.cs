/*
 * Shows the guild pages from three standings, which the setup of a stop decides: without a guild
 * in Find, as leader through Server.Game.Lead, and as member through Server.Game.Join. The stops
 * then press and type as a player would. Requests and messages from other characters come in over
 * time, so Await holds a stop until the guild proxy has the expected number before the page or the
 * battle is opened.
 */
namespace OrvTour;

/// <summary>A guild from outside, as its leader, and as a member.</summary>
sealed class GuildTour : Tour
{
    static GuildProxy Guild => GuildProxy.Instance;

    public void Find()
    {
        // The player gets prisms but no guild, which is why the guild house leads to the list of
        // guilds here and to the guild's own page in the other stops.
        AtHome(PreparedGuild.Stages, (Prisms, 800));
        this.OpenGuildHouse();
        See<GuildListUI>();
        Search("long");
        See<GuildMenuUI>("Full");
        Search("er");
        See<GuildListUI>("Nothing");
        Press("btnChooseCreate");
        See<GuildCreateUI>("Blank");
        TypeInto("guildNameInputFiled", "Rowanguard");
        TypeInto("guildCodeInputFiled", "ROW");
        TypeInto("manifastoInputFiled", "Back to the lake, and nobody left behind. Bring a dry pair of boots and a good song.");
        Press("showListBtn");
        See<GuildCreateUI>();
        Press("chooseBtn");
        Press("createGuildBtn");
        See<GuildPageUI>("Founded");
        Press("btnSetting");
        Press("btnVerify");
        See<GuildVerifyUI>("NoRequests", after: 3);
        // Waits for the requests one at a time, and each wait has its own 25 seconds, 100 for the
        // four together. The test is for equality, so a count that jumped from 1 to 3 would not
        // satisfy the wait for 2.
        for (var count = 1; count <= 4; count++)
            this.Await(TimeSpan.FromSeconds(25), () => Guild.GetGuildVerifyListCount() == count);
        See<GuildVerifyUI>();
    }

    public void Lead()
    {
        // The 19 characters give the member list enough rows to unfold and to drag through further
        // down.
        AtHome(PreparedGuild.Stages, player => Server.Game.Lead(player, characters: 19));
        this.OpenGuildHouse();
        Press("btnManifesto");
        See<GuildPageUI>("Editing");
        Tap(640, 500);
        Press("btnSetting");
        See<GuildSettingUI>();
        Press("btnEditor");
        See<GuildEditorUI>();
        Press("btnConfirm");
        Press("btnClose");
        Press("btnMember");
        See<GuildUsersUI>("Folded");
        Press("selectBtn", skip: 2);
        Press("editorBtn", skip: 2);
        See<GuildUsersUI>("Editor");
        Press("adjustBtn");
        See<GuildUsersUI>("Jobs");
        Press("manageBtn");
        Press("selectBtn");
        Drag("memberScroll", 0, 900);
        See<GuildUsersUI>("Scrolled");
        Press("tipsBtn");
        See<GuildJobPermissionUI>();
    }

    public void Serve()
    {
        AtHome(PreparedGuild.Stages, player => Server.Game.Join(player));
        Command("guild_exp", 6000);
        // The list may still be null; the comparison is then false and the wait goes on. System
        // lines are left out of the count, so that only three messages written by members end it.
        this.Await(PreparedGuild.DaysEvents, () => Guild.guildMessageList?.Count(line => !line.isSystem) == 3);
        this.OpenGuildHouse();
        See<GuildPageUI>();
        Press("btnTips");
        See<GuildLevelTips>();
        Press("btnClose");
        Press("btnMember");
        See<GuildUsersUI>();
        Press("closeBtn");
        Press("btnSetting");
        See<GuildSettingUI>("Member");
        Press("btnLog");
        See<GuildRecordUI>();
        Key("Escape");
        Key("Escape");
        Press("messagePanelBtn");
        TypeInto("inputField", "Well met! I bring thirty spears, two heroes and a cook who does not sing.");
        See<GuildMessageUI>();
        // Has to stay the last step, because the pages above need the membership that this command
        // ends.
        Command("guild_kick");
        See<ConfirmationUI>("Removed");
    }

    public void Fight()
    {
        AtHome(PreparedGuild.Stages, player => Server.Game.Join(player));
        Play(10); // the guild is asked last of all features
        // Unlike in Serve, system lines count here too, so three lines of either kind are enough.
        // The battle is entered afterwards, with the messages already there to display.
        this.Await(TimeSpan.FromSeconds(10), () => Guild.guildMessageList?.Count == 3);
        EnterBattle();
        // Presses this button without checking which of the two fight buttons is active, so it
        // relies on the number of stages that the player was given.
        Press("fightBtnInOneByOneMode");
        See<GuildMiniMessage>();
        Press("messageDisplayBtn");
        See<GuildMiniMessage>("Folded");
    }

    void Search(string more) => TypeInto("searchInputFiled", more);
}
