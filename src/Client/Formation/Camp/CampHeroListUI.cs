using OrvEngine;

namespace OrvGame;

/// <summary>All heroes of the player, of whom one may lead the formation.</summary>
public sealed class CampHeroListUI : UIBase
{
    public Button closeImage, confirmBtn;
    public LoopGrid loopGridView;
    public Toggle nftFirstToggle;

    /// <summary>The toggle and its label. Most players have no heroes that it could move.</summary>
    public SceneObject nftFirstObj;

    public override void Close() =>
        Notify(ApplicationFacade.FORMATION_EDITOR_UI_SORTING_HIGH);

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.ImPenetrable);
}
