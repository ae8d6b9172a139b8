using OrvEngine;

namespace OrvGame;

/// <summary>Lets the camera of its object draw over the others for as long as it is shown.</summary>
public sealed class SetCameraStack : Component
{
    /// <summary>The sky comes and goes with it.</summary>
    public bool needSkyBox { get; set; }

    protected override void OnEnabled() => Tell(ApplicationFacade.ADD_TO_CAMERASTACK, CameraClearFlags.Skybox);

    protected override void OnDisabled() => Tell(ApplicationFacade.REMOVE_FROM_CAMERASTACK, CameraClearFlags.SolidColor);

    void Tell(string notification, CameraClearFlags behind)
    {
        Notify(notification, GetComponent<Camera>());
        if (needSkyBox) Notify(ApplicationFacade.SET_BASE_CAMERA_BACKGROUNTYPE, behind);
    }
}
