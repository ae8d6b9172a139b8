using OrvEngine;

namespace OrvGame;

/// <summary>The special offers: a row of tabs, and the page of the chosen one.</summary>
public sealed class SpecialOfferMenuUI : UIPopup
{
    public Button closeImage, leftBtn, rightBtn;
    public SceneObject leftRedTips, rightRedTips;
    public Transform subContainer;
    public ListPoolComponent menuItemContent;
    public ScrollView menuScrollRect;
}
