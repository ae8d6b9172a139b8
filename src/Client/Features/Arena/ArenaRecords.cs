using Logic;

namespace OrvGame;

/// <summary>What the records of the arena and the legend arena mean.</summary>
public static class ArenaRecords
{
    /// <summary>Counted from 1, as screens show it.</summary>
    public static int Place(this ArenaTarget target) => target.Rank + 1;

    /// <summary>Offered opponents, the best placed first.</summary>
    public static List<ArenaTarget> ByPlace(this IEnumerable<ArenaTarget> targets) => [.. targets.OrderBy(target => target.Rank)];

    /// <summary>The row of a player. The own one shows the power that the army for that kind of fight has now.</summary>
    public static RankEntry ToEntry(this ArenaTarget target, BattleType fight, bool own = false)
    {
        var rules = own ? CardRules.GuildCode | CardRules.Own : CardRules.GuildCode;
        var isOwn = PlayerCard.IsOwn(target.Base, rules);
        return new(target.Place(), target.Base, $"{target.Score}")
        {
            Power = isOwn ? CampManager.Instance.GetFormationShowingPower((int)BattleKind.Of(fight).Formation) : target.CombatEFT,
            Rules = rules,
            IsTopName = target.Rank < TableManager.GetConfig().ArenaTopNameNumber,
        };
    }

    /// <summary>Whom a revenge is against: the other one of that fight, whoever began it.</summary>
    public static string OpponentId(this ArenaChallengeLog log, string ownId) =>
        log.AtkUserID == ownId ? log.DefUserID : log.AtkUserID;

    /// <summary>A won revenge ends the offer, a lost one keeps it.</summary>
    public static void NoteRevenge(this IEnumerable<ArenaChallengeLog> logs, string logId, bool won)
    {
        foreach (var log in logs.Where(log => log.LogID == logId)) log.Revenge = !won;
    }
}
