/*
 * Holds the widgets of the bag popup, which BagUIMediator fills, and declares the side button that
 * opens it under the unlock key "bag".
 */
using OrvEngine;

namespace OrvGame;

/// <summary>What the player owns, sorted into tabs.</summary>
public sealed class BagUI : UIPopup
{
    public Button btnClose;
    public UINavigationButtonList navigationButtonList;
    public LoopGrid gridView;
    public SceneObject emptyObj;
    public Text emptyText;

    [SideButton("bag")]
    static SideFunction SideButton() => new(() => UIManager.Instance.ShowUI<BagUI>())
    {
        UnlockKey = "bag", Tracking = "home_bag", GuideSteps = [GuideStep.Bag],
    };
}
