using OrvEngine;

namespace OrvGame;

/// <summary>A chest that has to wait, and how to open it sooner.</summary>
public sealed class DisplayBoxDetailUI : UIPopup
{
    public Text titleText, boxRetainText, countDownText, consumeText, minHourText, rvRetainCountText;
    public Image boxImage, coinTypeImage;
    public SceneObject boxRetainBkImg, countDownObject, rvObject, coinOpenObject, openObject, helpObject, accObject;
    public Button rvBtnImage, coinBtnImage, openBtnImage, closeBtnImage, helpBtn, accHelpBtn;
}
