using OrvEngine;

namespace OrvGame;

/// <summary>Makes the text beside it as high as its lines, for words of any length in a view that scrolls.</summary>
public sealed class LongText : LayoutGroup
{
    const float Endless = 1e5f;

    Text mText = null!;

    public override void Arrange()
    {
        var width = Rect.Width;
        Take(new(width, Endless));
        Take(new(width, mText.Laid.Size.Y));
    }

    protected override int State() => HashCode.Combine(mText.Value, Rect.Size) | 1;

    protected override void OnCreated() => mText = GetComponent<Text>()!;
}
