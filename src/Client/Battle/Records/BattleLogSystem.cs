/*
 * Adds up damage, healing, attacks, casts and time alive, in one log for each rank on each side.
 * Begin empties everything and opens recording; the Record methods then get their log from
 * GetSoldierLog, which returns null while recording is closed, so late calls are dropped. End
 * closes recording and, for a kind of battle with a report code, starts a routine that sends the
 * blue logs. The sums stay readable until the next Begin.
 */
using System.Collections;
using OrvEngine;

namespace OrvGame;

/// <summary>Sums up who has done what in a fight, for the report after it.</summary>
public sealed class BattleLogSystem : Singleton<BattleLogSystem>
{
    /// <summary>
    /// Units already counted in some log's troopNum. Both sides share the set, so an id must not
    /// occur on both.
    /// </summary>
    readonly HashSet<int> soldierIds = [];
    string battleId = "";

    BattleLogSystem() { }

    /// <summary>By rank.</summary>
    public Dictionary<int, SoldierBattleLog> BlueLogList { get; } = [];

    public Dictionary<int, SoldierBattleLog> RedLogList { get; } = [];

    /// <summary>Whom each side has killed.</summary>
    public HashSet<int> blueKill { get; } = [];

    public HashSet<int> redKill { get; } = [];

    /// <summary>The battle that all this is about.</summary>
    public LoadBattleInfo? loadBattleInfo { get; private set; }

    public bool Enable { get; private set; }

    public void Begin(string id, LoadBattleInfo info)
    {
        (battleId, loadBattleInfo, Enable) = (id, info, true);
        BlueLogList.Clear();
        RedLogList.Clear();
        soldierIds.Clear();
        blueKill.Clear();
        redKill.Clear();
    }

    /// <summary>The fight is decided. What is written stays for the report.</summary>
    public void End()
    {
        // A second End stops here, so a fight is reported once.
        if (!Enable) return;
        Enable = false;
        // The logs are copied into an array because sending takes several frames, and a Begin in
        // the meantime would clear the dictionary under the loop.
        if (loadBattleInfo?.Kind.UnitReportCode is { } code)
            MainThread.StartRoutine(Send([.. BlueLogList.Values], code));
    }

    public void RecordDamage(Member member, float damage)
    {
        if (GetSoldierLog(member) is { } log) log.damage += damage;
    }

    /// <summary>
    /// Each call counts as one attack suffered, whatever the amount.
    /// </summary>
    public void RecordDamaged(Member member, float damaged)
    {
        if (GetSoldierLog(member) is not { } log) return;
        log.damaged += damaged;
        log.attackedCount++;
    }

    public void RecordHeal(Member member, float hp)
    {
        if (GetSoldierLog(member) is { } log) log.healHp += hp;
    }

    public void RecordHealed(Member member, float hp)
    {
        if (GetSoldierLog(member) is { } log) log.healedHp += hp;
    }

    public void RecordAttackCount(Member member, int count)
    {
        if (GetSoldierLog(member) is { } log) log.attackCount += count;
    }

    /// <summary>
    /// Casts of summoned units are left out altogether, though their damage and healing can go to a
    /// log.
    /// </summary>
    public void RecordAbilityCastCount(Member member)
    {
        if (!member.IsSummoned && GetSoldierLog(member) is { } log) log.castAbilityCount++;
    }

    /// <summary>
    /// Adds to the sum for the whole rank, which Send divides by the number of units. Summoned ones
    /// are not in that number, so their time would lengthen the average.
    /// </summary>
    public void RecordLiveDuration(Member member, float seconds)
    {
        if (!member.IsSummoned && GetSoldierLog(member) is { } log) log.liveDuration += seconds;
    }

    /// <summary>
    /// Keeps ids in a set, so a unit that is reported killed twice still counts once.
    /// </summary>
    public void BlueKill(Member killed)
    {
        if (Enable) blueKill.Add(killed.Id);
    }

    public void RedKill(Member killed)
    {
        if (Enable) redKill.Add(killed.Id);
    }

    /// <summary>Where a unit's deeds are written. Those of a summoned one count for whoever has called it.</summary>
    public SoldierBattleLog? GetSoldierLog(Member member)
    {
        if (!Enable || member is WorldSide) return null;
        var logs = member.Type == EntityType.Blue ? BlueLogList : RedLogList;
        // A summoned unit only looks up a log: it neither creates one nor raises troopNum.
        if (member.IsSummoned) return logs.GetValueOrDefault(member.ParentId);
        if (!logs.TryGetValue(member.RankDataId, out var log)) logs[member.RankDataId] = log = new(member);
        // Counts a unit the first time it asks for its log. Three units of one rank that each deal
        // damage twice give a troopNum of 3, not 6; a unit that never gets here is not counted.
        if (soldierIds.Add(member.Id)) log.troopNum++;
        return log;
    }

    // One each frame.
    IEnumerator Send(SoldierBattleLog[] logs, int code)
    {
        // Built once before the loop, so all events of a fight carry the same id.
        var id = $"{PlayerProxy.Instance.UserId}_{battleId}_{TimeUtils.GetUtcTimeString()}";
        foreach (var log in logs)
        {
            var units = log.troopNum;
            // A template id above HERO_ID_START_POINT goes out under the hero's key, any other
            // under the soldier's.
            TrackingManager.Instance.LogEvent("battle_log", new()
            {
                ["battle_id_s"] = id,
                ["battle_type_n"] = code,
                [log.templateId > GameConstant.HERO_ID_START_POINT ? "hero_id_n" : "soldier_id_n"] = log.templateId,
                ["soldier_level_n"] = log.level,
                ["soldier_quantity_n"] = units,
                ["avg_dmg_n"] = log.damage / units,
                ["avg_take_dmg_n"] = log.damaged / units,
                ["avg_cure_n"] = log.healHp / units,
                ["avg_be_cured_n"] = log.healedHp / units,
                ["total_dmg_n"] = log.damage,
                ["total_take_dmg_n"] = log.damaged,
                ["total_cure_n"] = log.healHp,
                ["total_be_cured_n"] = log.healedHp,
                ["avg_atk_times_n"] = (float)(log.attackCount / units),
                ["avg_be_atk_times_n"] = (float)(log.attackedCount / units),
                ["avg_use_skill_times_n"] = (float)(log.castAbilityCount / units),
                ["avg_alive_duration_n"] = log.liveDuration / units,
            });
            yield return null;
        }
    }
}
