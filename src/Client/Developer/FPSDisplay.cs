using OrvEngine;

namespace OrvGame;

/// <summary>Shows developers the frame rate and the build in its text.</summary>
public sealed class FPSDisplay : Component
{
    int mShown = -1;

    protected override void OnCreated() => Enabled = GameVersion.openConsole;

    protected override void OnUpdate()
    {
        var rate = Time.Scale == 0 || Time.SmoothDelta == 0 ? 0 : (int)MathF.Round(1 / Time.SmoothDelta);
        if (rate == mShown) return;
        mShown = rate;
        GetComponent<Text>()!.Value = $"FPS : {rate} \n buildTime: {GameVersion.BUILDTIME} \n version:{GameVersion.MAIN}";
    }
}
