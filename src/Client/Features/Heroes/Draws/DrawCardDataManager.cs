using Logic;
using OrvTable;

namespace OrvGame;

/// <summary>A card was picked: what it gave, and which one it was. The body of "ui_luck_pick_suc".</summary>
public sealed record LuckPick(List<Item> items, int tempId);

/// <summary>How many cards the player has drawn, what the next one costs, and how near the lucky ones are.</summary>
public sealed class DrawCardDataManager : Singleton<DrawCardDataManager>
{
    DrawCardDataManager() { }

    public DrawCard Data { get; private set; } = new();

    /// <summary>The price that was chosen last; none until then.</summary>
    public Tab_SoldierDrawCard? CurrentTabData { get; set; }

    /// <summary>What the login brings.</summary>
    public void SetServerData(DrawCard? data)
    {
        if (data != null) Data = data;
    }

    public int GetDarwCardTimes() => Data.Times;

    public int GetNewerDrawCardLimit() => CardDraws.ForNewcomers;

    public bool IsNewcomer => Data.Times < GetNewerDrawCardLimit();

    public bool IsLucky => GetLuckyNum() >= GetLuckyLimit();

    /// <summary>The price row of a newcomer's next card.</summary>
    public Tab_SoldierDrawCard? NewcomerRow =>
        TableManager.GetSoldierDrawCardByID(GameConstant.CARD_BAG_NEW_PLAYER_BEGIN_INDEX + Data.Times);

    public long GetLuckyNum() => PlayerProxy.Instance.GetItemCountByTemplateId(GameConstant.ITEM_TYPE_LUCKY);

    /// <summary>Without what has not been shown yet.</summary>
    public long GetPreLuckyNum() => GetLuckyNum() - PlayerProxy.Instance.LuckyCountAdded;

    public int GetLuckyLimit() => CardDraws.FortuneNeeded(Data.LuckyTimes);

    /// <summary>The price of the n-th card from one offer.</summary>
    public Dictionary<int, int> GetLuckyCardPrice(int tempID, int times) =>
        CardDraws.PriceOfPick(tempID, times, Data.LuckyTimes) is var (item, count) ? new() { [item] = count } : [];

    public static int GetColor(int propId) =>
        TableManager.GetSoldiersByID(RankIds.UnitOf(RankIds.OfCard(propId)))?.Color ?? 1;

    /// <summary>The player can pay for another card.</summary>
    public bool CheckRedPoint() =>
        DrawPrice.CanPay(IsNewcomer ? NewcomerRow : TableManager.GetSoldierDrawCardByID(GameConstant.CARD_BAG_BEGIN_INDEX));

    /// <summary>The card goes into the bag and the formation; it is shown as soon as the server knows where it stands.</summary>
    public void DrawCard(S2C_DrawCard reply)
    {
        Data.Times++;
        Take(reply.RewardItems, reply.ConsumeItems, () =>
        {
            // An answer may come when the fight has begun. Over its pause the cards would stand still, with no way out.
            if (!Battle.Instance.Running) UIManager.Instance.ShowUI<OpenCardEffectBattleUI>(reply);
            TellChange();
        });
    }

    public void LuckyDrawCard(S2C_LuckyDrawCard reply)
    {
        if (!Battle.Instance.Running) UIManager.Instance.ShowAnswer<LuckyTimeBattleUI>(reply);
    }

    public void LuckyPickCard(S2C_LuckyPickCard reply, int tempId) => Take(reply.Items, reply.ConsumeItems, () =>
    {
        var changed = Data.LuckyTimes != reply.LuckyTimes;
        Data.LuckyTimes = reply.LuckyTimes;
        if (changed) TellChange();
        Notify(ApplicationFacade.UI_LUCY_PICK_SUC, new LuckPick([.. reply.Items], tempId));
    });

    [RedDotLeaf(RedDotEnum.Root_BattleCard)]
    static int? CountRedDot() => Instance.CheckRedPoint() ? 1 : 0;

    // The cards are the player's, whether or not the line-up could be saved.
    static void Take(IList<Item> gained, IList<Item> price, Action shown)
    {
        PlayerProxy.Instance.MergeBags(gained, setCurrencyAnimationData: true, tryAddSoldiersToFormation: false);
        PlayerProxy.Instance.ConsumeBags(price);
        CampManager.Instance.AddSoldierToAllFormationByItemsOnlyData(gained);
        CampManager.Instance.SendCombineRequest(Show, Show);

        void Show()
        {
            DrawCardDataProxy.Uncover();
            shown();
        }
    }

    static void TellChange()
    {
        Notify(ApplicationFacade.UI_BATTLE_LUCKY_CHANGE);
        Notify(ApplicationFacade.UI_BATTLE_CARD_TIMES_CHANGE);
    }
}
