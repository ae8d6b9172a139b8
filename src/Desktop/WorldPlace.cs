/*
 * Joins the scenery around an Air into one mesh and keeps it until Scenery.Version changes. Show
 * picks the mesh, and the draw methods then draw ranges of it, or nothing after Show(null).
 */
using OrvEngine;
using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>The scenery of the world that is shown, joined into one mesh.</summary>
sealed class WorldPlace(GL gl) : IDisposable
{
    readonly Dictionary<Air, (int Version, SceneryMesh Mesh, WorldMesh Drawn)> mKnown = [];
    SceneryMesh? mMesh;
    WorldMesh? mDrawn;

    public void Show(Air? air)
    {
        (mMesh, mDrawn) = (null, null);
        if (air == null) return;
        if (!mKnown.TryGetValue(air, out var known) || known.Version != Scenery.Version)
        {
            // For a new air this is empty; an outdated mesh is freed before its entry is replaced.
            // Meshes of dead airs go only when another is built.
            known.Drawn?.Dispose();
            foreach (var gone in mKnown.Keys.Where(old => !old.Alive).ToArray())
            {
                mKnown.Remove(gone, out var old);
                old.Drawn.Dispose();
            }
            var mesh = new SceneryMesh(Scenery.All.Where(part => Air.Around(part) == air));
            mKnown[air] = known = (Scenery.Version, mesh, new(gl, mesh.Mesh));
        }
        (_, mMesh, mDrawn) = known;
    }

    public void DrawGround() => mDrawn?.Draw(0, mMesh!.GroundCount);

    public void DrawShadows() => mDrawn?.Draw(mMesh!.GroundCount, mMesh.TallCount);

    /// <summary>
    /// Counts are in triangles, ground first: of 300 indices with 40 ground triangles, this draws
    /// 60, the tall ones included.
    /// </summary>
    public void DrawThings() => mDrawn?.Draw(mMesh!.GroundCount, mMesh.Mesh.Indices.Length / 3 - mMesh.GroundCount);

    public void Dispose()
    {
        foreach (var (_, _, drawn) in mKnown.Values) drawn.Dispose();
    }
}
