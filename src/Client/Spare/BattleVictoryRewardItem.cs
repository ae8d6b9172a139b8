using OrvEngine;

namespace OrvGame;

/// <summary>The bare icon of what a stage pays: crowns, prisms or a chest.</summary>
public sealed class BattleVictoryRewardItem : Component
{
    static readonly Dictionary<int, string> sIcons = new()
    {
        [GameConstant.ITEM_TYPE_SOLDIER_BOX] = "icons/chest_soldier",
        [GameConstant.ITEM_TYPE_HERO_BOX] = "icons/chest_hero",
        [GameConstant.ITEM_TYPE_COIN] = "icons/coin", [GameConstant.ITEM_TYPE_DIAMOND] = "icons/diamond",
    };

    public Image rewardIcon;

    /// <summary>Any other reward leaves the icon as it is.</summary>
    public void SetRewardIcon(int rewardType)
    {
        if (sIcons.TryGetValue(rewardType, out var icon)) ViewHelper.ChangeSpriteTexture(rewardIcon, icon);
    }
}
