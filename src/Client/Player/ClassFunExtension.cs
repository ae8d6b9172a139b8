using Logic;
using OrvTable;

namespace OrvGame;

/// <summary>What a card of the bag stands for. The card itself only names a template; the tables know the rest.</summary>
public static class ClassFunExtension
{
    /// <summary>The unit of a card or a hero's fragment; -1 for anything else.</summary>
    public static int SoldierId(this Item item) => TypeOf(item) is ItemHelper.ITEM_TYPE_SOLDIER or ItemHelper.ITEM_TYPE_HERO
        or ItemHelper.ITEM_TYPE_HERO_FRAGMENT ? ItemHelper.GetSoilderByTemID(item.TempID) : -1;

    /// <summary>A soldier's rank belongs to his card's template, a hero's level to the card.</summary>
    public static int SoldierLevel(this Item item) => TypeOf(item) == ItemHelper.ITEM_TYPE_SOLDIER
        ? ItemHelper.GetLevelByTemID(item.TempID)
        : item.Level;

    public static bool IsHero(this Item item) => TypeOf(item) == ItemHelper.ITEM_TYPE_HERO;

    /// <summary>A hero from the player's wallet.</summary>
    public static bool IsNFTHero(this Item item) => UnitRules.IsWalletHero(item.TempID);

    public static bool IsHeroFragment(this Item item) => TypeOf(item) == ItemHelper.ITEM_TYPE_HERO_FRAGMENT;

    /// <summary>Whether the player has what the hero's next level takes besides coins.</summary>
    public static bool CanLevelUp(this Item item) => item.Level < TableManager.GetConfig().HeroMaxLevel
        && PlayerProxy.GetNextLevelConumeItem(item) is [var template, var count]
        && PlayerProxy.Instance.GetItemCountByTemplateId(template) >= count;

    /// <summary>Takes over what the server has changed of the same card.</summary>
    public static void FreshItem(this Item item, Item targetItem)
    {
        if (item.ID == targetItem.ID) item.CreateTime = targetItem.CreateTime;
    }

    /// <summary>A wallet hero who has just changed hands does not fight yet.</summary>
    /// <remarks>Our clock may be a little behind the server's: nobody has been here for less than no time.</remarks>
    public static bool IsInCoolDown(this Item item) => item.IsNFTHero() && item.CreateTime != 0
        && Math.Max(0, PlayerProxy.Instance.GetTimeStamp() - item.CreateTime)
            < TableManager.GetConfig().NftHeroExchangeCD * GameDay.Minute;

    /// <summary>How much longer that lasts.</summary>
    public static long CoolDownSeconds(this Item item) => Math.Max(0,
        TableManager.GetConfig().NftHeroExchangeCD * 60 - (PlayerProxy.Instance.GetTimeStamp() - item.CreateTime) / 1000);

    /// <summary>Whether a task box is open: by the player's stage, or by his heroes from the wallet.</summary>
    public static bool IsReachedOpenCondition(this Tab_TaskPoint data) =>
        data.IsOpen(PlayerProxy.Instance.CurrentLevel.Value, PlayerProxy.Instance.GetNFTHeroCount(includeInCoolDown: true));

    static int TypeOf(Item item) => ItemHelper.GetItemType(item.TempID);
}
