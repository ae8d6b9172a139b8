/*
 * Checks how things of the interface are laid out and how they answer to touches, wheel, typing
 * and time. Each test hands a piece of markup to InterfaceStage, which builds it; the test then
 * taps, drags or sets values, lets frames pass where layout or motion needs them, and reads boxes,
 * events or states. Places are given in the units of the markup's boxes, with y counted from the
 * top. Screen, Input and Time are static, so the "host" collection keeps the tests from running
 * side by side.
 */
using OrvEngine;
using R3;

namespace OrvTests;

[Collection("host")]
public class InterfaceTests
{
    /// <summary>
    /// The markup is laid out for 1280 by 2304. A window of 640 by 1280 is seen as 1280 by 2560, so
    /// 256 are left over in height: half of it goes above a thing that holds nothing (200 + 128 =
    /// 328), all of it above one that holds the bottom (456), and into the height of one that holds
    /// both edges (356). At 1440 by 2304 the 160 left over in width are shared out likewise.
    /// </summary>
    [Theory]
    [InlineData("", "100 328 200 100", "180 200 200 100")]
    [InlineData("l", "100 328 200 100", "100 200 200 100")]
    [InlineData("rb", "100 456 200 100", "260 200 200 100")]
    [InlineData("lrt", "100 200 200 100", "100 200 360 100")]
    [InlineData("lrtb", "100 200 200 356", "100 200 360 100")]
    public void Things_keep_their_distance_to_the_edges_that_they_hold(string hold, string inTallWindow, string inWideWindow)
    {
        using var stage = new InterfaceStage($"""<Box name="thing" box="100 200 200 100" hold="{hold}"/>""");
        Screen.Size = new(640, 1280);
        stage.Frame();
        Assert.Equal(inTallWindow, stage.BoxOf("thing"));
        Screen.Size = new(1440, 2304);
        stage.Frame();
        Assert.Equal(inWideWindow, stage.BoxOf("thing"));
    }

    /// <summary>
    /// Two boxes of 100 and a gap of 10 take 210, so in the middle of 600 they begin at 195. With
    /// fit the group itself shrinks to 210, and as it holds the right its edge stays at 700, which
    /// moves its start to 490. The column adds 5 above and below to 110 and gets 120.
    /// </summary>
    [Theory]
    [InlineData("""<Row box="0 0 600 100" gap="10" align="m"> """, "a 195 0 100 50, b 305 0 100 50")]
    [InlineData("""<Row box="0 0 600 100" gap="10" pad="20 0 0 0">""", "a 20 0 100 50, b 130 0 100 50")]
    [InlineData("""<Row name="all" box="100 0 600 100" gap="10" fit="yes" hold="r">""",
        "a 490 0 100 50, b 600 0 100 50, all 490 0 210 100")]
    [InlineData("""<Column name="all" box="0 100 600 800" gap="10" pad="5" fit="yes" hold="t">""",
        "a 0 105 100 50, b 0 165 100 50, all 0 100 600 120")]
    [InlineData("""<Grid box="0 0 600 800" gap="10" cols="1" align="m">""", "a 250 0 100 50, b 250 60 100 50")]
    public void Groups_line_up_what_shows(string group, string expected)
    {
        // The closing tag is made from the first word of the opening one: "<Row" gives "Row". The
        // image without a size and the box that is off must take neither room nor a gap.
        var end = group.Split(' ')[0][1..];
        using var stage = new InterfaceStage($"""
            {group}<Image/><Box name="a" box="0 0 100 50"/><Box box="0 0 300 300" off="yes"/>
            <Box name="b" box="0 0 100 50"/></{end}>
            """);
        // The names to look up are taken from the expected text, so only what is listed there is
        // compared.
        var names = expected.Split(", ").Select(part => part.Split(' ')[0]);
        Assert.Equal(expected, string.Join(", ", names.Select(name => $"{name} {stage.BoxOf(name)}")));
    }

    [Fact]
    public void A_group_closes_up_when_a_child_goes_and_costs_nothing_while_all_stay()
    {
        using var stage = new InterfaceStage("""
            <Column box="0 0 400 800" fit="yes">
              <Row box="0 0 400 80" gap="10"><Text name="a" box="0 0" style="title"/>
              <Box name="b" box="0 0 50 50"/></Row></Column>
            """);
        stage.Get<Text>("a").Value = "Militia";
        stage.Frame(2);
        // The text has no width of its own in the markup, so b moves to where the words end, plus
        // the gap. The tolerance covers rounding to whole numbers.
        Assert.Equal((int)stage.Get<Text>("a").PreferredWidth + 10, int.Parse(stage.BoxOf("b").Split(' ')[0]), 1.5);
        stage.Get<Text>("a").Object.Active = false;
        stage.Frame();
        Assert.StartsWith("0 ", stage.BoxOf("b"));

        // The first frames may still allocate while the change settles; after them a hundred
        // frames must not allocate a single byte on this thread.
        stage.Frame(20);
        var before = GC.GetAllocatedBytesForCurrentThread();
        stage.Frame(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void A_tap_clicks_and_a_drag_scrolls()
    {
        using var stage = new InterfaceStage("""
            <Scroll name="view" box="0 0 1000 1000"><Column box="0 0 1000 0" fit="yes" hold="lrt">
              <Button name="first" role="gold" box="0 0 1000 400"/><Box box="0 0 1000 1600"/></Column></Scroll>
            <Button name="off" role="gold" box="0 1200 300 100"/>
            <Button name="under" role="gold" box="0 1400 300 100"/><Scroll box="0 1400 300 100"/>
            """);
        var clicks = 0;
        stage.Get<Button>("first").Clicked.Subscribe(_ => clicks++);
        // Adds 100, so that a wrong click on this button cannot be taken for one on the other.
        stage.Get<Button>("off").Clicked.Subscribe(_ => clicks += 100);
        stage.Get<Button>("off").Interactable = false;
        stage.Tap(500, 200);
        stage.Tap(100, 1250);
        Assert.Equal(1, clicks);

        // A view with nothing to scroll is not in the way.
        var passed = false;
        stage.Get<Button>("under").Clicked.Subscribe(_ => passed = true);
        stage.Tap(100, 1450);
        Assert.True(passed);

        var view = stage.Get<ScrollView>("view");
        // The finger goes 100 up and 10 of them are spent on telling the drag from a tap, which
        // leaves 90.
        stage.Drag(500, 390, 500, 290, lift: false);
        // What it takes to tell a drag from a tap is lost.
        Assert.Equal(90, view.At.Y, 0.5);
        stage.Lift();
        stage.Frame(10);
        // The list runs on after the finger is lifted. It must stay below 390, because the tap
        // that follows at y = 5 would otherwise miss the first button, which is 400 high, and
        // prove nothing about clicks.
        Assert.InRange(view.At.Y, 110, 390);

        // A tap halts the running list and is no click.
        stage.Tap(500, 5);
        var halted = view.At;
        stage.Frame(10);
        Assert.Equal((halted, 1), (view.At, clicks));

        // Past its end it follows less and less, and springs back.
        view.Stop();
        view.At = default;
        stage.Drag(500, 500, 500, 900, lift: false);
        Assert.InRange(view.At.Y, -399, -100);
        stage.Lift();
        stage.Frame(120);
        Assert.Equal(0, view.At.Y);
    }

    [Fact]
    public void A_drag_across_a_list_belongs_to_the_one_around_it()
    {
        using var stage = new InterfaceStage("""
            <Scroll name="outer" dir="x" box="0 0 1000 1000"><Box box="0 0 3000 1000" hold="lt">
              <Scroll name="inner" box="0 0 1000 1000" hold="lt"><Box box="0 0 1000 3000" hold="lt" touch="yes"/>
                <Scroll name="row" dir="x" box="0 600 1000 200" hold="lt"><Box box="0 0 3000 200" hold="lt" touch="yes"/></Scroll>
              </Scroll></Box></Scroll>
            """);
        // The finger goes 100 sideways and only 10 down. The inner list scrolls up and down, so
        // the drag belongs to the outer one, which again follows by 90.
        stage.Drag(800, 500, 700, 510, lift: false);
        var (outer, inner) = (stage.Get<ScrollView>("outer"), stage.Get<ScrollView>("inner"));
        Assert.Equal((90, 0), (Round(outer.At.X), Round(inner.At.Y)));

        // So does every drag while this one is off.
        stage.Lift();
        outer.Stop();
        (inner.Enabled, outer.At) = (false, default);
        stage.Drag(800, 500, 700, 510, lift: false);
        Assert.Equal(90, Round(outer.At.X));

        // The wheel turns a list also where a row in it lies under the mouse.
        inner.Enabled = true;
        // The wheel is fed without a place, so a tap first brings the pointer over the row.
        stage.Tap(500, 700);
        Input.FeedWheel(-1);
        stage.Frame();
        Assert.Equal((ScrollView.WheelStep, 0), (inner.At.Y, stage.Get<ScrollView>("row").At.X));

        static int Round(float value) => (int)MathF.Round(value);
    }

    [Fact]
    public void A_button_shows_what_it_cannot_do()
    {
        using var stage = new InterfaceStage("""<Button name="go" role="gold" box="0 0 300 100"><Text/></Button>""");
        var (button, clicks) = (stage.Get<Button>("go"), 0);
        button.Clicked.Subscribe(_ => clicks++);
        button.Interactable = false;
        stage.Tap(50, 50);
        // A button that is not interactable changes its drawing and swallows the click. A locked
        // one keeps its golden drawing, is only greyed, and lets the click through.
        Assert.Equal((0, "kit/btn_grey"), (clicks, button.Face!.Sprite!.Name));

        // One that hears no release shows no press.
        (button.Interactable, button.Enabled) = (true, false);
        stage.Tap(50, 50);
        stage.Frame(20);
        Assert.Equal((0, 0), (clicks, button.Depth));
        button.Enabled = true;

        // What is locked still answers, so that it can say why.
        (button.Interactable, button.Locked) = (true, true);
        stage.Tap(50, 50);
        Assert.Equal((1, "kit/btn_gold", true), (clicks, button.Face.Sprite.Name, button.Face.Grey));
        // The lock is drawn on a button that is greyed, but must keep its own colours.
        Assert.False(stage.Get<Image>("lock").Grey);
        button.Locked = false;
        Assert.Equal((false, false), (button.Face.Grey, stage.Get<Image>("lock").Running));
    }

    [Fact]
    public void In_a_pause_screens_still_open_and_buttons_give_way()
    {
        using var stage = new InterfaceStage("""
            <Box name="popup" box="0 0 600 600"><Button name="go" role="gold" box="0 0 300 100" scale=".5"/>
              <Clip name="open" play="shown" length=".2"><Key of="this" what="scale" keys="0 .5, 1 1"/></Clip></Box>
            """);
        // With the scale of time at 0 the game stands still, yet the opening clip must reach its
        // last key and the press its full depth.
        Time.Scale = 0;
        var button = stage.Get<Button>("go");
        Input.FeedDown(0, Screen.WorldToScreen(button.Transform.Position));
        stage.Frame(20);
        // The press shows in Depth alone: the scale of .5 from the markup must not be overwritten.
        Assert.Equal((1, 1, .5f), (stage.Get<RectTransform>("popup").LocalScale.X, button.Depth, button.Transform.LocalScale.X));
        stage.Lift();
        stage.Frame(20);
        Assert.Equal(0, button.Depth);
    }

    [Fact]
    public void Drawings_stand_where_a_text_names_them()
    {
        using var stage = new InterfaceStage("""<RichText name="text" icons="lock 40, lock2 60" box="0 0 900 100"/>""");
        var text = stage.Get<RichText>("text");
        // One name begins with the other. The longer one has to win, or "lock2" would show the
        // small lock followed by a 2.
        text.Value = "lock2 lock 5";
        var icons = text.Laid.Icons.Select(icon => (icon.Sprite.Name, icon.Size.Y));
        Assert.Equal([("icons/lock2", 60f), ("icons/lock", 40f)], icons);

        text.Value = "[pic=lock] and [pic=lock], but the word lock stays";
        // The names come from the brackets in the text itself, so the bare word is no icon and
        // just two drawings remain.
        text.Icons = OrvGame.MailTexts.IconsIn(text.Value);
        Assert.Equal(["icons/lock", "icons/lock"], text.Laid.Icons.Select(icon => icon.Sprite.Name));
    }

    [Fact]
    public void Controls_show_what_they_hold()
    {
        using var stage = new InterfaceStage("""
            <Box name="tabs"><Toggle name="one" group="tabs" value="yes" box="0 0 100 100"><Box name="on"/></Toggle>
              <Toggle name="two" group="tabs" box="200 0 100 100"><Box name="on"/></Toggle></Box>
            <Slider name="bar" art="strip strip" box="0 300 440 44" touch="yes"/>
            <Input name="field" art="strip" hint="name" max="3" box="0 500 400 90"/>
            """);
        // The second tap must not switch the toggle off again: in a group, one of them stays on.
        stage.Tap(250, 50);
        stage.Tap(250, 50);
        Assert.Equal((false, true), (stage.Get<Toggle>("one").IsOn, stage.Get<Toggle>("two").IsOn));
        Assert.False(stage.Get<Toggle>("one").OnContent!.Active);

        var bar = stage.Get<Slider>("bar");
        Assert.False(bar.FillRect!.Object.Active);
        stage.Tap(220, 320);
        // A tap at 220 of 440 sets the bar to one half; the fill is 215 wide, slightly less than
        // half the bar.
        Assert.Equal((0.5, 215), (Math.Round(bar.Value, 2), MathF.Round(bar.FillRect.Width)));

        stage.Tap(100, 540);
        var field = stage.Get<InputField>("field");
        Input.TextTarget!.Type("Ab\n👑cd");
        // The line break is dropped, and the crown counts as one letter towards the most of 3,
        // though it takes two chars. So "cd" no longer fits.
        Assert.Equal("Ab👑", field.Value);
        field.Erase(ahead: false);
        field.Compose("ni");
        // While a word is being composed, the key belongs to the input method, so the field must
        // erase nothing of its own.
        field.Erase(ahead: false);
        Assert.Equal(("Ab", "Abni"), (field.Value, field.Label.Value));
        // A letter with two accents that arrive as separate chars is still one letter: it fits as
        // the third, takes the place of what was composed, and goes with a single Erase.
        field.Type("e\u0302\u0301");
        Assert.Equal(("Abế", "Abế"), (field.Value, field.Label.Value));
        field.Erase(ahead: false);
        var ended = "";
        // Texts are appended, so the last check also proves that nothing ended earlier, neither by
        // the tap on the field itself nor by the one on the toggle.
        field.Ended.Subscribe(text => ended += text);
        stage.Tap(100, 540);
        Assert.Equal(("", field), (ended, Input.TextTarget));

        // A word that an input method still holds open is typed for whoever goes on by mouse.
        field.Compose("ế");
        stage.Tap(250, 50);
        Assert.Equal("Abế", field.Value);
        field.Value = "Ab";
        field.Compose("안");
        field.EndTyping();
        Assert.Equal(("Ab안", null), (ended, Input.TextTarget));
    }

    // Letters move the cursor to the left, right, up, down, home and end, capitals select on the way; x is typed.
    [Theory]
    [InlineData("ab👑cd", "l l x", "ab👑xcd")]
    [InlineData("ab👑cd", "h x r > > x", "xaxcd")]
    [InlineData("ab👑cd", "l l < l <", "bcd")]
    [InlineData("ab👑cd", "h R R l x", "xab👑cd")]
    [InlineData("ab👑cd", "L L x H >", "")]
    [InlineData("ab👑cd", "all x x", "xx")]
    [InlineData("one two three four five six", "h x l u x e x", "xone two threex xfour five six")]
    [InlineData("one two three four five six", "tap d x", "one two three xfour five six")]
    [InlineData("一二三四五六七八九十一二三四五六七八九十", "u e x", "一二三四五六七八九十一二三四x五六七八九十")]
    [InlineData("一二三四五六七八九十一二三四五六七八九十", "u e d x", "一二三四五六七八九十一二三四五六七八九十x")]
    [InlineData("一二三四五六七八九十一二三四五六七八九十", "u e H x e >", "一二三四五六七x六七八九十")]
    [InlineData("안녕하세요안녕하세요안녕하세요안녕하세요", "u e < > u h x", "x안녕하세요안녕하세요안세요안녕하세요")]
    public void The_cursor_goes_where_a_slip_is(string value, string steps, string mended)
    {
        // In this width a line holds seven of the Chinese characters, so twenty make lines of 7, 7
        // and 6. From the end, "u e" leads behind the fourteenth; the cursor counts there as the
        // end of the second line, not as the start of the third, so a step down leads to the very
        // end of the text.
        using var stage = new InterfaceStage("""<Input name="field" art="strip" box="0 0 400 300"/>""");
        var field = stage.Get<InputField>("field");
        (field.Value, field.Label.Lines) = (value, 3);
        // Focus puts the cursor behind the last letter, which is where all the steps begin.
        field.Focus();
        foreach (var step in steps.Split(' '))
            if (step == "x") field.Type(step);
            else if (step is "<" or ">") field.Erase(ahead: step == ">");
            else if (step == "all") field.SelectAll();
            else if (step == "tap") stage.Tap(38, 125);
            else field.Move((CursorWay)"lrudhe".IndexOf(char.ToLower(step[0])), selects: char.IsUpper(step[0]));
        Assert.Equal(mended, field.Value);
    }

    [Fact]
    public void Tab_goes_to_the_next_field_and_comes_back()
    {
        using var stage = new InterfaceStage(string.Concat("abc".Select((name, at) =>
            $"""<Input name="{name}" art="strip" box="0 {at * 100} 400 100"/>""")));
        stage.Get<InputField>("a").Focus();
        // From a, three steps on give b, c and, past the last field, a again; two steps back then
        // give c and b.
        Assert.Equal("bcacb", string.Concat(new[] { false, false, false, true, true }.Select(back =>
        {
            Input.TextTarget!.GoOn(back);
            return ((InputField)Input.TextTarget).Name;
        })));
    }

    [Fact]
    public void Only_the_hole_of_a_cover_lets_touches_through()
    {
        using var stage = new InterfaceStage("""
            <Button name="left" role="gold" box="100 100 200 100"/><Button name="right" role="gold" box="500 100 200 100"/>
            <Box name="target" box="500 100 200 100"/><HoleMask name="cover" colour="000000A0" hole="target"/>
            """);
        var clicks = "";
        foreach (var name in new[] { "left", "right" }) stage.Get<Button>(name).Clicked.Subscribe(_ => clicks += name);
        // The cover lies over both buttons, so this tap is lost; the next one goes through the
        // hole over the right button.
        stage.Tap(200, 150);
        stage.Tap(600, 150);
        Assert.Equal("right", clicks);
        // The hole follows its target, which now lies 400 farther left, over the other button.
        stage.Get<RectTransform>("target").AnchoredPosition -= new System.Numerics.Vector2(400, 0);
        stage.Tap(200, 150);
        // Without a target the cover has no hole at all, so the last tap adds nothing to the
        // clicks.
        stage.Get<HoleMask>("cover").Hole = null;
        stage.Tap(200, 150);
        Assert.Equal("rightleft", clicks);
    }

    [Fact]
    public void A_finger_that_leaves_a_thing_is_told_once()
    {
        using var stage = new InterfaceStage("""<Image name="thing" art="strip" touch="yes" box="100 100 200 200"/>""");
        var heard = stage.Get<Image>("thing").Object.AddComponent<Finger>().Heard;
        // A move of 20 stays within the image, so nothing tells of leaving.
        stage.Drag(200, 200, 220, 200);
        Assert.Equal(["down", "up"], heard);
        stage.Drag(200, 200, 900, 200);
        // The notes go on from the first drag. The finger leaves the image once, and its lifting
        // is still told to the image on which it went down.
        Assert.Equal(["down", "up", "down", "out", "up"], heard);
    }

    /// <summary>
    /// Notes what the image is told, in order, so that a second "out" or a missing "up" would show.
    /// </summary>
    sealed class Finger : Component, IPointerDown, IPointerExit, IPointerUp
    {
        public List<string> Heard { get; } = [];

        public void OnPointerDown(PointerEvent touch) => Heard.Add("down");
        public void OnPointerExit(PointerEvent touch) => Heard.Add("out");
        public void OnPointerUp(PointerEvent touch) => Heard.Add("up");
    }
}
