using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The heroes between whom the Vault lets the player choose.</summary>
public sealed class HeroDrawChooseUI : UIPopup
{
    public Button closeImage, confirmBtn;
    public LoopList ScrollRect;
}

/// <summary>A pool, shown as the card of its hero.</summary>
public sealed class ActivityLotteryPoolItem : Component
{
    public BoxCardItem card;
    public SceneObject tickObj, glowObj;

    public void UpdatePoolItem(int poolId, bool isSelected, Action<int> choose)
    {
        var hero = TableManager.GetActivityLotteryByID(poolId)!.ModelShow;
        card.UpdateShopCardData(new Item { TempID = RankIds.Of(hero, 1), Count = 1 });
        card.heroCrown.Active = false;
        card.OnPurchaseClick = _ => choose(poolId);
        tickObj.Active = glowObj.Active = isSelected;
    }
}
