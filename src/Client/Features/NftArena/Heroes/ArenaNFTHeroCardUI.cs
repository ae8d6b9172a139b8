using OrvEngine;

namespace OrvGame;

/// <summary>The three platforms of an army over the heroes who could stand there.</summary>
public sealed class ArenaNFTHeroCardUI : UIPopup
{
    const int InRow = 4;

    // Heights: a row of cards, the inset around the rows, the panel around the inset. A cut row shows that there are more.
    const float RowTakes = 324, InsetTakes = 38, PanelTakes = 760, MostRows = 2.5f;

    public RectTransform panel, inset;
    public Button closeImage, confirmBtn;
    public LoopGrid loopGridView;
    public Toggle nftFirstToggle;
    public SceneObject noHeroObj;

    /// <summary>Left, right, behind.</summary>
    public List<ArenaNFTBattleHeroChoose> heroChooseItemList;

    /// <summary>The panel is as high as these cards need.</summary>
    public void MakeRoom(int heroes)
    {
        inset.Height = Math.Clamp((heroes + InRow - 1) / InRow, 1, MostRows) * RowTakes + InsetTakes;
        panel.Height = inset.Height + PanelTakes;
    }

    public override void Close() => Notify(ApplicationFacade.FORMATION_EDITOR_UI_SORTING_HIGH);
}

/// <summary>A platform with the hero who is chosen for it.</summary>
public sealed class ArenaNFTBattleHeroChoose : Component
{
    static readonly Colour sNormalTitle = Colour.Parse("194B91"), sSelectedTitle = Colour.Parse("0B91C8");

    public ArenaNFTHeroItem heroItem;
    public Image titleImgBg;
    public SceneObject selectObj;
    public Button heroChooseBtn;

    public void UpdateSelected(bool selected) =>
        (titleImgBg.Colour, selectObj.Active) = (selected ? sSelectedTitle : sNormalTitle, selected);
}
