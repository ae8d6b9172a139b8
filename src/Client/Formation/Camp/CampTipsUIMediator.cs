/*
 * Shows the question it was opened with; only okBtn runs the callback, the other two buttons
 * merely close.
 */
namespace OrvGame;

/// <summary>Agreed, or not.</summary>
public sealed class CampTipsUIMediator : UIBaseMediator<CampTipsUI, CampUITipsUIParam>
{
    public override void OnRegister()
    {
        View.okBtn.OnClickWithSound(() =>
        {
            // Data.CommonCallback runs after the closing call, so it must not count on this window
            // still being open.
            View.CloseUI();
            Data.CommonCallback();
        });
        View.cancelBtn.OnClickWithSound(View.CloseUI);
        View.closeBtn.OnClickWithSound(View.CloseUI);
        On(Commands.UPDATE_CAMP_TIPS_UI, UpdateTipsText);
    }

    protected override void OnOpened()
    {
        Notify(ApplicationFacade.FORMATION_EDITOR_UI_SORTING_LOWER);
        Notify(ApplicationFacade.CAMP_HIDE_ALL_SOLDIER_TITLE);
        UpdateTipsText();
    }

    void UpdateTipsText()
    {
        View.titleText.Value = View.okText.Value = Data.Name;
        View.tipsText.Value = Data.tipsString;
        // Without cancelObj, closeBtn remains as the way to decline.
        View.cancelObj.Active = Data.IsHardToUndo;
    }
}
