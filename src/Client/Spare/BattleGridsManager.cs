using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>What a grid is asked for.</summary>
public enum BattleGridType { LookForEnemy, Skill }

/// <summary>A part of the ground, by its middle; the height runs from front to back.</summary>
public readonly record struct GirdRectangle(Vector3 center, float width, float height);

/// <summary>The ground around a place.</summary>
public readonly record struct GridCircle(Vector3 center, float radius);

/// <summary>An angle that opens from a place.</summary>
public readonly record struct GridSector(Vector3 position, Vector3 direction, float angle);

/// <summary>Keeps the same units in two grids, each with cells of its own size: one to find enemies, one for skills.</summary>
public sealed class BattleGridsManager(BattleGrid forEnemies, BattleGrid forSkills)
{
    BattleGrid this[BattleGridType type] => type == BattleGridType.Skill ? forSkills : forEnemies;

    public void UpdateEntity(Entity entity)
    {
        forEnemies.UpdateEntity(entity);
        forSkills.UpdateEntity(entity);
    }

    public void RemoveEntity(Entity entity)
    {
        forEnemies.RemoveEntity(entity);
        forSkills.RemoveEntity(entity);
    }

    public List<Entity> GetEntitiesInBoundsWithType(BattleGridType gridType, EntityType sides, GirdRectangle rectangle) =>
        this[gridType].GetEntitiesInRectangle(sides, rectangle.center, rectangle.width, rectangle.height);

    public List<Entity> GetEntitiesInBoundsWithType(BattleGridType gridType, EntityType sides, GridCircle circle) =>
        this[gridType].GetEntitiesInCircle(sides, circle.center, circle.radius);

    /// <summary>Any unit of the nearest cell in which an enemy can be found.</summary>
    public Entity? GetNearesEnemytEntity(Entity entity)
    {
        var enemy = entity.Type == EntityType.Blue ? EntityType.Red : EntityType.Blue;
        var there = forEnemies.GetListEntity(enemy, forEnemies.SearchWhichCellHasEntity(enemy, forEnemies.GetGrid(entity)));
        return there.Count == 0 ? null : there[GameHost.Current.Random.Next(there.Count)];
    }

    /// <summary>Who of a side stands in the cell of a place.</summary>
    public IReadOnlyList<Entity> GetEnemyEntityListInGridXY(EntityType side, Vector3 position, BattleGridType gridType) =>
        this[gridType].GetListEntity(side, this[gridType].GetGrid(position));
}
