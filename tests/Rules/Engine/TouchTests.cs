/*
 * Checks the way from raw input to what hears it: rays into the world, clicks on buttons and
 * gestures of one or two fingers. The tests feed Input directly or through a stage's Tap and Drag,
 * let frames run so that the input is handled, and compare what was heard. Receiver writes
 * gestures down as words, and in the burst test the buttons write into the same list, which shows
 * their order.
 */
using System.Numerics;
using OrvEngine;
using R3;

namespace OrvTests;

/// <summary>What a finger meets, and what it says.</summary>
[Collection("host")]
public class TouchTests
{
    [Theory]
    [InlineData(0, 0, null, "near")]
    [InlineData(0, 0, "Camp", "far")]
    [InlineData(3, 0, null, "turned")]
    [InlineData(3, 1.2f, null, "")]
    [InlineData(9, 0, null, "")]
    public void A_ray_finds_the_nearest_box_of_its_layer(float x, float y, string? layer, string found)
    {
        using var stage = new EngineStage();
        Box("far", new(0, 0, 9), new(2)).Layer = "Camp";
        Box("near", new(0, 0, 5), new(2));
        Box("off", new(0, 0, 2), new(2)).Active = false;
        // Unturned, this box would begin at 4.2 - 1 = 3.2 and the ray at 3 would miss it. Turned
        // by 45 degrees it reaches to 4.2 - 1.41 = 2.79, so the case fails if the rotation is left
        // out.
        Box("turned", new(4.2f, 0, 5), new(2)).Transform.LocalRotation = Quaternion.CreateFromYawPitchRoll(MathF.PI / 4, 0, 0);
        var hit = Physics.Raycast(new(new(x, y, 0), Vector3.UnitZ), 100, layer);
        Assert.Equal(found, hit?.Object.Name ?? "");
        // The hit lies on the front face, at 5 - 1 = 4, not in the middle of the box.
        if (found == "near") Assert.Equal(new(0, 0, 4), hit!.Value.Point);

        static SceneObject Box(string name, Vector3 at, Vector3 size)
        {
            var made = new SceneObject(name);
            made.Transform.LocalPosition = at;
            made.AddComponent<BoxCollider>().Size = size;
            return made;
        }
    }

    // All that comes within one frame; the wheel turns, too.
    [Theory]
    [InlineData(1, "down up away")]
    [InlineData(1, "down away back up away")]
    [InlineData(2, "down up away")]
    public void A_hand_that_moves_on_at_once_has_clicked(int fingers, string steps)
    {
        using var stage = new InterfaceStage("""
            <Scroll name="list" box="0 0 600 1000"><Button name="ok" role="gold" box="0 0 600 1600" hold="lt"/></Scroll>
            """);
        var clicks = 0;
        stage.Get<Button>("ok").Clicked.Subscribe(_ => clicks++);
        // No frame runs between the steps, so the whole story waits for Frame below. Input counts
        // heights from the bottom and markup from the top, hence the subtraction. At 900 a finger
        // is outside the list, which ends at 600.
        foreach (var step in steps.Split(' '))
            for (var finger = 0; finger < fingers; finger++)
                if (step == "down") Input.FeedDown(finger, new(300, Screen.Size.Y - 500));
                else if (step == "up") Input.FeedUp(finger, new(300, Screen.Size.Y - 500));
                else Input.FeedMove(finger, new(step == "away" ? 900 : 300, Screen.Size.Y - 500));
        Input.FeedWheel(-1);
        stage.Frame(4);
        Assert.Equal((fingers, 0, ScrollView.WheelStep), (clicks, Input.Touches.Count, stage.Get<ScrollView>("list").At.Y));
    }

    // What the first click does to its button, the frames after each click, and what hears them. Who taps on and on gets through
    // after a second.
    [Theory]
    [InlineData("uncovers another", "25 25 25 3", "first, second")]
    [InlineData("uncovers another", "30 15 3", "first, second, second")]
    [InlineData("uncovers another", "11 11 11 11 11 3", "first, second")]
    [InlineData("uncovers another", "10 3", "first", 30)] // by a slow finger
    [InlineData("uncovers the world", "25 25 25 3", "first, hit")]
    [InlineData("uncovers the world", "30 15 3", "first, hit, hit")]
    [InlineData("makes it another", "25 25 25 3", "first, first")]
    [InlineData("nothing", "3 15 3", "first, first, first")]
    public void Clicks_in_a_burst_press_nothing_that_came_between(string effect, string rhythm, string heard, int held = 0)
    {
        using var stage = new InterfaceStage("""
            <Button name="second" role="gold" box="0 0 600 400"/><Button name="first" role="gold" box="0 0 600 400"/>
            """);
        var receiver = new Receiver();
        InputManager.Instance.RegisterGesture(receiver);
        var (first, second) = (stage.Get<Button>("first"), stage.Get<Button>("second"));
        second.Clicked.Subscribe(_ => receiver.Heard.Add("second"));
        // The first button lies on top because it comes later in the markup. Its click changes
        // what the next one meets: the second button, the bare world, or itself after
        // ForgetClicked, which makes it count as another. With "nothing" it stays the same button,
        // and quick clicks on it are heard one by one.
        first.Clicked.Subscribe(_ =>
        {
            receiver.Heard.Add("first");
            first.Object.Active = !effect.StartsWith("uncovers");
            second.Object.Active = effect != "uncovers the world";
            if (effect == "makes it another") PointerEvents.ForgetClicked();
        });
        foreach (var frames in rhythm.Split(' '))
        {
            // A pause of 30 frames ends the burst, one of 25 does not. So with "25 25 25" the
            // clicks after 25 and 50 frames are dropped and the one after 75 is heard. The slow
            // finger presses 10 frames after the first click and lifts much later, yet stays
            // unheard: the press decides, not the lift.
            stage.Drag(300, 200, 300, 200, held);
            stage.Frame(int.Parse(frames));
        }
        Assert.Equal(heard, string.Join(", ", receiver.Heard));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_double_click_on_the_world_presses_nothing_that_has_come_there(bool underTheFinger)
    {
        using var stage = new InterfaceStage("""<Button name="brought" role="gold" box="0 0 600 400" off="yes"/>""");
        var (brought, clicks) = (stage.Get<Button>("brought"), 0);
        brought.Clicked.Subscribe(_ => clicks++);
        // The finger goes down on the bare world. The button comes either while it is still down
        // or just after it has lifted, and in neither case may that lift or the next two taps
        // press it. The third tap, more than a second later, does.
        stage.Drag(300, 200, 300, 200, frames: 0, lift: false);
        brought.Object.Active = underTheFinger;
        stage.Lift();
        brought.Object.Active = true;
        foreach (var heard in new[] { 0, 0, 1 })
        {
            stage.Frame(25);
            stage.Tap(300, 200);
            stage.Frame();
            Assert.Equal(heard, clicks);
        }
    }

    [Fact]
    public void Neighbours_hear_quick_clicks_one_after_the_other()
    {
        using var stage = new InterfaceStage("""
            <Button name="less" role="gold" box="0 0 300 400"/><Button name="more" role="gold" box="300 0 300 400"/>
            """);
        var heard = new List<string>();
        foreach (var name in new[] { "less", "more" }) stage.Get<Button>(name).Clicked.Subscribe(_ => heard.Add(name));
        // The taps fall on both sides of the border at 300. Both buttons were there from the
        // beginning, so changing between them quickly loses no click.
        foreach (var x in new[] { 290, 310, 290 }) stage.Tap(x, 200);
        Assert.Equal(["less", "more", "less"], heard);
    }

    // Steps of one finger in pixels, then what the receiver hears.
    [Theory]
    [InlineData(1, "4", "hit")]
    [InlineData(1, "6", "move -6, end")]
    [InlineData(1, "3 3 3", "move -6, end")]
    [InlineData(0, "4", "hit")]
    [InlineData(0, "4 2 1", "move -6, move -1, end")]
    [InlineData(0, "300", "move -300, end", true)] // quicker than the pictures of a slow machine
    public void Fingers_become_gestures(int pointer, string steps, string heard, bool isQuick = false)
    {
        using var stage = new EngineStage();
        var receiver = new Receiver();
        InputManager.Instance.RegisterGesture(receiver);
        var at = 100f;
        Input.FeedDown(pointer, new(at, 100));
        stage.Frame();
        foreach (var step in steps.Split(' '))
        {
            // Offsets are told against the finger's way: 6 to the right is "move -6". Up to 4
            // pixels remain a hit, and once it is a move the pixels held back are told with it, so
            // 4 and 2 give -6. After that pointer 0 tells even a single pixel, while the last 3 of
            // pointer 1 go untold.
            Input.FeedMove(pointer, new(at += float.Parse(step), 100));
            // Without this frame the move and the lift arrive together, and a long way must still
            // be a move and not a hit.
            if (!isQuick) stage.Frame();
        }
        Input.FeedUp(pointer, new(at, 100));
        stage.Frame();
        Assert.Equal(heard, string.Join(", ", receiver.Heard));
    }

    [Fact]
    public void Each_pinch_begins_with_the_distance_that_its_fingers_come_with()
    {
        using var stage = new EngineStage();
        var receiver = new Receiver();
        InputManager.Instance.RegisterGesture(receiver);
        // The second pinch starts at 300. Measured against the 120 at which the first one ended,
        // it would begin with a leap of 180 instead of the 20 that its finger moves.
        foreach (var distance in new[] { 100, 300 })
        {
            Input.FeedDown(1, new(0, 100));
            stage.Frame();
            Input.FeedDown(2, new(distance, 100));
            stage.Frame();
            Input.FeedMove(2, new(distance + 20, 100));
            stage.Frame();
            Input.FeedUp(2, new(distance + 20, 100));
            stage.Frame();
            Input.FeedUp(1, new(0, 100));
            stage.Frame(2);
        }
        // Frames in which the distance stays the same say "scale 0" and are left out. Anything
        // else would fail here, so the finger that remains after a pinch may tell neither a hit
        // nor a move.
        Assert.Equal(["scale 20", "scale 20"], receiver.Heard.Where(heard => heard != "scale 0"));
    }

    // In a window twice as wide as the canvas.
    [Theory]
    [InlineData(1280, true)]
    [InlineData(400, false)]
    public void Beside_the_canvas_only_what_covers_it_is_touched(float width, bool touched)
    {
        using var stage = new EngineStage();
        Screen.Size = new(2560, 1152);
        var canvas = new SceneObject("canvas", flat: true);
        canvas.AddComponent<Canvas>();
        var shade = new SceneObject("shade", flat: true);
        shade.Transform.SetParent(canvas.Transform);
        // The narrow shade stays within the canvas, the other is stretched over it and must also
        // catch touches in the strips beside it. The canvas takes the middle 1280 of 2560 pixels,
        // from 640 to 1920, so 100 lies outside and 1280 in its middle.
        if (width < Screen.Reference.X) shade.Rect.SizeDelta = new(width);
        else shade.Rect.Stretch();
        shade.AddComponent<Image>().TakesTouch = true;
        stage.Frame();
        Assert.Equal(touched, PointerEvents.HitAt(new(100, 600)) != null);
        Assert.NotNull(PointerEvents.HitAt(new(1280, 600)));
    }

    sealed class Receiver : IBaseGesture
    {
        public List<string> Heard { get; } = [];

        public bool Move(Vector2 screenOffset)
        {
            Heard.Add($"move {screenOffset.X}");
            return true;
        }

        public void OnHit(Vector2 screenPos) => Heard.Add("hit");

        public void Scale(float offset) => Heard.Add($"scale {offset}");

        public void MoveEnd() => Heard.Add("end");

        public bool IsSupportUI() => false;
    }
}
