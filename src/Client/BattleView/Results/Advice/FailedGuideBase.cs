using System.Numerics;
using Logic;
using static OrvGame.LotteryProxy;

namespace OrvGame;

/// <summary>Where a piece of advice is carried out.</summary>
public enum AdvicePage { Battle, Home, Hero, LotteryH, LotteryL, Shop }

/// <summary>One case in which a piece of advice can be followed now, and where it then leads.</summary>
/// <param name="Control">What the player has to touch there; none where no hand is shown.</param>
/// <param name="Offset">Where that holds several buttons: how far to the right of its middle the right one is.</param>
/// <param name="Hand">Where the fingertip stands from there, clear of the button's word in any language.</param>
public sealed record FailedTrigger(
    Func<bool> CheckCondition, AdvicePage Page, string? Control = null, float Offset = 0, Vector2 Hand = default);

/// <summary>A row of the table "improve_ways" with its cases, of which the first that holds counts.</summary>
public sealed class FailedGuideBase(int id, params FailedTrigger[] triggers)
{
    const float ToDrawButton = 300, ToItsSide = 235, ToItsUpperEdge = 84;
    const long TwoHours = 2 * 60 * 60;

    public static IReadOnlyList<FailedGuideBase> All { get; } =
    [
        new(1001, new FailedTrigger(BattleFormationCanAddCampSoilder, AdvicePage.Battle, "campBtn")),
        new(1002, new FailedTrigger(HeroNotInBattleFormation, AdvicePage.Battle, AdviceTip.HeroPlatform)),
        new(1003, new(HasFormationSoldierCanMerge, AdvicePage.Battle), new(HasCampSoldierCanMerge, AdvicePage.Battle, "campBtn")),
        new(1004, HasBoxToOpen(ChestRules.OfSoldiers, "soilderButton"), HasBoxToOpen(ChestRules.OfHeroes, "heroButton")),
        new(1005, new FailedTrigger(HasOverOneHero, AdvicePage.Battle, AdviceTip.HeroPlatform)),
        new(1006, new FailedTrigger(CurrentHeroCanUpgradeAndMoneyEnough, AdvicePage.Hero, "levelUpBtn", Hand: new(415, 50))),
        new(1007, new FailedTrigger(MoneyMoreThanDrawCard, AdvicePage.Battle, "cardBtn")),
        new(1008, CanRecruit(TenHeroes), CanRecruit(OneHero), CanRecruit(TenSoldiers), CanRecruit(OneSoldier),
            CanRecruit(TenHeroes, withDiamonds: true), CanRecruit(OneHero, withDiamonds: true)),
        new(1009, new(MoneyLessTanOnceDrawCard, AdvicePage.Home, "boxButton"),
            new(IdleBoxTimeMoreThanTwoHour, AdvicePage.Home, "boxButton")),
        new(1010, new FailedTrigger(UnlockSystemHelper.IsShopUnlock, AdvicePage.Shop)),
    ];

    public int FailedGuideID => id;

    static CampManager Camp => CampManager.Instance;

    static PlayerProxy Player => PlayerProxy.Instance;

    // Those who may fight in the battle that was lost.
    static IEnumerable<Item> Heroes => Player.GetItemListByType(ItemHelper.ITEM_TYPE_HERO)
        .Where(hero => Camp.IsCompatibleInCurrentFormation(hero.SoldierId()) && !hero.IsInCoolDown());

    public FailedTrigger? CheckTrigger() => Array.Find(triggers, trigger => trigger.CheckCondition());

    static bool BattleFormationCanAddCampSoilder() => Camp.CanFieldWaitingCard();

    static bool HeroNotInBattleFormation() => Camp.CurHeroCell == null && Heroes.Any();

    static bool HasFormationSoldierCanMerge() => UnlockSystemHelper.IsMergeSoldierUnlock() && Camp.HasCanMergeInFormation();

    static bool HasCampSoldierCanMerge() =>
        UnlockSystemHelper.IsMergeSoldierUnlock() && Camp.NewSoldierCardLibrary.Values.Any(same =>
            same.Exists(card => Camp.IsCompatibleInCurrentFormation(card.SoldierId()) && Camp.IsCanMerge(card)));

    static FailedTrigger HasBoxToOpen(int box, string button) =>
        new(() => Player.GetBoxCoundAndCdTime(box) is { Count: > 0, RemainingSeconds: < 1 }, AdvicePage.Home, button);

    // In place of the strongest, nobody would help.
    static bool HasOverOneHero() => Camp.CurHeroCell is { } leader
        && Heroes.Any(hero => PowerOf(hero.SoldierId(), hero.Level) > PowerOf(leader.heroId, leader.level));

    static bool CurrentHeroCanUpgradeAndMoneyEnough() =>
        Camp.CurHeroCell is { } cell && Player.GetItemById(cell.ID) is { } hero && hero.CanLevelUp()
        && Owns(BattleHelper.GetSoldierRankData(hero.SoldierId(), hero.Level)?.UpgradeConsume);

    static bool MoneyMoreThanDrawCard() => DrawCardDataManager.Instance.CheckRedPoint();

    // The button of a single draw stands left of the middle, that of ten draws right of it.
    static FailedTrigger CanRecruit(int draw, bool withDiamonds = false)
    {
        var side = draw is TenSoldiers or TenHeroes ? 1 : -1;
        return new(
            () => UnlockSystemHelper.IsLotteryUnlock() && TableManager.GetLotteryByID(draw) is { } row
                && Owns(withDiamonds ? row.Price : row.ItemConsume),
            draw is OneHero or TenHeroes ? AdvicePage.LotteryH : AdvicePage.LotteryL,
            "tabPage/buttons", side * ToDrawButton, new(side * ToItsSide, ToItsUpperEdge));
    }

    static bool MoneyLessTanOnceDrawCard() => UnlockSystemHelper.IsIdleRewardUnlock() && !MoneyMoreThanDrawCard();

    static bool IdleBoxTimeMoreThanTwoHour() =>
        UnlockSystemHelper.IsIdleRewardUnlock() && Player.OfflineRewardData.GetOfflineBoxFullDeltaTime() >= TwoHours;

    static int PowerOf(int hero, int level) => RankIds.PowerOf(RankIds.Of(hero, level));

    static bool Owns(string? price) => price != null && ItemHelper.IsEnough(ItemHelper.ParseItemStrToDict(price));
}
