/*
 * Plays through level rewards, bag, portrait and settings, and checks that what the player gains
 * or chooses is kept. The tests start a game with some levels cleared, mostly act through buttons,
 * and compare what the pages show with the client's state in PlayerProxy. Where a test calls
 * StartAgain and waits for home, the values checked afterwards have to come from what was stored.
 * The sorting test instead changes the shared item table for a moment and calls the bag's sorting
 * directly.
 */
using Logic;
using OrvEngine;

namespace OrvTests;

/// <summary>The player's own things: the Road of Renown, the bag, the portrait and the settings.</summary>
[Collection("host")]
public class ProfileTests
{
    const int Purse = 1300001, RedFlag = 3100002;

    static PlayerProxy Player => PlayerProxy.Instance;

    [Fact]
    public void Rewards_of_levels_are_claimed_once_and_make_the_army_stronger()
    {
        using var game = TestGame.AtHome(clearedLevels: 20, player => player.ClaimedLevels.UnionWith([1, 2, 3, 4]));
        var coins = Player.CoinCount;
        game.Press("prefab_side_btn_level_reward");
        var road = game.Until<LevelRewardMainUI>();
        // Level 5 is the first one unclaimed and sits in row 4, as rows count from 0; the list
        // opens two rows before it, at 5 - 3 = 2.
        Assert.Equal(2, road.listView.Nearest);
        game.Press<Button>(button => button.Name == "claimBtn" && button.Object.GetInParents<LevelRewardListItem>()!.Level == 5);
        game.Until<CommonRewardUI>();
        Assert.Equal((coins + 200, "+ 1.0%", "+ 0.3%"), (Player.CoinCount, road.atkValueTxt.Value, road.powerValueTxt.Value));

        game.StartAgain();
        game.UntilHome();
        game.Press("prefab_side_btn_level_reward");
        road = game.Until<LevelRewardMainUI>();
        Assert.False(road.listView.RowAt(4)!.GetComponent<LevelRewardListItem>()!.claimBtn.Object.Active);
        Assert.Equal("+ 1.0%", road.atkValueTxt.Value);

        // From the top, where no great reward is left to announce, a button leads back.
        road.listView.MoveTo(79);
        Assert.False(road.tipRewardBtn.Object.Active);
        game.Press("moveDownBtn");
        // The same distance as at the opening: a level's row is its number less one, and the list
        // stops two rows earlier.
        game.Until(() => road.listView.Nearest == PlayerLevelDataManager.Instance.GetPlayerLevel() - 3);
        Assert.False(road.moveDownBtn.Object.Active || road.moveUpBtn.Object.Active);
        game.Press("backBtn");
        game.UntilHome();
    }

    [Fact]
    public void A_purse_is_used_from_the_bag_and_each_flag_has_its_own_strength()
    {
        using var game = TestGame.AtHome(clearedLevels: 20);
        game.Give((Purse, 2), (RedFlag, 3));
        var coins = Player.CoinCount;
        game.Press("prefab_side_btn_bag");
        game.Press<CommonItemUI1>(cell => cell.mItem?.TempID == Purse);
        game.Press("btnMax");
        game.StopServer();
        game.Until(() => !IsLoggedIn);
        // Pressed without a server, Use must neither spend the purses nor lose the chosen amount;
        // the press after the login then pays for exactly two.
        game.PressWords("Use");
        game.StartServer();
        game.Until(() => IsLoggedIn, seconds: 30);
        game.PressWords("Use");
        game.Until<CommonRewardUI>();
        var gained = 2 * TableManager.GetItemUseValueByID(Purse)!.UseValue;
        Assert.Equal(coins + gained, Player.CoinCount);
        game.Press<CommonItemUI1>(cell => cell.mItem?.TempID == Coins);
        Assert.Equal($"{gained}", game.Until<CommonItemDetail>().commonItem1.countText.Value);
        var bag = Scenes.Find<BagUI>()!;
        Assert.DoesNotContain(Purse, Shown().Select(item => item.TempID));
        Assert.False(bag.emptyObj.Active);

        bag.navigationButtonList.Selected("bag_tab_4");
        // Three flags given together fill three cells of one, since each carries a strength of its
        // own in IParam.
        Assert.Equal([1, 1, 1], Shown().Select(flag => flag.Count));
        Assert.All(Shown(), flag => Assert.InRange(flag.IParam, 100, 500));
        // IParam counts hundredths of a percent, so 390 reads 3.9%; left unset, the text names the
        // whole range, 100 to 500, as 1%–5%.
        Assert.EndsWith(" by 3.9%.", ViewHelper.GetItemDesc(new() { TempID = RedFlag, IParam = 390 }));
        Assert.EndsWith(" by 1%–5%.", ViewHelper.GetItemDesc(new() { TempID = RedFlag }));

        IEnumerable<Item> Shown() => bag.gridView.Shown.Select(cell => cell.Row.GetComponent<CommonItemUI1>()!.mItem!);
    }

    [Fact]
    public void The_bag_sorts_by_the_table_with_the_unsorted_last_and_leaves_the_table_alone()
    {
        using var game = TestGame.AtHome(clearedLevels: 20);
        (int Template, int Sort)[] order = [(RecruitsWrit, 5), (Purse, 5), (Coins, 7), (SoldierChest, 0), (RedFlag, 0)];
        var rows = order.Select(item => TableManager.GetItemByID(item.Template)!).ToList();
        var before = rows.ConvertAll(row => row.Sort);
        foreach (var (row, item) in rows.Zip(order)) row.Sort = item.Sort;
        // The items go in backwards, so the expected order cannot come from the input:
        // RecruitsWrit and Purse share the value 5, and a stable sort by Sort alone would leave
        // them swapped. ConvertAll runs at once and so still reads the altered values.
        var sorted = BagUIMediator.Sorted(order.Reverse().Select(item => new Item { TempID = item.Template }))
            .ConvertAll(item => (item.TempID, TableManager.GetItemByID(item.TempID)!.Sort));
        // Restored before the assertion, because a failed comparison would otherwise leave the
        // shared table altered for other tests.
        foreach (var (row, sort) in rows.Zip(before)) row.Sort = sort;
        Assert.Equal(order, sorted);
    }

    [Fact]
    public void The_first_card_of_a_soldier_brings_a_face_that_the_player_can_wear()
    {
        const int Card = 111240101, Face = 2000013;
        using var game = TestGame.AtHome(clearedLevels: 3);
        game.Give((Card, 1));
        game.Give((Card, 1));
        Assert.Equal(1, Owned(Face));
        game.Press("portrait");
        var mark = Scenes.Find<LevelInfoUI>()!.item.redPoint;
        Assert.True(mark.Active);
        game.Press("item");
        game.Press<LevelAvatarItem>(cell => cell.GetAvatarId() == Face);
        game.Press("confirmBtn");
        game.Until(() => !game.Shows<LevelSelectAvatarUI>());
        // This is the same red point that was lit before the choice; wearing the new face has to
        // put it out.
        Assert.False(mark.Active);
        game.StartAgain();
        game.UntilHome();
        Assert.Equal(Face, Scenes.Find<LevelInfoPanel>()!.portrait.GetAvatarId());
    }

    [Fact]
    public void What_is_switched_off_is_still_off_after_a_new_start()
    {
        string[] switches = ["musicToggle", "soundToggle", "notificToggle", "vibrateToggle", "battleToggle"];
        using var game = TestGame.AtHome(clearedLevels: 3);
        game.Press("prefab_side_btn_setting");
        foreach (var (i, name) in switches.Index())
        {
            game.Press(name);
            // Settings lists its values in the order of the switches, so after the press at index
            // 1 exactly the first two are off. A press that also turned off the next one would
            // give a higher count.
            Assert.Equal(i + 1, Settings().TakeWhile(isOn => !isOn).Count());
        }
        game.StartAgain();
        game.UntilHome();
        game.Press("prefab_side_btn_setting");
        game.Press("musicToggle");
        // A press turns a switch over, so music can only be on now if it came back switched off.
        Assert.Equal([true, false, false, false, false], Settings());
        Assert.False(Scenes.Find<SettingUI>()!.soundToggle.IsOn);

        static bool[] Settings() =>
            [Player.MusicOn, Player.SoundOn, Player.NotificationOn, Player.VibrateOn, Player.BattleEffectOn];
    }
}
