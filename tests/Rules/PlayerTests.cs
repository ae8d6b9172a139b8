/*
 * Feeds the player's proxies with item lists, a server time, buffs and settings, and checks the
 * totals, deadlines and rates they derive. The constructor starts a host, loads the tables and
 * registers the feature proxies afresh for each case, and Dispose stops them again. The proxies
 * are static singletons, so the cases rely on that pairing and on the shared collection, which
 * keeps them from running side by side.
 */
using Logic;
using OrvEngine;
using OrvGame;
using OrvTable;
using Target = OrvGame.AttributeBuffsDataProxy.Target;

namespace OrvTests;

/// <summary>What the client makes of the player's data.</summary>
[Collection("host")]
public sealed class PlayerTests : IDisposable
{
    const int Coins = 1100001, Hero = 211010101, Militia = 111070101;

    readonly string mFolder = Directory.CreateTempSubdirectory("dunmarch-player-").FullName;
    readonly HeadlessHost mHost;

    public PlayerTests()
    {
        mHost = new(new() { ContentFolder = TestServer.Content, DataFolder = mFolder, Seed = 1 });
        TableManager.LoadTablePackagedAsset(ContentVersionManager.Instance.LoadTables(0));
        ApplicationFacade.Instance.RegisterFeatureProxies();
    }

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
        // Equal ids stack and different ids stay apart: coins 50 + 20 - 30 leave 40 under id 7,
        // while the Militia entries 7 and 8 keep one of two. Template 12345 ends at zero though
        // two were gained and one lost, so its gains never count. The entry with count 0 is there
        // to change nothing.
        Player.AddItems(new() { Items = { Of(first, gain), Of(second, more), Of(9, 0) } });
        Assert.Equal(template == Coins ? gain + more : 0, Player.CoinCountAdded);
        // Losing 99 of 70 coins stops at 0, and the loss of id 99, which was never gained, must be
        // ignored. An emptied Hero entry is forgotten, while emptied coins and Militia stay known.
        Player.ConsumeBags([Of(first, loss), Of(99, 1)]);
        Assert.Equal(left, Player.GetItemCountById(first));
        Assert.Equal(total, Player.GetItemCountByTemplateId(template));
        Assert.Equal(known, Player.IsHaveItem(first));

        Item Of(ulong id, long count) => new() { ID = id, TempID = template, Count = count };
    }

    [Theory]
    [InlineData(50, 60, 50)]
    [InlineData(50, 20, 30)]
    [InlineData(50, 0, 0)]
    public void Shown_gains_no_longer_wait(long gained, long shown, long waiting)
    {
        Player.AddItems(new() { Items = { new Item { ID = 1, TempID = Coins, Count = gained } } });
        // Showing 20 of 50 leaves 30 waiting. Zero clears everything, and 60, more than is
        // waiting, changes nothing.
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
        Player.CaculateReStartTimeStamp();
        // The game's day ends at 04:00 UTC and the calendar's at midnight: a login at 23:30 has
        // 4.5 and 0.5 hours left. A login at exactly 04:00 already belongs to the new day and gets
        // 24. Both deadlines lie 5 to 13 seconds behind the boundary.
        foreach (var (hours, deadline) in new[] { (day, Player.NextDayTimeStamp), (logDay, Player.NextDayLogTimeStamp) })
            Assert.InRange((deadline - now) / 1000 - hours * 3600, 5, 13);

        // The condition never holds, so the host runs the full two seconds, and the server time
        // must advance by about 2000 ms.
        mHost.RunUntil(() => false, 2);
        Assert.InRange(Player.GetTimeStamp() - now, 1990, 2050);
    }

    [Theory]
    [InlineData(BattleType.PVE, Target.Soldier, .2f)]
    [InlineData(BattleType.PVP, Target.Soldier, .05f)]
    [InlineData(BattleType.PVE, Target.Hero, 0)]
    public void Buffs_count_for_their_battles_and_targets(BattleType battle, Target target, float rate)
    {
        // Values are ten-thousandths, multiplied by the buff's count. In PVE both buffs apply:
        // (500 * 3 + 500) / 10000 = 0.2. In PVP only the one with UseScene 3 does: 500 / 10000 =
        // 0.05. UseTarget 1 gives heroes nothing, and the unknown attribute adds to none of the
        // three results.
        const int HitPoints = 10002, Unknown = 9;
        var buffs = new Buffs(
            (new() { AttributeId = [HitPoints, Unknown], ModifyValue = [500, 1], UseScene = 1, UseTarget = 1 }, 3),
            (new() { AttributeId = [HitPoints], ModifyValue = [500], UseScene = 3, UseTarget = 1 }, 1));
        Assert.Equal((rate, 0, 0), buffs.GetPowerBuffPercentage(battle, target));
    }

    [Fact]
    public void Settings_are_there_again_after_a_restart()
    {
        UserDataManager.Instance.SettingData.MUsicOn.Value = false;
        UserDataManager.Instance.SaveSettingDataToLocal();
        UserDataManager.Instance.Dispose();
        // With the settings disposed the proxy answers true, so the false after Init can only come
        // from what was saved.
        Assert.True(Player.MusicOn);
        UserDataManager.Instance.Init();
        Assert.False(Player.MusicOn);
        Assert.True(Player.SoundOn);
    }

    public void Dispose()
    {
        GameBoot.Stop();
        mHost.Dispose();
        Directory.Delete(mFolder, recursive: true);
    }

    sealed class Buffs : BaseAttributeBuffs
    {
        /// <summary>
        /// Passes each buff with its count to the base class, so a test can state its buffs without
        /// going through the player's data.
        /// </summary>
        public Buffs(params (Tab_AttributeBuff Buff, int Count)[] buffs)
        {
            foreach (var (buff, count) in buffs) Add(buff, count);
        }
    }
}
