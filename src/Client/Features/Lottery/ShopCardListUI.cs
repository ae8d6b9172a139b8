using OrvEngine;

namespace OrvGame;

/// <summary>The cards of a draw, laid out for one, three or ten.</summary>
public sealed class ShopCardListUI : UIPopup
{
    public Button closeBtn, okBtn, getBtn, nextBtn;
    public Image skipArea;
    public SceneObject skipText, oneBtnNode, towBtnNode, tenNode, threeNode, singleNode;
    public PriceLabel price;
    public List<DrawnCard> tenList, threeList, singleList;

    public void Hide() => skipText.Active = oneBtnNode.Active = towBtnNode.Active =
        tenNode.Active = threeNode.Active = singleNode.Active = false;

    /// <summary>Shows the smallest layout that holds so many cards, and gives their places.</summary>
    public List<DrawnCard> LayOut(int cards)
    {
        var (node, places) = cards <= singleList.Count ? (singleNode, singleList)
            : cards <= threeList.Count ? (threeNode, threeList) : (tenNode, tenList);
        node.Active = true;
        foreach (var (i, place) in places.Index()) place.Object.Active = i < cards;
        return [.. places.Take(cards)];
    }
}
