namespace OrvGame;

/// <summary>A question to the player, or something to take note of.</summary>
public sealed class ConfirmationVO(string content, string title, ConfirmationVO.ButtonMask mask, Action? clickLeftBtn,
    Action? clickRightBtn, string leftBtnTxt = "", string rightBtnTxt = "", bool hasClose = false)
{
    [Flags]
    public enum ButtonMask { Left = 1, Right = 2, Middle = 4, Both = Left | Right }

    /// <summary>Without one, the dialog has no title.</summary>
    public string title { get; } = title;

    /// <summary>May name drawings, which are shown in its place. The same content is not asked twice in a row.</summary>
    public string content { get; } = content;

    /// <summary>Empty takes the dialog's own words.</summary>
    public string leftBtnTxt { get; } = leftBtnTxt;

    public string rightBtnTxt { get; } = rightBtnTxt;
    public Action? onClickLeftBtn { get; } = clickLeftBtn;
    public Action? onClickRightBtn { get; } = clickRightBtn;
    public Action? onClickCloseBtn { get; init; }
    public ButtonMask mask { get; } = mask;
    public bool hasCloseBtn { get; } = hasClose;
    public bool closeWhenClickLeftBtn { get; set; } = true;
    public bool closeWhenClickRightBtn { get; set; } = true;
    public bool closeClickBg { get; set; } = true;

    /// <summary>What the answer acts on. It tells questions with the same words apart, and withdraws them.</summary>
    public object? Subject { get; init; }

    /// <summary>What it says is still so. A question that has outlived that goes by itself.</summary>
    public Func<bool> StillStands { get; init; } = () => true;

    /// <summary>Names of the drawings in the content.</summary>
    public IReadOnlyList<string> picPathList { get; set; } = [];

    /// <summary>Something to take note of, with "confirm" as its only button.</summary>
    public static ConfirmationVO Notice(string content, Action? confirmed = null, bool closeClickBg = true,
        object? subject = null) =>
        new(content, "", ButtonMask.Right, null, confirmed, "", I18N.T("ui_conmmon_btn_confirm"))
        {
            closeClickBg = closeClickBg,
            Subject = subject,
        };

    /// <summary>A question with "cancel" and "confirm".</summary>
    public static ConfirmationVO Question(string content, Action confirmed, object? subject = null) =>
        new(content, "", ButtonMask.Both, null, confirmed, I18N.T("ui_conmmon_btn_cancel"), I18N.T("ui_conmmon_btn_confirm"))
        {
            Subject = subject,
        };

    /// <summary>An empty list changes nothing.</summary>
    public void SetPicPathList(IReadOnlyList<string> picList)
    {
        if (picList.Count > 0) picPathList = picList;
    }
}
