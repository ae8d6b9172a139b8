using OrvEngine;

namespace OrvGame;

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
