/*
 * Picks an enemy for a unit, either by a strategy or by finding the fullest slice of the circle
 * around it. Most questions about who stands where go to BattleHelper; a choice limited to a
 * radius falls back on the nearest enemy when that radius holds nobody. A result can be null, so a
 * caller has to be ready for having no target.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Chooses whom a unit fights.</summary>
public static class SearchTargetStrategy
{
    // The player's very first fight opens the same way for everybody.
    static readonly Dictionary<int, int> sOpening = new()
    {
        [1] = 10000, [2] = 10000, [3] = 10002, [10000] = 1, [10001] = 2, [10002] = 3,
    };

    public static Entity? SearchTarget(Member member, SearchStrategy strategy, bool excludeCannotSearched) => strategy switch
    {
        SearchStrategy.RandomOne => RandomOne(member, excludeCannotSearched),
        SearchStrategy.NearestIfNoFarestInDistanceCircle => FarthestInReach(member, excludeCannotSearched),
        SearchStrategy.HerOrMaxHpSoldier => HeroOrStrongest(member, excludeCannotSearched),
        SearchStrategy.Nearest => Nearest(member, excludeCannotSearched),
        _ => null,
    };

    /// <summary>Looks around in slices, and takes the middle one of where most enemies stand.</summary>
    public static Entity? SearchTargetInCrowd(Member member, int slices, float radius, bool excludeCannotSearched)
    {
        slices = Math.Max(slices, 1);
        var crowd = new List<Entity>();
        for (var i = 0; i < slices; i++)
        {
            // With 4 slices the frame is turned by 0, 90, 180 and 270 degrees, and the angle
            // handed over is 45, half of the step between two frames.
            var frame = member.Body.ToLocal * Matrix4x4.CreateRotationY(MathF.Tau * i / slices);
            var found = BattleHelper.Instance.GetNearestEntitiesInSector(frame, member.EnemySide, radius, 180f / slices,
                excludeCannotSearched);
            // Only a larger count replaces the crowd, so of two equally full slices the earlier
            // one stays.
            if (found.Count > crowd.Count) crowd = [.. found];
        }
        // The middle is Count / 2 rounded down: index 2 of 5, and also of 4.
        return crowd.Count > 0 ? crowd[crowd.Count / 2] : RandomOne(member, excludeCannotSearched: true);
    }

    static Entity? Nearest(Member member, bool excludeCannotSearched) =>
        BattleHelper.Instance.GetNearestEntity(member.EnemySide, member.Position, excludeCannotSearched);

    static Entity? RandomOne(Member member, bool excludeCannotSearched)
    {
        // Holds only until the unit's first attack. The ids in the table fit the starts of the two
        // id creators, 1 for blue and 10000 for red; this choice skips the range test below.
        if (member.attackTimes == 0 && Battle.Instance.IsFirstStage && sOpening.TryGetValue(member.Id, out var first))
            return Battle.Instance.World.GetEntity(first);
        var near = BattleHelper.Instance.GetNearestEntitiesInRadius(member.EnemySide, member.Position, member.LockRange,
            excludeCannotSearched);
        return near.Count > 0 ? near[GameHost.Current.Random.Next(near.Count)] : Nearest(member, excludeCannotSearched);
    }

    /// <summary>
    /// Compares squared distances, which order the same way as true ones: 3 and 5 become 9 and 25.
    /// The start at 0 means that an enemy on the very same spot is not taken here but left to
    /// Nearest.
    /// </summary>
    static Entity? FarthestInReach(Member member, bool excludeCannotSearched)
    {
        Entity? farthest = null;
        var distance = 0f;
        var near = BattleHelper.Instance.GetNearestEntitiesInRadius(member.EnemySide, member.Position, member.AtkRangeFixed,
            excludeCannotSearched);
        foreach (var entity in near)
            if (Vector3.DistanceSquared(entity.Position, member.Position) is var found && found > distance)
                (farthest, distance) = (entity, found);
        return farthest ?? Nearest(member, excludeCannotSearched);
    }

    static Entity? HeroOrStrongest(Member member, bool excludeCannotSearched)
    {
        var battle = Battle.Instance;
        var (heroes, members) = member.Type == EntityType.Blue
            ? (battle.RedHeroes, battle.World.RedSides)
            : (battle.BlueHeroes, battle.World.BlueSides);
        var alive = heroes.Count(Fits);
        // The index is drawn below the count from the same filter, so ElementAt always finds a
        // hero.
        if (alive > 0) return heroes.Where(Fits).ElementAt(GameHost.Current.Random.Next(alive));
        // Without a fitting hero the highest Hp decides; a tie keeps the first found, and an empty
        // side gives null.
        Member? strongest = null;
        foreach (var found in members)
            if (strongest == null || found.Hp > strongest.Hp) strongest = found;
        return strongest;

        bool Fits(Member hero) => !hero.IsDead && !(excludeCannotSearched && hero.CannotSearched);
    }
}
