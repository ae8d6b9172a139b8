/*
 * Plays the guild rules through a ServerGame: each test sets up a player with InGuild, sends named
 * requests, and checks the answers, the refusal codes and the saved player. A refusal code of 0
 * means that the request was accepted. Do changes the player directly where a test needs a state
 * that play would reach slowly, and Wait lets game time pass so that applicants, chat and
 * promotions come about. The small helpers at the end wrap the requests that several tests share;
 * they act on the game passed to them, so the order of calls within a test matters.
 */
using Account;
using Logic;
using OrvServer;
using static Logic.GuildCreateResult;
using static Logic.GuildJoinResult;

namespace OrvTests;

public sealed class GuildRulesTests
{
    /// <summary>
    /// A smaller number is a higher job, so a test can write job &lt;= Manager for the two jobs
    /// that may deal with applicants.
    /// </summary>
    const int President = GuildJob.President, Manager = GuildJob.Manager, Elite = GuildJob.Elite, Member = GuildJob.Member;
    const int NoRight = (int)ErrorCode.GuildAppointNotAuthorized;

    /// <summary>
    /// Tests wait DaysEvents before they read what a day has brought to the guild.
    /// </summary>
    static readonly TimeSpan Day = TimeSpan.FromDays(1), DaysEvents = TimeSpan.FromMinutes(21);

    /// <summary>
    /// The columns are the player's job, the job rival 10 holds, the job to give, the refusal
    /// expected, and whether removal works. Giving and removing differ: a manager may remove an
    /// elite but not raise one to manager, and job 0 is an invalid request although the same member
    /// can be removed.
    /// </summary>
    [Theory]
    [InlineData(President, Manager, Member, 0, true)]
    [InlineData(President, Member, President, 0, true)]
    [InlineData(President, Member, 0, (int)ErrorCode.InvalidRequest, true)]
    [InlineData(Manager, Member, Elite, 0, true)]
    [InlineData(Manager, Elite, Manager, NoRight, true)]
    [InlineData(Manager, Member, President, NoRight, true)]
    [InlineData(Manager, Manager, Member, NoRight, false)]
    [InlineData(Manager, President, Member, NoRight, false)]
    [InlineData(Elite, Member, Elite, NoRight, false)]
    [InlineData(Member, Member, Elite, NoRight, false)]
    public void A_job_appoints_and_removes_only_below_itself(int own, int held, int given, int refusal, bool removes)
    {
        // Two equal games, because an appointment changes the jobs on which the right to remove
        // depends.
        using var appointing = WithJobs(own, held);
        using var removing = WithJobs(own, held);
        Assert.Equal(refusal, Appoint(appointing, 10, given));
        // Members[1] is rival 10 by the order WithJobs relies on. A refused appointment must leave
        // the old job in place.
        Assert.Equal(refusal == 0 ? given : held, appointing.Saved.Guild!.Members[1].Job);
        // Matters most when a president appoints another: the old leader has to step down in the
        // same request, or there would be two.
        Assert.Single(appointing.Saved.Guild!.Members, member => member.Job == President);

        var request = new C2S_GuildMemberRemove { UserId = IdOf(10) };
        Assert.Equal(removes, removing.Ask("logic-guild_member_remove", request, S2C_GuildMemberRemove.Parser).IsSuccess);
        Assert.Equal(removes ? 2 : 3, removing.Saved.Guild!.Members.Count);
    }

    [Theory]
    [InlineData(President)]
    [InlineData(Manager)]
    [InlineData(Elite)]
    public void Only_the_leader_edits_and_only_officers_see_requests(int job)
    {
        using var game = WithJobs(job, Member);
        // Rival 30 is put among the applicants directly, so that the list and the answer below
        // have somebody to deal with whatever the job.
        game.Do(player => player.Guild!.Applicants = [new(30, player.PlayedDays)]);
        var leads = job == President;
        Assert.Equal(leads, game.Refusal("logic-guild_info_editor", new C2S_GuildInfoEditor { RequireId = 1 }) == 0);
        Assert.Equal(leads, SetCode(game, "NEW"));
        Assert.Equal(leads, game.Ask("logic-guild_manifesto_editor", new C2S_GuildManifestoEditor { Manifesto = "Onwards" },
            S2C_GuildManifestoEditor.Parser).IsSuccess);
        // For an elite both sides must be false: the list does not show the applicant, and the
        // answer on the next line is refused.
        Assert.Equal(job <= Manager, Applicants(game).Count == 1);
        Assert.Equal(job <= Manager, Answer(game, IdOf(30)) == 0);
        // Leaving comes last because it takes the player out of the guild the other checks need.
        // The leader is the one who cannot go.
        Assert.Equal(!leads, game.Ask("logic-guild_exit", new C2S_GuildExit(), S2C_GuildExit.Parser).IsSuccess);
    }

    [Fact]
    public void The_manifesto_follows_the_players_language_until_the_leader_writes_another()
    {
        // Join makes the player a member without the lead, in a guild whose manifesto nobody has
        // written yet.
        using var game = ServerGame.InGuild((server, player) => server.Join(player));
        var english = Read("EN");
        Assert.NotEqual(english, Read("ES"));
        // A text that is set wins over the language, so both reads must now return it unchanged.
        game.Do(player => player.Guild!.Manifesto = "Onwards");
        Assert.Equal(("Onwards", "Onwards"), (Read("ES"), Read("EN")));

        string Read(string language)
        {
            // The language stays changed after the read, so each call sets its own before asking.
            game.Do(player => player.Language = language);
            return game.Ask("logic-guild_info", new C2S_GuildInfo(), S2C_GuildInfo.Parser).Base.Manifesto;
        }
    }

    [Fact]
    public void Places_are_limited_and_a_code_is_unique_and_changes_once_a_day()
    {
        using var game = ServerGame.InGuild((server, player) => server.Lead(player));
        // Rivals 10 and 20 fill the two manager places, 30 finds none left, and 11 is not in this
        // guild. The requests run one after another as the sequence is read, which is what makes
        // the third one fail.
        Assert.Equal([0, 0, (int)ErrorCode.GuildAppointAdminLimit, (int)ErrorCode.GuildAppointNotMember],
            new[] { 10, 20, 30, 11 }.Select(rival => Appoint(game, rival, Manager)));
        // The code "oak" is refused although it is in small letters, since OAK is taken. The two
        // refusals do not use up the day's change, so ASH still goes through, and only then is ELM
        // too early.
        Assert.Equal([false, false, true, false], new[] { "oak", "<b>", "ASH", "ELM" }.Select(code => SetCode(game, code)));
        game.Wait(Day);
        // The same code passes a day later, which shows that only the time stood against it.
        Assert.True(SetCode(game, "ELM"));
    }

    [Theory]
    [InlineData("Rowan", "ROW", 0, 500, GuildCreateSuccess)]
    [InlineData("Rowan", "ROW", 0, 499, GuildCreateConsumeError)]
    [InlineData("oakenSHIELDS", "ROW", 0, 500, GuildCreateNameError)]
    [InlineData("player_7", "ROW", 0, 500, GuildCreateNameError)]
    [InlineData("<b>Row", "ROW", 0, 500, GuildCreateNameError)]
    [InlineData("Row", "ROW", 0, 500, GuildCreateNameError)]
    [InlineData("Rowan", "OAK", 0, 500, GuildCreateCodeError)]
    [InlineData("Rowan", "R]W", 0, 500, GuildCreateCodeError)]
    [InlineData("Rowan", "ROW", 4, 500, GuildCreateOtherError)]
    public void A_guild_is_founded_once_and_paid_only_then(string name, string code, int limit, int prisms,
        GuildCreateResult result)
    {
        // The player has no guild and exactly the prisms of the row. The price is 500, so 499 is
        // one too few.
        using var game = ServerGame.InGuild((server, player) => player.Bag.Add([(Prisms, prisms)], server.Now));
        var request = new C2S_GuildCreate { Name = name, Code = code, Manifesto = "Onwards", Language = "EN", RequireId = limit };
        Assert.Equal(result, game.Ask("logic-guild_create", request, S2C_GuildCreate.Parser).Result);
        // The second try fails in every row: after a success the player has a guild and no prisms
        // left, and after a failure the same fault is still there.
        Assert.NotEqual(GuildCreateSuccess, game.Ask("logic-guild_create", request, S2C_GuildCreate.Parser).Result);
        // Success takes 500 of 500 and leaves 0. A refusal must leave the whole sum and no guild.
        Assert.Equal(result == GuildCreateSuccess ? (0, true) : (prisms, false),
            (game.Saved.Bag.Count(Prisms), game.Saved.Guild != null));
    }

    [Theory]
    [InlineData(4, GuildJoinSuccess)]
    [InlineData(12, GuildJoinWaitVerify)]
    [InlineData(1, GuildJoinInconformity)]
    [InlineData(21, GuildJoinMembersFull)]
    [InlineData(22, GuildJoinDissolved)]
    public void A_guild_answers_by_its_terms(int guild, GuildJoinResult result)
    {
        using var game = ServerGame.InGuild((_, _) => { });
        Assert.Equal(result, game.Ask("logic-guild_join", new C2S_GuildJoin { GuildId = guild }, S2C_GuildJoin.Parser).Result);
        // Waiting for approval is not yet membership, so guild 12 leaves the player without a
        // guild for now.
        Assert.Equal(result == GuildJoinSuccess, game.Saved.Guild != null);
        game.Wait(TimeSpan.FromDays(400));
        // By then guild 12 has let the player in. The guilds that refused outright must not have
        // taken the player later.
        Assert.Equal(result is GuildJoinSuccess or GuildJoinWaitVerify ? guild : null, game.Login().UserData.GuildBase?.GuildId);
    }

    [Fact]
    public void The_invented_guilds_share_the_characters_and_are_paged_and_filtered()
    {
        using var game = ServerGame.InGuild((_, _) => { });
        // End is inclusive, so start + 19 asks for twenty guilds.
        IList<GuildBase> Page(int start, bool hasRoom = false, bool fits = false) => game.Ask("logic-guild_list",
            new C2S_GuildList { Start = start, End = start + 19, IsNoFull = hasRoom, IsConform = fits },
            S2C_GuildList.Parser).Guilds;

        List<GuildBase> all = [.. Page(0), .. Page(20)];
        // Counting distinct codes proves at once that 21 guilds are listed over both pages and
        // that no two share a code.
        Assert.Equal((21, 180), (all.DistinctBy(guild => guild.Code).Count(), all.Sum(guild => guild.MemberNum)));
        Assert.All(all, guild => Assert.Equal(guild.Code, guild.President.GuildCode));
        Assert.All(all, guild => Assert.True(GuildRules.IsName(guild.Name) && GuildRules.IsCode(guild.Code)));
        Assert.All(all, guild => Assert.True(GuildRules.IsManifesto(guild.Manifesto)));
        // Guild 21 is full, as the join test shows, so at most twenty of the 21 remain and nothing
        // is left for a second page.
        Assert.Empty(Page(20, hasRoom: true));
        // Guilds whose terms the player meets include those that still want to approve, such as
        // 12. The numbers are sorted because the order of the page is not what is tested.
        Assert.Equal([4, 8, 12, 16, 20], Page(0, fits: true).Select(guild => guild.GuildId).Order());
    }

    [Fact]
    public void Applicants_come_quickly_at_first_and_go_elsewhere_after_two_days()
    {
        // With no characters the player leads alone, so whoever applies has come during the test.
        using var game = ServerGame.InGuild((server, player) => server.Lead(player, characters: 0));
        game.Wait(TimeSpan.FromMinutes(2));
        var first = Applicants(game);
        Assert.Equal(4, first.Count);
        // The first answer admits the applicant; the second finds the same one already a member
        // and gets its own code.
        Assert.Equal([0, (int)ErrorCode.GuildVerifyJoined], [Answer(game, first[0]), Answer(game, first[0])]);
        Assert.Equal(0, Answer(game, first[1], accepts: false));
        game.Wait(TimeSpan.FromHours(1));
        // Two of the four were answered, which leaves two, so a count of three means that another
        // came within the hour. The one turned away must not be back.
        Assert.Equal((3, false), (Applicants(game).Count, Applicants(game).Contains(first[1])));

        game.Wait(Day);
        game.Wait(Day);
        // The third applicant was left unanswered for over two days and has joined elsewhere,
        // which has a code of its own.
        Assert.Equal((int)ErrorCode.GuildVerifyJoinedOther, Answer(game, first[2]));
        Assert.Empty(Applicants(game));
    }

    [Fact]
    public void An_open_guild_fills_by_itself_and_from_its_ninth_member_loses_one_each_seventh_day()
    {
        using var game = ServerGame.InGuild((server, player) =>
        {
            server.Lead(player, characters: 0);
            // Without approval, applicants become members with no answer from the player.
            player.Guild!.NeedsApproval = false;
        });
        var members = new List<int>();
        for (var day = 1; day <= 7; day++)
        {
            game.Wait(DaysEvents);
            game.Wait(DaysEvents);
            members.Add(game.Saved.Guild!.Members.Count);
            // There is no wait after the seventh reading, so the loop below starts from that day.
            if (day < 7) game.Wait(Day);
        }
        // The counts include the player. Six come at first and then two a day; on the seventh day
        // two come and one leaves, so 17 becomes 18 and not 19.
        Assert.Equal([7, 9, 11, 13, 15, 17, 18], members);
        Assert.Single(game.Saved.Guild!.Log, entry => entry.LogMessage == GuildLine.Left);

        // Of the twenty who have no guild, all come but the one who left.
        for (var day = 8; day <= 13; day++)
        {
            game.Wait(Day);
            game.Wait(DaysEvents);
        }
        // Twenty less the one who left makes 19. The loop ends on day 13, before another seventh
        // day could take somebody.
        Assert.Equal(19, game.Saved.Guild!.Members.Count(member => !member.IsPlayer));
    }

    [Fact]
    public void Who_was_given_the_lead_never_leaves()
    {
        using var game = ServerGame.InGuild((server, player) => server.Lead(player, characters: 12));
        Assert.Equal(0, Appoint(game, 10, President));
        // Only who came after the player may go, and that is now the leader alone.
        game.Do(player => player.Guild!.Members.FindAll(member => member.Rival > 10).ForEach(member => member.JoinedAt = 0));
        for (var day = 1; day <= 7; day++)
        {
            game.Wait(DaysEvents);
            game.Wait(Day);
        }
        // After seven days, when a loss would fall due, rival 10 must still be there and still
        // lead.
        Assert.Single(game.Saved.Guild!.Members, member => member is { Rival: 10, Job: President });
    }

    /// <summary>
    /// Each character of jobs is one reading of the player's job number, with a dash for no guild.
    /// In a strict guild a player who gives nothing stays a member for three readings and is then
    /// out.
    /// </summary>
    [Theory]
    [InlineData(PreparedGuild.Open, false, "44332222221")]
    [InlineData(Guilds.Strict, true, "44332222221")]
    [InlineData(Guilds.Strict, false, "444--------")]
    public void A_member_rises_by_played_days_unless_a_strict_guild_sees_no_gifts(int guild, bool gives, string jobs)
    {
        using var game = ServerGame.InGuild((server, player) => server.Join(player, guild));
        var seen = "";
        // The expected string also sets the number of rounds. Rounds are three days apart, so the
        // eleventh reading, the only 1, falls thirty days after the first.
        foreach (var _ in jobs)
        {
            if (gives) game.Do(player => Give(game, player));
            game.Wait(DaysEvents);
            // Without a guild the interpolated text is empty, and PadLeft turns it into the dash.
            seen += $"{game.Saved.Guild?.Own.Job}".PadLeft(1, '-');
            // Counts today's lines that are not the system's. The pattern does not match once the
            // player has no guild, so the check is then skipped.
            if (game.Saved is { Guild.Chat: var chat, Today.BeganAt: var dawn })
                Assert.InRange(chat.Count(line => line.User.JobId != GuildJob.System && line.Time >= dawn), 1, 3);
            game.Wait(3 * Day);
        }
        Assert.Equal(jobs, seen);
    }

    [Fact]
    public void The_chat_takes_only_sound_lines_and_keeps_the_newest_sixty()
    {
        using var game = ServerGame.InGuild((server, player) => server.Lead(player, characters: 0));
        int Write(string text) => game.Refusal("logic-guild_send_message", new C2S_GuildSendMessage { Content = text });
        IEnumerable<long> Page(long from) => game.Ask("logic-guild_message_list",
            new C2S_GuildMessageList { MsgStartId = from, Count = 3 }, S2C_GuildMessageList.Parser)
            .Messages.Select(line => line.MessageId);

        // Empty, blank, broken over two lines, an emoji, and one character too long: each must be
        // refused.
        Assert.All(["", "  ", "two\nlines", "😀", new string('a', GuildRules.LongestLine + 1)],
            text => Assert.NotEqual(0, Write(text)));
        for (var i = 0; i < 68; i++) Assert.Equal(0, Write(GuildLine.Removed));
        // The text sent is one of the guild's own set lines, yet each kept line must carry the job
        // of the player who wrote it, not the system's.
        Assert.All(game.Saved.Guild!.Chat, line => Assert.Equal(President, line.User.JobId));
        // The 68 lines end at number 70, and sixty kept lines reach down to 11. A page runs
        // downwards from its number, itself included, and 0 means the newest; so from 12 only two
        // lines come, and from 10 none.
        Assert.Equal([70, 69, 68, 12, 11], [.. Page(0), .. Page(12), .. Page(10)]);
    }

    [Fact]
    public void No_name_passes_for_somebody_else_in_the_chat()
    {
        using var game = new ServerGame();
        string[] names = ["system", "9player_00001", game.Game.Roster.Names[7].ToUpperInvariant(), "Osric"];
        // Each SocialID is made from its own name, so the id is right and only the name can be the
        // cause of a refusal. The roster name is in capitals to show that case does not get it
        // through.
        Assert.Equal(["Osric"], names.Where(name => 0 == game.Refusal("account-social_bind", new C2S_SocialBind
        {
            Social = SocialName.Network1, SocialID = SocialHandlers.IdOf(SocialName.Network1, name), Name = name,
        })));
    }

    static string IdOf(int rival) => $"{Rival.FirstUserId + rival}";

    // The player, rival 10, and rival 20, who leads if neither of the two does.
    static ServerGame WithJobs(int own, int other) => ServerGame.InGuild((server, player) =>
    {
        server.Lead(player, characters: 2);
        // The jobs are overwritten after Lead, to leave one leader: own Manager and other Member
        // make rival 20 president, while own Manager and other President leave 20 a plain member.
        var members = player.Guild!.Members;
        (members[0].Job, members[1].Job, members[2].Job) =
            (own, other, own == President || other == President ? Member : President);
    });

    /// <summary>
    /// Calls the handler directly and not by a request. The player must be in a guild, since Own is
    /// read from it.
    /// </summary>
    static void Give(ServerGame game, Player player) =>
        game.Feature<GuildHandlers>().Contribute(player, player.Guild!.Own, exp: 20, stores: 20, contribution: 20);

    static int Appoint(ServerGame game, int rival, int job) =>
        game.Refusal("logic-guild_user_set", new C2S_GuildUserSet { UserId = IdOf(rival), JobId = job });

    static int Answer(ServerGame game, string userId, bool accepts = true) =>
        game.Refusal("logic-guild_verify_dispose", new C2S_GuildVerifyDispose { UserID = userId, IsPass = accepts });

    static bool SetCode(ServerGame game, string code) =>
        game.Ask("logic-guild_code_editor", new C2S_GuildCodeEditor { Code = code }, S2C_GuildCodeEditor.Parser).IsSuccess;

    static List<string> Applicants(ServerGame game) =>
        [.. game.Ask("logic-guild_verify_list", new C2S_GuildVerifyList(), S2C_GuildVerifyList.Parser)
            .Users.Select(user => user.Base.UserID)];
}
