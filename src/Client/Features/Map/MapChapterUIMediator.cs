namespace OrvGame;

/// <summary>Fills the panel of a chapter, and leads home to the stage that is next.</summary>
public sealed class MapChapterUIMediator : UIBaseMediator<MapChapterUI, int[]>
{
    // The map shows the way to the second chapter as a step of the tutorial.
    const int TaughtChapter = 2;

    int mOpenChapterID;

    public override void OnRegister()
    {
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.closeBG.OnClickWithSound(View.CloseUI);
        View.goBtn.OnClickWithSound(() =>
        {
            if (mOpenChapterID == TaughtChapter) TrackingManager.Instance.TrackingGuide(Funnel.MapLeft);
            View.CloseUI();
            Notify(ApplicationFacade.MAP_UI_RETURN_HOME);
        });
    }

    protected override void OnOpened()
    {
        mOpenChapterID = Data[0];
        if (TableManager.GetAreaByID(mOpenChapterID) is not { } area) return;
        View.titleTxt.Value = I18N.T(area.Name);
        View.themeImg.Texture = MapPictures.Instance.Of(area.AreaId);
        View.stageRangeRangeTxt.Value = I18N.T("idle_chest_desc_01", ("num1", area.BeginLevel), ("num2", area.EndLevel));
        View.tipsObj.Value = I18N.T("unlock_lab_01", "num", area.BeginLevel - 1);
        var player = PlayerProxy.Instance;
        var state = MapChapters.StateOf(area, player.CurrentLevel.Value, player.IsLevelCompleted);
        View.ShowState(state);
        View.rewards.Show(area.Reward, ticked: state == ChapterState.Finished);
    }
}
