namespace OrvEngine;

/// <summary>Copies what is seen of a thing, so that it can fly away while the thing itself stays.</summary>
public static class LookCopy
{
    /// <summary>Drawings and texts of this object and all below it, in the same place but without life, on this parent.</summary>
    public static SceneObject CopyLook(this SceneObject thing, Transform parent)
    {
        var copy = Copy(thing, thing.Transform.Parent);
        // It keeps its size, wherever it goes.
        var (place, size) = (copy.Transform.Position, thing.Rect.Size);
        copy.Rect.AnchorMin = copy.Rect.AnchorMax = new(.5f);
        copy.Rect.Size = size;
        copy.Transform.Position = place;
        copy.Transform.SetParent(parent, keepWorld: true);
        return copy;
    }

    static SceneObject Copy(SceneObject from, Transform? parent)
    {
        var made = new SceneObject(from.Name, flat: true);
        made.Transform.SetParent(parent);
        var (rect, like) = (made.Rect, from.Rect);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (like.AnchorMin, like.AnchorMax, like.Pivot);
        (rect.AnchoredPosition, rect.SizeDelta) = (like.AnchoredPosition, like.SizeDelta);
        (rect.LocalRotation, rect.LocalScale) = (like.LocalRotation, like.LocalScale);
        foreach (var component in from.Components)
            if (component is Graphic or CanvasGroup or Mask) made.AddComponent(component.Copy());
        foreach (var child in like.Children)
            if (child is RectTransform && child.Object.Active) Copy(child.Object, rect);
        return made;
    }
}
