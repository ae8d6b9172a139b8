/*
 * Builds the triggers for the tutorial steps of early battles and of hero placement. Each factory
 * marked GuideTrigger returns a fresh trigger set up by its initializer: When decides whether the
 * step may start, Target or Place where it points, and flags or Then add effects. These are
 * delegates that read the game's singletons when invoked, so building a trigger touches no battle
 * or player state. Questions shared between steps sit in the helpers at the end and in Gates,
 * imported statically.
 */
using System.Numerics;
using static OrvGame.Gates;

namespace OrvGame;

/// <summary>The steps of the first battles and of the line-up.</summary>
static class BattleTriggers
{
    const int FirstStageOfDrawHint = 3;

    // Canvas units from the middle of the screen.
    static readonly Vector3 sReinforcePlace = new(200, 200, 0);

    static CampManager Camp => CampManager.Instance;

    static int HeroCount => PlayerProxy.Instance.GetHerosCount();

    /// <summary>
    /// Falls back to the left slot when no hero cell is current, because Place and TextPlace are
    /// evaluated apart from the When that demands a cell.
    /// </summary>
    static HeroSlot FirstHeroSlot => Camp.CurHeroCell?.slot ?? HeroSlot.Left;

    [GuideTrigger]
    static AbstractTrigger FirstBattleTrigger() => new SoftTipsTrigger { Then = HideCardsAndCamp };

    [GuideTrigger]
    static AbstractTrigger SecendBattleTrigger() => new SoftTipsTrigger { When = _ => Stage == 2 };

    /// <summary>
    /// The training condition binds only the HeroTraining step: for any other guideId the second
    /// half is true at once and CanTrainHero is not called.
    /// </summary>
    [GuideTrigger]
    static AbstractTrigger HomeBattleTrigger() => new SoftTipsTrigger
    {
        When = step => IsStageListed(step) && (step.guideId != GuideStep.HeroTraining || CanTrainHero()),
        Then = HideCardsAndCamp,
    };

    [GuideTrigger]
    static AbstractTrigger FirstBattleDailyMoneyTrigger() => new SoftTipsTrigger();

    // Its steps ask to draw a card or to field one, and only of a player who can.
    [GuideTrigger]
    static AbstractTrigger BeforeLineupInLevelTrigger() => new ForceGuideTrigger
    {
        When = step => IsStageListed(step)
            && (step.guideId == GuideStep.LineUp ? Camp.CanFieldWaitingCard() : CanPayNewcomerCard()),
    };

    /// <summary>
    /// A missing battle fails the pattern just like one that is over or of another type. If no
    /// ability button is shown below the slots, the whole slots rect becomes the target.
    /// </summary>
    [GuideTrigger]
    static AbstractTrigger FirstSkillCDTrigger() => new ForceGuideTrigger
    {
        When = _ => UIManager.Instance.CurrentStackTop.Form is MainBattleUI
            && Battle.Instance is { IsOver: false, CurrentBattleType: BattleType.PVE or BattleType.Tower },
        Target = slots => slots.First<MainBattleHeroAbilityUI>()?.heroAbilityButton.Object.Rect ?? slots,
        PausesGame = true,
    };

    [GuideTrigger]
    static AbstractTrigger FirstHeroChangePosTrigger() => new SoftTipsTrigger
    {
        When = _ => HeroCount > 0 && Camp.CurHeroCell != null,
        Place = () => GuideTargets.OnPlatform(HeroSlot.Right),
        LocksCamera = true,
        GivesWay = true,
    };

    /// <summary>
    /// An exchange takes two heroes, hence the count above one. TextPlace picks its offset by the
    /// slot pointed at: 400 to the right for Left, 400 to the left for Right, straight up by 660
    /// for Behind.
    /// </summary>
    [GuideTrigger]
    static AbstractTrigger FirstHeroExchangeTrigger() => new SoftTipsTrigger
    {
        When = _ => HeroCount > 1 && Camp.CurHeroCell != null,
        Place = () => GuideTargets.OnPlatform(FirstHeroSlot),
        TextPlace = () => FirstHeroSlot switch
        {
            HeroSlot.Left => new(400, 400),
            HeroSlot.Right => new(-400, 400),
            HeroSlot.Behind => new(0, 660),
            _ => Vector2.Zero,
        },
        LocksCamera = true,
        GivesWay = true,
    };

    [GuideTrigger]
    static AbstractTrigger FirstMergeSoldierTrigger() =>
        new PopupWindowTrigger { When = _ => UnlockSystemHelper.IsMergeSoldierUnlock() && Camp.HasCanMergeInFormation() };

    [GuideTrigger]
    static AbstractTrigger SoldierChangePosTrigger() => new PopupWindowTrigger { When = IsStageListed };

    [GuideTrigger]
    static AbstractTrigger CardUnlockTrigger() => new PopupWindowTrigger();

    [GuideTrigger]
    static AbstractTrigger ReinforceTipsTrigger() => new SoftTipsTrigger
    {
        When = step => IsStageListed(step) && !ReinforcementManager.Instance.AutoDeliver,
        Place = () => UIManager.Instance.canvasTrans!.ToWorld(sReinforcePlace),
        GivesWay = true,
    };

    [GuideTrigger]
    static AbstractTrigger UnlockPresetsTrigger() => new ForceGuideTrigger();

    [GuideTrigger]
    static AbstractTrigger DrawCardTrigger() => new SoftTipsTrigger { When = IsDrawHintDue };

    // Once in each battle of a listed stage; at the others once after a defeat.
    static bool IsDrawHintDue(GuideEntity step)
    {
        // Both bounds are inclusive: with GuideHand at 10, stages 3 to 10 pass, while 2 and 11
        // fail.
        if (Stage < FirstStageOfDrawHint || Stage > TableManager.GetConfig().GuideHand || !CanPayNewcomerCard()) return false;
        var guide = GuideManager.Instance;
        // A listed stage is settled here, so a defeat cannot bring the hint back once a card was
        // drawn in that battle.
        if (IsStageListed(step)) return guide.BattleDrawCardCount < 1;
        return UserDataManager.Instance.UserData.FirstTimeData.IsLastBattleLose && guide.LastFailedDrawCardCount < 1;
    }

    /// <summary>
    /// One hero that can level up is enough; an empty list answers false.
    /// </summary>
    static bool CanTrainHero() =>
        PlayerProxy.Instance.GetItemListByType(ItemHelper.ITEM_TYPE_HERO).Any(ClassFunExtension.CanLevelUp);

    static bool CanPayNewcomerCard() => DrawPrice.CanPay(DrawCardDataManager.Instance.NewcomerRow);

    static void HideCardsAndCamp() => Notify(ApplicationFacade.BATTLE_PANEL_HIDE_BCCP_BTN);
}
