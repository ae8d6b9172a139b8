using System.Numerics;

namespace OrvEngine;

/// <summary>One touch on its way through the interface.</summary>
public sealed class PointerEvent
{
    public required Touch Touch { get; init; }

    public Vector2 Position => Touch.Position;

    /// <summary>Where it is on the canvas.</summary>
    public Vector3 World => Screen.ScreenToWorld(Touch.Position);

    /// <summary>Movement since the last frame, in canvas units.</summary>
    public Vector2 Delta => Touch.Delta / Screen.Scale;

    /// <summary>What it is over now.</summary>
    public SceneObject? Over { get; internal set; }

    public bool Dragging { get; internal set; }

    internal double Since { get; init; }
    internal object? Pressed { get; init; }
    internal IPointerDown? DownBy { get; set; }
    internal IPointerExit? ExitBy { get; set; }
    internal IPointerUp? UpBy { get; set; }
    internal IPointerClick? ClickBy { get; set; }
    internal IDrag? DragBy { get; set; }

    /// <summary>Begins the drag of another thing, which hears the rest even if the one that was touched goes.</summary>
    public void HandOver(IDrag to)
    {
        DragBy = to;
        to.OnBeginDrag(this);
    }
}

/// <summary>The nearest component at or above the touched thing gets each event.</summary>
public interface IPointerDown { void OnPointerDown(PointerEvent touch); }

/// <summary>The finger that came down here has left the thing, though not the window.</summary>
public interface IPointerExit { void OnPointerExit(PointerEvent touch); }

public interface IPointerUp { void OnPointerUp(PointerEvent touch); }

public interface IPointerClick { void OnPointerClick(PointerEvent touch); }

public interface IDrag
{
    /// <summary>A finger came down here, or on something inside that hears it, too; perhaps to drag.</summary>
    void OnTouched(PointerEvent touch) { }

    void OnBeginDrag(PointerEvent touch);
    void OnDrag(PointerEvent touch);
    void OnEndDrag(PointerEvent touch);
}

public interface IWheel { void OnWheel(float steps); }
