/*
 * Checks the invented rivals and the shared rules of two kinds of contest: rings, where points are
 * won, and ladders, where places are taken. The nested `Ring` and `Ladder` fill in the least that
 * their base classes ask for and open up the protected steps, so that the tests can call them
 * within `game.Do` on the player. A fight goes through a fixed order: targets are offered, one is
 * aimed at and begun, then the fight is ended and settled. Rankings, attacks by rivals and rewards
 * depend on the game's clock, which the tests move between these steps.
 */
using Logic;
using OrvServer;

namespace OrvTests;

/// <summary>The rivals, and what rings and ladders share, shown by one small contest of each kind.</summary>
public class ContestTests
{
    /// <summary>
    /// Kinds of mail that the contests below pay with. They come back as the number within a mail's
    /// title, where `KindsOfMails` reads them.
    /// </summary>
    const int DayMail = 901, WeekMail = 902, SeasonMail = 903, BoxesMail = 904;

    /// <summary>
    /// The first and second chance are free, the third costs 20 of item 1100002, and there is no
    /// range for a fourth, so a further purchase is refused.
    /// </summary>
    static readonly ChancePrices TwoFreeAndOneMore = ChancePrices.OfRanges([(1, [1, 2], ""), (2, [3, 3], "[[1100002,20]]")]);

    // Stored games rest on it: another hash would give every player other rivals.
    [Fact]
    public void The_lot_never_changes() => Assert.Equal(1410208836435121775UL, new Lot(1).For("names", 2, 3).Hash);

    /// <summary>
    /// Thirty and four hundred played days give the same best stage and floor, so the growth has
    /// ended by the thirtieth day.
    /// </summary>
    [Theory]
    [InlineData(1, 86, 15)]
    [InlineData(30, 149, 30)]
    [InlineData(400, 149, 30)]
    public void Rivals_grow_with_the_played_days_and_bring_armies_that_the_tables_know(int days, int bestStage, int bestFloor)
    {
        using var tables = TableManager.Use(PackedContent.ServerTables.Rules);
        var player = Player.Begin(1000 * GameDay.Day);
        // Adds the played days one by one, as the rivals are made from the player's played days
        // and not from the time since the game was begun.
        for (var day = 0; day < days; day++) player.BeginPlayedDay(player.CreateTime + day * GameDay.Day);
        var rivals = new Rivals(PackedContent.ServerTables.Roster, player).All.ToList();

        // The first rival is the strongest, and the last stays at stage 20 however long the player
        // has played.
        Assert.Equal((bestStage, bestFloor, 20), (rivals[0].Stage, rivals[0].TowerFloor, rivals[^1].Stage));
        Assert.Equal(Rivals.Count, rivals.Select(rival => rival.BareCard().Name).Distinct().Count());
        Assert.All(rivals, rival =>
        {
            var (card, army) = (rival.BareCard(), rival.Army(heroes: 3));
            Assert.Equal(ItemHelper.ITEM_TYPE_AVATAR, ItemHelper.GetItemType(card.AvatarId));
            Assert.Equal(ItemHelper.ITEM_TYPE_FRAME, ItemHelper.GetItemType(card.FrameId));

            // The power on the card is the power on the field.
            var field = ServerFormations.Parse2BattleFormation(BattleType.PVP, army.Formation, army.Heroes);
            // Works out the power anew from the formation as a battle would read it, so that the
            // number on the card cannot drift from what is fought against. Heroes are counted by
            // their id, as one may stand on several cells.
            var (soldiers, heroes) = FormationPower.GetFormationPower(field.formation, field.heroCells);
            Assert.Equal((3, soldiers + heroes), (field.heroCells.DistinctBy(hero => hero.heroId).Count(), army.Power));

            // The times at which the floors were reached, followed by the player's latest played
            // day. Being in order means that no floor is reached before a lower one and none later
            // than that day.
            var climbs = Enumerable.Range(1, rival.TowerFloor).Select(rival.ReachedTowerFloorAt)
                .Append(player.FirstPlayedDays[^1]);
            Assert.Equal(climbs.Order(), climbs);
        });
    }

    [Fact]
    public void Rankings_grow_through_the_week_and_ties_go_to_the_player()
    {
        using var game = new ServerGame(with: [typeof(Ring)]);
        var ring = game.Feature<Ring>();
        (Ranking Ring, Ranking Board, Ranking Tower) RankingsOn(int day, int hour, int minute)
        {
            game.Clock.Now = new(2030, 5, day, hour, minute, 0, TimeSpan.Zero);
            return game.Do(player =>
            {
                var rivals = new Rivals(PackedContent.ServerTables.Roster, player);
                return (ring.RankingOf(player), rivals.Board(ownLaps: 10, ring.Game.Now), rivals.Tower(ownFloor: 15));
            });
        }

        // The week's first moment and its last half hour. The earlier one has to be asked first,
        // as the game's clock does not go back.
        var (first, last) = (RankingsOn(6, 4, 0), RankingsOn(13, 3, 30));
        Assert.InRange(first.Ring.Rows[0].Score, 1390, 1406);
        Assert.InRange(last.Ring.Rows[0].Score, 1780, 1812);
        // When the week begins only the player has laps, and nearly all rivals join in the course
        // of it.
        Assert.Single(first.Board.Rows);
        Assert.InRange(last.Board.Rows.Count, 178, 188);
        // The second row also has 10 laps and still stands behind the player, who is first.
        Assert.Equal((1, 10, 1), (last.Board.Own.Place, last.Board.Rows[1].Score, first.Tower.Own.Place));
    }

    /// <summary>
    /// Equal points bring 20. Against 500 points more it is 30 and against 2000 more 40, while a
    /// win over someone 2000 points below still brings 5.
    /// </summary>
    [Theory]
    [InlineData(1000, 1000, 20)]
    [InlineData(1000, 1500, 30)]
    [InlineData(1000, 3000, 40)]
    [InlineData(3000, 1000, 5)]
    public void A_win_brings_more_against_more_points(int winner, int loser, int gain) =>
        Assert.Equal(gain, RingHandlers.GainOf(winner, loser));

    /// <summary>
    /// From place 201 the four targets are about 81, 41, 11 and 1 places ahead. From place 100 the
    /// last one stands just behind the player.
    /// </summary>
    [Theory]
    [InlineData(201, "120 160 190 200")]
    [InlineData(100, "60 80 95 101")]
    public void Targets_on_a_ladder_stand_at_rough_distances(int own, string places)
    {
        using var game = new ServerGame(with: [typeof(Ladder)]);
        var ladder = game.Feature<Ladder>();
        game.Do(player => ladder.RecordOf(player).Place = own);
        // The targets differ from look to look, so several looks are checked against the same
        // distances.
        for (var look = 0; look < 20; look++)
            Assert.All(game.Do(ladder.Targets).Zip(places.Split(' ').Select(int.Parse)), pair =>
            {
                // The leeway grows with the distance: 120 seen from 201 may be off by 81 / 3 + 1 =
                // 28 places, and 200 by only one.
                var shift = Math.Abs(pair.Second - own) / 3 + 1; // or a neighbour, where two would meet
                Assert.InRange(pair.First.Place, pair.Second - shift, pair.Second + shift);
            });
    }

    /// <summary>
    /// A ring offers five rivals and a ladder four. With just as many rivals in the field the set
    /// has to stay the same, and with even one more, such as five on a ladder, it has to change
    /// with each look.
    /// </summary>
    [Theory]
    [InlineData(false, 1, 200, 5)]
    [InlineData(false, 2, 6, 5)]
    [InlineData(false, 201, 200, 5)]
    [InlineData(false, 3, 5, 5)]
    [InlineData(true, 1, 200, 4)]
    [InlineData(true, 3, 5, 4)]
    [InlineData(true, 201, 200, 4)]
    [InlineData(true, 2, 200, 4)]
    [InlineData(true, 2, 4, 4)]
    [InlineData(true, 2, 3, 3)]
    public void Each_look_brings_other_rivals_where_there_are_any(bool isLadder, int place, int rivals, int offered)
    {
        using var game = new ServerGame(with: [typeof(Ring), typeof(Ladder)]);
        var (ring, ladder) = (game.Feature<Ring>(), game.Feature<Ladder>());
        ring.Many = ladder.Many = rivals;
        game.Do(player =>
        {
            ladder.RecordOf(player).Place = place;
            // The player's own row has no rival and is left out, so `scores[place - 1]` is the
            // score of the rival at that place.
            var scores = ring.RankingOf(player).Rows.Where(row => row.Rival != null).Select(row => row.Score).ToList();
            // `Points` are counted from `FirstPoints`, which is taken off here. The player gets
            // the same score as the rival at the wanted place and stands before that rival, as
            // ties go to the player. A place behind all rivals is reached with a score of 0.
            ring.RecordOf(player).Points = (place > rivals ? 0 : scores[place - 1]) - RingHandlers.FirstPoints;
        });

        var before = Look();
        for (var look = 0; look < 20; look++)
        {
            var now = Look();
            Assert.Equal(offered, now.Count);
            // Compared with the look just before, not with all earlier ones, so a set may come
            // back later.
            Assert.Equal(rivals == offered, now.SetEquals(before));
            before = now;
        }

        HashSet<int> Look()
        {
            var targets = game.Do(player => isLadder ? ladder.Targets(player) : ring.Targets(player));
            // Whoever is not first on a ladder needs at least one target with a better place, or
            // no win could lead upwards.
            Assert.True(!isLadder || place == 1 || targets.Exists(row => row.Place < place), "Nobody is left to climb over.");
            // A set, so a rival that was offered twice would make the count too small.
            return [.. targets.Select(row => row.Rival!.Number)];
        }
    }

    [Fact]
    public void A_list_that_is_fetched_anew_after_a_login_keeps_its_rivals()
    {
        using var game = new ServerGame(with: [typeof(Ring)]);
        var before = Look();
        game.Clock.Now += TimeSpan.FromMinutes(1);
        game.Login();
        // The first look after the login gives the same rivals in the same order, and the one
        // after it gives others. Swapping these two checks would break the test, as each calls
        // `Look` anew.
        Assert.Equal(before, Look());
        Assert.NotEqual(before, Look());

        List<int> Look() => game.Do(game.Feature<Ring>().Targets).ConvertAll(row => row.Rival!.Number);
    }

    [Fact]
    public void A_fight_takes_a_chance_and_is_settled_once()
    {
        // Fifty Prisms would pay for a second purchase at 20, so the refusal further down comes
        // from the limit and not from the purse.
        using var game = new ServerGame(player => player.Bag.Add([(Prisms, 50)], 0), with: [typeof(Ring)]);
        var ring = game.Feature<Ring>();
        Assert.Throws<Refusal>(() => game.Do(player => ring.Begin(player, "900001"))); // not on offer
        var target = game.Do(ring.Targets)[0].Rival!.UserId;
        Assert.Throws<Refusal>(() => game.Do(player => ring.End(player, target, isWon: true))); // never begun

        game.Do(player => ring.Begin(player, target));
        var won = game.Do(player => ring.End(player, target, isWon: true));
        // Ending the same fight again, even with another result, returns the first outcome and
        // pays nothing.
        var again = game.Do(player => ring.End(player, target, isWon: false));
        Assert.Equal((20, 7), (won.Outcome.PointsGained, won.Rewards.Single().Count));
        Assert.Equal((won.Outcome, 0), (again.Outcome, again.Rewards.Count));

        // The second is never reported, and lost when the third begins.
        game.Do(player => ring.Begin(player, target));
        // Both free chances are used. This attempt returns a hindrance instead of throwing, and it
        // is not counted as a fight below.
        Assert.Equal(Hindrance.NoChance, game.Do(player => ring.Begin(player, target)));
        Assert.Equal(20, game.Do(ring.Buy).Single().Count);
        Assert.Throws<Refusal>(() => game.Do(ring.Buy));
        Assert.Equal(Hindrance.None, game.Do(player => ring.Begin(player, target)));
        // The newest log comes first: the unreported second fight cost 10 points, the first
        // brought 20. The third is still open and has no log yet.
        Assert.Equal([-10, 20], game.Do(ring.RecordOf).Logs.Select(log => log.PointsGained));
        Assert.Equal(3, game.Do(ring.RecordOf).Week.Fights);
    }

    [Fact]
    public void Attacks_wait_for_the_first_fight_and_its_end_and_can_be_paid_back()
    {
        using var game = new ServerGame(with: [typeof(Ring)]);
        var ring = game.Feature<Ring>();
        var target = game.Do(ring.Targets)[0].Rival!.UserId;
        game.Wait(TimeSpan.FromHours(1));
        game.Do(player => ring.Begin(player, target));
        game.Wait(TimeSpan.FromHours(1));
        // One hour passed before the first fight and one during it, and neither brought an attack.
        Assert.Empty(game.Do(ring.RecordOf).Logs);

        game.Do(player => ring.End(player, target, isWon: true));
        game.Wait(TimeSpan.FromHours(1));
        // Logs that are not the player's own attacks are those of rivals who attacked. Comparing
        // them with two values also fixes their number at two for this hour.
        var lost = game.Do(ring.RecordOf).Logs.FindAll(log => !log.IsAttack); // one card of militia defends nothing
        Assert.Equal([true, true], lost.Select(log => log.OffersRevenge && log.PointsGained < 0));

        // A log keeps only the rival's number, and the user id is that number counted from
        // `FirstUserId`.
        var attacker = $"{Rival.FirstUserId + lost[0].Rival}";
        game.Do(player => ring.Begin(player, attacker));
        // Names the log that is paid back. That one no longer offers revenge, while the other
        // still does.
        game.Do(player => ring.End(player, attacker, isWon: true, lost[0].Id));
        Assert.Equal([lost[1].Id], game.Do(ring.RecordOf).Logs.Where(log => log.OffersRevenge).Select(log => log.Id));
    }

    [Fact]
    public void A_year_away_pays_each_reward_once_and_costs_nothing_more()
    {
        using var game = new ServerGame(with: [typeof(Ring)]);
        var ring = game.Feature<Ring>();
        game.Do(player => ring.RecordOf(player).Points = 600);
        var target = game.Do(ring.Targets)[0].Rival!.UserId;
        game.Do(player => ring.Begin(player, target));
        game.Do(player => ring.End(player, target, isWon: true));

        for (var year = 0; year < 2; year++)
        {
            game.Clock.Now += TimeSpan.FromDays(365);
            game.Login();
            // The same four mails after the second year as after the first, so an absence over
            // many days, weeks and seasons does not pile them up.
            Assert.Equal([DayMail, WeekMail, BoxesMail, SeasonMail], KindsOfMails(game));
            // Two of the three boxes were reached, and their single items are joined to one item
            // with a count of two.
            Assert.Equal(2, game.Saved.Mails.Single(mail => mail.Title == $"mail_{BoxesMail}_title").Items.Single().Count);
            if (year > 0) continue;
            var record = game.Saved.Contests["ring"];
            // A year spans about thirteen seasons, but the points are halved only once. The three
            // logs are the player's fight and two attacks by rivals, so the long absence brought
            // no more than these.
            Assert.Equal((3, (600 + record.Logs.Sum(log => log.PointsGained)) / 2), (record.Logs.Count, record.Points));
        }
    }

    [Fact]
    public void A_ladder_gives_the_beaten_place_and_begins_anew_with_the_season()
    {
        using var game = new ServerGame(with: [typeof(Ladder)]);
        var ladder = game.Feature<Ladder>();
        var target = game.Do(ladder.Targets)[0];
        // The place the player saw is passed along with the rival. If it is no longer right, the
        // fight does not begin, and no fight number is used up: the next one is "1".
        Assert.Equal(Hindrance.TargetMoved, game.Do(player => ladder.Begin(player, target with { Place = 7 })));
        game.Do(player => ladder.Begin(player, target));
        // Longer than the three minutes of `LongestFight`, and another four follow after the
        // login. The win still has to count.
        game.Wait(TimeSpan.FromMinutes(4)); // the machine has slept
        game.Do(player => player.LogoutTime = game.Clock.Now.ToUnixTimeMilliseconds());
        game.Login(); // the connection was lost meanwhile
        game.Wait(TimeSpan.FromMinutes(4));
        var won = game.Do(player => ladder.End(player, "1"));
        // The winner takes the beaten place and the rival moves down by one.
        Assert.Equal((201, target.Place, target.Place + 1), (won.PlaceBefore, won.Place, won.RivalPlace));

        // The next is left, and its time is over; then the day's attack takes one place.
        game.Do(player => ladder.Begin(player, ladder.Targets(player)[0]));
        // Puts the logout a moment after the beginning of the fight. The half hour that follows
        // without a login uses up its time, so it is lost although `End` reports a win.
        game.Wait(TimeSpan.FromSeconds(1));
        game.Do(player => player.LogoutTime = game.Clock.Now.ToUnixTimeMilliseconds());
        game.Wait(TimeSpan.FromMinutes(30));
        Assert.False(game.Do(player => ladder.End(player, "2")).IsWon);
        Assert.Equal(target.Place + 1, game.Do(ladder.RankingOf).Own.Place);

        // A season has 28 days, so the player stands at 201 again, while the place at the end of
        // the last season can still be read.
        game.Wait(TimeSpan.FromDays(28));
        Assert.Equal((201, target.Place + 1),
            game.Do(player => (ladder.RankingOf(player).Own.Place, ladder.OwnBefore(player)!.Place)));
    }

    [Fact]
    public void A_fight_that_ends_after_its_contest_changes_nothing()
    {
        using var game = new ServerGame(with: [typeof(Ring)]);
        var ring = game.Feature<Ring>();
        // The week turns at 04:00, but its contest stops half an hour earlier. A fight may begin
        // at 03:29 and is too late when it ends at 03:30.
        game.Clock.Now = new(2030, 5, 6, 3, 29, 0, TimeSpan.Zero);
        var target = game.Do(ring.Targets)[0].Rival!.UserId;
        game.Do(player => ring.Begin(player, target));
        game.Wait(TimeSpan.FromMinutes(1));

        var (outcome, rewards) = game.Do(player => ring.End(player, target, isWon: true));
        Assert.Equal((true, 0, 0), (outcome.IsLate, outcome.PointsGained, rewards.Count));
        Assert.Equal(Hindrance.NotRunning, game.Do(player => ring.Begin(player, target)));
    }

    /// <summary>
    /// Skips the mail that the player has from the start and reads the kind out of the title:
    /// "mail_901_title" gives 901.
    /// </summary>
    static IEnumerable<int> KindsOfMails(ServerGame game) =>
        game.Saved.Mails.Skip(1).Select(mail => int.Parse(mail.Title.Split('_')[1]));

    class Ring : RingHandlers
    {
        /// <summary>
        /// Can be changed while the game runs, because `Size` reads it on each call.
        /// </summary>
        public int Many { get; set; } = Rivals.Count;

        protected override string Name => "ring";
        protected override int Size => Many;
        protected override FormationType Defence => FormationType.Pvp;
        protected override ChancePrices Prices => TwoFreeAndOneMore;
        protected override int BoxMail => BoxesMail;

        protected override IEnumerable<ContestBox> Boxes =>
        [
            ContestBox.Of(1, "[[1,1]]", "[[1100002,1]]"), ContestBox.Of(2, "[[2,5000]]", "[[1100002,1]]"),
            ContestBox.Of(3, "[[3,1]]", "[[1100002,1]]"),
        ];

        public List<Standing> Targets(Player player) => OfferTargets(player);

        public List<Item> Buy(Player player) => ChancesOf(player).Buy();

        /// <summary>
        /// `Aim` comes first and throws for a user who is not on offer. Other obstacles, such as a
        /// missing chance, come back from `BeginFight` as a `Hindrance`.
        /// </summary>
        public Hindrance Begin(Player player, string target)
        {
            Aim(player, target);
            return BeginFight(player);
        }

        public (FightOutcome Outcome, List<Item> Rewards) End(Player player, string target, bool isWon, string revenged = "") =>
            EndFight(player, target, isWon, revenged);

        protected override string RewardOfFight(bool isWon) => isWon ? "[[1100001,7]]" : "";

        /// <summary>
        /// A period other than day and week is paid as the season. The player's place goes into the
        /// mail.
        /// </summary>
        protected override void PayPlace(Player player, Period period, Ranking ranking) => player.AddReward(
            period switch { Period.Day => DayMail, Period.Week => WeekMail, _ => SeasonMail },
            Now, [(Coins, 1)], ranking.Own.Place);
    }

    class Ladder : LadderHandlers
    {
        public int Many { get; set; } = Rivals.Count;

        protected override string Name => "ladder";
        protected override FormationType Defence => FormationType.NftDefense;
        protected override ChancePrices Prices => TwoFreeAndOneMore;
        protected override Period Lasts => Period.Season;
        protected override long? LongestFight => 3 * GameDay.Minute;

        /// <summary>
        /// Cuts the base's field down to `Many`, so that a test can leave fewer rivals than a
        /// ladder would offer.
        /// </summary>
        protected override IEnumerable<Rival> Field(Player player) => base.Field(player).Take(Many);

        public List<Standing> Targets(Player player) => OfferTargets(player);

        /// <summary>
        /// Hands on the place as it was shown, so that the base can tell whether the target has
        /// moved since.
        /// </summary>
        public Hindrance Begin(Player player, Standing target)
        {
            Aim(player, target.Rival!.UserId);
            return BeginFight(player, target.Place);
        }

        /// <summary>
        /// Reports a win each time; the outcome can still be a defeat if the fight's time is over.
        /// </summary>
        public FightOutcome End(Player player, string fight) => EndFight(player, fight, isWon: true).Outcome;

        public Standing? OwnBefore(Player player) => LadderBefore(player).Own;

        protected override void PayPlace(Player player, Period period, Ranking ranking) { }
    }
}
