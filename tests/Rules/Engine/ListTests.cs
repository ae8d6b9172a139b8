/*
 * Checks how lists and grids place, recycle, snap and load their rows. Each test builds its own
 * InterfaceStage from markup, hands the list a count and a row provider through Init, then moves
 * or drags it. Init has to come before rows are looked at, since the provider makes them. Shown
 * and BoxOf turn the result into short strings of indexes and boxes to compare.
 */
using OrvEngine;
using R3;

namespace OrvTests;

/// <summary>
/// xUnit runs the classes of one collection one after another, which the three classes in "host"
/// need because they drive static state such as Time.
/// </summary>
[Collection("host")]
public class ListTests
{
    /// <summary>
    /// A row and its gap take 90 + 10 = 100, so row n begins at n * 100 and a view of 500 shows
    /// five. Most expected numbers below follow from these sizes.
    /// </summary>
    const string Screen = """
        <List name="list" gap="10" box="0 0 600 500">
          <Cell name="row" box="0 0 600 90"><Text name="label" box="0 0 600 90"/></Cell>
          <Cell name="tall" box="0 0 600 290"/></List>
        <GridList name="grid" gap="20 10" cols="3" box="0 600 600 500"><Cell name="cell" box="0 0 180 190"/></GridList>
        """;

    [Fact]
    public void A_long_list_makes_only_the_rows_that_show()
    {
        using var stage = new InterfaceStage(Screen);
        var list = stage.Get<LoopList>("list");
        list.Init(1000, Fill);
        Assert.Equal("0 1 2 3 4", Shown(list));
        // Row 500 begins 30 below the upper edge, so row 499 spans -70 to 20 and row 504 begins at
        // 430. Both show in part, which makes six.
        list.MoveTo(500, distance: 30);
        Assert.Equal("499 500 501 502 503 504", Shown(list));
        Assert.Equal("0 30 600 90", BoxOf(stage, list.RowAt(500)!));
        // An index past the end stops at the end. The rows are 99990 high, so the view begins at
        // 99490, just where row 994 ends.
        list.MoveTo(5000);
        Assert.Equal("995 996 997 998 999", Shown(list));
        Assert.InRange(list.Content.Children.Count, 5, 8);

        // Three rows are only 290 high, less than the view, so the position must return to 0 even
        // without a reset.
        list.SetCount(3, reset: false);
        Assert.Equal((0, "0 1 2"), (list.At.Y, Shown(list)));
        list.MoveTo(2);
        list.SetCount(0);
        Assert.Equal("", Shown(list));
        Assert.DoesNotContain(list.Content.Children, row => row.Object.Active);
    }

    [Fact]
    public void A_list_that_grows_upwards_begins_at_its_lower_edge()
    {
        using var stage = new InterfaceStage(Screen.Replace("gap=\"10\"", "gap=\"10\" upwards=\"yes\""));
        var list = stage.Get<LoopList>("list");
        list.Init(20, (list, index) => list.NewRow(index == 1 ? "tall" : "row"));
        // Row 0 begins at 500 - 90 = 410, and row 1 lies above it at 410 - 10 - 290 = 110.
        Assert.Equal(["0 410 600 90", "0 110 600 290"], [BoxOf(stage, list.RowAt(0)!), BoxOf(stage, list.RowAt(1)!)]);
        list.OnWheel(1);
        Assert.Equal("0 230 600 290", BoxOf(stage, list.RowAt(1)!));
        list.MoveTo(19);
        Assert.Equal("0 0 600 90", BoxOf(stage, list.RowAt(19)!));
    }

    [Fact]
    public void Rows_of_different_heights_stay_where_they_are_seen()
    {
        using var stage = new InterfaceStage(Screen);
        var list = stage.Get<LoopList>("list");
        // The provider ends the list at 40, though it was told to have more.
        list.Init(100, (list, index) => index == 40 ? null : list.NewRow(index % 4 == 3 ? "tall" : "row"));
        Assert.Equal("0 300 600 290", BoxOf(stage, list.RowAt(3)!));
        // Index 40 gives null, so row 39 is the last and rests on the lower edge: 500 - 290 = 210.
        list.MoveTo(39);
        Assert.Equal("0 210 600 290", BoxOf(stage, list.RowAt(39)!));
        list.MoveTo(20);
        var before = BoxOf(stage, list.RowAt(21)!);
        // Small steps back bring in rows from above, among them the tall row 19. One step of 350
        // undoes all seven, so a wrongly counted height would show in row 21.
        for (var moved = 0; moved < 350; moved += 50) list.At -= new System.Numerics.Vector2(0, 50);
        list.At += new System.Numerics.Vector2(0, 350);
        Assert.Equal(before, BoxOf(stage, list.RowAt(21)!));

        // Only the gap of 10 is left above row 21 once row 20 has no height.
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
        // The row is taken first, then word changes. The provider captured the variable and not
        // its value, so RefreshShown writes "Line".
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
        stage.Drag(300, 400, 300, 130);
        stage.Frame(120);
        // The drag covers 270 and the throw may add to it, so the row is left open within a range,
        // but the list must rest at a multiple of 100.
        Assert.Equal(list.At.Y, rested * 100);
        Assert.InRange(rested, 3, 10);
    }

    [Fact]
    public void A_strip_without_end_rests_where_it_is_told()
    {
        using var stage = new InterfaceStage(Screen);
        var (list, heard) = (stage.Get<LoopList>("list"), new List<string>());
        (list.Snaps, list.SnapPoint) = (true, 100);
        list.NearestChanged.Subscribe(index => heard.Add($"{index}"));
        list.Snapped.Subscribe(index => heard.Add($"rests {index}"));
        list.Init(LoopList.Endless, Fill);
        Assert.Equal("0 1 2 3 4", Shown(list));
        // Row -7 comes to 0 and row -6 to 100, which is the snap point, so -6 is the nearest.
        list.MoveTo(-7);
        Assert.Equal(("-7 -6 -5 -4 -3", -6), (Shown(list), list.Nearest));
        heard.Clear();
        // Row -8 travels from -100 to 100, and on the way -7 is nearest before it.
        list.SnapTo(-8);
        stage.Frame(120);
        Assert.Equal(["-7", "-8", "rests -8"], heard);
        Assert.Equal((100, 190), list.EdgesOf(-8));

        // What the hand lets go of slowly settles, too.
        stage.Drag(300, 300, 300, 340, frames: 30);
        list.FinishSnap();
        stage.Frame(120);
        Assert.Equal((100, 190), list.EdgesOf(list.Nearest));
    }

    [Fact]
    public void A_list_springs_back_though_the_row_that_it_was_pulled_by_has_left()
    {
        using var stage = new InterfaceStage("""
            <List name="list" gap="10" box="0 600 600 500"><Cell name="row" box="0 0 600 90">
              <Scroll name="strip" dir="x" box="0 0 600 90"><Text name="label" box="0 0 900 90"/></Scroll></Cell></List>
            """);
        var list = stage.Get<LoopList>("list");
        list.Init(4, Fill);
        // The finger rises 550 from within row 0, whose strip scrolls sideways, so row 0 leaves
        // the view while it is still held.
        stage.Drag(300, 650, 300, 100, lift: false);
        Assert.Equal((true, null), (list.Dragging, list.RowAt(0)));
        stage.Lift();
        stage.Frame(120);
        Assert.Equal((false, 0, "0 1 2 3"), (list.Dragging, list.At.Y, Shown(list)));
    }

    [Fact]
    public void A_list_that_is_pulled_past_its_end_loads_more()
    {
        using var stage = new InterfaceStage(Screen);
        var (list, rows, loads) = (stage.Get<LoopList>("list"), 20, 0);
        var more = new PullToLoad(list, height: 190, () => loads++);
        // The load row sits at index rows. The variable is captured, so that row moves from 20 to
        // 40 when rows changes below.
        list.Init(rows + 1, (list, index) =>
        {
            var row = list.NewRow(index == rows ? "tall" : "row");
            if (index == rows) row.Rect.Height = more.RowHeight;
            return row;
        });
        list.MoveTo(rows);
        // A pull of 50 stays short of the height of 190, so nothing loads.
        stage.Drag(300, 400, 300, 350);
        stage.Frame(60);
        Assert.Equal((0, PullState.None), (loads, more.State));

        stage.Drag(300, 450, 300, 100, lift: false);
        Assert.Equal(PullState.WaitRelease, more.State);
        stage.Lift();
        stage.Frame(120);
        Assert.Equal((1, PullState.WaitLoad, 190), (loads, more.State, list.RowAt(rows)!.Rect.Height));

        var before = list.RowAt(rows - 1)!.Transform.Position;
        // This has to precede Finish, so that the provider already counts 40 rows when it is asked
        // again.
        rows = 40;
        more.Finish(rows + 1);
        stage.Frame();
        Assert.Equal(before, list.RowAt(19)!.Transform.Position);
        // 40 rows take 4000, less the view of 500 gives 3500.
        Assert.InRange(list.Range.Y, 3500, 3600);
    }

    [Fact]
    public void A_running_frame_takes_no_memory()
    {
        using var stage = new InterfaceStage(Screen);
        var (list, thing) = (stage.Get<LoopList>("list"), new SceneObject("thing"));
        list.Init(1000, Fill);
        thing.Transform.TweenTurn(new(0, 360, 0), 1).Endless = true;
        thing.AddComponent<ClipPlayer>().Add(new("spin", 1, loop: true));
        thing.AddComponent<Animator>().Play("spin");
        MainThread.StartRoutine(Wait());
        var end = TestContext.Current.CancellationToken;
        thing.Bind(Observable.Interval(TimeSpan.FromSeconds(.1), end).Subscribe(_ => { }));
        thing.Bind(Observable.EveryValueChanged(list, list => list.At.Y, end).Subscribe(_ => { }));
        void Scroll()
        {
            list.At = new(0, 50 + Time.Frame % 100 * 15);
            stage.Frame();
            InterfaceTree.Collect();
        }
        // Two full rounds of the 100 positions come first, so that one-time allocations are over
        // before counting starts.
        for (var i = 0; i < 200; i++) Scroll();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 200; i++) Scroll();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        static System.Collections.IEnumerator Wait()
        {
            while (true) yield return null;
        }
    }

    static SceneObject Fill(LoopList list, int index) => list.NewRow();

    static string Shown(LoopList list) => string.Join(' ', list.Shown.Select(row => row.Index));

    /// <summary>
    /// The stage finds boxes by name, so the row bears a name of its own during the question.
    /// Afterwards it is called "row", whichever cell it was made from.
    /// </summary>
    static string BoxOf(InterfaceStage stage, SceneObject row)
    {
        row.Name = "asked";
        var box = stage.BoxOf("asked");
        row.Name = "row";
        return box;
    }
}
