/*
 * Builds the triggers that point at a feature's entry or at the first action inside it. Factories
 * that differ only in an argument pass it to Building, Recruiting or Tile, which hold the shared
 * setup. The Target lambdas search the shown children of the rect they are given at the moment
 * they are invoked, and all but Recruiting's fall back to that rect when nothing matches.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The steps that lead to a building or a challenge when it has opened, and to the first deed there.</summary>
static class FeatureTriggers
{
    const int FirstGate = 1;

    [GuideTrigger]
    static AbstractTrigger UnlockLotteryTrigger() => Building(VenturesBuilding.lottery, leads: true);

    [GuideTrigger]
    static AbstractTrigger UnlockSmeltTrigger() => Building(VenturesBuilding.altar, leads: false);

    [GuideTrigger]
    static AbstractTrigger UnlockBattleHallTrigger() => Building(VenturesBuilding.battle_hall, leads: true);

    [GuideTrigger]
    static AbstractTrigger LotteryByGoldTrigger() => Recruiting(LotteryProxy.OneSoldier);

    [GuideTrigger]
    static AbstractTrigger LotteryByDiamondTrigger() => Recruiting(LotteryProxy.OneHero);

    [GuideTrigger]
    static AbstractTrigger UnlockDailyBossTrigger() => Tile(ChallengeEntry.DAILYBOSS);

    [GuideTrigger]
    static AbstractTrigger UnlockDailyMoneyTrigger() => Tile(ChallengeEntry.DAILYMONEY);

    [GuideTrigger]
    static AbstractTrigger UnlockSpDungeonTrigger() => Tile(ChallengeEntry.SP);

    [GuideTrigger]
    static AbstractTrigger UnlockArenaTrigger() => Tile(ChallengeEntry.ARENA);

    [GuideTrigger]
    static AbstractTrigger UnlockTowerTrigger() => Tile(ChallengeEntry.TOWER);

    [GuideTrigger]
    static AbstractTrigger UnlockNFTArenaTrigger() => Tile(ChallengeEntry.NFTARENA);

    [GuideTrigger]
    static AbstractTrigger FirstChallengeDailyMoneyTrigger() => new ForceGuideTrigger
    {
        When = _ => !PlayerProxy.Instance.IsGuideCompleted(GuideStep.DailyMoney),
        Target = rows => rows.First<DailyMoneyListItem>(row => row.mLevelDiffId == FirstGate)?.challengeBtn.Object.Rect ?? rows,
    };

    static ForceGuideTrigger Building(VenturesBuilding building, bool leads) => new()
    {
        Target = page => page.First<VenturesItem>(item => item.building == building)?.Object.Rect ?? page,
        Leads = leads,
    };

    /// <summary>
    /// Without a shown button Target gives null rather than the container. CanBeDone compares stock
    /// with price when asked: a price of 10 is met by 10 of the item, not by 9.
    /// </summary>
    static ForceGuideTrigger Recruiting(int lotteryId) => new()
    {
        Target = buttons => buttons.First<LotteryButton>()?.Object.Rect,
        CanBeDone = () => LotteryProxy.Instance.GetLotteryConsumeById(lotteryId) is var (item, count)
            && PlayerProxy.Instance.GetItemCountByTemplateId(item) >= count,
    };

    static ForceGuideTrigger Tile(string type)
    {
        // Looked up once, while the trigger is built, so a type with no entry in All throws here
        // and not when the step starts. When still reads the mode's readiness afresh at each call,
        // but Leads is fixed now from LaterStep.
        var entry = ChallengeEntry.All.First(entry => entry.Type == type);
        return new()
        {
            When = _ => entry.Mode.IsReadyForGuide,
            Before = () => Notify(ApplicationFacade.CHALLENGE_SCROLL_LOCK, type),
            Target = tiles => tiles.First<ChallengeItem>(tile => tile.mChallengeType == type)?.Transform.FindBelow("bg")
                as RectTransform ?? tiles,
            Leads = entry.LaterStep != null,
        };
    }
}
