using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>The dialog that asks the player. It ends with the answer.</summary>
public sealed class ConfirmationUI : Component
{
    public Image background;
    public SceneObject titleObj, emblem;
    public Text title, leftBtnText, rightBtnText;
    public RichText contentPic;
    public Button leftBtn, rightBtn, closeBtn;

    ConfirmationVO confirmationVO = null!;
    double mShownAt;

    /// <summary>Instead of ending the dialog, for those who use it again.</summary>
    public Action? onClosedAction { get; set; }

    /// <summary>A dialog outside the queue of questions; its owner takes it away.</summary>
    public static ConfirmationUI? Open(ConfirmationVO vo, Transform parent)
    {
        var template = AssetLoader.LoadAsset<Template>(Res.PREFAB_CONFIRMATION_PANEL);
        var dialog = template?.Instantiate(parent).GetComponent<ConfirmationUI>();
        dialog?.Show(vo);
        return dialog;
    }

    public void Show(ConfirmationVO vo)
    {
        (confirmationVO, mShownAt) = (vo, Time.SeenNow);
        title.Value = vo.title;
        titleObj.Active = vo.title != "";
        emblem.Active = !titleObj.Active;
        contentPic.Value = vo.content;
        contentPic.Icons = [.. vo.picPathList];
        leftBtn.ShowWithFrame(vo.mask.HasFlag(ConfirmationVO.ButtonMask.Left));
        rightBtn.ShowWithFrame(vo.mask.HasFlag(ConfirmationVO.ButtonMask.Right));
        leftBtnText.Value = vo.leftBtnTxt != "" ? vo.leftBtnTxt : I18N.T("ui_readyToFight_btn_06");
        rightBtnText.Value = vo.rightBtnTxt != "" ? vo.rightBtnTxt : I18N.T("ui_drawSoldiers_btn_01");
        closeBtn.Object.Active = vo.hasCloseBtn;
    }

    public void Close()
    {
        if (onClosedAction != null) onClosedAction();
        else Object.Destroy();
    }

    protected override void OnCreated()
    {
        leftBtn.OnClickWithSound(() => Answer(confirmationVO.closeWhenClickLeftBtn, confirmationVO.onClickLeftBtn));
        rightBtn.OnClickWithSound(() => Answer(confirmationVO.closeWhenClickRightBtn, confirmationVO.onClickRightBtn));
        closeBtn.OnClickWithSound(() => Answer(true, confirmationVO.onClickCloseBtn));
        var taps = background.Object.GetOrAddComponent<Touchable>().Clicked;
        taps.Where(_ => Time.SeenNow > mShownAt + UIBgMaskManager.SecondsToNotice)
            .Subscribe(_ => Answer(confirmationVO.closeClickBg, null)).AddTo(this);
        background.Object.GetOrAddComponent<EscapeButton>().Pressed = Escape;
    }

    // The key is the cross or a tap beside the dialog. Where it needs an answer, that is the "no", or the only one there is.
    void Escape()
    {
        if (confirmationVO.hasCloseBtn) closeBtn.Click();
        else if (confirmationVO.closeClickBg) Answer(close: true, null);
        else (leftBtn.Object.ActiveInTree ? leftBtn : rightBtn).Click();
    }

    // The next question is in its place before the answer to this one does something.
    void Answer(bool close, Action? action)
    {
        if (close)
        {
            Close();
            Notify(ApplicationFacade.CLOSE_CONFIRMATION);
        }
        action?.Invoke();
    }
}
