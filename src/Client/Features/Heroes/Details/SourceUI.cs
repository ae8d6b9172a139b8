using OrvEngine;

namespace OrvGame;

/// <summary>For a hero who is owned, the sources of what raises him; else his own.</summary>
public sealed record HeroSourceData(int soldierID, bool isGotted);

/// <summary>Where a hero, or what raises him, can be had.</summary>
public sealed class SourceUI : UIPopup
{
    const float FrameHeight = 164, RowHeight = 206;

    public Button closeImage;
    public ListPoolComponent itemList;
    public RectTransform contentRoot;

    public void Show(List<string> sources)
    {
        itemList.Fill(sources, (SourceItem row, string id) => row.UpdateData(TableManager.GetSourceByID(id)!));
        contentRoot.Height = FrameHeight + sources.Count * RowHeight;
    }
}

/// <summary>Chooses the sources that are listed.</summary>
public sealed class SourceUIMediator : UIBaseMediator<SourceUI, HeroSourceData>
{
    public override void OnRegister() => View.closeImage.OnClickWithSound(View.CloseUI);

    protected override void OnOpened()
    {
        var unit = TableManager.GetSoldiersByID(Data.soldierID)!;
        View.Show(Data.isGotted ? unit.Source : unit.SourceHero);
    }
}
