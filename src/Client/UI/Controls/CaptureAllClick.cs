using OrvEngine;

namespace OrvGame;

/// <summary>Answers every tap outside of battles with a small spark, and ends the advice after a defeat at any press.</summary>
public sealed class CaptureAllClick : Component
{
    const int MostSparks = 5;
    const float SparkSeconds = 0.5f;

    protected override void OnUpdate()
    {
        if (Input.PressedAnywhere) FailedGuideManager.Instance.CloseTips();
        if (ApplicationFacade.Instance.State is GlobalState.LineUp or GlobalState.Battling) return;
        foreach (var touch in Input.Touches)
            if (touch.Phase == TouchPhase.Ended) Spark(touch);
    }

    void Spark(Touch touch)
    {
        if (PoolSystem.Instance.Spawn(Res.VFX_UI_CLICK, MostSparks) is not { } spark) return;
        spark.Transform.SetParent(Transform);
        spark.Transform.Position = Screen.ScreenToWorld(touch.Position);
        this.After(SparkSeconds, () => PoolSystem.Instance.Recycle(Res.VFX_UI_CLICK, spark));
    }
}
