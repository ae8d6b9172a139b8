/*
 * Decides whether, when and how often other steps run. Most handlers here hold lists of further
 * AbilityOperate steps and give the chosen one back to the ability through RunLater, RunAround,
 * RunOn or Run, along with the param that set them off. Handlers keep nothing between calls,
 * except AbilityDelayHandler, whose waiting list and clock are static and shared by all abilities.
 * That clock moves only through Update, and Clear resets both.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

public class AbilityDo_DelayParam
{
    public FloatParam? duration;
    public List<AbilityOperate> operates = [];
}

/// <summary>Runs steps after a while of the fight's own time; none after its end.</summary>
public sealed class AbilityDelayHandler : AbilityOperateHandler
{
    /// <summary>
    /// Kept in the order of adding, not of falling due. At is a moment on the sNow clock, not a
    /// remaining time.
    /// </summary>
    static readonly List<(float At, AbilityImp Ability, List<AbilityOperate> Operates, object? Param)> sPending = [];

    static float sNow;

    /// <summary>
    /// List and clock must be reset together: an entry due at 60 would wait a full minute more on a
    /// clock set back to 0.
    /// </summary>
    public static void Clear()
    {
        sPending.Clear();
        sNow = 0;
    }

    public static void Update(float elapsed)
    {
        sNow += elapsed;
        // Running steps may add new delays, so this goes by index and reads Count afresh; a
        // foreach would throw. A delay of zero added on the way still runs in this same call. Of
        // two entries due at once, the one added first runs first, even if its moment was later.
        for (var i = 0; i < sPending.Count;)
        {
            var due = sPending[i];
            if (due.At > sNow)
            {
                i++;
                continue;
            }
            // Taken out before it runs, so it can't run twice. The next entry slides into place i,
            // which is why i stays. Once the battle is over, due entries are dropped without
            // running.
            sPending.RemoveAt(i);
            if (!Battle.Instance.IsOver) due.Ability.RunLater(due.Operates, due.Param);
        }
    }

    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        var delay = operate.delayParam!;
        // The duration is read now, not when it ends. At 2.0 on the clock, a delay of 0.5 runs in
        // the first Update that reaches 2.5. The targets are not kept.
        sPending.Add((sNow + ability.Read(delay.duration), ability, delay.operates, param));
    }
}

public class AbilityDo_RandomOperateParam
{
    public FloatParam? hitProbability;
    public List<AbilityOperate> hitOperates = [], missOperates = [];
}

/// <summary>Runs one of two lists by chance.</summary>
public sealed class AbilityRandomHandler : AbilityOperateHandler
{
    /// <summary>
    /// One roll decides for the whole step, not one for each target.
    /// </summary>
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param) =>
        ability.RunAround(caster, Choose(ability, operate), param);

    /// <summary>
    /// The owner takes the caster's place, so the chosen steps run around the owner.
    /// </summary>
    public override void Handle(AbilityImp ability, Member caster, Member owner, List<Entity> targets, AbilityOperate operate,
        object? param) => Handle(ability, owner, targets, operate, param);

    public override void Handle(AbilityImp ability, Member caster, Vector4 point, AbilityOperate operate, object? param)
    {
        base.Handle(ability, caster, point, operate, param);
        ability.Run(caster, Choose(ability, operate), param);
    }

    static List<AbilityOperate> Choose(AbilityImp ability, AbilityOperate operate)
    {
        var random = operate.randomParam!;
        // A probability of 0.3 hits on draws from 0 up to but not including 0.3. As draws are at
        // least 0 and below 1, a probability of 0 never hits and 1 always does.
        return ability.Read(random.hitProbability) > GameHost.Current.Random.NextSingle()
            ? random.hitOperates : random.missOperates;
    }
}

public class AbilityDo_NormalAttackTimesParam
{
    public int times;
    public List<AbilityOperate> operates = [];
}

/// <summary>Runs steps with every so many of the caster's attacks.</summary>
public sealed class AbilityNormalAttackTimesHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        var times = operate.normalAttackTimesParam!;
        // With times at 3 the steps run at attacks 3, 6 and 9. Zero attacks would also leave no
        // remainder and so is ruled out first; a times of 0 would divide by zero.
        if (caster.attackTimes > 0 && times.times != 0 && caster.attackTimes % times.times == 0)
            ability.RunLater(times.operates, param);
    }
}

public class AbilityDo_MixOperateParam
{
    public List<AbilityOperate> operates = [];
}

/// <summary>Several steps at once on the same units, or at the same point.</summary>
public sealed class AbilityDoMixHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param) =>
        ability.RunOn(caster, targets, operate.mixOperatesParam!.operates, param);

    public override void Handle(AbilityImp ability, Member caster, Vector4 point, AbilityOperate operate, object? param)
    {
        base.Handle(ability, caster, point, operate, param);
        ability.Run(caster, operate.mixOperatesParam!.operates, param);
    }
}

public enum CompareAttr { ModiferCount }

/// <summary>Different steps by how many modifiers of a name a target has.</summary>
public class AbilityDo_CheckTargetAttr
{
    public CompareAttr attr;
    public IntParam? modifierCount;
    public string? modiferName;
    public List<AbilityOperate> onEqualOperates = [], onLessOperates = [], onGreaterOperates = [];
}

/// <summary>Runs one of three lists for each target, by how many modifiers of a name it has.</summary>
public sealed class AbilityCheckTargetAttrHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        var check = operate.checkTargetAttr!;
        var wanted = ability.Read(check.modifierCount);
        foreach (var entity in targets)
        {
            if (entity is not Member target || check.attr != CompareAttr.ModiferCount) continue;
            // With 3 wanted, a count of 2 takes the lesser list, 3 the equal one and 4 the
            // greater. The target only picks the list: the steps run around the caster, once for
            // each target counted.
            var count = target.GetModifierCount(check.modiferName);
            ability.RunAround(caster, count == wanted ? check.onEqualOperates
                : count > wanted ? check.onGreaterOperates : check.onLessOperates, param);
        }
    }
}

public class AbilityDo_SearchTargetParam
{
    public SearchStrategy strategy;
    public IntParam? slice;
    public FloatParam? radius;
    public List<AbilityOperate> searchFinishOperate = [];
}

/// <summary>Gives each target somebody else to fight, then runs steps.</summary>
public sealed class AbilitySearchTargetHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        var search = operate.searchTargetParam!;
        // Slice and radius matter only to RandomOneInCrowd. A search that finds nothing, or
        // something other than a Member, leaves the unit with no target.
        foreach (var entity in targets)
            if (entity is Member member)
                member.searchedTarget = (search.strategy == SearchStrategy.RandomOneInCrowd
                    ? SearchTargetStrategy.SearchTargetInCrowd(member, ability.Read(search.slice), ability.Read(search.radius),
                        excludeCannotSearched: true)
                    : SearchTargetStrategy.SearchTarget(member, search.strategy, excludeCannotSearched: true)) as Member;
        // Runs once, after all the units have their new targets, and also if there were none to
        // give.
        ability.RunLater(search.searchFinishOperate, param);
    }
}

public class AbilityDo_SendEventParam
{
    public AbilityEventType eventType;
}

/// <summary>Says that the ability's channel is over.</summary>
public sealed class AbilityDoSendEventsHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        // Other event types pass without effect.
        if (operate.sendEventParam!.eventType == AbilityEventType.OnChannelFinished)
            EventManager.Publish(new AbilityEvents.OnChannelFinished(ability.Id));
    }
}
