/*
 * Joins the scenery around one Air into a single mesh and keeps it under that Air, so showing a
 * known place again needs no joining. Show picks the mesh, and the Draw methods then draw ranges
 * of it, or nothing while none is picked. Those ranges rely on the mesh holding ground first, then
 * tall things, then small ones. When Scenery.Version has moved, the next Show first drops meshes
 * whose parts differ.
 */
using OrvEngine;
using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>The scenery of the world that is shown, joined into one mesh.</summary>
sealed class WorldPlace(GL gl) : IDisposable
{
    sealed record Joined(Scenery[] Parts, WorldMesh Drawn, int GroundCount, int TallCount, int SmallCount);

    readonly Dictionary<Air, Joined> mKnown = [];
    int mVersion = -1;
    Joined? mShown;

    /// <summary>True when its scenery had to be joined first.</summary>
    public bool Show(Air? air)
    {
        if (mVersion != Scenery.Version) DropChanged();
        mShown = null;
        if (air == null || mKnown.TryGetValue(air, out mShown)) return false;
        mShown = mKnown[air] = Join(PartsOf(air));
        return mShown.Parts.Length > 0;
    }

    public void DrawGround() => mShown?.Drawn.Draw(0, mShown.GroundCount);

    /// <summary>
    /// With counts of 100, 60 and 40, shadows take 60 from 100 on, while DrawThings takes 100 from
    /// there, so small things cast none.
    /// </summary>
    public void DrawShadows() => mShown?.Drawn.Draw(mShown.GroundCount, mShown.TallCount);

    public void DrawThings() => mShown?.Drawn.Draw(mShown.GroundCount, mShown.TallCount + mShown.SmallCount);

    public void Dispose()
    {
        foreach (var joined in mKnown.Values) joined.Drawn.Dispose();
    }

    void DropChanged()
    {
        mVersion = Scenery.Version;
        // Parts that are equal and in the same order keep their mesh. An entry without parts goes
        // in any case.
        foreach (var (air, joined) in mKnown.ToArray())
            if (joined.Parts is [] || !joined.Parts.SequenceEqual(PartsOf(air)))
            {
                joined.Drawn.Dispose();
                mKnown.Remove(air);
            }
    }

    Joined Join(Scenery[] parts)
    {
        var mesh = new SceneryMesh(parts);
        return new(parts, new(gl, mesh), mesh.GroundCount, mesh.TallCount, mesh.SmallCount);
    }

    static Scenery[] PartsOf(Air air) => [.. Scenery.All.Where(part => Air.Around(part) == air)];
}
