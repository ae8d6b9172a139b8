using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The camp before a fight: the field above, the cards of all soldiers who don't stand on it below.</summary>
public sealed class CampUI : UIBase
{
    public Button closeBtn, backBtn, sortBtn, mergeBtn, callbackBtn, smeltBtn, formationEditorBtn;
    public SceneObject mergeNode, callbackNode, smeltNode;
    public Text fightPowerText, enemyPowerText, playerSoldierNumText, enemySoldierNumText, soldierNumText;
    public SceneObject hasNoSoldierTipsText;
    public Image sortIcon, dustbinImage;
    public BattleSides sides;
    public SceneObject enemyObj;

    /// <summary>The panel of the cards; whatever is dragged here goes to them.</summary>
    public SceneObject campBackground;

    public LoopGrid gridView;
    public FormationEditorUI formationEditorUI;

    /// <summary>What the player carries, as long as it is over the cards.</summary>
    public SoldierCardUI floatingCard;

    /// <summary>The cards that show now.</summary>
    public IEnumerable<SoldierCardUI> ShownCards => gridView.Shown.Select(shown => shown.Row.GetComponent<SoldierCardUI>()!);

    /// <summary>In a wide window the panel goes on to both sides.</summary>
    public bool IsOverCards(Vector2 pixel)
    {
        var panel = campBackground.Rect;
        return Screen.ScreenToWorld(pixel).Y < panel.ToWorld(new(panel.Corner + panel.Size, 0)).Y;
    }

    /// <summary>What is carried is a card no longer.</summary>
    public void DestroySceneEnterCampSoldierCard() => floatingCard.Object.Active = false;

    public void ShowFloatingCard(Item item, Vector2 pixel)
    {
        floatingCard.Object.Active = true;
        if (floatingCard.ItemData != item) floatingCard.UpdateData(item, upgradeVisible: false);
        var card = floatingCard.Object.Rect;
        card.Position = Screen.ScreenToWorld(pixel)
            + new Vector3((card.Pivot - new Vector2(.5f)) * card.Size / Screen.UnitsPerWorld, 0);
    }

    /// <summary>The card below the carried one that it can merge with.</summary>
    public Item? GetHoverCanMergeSoldierCard(Item dragged) => ShownCards.FirstOrDefault(card => card.ItemData is { } item
        && item.ID != dragged.ID && card.Object.Rect.Contains(floatingCard.Middle)
        && CampManager.Instance.CanMerge(card.RankDataId, RankIds.OfCard(dragged.TempID)))?.ItemData;

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.Window, UIFormLucenyType.Pentrate);
}
