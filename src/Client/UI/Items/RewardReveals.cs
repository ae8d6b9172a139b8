using Logic;

namespace OrvGame;

/// <summary>A screen that waits for its turn, and what it shows.</summary>
public sealed record AniData(object Data, string MeditorName);

/// <summary>Cards that were drawn; `lotteryId` is where more can be drawn.</summary>
public sealed record ShopCardsData(List<Item> ItemList, int lotteryId, Action CloseAction);

/// <summary>A hero, or a box, that opens before the player's eyes.</summary>
public sealed record BoxOpenData(UIBoxType Type, Item Item, Action? CloseAction = null)
{
    /// <summary>Shows at once what is in it.</summary>
    public bool IsDirectory { get; init; }

    public bool isHomeBox { get; init; }
    public bool isNeedCollectAnim { get; init; } = true;
}

/// <summary>A soldier that the player has never had before.</summary>
public sealed record SoldierNewCardData(int ItemTempID, Action? CloseAction = null);

/// <summary>Shows new heroes and soldiers one after the other: each screen, when it is closed, calls for the next.</summary>
public sealed class RewardReveals : Singleton<RewardReveals>
{
    static readonly string sCards = typeof(ShopCardListUI).FullName!;
    static readonly string sHero = typeof(OpenBoxUI).FullName!, sSoldier = typeof(GetNewSoldierUI).FullName!;

    readonly Queue<AniData> mAniList = [];

    RewardReveals() { }

    /// <summary>All drawn cards first, then whoever is new among them.</summary>
    public void GeneratorCardAnimation(List<Item> items, int lotteryId)
    {
        mAniList.Enqueue(new(new ShopCardsData(items, lotteryId, NextAction), sCards));
        ShowRewardNewSoldierHero(items);
    }

    /// <summary>Every hero, and soldiers that the player has never had.</summary>
    public void ShowRewardNewSoldierHero(IEnumerable<Item> items)
    {
        foreach (var item in items)
            switch (ItemHelper.GetItemType(item.TempID))
            {
                case ItemHelper.ITEM_TYPE_HERO:
                case ItemHelper.ITEM_TYPE_HERO_FRAGMENT when item.IsBreak:
                    AddHero(item);
                    break;
                case ItemHelper.ITEM_TYPE_SOLDIER:
                    AddSoldier(item.TempID);
                    break;
            }
        NextAction();
    }

    /// <summary>Opens the next screen. When none is left, everybody who waited for the end is told.</summary>
    public void NextAction()
    {
        while (mAniList.TryDequeue(out var next))
            if (Execute(next)) return;
        Notify(ApplicationFacade.GET_NEW_SOLDIER_CLOSE);
        Notify(ApplicationFacade.SHOP_CARD_FRAGMENT_BREAK_UPDATE);
    }

    // The same hero twice is one picture with a count.
    void AddHero(Item item)
    {
        var queued = mAniList.Select(waiting => (waiting.Data as BoxOpenData)?.Item)
            .FirstOrDefault(hero => hero?.TempID == item.TempID);
        if (queued != null) queued.Count += item.Count;
        else mAniList.Enqueue(new(new BoxOpenData(UIBoxType.Hero, item.Clone(), NextAction) { IsDirectory = true }, sHero));
    }

    void AddSoldier(int templateId)
    {
        var soldier = ItemHelper.GetSoilderByTemID(templateId);
        if (soldier <= 0 || !UserDataManager.Instance.SoldierNotGot(soldier)) return;
        UserDataManager.Instance.SoldierGotted(soldier);
        mAniList.Enqueue(new(new SoldierNewCardData(templateId, NextAction), sSoldier));
    }

    // A screen that shows soldiers already takes the next one itself. False when there is no such screen.
    static bool Execute(AniData next)
    {
        if (UIManager.Instance.GetPopUpTopUIName() == sSoldier)
        {
            if (next.Data is SoldierNewCardData)
            {
                Notify(ApplicationFacade.GET_NEW_SOLDIER_ADD_DATA, next.Data);
                return true;
            }
            Notify(ApplicationFacade.GET_NEW_SOLDIER_CLOSE);
        }
        return UIManager.Instance.ShowUI(next.MeditorName, next.Data) != null;
    }
}
