/*
 * Checks how items are merged, counted and written, from reward lists to cells, the coin counter
 * and the reward bubble. Each test builds its own stage, a ClientStage for list work or a
 * FormStage where a form must be shown, and disposes it at the end. Forms open through the shared
 * UIManager and are then looked up in the scene, so the stage has to come first. The collection
 * attribute keeps these tests from running beside others of the same collection, as they share
 * singletons.
 */
using Logic;
using OrvEngine;

namespace OrvTests;

/// <summary>Items in lists, cells, counters and tips.</summary>
[Collection("host")]
public class ItemTests
{
    /// <summary>
    /// An id whose cell stays empty even when the item holds 3.
    /// </summary>
    const int Buff = 2400001;

    [Fact]
    public void Rewards_of_a_kind_are_one_pile_and_sorted_as_the_table_says()
    {
        using var stage = new ClientStage();
        var card = TableManager.GetItem().Values.First(row => !row.CanPile).Id;
        var given = new[] { (card, 1), (Coins, 100), (Prisms, 5), (Coins, 50), (card, 1), (0, 7) }
            .Select(item => new Item { TempID = item.Item1, Count = item.Item2 }).ToList();
        // Coins 100 and 50 become one entry of 150, the two cards stay apart because their row
        // cannot pile, and the entry with id 0 is dropped.
        var merged = ItemHelper.MergeItems(given, mergeIncludeBaseItems: true, sort: true);
        Assert.Equal([(Coins, 150), (Prisms, 5), (card, 1), (card, 1)], merged.Select(item => (item.TempID, item.Count)));
        Assert.Equal(2, ItemHelper.MergeItems(given, mergeIncludeBaseItems: false, sort: false).Count);
        // The sum must go into a new item; the caller's entry still holds 100, not 150.
        Assert.Equal(100, given[1].Count);
    }

    [Fact]
    public void What_was_gained_is_counted_when_it_has_flown_in()
    {
        using var stage = new FormStage();
        var player = PlayerProxy.Instance;
        player.CurrentLevel.Value = 3;
        // Both gains enter the bag, but the 370 marked as flying are held back from the counter,
        // which therefore reads 1K.
        foreach (var (count, flies) in new[] { (1000, false), (370, true) })
            player.MergeBags([new() { ID = 1, TempID = Coins, Count = count }], flies, tryAddSoldiersToFormation: false);
        FormStage.AddForm("Screen", UIFormType.Window, needCoinWindow: true);
        UIManager.Instance.ShowUI("Screen");
        var counter = Scenes.Find<CoinUI>()!.coinItems[1];
        Assert.Equal("1K", counter.coinCountTxt.Value);

        // 371 is one more than the 370 held back, so nothing flies. Afterwards 70 fly, and the
        // message without an amount takes the other 300.
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.HOME_UPDATE_COIN_ANI, 371L);
        stage.Frame();
        Assert.Null(Scenes.Find<CollectGoldVfx>());
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.HOME_UPDATE_COIN_ANI, 70L);
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.HOME_UPDATE_COIN_ANI);
        var seen = new HashSet<string>();
        Assert.True(stage.Until(() =>
        {
            seen.Add(counter.coinCountTxt.Value);
            return Scenes.Find<CollectGoldVfx>() == null;
        }));
        Assert.Equal("1.37K", counter.coinCountTxt.Value);
        // Many different texts show that the number climbs in steps and does not jump to its end.
        Assert.InRange(seen.Count, 10, 21);
        Assert.Equal(0, player.CoinCountAdded);
    }

    [Theory]
    [InlineData(Coins, 25, false, "25")]
    [InlineData(Coins, 25, true, "X25")]
    [InlineData(Coins, 0, true, "")]
    [InlineData(Coins, 123_456, false, "123456")]
    [InlineData(Buff, 3, false, "")]
    public void A_cell_says_how_many_and_leaves_the_item_as_it_is(int id, int count, bool needX, string text)
    {
        using var stage = new FormStage();
        var item = new Item { TempID = id, Count = count };
        UIManager.Instance.ShowUI<CommonItemDetail>(new CommonItemDetailVO(item, showStar: false));
        var cell = Scenes.Find<CommonItemDetail>()!.commonItem1;
        cell.needX = needX;
        cell.UpdateData(item);
        Assert.Equal((text, count), (cell.countText.Value, item.Count));
    }

    /// <summary>
    /// From 25, "m x x x -" goes 25, 15, 5, 1 and stays at 1. Half of 25 gives 12, and the choice
    /// remains 1 even when nothing is owned.
    /// </summary>
    [Theory]
    [InlineData(25, "+", "2/25")]
    [InlineData(25, "m", "25/25")]
    [InlineData(25, "m x", "15/25")]
    [InlineData(25, "m x x x -", "1/25")]
    [InlineData(25, ".5", "12/25")]
    [InlineData(25, ".5 0", "1/25")]
    [InlineData(0, "+ m", "1/0")]
    public void An_amount_is_chosen_between_one_and_all(int owned, string steps, string chosen)
    {
        using var stage = new FormStage();
        // Only from the bag, and only of things that can be used.
        FormStage.AddForm("BagUI", UIFormType.Window);
        UIManager.Instance.ShowUI("OrvGame.BagUI");
        var item = new Item { TempID = WheelToken, Count = owned };
        UIManager.Instance.ShowUI<CommonItemDetail>(new CommonItemDetailVO(item, showStar: true));
        var view = Scenes.Find<CommonItemDetail>()!;
        // A lone plus or minus does not parse as a number, so it reaches the buttons; "m" falls to
        // the default arm.
        foreach (var step in steps.Split(' '))
            if (float.TryParse(step, out var share)) view.sliderProgress.Value = share;
            else (step switch { "+" => view.btnAdd, "-" => view.btnDel, "x" => view.btnDelten, _ => view.btnMax }).Click();
        Assert.Equal(chosen, view.textPercent.Value);
    }

    [Fact]
    public void A_bubble_of_rewards_uses_its_cells_again()
    {
        using var stage = new FormStage();
        string Show(params int[] counts)
        {
            List<List<int>> items = [.. counts.Select(count => new List<int> { Coins, count })];
            var tip = new CommonRewardTipsVO(items, UIManager.Instance.transFixed!);
            var form = UIManager.Instance.ShowUI<CommonRewardTips>(tip)!;
            var cells = form.GetAllInChildren<CommonItemUI1>();
            return string.Join(' ', cells.Select(cell => cell.Object.Active ? cell.countText.Value : "-"));
        }

        Assert.Equal("1 2 3", Show(1, 2, 3));
        // Three cells for two rewards: the spare one is switched off, and it is the first among
        // the children.
        Assert.Equal("- 4 5", Show(4, 5));
    }
}
