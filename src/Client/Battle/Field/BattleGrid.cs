using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Divides the ground into square cells and knows who stands in each: quick answers for those who ask by cell.</summary>
public sealed class BattleGrid(Vector3 originPoint, float cellSize = 0.4f, int column = 15, int row = 20)
{
    // In this order the search for the next cell goes round.
    static readonly (int X, int Y)[] sAround = [(-1, 0), (1, 0), (0, 1), (0, -1), (-1, 1), (1, 1), (-1, -1), (1, -1)];

    readonly Dictionary<(EntityType Side, int X, int Y), List<Entity>> mEntities = [];
    readonly Dictionary<Entity, (int X, int Y)> mPlaces = [];

    /// <summary>Takes note of where a unit stands; false when it has left the grid.</summary>
    public bool UpdateEntity(Entity entity)
    {
        var cell = CellOf(entity.Position);
        if (mPlaces.TryGetValue(entity, out var known) && known == cell) return true;
        RemoveEntity(entity);
        if (!IsValid(cell)) return false;
        mPlaces[entity] = cell;
        var key = (entity.Type, cell.X, cell.Y);
        if (!mEntities.TryGetValue(key, out var there)) mEntities[key] = there = [];
        there.Add(entity);
        return true;
    }

    public void RemoveEntity(Entity entity)
    {
        if (mPlaces.Remove(entity, out var cell)) mEntities[(entity.Type, cell.X, cell.Y)].Remove(entity);
    }

    /// <summary>Who of a side stands in the cell of a place.</summary>
    public IReadOnlyList<Entity> GetEntitiesAt(EntityType side, Vector3 position) => At(side, CellOf(position));

    /// <summary>Who of some sides stands in the cells that a rectangle touches.</summary>
    public List<Entity> GetEntitiesInRectangle(EntityType sides, Vector3 center, float width, float height) =>
        [.. Block(sides, center, width, height).SelectMany(cell => cell.There)];

    /// <summary>The same for a circle; in the corners of its block only those count who are really in it.</summary>
    public List<Entity> GetEntitiesInCircle(EntityType sides, Vector3 center, float radius)
    {
        var found = new List<Entity>();
        foreach (var (there, corner) in Block(sides, center, radius * 2, radius * 2))
            found.AddRange(there.Where(entity =>
                !corner || Vector3.DistanceSquared(entity.Position, center) < radius * radius));
        return found;
    }

    /// <summary>Any unit of the nearest cell in which an enemy can be found.</summary>
    public Entity? GetNearestEnemy(Member member)
    {
        var start = CellOf(member.Position);
        var (searched, queue) = (new HashSet<(int, int)> { start }, new Queue<(int X, int Y)>([start]));
        while (queue.TryDequeue(out var cell))
        {
            var there = At(member.EnemySide, cell);
            if (there.Any(entity => !entity.CannotSearched)) return there[GameHost.Current.Random.Next(there.Count)];
            foreach (var (x, y) in sAround)
                if (IsValid((cell.X + x, cell.Y + y)) && searched.Add((cell.X + x, cell.Y + y)))
                    queue.Enqueue((cell.X + x, cell.Y + y));
        }
        return null;
    }

    // Cells of the block from the corner with the smallest numbers.
    IEnumerable<(IReadOnlyList<Entity> There, bool Corner)> Block(EntityType sides, Vector3 center, float width, float height)
    {
        var (x, y) = CellOf(center - new Vector3(width / 2, 0, height / 2));
        var (columns, rows) = ((int)(width / cellSize), (int)(height / cellSize));
        for (var i = 0; i < columns; i++)
            for (var j = 0; j < rows; j++)
                foreach (var side in (EntityType[])[EntityType.Blue, EntityType.Red])
                    if (sides.HasFlag(side))
                        yield return (At(side, (x + i, y + j)), (i == 0 || i == columns - 1) && (j == 0 || j == rows - 1));
    }

    IReadOnlyList<Entity> At(EntityType side, (int X, int Y) cell) =>
        mEntities.TryGetValue((side, cell.X, cell.Y), out var there) ? there : [];

    (int X, int Y) CellOf(Vector3 position) => (
        (int)MathF.Floor((position.X - originPoint.X) / cellSize), (int)MathF.Floor((position.Z - originPoint.Z) / cellSize));

    bool IsValid((int X, int Y) cell) => cell.X >= 0 && cell.Y >= 0 && cell.X < column && cell.Y < row;
}
