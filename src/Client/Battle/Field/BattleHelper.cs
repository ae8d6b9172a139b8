using System.Numerics;

namespace OrvGame;

/// <summary>Knows which units can be found on the field, and answers where they are.</summary>
public sealed partial class BattleHelper : Singleton<BattleHelper>
{
    readonly List<Entity> Entities = [];
    readonly KDTree mKDTree = new(maxPointsPerLeafNode: 32);
    readonly List<int> mKDResults = [];
    readonly List<Entity> targets = [];
    readonly List<Entity> mCaches = [];
    Vector3[] mPositions = new Vector3[64];
    (EntityType Sides, bool ExcludeCannotSearched, Matrix4x4? Frame)? mBuilt;

    BattleHelper() { }

    public void AddEntity(Entity entity)
    {
        Entities.Add(entity);
        Changed();
    }

    public void RemoveEntity(int id)
    {
        Entities.RemoveAll(entity => entity.Id == id);
        Changed();
    }

    public void Clear()
    {
        Entities.Clear();
        Changed();
    }

    /// <summary>Units have moved, come or gone: the next question looks anew.</summary>
    public void Changed() => mBuilt = null;

    public Entity? GetNearestEntity(EntityType entityType, Vector3 pos, bool excludeCannotSearched)
    {
        Build(entityType, excludeCannotSearched, null);
        var nearest = mKDTree.Nearest(pos);
        return nearest < 0 ? null : mCaches[nearest];
    }

    /// <summary>The lists that areas answer with are one and the same: the next question refills it.</summary>
    public List<Entity> GetNearestEntitiesInRadius(EntityType entityType, Vector3 pos, float radius,
        bool excludeCannotSearched) =>
        GetEntitiesInCircleInCircle(entityType, pos, 0, radius, excludeCannotSearched);

    public List<Entity> GetEntitiesInCircleInCircle(EntityType entityType, Vector3 position, float minRadius, float maxRadius,
        bool excludeCannotSearched)
    {
        Build(entityType, excludeCannotSearched, null);
        return Find(new RingRegion(position, minRadius, maxRadius));
    }

    /// <summary>Across the frame's x and ahead of its origin.</summary>
    public List<Entity> GetNearestEntitiesInRect(Matrix4x4 matrix, EntityType entityType, float wid, float hgt,
        bool excludeCannotSearched)
    {
        Build(entityType, excludeCannotSearched, matrix);
        return Find(new BoxRegion(new(-wid / 2, 0, 0), new(wid / 2, 0, hgt)));
    }

    /// <summary>Around the frame's +z, by half the opening angle in degrees.</summary>
    public List<Entity> GetNearestEntitiesInSector(Matrix4x4 matrix, EntityType entityType, float radius, float angle,
        bool excludeCannotSearched)
    {
        Build(entityType, excludeCannotSearched, matrix);
        return Find(new SectorRegion(radius, angle));
    }

    List<Entity> Find<T>(T region) where T : struct, IRegion
    {
        mKDResults.Clear();
        targets.Clear();
        mKDTree.Find(region, mKDResults);
        foreach (var found in mKDResults) targets.Add(mCaches[found]);
        return targets;
    }

    // Questions come in rows, of which most ask for the same sides at the same moment.
    void Build(EntityType sides, bool excludeCannotSearched, Matrix4x4? frame)
    {
        if (mBuilt == (sides, excludeCannotSearched, frame)) return;
        mCaches.Clear();
        foreach (var entity in Entities)
            if ((entity.Type & ~sides) == 0 && !(excludeCannotSearched && entity.CannotSearched)) mCaches.Add(entity);
        if (mPositions.Length < mCaches.Count) mPositions = new Vector3[mCaches.Count * 2];
        for (var i = 0; i < mCaches.Count; i++)
            mPositions[i] = frame is { } local
                ? Vector3.Transform(mCaches[i].Position, local) with { Y = 0 }
                : mCaches[i].Position;
        mKDTree.Build(mPositions, mCaches.Count);
        mBuilt = (sides, excludeCannotSearched, frame);
    }
}
