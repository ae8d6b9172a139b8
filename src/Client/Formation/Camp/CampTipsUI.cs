using OrvEngine;

namespace OrvGame;

/// <summary>What the player is asked, and what happens when he agrees.</summary>
/// <param name="Name">What is to be done, in a word.</param>
/// <param name="IsHardToUndo">Where other questions have their button for yes, this one has that for no.</param>
public sealed record CampUITipsUIParam(string Name, string tipsString, Action CommonCallback, bool IsHardToUndo);

/// <summary>Asks before all troops move at once.</summary>
public sealed class CampTipsUI : UIBase
{
    public Button okBtn, cancelBtn, closeBtn;
    public SceneObject cancelObj;
    public Text titleText, tipsText, okText;

    public override void Close() =>
        Notify(ApplicationFacade.FORMATION_EDITOR_UI_SORTING_HIGH);

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.ImPenetrable);
}
