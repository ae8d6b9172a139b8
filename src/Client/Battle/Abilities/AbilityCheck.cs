/*
 * Checks an ability's configuration and throws a JsonException at the first problem. Check looks
 * at the triggers and modifiers itself, then Walk follows lists and public fields by reflection to
 * whatever lies below, with extra demands for the types named in its switch. Walk keeps no note of
 * where it has been, so the configuration must be a tree without cycles, as plain JSON yields.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Text.Json;

namespace OrvGame;

/// <summary>Looks once at a file that has been read, so that no fight stumbles over it.</summary>
static class AbilityCheck
{
    const string Empty = "An entry of a list is null.";

    /// <summary>Throws at the first thing that is missing or unknown.</summary>
    public static void Check(AbilityConfig config)
    {
        foreach (var trigger in config.triggerList)
        {
            Demand(trigger != null, Empty);
            // An enum can hold a number that none of its members has, so the value is tested
            // before anything depends on it.
            Demand(Enum.IsDefined(trigger.triggerType), $"There is no trigger {trigger.triggerType}.");
            // NormalAttack needs a whole number, HpLessThan and TimeInterval a fractional one; the
            // rest pass without any. A missing triggerParam counts as a missing number.
            Demand(trigger.triggerType switch
            {
                AbilityTriggerType.NormalAttack => trigger.triggerParam?.iValueParam != null,
                AbilityTriggerType.HpLessThan or AbilityTriggerType.TimeInterval => trigger.triggerParam?.fValueParam != null,
                _ => true,
            }, $"A trigger {trigger.triggerType} has no number.");
        }
        // Has to come before Walk: a step may look for a modifier by name through the whole list,
        // and would trip over a null entry that Walk had not reached yet.
        Demand(!config.modifierList.Contains(null!), Empty);
        Walk(config, config);
    }

    // Steps lie in lists of steps, modifiers and auras, as deep as the author likes.
    static void Walk(object at, AbilityConfig config)
    {
        if (at is IEnumerable list)
        {
            foreach (var one in list)
            {
                Demand(one != null, Empty);
                // A string is itself a sequence of characters, so it must be kept out of the walk
                // here, as it is among the fields below.
                if (one is not string) Walk(one, config);
            }
            return;
        }
        // Only public fields are followed, so steps held in a property would go unchecked. A null
        // field is passed over; whether it may be null is decided in the switch.
        foreach (var field in at.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
            if (!field.FieldType.IsValueType && field.FieldType != typeof(string) && field.GetValue(at) is { } value)
                Walk(value, config);
        // Runs after the fields have been walked, so a problem deep inside is reported before one
        // of the object that contains it.
        switch (at)
        {
            case AbilityOperate step:
                Check(step, config);
                break;
            case AbilityTargetDefine target:
                Check(target);
                break;
            case AbilityDo_BeatOffParam { center: AbilityTargetCenter.ContextPoint, point: null }
                or AbilityDo_AttractionNearParam { center: AbilityTargetCenter.ContextPoint, point: null }:
                throw new JsonException("Nobody knows where to push or pull from: there is no point.");
            // Each step of a hit needs a targetDefine here even if it does not ask for a new
            // target, which is stricter than the general check of a step.
            case AbilityDo_CreateCatapultBullet bullet:
                Demand(bullet.targetDefine != null && bullet.onHitOneTargetOperates.TrueForAll(hit => hit.targetDefine != null),
                    "What bounces has no next target, or a step of its hits has none.");
                break;
            case AbilityDo_CircleBullet circle:
                Demand(circle.bulletParam != null, "A ring of bullets has no bullets.");
                break;
            case AbilityAuraOperate around:
                Demand(around.useNewTarget ? around.newTarget != null : around.target != null, "An aura has no target.");
                break;
        }
    }

    static void Check(AbilityOperate step, AbilityConfig config)
    {
        Demand(AbilityEventHandlerFactory.Knows(step.abilityDo), $"Nobody carries out {step.abilityDo}.");
        Demand(AbilityEventHandlerFactory.HasParam(step), $"A step {step.abilityDo} lacks its parameters.");
        // The flag decides which of the two targets counts: with useNewTarget set, a filled target
        // does not make up for a missing targetDefine.
        Demand(step.useNewTarget ? step.targetDefine != null : step.target != null, $"A step {step.abilityDo} has no target.");
        foreach (var name in step.applyModifierParam?.modifierName ?? [])
            Demand(config.modifierList.Exists(modifier => modifier.name == name), $"There is no modifier {name}.");
    }

    static void Check(AbilityTargetDefine target)
    {
        Demand(target.targetType != AbilityTargetType.Point || target.point != null, "A target has no point.");
        Demand(!target.needSecondTarget || target.secondUnits != null, "A target has no second units.");
        Demand(!target.centerUnits.needRegion || target.centerUnits.units != null, "A target has no units.");
        // Second units that are null pass here, because the demand for them was settled above;
        // only units that want a region but name none fail.
        Demand(target.secondUnits is not { needRegion: true, units: null }, "A second target has no units.");
    }

    /// <summary>
    /// The attribute tells the compiler that the condition holds once the call returns, so values
    /// tested for null can be used afterwards. The message is built before the call even if all is
    /// well, so it must not read anything that the same call is testing for null.
    /// </summary>
    static void Demand([DoesNotReturnIf(false)] bool fulfilled, string problem)
    {
        if (!fulfilled) throw new JsonException(problem);
    }
}
