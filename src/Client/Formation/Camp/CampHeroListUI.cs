using OrvEngine;

namespace OrvGame;

/// <summary>All heroes of the player, of whom one may lead the formation.</summary>
public sealed class CampHeroListUI : UIBase
{
    const int InRow = 4;

    // Half a row tells that more follow.
    const float MostRows = 3.5f;

    // Heights: a row of cards, the inset around the rows, the panel around the inset, and the toggle.
    const float RowTakes = 324, InsetTakes = 38, PanelTakes = 346, ToggleTakes = 84;

    public RectTransform panel, inset;
    public Button closeImage, confirmBtn;
    public LoopGrid loopGridView;
    public Toggle nftFirstToggle;

    /// <summary>The toggle and its label. Most players have no heroes that it could move.</summary>
    public SceneObject nftFirstObj;

    /// <summary>The panel is as high as what it holds.</summary>
    public void MakeRoom(int heroes, bool withToggle)
    {
        nftFirstObj.Active = withToggle;
        inset.Height = Math.Clamp((heroes + InRow - 1) / InRow, 1, MostRows) * RowTakes + InsetTakes;
        panel.Height = inset.Height + PanelTakes + (withToggle ? ToggleTakes : 0);
    }

    public override void Close() =>
        Notify(ApplicationFacade.FORMATION_EDITOR_UI_SORTING_HIGH);

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.ImPenetrable);
}
