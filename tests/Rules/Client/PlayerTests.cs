/*
 * Checks the client's view of the player: the bag, the server's clock, buffs, privileges, level
 * rewards, boxes and saved data. The tests work on singletons such as PlayerProxy, VipProxy and
 * UserDataManager, so state is shared; xUnit runs the classes of the "host" collection one after
 * another, which keeps them from changing it under each other. A test feeds in what the server
 * would send, moves the clock where needed, then reads the singletons back. Calls depend on order:
 * the server's time has to be set before any deadline is worked out from it.
 */
using Logic;
using OrvTable;
using Target = OrvGame.AttributeBuffsDataProxy.Target;

namespace OrvTests;

/// <summary>What the client makes of the player's data.</summary>
[Collection("host")]
public sealed class PlayerTests : IDisposable
{
    const int Hero = 211010101;

    /// <summary>
    /// xUnit builds a new instance of the class for each test case, so each case gets its own
    /// stage, which Dispose ends.
    /// </summary>
    readonly ClientStage mStage = new();

    static PlayerProxy Player => PlayerProxy.Instance;

    // Two gains, then a loss of the first entry: what is left of it, of its kind in all, and whether the bag still knows it.
    [Theory]
    [InlineData(Coins, 7, 7, 50, 20, 30, 40, 40, true)]
    [InlineData(Coins, 7, 7, 50, 20, 99, 0, 0, true)]
    [InlineData(Militia, 7, 8, 1, 1, 1, 0, 1, true)]
    [InlineData(Hero, 7, 8, 1, 1, 1, 0, 1, false)]
    [InlineData(12345, 7, 7, 1, 1, 1, 0, 0, false)]
    public void The_bag_adds_and_takes(
        int template, ulong first, ulong second, long gain, long more, long loss, long left, long total, bool known)
    {
        // Equal ids pile up in one entry, while ids 7 and 8 stay two entries of one template. The
        // entry with a count of 0 must not alter the sums.
        Player.AddItems(new() { Items = { Of(first, gain), Of(second, more), Of(9, 0) } });
        Assert.Equal(template == Coins ? gain + more : 0, Player.CoinCountAdded);
        // In the first row 50 + 20 - 30 leaves 40. A loss of 99 from 70 stops at 0 instead of
        // going negative, and id 99, which the bag does not hold, is passed over. At 0 the coins
        // and the militia stay known, but the hero and template 12345 are forgotten.
        Player.ConsumeBags([Of(first, loss), Of(99, 1)]);
        Assert.Equal(left, Player.GetItemCountById(first));
        Assert.Equal(total, Player.GetItemCountByTemplateId(template));
        Assert.Equal(known, Player.IsHaveItem(first));

        Item Of(ulong id, long count) => new() { ID = id, TempID = template, Count = count };
    }

    [Fact]
    public void The_bags_own_items_can_be_taken_out()
    {
        Player.AddItems(new() { Items = { new Item { ID = 1, TempID = Coins, Count = 5 } } });
        // What is taken out here is what the bag itself returned, so lowering the entry must not
        // upset the amount still to be subtracted.
        Player.ConsumeBags([Player.GetItemById(1)!]);
        Assert.Equal((0, 0), (Player.CoinCount, Player.GetItemCountById(1)));
    }

    [Theory]
    [InlineData(50, 60, 50)]
    [InlineData(50, 20, 30)]
    [InlineData(50, 0, 0)]
    public void Shown_gains_no_longer_wait(long gained, long shown, long waiting)
    {
        Player.AddItems(new() { Items = { new Item { ID = 1, TempID = Coins, Count = gained } } });
        // 20 shown of 50 leaves 30 waiting. Two cases differ from plain subtraction: 0 clears
        // everything that waits, and 60, more than the 50 waiting, changes nothing.
        Player.ResetCoinForAnimationData(shown);
        Assert.Equal(waiting, Player.CoinCountAdded);
    }

    // Hours from the login to the end of the game's day and of the calendar's.
    [Theory]
    [InlineData("2030-05-01T03:59:59.500Z", 0, 20)]
    [InlineData("2030-05-01T04:00:00Z", 24, 20)]
    [InlineData("2030-05-01T23:30:00Z", 4.5, .5)]
    public void Days_end_by_the_servers_clock(string login, double day, double logDay)
    {
        var now = DateTimeOffset.Parse(login).ToUnixTimeMilliseconds();
        Player.SetServerTime(now);
        // The game's day ends at 04:00 UTC and the calendar's at midnight UTC. A login at 23:30 is
        // therefore 4.5 hours from the one and half an hour from the other, and a login at exactly
        // 04:00 already belongs to the new day, with 24 hours to go.
        Player.CaculateReStartTimeStamp();
        // Both deadlines lie some seconds behind the true end of the day, hence the range of 5 to
        // 13 seconds instead of an exact value.
        foreach (var (hours, deadline) in new[] { (day, Player.NextDayTimeStamp), (logDay, Player.NextDayLogTimeStamp) })
            Assert.InRange((deadline - now) / 1000 - hours * 3600, 5, 13);

        // The server's time runs on by itself after it was set: two seconds of play move it by
        // about 2000 ms.
        mStage.Play(2);
        Assert.InRange(Player.GetTimeStamp() - now, 1990, 2050);
    }

    [Fact]
    public void A_deadline_that_has_passed_is_set_anew()
    {
        const long Login = 1_900_000_000_000, Minute = 60_000;
        // The interval is in minutes and must be set before the deadline is worked out. The first
        // deadline is Login + 10 minutes, which the clock at 11 minutes has passed; the new one
        // counts from the current time, not from the old deadline, so it is 11 + 10 = 21.
        TableManager.GetConfig().SyncDataTimeForToken = 10;
        Player.SetServerTime(Login);
        Player.CaculateReStartTimeStamp();
        Player.ResetNftItemRefreshTime();
        Player.SetServerTime(Login + 11 * Minute);
        Player.CheckDeadlines();
        Assert.Equal(Login + 21 * Minute, Player.RefreshNFTTimeStamp, tolerance: 1000);
    }

    [Theory]
    [InlineData(BattleType.PVE, Target.Soldier, .2f)]
    [InlineData(BattleType.PVP, Target.Soldier, .05f)]
    [InlineData(BattleType.PVE, Target.Hero, 0)]
    public void Buffs_count_for_their_battles_and_targets(BattleType battle, Target target, float rate)
    {
        const int HitPoints = 10001, Unknown = 9;
        // The first buff counts three times and in PVE only, the second once and in both kinds of
        // battle. With 500 standing for .05, PVE gives 3 * .05 + .05 = .2 and PVP just .05. Both
        // are for soldiers, so heroes get 0, and the unknown attribute adds nothing.
        var buffs = new Buffs(
            (new() { AttributeId = [HitPoints, Unknown], ModifyValue = [500, 1], UseScene = 1, UseTarget = 1 }, 3),
            (new() { AttributeId = [HitPoints], ModifyValue = [500], UseScene = 3, UseTarget = 1 }, 1));
        Assert.Equal((rate, 0, 0), buffs.GetPowerBuffPercentage(battle, target));
    }

    // Stages of the player, and the buff that the table below names for it.
    [Theory]
    [InlineData(0, 0)]
    [InlineData(19, 7)]
    [InlineData(20, 8)]
    [InlineData(99, 9)]
    public void A_privilege_gives_the_buff_of_the_players_stage(int level, int buff)
    {
        // Each pair is the level from which a buff holds, and the highest one reached wins: 19
        // still gives 7, 20 gives 8, 99 gives 9, and 0 lies below the first pair and gives none.
        TableManager.GetVipParam()[6] = new() { Id = 6, Value = "[[1,7],[20,8],[50,9]]" };
        Player.CurrentLevel.Value = level;
        // A row in the table grants nothing until the player holds the privilege.
        Assert.Empty(VipProxy.Instance.GetBuffIds());
        VipProxy.Instance.SetPrivileges([new() { Id = 6 }]);
        Assert.Equal(buff == 0 ? [] : [buff], VipProxy.Instance.GetBuffIds());
    }

    [Fact]
    public void Privileges_give_what_their_rows_say_as_long_as_they_last()
    {
        var vip = VipProxy.Instance;
        // "ten" is not a number; reading it has to end in a plain 0 further down, not in an
        // exception.
        foreach (var (id, value) in new[] { (1, "2"), (2, "1.5"), (4, "3600"), (3, "ten") })
            TableManager.GetVipParam()[id] = new() { Id = id, Value = value };
        Assert.Equal((1, 1f, 0), (vip.GetKillCoinFactor(), vip.GetBattleSpeedUp(), vip.GetIdleTimeSecondsAdded()));

        var free = new Privilege { Id = 5, Para = new() { I = 1 } };
        vip.SetPrivileges([new() { Id = 1 }, new() { Id = 2 }, new() { Id = 3 }, new() { Id = 4 }, free]);
        Assert.Equal((1, 1.5f, 3600), (vip.GetKillCoinFactor(), vip.GetBattleSpeedUp(), vip.GetIdleTimeSecondsAdded()));
        Assert.Equal(0, vip.GetMaxKeepOnBattleCount());
        // Tuple members are evaluated from left to right: the first call uses up the single chance
        // given in Para, so the second finds none.
        Assert.Equal((true, false), (vip.CheckAndConsumeIdleFreeChances(), vip.CheckAndConsumeIdleFreeChances()));
        // Privilege 1 alone left the factor at 1 above. Together with privilege 7, whose Para
        // holds 3, the value 2 of row 1 takes effect.
        vip.SetPrivileges([new() { Id = 1 }, new() { Id = 7, Para = new() { I = 3 } }]);
        Assert.Equal(2, vip.GetKillCoinFactor());
    }

    // Rewards taken, the player's level, where the list of rewards scrolls to, and whether one is left to take.
    [Theory]
    [InlineData("2 3 5", 9, 3, true)]
    [InlineData("1 2 3 4", 4, 3, false)]
    [InlineData("", 5, 1, true)]
    [InlineData("", 1, 0, true)]
    public void Level_rewards_are_taken_once(string claimed, int level, int scrollTo, bool left)
    {
        var levels = PlayerLevelDataManager.Instance;
        // The level is not set directly but follows from the amount of experience, kept in the bag
        // as item 1100005. Until the claimed rewards have been reported, nothing is offered.
        Player.AddItems(new() { Items = { new Item { ID = 1, TempID = 1100005, Count = PlayerExperience.NeededFor(level) } } });
        Assert.Equal((level, false), (levels.GetPlayerLevel(), levels.HasCanClaimLevel()));
        var info = new S2C_ClaimedPlayerLevelInfo();
        // Without RemoveEmptyEntries the empty string would give one empty part, on which
        // int.Parse throws.
        info.ClaimedLevelID.AddRange(claimed.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse));
        levels.PlayerClaimedInfoNotify(info);
        // With 2, 3 and 5 taken at level 9 the list scrolls to 3, just before the gap at 4. With
        // all four taken at level 4 it also stops at 3, but nothing is left to take.
        Assert.Equal((scrollTo, left), (levels.GetLastClaimedLevel(), levels.HasCanClaimLevel()));
    }

    [Fact]
    public void A_box_can_be_opened_when_it_has_waited()
    {
        const int Seconds = 7200;
        Player.SetServerTime(1_900_000_000_000);
        Player.SoldierBoxData.HandleSoldierBoxData(null);
        Assert.Equal((0, 0, 0), Player.GetBoxCoundAndCdTime(GameConstant.BOX_TYPE_SOLDIER));
        var box = new Item { ID = 5, TempID = SoldierChest, Count = 1 };
        Player.AddItems(new() { Items = { box } });
        // The box was filled 1800.5 seconds ago. The odd half second keeps the few milliseconds
        // that the test takes from tipping the result into another whole second: 7200 - 1800 =
        // 5400 remain.
        var filledAt = Player.GetTimeStamp() - 1_800_500;
        Player.RefreshBoxTimestamp(GameConstant.BOX_TYPE_SOLDIER, filledAt, box, refreshCurrentBox: true);
        Assert.Equal((1, Seconds, Seconds - 1800), Player.GetBoxCoundAndCdTime(GameConstant.BOX_TYPE_SOLDIER));
        Assert.Equal(0, Player.GetBoxCoundAndCdTime(GameConstant.BOX_TYPE_HERO).Count);
    }

    [Fact]
    public void What_an_account_has_seen_is_its_own()
    {
        var saved = UserDataManager.Instance;
        saved.SoldierGotted(5); // nobody has logged in
        // The first user comes back in the third round, so that 7 must have been saved and loaded
        // again, while the second user in between must not see it. The 5 noted before any login
        // shows up for neither.
        foreach (var (user, seen) in new[] { ("1", false), ("2", false), ("1", true) })
        {
            Player.UserId = user;
            saved.LoadUserDataFromLocalByID();
            Assert.Equal(!seen, saved.SoldierNotGot(7));
            Assert.True(saved.SoldierNotGot(5));
            if (user == "1") saved.SoldierGotted(7);
        }
        saved.SetCumulativePayActivity("CumulativePay:1");
        saved.SetCumulativePayActivity("CumulativeCoin:1");
        saved.SetCumulativePayActivity("CumulativePay:2");
        // One entry is kept for each name before the colon: "CumulativePay:2" drops
        // "CumulativePay:1" and goes to the end, behind the coin entry.
        Assert.Equal(["CumulativeCoin:1", "CumulativePay:2"], saved.UserDataByID.OpenedCumulatives);
    }

    [Fact]
    public void Settings_are_there_again_after_a_restart()
    {
        UserDataManager.Instance.SettingData.MUsicOn.Value = false;
        UserDataManager.Instance.SaveSettingDataToLocal();
        UserDataManager.Instance.Dispose();
        // Dispose drops the settings in memory, so the default is back. This proves that the false
        // read after Init comes from the saved data.
        Assert.True(Player.MusicOn);
        UserDataManager.Instance.Init();
        Assert.False(Player.MusicOn);
        Assert.True(Player.SoundOn);
    }

    public void Dispose() => mStage.Dispose();

    /// <summary>
    /// Fills the base class through its inherited Add, so a test can state its buffs and their
    /// counts in one expression.
    /// </summary>
    sealed class Buffs : BaseAttributeBuffs
    {
        public Buffs(params (Tab_AttributeBuff Buff, int Count)[] buffs)
        {
            foreach (var (buff, count) in buffs) Add(buff, count);
        }
    }
}
