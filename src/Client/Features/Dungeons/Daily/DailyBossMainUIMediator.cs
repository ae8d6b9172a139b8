/*
 * Supplies the daily page with what is particular to hunts: texts, proxy, unlock levels and the
 * start of a fight. The base class is given the texts and the news for its list, and calls on the
 * overrides for the rest.
 */
namespace OrvGame;

/// <summary>Starts hunts, and leads to the stall where their pay is spent.</summary>
public sealed class DailyBossMainUIMediator()
    : DailyPageMediator<DailyBossMainUI>(sTexts, ApplicationFacade.DAILYBOSS_MAIN_UPDATE_LEVELLIST)
{
    static readonly DungeonTexts sTexts = new("ui_daily_boss_title_against", "ui_daily_boss_tips",
        "ui_daily_boss_lab_remainchallenge", "ui_daily_boss_chance_purchase", "ui_daily_boss_chance_purchasenum",
        "ui_daily_boss_chance_purchasemax", "ui_daily_boss_chance_nochance");

    // The second entry of the market's menu.
    static readonly JumpPageVo sHuntersStall = new("ExchangeShopMenuUI", "1");

    protected override DailyProxy State => DailyBossProxy.Instance;

    /// <summary>
    /// One level for each hunt, in the order of the table's values.
    /// </summary>
    protected override int[] UnlockLevels => [.. TableManager.GetDailyBoss().Values.Select(hunt => hunt.UnlockLevel)];

    public override void OnRegister()
    {
        base.OnRegister();
        View.btnStoneShop.OnClickWithSound(() =>
        {
            // A locked stall is explained to the player instead of being jumped to.
            if (UnlockSystemHelper.IsExchangeShopUnlock()) Notify(Commands.JUMP_PAGE_COMMAND, sHuntersStall);
            else JumpPageCommand.TellLocked("exchange_shop");
        });
    }

    protected override void Fight(int difficulty)
    {
        // The battle is loaded only when CheckChance agrees, with the table row of the chosen
        // difficulty.
        if (CheckChance()) Notify(Commands.LOAD_BATTLE, LoadBattleInfo.DailyBoss(TableManager.GetDailyBossByID(difficulty)!));
    }
}
