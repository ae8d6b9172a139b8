using OrvEngine;

namespace OrvGame;

/// <summary>Answers again and again while a finger rests on it. Such a press is no click any more.</summary>
public sealed class ButtonLongPressStill : Component, IPointerDown, IPointerExit, IPointerUp
{
    const float RepeatSeconds = 0.02f;

    PointerEvent? eventData;
    float mLeft;

    /// <summary>Seconds until a press is a long one.</summary>
    public float holdTime { get; set; } = 0.5f;

    public Action? onLongPress { get; set; }

    public void OnPointerDown(PointerEvent touch) => (eventData, mLeft) = (touch, holdTime);

    public void OnPointerExit(PointerEvent touch) => eventData = null;

    public void OnPointerUp(PointerEvent touch) => eventData = null;

    protected override void OnUpdate()
    {
        if (eventData == null) return;
        for (mLeft -= Time.Delta; mLeft <= 0 && eventData != null; mLeft += RepeatSeconds)
        {
            eventData.Touch.ClicksNothing = true;
            onLongPress?.Invoke();
        }
    }

    protected override void OnDisabled() => eventData = null;
}
