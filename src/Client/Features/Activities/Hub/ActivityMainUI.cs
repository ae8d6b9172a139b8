using OrvEngine;

namespace OrvGame;

/// <summary>The hub of the activities: a tab for each, and room for its page.</summary>
public sealed class ActivityMainUI : UIPopup
{
    public Button closeImage;
    public SingleToggleButton signBtn, sevenBtn;
    public RectTransform subContainer;
}
