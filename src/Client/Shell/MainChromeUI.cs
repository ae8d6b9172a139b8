using OrvEngine;

namespace OrvGame;

/// <summary>The frame around the main pages.</summary>
public sealed class MainChromeUI : UIBase
{
    public BottomViewUI bottomView;

    // It lies above the pages and takes only its own touches, so it has no mask.
    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.FixedParent, UIFormLucenyType.None);
}

/// <summary>The bar at the lower edge, with a button for each main page.</summary>
public sealed class BottomViewUI : Component
{
    const float Width = 242, SelectedWidth = 312;

    /// <summary>In the order of the pages, from the shop on.</summary>
    public List<Toggle> buttonList;

    /// <summary>Lies over each button whose page cannot be opened.</summary>
    public List<TouchArea> closedList;

    /// <summary>Moves the look of the open page to this one; nobody is told.</summary>
    public void SelectIndex(int index)
    {
        for (var i = 0; i < buttonList.Count; i++)
        {
            buttonList[i].SetWithoutNotice(i == index);
            ((RectTransform)buttonList[i].Transform.Parent!).Width = i == index ? SelectedWidth : Width;
        }
    }

    public void Close(int index)
    {
        buttonList[index].Object.SetGrey(true);
        closedList[index].Object.Active = true;
    }
}
