using OrvEngine;

namespace OrvGame;

/// <summary>A tab with a number and a word, which shines while the tab is chosen.</summary>
public sealed class SingleToggleTextButton : SingleToggleButton
{
    public Text numText, typeText;

    public Colour highColor { get; set; } = Colour.White;

    public Colour disableColor { get; set; } = Colour.White;

    public override void Selected()
    {
        base.Selected();
        typeText.Colour = highColor;
    }

    public override void UnSelected()
    {
        base.UnSelected();
        typeText.Colour = disableColor;
    }

    public void SetText(string text) => numText.Value = text;
}

/// <summary>The tab of a day. Whoever knows whether the day has come refreshes its look; a closed one says why.</summary>
public sealed class SingleToggleSevenButton : SingleToggleButton
{
    public SceneObject redPoint, selectedPos, normalPos;
    public List<Text> dayText;
    public Button disableBtn;

    public override void Selected() => redPoint.Transform.Position = selectedPos.Transform.Position;

    public override void UnSelected() => redPoint.Transform.Position = normalPos.Transform.Position;

    public void SetText(string text)
    {
        foreach (var label in dayText) label.Value = text;
    }

    public void RedPointVisible(bool visible) => redPoint.Active = visible;
}
