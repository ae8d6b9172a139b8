/*
 * Turns records of play into flat dictionaries of strings. Each Parse2Dict only lists its keys and
 * numbers; Form does the work, so that numbers are written alike everywhere. PvpLogInfo stands
 * apart: it is a plain holder that the tracking manager reads when it reports fights between
 * players.
 */
using System.Globalization;

namespace OrvGame;

/// <summary>What reports are filled from, and the form that each record has for the log service.</summary>
public static class TrackingParams
{
    public static Dictionary<string, string> Parse2Dict(this LevelStartLog log) => Form("level_start",
        ("levelId", log.levelId), ("setFormation", log.setFormationCount), ("mergeTimes", log.mergeTimes),
        ("drawCardTimes", log.drawCardTimes), ("luckyCardTimes", log.luckyCardTimes), ("heroRankId", log.heroRankId),
        ("isCoutinuous", log.isCoutinuous));

    public static Dictionary<string, string> Parse2Dict(this LevelEndLog log) => Form("level_result",
        ("levelId", log.levelId), ("result", log.result), ("totalTime", log.totalTime), ("heroHp", log.heroHp),
        ("totalSoldierCount", log.totalSoldierCount), ("heroRankId", log.heroRankId), ("heroSkillTimes", log.heroSkillTimes),
        ("reinforceTimes", log.reinForceTimes), ("winCoin", log.winCoin), ("winDiamond", log.winDiamond));

    /// <summary>
    /// The invariant culture keeps 12.5 as "12.5" on devices that would write a comma. IFormattable
    /// admits numbers but neither bool nor string, so a flag has to come as a number. If a key is
    /// listed twice, the later number wins.
    /// </summary>
    static Dictionary<string, string> Form(string? type, params (string Key, IFormattable Number)[] numbers)
    {
        var form = new Dictionary<string, string>();
        if (type != null) form["type"] = type;
        foreach (var (key, number) in numbers) form[key] = number.ToString(null, CultureInfo.InvariantCulture);
        return form;
    }

    /// <summary>The opponent of a fight against another player.</summary>
    public sealed class PvpLogInfo
    {
        /// <summary>
        /// The fields are overwritten for each new opponent. One that is left out keeps the value
        /// of the opponent before.
        /// </summary>
        public string apponentId = "";
        public long apponentPower;
        public int apponentPoint, apponentRank;
    }

    public sealed record LevelEnter(int levelId, int startType)
    {
        /// <summary>
        /// Without a type the form has no such entry: level 5 with start type 1 gives only levelId
        /// "5" and startType "1".
        /// </summary>
        public Dictionary<string, string> Parse2Dict() => Form(type: null, ("levelId", levelId), ("startType", startType));
    }

    public sealed record ClaimIdleRewardLog(long idleDuration, int diamondReward, int coinReward)
    {
        public Dictionary<string, string> Parse2Dict() =>
            Form("claim_idle_reward", ("idleDuration", idleDuration), ("diamondReward", diamondReward),
                ("coinReward", coinReward));
    }

    public sealed record MergeSoldierLog(int soldierRankId, int isDefeatLast)
    {
        public Dictionary<string, string> Parse2Dict() =>
            Form("merge_soldier", ("soldierId", soldierRankId), ("isDefeat", isDefeatLast));
    }
}
