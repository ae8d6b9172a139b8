using OrvEngine;

namespace OrvGame;

/// <summary>Tells of one chapter: where it lies, what it pays, and how to get there.</summary>
public sealed class MapChapterUI : UIPopup
{
    public Button closeBtn, goBtn;
    public Graphic closeBG;
    public Text titleTxt, stageRangeRangeTxt, tipsObj;
    public RawImage themeImg;
    public SceneObject rewardContainerObj, lockObj, claimObj;
    public RewardRow rewards;

    public void ShowState(ChapterState state)
    {
        var isLocked = state == ChapterState.Locked;
        lockObj.Active = tipsObj.Object.Active = themeImg.Grey = isLocked;
        rewardContainerObj.Active = !isLocked;
        claimObj.Active = state == ChapterState.Finished;
        goBtn.Object.Active = state == ChapterState.Current;
    }
}
