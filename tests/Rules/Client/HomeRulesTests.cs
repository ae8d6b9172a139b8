/*
 * Checks rules of the home page one by one: idle income, milestones, chapters, task boxes, mails,
 * ages, announcements and their pictures. Most tests set the player's stage or feed server data
 * into a proxy and compare what it derives from that with the expected values. The current level
 * is the stage to be played next, so a stage counts as won only when the level has passed it. The
 * proxies are static instances, so every test gets a ClientStage of its own, which Dispose ends.
 */
using Logic;
using OrvEngine;
using OrvTable;

namespace OrvTests;

/// <summary>What the features of the home page decide by themselves.</summary>
[Collection("host")]
public sealed class HomeRulesTests : IDisposable
{
    readonly ClientStage mStage = new();

    static PlayerProxy Player => PlayerProxy.Instance;

    // Stage that is next, level of the chest, coins in an hour now and on the next stretch.
    [Theory]
    [InlineData(1, 1, 114, 156)]
    [InlineData(5, 1, 114, 156)]
    [InlineData(6, 2, 156, 206)]
    [InlineData(150, 30, 4580, 0)]
    [InlineData(151, null, 0, 0)]
    public void The_war_chest_earns_by_the_stage(int level, int? chestLevel, int coins, int nextCoins)
    {
        // The chest rises after five stages: 1 to 5 give level 1, 6 gives level 2, and the 156
        // promised at stage 5 is what stage 6 earns. Past the last stage there is no row, so the
        // level is null and the rates hold no coins.
        var (rates, row) = HomePageGoldCollect.GetItemsPerHour(level);
        Assert.Equal(chestLevel, row?.RewardLevel);
        Assert.Equal(coins, rates.GetValueOrDefault(Coins));
        Assert.Equal(nextCoins, HomePageGoldCollect.GetGoldAndDiamondPerHourNext(level).Rates
            .GetValueOrDefault(Coins));
    }

    /// <summary>
    /// With 3 left the first step applies, with 2 the second, with none the third; more than the
    /// usual number, as 9, falls back to the first.
    /// </summary>
    [Theory]
    [InlineData(3, 1)]
    [InlineData(2, 2)]
    [InlineData(0, 3)]
    [InlineData(9, 1)]
    public void The_next_fast_march_costs_by_how_many_are_left(int left, int step) =>
        Assert.Equal(step, BuyIdleRewardUIMediator.GetStep(left).Id);

    // Stage that is next, milestones that are claimed, the one that home shows, and whether something waits.
    [Theory]
    [InlineData(1, "", 1, false)]
    [InlineData(10, "", 1, false)]
    [InlineData(11, "", 1, true)]
    [InlineData(25, "1 2 4", 3, false)]
    [InlineData(25, "2", 1, true)]
    [InlineData(150, "1 2 3 4 5 6 7 8 9 10 11 12 13 14 15", 15, false)]
    public void Milestones_are_reached_in_turn(int level, string claimed, int target, bool waits)
    {
        Player.CurrentLevel.Value = level;
        var milestones = MasterChallengeProxy.Instance;
        // Before the server's list has been read there is no target, which is told by 0.
        Assert.Equal(0, milestones.GetFirstChallengeTargetId());
        var ids = claimed.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse);
        milestones.Read(new() { ClaimedIdList = { ids } });
        // The target is the lowest milestone not yet claimed, reached or not: with 1, 2 and 4
        // claimed it is 3, but at stage 25 nothing waits. Stage 10 is won only at level 11, where
        // the first one waits. When all are claimed, the last stays on show.
        Assert.Equal(target, milestones.GetFirstChallengeTargetId());
        Assert.Equal(waits, milestones.CheckMasterChallengeRedDotShow());
    }

    // A stage, whether all are won; the chapter it lies in, the one just won, the states of the chapters, the share in per cent.
    [Theory]
    [InlineData(1, false, 1, 10, "C.........", 0)]
    [InlineData(15, false, 1, 1, "C.........", 93)]
    [InlineData(16, false, 2, 1, "FC........", 0)]
    [InlineData(37, false, 3, 3, "FFC.......", 40)]
    [InlineData(150, false, 10, 10, "FFFFFFFFFC", 93)]
    [InlineData(150, true, 10, 10, "FFFFFFFFFF", 93)]
    [InlineData(151, false, 11, 10, "FFFFFFFFFF", -1)]
    public void Chapters_follow_the_stages(int level, bool allWon, int at, int justWon, string states, int share)
    {
        Assert.Equal((at, justWon), (MapChapters.At(level), MapChapters.JustWon(level)));
        var areas = TableManager.GetArea().Values;
        // The value of the state picks a letter: F for a chapter that is won, C for the one being
        // played, a dot for one still to come.
        Assert.Equal(states, string.Concat(areas.Select(area => "FC."[(int)MapChapters.StateOf(area, level, allWon)])));
        // A chapter has 15 stages. At level 37 the third has 36 - 30 = 6 behind it, which is 40
        // per cent; at 15 it is 14 of 15, cut to 93. A share of -1 skips the check, as level 151
        // lies in no chapter.
        if (share >= 0) Assert.Equal(share, (int)(MapChapters.Progress(areas.ElementAt(at - 1), level) * 100));
    }

    /// <summary>
    /// The second number is the stage from which the box opens, and the stage itself counts: 9 is
    /// too early, 10 is enough. An empty condition is always met.
    /// </summary>
    [Theory]
    [InlineData("", 1, true)]
    [InlineData("[[1,10]]", 9, false)]
    [InlineData("[[1,10]]", 10, true)]
    [InlineData("[[1,10],[2,1]]", 9, false)]
    public void Task_boxes_open_with_the_road(string condition, int stage, bool open)
    {
        Player.CurrentLevel.Value = stage;
        Assert.Equal(open, new Tab_TaskPoint { OpenCondition = condition }.IsReachedOpenCondition());
    }

    [Fact]
    public void Unread_mail_comes_first_then_the_newest()
    {
        var mails = EmailDataManager.Instance;
        mails.SetServerData(new() { Mails = { Of("A", 2, 100), Of("B", 0, 50), Of("C", 0, 80), Of("D", 1, 90) } });
        // State goes before age: D comes before A although A is newer, and only between B and C,
        // which are both unread, does the time decide.
        Assert.Equal("CBDA", string.Concat(mails.Sort().Select(mail => mail.Id)));

        // What was received and has run out at once goes; a mail that is named twice goes once.
        mails.AddEmail(new() { Mails = { Of("A", 0, 10) } });
        mails.ReceiveEmails(new() { MailID = { "B", "C" }, ExpireMailID = { "C" } });
        // Two mails are now called A. Deleting by that name removes one, and the unread one stays;
        // X belongs to no mail and is passed over.
        mails.DeleteEmails(new() { MailID = { "A", "X" } });
        Assert.Equal("A0 D1 B2", string.Join(' ', mails.Sort().Select(mail => $"{mail.Id}{mail.State}")));

        static Mail Of(string id, int state, long begin) => new() { Id = id, State = state, BeginTime = begin };
    }

    [Theory]
    [InlineData("player_42", "Wayfarer 42")]
    [InlineData("player_0", "player_0")]
    [InlineData("player_me", "player_me")]
    [InlineData("7", "7")]
    public void Players_in_mails_get_their_names(string parameter, string shown)
    {
        var mail = new Mail { Params = { "1", parameter } };
        // Read twice, because replacing the name must not spoil the mail for the next time it is
        // opened. The key num2 stands for the second parameter.
        for (var time = 0; time < 2; time++) Assert.Equal(shown, MailTexts.ParametersOf(mail)["num2"]);
    }

    /// <summary>
    /// Units are cut and not rounded: 2:59:59 is 2h and 59 seconds are 0m. A span of zero or below
    /// gives no text on either side, but an expiry of -1 means that the mail does not run out.
    /// </summary>
    [Theory]
    [InlineData("1.01:00:00", "1d ago", "1d left")]
    [InlineData("02:59:59", "2h ago", "2h left")]
    [InlineData("00:00:59", "0m ago", "0m left")]
    [InlineData("00:00:00", "", "")]
    [InlineData("-01:00:00", "", "")]
    public void Ages_are_told_in_their_largest_unit(string span, string ago, string left)
    {
        var milliseconds = (long)TimeSpan.Parse(span).TotalMilliseconds;
        Player.SetServerTime(1_900_000_000_000);
        Assert.Equal(ago, AgeTexts.GetBeginString(Player.GetTimeStamp() - milliseconds));
        Assert.Equal(left, AgeTexts.GetExpireString(Player.GetTimeStamp() + milliseconds));
        Assert.Equal("No expiry", AgeTexts.GetExpireString(-1));
    }

    [Fact]
    public void The_three_most_important_announcements_are_kept()
    {
        var all = new (int Priority, int Id)[] { (1, 10), (5, 11), (5, 12), (2, 13), (0, 14) }
            .Select(notice => new Announcement { ShowPriority = notice.Priority, Id = notice.Id });
        // Equal priorities are settled by the higher id, so 12 comes before 11; priorities 1 and 0
        // fall out.
        Assert.Equal([12, 11, 13], AnnouncementProxy.MostImportant(all).Select(notice => notice.Id));
    }

    [Fact]
    public void Pictures_are_fetched_once_and_kept_if_they_are_pictures()
    {
        const string Dot = "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==";
        using var web = new WebPages(path => path == "/picture" ? Convert.FromBase64String(Dot) : [1, 2, 3]);
        var came = new List<string>();
        var refused = false;
        // Both calls ask for one address before the first answer is there. They share one request,
        // and still each gets its callback.
        foreach (var name in new[] { "picture", "picture" }) AnnouncementPictures.Load(web.Address + name, Take);
        TextureLoadUtils.Instance.LoadTexture2D(web.Address + "words", "pictures", "words", Take, () => refused = true);
        // An address that is not on the web is not loaded, so Take must not hear of it.
        AnnouncementPictures.Load("file:///etc/hostname", Take);
        Assert.True(mStage.Until(() => came.Count == 2 && refused));
        AnnouncementPictures.Load(web.Address + "picture", Take);
        // Nothing is awaited after the last call: a picture that is kept is handed over at once
        // and without a new request.
        Assert.Equal([.. Enumerable.Repeat(web.Address + "picture", 3)], came);
        Assert.Equal(["/picture", "/words"], web.Asked.Order());
        // Bytes that are no picture must not be kept, or later calls would find them on disk.
        Assert.False(File.Exists(TextureLoadUtils.FileOf("pictures", "words")));

        void Take(string address, Picture picture)
        {
            came.Add(address);
            // The receiver disposes what it is given, and later calls must still get a usable
            // picture.
            picture.Dispose();
        }
    }

    public void Dispose() => mStage.Dispose();
}
