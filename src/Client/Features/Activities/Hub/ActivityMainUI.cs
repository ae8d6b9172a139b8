using OrvEngine;

namespace OrvGame;

/// <summary>The hub of the activities: a tab for each, and room for its page.</summary>
public sealed class ActivityMainUI : UIPopup
{
    public Button closeImage;
    public SingleToggleButton signBtn, sevenBtn;
    public RectTransform subContainer;
}

/// <summary>A page of the hub.</summary>
public abstract class ActivityPage : UIBase
{
    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.Pentrate);
}
