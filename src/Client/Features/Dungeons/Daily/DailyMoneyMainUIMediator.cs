/*
 * Feeds the Toll Road's texts, proxy and unlock stages to the shared daily page. The base class
 * fills the list and gives each row the Fight below; sweeps stay in the base.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Starts marches on the Toll Road; the tutorial leads to the first.</summary>
public sealed class DailyMoneyMainUIMediator()
    : DailyPageMediator<DailyMoneyMainUI>(sTexts, ApplicationFacade.DAILYMONEY_MAIN_UPDATE_LEVELLIST)
{
    const float SecondsBeforeGuide = .1f;

    static readonly DungeonTexts sTexts = new("ui_daily_gold_title_castlewar", "ui_daily_gold_tips",
        "ui_daily_gold_lab_remainchallenge", "ui_daily_gold_chance_purchase", "ui_daily_gold_chance_purchasenum",
        "ui_daily_gold_chance_purchasemax", "ui_daily_gold_chance_nochance");

    protected override DailyProxy State => DailyMoneyProxy.Instance;

    /// <summary>
    /// Rows are numbered by position, so the table must yield the difficulties in ascending order:
    /// index 0 serves difficulty 1.
    /// </summary>
    protected override int[] UnlockLevels => [.. TableManager.GetDailyGoldDiff().Values.Select(road => road.UnlockLevel)];

    protected override void OnOpened()
    {
        base.OnOpened();
        View.After(SecondsBeforeGuide, () => Guide.Fire(GuideStep.FirstChallengeDailyMoney, View));
    }

    protected override void Fight(int difficulty)
    {
        // Comes before the chance check, so the guide step is passed even when the fight is turned
        // down.
        Guide.CheckPoint(GuideStep.FirstChallengeDailyMoney);
        if (!CheckChance()) return;
        TrackingManager.Instance.TrackingGuide(Funnel.DailyMoneyChosen);
        Notify(Commands.LOAD_BATTLE, LoadBattleInfo.DailyMoney(TableManager.GetDailyGoldDiffByID(difficulty)!));
    }
}
