namespace OrvGame;

/// <summary>A question to the player, or something to take note of.</summary>
public sealed class ConfirmationVO(string content, string title, ConfirmationVO.ButtonMask mask, Action? clickLeftBtn,
    Action? clickRightBtn, string leftBtnTxt = "", string rightBtnTxt = "", bool hasClose = false)
{
    [Flags]
    public enum ButtonMask { Left = 1, Right = 2, Middle = 4 }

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

    /// <summary>Names of the drawings in the content.</summary>
    public IReadOnlyList<string> picPathList { get; set; } = [];

    /// <summary>An empty list changes nothing.</summary>
    public void SetPicPathList(IReadOnlyList<string> picList)
    {
        if (picList.Count > 0) picPathList = picList;
    }
}
