namespace OrvServer;

// The rivals' attacks on the player, which begin after the player's first fight. They are decided by lot, not fought.
partial class ContestHandlers
{
    const int Steepness = 12;

    /// <summary>Whether a lost defence lets the player attack that rival, wherever the rival stands.</summary>
    protected virtual bool AllowsRevenge => false;

    public static double ChanceOfAttacker(int attack, int defence) => 1 / (1 + Math.Pow(defence / (double)attack, Steepness));

    [Timed]
    protected IEnumerable<TimedEvent> Attacks(Player player)
    {
        if (player.Contests.GetValueOrDefault(Name) is not { LastFight: { } fight } record) return [];

        // They wait for the end of the player's own fight.
        var notBefore = fight.Outcome?.At ?? player.Today.LastMoment;
        return from number in Enumerable.Range(1, AttacksADay)
               let name = $"{Name} attack {number}"
               from attack in player.OnceToday(name, () => BeAttacked(player, name), after: record.FirstFightAt)
               select attack with { At = Math.Clamp(notBefore, attack.At, player.Today.LastMoment) };
    }

    void BeAttacked(Player player, string attack)
    {
        if (!IsRunning(player)) return;
        var ranking = RankingOf(player);
        var near = ranking.Rows
            .Where(row => row.Rival != null && MayAttackFrom(row.Place, ranking.Own.Place) && IsFoe(player, row.Rival)).ToList();
        if (near.Count == 0) return;

        var lot = player.Lot.For(attack, player.Today.Day);
        var attacker = lot.For("attacker").Pick(near);
        var isLost = lot.For("result").Share < ChanceOfAttacker(PowerOf(player, attacker), PowerOf(player, ranking.Own));
        var fight = new Fight(NextId(RecordOf(player)), attacker.Rival!.Number, attacker.Place, Now);
        Decide(player, fight, isAttack: false, isWon: !isLost);
    }
}
