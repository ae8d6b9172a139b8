using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Where a text stands in its box, row by row from the upper left.</summary>
public enum TextAnchor
{
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}

/// <summary>A few words about something on the screen. `offsetY` keeps them off it, in units of the world.</summary>
public sealed class CommonTipsVO(string title, string content, RectTransform anchor, float offsetY = 0, bool towardDown = false,
    float width = 640, TextAnchor alignment = TextAnchor.MiddleLeft)
{
    const float Distance = 0.4f;

    public string title { get; } = title;
    public string content { get; } = content;

    /// <summary>What the words are about.</summary>
    public RectTransform anchor { get; } = anchor;

    public Vector3 worldPos { get; } = anchor.Position + new Vector3(0, offsetY + (towardDown ? -Distance : Distance), 0);

    /// <summary>Hangs below its place.</summary>
    public bool towardDown { get; } = towardDown;

    public float width { get; } = width;

    public TextAnchor alignment { get; } = alignment;
}

/// <summary>A bubble with words; the next touch anywhere closes it. It goes with what it is about.</summary>
public sealed class CommonTips : TipUI
{
    const float Padding = 80, HelpOffset = -.2f;
    const int AnchorsInRow = 3;

    public Text textTitle, textDesc;

    RectTransform? mAnchor;

    /// <summary>Shows the text of a key above a thing, or below it.</summary>
    public static void Explain(Component at, string textKey, string title = "", bool below = false, float offsetY = 0) =>
        UIManager.Instance.ShowUI<CommonTips>(new CommonTipsVO(title, I18N.T(textKey), at.Object.Rect, offsetY, below));

    /// <summary>Hangs the help of a page a little below its button.</summary>
    public static void ShowHelp(Button button, string textKey, string titleKey = "") =>
        Explain(button, textKey, titleKey == "" ? "" : I18N.T(titleKey), below: true, HelpOffset);

    public void SetData(CommonTipsVO tip)
    {
        mAnchor = tip.anchor;
        contentRoot.Rect.Width = tip.width;
        Fill(textTitle, tip.title, tip.width);
        Fill(textDesc, tip.content, tip.width);
        // The bubble is as high as its words, so only left, middle and right differ.
        textDesc.Align = (int)tip.alignment % AnchorsInRow - 1;
        PointAt(tip.worldPos, tip.towardDown);
    }

    protected override void OnUpdate()
    {
        if (Input.PressedAnywhere || mAnchor is { Object: not { Alive: true, ActiveInTree: true } }) CloseUI();
    }

    // Each text is as high as its lines.
    static void Fill(Text label, string text, float width)
    {
        label.Object.Active = text != "";
        label.Value = text;
        label.Rect.Size = new(width - Padding, label.Rect.Size.Y);
        label.Rect.Height = label.Laid.Size.Y;
    }
}

/// <summary>Hands the words to their bubble.</summary>
public sealed class CommonTipsMediator : UIBaseMediator<CommonTips, CommonTipsVO>
{
    protected override void OnOpened() => View.SetData(Data);
}
