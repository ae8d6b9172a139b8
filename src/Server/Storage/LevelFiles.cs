using System.Collections.Concurrent;
using OrvTable;

namespace OrvServer;

/// <summary>Who stands against the player in a level of any kind, read from the same files that the client fights.</summary>
sealed class LevelFiles(string contentFolder)
{
    readonly ConcurrentDictionary<int, IReadOnlyDictionary<int, int>> mEnemies = [];

    // Soldiers and heroes of the other side, counted by kind.
    public IReadOnlyDictionary<int, int> Enemies(int levelId) => mEnemies.GetOrAdd(levelId, Read);

    IReadOnlyDictionary<int, int> Read(int levelId)
    {
        var path = Path.Combine(contentFolder, LevelDefinition.PlaceOf(levelId));
        if (!File.Exists(path)) return new Dictionary<int, int>();
        var level = LevelDefinition.Parse(File.ReadAllText(path));
        return (FormationBigCell.ReadGrid(level.RedString) ?? new FormationBigCell?[0, 0]).Cast<FormationBigCell?>()
            .SelectMany(troop => troop?.cells ?? [])
            .Select(soldier => soldier.soldierId)
            .Concat(level.RedHeroCells.Select(hero => hero.HeroId))
            .CountBy(id => id).ToDictionary();
    }
}
