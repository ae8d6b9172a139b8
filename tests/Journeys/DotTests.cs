/*
 * Starts from an account on which Settle has finished everything, and lets the rows of sWaiting
 * for one account number undo single parts of it, so the dots that have to be lit can be read from
 * the table. The rows of sNew work the other way round: their dots are lit until the client
 * remembers a look, so the looks of the other accounts are applied. The result is checked by the
 * lit leaves and by the words beside the dots on the screens that VisitAll reaches. Two more tests
 * compare a new week with a new start and make sure that no leaf lacks a row.
 */
using System.Numerics;
using Logic;
using OrvEngine;
using OrvServer;
using static Logic.CumulativePayType;
using static OrvGame.RedDotEnum;

namespace OrvTests;

/// <summary>
/// Every red dot of the game, on four accounts. In each something else waits, so that a dot is lit in one and dark in another, and
/// none goes by what belongs to its neighbour.
/// </summary>
[Collection("host")]
public class DotTests
{
    const int Stages = 76; // all is open, and the second seven days can run
    const int BlueFlag = 3100001, RedFlag = 3100002;

    /// <summary>
    /// The leaves are gathered by their attribute, so a new one joins by itself and
    /// No_dot_is_forgotten_here fails until it has a row. They are sorted because the comparisons
    /// below rely on the order.
    /// </summary>
    static readonly List<RedDotEnum> sLeaves =
        [.. MarkedMethods.Marked<RedDotLeafAttribute>().Select(found => found.Mark.Leaf).Order()];

    // The account, a dot that is lit there, and what has to wait for that.
    static readonly (int Account, RedDotEnum Dot, Action<Player> Wait)[] sWaiting =
    [
        (2, Root_MasterChallenge, player => player.ClaimedMilestones.Clear()),
        (3, Root_FastIdel, player => player.Today.FastMarches = 0),
        (4, Root_FastIdel, player => player.Today.FreeMarches = 0),
        (1, Root_Shop, player => player.Bought.Clear()),
        (2, Root_BattleCard, player => player.Bag.Add([(Coins, 5000)], 0)),
        (3, Root_LeftSidebar_LevelReward, player => player.ClaimedLevels.Clear()),
        (4, Root_LeftSidebar_FirstCharge, player => player.FirstChargeAt = player.CreateTime),
        (1, Root_RightSidebar_Mail, player => player.AddReward(1, player.CreateTime, [(Coins, 1)])),
        (2, Root_RightSidebar_Task_Daily, player => player.DailyTasks.ClaimedTasks.Clear()),
        (3, Root_RightSidebar_Task_Weekly, player => player.WeeklyTasks.Score = 40),
        (1, Root_LeftSidebar_Activity_SignIn, player => player.LastSignDay = 0),
        (4, Root_LeftSidebar_Activity_SevenDay, player => player.Targets = new(IsSecondSet: true, player.CreateTime)),
        (1, Root_HeroUpgrade_Hero, player => player.Bag.Add([(Ysolde - 1, 50)], 0)),
        (2, Root_HeroUpgrade_NFTHero, player => player.Bag.Add([(Currencies.Oathmarks, 5000)], 0)),

        (3, Root_Territory_Recruit, player => player.Bag.Add([(Laurel, 20)], 0)),
        (4, Root_Territory_BattleHall_Inspire, player => player.Today.ChancesUsed.Remove("battle_hall")),
        (1, Root_Territory_BattleHall_BlueFlag, player => player.Bag.Add([(BlueFlag, 1)], 0)),
        (2, Root_Territory_BattleHall_RedFlag, player => player.Bag.Add([(RedFlag, 1)], 0)),
        (1, Root_Territory_Guild_Sign, player => player.Today.GuildSigned = false),
        (2, Root_Territory_Guild_Donate, player => player.Today.CoinDonations = 2),
        (3, Root_Territory_Guild_Donate, player => player.Today.FragmentDonations = 2),
        (3, Root_Territory_Guild_Setting_Verify, player => player.Guild!.Applicants.Add(new(Rival: 77, Day: 0))),
        (4, Root_Territory_Guild_UnJoin, player => (player.Guild, player.War) = (null, new())),
        (1, Root_Territory_Guild_Activity_Arena_Challenge, player => player.Today.ChancesUsed.Remove("guild_arena")),
        (2, Root_Territory_Guild_Activity_Arena_TaskBox, player => player.Contests["guild_arena"].Week.Fights = 3),
        (3, Root_Territory_Guild_Activity_Arena_UnEnroll, player => player.War = new()),

        (1, Root_Challenge_SpDungeon, player => player.Today.ChancesUsed.Remove("species_dungeon")),
        (2, Root_Challenge_DailyMoney, player => player.Today.ChancesUsed.Remove("daily_gold")),
        (3, Root_Challenge_DailyBoss, player => player.Today.ChancesUsed.Remove("daily_boss")),
        (4, Root_Challenge_Tower_Reward, player => player.ClaimedTowerFloors.Clear()),
        (2, Root_Challenge_Arena_Reward_Normal, player => player.Contests["arena"].Week.MostPoints = 100),
        (1, Root_Challenge_Arena_Legend, AdmitToHighRing),
        (3, Root_Challenge_Arena_Legend, AdmitToHighRing),
        (3, Root_Challenge_Arena_Reward_Legend, player => player.Contests["legend_arena"].Week.Wins = 5),
        (1, Root_Challenge_NFTArena_Challenge, player => player.Today.ChancesUsed.Remove("nft_arena")),
        (2, Root_Challenge_NFTArena_Task, player => player.Contests["nft_arena"].Week.Wins = 5),
        (3, Root_Challenge_NFTArena_BattleLog, player => player.Contests["nft_arena"].Logs.Add(
            new("1", player.CreateTime, Rival: 4, RivalPower: 1, IsAttack: false, IsWon: false, PlacesGained: 0, PointsGained: 0))),

        (1, Root_LeftSidebar_DiceBoard, player => player.Today.FreeThrows = 0),
        (2, Root_LeftSidebar_DiceBoard, player => player.Today.BoardTasks.ClaimedTasks.Clear()),
        (2, Root_DiceBoard_Task_Daily, _ => { }),
        (3, Root_LeftSidebar_DiceBoard, player => player.Board.Tasks.Counts["tb_11"] = 15),
        (3, Root_DiceBoard_Task_Activity, _ => { }),

        (1, Root_LeftSidebar_SpecialOffer_DailyRechargeBag_FreeClaim, player => player.Today.BagGifts.Clear()),
        (3, Root_LeftSidebar_SpecialOffer_DailyRechargeBag_FreeClaim, player => player.Today.BagGifts.Clear()),
        (2, Root_LeftSidebar_SpecialOffer_DailyRechargeBag_ThirdClaim, player => player.DailyBag.Bought = 3),
        (3, Root_LeftSidebar_SpecialOffer_DailyRechargeBag_FifthClaim, player =>
            (player.DailyBag.Bought, player.DailyBag.Claimed) = (5, [3])),
        (4, Root_LeftSidebar_SpecialOffer_RoundRechargeBag_FreeClaim, player => player.ValuePacks.Clear()),
        (1, Root_LeftSidebar_SpecialOffer_HeroDraw_OpenOne, player => player.Today.FreeVaultDraws = 0),
        (2, Root_LeftSidebar_SpecialOffer_HeroDraw_OpenOne, player => player.Bag.Add([(VaultKey, 10)], 0)),
        (2, Root_LeftSidebar_SpecialOffer_HeroDraw_OpenFive, _ => { }),
        (3, Root_LeftSidebar_SpecialOffer_HeroDraw_PointReward, player => player.Vault.Points = 1000),
        (2, Root_LeftSidebar_SpecialOffer_VipCharge, player => player.PrivilegeEnds.Clear()),
    ];

    // The account in which the player has not seen something new, its dot, and what the client remembers of a look at it.
    static readonly (int Account, RedDotEnum Dot, Action<UserDataByID> Look)[] sNew =
    [
        (1, Root_Avatar, seen => seen.AvatarList.AddRange(TableManager.GetItem().Keys)),
        (1, Root_RightSidebar_Announcement, seen =>
            seen.OpenedAnnouncements.AddRange(AnnouncementProxy.Instance.GetCurrentAnnounceData())),
        (2, Root_Territory_ExchangeShop, seen => seen.OpenedExchangeShopID.AddRange(TableManager.GetExchangeShopBase().Keys)),
        (2, Root_Territory_Guild_Shop, seen => seen.guildShopRefreshTimeRecord = GuildProxy.Instance.shopLastRefreshTime),
        (4, Root_LeftSidebar_SpecialOffer_DailyRechargeBag_ThirdRewardChange, _ => RechargeProxy.SaveRewardListAll(3)),
        (1, Root_LeftSidebar_SpecialOffer_DailyRechargeBag_FifthRewardChange, _ => RechargeProxy.SaveRewardListAll(4)),
        (4, Root_LeftSidebar_SpecialOffer_HeroDraw_OpenChangePool, _ =>
            ActivityLotteryProxy.Instance.ChangeLotteryPoolOpen(ActivityLotteryProxy.Vault)),
        (1, Root_LeftSidebar_SpecialOffer_CumulativeCoin, _ => Spending.SetNewActivity2Old(CumulativeCoin)),
        (2, Root_LeftSidebar_SpecialOffer_CumulativeDiamond, _ => Spending.SetNewActivity2Old(CumulativeDiamond)),
        (3, Root_LeftSidebar_SpecialOffer_CumulativePay, _ => Spending.SetNewActivity2Old(CumulativePay)),
    ];

    static CumulativePayProxy Spending => CumulativePayProxy.Instance;

    // The screens with lit dots, and what these lie on.
    [Theory]
    [InlineData(1,
        "Home: Wayfarer 100001, Board, Events, Offers, Mail, News",
        "Bar: Shop, Cards, Quarters, Challenges",
        "Daily Bag: Daily Bag, Vault of Heroes, Crown Week, For five bags",
        "Lord - Mordrec: Daily Bag, Vault of Heroes, Crown Week, Free",
        "CardListPage: Heroes",
        "VenturesPage: Guild House, Hall of Banners",
        "Hall of Banners: Hang a blue flag",
        "Guild House: Sign in, Banner War",
        "ChallengePage: Proving Grounds, Rings of Shields, Triad Ring",
        "Proving Grounds: Proving Grounds",
        "Rings of Shields: High Ring",
        "Triad Ring: Fight")]
    [InlineData(2,
        "Home: Orders, Board, Offers, Milestones",
        "Bar: Cards, Quarters, Challenges",
        "Orders of the Day: Today",
        "Daily Bag: Daily Bag, Vault of Heroes, March Pass, Prism Week",
        "Lord - Mordrec: Daily Bag, Vault of Heroes, March Pass, Prism Week, Open, Open 10",
        "Wayfarer's Board: Tasks",
        "CardListPage: Gilded",
        "VenturesPage: Guild House, Tarn Market, Hall of Banners",
        "Hall of Banners: Hang a red flag",
        "Guild House: Donate, Shop, Banner War",
        "ChallengePage: Toll Road, Rings of Shields, Triad Ring",
        "Rings of Shields: Rewards",
        "Triad Ring: Rewards")]
    [InlineData(3,
        "Home: Orders, Board, Offers, Renown, Fast",
        "Bar: Quarters, Challenges",
        "Orders of the Day: This week",
        "Daily Bag: Daily Bag, Vault of Heroes, Patron's Week",
        "Lord - Mordrec: Daily Bag, Vault of Heroes, Patron's Week",
        "Wayfarer's Board: Tasks",
        "VenturesPage: Muster Hall, Guild House",
        "Guild House: Donate, Banner War, Settings",
        "ChallengePage: Beast Hunt, Rings of Shields, Triad Ring",
        "Rings of Shields: High Ring, Rewards",
        "Triad Ring: Log")]
    [InlineData(4,
        "Home: Starter, Events, Offers, Fast",
        "Bar: Quarters",
        "Daily Bag: Daily Bag, Value Packs, Vault of Heroes, For three bags",
        "Lord - Mordrec: Daily Bag, Value Packs, Vault of Heroes, Change",
        "VenturesPage: Guild House, Hall of Banners",
        "Hall of Banners: Inspire",
        "ChallengePage: Beacon Tower",
        "Beacon Tower 1: Rewards")]
    public void Dots_are_lit_where_something_waits_and_only_there(int account, params string[] screens)
    {
        using var game = TestGame.InGuild((server, player) =>
        {
            Settle(server, player);
            // Has to follow Settle, which would wipe out what the rows set up: it replaces the
            // contests, for example, and clears the mails.
            foreach (var row in sWaiting.Where(row => row.Account == account)) row.Wait(player);
        }, Stages);
        ConsoleCommand.AskForCumulativePay(); // only developers see these offers
        game.Play(seconds: 30);
        // Takes the looks of all other accounts, so that only this account's own rows stay new.
        // For account 2 that leaves the exchange shop, the guild shop and the diamond offer. It
        // waits until the game has played, as some looks copy what the client knows by then, such
        // as the announcements or the refresh time of the guild's shop.
        foreach (var row in sNew.Where(row => row.Account != account)) row.Look(UserDataManager.Instance.UserDataByID);
        // The looks above are largely written straight into the remembered data, so the dots are
        // told to check again and get a second to do so.
        UIManager.Instance.RefreshSoon();
        game.Play(seconds: 1);
        // Rows with an empty Wait belong here too. They name a dot that is lit by the cause in
        // another row of the same account: the ten keys of account 2 light both OpenOne and
        // OpenFive.
        var waiting = sWaiting.Where(row => row.Account == account).Select(row => row.Dot);
        // Duplicates are not removed, so a dot may have rows in several accounts but only one
        // within an account. Both sides are sorted, since Where keeps the order of sLeaves.
        Assert.Equal(waiting.Concat(sNew.Where(row => row.Account == account).Select(row => row.Dot)).Order(),
            sLeaves.Where(IsLit));

        // Screens without a lit dot are left out, and the others have to come in the order of the
        // tour. A line such as "Beacon Tower 1: Rewards" is the title of the form, then the words
        // found for each of its dots.
        Assert.Equal(screens, from visit in game.VisitAll()
                              let places = DotsOn(visit.Form)
                              where places != ""
                              select $"{visit.Title}: {places}");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_week_lights_the_same_dots_as_a_new_start(bool isOffline)
    {
        // Settle goes in without any rows, so nothing waits before the skip and the dots that are
        // compared come from the change of the week.
        using var game = TestGame.InGuild(Settle, Stages);
        game.Play(seconds: 15);
        // Offline, the client misses the moment when the week turns and has to learn of it after
        // connecting again. Online, it is there when it happens.
        if (isOffline) game.Disconnect();
        game.SkipTo(PreparedRing.SeasonEnd.AddMinutes(31));
        game.Until(() => IsLoggedIn, seconds: 30);
        game.Play(seconds: 15);
        // ToList fixes the result before the restart. Left as a query it would run only in the
        // assertion and compare the new start with itself.
        var lit = sLeaves.Where(IsLit).ToList();
        game.StartAgain();
        game.UntilHome();
        game.Play(seconds: 15);
        // The dots after the new start are the expected side: a fresh login reads everything anew,
        // so the running game has to have reached the same.
        Assert.Equal(sLeaves.Where(IsLit), lit);
    }

    /// <summary>
    /// Distinct is needed because one dot may have rows in several accounts. sLeaves is taken as it
    /// is, so a leaf that is marked twice fails here as well.
    /// </summary>
    [Fact]
    public void No_dot_is_forgotten_here() =>
        Assert.Equal(sLeaves, sWaiting.Select(row => row.Dot).Concat(sNew.Select(row => row.Dot)).Distinct().Order());

    // An account for which nothing waits anywhere.
    static void Settle(Game game, Player player)
    {
        game.Lead(player);
        // A guild that has not enrolled lights a dot of its own, which account 3 gets back by
        // setting an empty War.
        game.Enrol(player);
        player.JoinTriad();
        player.Mails.Clear();
        // Coins, flags and hero fragments can be spent on something that has a dot, so none may be
        // left over. The rows give back just one kind: 5000 coins light the cards of account 2, a
        // single flag its place in the hall.
        player.Bag.Items.RemoveAll(item => item.TempID == Coins
            || ItemHelper.GetItemType(item.TempID) is ItemHelper.ITEM_TYPE_BATTLE_HALL_FLAG or ItemHelper.ITEM_TYPE_HERO_FRAGMENT);
        // Counts every deal as bought once at this moment, which also uses up what the shop would
        // offer for free. Account 1 clears the list to light the shop.
        player.Bought = TableManager.GetDeal().Keys.ToDictionary(good => good, _ => new Player.Purchases(1, game.Now));
        player.ValuePacks = TableManager.GetRoundRechargeGroup().Keys
            .ToDictionary(pack => pack, _ => new Player.Purchases(1, game.Now));
        // Goes well past the 76 stages of the account, so no reward of a level is left to claim.
        player.ClaimedLevels = [.. Enumerable.Range(1, 200)];
        player.ClaimedMilestones = [.. TableManager.GetMasterChallenge().Keys];
        player.ClaimedTowerFloors = [.. Enumerable.Range(1, 200)];
        player.DailyTasks.ClaimedTasks = player.WeeklyTasks.ClaimedTasks = [.. TableManager.GetTask().Keys];
        // Beginning at 0 puts the seven days far in the past. Account 4 lets them begin when the
        // player was created, and then they run.
        player.Targets = new(IsSecondSet: true, BeganAt: 0);
        // The rows index these contests without looking whether they exist, so each needs an
        // entry. A fresh one has no fights, wins or points that could earn a reward.
        foreach (var contest in (string[])["arena", "legend_arena", "nft_arena", "guild_arena"]) player.Contests[contest] = new();

        // The three donations of each kind count as used up. With 2 there is one left, and
        // accounts 2 and 3 test coins and fragments apart, as either has to light the same dot.
        var today = player.Today;
        // The day of the last sign-in is today's, so nothing is left to sign. Account 1 sets it to
        // 0.
        player.LastSignDay = today.Day;
        (today.GuildSigned, today.CoinDonations, today.FragmentDonations) = (true, 3, 3);
        (today.FastMarches, today.FreeMarches, today.FreeVaultDraws, today.FreeThrows) = (1, 1, 1, 5);
        today.BoardTasks.ClaimedTasks = [.. TableManager.GetActivityTask().Keys];
        today.BagGifts = [1];
        // Nine used chances leave none in these modes. A row lights its dot by removing the entry,
        // which makes the mode count as unused today.
        today.ChancesUsed = ((string[])["species_dungeon", "daily_gold", "daily_boss", "nft_arena", "guild_arena", "battle_hall"])
            .ToDictionary(mode => mode, _ => 9);
    }

    /// <summary>
    /// The 300 points open the high ring but would earn the boxes of the normal one too, so these
    /// are entered as claimed and only the ring's own dot is lit. Account 2 does the reverse, with
    /// 100 points and no box claimed.
    /// </summary>
    static void AdmitToHighRing(Player player) =>
        player.Contests["arena"].Week = new() { MostPoints = 300, ClaimedBoxes = [1, 2, 3] };

    // What is written on everything that has a lit dot.
    static string DotsOn(UIBase form) => string.Join(", ", form.Object.GetAllInChildren<RedDotComponent>(inactive: false)
        .Where(dot => dot.imageRedDot.Active).Select(PlaceOf));

    // A dot lies on the upper right corner of its button, or somewhere on a larger thing.
    static string PlaceOf(RedDotComponent dot)
    {
        var rect = dot.Object.Rect;
        // Twice the way from the middle to a corner is the dot's own diagonal: a dot of 40 by 40
        // has about 28 to its corner and so reaches about 57.
        var reach = 2 * Vector3.Distance(rect.Middle, CornerOf(rect));
        // Looks at the clickable things of the whole scene, not only at the dot's parents, because
        // a dot need not be a child of the button on whose corner it lies.
        var button = Scenes.FindAll<Component>().Where(part => part is IPointerClick && part.Transform is RectTransform)
            .MinBy(part => Vector3.Distance(rect.Middle, CornerOf(part.Object.Rect)))!;
        // The nearest corner counts only if it is within reach and its button bears words. A
        // button with just a picture falls through to the search below.
        if (Vector3.Distance(rect.Middle, CornerOf(button.Object.Rect)) < reach && WordsOn(button.Transform) is { } words)
            return words;
        // Climbs from the dot's parent until something bears words, so the closest label wins over
        // the title of the form. The loop has no other end: some ancestor has to have a text with
        // a letter in it.
        for (var part = dot.Transform.Parent!; ; part = part.Parent!)
            if (WordsOn(part) is { } written) return written;
    }

    /// <summary>
    /// Corner plus size is the corner opposite to the one where the rectangle starts. It is turned
    /// into world coordinates because the dot and the button may have different parents.
    /// </summary>
    static Vector3 CornerOf(RectTransform rect) => rect.ToWorld(new(rect.Corner + rect.Size, 0));

    /// <summary>
    /// Texts without a letter are passed over, so a counter such as "12" is not taken for the name
    /// of a button. The result is null when no visible text has a letter.
    /// </summary>
    static string? WordsOn(Transform thing) =>
        thing.Object.GetAllInChildren<Text>(inactive: false).FirstOrDefault(text => text.Value.Any(char.IsLetter))?.Value;
}
