/*
 * Opens the item detail, the tip bubbles and a jump target on a FormStage and checks what a player
 * would see: texts, positions and which form is on top. A test builds its own stage, loads the
 * tables where items are shown, opens a form through the UI manager and then reads the live
 * components back from the scene. The collection attribute keeps these tests from running beside
 * others of the "host" collection, with which they share the static managers.
 */
using System.Numerics;
using Logic;
using OrvEngine;
using OrvGame;

namespace OrvTests;

[Collection("host")]
public class FormsItemTests
{
    const int Coin = GameConstant.ITEM_TYPE_COIN, Buff = 2400001, Wheel = 1200101;

    /// <summary>
    /// Large counts are cut, not rounded: 123,456 is 123.456 thousand and shows as 123.4K, where
    /// rounding would give 123.5K. A count of zero leaves the text empty even when the X is asked
    /// for, and the Buff item shows no count at all.
    /// </summary>
    [Theory]
    [InlineData(Coin, 25, false, "25")]
    [InlineData(Coin, 25, true, "X25")]
    [InlineData(Coin, 0, true, "")]
    [InlineData(Coin, 123_456, false, "123.4K")]
    [InlineData(Buff, 3, false, "")]
    public void A_cell_says_how_many_and_leaves_the_item_as_it_is(int id, int count, bool needX, string text)
    {
        using var stage = new FormStage();
        stage.LoadTables();
        var item = new Item { TempID = id, Count = count };
        UIManager.Instance.ShowUI<CommonItemDetail>(new CommonItemDetailVO(item, showStar: false));
        var cell = Scenes.Find<CommonItemDetail>()!.commonItem1;
        cell.needX = needX;
        cell.UpdateData(item);
        Assert.Equal((text, count), (cell.countText.Value, item.Count));
    }

    /// <summary>
    /// The choice starts at 1 and is held between 1 and the owned count. With 25 owned, "m x x x -"
    /// goes 25, 15, 5, then 1 instead of -5, and stays at 1. Half of 25 gives 12, and a share of 0
    /// still gives 1. With nothing owned the lower bound wins, hence "1/0".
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
        stage.LoadTables();
        // Only from the bag, and only of things that can be used.
        FormStage.AddForm("BagUI", UIFormType.Window);
        UIManager.Instance.ShowUI("OrvGame.BagUI");
        var item = new Item { TempID = Wheel, Count = owned };
        UIManager.Instance.ShowUI<CommonItemDetail>(new CommonItemDetailVO(item, showStar: true));
        var view = Scenes.Find<CommonItemDetail>()!;
        // A step that parses as a number sets the slider to that share; the others click a button,
        // and any unlisted sign means the maximum.
        foreach (var step in steps.Split(' '))
            if (float.TryParse(step, out var share)) view.sliderProgress.Value = share;
            else (step switch { "+" => view.btnAdd, "-" => view.btnDel, "x" => view.btnDelten, _ => view.btnMax }).Click();
        Assert.Equal(chosen, view.textPercent.Value);
    }

    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(-620, 1100, false)]
    [InlineData(620, 1100, true)]
    [InlineData(600, -1140, true)]
    public void A_bubble_stays_in_the_window_and_goes_with_the_next_touch(int x, int y, bool below)
    {
        using var stage = new FormStage();
        var anchor = new SceneObject("anchor", flat: true);
        anchor.Transform.SetParent(UIManager.Instance.transFixed);
        anchor.Rect.AnchoredPosition = new(x, y);
        var tip = new CommonTipsVO("War Chest", "It fills while you are away and never asks.", anchor.Rect, towardDown: below);
        var form = UIManager.Instance.ShowUI<CommonTips>(tip)!;
        stage.Frame();
        var box = ClipRect.Of(form.GetComponent<CommonTips>()!.contentRoot.Rect);
        // Half the canvas in world units. The origin lies at the centre, so the box must fit
        // between minus and plus this edge.
        var edge = Screen.CanvasSize / Screen.UnitsPerWorld / 2;
        Assert.True(box.Min.X > -edge.X && box.Min.Y > -edge.Y && box.Max.X < edge.X && box.Max.Y < edge.Y, $"{box}");
        Assert.True(form.Active);
        // The touch is only queued here; the bubble closes when the next frame handles it.
        Input.FeedDown(0, Vector2.One);
        stage.Frame();
        Assert.False(form.Active);
    }

    [Fact]
    public void A_bubble_of_rewards_uses_its_cells_again()
    {
        using var stage = new FormStage();
        stage.LoadTables();
        // Opens the bubble with one coin entry per count and returns its cells in child order, "-"
        // for an inactive one. After three entries, showing two gives "- 4 5": still three cells,
        // with the spare one switched off.
        string Show(params int[] counts)
        {
            List<List<int>> items = [.. counts.Select(count => new List<int> { Coin, count })];
            var tip = new CommonRewardTipsVO(items, UIManager.Instance.transFixed!);
            var form = UIManager.Instance.ShowUI<CommonRewardTips>(tip)!;
            var cells = form.GetAllInChildren<CommonItemUI1>();
            return string.Join(' ', cells.Select(cell => cell.Object.Active ? cell.countText.Value : "-"));
        }

        Assert.Equal("1 2 3", Show(1, 2, 3));
        Assert.Equal("- 4 5", Show(4, 5));
    }

    [Fact]
    public void A_jump_leads_to_a_form_by_its_name()
    {
        using var stage = new FormStage();
        FormStage.AddForm("Smithy", UIFormType.Window);
        ApplicationFacade.Instance.SendNotification(Commands.JUMP_PAGE_COMMAND, new JumpPageVo("Smithy"));
        ApplicationFacade.Instance.SendNotification(Commands.JUMP_PAGE_COMMAND, new JumpPageVo("Nowhere"));
        Assert.Equal("OrvGame.Smithy", UIManager.Instance.GetPopUpTopUIName());
    }
}
