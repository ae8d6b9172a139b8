/*
 * Checks the recycling lists: which rows exist for a scroll position, where they stand, and how
 * they are refilled. A test lays out the markup in Screen on an InterfaceStage, gives a list its
 * count and a provider that makes the row for an index, then scrolls and compares the shown
 * indexes and boxes.
 */
using OrvEngine;
using R3;

namespace OrvTests;

[Collection("host")]
public class InterfaceListTests
{
    /// <summary>
    /// The sizes make the sums easy: a row takes 90 plus a gap of 10, so five fit into 500. A grid
    /// cell takes 180 plus 20 across and 190 plus 10 down, so three columns step by 200 each way.
    /// </summary>
    const string Screen = """
        <List name="list" gap="10" box="0 0 600 500">
          <Cell name="row" box="0 0 600 90"><Text name="label" box="0 0 600 90"/></Cell><Cell name="tall" box="0 0 600 290"/></List>
        <GridList name="grid" gap="20 10" cols="3" box="0 600 600 500"><Cell name="cell" box="0 0 180 190"/></GridList>
        """;

    [Fact]
    public void A_long_list_makes_only_the_rows_that_show()
    {
        using var stage = new InterfaceStage(Screen);
        var list = stage.Get<LoopList>("list");
        list.Init(1000, Fill);
        Assert.Equal("0 1 2 3 4", Shown(list));
        // Row 500 stands 30 below the top edge, which leaves the last 20 units of row 499 in view,
        // so six rows show instead of five.
        list.MoveTo(500, distance: 30);
        Assert.Equal("499 500 501 502 503 504", Shown(list));
        Assert.Equal("0 30 600 90", BoxOf(stage, list.RowAt(500)!));
        list.MoveTo(5000);
        Assert.Equal("995 996 997 998 999", Shown(list));
        Assert.InRange(list.Content.Children.Count, 5, 8);

        // Three rows are shorter than the view, so the old offset cannot be kept and falls back to
        // 0 even without a reset.
        list.SetCount(3, reset: false);
        Assert.Equal((0, "0 1 2"), (list.At.Y, Shown(list)));
        list.SetCount(0);
        Assert.Equal("", Shown(list));
    }

    [Fact]
    public void Rows_of_different_heights_stay_where_they_are_seen()
    {
        using var stage = new InterfaceStage(Screen);
        var list = stage.Get<LoopList>("list");
        // The provider ends the list at 40, though it was told to have more.
        list.Init(100, (list, index) => index == 40 ? null : list.NewRow(index % 4 == 3 ? "tall" : "row"));
        Assert.Equal("0 300 600 290", BoxOf(stage, list.RowAt(3)!));
        // Row 39 is the last and a tall one, so the list stops with it at the bottom edge: 500 -
        // 290 = 210.
        list.MoveTo(39);
        Assert.Equal("0 210 600 290", BoxOf(stage, list.RowAt(39)!));
        list.MoveTo(20);
        var before = BoxOf(stage, list.RowAt(21)!);
        for (var moved = 0; moved < 350; moved += 50) list.At -= new System.Numerics.Vector2(0, 50);
        list.At += new System.Numerics.Vector2(0, 350);
        Assert.Equal(before, BoxOf(stage, list.RowAt(21)!));

        // Row 20 stands at the top. Without height it leaves only its gap, so row 21 moves up from
        // 100 to 10.
        list.RowAt(20)!.Rect.Height = 0;
        stage.Frame();
        Assert.Equal("0 10 600 90", BoxOf(stage, list.RowAt(21)!));
    }

    [Fact]
    public void Shown_rows_are_filled_again_in_the_same_objects()
    {
        using var stage = new InterfaceStage(Screen);
        var (list, word) = (stage.Get<LoopList>("list"), "Row");
        list.Init(9, (list, index) =>
        {
            var row = list.NewRow("row");
            row.GetInChildren<Text>()!.Value = $"{word} {index}";
            return row;
        });
        var (second, word2) = (list.RowAt(2), word = "Line");
        list.RefreshShown();
        Assert.Same(second, list.RowAt(2));
        Assert.Equal("Line 2", second!.GetInChildren<Text>()!.Value);
    }

    [Fact]
    public void A_grid_fills_its_lines_and_a_snapping_list_rests_at_a_row()
    {
        using var stage = new InterfaceStage(Screen);
        var grid = stage.Get<LoopGrid>("grid");
        grid.Init(100, Fill);
        Assert.Equal("0 1 2 3 4 5 6 7 8", Shown(grid));
        Assert.Equal("200 800 180 190", BoxOf(stage, grid.RowAt(4)!));

        var (list, rested) = (stage.Get<LoopList>("list"), -1);
        list.Snaps = true;
        list.Snapped.Subscribe(index => rested = index);
        list.Init(50, Fill);
        // The drag covers 270 units, nearly three rows of 100. The list may glide further, but has
        // to come to rest on a multiple of 100.
        stage.Drag(300, 400, 300, 130);
        stage.Frame(120);
        Assert.Equal(list.At.Y, rested * 100);
        Assert.InRange(rested, 3, 10);
    }

    static SceneObject Fill(LoopList list, int index) => list.NewRow();

    static string Shown(LoopList list) => string.Join(' ', list.Shown.Select(row => row.Index));

    /// <summary>
    /// The stage looks boxes up by name and the rows share theirs, so the row bears a unique name
    /// during the lookup.
    /// </summary>
    static string BoxOf(InterfaceStage stage, SceneObject row)
    {
        row.Name = "asked";
        var box = stage.BoxOf("asked");
        row.Name = "row";
        return box;
    }
}
