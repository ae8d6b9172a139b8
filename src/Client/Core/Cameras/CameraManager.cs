using OrvEngine;

namespace OrvGame;

/// <summary>Orders the cameras that draw over the battlefield or whatever else fills the window.</summary>
public static class CameraManager
{
    /// <summary>Draws before all other overlays, so that they cover it.</summary>
    public static void AddToCameraStack(Camera overlay) => Insert(overlay, 0);

    /// <summary>Draws after all others.</summary>
    public static void AddCameraStackBottom(Camera overlay) => Insert(overlay, Camera.Overlays.Count);

    public static void RemoveFromCameraStack(Camera overlay) => Camera.Overlays.Remove(overlay);

    static void Insert(Camera overlay, int place)
    {
        if (!Camera.Overlays.Contains(overlay)) Camera.Overlays.Insert(place, overlay);
    }
}

/// <summary>Lets the camera of its object draw over the others for as long as it is shown.</summary>
public sealed class SetCameraStack : Component
{
    protected override void OnEnabled() => CameraManager.AddToCameraStack(GetComponent<Camera>()!);

    protected override void OnDisabled() => CameraManager.RemoveFromCameraStack(GetComponent<Camera>()!);
}
