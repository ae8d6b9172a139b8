using OrvEngine;

namespace OrvGame;

/// <summary>What lies behind the world.</summary>
public enum CameraClearFlags { Skybox = 1, SolidColor }

/// <summary>Says how the camera that fills the window draws, and orders the cameras that draw over it.</summary>
public static class CameraManager
{
    /// <summary>Draws before all other overlays, so that they cover it.</summary>
    public static void AddToCameraStack(Camera overlay) => Insert(overlay, 0);

    /// <summary>Draws after all others.</summary>
    public static void AddCameraStackBottom(Camera overlay) => Insert(overlay, Camera.Overlays.Count);

    public static void RemoveFromCameraStack(Camera overlay) => Camera.Overlays.Remove(overlay);

    public static void SetCameraClearFlag(CameraClearFlags flag) => RenderSwitches.Sky = flag == CameraClearFlags.Skybox;

    public static void SetCameraAntialiasing(Antialiasing mode) => RenderSwitches.Edges = mode;

    public static void SetTextureRequire(bool opaqueTexture, bool depthTexture) =>
        (RenderSwitches.OpaqueTexture, RenderSwitches.DepthTexture) = (opaqueTexture, depthTexture);

    static void Insert(Camera overlay, int place)
    {
        if (!Camera.Overlays.Contains(overlay)) Camera.Overlays.Insert(place, overlay);
    }
}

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

/// <summary>Switches features of the camera on for as long as its scene is shown, and all of them off afterwards.</summary>
public sealed class PipelineRenderSettings : Component
{
    public bool opaqueTexture { get; set; }

    public bool depthTexture { get; set; }

    public Antialiasing antialiasingMode { get; set; }

    protected override void OnEnabled() => Set(antialiasingMode, opaqueTexture, depthTexture);

    protected override void OnDisabled()
    {
        if (!MainContainer.IsNull()) Set(Antialiasing.None, opaque: false, depth: false);
    }

    static void Set(Antialiasing mode, bool opaque, bool depth)
    {
        CameraManager.SetCameraAntialiasing(mode);
        CameraManager.SetTextureRequire(opaque, depth);
    }
}
