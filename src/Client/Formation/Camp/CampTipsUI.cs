using OrvEngine;

namespace OrvGame;

/// <summary>What the player is asked, and what happens when he agrees.</summary>
public sealed record CampUITipsUIParam(string tipsString, Action CommonCallback);

/// <summary>Asks before all troops move at once.</summary>
public sealed class CampTipsUI : UIBase
{
    public Button okBtn, closeBtn;
    public Text tipsText;

    public override void Close() =>
        Notify(ApplicationFacade.FORMATION_EDITOR_UI_SORTING_HIGH);

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.ImPenetrable);
}
