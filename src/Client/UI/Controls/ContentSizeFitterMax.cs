using OrvEngine;

namespace OrvGame;

/// <summary>Keeps a text or a row that is as large as its content from growing too large.</summary>
public sealed class ContentSizeFitterMax : Component
{
    /// <summary>0 is no limit.</summary>
    public float maxWidth { get; set; }

    public float maxHeight { get; set; }

    public void Reset(float width, float height)
    {
        (maxWidth, maxHeight) = (width, height);
        Limit();
    }

    protected override void OnCreated() => Limit();

    void Limit()
    {
        if (GetComponent<LayoutGroup>() is not { } content) return;
        content.MaxSize = new(maxWidth, maxHeight);
        Layout.Rebuild(Object);
    }
}
