/*
 * Draws one tab and reports taps by its index: Init sets title, mark and callback, UpdateSelect
 * swaps the two looks.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The tab of an announcement, with a mark until it has been seen.</summary>
public sealed class AnnouncementTapItem : Component
{
    public Button itemBtn;
    public SceneObject normalObj, selectObj, redTipsObj;
    public Text normalTitle, selectTitle;

    int mTapIndex;
    Action<int>? mOnSelectAction;

    public void Init(int index, string title, bool activeRedDot, Action<int> selectCallback)
    {
        (mTapIndex, mOnSelectAction) = (index, selectCallback);
        normalTitle.Value = selectTitle.Value = title;
        redTipsObj.Active = activeRedDot;
    }

    public void UpdateSelect(int selectIndex)
    {
        selectObj.Active = selectIndex == mTapIndex;
        normalObj.Active = selectIndex != mTapIndex;
    }

    /// <summary>
    /// Hooked up here and reading the fields at the tap, so Init may run again without stacking
    /// handlers; before Init a tap does nothing.
    /// </summary>
    protected override void OnCreated() => itemBtn.OnClickWithSound(() => mOnSelectAction?.Invoke(mTapIndex));
}
