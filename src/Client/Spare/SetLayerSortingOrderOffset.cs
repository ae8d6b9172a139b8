using OrvEngine;

namespace OrvGame;

/// <summary>Lays a part of a form before other parts or behind them, wherever the form itself lies.</summary>
public sealed class SetLayerSortingOrderOffset : Component
{
    /// <summary>Steps before the form; below 0 behind it.</summary>
    public int offset { get; set; }

    protected override void OnEnabled()
    {
        if (Transform.Parent?.Object.GetInParents<Canvas>() is not { } form) return;
        var canvas = Object.GetOrAddComponent<Canvas>();
        (canvas.OverrideSorting, canvas.SortingOrder) = (true, form.SortingOrder + offset);
    }
}
