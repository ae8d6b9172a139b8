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
    public List<CommonItemUI2> commonItemUI2Array;

    public void ShowState(ChapterState state)
    {
        var isLocked = state == ChapterState.Locked;
        lockObj.Active = tipsObj.Object.Active = themeImg.Grey = isLocked;
        rewardContainerObj.Active = !isLocked;
        claimObj.Active = state == ChapterState.Finished;
        goBtn.Object.Active = state == ChapterState.Current;
    }

    /// <summary>More rewards stand closer together.</summary>
    public void ShowRewards(List<List<int>> rewards, bool claimed)
    {
        for (var i = 0; i < commonItemUI2Array.Count; i++)
        {
            var cell = commonItemUI2Array[i];
            cell.Object.Active = i < rewards.Count;
            if (i < rewards.Count) cell.UpdateData(rewards[i][0], rewards[i][1], claimed);
        }
        commonItemUI2Array[0].Transform.Parent!.GetComponent<Row>()!.Gap = 135 - 25 * rewards.Count;
    }
}
