/*
 * Checks how interface markup becomes objects: the placing of pieces, the messages for mistakes
 * and the binding of a view. Each test hands markup to an InterfaceStage, which reads it as
 * screen.xml beside the pieces given by name and text, and then asks the stage for boxes or
 * components. A mistake throws out of the constructor, while Reload passes it to a callback and
 * shows it on the screen. StageView is the view that the markup fills.
 */
using OrvEngine;

namespace OrvTests;

[Collection("host")]
public class TemplateTests
{
    /// <summary>
    /// Holding l, r, t and b makes the back grow with its user, while r and t alone keep the
    /// corner's size and its distance to that corner: used 800 wide at 100, it stands at 100 + 800
    /// - 50 = 850.
    /// </summary>
    const string Panel = """
        <Piece box="0 0 400 300"><Image name="$back" art="btn_gold" box="0 0 400 300" hold="lrtb"/>
          <Box name="corner" box="350 0 50 50" hold="rt"/><Slot/><Text if="$title" name="$title" box="0 0 400 50"/></Piece>
        """;

    // Its frame is stretched, the cells in it keep their places in the size they were drawn for.
    const string Card = """<Piece box="0 0 100 100" scale="box"><Box name="$icon" box="50 50 40 40"/></Piece>""";

    /// <summary>
    /// A slot within a slot: what the user of Outer puts in goes on into Panel. Used at 0 1300 with
    /// 1000 by 800, "own" comes to 900 2000, just where the user's "deep" lies.
    /// </summary>
    const string Outer = """
        <Piece box="0 0 500 400"><Panel box="0 0 500 400" hold="lrtb">
          <Slot/><Box name="own" box="400 300 100 100" hold="rb"/></Panel></Piece>
        """;

    [Fact]
    public void Pieces_stretch_to_their_users_and_hold_the_users_children()
    {
        using var stage = new InterfaceStage("""
            <Panel name="panel" back="back" box="100 100 800 600"><Box name="inside" box="700 500 100 100"/></Panel>
            <Card name="card" icon="icon" box="0 1000 200 200"/>
            <Outer name="outer" box="0 1300 1000 800"><Box name="deep" box="900 700 100 100"/></Outer>
            """,
            "Panel", Panel, "Card", Card, "Outer", Outer);
        // Card is drawn for 100 and used at 200, so its icon doubles: 50 gives 100, and 40 gives
        // 80. A slot's children count unscaled from the user's box: "inside" is 100 + 700 and 100
        // + 500.
        string[] expected =
        [
            "panel 100 100 800 600", "back 100 100 800 600", "corner 850 100 50 50", "inside 800 600 100 100",
            "card 0 1000 200 200", "icon 100 1100 80 80", "deep 900 2000 100 100", "own 900 2000 100 100",
        ];
        Assert.Equal(expected, expected.Select(line => line.Split(' ')[0]).Select(name => $"{name} {stage.BoxOf(name)}"));
    }

    [Theory]
    [InlineData("<Imag/>", "screen.xml:2: there is no element Imag")]
    [InlineData("""<Box colour="FFFFFF"/>""", "screen.xml:2: Box has no attribute colour")]
    [InlineData("""<Image art="btn_pink"/>""", "screen.xml:2: there is no drawing btn_pink")]
    [InlineData("""<Box box="0 0 ten 10"/>""", "screen.xml:2: ten is no number")]
    [InlineData("""<Box box="0 0 10 10" hold="x"/>""", "screen.xml:2: hold names edges l, r, t, b, not x")]
    [InlineData("""<Text style="tiny"/>""", "screen.xml:2: there is no text style tiny")]
    [InlineData("<Card><Box/></Card>", "screen.xml:2: Card has no room for children")]
    [InlineData("""<Card colour="red"/>""", "screen.xml:2: Card has no attribute colour")]
    [InlineData("<Loop/>", "Loop.xml:1: pieces lie in each other without end")]
    [InlineData("""<Box view="Nobody"/>""", "screen.xml:2: there is no view Nobody")]
    [InlineData("""<Box view="StageView"><Box name="gold"/></Box>""", "screen.xml:2: the view's field price finds no object")]
    [InlineData("""<Box view="StageView"><Box name="gold"/><Box name="price"/></Box>""", "screen.xml:2: price is no Text")]
    [InlineData("""<Set wait="2"/>""", "screen.xml:2: there is no view around it")]
    [InlineData("""<Box><Clip name="c" length="1"><Key of="this" what="w" keys="0 0"/></Clip></Box>""",
        "screen.xml:2: a clip cannot move that")]
    [InlineData("""<Box><Clip name="c" length="1"><Call at="1" method="Sing"/></Clip></Box>""",
        "screen.xml:2: nobody has a method Sing")]
    [InlineData("<Box>", "screen.xml:2: ")]
    public void A_mistake_is_told_with_its_file_and_line(string line, string expected)
    {
        var mistake = Assert.Throws<TemplateException>(() =>
            new InterfaceStage("\n" + line, "Card", Card, "Loop", "<Piece><Loop/></Piece>").Dispose());
        Assert.StartsWith(expected, mistake.Message);
    }

    [Fact]
    public void In_a_running_game_only_the_broken_part_is_missing()
    {
        using var stage = new InterfaceStage("");
        var problems = new List<string>();
        // The failing element leaves an object "broken" with the same box and a text "problem"
        // with the message, and its neighbour is still built.
        stage.Reload("""<Image art="btn_pink" box="0 0 99 99"/><Text name="rest" box="0 100 99 99"/>""",
            problem => problems.Add(problem.Message));
        Assert.Equal(["screen.xml:1: there is no drawing btn_pink"], problems);
        Assert.Equal("0 0 99 99", stage.BoxOf("broken"));
        Assert.Equal(problems[0], stage.Get<Text>("problem").Value);
        Assert.NotNull(stage.Get<Text>("rest"));

        stage.Reload("<Box>", problem => problems.Add(problem.Message));
        Assert.StartsWith("screen.xml:1: ", stage.Get<Text>("problem").Value);
    }

    [Fact]
    public void A_view_gets_its_parts_and_values_by_name()
    {
        using var stage = new InterfaceStage("""
            <Box name="view" view="StageView"><Text name="price"/><Image name="gold" art="strip"/>
            <Box name="rows1"/><Box name="rows2"/>
              <Column><Set wait="2.5" curve="0 0, .5 4"/></Column>
              <Clip name="grow" play="shown" length="1">
                <Key of="gold" what="scale" keys="0 0, 1 2" ease="linear"/>
                <Key of="gold" what="colour" keys="0 FF0000, .5 00FF00, 1 0000FF" ease="linear"/>
                <Call at=".5" method="Ring"/></Clip></Box>
            """);
        var view = stage.Get<StageView>("view");
        Assert.Equal(("price", 2, 2.5f, 2f), (view.price.Name, view.rows.Count, view.wait, view.curve!.Evaluate(.25f)));
        // Stops just short of the call at .5: scale, going evenly from 0 to 2, is near 1, and the
        // colour is near its green key. The 40 frames after that pass the end, where the last keys
        // stay.
        stage.Frame(28);
        Assert.Equal(0, view.Rings);
        Assert.Equal(1, view.gold.Transform.LocalScale.X, .05f);
        Assert.Equal(1, view.gold.GetComponent<Image>()!.Colour.G, .1f);
        stage.Frame(40);
        Assert.Equal((1, 2f), (view.Rings, view.gold.Transform.LocalScale.X));
        Assert.Equal(new(0, 0, 1), view.gold.GetComponent<Image>()!.Colour);
    }
}

/// <summary>
/// Members are filled by name, so renaming one breaks the markup that uses it. The list takes rows1
/// and rows2, the properties come from Set, and the private Ring is reached through Call.
/// </summary>
sealed class StageView : Component
{
    public Text price = null!;
    public SceneObject gold = null!;
    public List<RectTransform> rows = [];

    public float wait { get; set; }
    public Curve? curve { get; set; }
    public int Rings { get; private set; }

    void Ring() => Rings++;
}
