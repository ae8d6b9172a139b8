/*
 * Builds the triggers for the guided first visits to the battle hall and the arena. Description
 * steps explain, some with a highlight, while the others ask the player to act. Only the flag step
 * works out its own target, from the flags the player holds.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The steps of the first visits to the battle hall and to the Triad Ring.</summary>
static class VisitTriggers
{
    [GuideTrigger]
    static AbstractTrigger BattleHallWelcomeDesTrigger() => new DescriptionTrigger();

    [GuideTrigger]
    static AbstractTrigger BattleHallInspireTrigger() => new ForceGuideTrigger();

    [GuideTrigger]
    static AbstractTrigger BattleHallMoraleDesTrigger() => new DescriptionTrigger();

    [GuideTrigger]
    static AbstractTrigger BattleHallMoraleNextDesTrigger() => new DescriptionTrigger();

    /// <summary>
    /// SlotOfFirstFlag looks only at the first flag in the player's list: a blue one gives child 0,
    /// any other child 1, so the order of the slots' children matters. With no flag the list
    /// pattern fails and the whole container is the target.
    /// </summary>
    [GuideTrigger]
    static AbstractTrigger BattleHallSetFlagTrigger() => new ForceGuideTrigger { Target = SlotOfFirstFlag, Leads = true };

    [GuideTrigger]
    static AbstractTrigger BattleHallFlagChooseDesTrigger() => new DescriptionTrigger();

    [GuideTrigger]
    static AbstractTrigger BattleHallFlagChooseTrigger() => new SoftTipsTrigger();

    [GuideTrigger]
    static AbstractTrigger NFTArenaDesFirstTrigger() => new DescriptionTrigger();

    [GuideTrigger]
    static AbstractTrigger NFTArenaChallengeTrigger() => new DescriptionTrigger { Highlights = true };

    [GuideTrigger]
    static AbstractTrigger NFTArenaLineUpTrigger() => new DescriptionTrigger { Highlights = true };

    [GuideTrigger]
    static AbstractTrigger NFTArenaDesEndTrigger() => new DescriptionTrigger();

    // The blue slot comes first.
    static RectTransform SlotOfFirstFlag(RectTransform slots) =>
        PlayerProxy.Instance.GetItemListByType(ItemHelper.ITEM_TYPE_BATTLE_HALL_FLAG) is [var flag, ..]
            ? slots.Children[BattleHallProxy.IsBlueFlagItem(flag.TempID) ? 0 : 1].Object.Rect
            : slots;
}
