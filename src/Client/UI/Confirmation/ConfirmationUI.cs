using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>The dialog that asks the player. It ends with the answer.</summary>
public sealed class ConfirmationUI : Component
{
    public Image background;
    public SceneObject titleObj;
    public Text title, leftBtnText, rightBtnText;
    public RichText contentPic;
    public Button leftBtn, rightBtn, closeBtn;

    /// <summary>Instead of ending the dialog, for those who use it again.</summary>
    public Action? onClosedAction { get; set; }

    public void Show(ConfirmationVO vo)
    {
        title.Value = vo.title;
        titleObj.Active = vo.title != "";
        contentPic.Value = vo.content;
        contentPic.Icons = [.. vo.picPathList];
        ShowButton(leftBtn, leftBtnText, vo.mask.HasFlag(ConfirmationVO.ButtonMask.Left), vo.leftBtnTxt, "ui_readyToFight_btn_06");
        ShowButton(rightBtn, rightBtnText, vo.mask.HasFlag(ConfirmationVO.ButtonMask.Right), vo.rightBtnTxt, "ui_drawSoldiers_btn_01");
        closeBtn.Object.Active = vo.hasCloseBtn;

        leftBtn.OnClickWithSound(() => Answer(vo.closeWhenClickLeftBtn, vo.onClickLeftBtn));
        rightBtn.OnClickWithSound(() => Answer(vo.closeWhenClickRightBtn, vo.onClickRightBtn));
        closeBtn.OnClickWithSound(() => Answer(true, null));
        background.Object.GetOrAddComponent<Touchable>().Clicked.Subscribe(_ => Answer(vo.closeClickBg, null)).AddTo(this);
    }

    public void Close()
    {
        if (onClosedAction != null) onClosedAction();
        else Object.Destroy();
    }

    // The next question is in its place before the answer to this one does something.
    void Answer(bool close, Action? action)
    {
        if (close)
        {
            Close();
            ApplicationFacade.Instance.SendNotification(ApplicationFacade.CLOSE_CONFIRMATION);
        }
        action?.Invoke();
    }

    // A button stands in a frame of its own, so that the other one moves to the middle when it goes.
    static void ShowButton(Button button, Text label, bool show, string text, string usual)
    {
        button.Transform.Parent!.Object.Active = show;
        label.Value = text != "" ? text : I18N.T(usual);
    }
}
