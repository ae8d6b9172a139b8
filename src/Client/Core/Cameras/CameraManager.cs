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
