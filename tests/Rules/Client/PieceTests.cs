/*
 * Checks the pieces that screens share, such as countdowns, ranking rows, player cards and the
 * prize wheel, mostly by building one on a sample form and reading what it shows. Show needs the
 * UIManager, so a FormStage must exist before it is called. Time moves only when a test plays
 * frames or seconds on that stage, which makes animations and timers repeatable. Two tests, on the
 * point bar and on pushed tasks, call the rules directly without a piece.
 */
using Logic;
using OrvEngine;

namespace OrvTests;

/// <summary>The pieces that many screens share, each on a screen of its own.</summary>
[Collection("host")]
public sealed class PieceTests
{
    const long Second = 1000, Hour = 3600 * Second;

    static PlayerProxy Player => PlayerProxy.Instance;

    /// <summary>
    /// Wraps the markup in a form, builds it under the UIManager's layer and returns the first
    /// match only. A test that puts two rows into the markup has to fetch the other one itself.
    /// </summary>
    static T Show<T>(string piece) where T : Component
    {
        Templates.AddScreen("Sample", $"<Form>{piece}</Form>");
        var made = Templates.OfView("Sample")!.Instantiate(UIManager.Instance.transFixed);
        made.AddComponent<SampleForm>();
        return made.GetInChildren<T>()!;
    }

    static string NameOn(PlayerCard card) => card.playerName.GetComponent<Text>()!.Value;

    [Fact]
    public void A_countdown_makes_nothing_while_its_text_stands_and_tells_its_end_once()
    {
        using var stage = new FormStage();
        var countdown = Show<Countdown>("""<Countdown box="0 0"/>""");
        var (label, written, ends) = (countdown.Object.GetInChildren<Text>()!, 0, 0);
        // The counter inside the text shows how often it was made. Four seconds in, 25 hours and 1
        // second are left and the first text still stands; at six seconds the hour has changed and
        // a second one is made.
        countdown.Run(Player.GetTimeStamp() + 25 * Hour + 5 * Second, left => $"{left.TotalHours} h, text {++written}");
        stage.Play(4);
        Assert.Equal("25 h, text 1", label.Value);
        stage.Play(2);
        Assert.Equal("24 h, text 2", label.Value);

        var running = AllocatedInFrames();
        countdown.Stop();
        // The stopped countdown gives the measure for the stage's own allocations, and a running
        // one may not add to it.
        Assert.InRange(running, 0, AllocatedInFrames());

        countdown.RunAsClock(Player.GetTimeStamp() + 2 * Second, ended: () => ends++);
        Assert.Equal(("00:00:02", 0), (label.Value, ends));
        // Five seconds go three beyond the end, so a clock that ran below zero or told its end
        // again would be noticed.
        stage.Play(5);
        Assert.Equal(("00:00:00", 1), (label.Value, ends));

        long AllocatedInFrames()
        {
            // One frame goes by before measuring, so that work done once after a change is not
            // counted.
            stage.Frame();
            var before = GC.GetAllocatedBytesForCurrentThread();
            stage.Frame(60);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    // The chest rises at stages 6 and 11. What it was, then what it has become, as the player sees it: level and stars.
    [Fact]
    public void The_war_chest_grows_before_the_players_eyes_and_only_once()
    {
        using var stage = new FormStage();
        // Taken out of a home page that never shows.
        var hidden = new SceneObject("hidden", flat: true) { Active = false };
        var chest = Templates.OfView(nameof(HomePage))!.Instantiate(hidden.Transform).GetInChildren<IdleBoxTips>()!;
        chest.Transform.SetParent(UIManager.Instance.transFixed);
        (int, string, string)[] steps =
        [
            (7, "2*", "2*"), (8, "2*", "2**"), (8, "2**", "2**"), (11, "2**", "3"),
            (150, "3", "0****"), (151, "0****", "0*****"), // the last stage, and after it
        ];
        // Each step reads the chest right after the refresh and again when the growth has played.
        // Stage 8 turns one star into two, and the second refresh with 8 has nothing left to play.
        // At 11 the level rises to 3 and the stars begin again at none.
        foreach (var (level, before, after) in steps)
        {
            chest.RefreshUI(level);
            Assert.Equal(before, Shown());
            stage.Play(5);
            Assert.Equal(after, Shown());
        }

        // The level is the last character once the closing size tag is removed, so of a level with
        // more digits only the final one is seen.
        string Shown() => chest.textLv.Value.Replace("</size>", "")[^1]
            + new string('*', chest.lvProgresses.Count(star => star.Object.Active));
    }

    [Fact]
    public void A_ranking_of_200_comes_by_finger_and_wheel_and_scrolls_without_new_rows()
    {
        using var stage = new FormStage();
        var ranks = Show<RankList>("""<RankList box="100 400"/>""");
        var (list, held) = (ranks.rows.list, 100);
        Action? pageCame = null;
        // The list reads the count and whether more is to come through these callbacks, so
        // changing held is enough to let it grow. The request for a page leaves its answer in
        // pageCame.
        ranks.Show(() => held, index => new(index + 1, new() { UserID = $"{index}" }, "0"), done => pageCame = done,
            () => held < 200);
        list.MoveTo(held);
        stage.Frame();
        // Counted at the end of the first hundred, as the measure for how many row objects the
        // list needs.
        var made = list.Content.Children.Count;

        Pull();
        AnswerWith(150);
        list.MoveTo(held);
        list.OnWheel(-1);
        AnswerWith(200);
        for (var index = 0; index < held; index++) list.MoveTo(index);
        Pull();
        // With 200 held no more is to come, so this last pull may not ask for a page.
        Assert.Null(pageCame);
        Assert.Equal("200", list.Shown.Last().Row.GetComponent<RankRow>()!.place.number.Value);
        // Passing all 200 places may add two row objects at most; the rest must be used again.
        Assert.InRange(list.Content.Children.Count, made, made + 2);

        void Pull()
        {
            Assert.True(Hands.Drag("list", new(0, 400)));
            stage.Play(2);
        }

        // Raises the count before answering, because the list reads it anew. If no page was asked
        // for, the call throws and the test fails.
        void AnswerWith(int count)
        {
            held = count;
            pageCame!();
            pageCame = null;
        }
    }

    /// <summary>
    /// An empty name falls back to "Wayfarer" and the id without its caret. For the player himself
    /// the name in the data, "Stale", is ignored. A deleted player loses name, guild code and
    /// power, unless a rule keeps them: KeepNumbers leaves the 500, NeverDeleted leaves both.
    /// </summary>
    [Theory]
    [InlineData("7", "Kim", false, CardRules.GuildCode, "[AB]Kim 500")]
    [InlineData("12^34", "", false, CardRules.None, "Wayfarer 1234 500")]
    [InlineData("me", "Stale", false, CardRules.None, "Wayfarer me 500")]
    [InlineData("me", "Kim", true, CardRules.GuildCode, "Departed -")]
    [InlineData("me", "Kim", true, CardRules.Own, "Wayfarer me 500")]
    [InlineData("7", "Kim", true, CardRules.KeepNumbers, "Departed 500")]
    [InlineData("7", "Kim", true, CardRules.NeverDeleted, "Kim 500")]
    public void A_card_shows_who_it_is(string id, string name, bool deleted, CardRules rules, string expected)
    {
        using var stage = new FormStage();
        // Makes the rows with the id "me" the player's own.
        Player.UserId = "me";
        var card = Show<PlayerCard>("""<PlayerCard box="0 0 700 144"/>""");
        card.Show(new() { UserID = id, Name = name, IsDelete = deleted, GuildCode = "AB" }, power: 500, rules: rules);
        Assert.Equal(expected, $"{NameOn(card)} {card.powerText.Value}");
    }

    [Fact]
    public void The_frame_of_a_card_tells_how_rare_it_is_also_when_the_card_is_used_again()
    {
        using var stage = new FormStage();
        var card = Show<BoxCardItem>("""<UnitCard view="BoxCardItem" box="0 0 284 385"/>""");
        // One card takes all three items in turn, so a frame left from the item before would be
        // caught.
        foreach (var (item, frame) in new[]
        {
            (111240101, "kit/card_yellow"), (111070101, "kit/card_white"), (211110100, "kit/card_blue"),
        })
        {
            card.UpdateShopCardData(new() { TempID = item });
            Assert.Equal(frame, card.qualityImage.Sprite!.Name);
        }
    }

    // Nothing stands at the address, so what comes in the end is white.
    [Fact]
    public void A_face_that_comes_late_is_not_given_to_whom_the_row_shows_by_then()
    {
        using var stage = new FormStage();
        using var web = new WebPages(_ => null);
        var card = Show<PlayerCard>("""<PlayerCard box="0 0 700 144"/>""");
        card.Show(new() { UserID = "1", AvatarId = TableManager.GetConfig().SocialHead, Pic = web.Address });
        // The second player comes before the picture of the first has arrived, and his face is
        // noted below as the one that must stay.
        card.Show(new() { UserID = "2", AvatarId = 2000001 });
        var (face, came) = (card.avatar.avatarRaw.Texture, false);
        // A request of its own for the same address tells when the picture has come; without it
        // the comparison could run too early.
        SocialAvatarLoader.GetAvatarSpriteAsync(web.Address, (_, picture) =>
        {
            came = true;
            picture.Dispose();
        });
        Assert.True(stage.Until(() => came));
        Assert.Same(face, card.avatar.avatarRaw.Texture);
    }

    [Fact]
    public void A_tap_on_any_row_opens_all_names_and_a_deleted_player_is_not_challenged()
    {
        using var stage = new FormStage();
        const string Long = "Brannoch the Unbowed of Tarnside";
        var first =
            Show<OpponentRow>("""<OpponentRow view="OpponentRow" box="0 0"/><OpponentRow view="OpponentRow" box="0 300"/>""");
        var (second, fights) = (Scenes.FindAll<OpponentRow>().Single(row => row != first), 0);
        first.Show(new(1, new() { UserID = "1", Name = Long }, "10"), () => fights++);
        // A wrong challenge would add 100, so the final 1 proves that only the first row's button
        // worked.
        second.Show(new(4, new() { UserID = "2", IsDelete = true }, "10"), () => fights += 100);
        Assert.Matches(@"^Brannoch.{0,10}\.\.\.$", NameOn(first.card));
        // The tap goes to the second row, yet the name on the first one opens.
        second.itemBtn.Click();
        Assert.Equal(Long, NameOn(first.card));
        first.btnChallenge.Click();
        second.btnChallenge.Click();
        Assert.Equal((1, "-"), (fights, second.scoreText.Value));
    }

    [Theory]
    [InlineData("me", "kim", true, false)]
    [InlineData("kim", "me", false, true)]
    public void A_revenge_is_against_the_other_one_and_stays_on_offer_until_it_is_won(
        string attacker, string defender, bool won, bool offered)
    {
        using var stage = new FormStage();
        ArenaChallengeLog[] logs = [Log("fought"), Log("other")];
        Assert.Equal("kim", logs[0].OpponentId("me"));
        // Only the log with this id is touched. A revenge that was won withdraws the offer, a lost
        // one leaves it, and the log "other" keeps its offer either way.
        logs.NoteRevenge("fought", won);
        var row = Show<BattleLogRow>("""<BattleLogRow view="BattleLogRow" box="0 0"/>""");
        Assert.Equal((offered, true, false), (Offers(logs[0], false), Offers(logs[1], false), Offers(logs[1], seasonOver: true)));

        ArenaChallengeLog Log(string id) =>
            new() { LogID = id, AtkUserID = attacker, DefUserID = defender, Revenge = true, Base = new() };

        // Shows the log in the same row each time, so the button must be switched both on and off.
        bool Offers(ArenaChallengeLog log, bool seasonOver)
        {
            row.Show(log, seasonOver, () => { });
            return row.btnRevenge.Object.Active;
        }
    }

    /// <summary>
    /// A free chance goes straight to the fight, and with none left to buy nothing happens at all.
    /// With 49 prisms against a price of 50 the question appears, but pressing its button neither
    /// buys nor fights.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 999, "", "fight")]
    [InlineData(0, 0, 999, "", "")]
    [InlineData(0, 4, 20, "diamond20", "buy fight")]
    [InlineData(0, 3, 49, "diamond50", "")]
    public void A_fight_without_a_chance_sells_one_first(int left, int leftToBuy, int owned, string price, string expected)
    {
        using var stage = new FormStage();
        Player.MergeBags([new() { ID = 1, TempID = Prisms, Count = owned }], false, false);
        var done = new List<string>();
        new ChancePurchase
        {
            // The ranges cover ten purchases. With 4 left the next is the 7th and costs 20; with 3
            // left it is the 8th and costs 50.
            Prices = ChancePrices.OfRanges([(1, [1, 5], ""), (2, [6, 7], $"[[{Prisms},20]]"),
                (3, [8, 10], $"[[{Prisms},50]]")]),
            Counts = () => (left, leftToBuy),
            Send = booked =>
            {
                done.Add("buy");
                // Stands in for the server's consent; the fight may begin only after this call.
                booked();
            },
        }.BeforeFight(() => done.Add("fight"));
        stage.Frame(3);
        var question = Scenes.Find<ConfirmationUI>();
        Assert.Equal(price != "", question != null);
        Assert.Contains(price, question?.contentPic.Value ?? "");
        question?.rightBtn.Click();
        Assert.Equal(expected, string.Join(' ', done));
    }

    /// <summary>
    /// With even steps each of the three goals fills a third: 300 is two thirds plus half of the
    /// last, 5/6. Otherwise it is 300 of 400, .75. Beyond the last goal the bar stays full.
    /// </summary>
    [Theory]
    [InlineData(0, true, 0)]
    [InlineData(50, true, 1 / 6f)]
    [InlineData(200, true, 2 / 3f)]
    [InlineData(300, true, 5 / 6f)]
    [InlineData(300, false, .75f)]
    [InlineData(999, true, 1)]
    public void Points_fill_their_bar(int score, bool even, float share) =>
        Assert.Equal(share, PointBar.ShareOf(score, [100, 200, 400], even), 0.001);

    [Fact]
    public void Pushed_progress_is_merged_announced_once_and_ordered()
    {
        using var stage = new FormStage();
        var tips = new Tips();
        // Must listen before the push is merged, or the announcement would be missed.
        ApplicationFacade.Instance.RegisterMediator(tips);
        List<TaskItem> held =
            [Task("claimed", 10, 3), Task("z", 1, 1), Task("won", 4, 1), Task("a", 2, 1), Task("unknown", 0, 0)];
        // "won" comes twice but is announced once, with the 4 it had before. The push for "z" does
        // not lower its count, and "foreign" is not added because the list does not hold it.
        TaskLists.MergePush(held, [Task("won", 10, 2), Task("won", 12, 2), Task("z", 0, 0), Task("foreign", 10, 2)], _ => 10);
        Assert.Equal([("won", 4)], tips.Heard.Select(tip => (tip.Item.ID, tip.PreProgress)));
        // State 2 comes first, then the open tasks by their first letter, then state 3; the task
        // in state 0 is left out.
        Assert.Equal(["won 12", "a 2", "z 1", "claimed 10"],
            TaskLists.InOrder(held, task => task.ID[0]).Select(task => $"{task.ID} {task.Count}"));

        static TaskItem Task(string id, int count, int state) => new() { ID = id, Count = count, Completed = state };
    }

    [Fact]
    public void A_wheel_turns_until_it_is_told_and_rests_on_its_sector_without_a_jump()
    {
        using var stage = new FormStage();
        var wheel = Show<PrizeWheel>("""<PrizeWheel sectors="6" box="140 600"/>""");
        var stops = 0;
        foreach (var sector in new[] { 5, 0, 3 })
        {
            wheel.Spin();
            stage.Play(3);
            Assert.True(wheel.IsTurning);
            wheel.StopAt(sector, () => stops++);
            var last = 0f;
            while (wheel.IsTurning)
            {
                // Keeps the angle from before the final frame. If it lies within one degree of the
                // sector, the wheel did not jump into place at the end.
                last = wheel.Angle;
                stage.Frame();
            }
            // Six sectors take 60 degrees each, so sector 5 rests at 300. The remainder drops
            // whole turns, whichever way they were counted.
            Assert.Equal(0, MathF.IEEERemainder(last - sector * 60, 360), 1.0);
        }
        // Stopped without a Spin before it, and a press on the disc then ends the turning within a
        // few frames. The callback still runs, making four stops, and the wheel rests at 2 * 60 =
        // 120.
        wheel.StopAt(2, () => stops++);
        stage.Frame();
        Assert.True(Hands.Press("disc"));
        stage.Frame(5);
        Assert.Equal((4, 120, false), (stops, wheel.Angle, wheel.IsTurning));
    }

    sealed class SampleForm : UIBase;

    sealed class Tips : Mediator
    {
        public List<TaskAniData> Heard { get; } = [];

        public override void OnRegister() => On<TaskAniData>(ApplicationFacade.TASK_UI_TIP, Heard.Add);
    }
}
