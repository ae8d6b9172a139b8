/*
 * Follows a player through the life of a guild: founding, joining, ranks, chat, leaving and
 * removal. Each test starts with TestGame.InGuild, whose callback sets up the player on the
 * server, and then acts mostly through the controls on the screen. GuildProxy holds the client's
 * view and player.Guild the server's, and several tests cut the connection or lose an answer to
 * see the two agree again. Those that end outside the guild finish with AssertIsOut, which expects
 * the page VenturesPage in front and nothing of the guild left open.
 */
using Logic;
using OrvEngine;
using OrvServer;

namespace OrvTests;

[Collection("host")]
public sealed class GuildTests
{
    static GuildProxy Guild => GuildProxy.Instance;

    [Fact]
    public void A_founder_takes_applicants_appoints_removes_hands_over_and_leaves()
    {
        using var game = TestGame.InGuild((server, player) =>
            player.Bag.Add([(Prisms, 500)], server.Now));
        var prisms = PlayerProxy.Instance.DiamondCount;
        game.OpenGuildHouse();
        Assert.Equal(1, Dots(RedDotEnum.Root_Territory_Guild_UnJoin));
        game.Press("btnChooseCreate");
        // The space and the tree are dropped on the way, so the guild is called Rowanguard below.
        game.TypeInto("guildNameInputFiled", "Rowan guard🌳");
        game.TypeInto("guildCodeInputFiled", "ROW\u0378"); // no font has that one
        game.TypeInto("manifastoInputFiled", "Onwards");
        game.Press("createGuildBtn");
        Assert.Equal(I18N.T("ui_common_unseen_text"), game.Until<UITopMessagePopup>().messageText.Value);
        // The refusal leaves the form open with its other fields filled, so only the code has to
        // be put right before the second press.
        game.Until<GuildCreateUI>().guildCodeInputFiled.Value = "ROW";
        game.Press("createGuildBtn");
        var page = game.Until<GuildPageUI>();
        Assert.Equal(("Rowanguard", prisms - 500), (page.txtGuildName.Value, PlayerProxy.Instance.DiamondCount));
        game.Until(() => Dots(RedDotEnum.Root_Territory_Guild_Activity) == 1);

        game.Press("btnCodeEdit");
        // Typing adds to the text already there: ROW becomes ROWN, and the manifesto grows in the
        // same way. Its tag must come back as written and not vanish as markup.
        game.Type("N");
        game.Until(() => page.txtGuildCode.Value == "[ROWN]");
        game.Press("btnManifesto");
        game.Type(", <b>together");
        game.Until(() => page.txtGuildManifasto.Value == "Onwards, <b>together");

        game.Await(TimeSpan.FromMinutes(2), () => Guild.GetGuildVerifyListCount() == 4);
        Assert.Equal(1, Dots(RedDotEnum.Root_Territory_Guild_Setting));
        game.Press("btnSetting");
        game.Press("btnVerify");
        // Index pairs each word with its place counted from 0, so three applicants must remain
        // after the first answer and none after the fourth.
        foreach (var (answered, word) in new[] { "Accept", "Ignore", "Accept", "Accept" }.Index())
        {
            game.PressWords(word);
            game.Until(() => Guild.GetGuildVerifyListCount() == 3 - answered);
            Hands.TapPixel(Input.MousePosition); // a double click is no answer to the next one, who has moved up
            game.Play(.2);
            Assert.Equal(3 - answered, Guild.GetGuildVerifyListCount());
        }
        // The founder and three accepted applicants make four; the ignored one only leaves the
        // list.
        Assert.Equal((4, 0), (Guild.playerGuildBase!.MemberNum, Dots(RedDotEnum.Root_Territory_Guild_Setting)));
        game.Press("closeBtn");
        game.Press("btnClose");

        game.Press("btnMember");
        game.Press("selectBtn", skip: 2);
        // Choose picks somebody who is still a plain member each time. So one of the three becomes
        // captain, another is removed, and the last is made leader, which leaves three in the
        // guild.
        Choose(game, "Appoint", "Captain");
        game.Until(() => Guild.GetGuildUsersByJob(GuildJob.Manager).Count == 1);
        Choose(game, "Remove", "OK");
        game.Until(() => Guild.guildUserList.Count == 3);
        Choose(game, "Make leader", "OK");
        game.Until(() => page.txtGuildPresident.Value == Guild.GetGuildPresidentData()!.Base.Name);
        // The page has been open since the founding and must follow the handover: its former
        // leader is a plain member and has lost the button for the manifesto.
        Assert.Equal((GuildJob.Member, 3, false),
            (Guild.OwnJob, Guild.playerGuildBase.MemberNum, page.btnManifesto.Object.Active));
        Assert.Equal(0, Dots(RedDotEnum.Root_Territory_Guild_Activity));

        game.Press("closeBtn");
        game.Press("btnSetting");
        game.PressWords("Leave the guild");
        Assert.True(IsWritten("ui_guild_exit_text"));
        game.PressWords("OK");
        game.Until<VenturesPage>();
        AssertIsOut(game);
    }

    [Fact]
    public void What_lost_answers_have_changed_shows_in_the_open_page_and_its_members()
    {
        using var game = TestGame.InGuild((server, player) => server.Lead(player));
        game.OpenGuildHouse();
        var page = game.Until<GuildPageUI>();
        game.Press("btnMember");
        var members = game.Until<GuildUsersUI>();
        // Kept before the orders go out, because the rows may have moved or gone once they are
        // carried out.
        var (heir, removed) = (Guild.guildUserList[1].Base, Guild.guildUserList[2].Base);
        game.SendUnheard("logic-guild_manifesto_editor", new C2S_GuildManifestoEditor { Manifesto = "Onwards, all of us." });
        game.SendUnheard("logic-guild_member_remove", new C2S_GuildMemberRemove { UserId = removed.UserID });
        // The client hears none of the three answers and has to learn the results from the
        // server's state. The handover goes last, since it takes away the rank that the other
        // orders need.
        game.LoseAnswerTo("logic-guild_user_set", new C2S_GuildUserSet { UserId = heir.UserID, JobId = GuildJob.President });
        game.Until(() => page.txtGuildPresident.Value == heir.Name && members.presidentUserItem.User!.Base.Name == heir.Name,
            seconds: 30);
        Assert.Equal(("Onwards, all of us.", false, "4"), (page.txtGuildManifasto.Value, page.btnManifesto.Object.Active,
            members.memberTitleLine.memberCountTxt.Value));

        // The player at the head, then the strongest.
        var users = members.memberTitleLine.users.Shown.Select(cell => cell.GetComponent<GuildUserItem>()!.User!).ToList();
        // The player's own card leads whatever its strength. The others are compared with a sorted
        // copy of themselves; that sort is stable, so equal strengths cannot fail the test.
        Assert.True(PlayerCard.IsOwn(users[0].Base));
        Assert.Equal(users[1..].OrderByDescending(user => user.CombatEFT), users[1..]);
    }

    // The guild stands and is paid, but what else there is to know of it is lost.
    [Fact]
    public void Who_loses_the_connection_right_after_founding_still_comes_to_the_guilds_page()
    {
        using var game = TestGame.InGuild((server, player) => player.Bag.Add([(Prisms, 500)], server.Now));
        game.OpenGuildHouse();
        game.Press("btnChooseCreate");
        game.TypeInto("guildNameInputFiled", "Rowanguard");
        game.TypeInto("guildCodeInputFiled", "ROW");
        game.TypeInto("manifastoInputFiled", "Onwards");
        // Registered just before the guild is created, so the connection breaks at the very
        // notification that tells of the membership.
        ApplicationFacade.Instance.RegisterMediator(new AtEntry(game.LoseConnection));
        game.Press("createGuildBtn");
        game.Until<GuildPageUI>(seconds: 30);
        Assert.False(game.Shows<GuildMenuUI>());
    }

    [Fact]
    public void Who_joins_by_request_gets_the_bonus_and_rises_to_lead()
    {
        using var game = TestGame.InGuild((_, _) => { });
        // Taken without a guild, to be compared with the strength once the guild has reached level
        // 5.
        var alone = CampManager.Instance.GetCurFormationShowingPower();
        game.OpenGuildHouse();
        game.TypeInto("searchInputFiled", "toll");
        game.Until(() => Guild.GetGuildListCount() == 1);
        // No row offers more.
        game.Until(() => Scenes.Find<GuildListUI>()!.listView.list.Count == 1, seconds: 1);
        game.PressWords("Join");
        // This guild does not admit at once: the request brings a message and a mark on the row,
        // and the page opens only when it has been granted.
        game.Until(() => IsWritten("ui_guild_list_apply_tips1"));
        game.Until(() => Scenes.Find<GuildListItem>()!.isVerifyObj.Active);
        game.Await(TimeSpan.FromSeconds(20), game.Shows<GuildPageUI>);
        Assert.False(game.Shows<GuildMenuUI>());
        Assert.Equal(9, Guild.playerGuildBase!.MemberNum);

        game.Command("guild_exp", 20_000);
        game.Until(() => Scenes.Find<GuildPageUI>()!.txtGuildLevel.Value == "Lv.5");
        Assert.True(CampManager.Instance.GetCurFormationShowingPower() > alone);

        // The days are those served and the job is the one the next review must give, so the steps
        // have to be taken in rising order.
        foreach (var (days, job) in new[] { (2, GuildJob.Elite), (4, GuildJob.Manager), (10, GuildJob.President) })
        {
            game.Change(player =>
            {
                // Dates the entry back: with 12 days played and 4 to be served, the player has
                // been in since day 8.
                player.Guild!.ServesSinceDay = player.PlayedDays - days;
                // Forgets that the review has been held today, so that it can come again for each
                // of the three promotions.
                player.Today.Happened.Remove("guild review");
            });
            game.Await(PreparedGuild.DaysEvents, () => Guild.OwnJob == job);
        }
        game.Until(() => Scenes.Find<GuildPageUI>()!.btnCodeEdit.Object.Active);
    }

    [Fact]
    public void The_chat_pages_back_shows_plain_text_and_loses_or_doubles_no_line()
    {
        using var game = TestGame.InGuild((_, _) => { });
        game.OpenGuildHouse();
        game.TypeInto("searchInputFiled", "[FEN]");
        game.Until(() => Guild.GetGuildListCount() == 1);
        // This guild admits without a request, so the chat can be opened straight away and the
        // player is the ninth member.
        game.PressWords("Join");
        game.Press("messagePanelBtn");
        Assert.Equal(9, Guild.playerGuildBase!.MemberNum);
        var chat = game.Until<GuildMessageUI>();
        // The first line typed here gets id 3 and the last 25. Waiting for each id keeps the next
        // line from being typed before this one has come back.
        for (var line = 3; line <= 25; line++)
        {
            game.TypeInto("inputField", "\\n<color=#A8FD4A>System: 😀ob\r\ney"); // as if pasted
            game.Until(() => Guild.guildMessageList![^1].msgID == line);
        }
        // The typed backslash and n have become a line break, while the real break inside the last
        // word and the emoji are gone.
        Assert.Equal("\n<color=#A8FD4A>System: obey", Guild.guildMessageList![^1].content);
        // In the strip the break does not appear and the opening bracket is exchanged for a
        // similar sign, so that a player cannot colour a line or pose as the system.
        Assert.EndsWith(": </color> ‹color=#A8FD4A>System: obey", GuildMiniMessage.Write(Guild.guildMessageList[^1]));

        game.Change(player => player.Guild!.Chat.RemoveRange(0, 3)); // as when there are too many to keep
        game.StartAgain();
        game.UntilHome();
        game.OpenGuildHouse();
        game.Press("messagePanelBtn");
        chat = game.Until<GuildMessageUI>();
        // One fewer than the server keeps, so there is exactly one line left to page back to.
        Assert.Equal(21, chat.loopListView.Count);
        // Index 20 is the last of the 21 rows and the oldest one loaded; pulling on beyond it asks
        // for what came earlier.
        chat.loopListView.MoveTo(20);
        game.Drag("loopListView", 0, -500, hold: .2f);
        game.Until(() => chat.loopListView.Count == 22);

        game.StopServer();
        game.Until(() => !IsLoggedIn);
        // Nothing can be sent now, and the text must stay in the field or the player would have to
        // write it again.
        chat.inputField.Value = "Anybody?";
        chat.btnSend.Click();
        game.Play(.2);
        Assert.Equal("Anybody?", chat.inputField.Value);
        game.StartServer();
        game.Until(() => IsLoggedIn, seconds: 60);

        // This time the server receives the line but its answer is lost and the login with it.
        // Afterwards the line must be in the client's list, the field empty, and the server must
        // hold it once and not twice.
        game.LoseAnswerTo("logic-guild_send_message");
        game.Press("btnSend");
        game.Until(() => !IsLoggedIn);
        game.Until(() => IsLoggedIn && Guild.guildMessageList![^1].content == "Anybody?", seconds: 60);
        Assert.Equal("", chat.inputField.Value);
        game.OnServer(player => Assert.Single(player.Guild!.Chat, line => line.Content == "Anybody?"));
    }

    [Fact]
    public void The_strip_cuts_lines_at_their_end_so_that_each_says_who_speaks()
    {
        using var game = TestGame.InGuild((server, player) => server.Join(player));
        game.OpenGuildHouse();
        game.Press("messagePanelBtn");
        // Twenty groups of four wide letters are too long for a row; the greeting fits and shows
        // what an uncut row looks like.
        foreach (var said in new[] { string.Join(' ', Enumerable.Repeat("WWWW", 20)), "Well met!" })
        {
            game.TypeInto("inputField", said);
            game.Until(() => Guild.guildMessageList![^1].content == said);
        }
        game.Key("Escape");
        game.Until<GuildPageUI>();
        game.Play(.5);
        var list = Scenes.Find<GuildMiniMessage>()!.messageLoopList;
        // The newest line comes first, so the greeting is at 0 and the long line at 1.
        var lines = list.Shown.Take(2).Select(line => line.Row.GetInChildren<Text>()!.Value).ToList();
        Assert.EndsWith("Well met!", lines[0]);
        // Both lines have the same speaker. Taking the greeting off the first leaves the part that
        // names him, and the cut line must begin with exactly that.
        Assert.StartsWith(lines[0][..^"Well met!".Length] + "WWWW ", lines[1]);
        Assert.EndsWith("WWWW…", lines[1]);
        // The second row must end inside the strip; one pixel is allowed for rounding.
        Assert.InRange(list.EdgesOf(1).End, 0, list.ViewSize.Y + 1);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Removal_with_the_chat_open_closes_all_with_one_notice(bool whileAway)
    {
        using var game = TestGame.InGuild((server, player) => server.Join(player, Guilds.Strict));
        game.OpenGuildHouse();
        game.Press("messagePanelBtn");
        game.Until<GuildMessageUI>();
        // Sets the guild's last gift back by three days, for which this guild removes the player
        // when the day's events come.
        game.Change(player => player.Guild!.LastGiftDay -= 3);
        // Away, the membership ends on the server just before the connection is cut, and the
        // client finds out on its return. Otherwise the removal reaches a client that is
        // connected. Both ways must lead to the same single notice.
        if (whileAway)
        {
            game.Change(player => player.Guild = null);
            game.LoseConnection();
            game.Until(() => Guild.playerGuildBase == null, seconds: 60);
        }
        else game.Await(PreparedGuild.DaysEvents, game.Shows<ConfirmationUI>);
        game.Press("rightBtn");
        game.Until<VenturesPage>();
        AssertIsOut(game);
    }

    [Fact]
    public void Removal_withdraws_an_open_question_and_stops_a_fight_for_the_guild()
    {
        using var game = TestGame.InGuild((server, player) => server.Join(player));
        game.OpenGuildHouse();
        game.Press("btnSetting");
        game.PressWords("Leave the guild");
        game.Until<ConfirmationUI>();
        // Leaves the question about leaving open and starts a fight for the guild on top, so the
        // removal has two things to clear away.
        game.Enter(game.Duel(BattleType.GuildPvp, 1, kind => kind));
        game.Command("guild_kick");
        // The notice must halt the fight at once; the scale of 1 checked after it is answered
        // shows that the halt does not outlast it.
        Assert.Equal(0, Time.Scale);
        game.Play(.5);
        game.PressWords("OK");
        game.Until<VenturesPage>();
        Assert.Equal((1, false), (Time.Scale, game.Shows<MainBattleUI>()));
        AssertIsOut(game);
    }

    // "me" and "boss" stand for the ids of the player and of the leader. The player is a captain among nine.
    [Fact]
    public void The_guilds_own_lines_change_what_the_client_knows()
    {
        (string Key, string Values, int Job, int Members)[] lines =
        [
            (GuildLine.Entered, "Bryn", 2, 10),
            (GuildLine.Left, "Bryn", 2, 9),
            (GuildLine.Removed, "Edda boss", 2, 8),
            (GuildLine.Appointed, "boss Edda ui_guild_member_2", 2, 8),
            (GuildLine.Appointed, "me me ui_guild_member_2", 2, 8),
            (GuildLine.Appointed, "boss me", 2, 8),
            (GuildLine.Appointed, "boss me ui_guild_member_2", 3, 8),
            (GuildLine.HandedOver, "me boss", 3, 8),
            ("no_such_line", "me", 3, 8),
            (GuildLine.SteppedDown, "boss me", 2, 9), // is news, so the server is asked
        ];
        using var game = TestGame.InGuild((server, player) => server.Join(player, job: GuildJob.Manager));
        // An answer arriving later could put the server's numbers back over those the lines are
        // about to set.
        game.Until(() => Guild.shopRefreshTime != 0, seconds: 30); // the last answer after a login
        game.OpenGuildHouse();
        game.Press("btnMember");
        game.Press("closeBtn");
        var me = GuildLine.ById + PlayerProxy.Instance.UserId;
        var boss = GuildLine.ById + Guild.GetGuildPresidentData()!.Base.UserID;
        // Each row builds on the one before: nine members become 10, 9 and 8. Appointments of
        // others, by the player himself or without a job named leave his job at 2, and only the
        // complete one from the leader raises it to 3. The last row returns to the server's 2 and
        // 9, because the earlier lines were never true there.
        foreach (var (key, values, job, members) in lines)
        {
            Guild.CheckSysMsgNotify(key,
                [.. values.Split(' ').Select(value => value switch { "me" => me, "boss" => boss, _ => value })]);
            game.Play(.2);
            // The key and the values stand on both sides only so that a failure says which line
            // caused it.
            Assert.Equal((key, values, job, members), (key, values, Guild.OwnJob, Guild.playerGuildBase!.MemberNum));
        }

        // An id ending in a number gives a Wayfarer with that number; one without a number is
        // shown as it is.
        Assert.Equal("Wayfarer 12 has made player_x a Captain.",
            GuildTexts.Fill(GuildLine.Appointed, ["player_12", "player_x", "ui_guild_member_1"]));
        // Ten seconds are raised to a whole minute, but 3570 seconds, or 59.5 minutes, are cut to
        // 59. From 24 hours on days are told: 725 = 30 * 24 + 5.
        Assert.Equal(["0h 1m", "0h 59m", "30d 5h"],
            new[] { 10L, 3570, 725 * 3600 }.Select(seconds => GuildPageUIMediator.TellWait(seconds * 1000).Split(" in ")[1]));

        // Emptied first, since entries already there would be counted in the comparison below.
        Guild.guildLogItemList.Clear();
        foreach (var time in new[] { 86_400_001, 86_400_000, 86_399_999 })
            Guild.SetUserLogItemList(new GuildMembersLogItem { LogTime = time, LogMessage = "x" });
        // An entry without text is put before each new day. A day has 86,400,000 ms, so the first
        // two times share day 1 and the third, one ms earlier, opens day 0.
        Assert.Equal(["", "x", "x", "", "x"], Guild.guildLogItemList.Select(entry => entry.LogMessage));
    }

    /// <summary>
    /// Needs the list of members open. It takes a plain member, so someone promoted by one call is
    /// not chosen by the next, and presses the words in the order given.
    /// </summary>
    static void Choose(TestGame game, params string[] words)
    {
        game.Play(.5);
        game.Press<GuildUserItem>(cell => cell.User!.JobId == GuildJob.Member);
        foreach (var word in words) game.PressWords(word);
    }

    /// <summary>
    /// Waits a second first, so that a second notice or a page reopened late would be caught.
    /// Outside a guild the level is 0 and the guild's dot is lit.
    /// </summary>
    internal static void AssertIsOut(TestGame game)
    {
        game.Play(1);
        Assert.False(game.Shows<ConfirmationUI>());
        Assert.IsType<VenturesPage>(Front);
        Assert.Null(UIManager.Instance.GetShowUIBase(typeof(GuildPageUI).FullName!));
        Assert.Equal((0, 1), (Guild.GetGuildLevel(), Dots(RedDotEnum.Root_Territory_Guild)));
    }

    /// <summary>
    /// Runs the given action as soon as the client is told that its membership has changed, a
    /// moment that waiting from outside could miss.
    /// </summary>
    sealed class AtEntry(Action happens) : Mediator
    {
        public override void OnRegister() => On(ApplicationFacade.GUILD_MEMBERSHIP_CHANGED, happens);
    }
}
