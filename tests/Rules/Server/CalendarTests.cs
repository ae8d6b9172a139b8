/*
 * Drives a whole server game through its clock and checks when periods turn, what is caught up
 * after an absence and how a wrong clock is borne. A test sets or advances `game.Clock`, then logs
 * in or sends a request, since that is when due things happen, and reads the result from the saved
 * player, the pushes or the lines of `Diary`. That nested feature writes a line when a period
 * closes or opens and when a timed event runs, so the order of its lines is the order of catching
 * up. `At` and `Text` turn short UTC texts into times and back.
 */
using System.Globalization;
using Logic;
using OrvServer;

namespace OrvTests;

/// <summary>The clock, the periods, and what is caught up after an absence. All begin on Wednesday, 1 May 2030.</summary>
public class CalendarTests
{
    /// <summary>
    /// A time before 04:00 still belongs to the period before: Monday 05-06 03:59 lies in the week
    /// from 04-29, and one minute later the week from 05-06 begins. The end is the start of the
    /// next period, so it is no longer part of this one. A season is four weeks, 04-29 to 05-27,
    /// while a month turns on its first day.
    /// </summary>
    [Theory]
    [InlineData(Period.Day, "05-01 03:59", "04-30 04:00", "05-01 04:00")]
    [InlineData(Period.Day, "05-01 04:00", "05-01 04:00", "05-02 04:00")]
    [InlineData(Period.Week, "05-06 03:59", "04-29 04:00", "05-06 04:00")]
    [InlineData(Period.Week, "05-06 04:00", "05-06 04:00", "05-13 04:00")]
    [InlineData(Period.TwoWeeks, "05-06 04:00", "04-29 04:00", "05-13 04:00")]
    [InlineData(Period.Season, "05-27 03:59", "04-29 04:00", "05-27 04:00")]
    [InlineData(Period.Month, "05-01 03:59", "04-01 04:00", "05-01 04:00")]
    [InlineData(Period.Month, "11-30 12:00", "11-01 04:00", "12-01 04:00")]
    public void Periods_turn_at_four(Period period, string now, string start, string end)
    {
        var time = At(now).ToUnixTimeMilliseconds();
        Assert.Equal((start, end), (Text(period.StartAt(time)), Text(period.EndAt(time))));
    }

    // Each step names what happened with its time; an opening has the time of the return.
    [Theory]
    [InlineData("05-01 12:00", "")]
    [InlineData("05-02 03:59", "event 05-01")]
    [InlineData("05-02 04:00", "event 05-01, Day ends 05-02 03:59, Day begins")]
    [InlineData("05-05 12:00", "event 05-01, Day ends 05-02 03:59, deadline 05-04 10:00, Day begins")]
    [InlineData("05-06 04:00",
        "event 05-01, Day ends 05-02 03:59, deadline 05-04 10:00, Week ends 05-06 03:59, Day begins, Week begins")]
    [InlineData("12-24 12:00", "event 05-01, Day ends 05-02 03:59, deadline 05-04 10:00, Week ends 05-06 03:59, "
        + "TwoWeeks ends 05-13 03:59, Season ends 05-27 03:59, Month ends 06-01 03:59, Day begins, Week begins")]
    public void An_absence_is_caught_up_once_and_in_order(string back, string happened)
    {
        // `Diary` must be registered with the game, or nothing would note the closings and
        // openings.
        using var game = new ServerGame(with: [typeof(Diary)]);
        game.Login();
        var diary = game.Feature<Diary>().Lines;
        // The first login closes nothing, and of the periods it opens `Diary` notes two, as it has
        // no opening for the longer ones.
        Assert.Equal(["Day begins", "Week begins"], diary);
        // Empties the diary's own list, so that only what the return brings is compared below.
        diary.Clear();

        game.Clock.Now = At(back);
        game.Login();
        // The login itself pushes nothing, even where a day's end has just paid a mail.
        Assert.Empty(game.Pushes);
        // A second login at the same time must add no line, which is what "once" in the test's
        // name rests on.
        game.Login();
        Assert.Equal(happened, string.Join(", ", diary));
        // Played days count visits and not calendar days: coming back on 12-24 makes two, just as
        // coming back on 05-02 at 04:00 does.
        Assert.Equal(happened.Contains("Day begins") ? 2 : 1, game.Saved.PlayedDays);
    }

    [Fact]
    public void Who_comes_in_the_last_minute_of_a_day_misses_nothing_of_it()
    {
        using var game = new ServerGame(with: [typeof(Diary)]);
        // Thirty seconds are left of the game day that began on 05-01 at 04:00, and the minute
        // waited below leads over its end.
        game.Clock.Now = At("05-02 03:59").AddSeconds(30);
        game.Login();
        game.Wait(TimeSpan.FromMinutes(1));
        Assert.Contains("event 05-02", game.Feature<Diary>().Lines);
    }

    [Fact]
    public void What_came_due_stays_when_the_request_is_refused_and_its_mail_is_announced()
    {
        using var game = new ServerGame(with: [typeof(Diary)]);
        game.Login();
        // A full day leads over 04:00, so the next request first closes the day, and `CloseDay`
        // adds its mail.
        game.Clock.Now += TimeSpan.FromDays(1);
        var frames = game.Answer(Game.Frame("logic-task_complete", new C2S_TaskComplete()));
        // Two frames, as the notice of the mail comes along with the answer to the refused
        // request. Two mails, as the player has one from the start and the day's reward is kept in
        // spite of the refusal.
        Assert.Equal((2, 2), (frames.Count, game.Saved.Mails.Count));

        // After a login the notice comes with the next request.
        game.Clock.Now += TimeSpan.FromDays(1);
        game.Login();
        game.Ask("logic-task_list", new C2S_TaskList(), S2C_TaskList.Parser);
        Assert.Equal(["logic-notice_mail"], game.Pushes.Keys);
    }

    [Fact]
    public void Nothing_is_written_while_nothing_is_due()
    {
        using var game = new ServerGame(with: [typeof(Diary)]);
        game.Login();
        game.Wait(TimeSpan.FromMinutes(20)); // for the day's event
        // Taken after the day's event, which would otherwise change the saved player within the
        // loop.
        var saved = game.Saved.Save();

        // Fifteen hours stay within one game day. Past 04:00 the day would close and its mail
        // would change the saved player.
        for (var hour = 0; hour < 15; hour++)
        {
            game.Wait(TimeSpan.FromHours(1));
            game.Ask("logic-task_list", new C2S_TaskList(), S2C_TaskList.Parser);
        }
        Assert.Equal(saved, game.Saved.Save()); // every change would have left its time
    }

    [Fact]
    public void A_clock_set_to_and_fro_pays_nothing_twice_and_wipes_nothing()
    {
        // With stage 20 cleared, the tasks and the sign-in that `Visit` asks for are open to the
        // player.
        using var game = new ServerGame(player => player.ClearedLevel = 20, with: [typeof(Diary)]);
        var (today, signs) = (game.Clock.Now, 0);
        // One visit at the time the machine shows: it logs in, tries to collect the daily login
        // and to sign, and returns the full hours of game time since the first visit. Only a
        // sign-in that brings goods is counted in `signs`.
        long Visit(DateTimeOffset machine)
        {
            game.Clock.Now = machine;
            var told = game.Login().ServerTS;
            // The code that comes back is dropped on purpose: a repeated visit on the same game
            // day may be refused, and the counts at the end tell whether it paid.
            game.Refusal("logic-task_event_collector", new C2S_TaskEventCollector { EventType = "player:log_in" });
            if (game.Ask("logic-activity_sign", new C2S_ActivitySign(), S2C_ActivitySign.Parser).RewardItems.Count > 0) signs++;
            return (told - today.ToUnixTimeMilliseconds()) / GameDay.Hour;
        }

        // Back stands still, forward is an absence.
        long[] hours = [Visit(today), Visit(today.AddDays(-1)), Visit(today.AddDays(-8)), Visit(today.AddDays(-8).AddHours(2)),
            Visit(today.AddDays(-7)), Visit(today.AddDays(-8)), Visit(today.AddYears(-1))];
        // Going back a day or eight days leaves the game at 0. From there two hours forward give
        // 2, and the 22 hours on to seven days back give 24. The later jumps back leave it at 24.
        Assert.Equal([0, 0, 0, 2, 24, 24, 24], hours);
        // The game's clock has gone on by 24 hours in all, so there are just two days to sign and
        // to log in on, and one day's end that adds a mail to the first.
        Assert.Equal((2, 2, 2), (signs, game.Saved.WeeklyTasks.Counts["tw_01"], game.Saved.Mails.Count));
    }

    // Hours since the first visit: what the machine's clock shows at each step, and then the game's. The clock is "set" while
    // the game runs, or has another time at its next "start"; "play" lets time go by.
    [Theory]
    [InlineData("an empty battery, put right while playing", "start -262800: 0, play -262799: 1, set 9: 9, start 20: 20")]
    [InlineData("an empty battery, put right between two starts", "start -262800: 0, play -262799: 1, start 9: 9")]
    [InlineData("a battery that is empty at each start", "start -262800: 0, play -262799: 1, start -262800: 1, play -262799: 2")]
    [InlineData("a clock that stays years behind", "start -9000: 0, start -8992: 8, set -8984: 16, start -8960: 40")]
    [InlineData("a clock that is set back for good", "set -3: 0, play -2: 1, start 6: 6, start 7: 7")]
    [InlineData("two systems, eight hours apart",
        "start -7: 0, start 2: 2, start -5: 2, play -4: 3, start 5: 5, start -2: 5, start 10: 10")]
    [InlineData("yesterday, then today again", "set -24: 0, set 0: 0, start -24: 0, start 1: 1, set -23: 1, start 1: 1")]
    [InlineData("a sleep, and an absence", "set 8: 8, start 9000: 9000")]
    [InlineData("tomorrow, then today again", "set 24: 24, set 0: 24, set 24: 24, start 1: 24, play 2: 25, start 10: 33")]
    [InlineData("ahead of the machine, then set to and fro", "set 24: 24, set 0: 24, start -8: 24, play -7: 25, start 1: 25, "
        + "start -7: 25, start 2: 26, set -22: 26, set 2: 26, start 27: 27")]
    [InlineData("less than a minute", "set -0.01: 0, play 1: 1, set 1.01: 1.01")]
    [InlineData("a developer's skip", "skip 0: 48, play 1: 49, start 9: 57, set 10: 58")]
    public void A_wrong_clock_costs_no_day_and_one_put_right_takes_over(string clock, string steps)
    {
        // The `skip` command of the last case needs a developer's game.
        using var game = new ServerGame(player => player.ClearedLevel = 20, developer: true);
        var first = game.Clock.Now;
        // Reads the game's clock by logging in, so each check is itself a visit. The division is
        // by a double, since one case expects 1.01 hours.
        double GameHours() => (game.Login().ServerTS - first.ToUnixTimeMilliseconds()) / (double)GameDay.Hour;
        Assert.Equal(0, GameHours());
        foreach (var step in steps.Split(", "))
        {
            // "set 9: 9" gives "set", "9", an empty word and "9". Only the first two are used, and
            // the expected hours are compared as part of the whole step.
            var words = step.Split(' ', ':');
            // The machine's time is counted from the first visit and not from the step before:
            // -262800 hours are thirty years back.
            var machine = first.AddHours(double.Parse(words[1], CultureInfo.InvariantCulture));
            switch (words[0])
            {
                case "start":
                    // The restart comes before the jump, so the clock changes while the game is
                    // not running. In the other order this would be the same as "set".
                    game.Restart();
                    game.Clock.JumpTo(machine);
                    break;
                case "set":
                    game.Clock.JumpTo(machine);
                    break;
                case "play":
                    // Assigning `Now` lets time pass, while `JumpTo` moves the clock without time
                    // having passed. The cases depend on this difference.
                    game.Clock.Now = machine;
                    break;
                case "skip":
                    // Skips 48 hours, given in minutes, whatever number the step has. The
                    // machine's clock stays, so the game is 48 hours ahead from then on: hour 1 is
                    // 49, and hour 9 is 57.
                    game.Command("skip", 48 * 60);
                    break;
            }
            // The name of the case is put on both sides, so that a failure shows which clock and
            // which step it was.
            Assert.Equal($"{clock}: {step}", $"{clock}: {words[0]} {words[1]}: {GameHours():0.##}");
        }
    }

    [Fact]
    public void Goods_come_back_with_their_period_and_bonuses_come_once()
    {
        using var game = new ServerGame(player => player.Bag.Add([(Prisms, 100)], 0));
        var goods = game.Feature<GoodsHandlers>();
        // Gives 5 of one item for 40 Prisms, once a week. The 100 Prisms of the player pay for two
        // packs and leave 20.
        var pack = new Good("pack", "[[1100001,5]]", "[[1100002,40]]") { Limit = 1, Per = Period.Week };
        // Costs money, so `Sell` refuses it and only `Grant` hands it out. The counts tell the
        // bonuses apart: 1 alone, 11 with the first bonus, 101 with the sale bonus.
        var charge = new Good("charge", "[[1100001,1]]")
        {
            CostsMoney = true, FirstBonus = "[[1100001,10]]", SaleBonus = "[[1100001,100]]",
        };
        long Sell(Good good) => game.Do(player => goods.Sell(player, good).Paid.Single().Count);
        long Grant() => game.Do(player => goods.Grant(player, charge).Single().Count);

        Assert.Equal(40, Sell(pack));
        Assert.Throws<Refusal>(() => Sell(pack));
        Assert.Throws<Refusal>(() => Sell(charge));
        Assert.Equal([101, 11, 1], [Grant(), Grant(), Grant()]); // the season's third day
        game.Clock.Now = At("05-06 04:00");
        // A new week brings the pack back but neither bonus.
        Assert.Equal((40, 1), (Sell(pack), Grant()));
        game.Clock.Now = At("05-27 04:00");
        Assert.Throws<Refusal>(() => Sell(pack)); // twenty Prisms are left
        // A new season brings the sale bonus again, but the first bonus stays used up, so the
        // second grant is 1 and not 11.
        Assert.Equal([101, 1], [Grant(), Grant()]);
        game.Clock.Now = At("06-27 04:00"); // a season's fourth day
        Assert.Equal(1, Grant());
    }

    /// <summary>
    /// The Z makes it UTC, so the tests do not depend on the machine's time zone.
    /// </summary>
    static DateTimeOffset At(string time) => DateTimeOffset.Parse($"2030-{time}Z", CultureInfo.InvariantCulture);

    /// <summary>
    /// Drops the year and the seconds, so the last moment of a day reads 03:59.
    /// </summary>
    static string Text(long time) =>
        DateTimeOffset.FromUnixTimeMilliseconds(time).ToString("MM-dd HH:mm", CultureInfo.InvariantCulture);

    /// <summary>A feature that notes what happens to it, and mails a reward for each day.</summary>
    class Diary : Handlers
    {
        /// <summary>
        /// Belongs to the feature and not to the saved player. A deadline that has run is taken
        /// out, or it would be offered again.
        /// </summary>
        readonly Queue<long> mDeadlines = new([At("05-04 10:00").ToUnixTimeMilliseconds()]);

        public List<string> Lines { get; } = [];

        /// <summary>
        /// While a period closes, `Now` is the last minute of that period and not the time of the
        /// return, so the line and the mail carry the time at which it ended.
        /// </summary>
        [Closes(Period.Day)]
        void CloseDay(Player player)
        {
            Lines.Add($"Day ends {Text(Now)}");
            player.AddReward(2, Now, [(Coins, 5)]);
        }

        [Closes(Period.Week)]
        void CloseWeek(Player player) => Lines.Add($"Week ends {Text(Now)}");

        [Closes(Period.TwoWeeks)]
        void CloseTwoWeeks(Player player) => Lines.Add($"TwoWeeks ends {Text(Now)}");

        [Closes(Period.Season)]
        void CloseSeason(Player player) => Lines.Add($"Season ends {Text(Now)}");

        [Closes(Period.Month)]
        void CloseMonth(Player player) => Lines.Add($"Month ends {Text(Now)}");

        [Opens(Period.Day)]
        void OpenDay(Player player) => Lines.Add("Day begins");

        [Opens(Period.Week)]
        void OpenWeek(Player player) => Lines.Add("Week begins");

        /// <summary>
        /// Only the date is kept, "05-01" of "05-01 12:07", because the tests do not fix the minute
        /// at which the event comes.
        /// </summary>
        [Timed]
        IEnumerable<TimedEvent> Events(Player player) => player.OnceToday("event", () => Lines.Add($"event {Text(Now)[..5]}"));

        /// <summary>
        /// `Select` runs only when it is enumerated, and a queue's enumerator throws if it goes on
        /// after a `Dequeue`. So the actions have to run after the enumeration and not within it.
        /// </summary>
        [Timed]
        IEnumerable<TimedEvent> Deadlines(Player player) => mDeadlines.Select(time => new TimedEvent(time, () =>
        {
            mDeadlines.Dequeue();
            Lines.Add($"deadline {Text(Now)}");
        }));
    }
}
