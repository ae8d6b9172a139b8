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
        anim.ChangeCameraFocusOnBuilding(new(-5, 0, 0));
        Assert.True(stage.Until(() => !anim.IsNotValid));
        Assert.Equal(5, eye.Transform.Position.X, 0.01);
        handler.MoveEnd();
        Assert.True(stage.Until(() => !anim.IsNotValid));
        Assert.Equal(30, eye.Transform.Position.X, 0.01);
    }
}
