namespace OrvEngine;

/// <summary>Keeps a text's rectangle as large as its letters.</summary>
public sealed class TextFit : LayoutGroup
{
    Text mText = null!;

    /// <summary>From here on it breaks into lines; 0: never.</summary>
    public float MaxWidth { get; set; }

    protected internal override void OnCreated() => mText = GetComponent<Text>()!;

    public override void Arrange()
    {
        var free = mText.NativeSize;
        if (MaxWidth <= 0 || free.X <= MaxWidth)
        {
            Take(free);
            return;
        }
        mText.Lines = int.MaxValue;
        Take(mText.SizeWithin(MaxWidth));
    }

    protected internal override int State() =>
        HashCode.Combine(mText.Value, mText.FontSize, mText.Style, MaxWidth, Rect.Size) | 1;
}
