/*
 * Checks that cameras keep within their map, that focusing interrupts dragging, and how main and
 * overlay cameras are told apart. The scenes are built from a few objects: a map with CameraBound
 * gives the limits, and a handler beside the Camera applies moves and zoom. Animated parts need
 * the stage to run frames until CameraAnim is finished.
 */
using System.Numerics;
using OrvEngine;
using OrvGame;

namespace OrvTests;

[Collection("host")]
public class CoreMapCameraTests
{
    [Fact]
    public void A_map_camera_stays_over_its_map_and_rests_while_it_looks_at_something()
    {
        using var stage = new FormStage();
        var map = new SceneObject("map");
        // A map 60 wide reaches from -30 to 30, hence the 30 expected at its edge.
        map.Transform.LocalScale = new(60, 1, 60);
        map.AddComponent<CameraBound>();
        var eye = new SceneObject("eye");
        eye.Transform.Position = new(0, 20, -15);
        eye.AddComponent<Camera>().LookAt(new(0, 0, 0));
        var handler = eye.AddComponent<CameraHandler>();
        var anim = eye.AddComponent<CameraAnim>();

        for (var i = 0; i < 20; i++) handler.Move(new(Screen.Size.X / 2, 0));
        Assert.Equal(30, eye.Transform.Position.X);
        handler.Scale(1e6f);
        Assert.Equal(handler.ZoomBounds.X, eye.GetComponent<Camera>()!.FieldOfView);

        handler.EnterFocusState();
        Assert.False(handler.Move(new(-100, 0)));
        anim.ChangeCameraFocusOnBuilding(new(5, 0, 0));
        // Asked for while the first flight is under way, this second target is ignored: the camera
        // arrives at 5, not at -5.
        anim.ChangeCameraFocusOnBuilding(new(-5, 0, 0));
        Assert.True(stage.Until(() => !anim.IsNotValid));
        Assert.Equal(5, eye.Transform.Position.X, 0.01);
        // Ends the focus and sends the camera back to 30, where it stood before.
        handler.MoveEnd();
        Assert.True(stage.Until(() => !anim.IsNotValid));
        Assert.Equal(30, eye.Transform.Position.X, 0.01);
    }

    [Fact]
    public void What_draws_over_the_window_is_never_its_main_camera()
    {
        using var stage = new FormStage();
        var over = new SceneObject("over");
        over.AddComponent<Camera>();
        over.AddComponent<SetCameraStack>();
        // An overlay camera does not stand in for a missing main one.
        Assert.Null(Camera.Main);
        var main = new SceneObject("main").AddComponent<Camera>();
        Assert.Equal((main, 1), (Camera.Main, Camera.Overlays.Count));
        over.Active = false;
        Assert.Empty(Camera.Overlays);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_even_lens_never_sees_beyond_its_map(bool upright)
    {
        using var stage = new FormStage();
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
            var corner = camera.ScreenRay(Screen.Size);
            // The upright camera looks along Z from -50, so 50 units along its ray lie on the
            // map's plane. The tilted one is followed down to the ground. Either way the corner of
            // the view must meet the corner of the map, at both zooms.
            var seen = upright ? corner.At(50) : corner.OnGround()!.Value;
            Assert.Equal(30, seen.X, 0.01);
            Assert.Equal(30, upright ? seen.Y : seen.Z, 0.01);
        }
    }
}
