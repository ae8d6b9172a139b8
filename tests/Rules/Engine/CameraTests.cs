/*
 * Checks what cameras show and who may move them, in battle, on the map and over the window. The
 * battle tests open a real map, publish the game's events and let time pass before they compare
 * positions; the map tests build a bound of 60 by 60 and push the camera against its edges.
 * Gestures go either through Input, as a finger's would, or straight to the handler. Screen,
 * Input, Scenes and the list of cameras are static, so the tests share the "host" collection and
 * each starts with a stage of its own.
 */
using System.Numerics;
using OrvEngine;

namespace OrvTests;

[Collection("host")]
public class CameraTests
{
    [Fact]
    public void Every_place_stands_and_has_a_camera()
    {
        using var stage = new FormStage();
        // Parts of the map are seen through the camera of their screen.
        var places = GameHost.Current.Content.List("scenes").Except(GameHost.Current.Content.List("scenes/map"));
        foreach (var place in places)
        {
            var made = Templates.Find(place)!.Instantiate();
            Assert.NotNull(made.GetInChildren<Camera>());
            // Removed at once, so that no place adds its cameras to those of the next.
            made.DestroyNow();
        }
    }

    [Fact]
    public void The_camera_flies_to_the_fight_and_then_follows_the_hand_within_the_field()
    {
        using var stage = new FormStage();
        Scenes.Open("battle", () => Templates.Find("Assets/Dunmarch/Scenes/Battle/map_beach_01")!.Instantiate());
        var camera = Scenes.Find<BattleCamera>()!.Transform;
        var before = camera.Position;
        EventManager.Publish(new GameEvents.BattleStartForFormation());
        // The flight takes time; positions are compared only once it is over.
        stage.Play(1.3);
        var above = camera.Position;
        Assert.True(above.Z > before.Z, "the fight is farther away than the player's own army");

        Drag(-300);
        // The view follows the hand: a finger that goes left moves the camera to the right, at the
        // same height.
        Assert.True(camera.Position.X > above.X + 1 && camera.Position.Y == above.Y, $"from {above} to {camera.Position}");
        // Five drags of 500 pixels are meant to go farther than the field reaches, so the camera
        // must end exactly on the bound's right edge, its middle plus half its width.
        for (var i = 0; i < 5; i++) Drag(-500);
        var bound = Scenes.Find<CameraBound>()!.Transform;
        Assert.Equal(bound.Position.X + bound.WorldScale.X / 2, camera.Position.X, 3);

        // Down, move and up each get a frame of their own, since the game looks at touches once a
        // frame.
        void Drag(float pixels)
        {
            Input.FeedDown(0, new(550, 500));
            stage.Frame();
            Input.FeedMove(0, new(550 + pixels, 500));
            stage.Frame();
            Input.FeedUp(0, new(550 + pixels, 500));
            stage.Frame();
        }
    }

    [Fact]
    public void Shakes_leave_the_camera_where_it_was_and_give_back_only_the_gestures_that_they_took()
    {
        using var stage = new FormStage();
        Scenes.Open("battle", () => Templates.Find("Assets/Dunmarch/Scenes/Battle/map_beach_01")!.Instantiate());
        var camera = Scenes.Find<BattleCamera>()!;
        camera.ShakeScreen();
        stage.Play(1);
        // Before the fight the gestures belong to the CameraCutHandler, so they must return to it
        // and not to the camera that shook.
        Assert.True(InputManager.Instance.Serves(camera.GetComponent<CameraCutHandler>()));

        EventManager.Publish(new GameEvents.BattleStartForFormation());
        stage.Play(1.3);
        var rest = camera.Transform.Position;
        camera.ShakeScreen();
        stage.Play(.1);
        // In the midst of a shake the camera has to be off its place, but by no more than half a
        // unit.
        Assert.InRange(Vector3.Distance(rest, camera.Transform.Position), .001, .5);
        // The second shake starts while the first still runs. If it took the shaken position for
        // its place of rest, the camera would end beside where it began.
        camera.ShakeScreen();
        stage.Play(1);
        Assert.Equal(rest, camera.Transform.Position);
        Assert.True(InputManager.Instance.Serves(camera));

        camera.ShakeScreen();
        // The cut begins during a shake and takes the gestures for itself. Serves(null) holds
        // while nobody has them, so the shake must not have handed them back.
        EventManager.Publish(new GameEvents.CameraCutResetFightStart());
        stage.Play(.5);
        Assert.True(InputManager.Instance.Serves(null), "the cut is still under way");
    }

    // Two ranks of soldiers this wide and this far from each other, in windows of several shapes.
    [Theory]
    [InlineData(3, 8, 640, 1152)]
    [InlineData(18, 30, 640, 1152)]
    [InlineData(12, 8, 540, 1170)]
    [InlineData(3, 22, 1600, 900)]
    public void The_camera_frames_both_armies(float width, float depth, float windowWidth, float windowHeight)
    {
        using var stage = new EngineStage();
        Screen.Size = new(windowWidth, windowHeight);
        // The four corners of the armies: for a width of 3 and a depth of 8 they span X 1 to 4 and
        // Z -2 to 6. They lie off the origin, so a frame that ignores their middle fails.
        Vector3[] soldiers = [new(1, 0, -2), new(1 + width, 0, -2), new(1, 0, depth - 2), new(1 + width, 0, depth - 2)];
        var cut = new CameraFrame(Pitch: 44, Above: 400, Below: 440).Around(soldiers);
        var camera = new SceneObject("camera").AddComponent<Camera>();
        (camera.FieldOfView, camera.Transform.Position, camera.Transform.Rotation) = (cut.fov, cut.position, cut.Quat);
        // The bars above and the buttons below take their share of the height.
        foreach (var seen in soldiers.Select(soldier => camera.WorldToScreen(soldier)!.Value / Screen.Size))
            Assert.True(seen is { X: > -.001f and < 1.001f, Y: > .15f and < .86f }, $"a soldier stands at {seen}");
    }

    [Fact]
    public void A_map_camera_stays_over_its_map_and_rests_while_it_looks_at_something()
    {
        using var stage = new EngineStage();
        var map = new SceneObject("map");
        // The bound takes its size from the scale, so the map reaches from -30 to 30.
        map.Transform.LocalScale = new(60, 1, 60);
        map.AddComponent<CameraBound>();
        var eye = new SceneObject("eye");
        eye.Transform.Position = new(0, 20, -15);
        eye.AddComponent<Camera>().LookAt(new(0, 0, 0));
        var handler = eye.AddComponent<CameraHandler>();
        var anim = eye.AddComponent<CameraAnim>();

        for (var i = 0; i < 20; i++) handler.Move(new(Screen.Size.X / 2, 0));
        Assert.Equal(30, eye.Transform.Position.X);
        // However large the step, the zoom ends at its bound.
        handler.Scale(1e6f);
        Assert.Equal(handler.ZoomBounds.X, eye.GetComponent<Camera>()!.FieldOfView);

        handler.EnterFocusState();
        Assert.False(handler.Move(new(-100, 0)));
        anim.ChangeCameraFocusOnBuilding(new(5, 0, 0));
        // This second call comes while the camera still flies to the first building and must
        // change nothing: the flight ends at 5, not at -5.
        anim.ChangeCameraFocusOnBuilding(new(-5, 0, 0));
        Assert.True(stage.Until(() => !anim.IsNotValid));
        Assert.Equal(5, eye.Transform.Position.X, 0.01);
        // Letting go leads back to 30, where the camera was before it looked at the building.
        handler.MoveEnd();
        Assert.True(stage.Until(() => !anim.IsNotValid));
        Assert.Equal(30, eye.Transform.Position.X, 0.01);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_even_lens_never_sees_beyond_its_map(bool upright)
    {
        // All rays of an even lens are parallel, so the edge of the view keeps its distance from
        // the camera's middle. The camera itself must therefore stop before the map's edge, and
        // earlier the more it shows.
        using var stage = new EngineStage();
        var map = new SceneObject("map");
        map.Transform.LocalScale = new(60);
        map.AddComponent<CameraBound>();
        var eye = new SceneObject("eye");
        eye.Transform.Position = upright ? new(0, 0, -50) : new(0, 50, -50);
        var camera = eye.AddComponent<Camera>();
        camera.LookAt(default);
        camera.OrthographicSize = 12;
        CameraHandler handler = upright ? eye.AddComponent<CameraHandlerXY>() : eye.AddComponent<CameraHandler>();

        foreach (var zoom in new[] { 0f, -1000 })
        {
            handler.Scale(zoom);
            for (var i = 0; i < 20; i++) handler.Move(Screen.Size);
            // The ray through the upper right corner of the window has to meet the map exactly at
            // its corner, 30 and 30. Upright, the map lies at Z = 0, which is 50 along the ray
            // from Z = -50.
            var corner = camera.ScreenRay(Screen.Size);
            var seen = upright ? corner.At(50) : corner.OnGround()!.Value;
            Assert.Equal(30, seen.X, 0.01);
            Assert.Equal(30, upright ? seen.Y : seen.Z, 0.01);
        }
    }

    [Fact]
    public void What_draws_over_the_window_is_never_its_main_camera()
    {
        using var stage = new ClientStage();
        ApplicationFacade.Instance.RegisterMediator(new MainContainerMediator(new()));
        var over = new SceneObject("over");
        over.AddComponent<Camera>();
        over.AddComponent<SetCameraStack>().needSkyBox = true;
        // The camera counts as an overlay, so it is no main camera even while it is the only one.
        Assert.Null(Camera.Main);
        var main = new SceneObject("main").AddComponent<Camera>();
        Assert.Equal((main, 1), (Camera.Main, Camera.Overlays.Count));
        over.Active = false;
        Assert.Empty(Camera.Overlays);
        // Switching the overlay off must also withdraw the sky that it asked for.
        Assert.False(RenderSwitches.Sky);
    }
}
