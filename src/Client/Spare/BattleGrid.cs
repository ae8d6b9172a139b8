using System.Numerics;

namespace OrvGame;

/// <summary>Divides the ground into cells and knows who stands in each: quick answers for those who ask by cell.</summary>
public sealed class BattleGrid(Vector3 originPoint, float cellWidth = 0.4f, float cellHeight = 0.4f,
    int column = 15, int row = 20)
{
    /// <summary>What is answered where there is no cell.</summary>
    public static readonly (int X, int Y) Nowhere = (-1, -1);

    // In this order the search for the next cell goes round.
    static readonly (int X, int Y)[] sAround = [(-1, 0), (1, 0), (0, 1), (0, -1), (-1, 1), (1, 1), (-1, -1), (1, -1)];

    readonly Dictionary<(EntityType Side, int X, int Y), List<Entity>> mEntities = [];
    readonly Dictionary<Entity, (int X, int Y)> mPlaces = [];

    /// <summary>The cell of a place. Less than a cell before the origin still counts as the first one.</summary>
    public (int X, int Y) GetGrid(Vector3 position) => CellOf(position) is var cell && IsValid(cell) ? cell : Nowhere;

    /// <summary>The cell in which a unit was last noted.</summary>
    public (int X, int Y) GetGrid(Entity entity) => mPlaces.GetValueOrDefault(entity, Nowhere);

    public bool IsValid((int X, int Y) cell) => cell.X >= 0 && cell.Y >= 0 && cell.X < column && cell.Y < row;

    /// <summary>The nearest cell that is on the grid.</summary>
    public (int X, int Y) SetFixedPoint(int x, int y) => (Math.Clamp(x, 0, column - 1), Math.Clamp(y, 0, row - 1));

    /// <summary>Where a cell begins.</summary>
    public Vector3 GetPosition(int x, int y) => originPoint + new Vector3(x * cellWidth, 0, y * cellHeight);

    /// <summary>Takes note of where a unit stands. Whoever has left the grid dies.</summary>
    public void UpdateEntity(Entity entity)
    {
        var cell = GetGrid(entity.Position);
        if (cell != Nowhere && cell == GetGrid(entity)) return;
        RemoveEntity(entity);
        if (cell == Nowhere)
        {
            (entity as Member)?.Blew();
            return;
        }
        mPlaces[entity] = cell;
        var key = (entity.Type, cell.X, cell.Y);
        if (!mEntities.TryGetValue(key, out var there)) mEntities[key] = there = [];
        there.Add(entity);
    }

    public void RemoveEntity(Entity entity)
    {
        if (mPlaces.Remove(entity, out var cell)) mEntities[(entity.Type, cell.X, cell.Y)].Remove(entity);
    }

    /// <summary>Who of a side stands in a cell.</summary>
    public IReadOnlyList<Entity> GetListEntity(EntityType side, (int X, int Y) cell) =>
        mEntities.TryGetValue((side, cell.X, cell.Y), out var there) ? there : [];

    public IReadOnlyList<Entity> GetListEntityInSameGridWithSameEntityType(Entity entity) =>
        GetListEntity(entity.Type, GetGrid(entity));

    /// <summary>Who of a side stands in a cell or in those within a reach around it, the neighbours at least.</summary>
    public List<Entity> GetListEntityInBoundsWithType(EntityType side, (int X, int Y) middle, float reach)
    {
        var cells = Math.Max(1, (int)(reach / cellHeight));
        return [.. Block(side, (middle.X - cells, middle.Y - cells), cells * 2 + 1, cells * 2 + 1).Select(found => found.Entity)];
    }

    /// <summary>Who of some sides stands in the cells that a rectangle covers.</summary>
    public List<Entity> GetEntitiesInRectangle(EntityType sides, Vector3 center, float width, float height) =>
        [.. Block(sides, center, width, height).Select(found => found.Entity)];

    /// <summary>The same for a circle; in the corners of its block only those count who are really in it.</summary>
    public List<Entity> GetEntitiesInCircle(EntityType sides, Vector3 center, float radius) =>
    [
        .. from found in Block(sides, center, radius * 2, radius * 2)
           where !found.InCorner || Vector3.DistanceSquared(found.Entity.Position, center) < radius * radius
           select found.Entity,
    ];

    /// <summary>The nearest cell in which somebody of a side can be found.</summary>
    public (int X, int Y) SearchWhichCellHasEntity(EntityType side, (int X, int Y) start)
    {
        var (searched, queue) = (new HashSet<(int, int)> { start }, new Queue<(int X, int Y)>([start]));
        while (queue.TryDequeue(out var cell))
        {
            if (GetListEntity(side, cell).Any(entity => !entity.CannotSearched)) return cell;
            foreach (var (x, y) in sAround)
                if (IsValid((cell.X + x, cell.Y + y)) && searched.Add((cell.X + x, cell.Y + y)))
                    queue.Enqueue((cell.X + x, cell.Y + y));
        }
        return Nowhere;
    }

    IEnumerable<(Entity Entity, bool InCorner)> Block(EntityType sides, Vector3 center, float width, float height) =>
        Block(sides, CellOf(center - new Vector3(width / 2, 0, height / 2)),
            (int)(width / cellWidth), (int)(height / cellHeight));

    IEnumerable<(Entity Entity, bool InCorner)> Block(EntityType sides, (int X, int Y) first, int columns, int rows) =>
        from x in Enumerable.Range(0, columns)
        from y in Enumerable.Range(0, rows)
        from side in new[] { EntityType.Blue, EntityType.Red }
        where sides.HasFlag(side)
        from entity in GetListEntity(side, (first.X + x, first.Y + y))
        select (entity, (x == 0 || x == columns - 1) && (y == 0 || y == rows - 1));

    (int X, int Y) CellOf(Vector3 position) =>
        ((int)((position.X - originPoint.X) / cellWidth), (int)((position.Z - originPoint.Z) / cellHeight));
}
