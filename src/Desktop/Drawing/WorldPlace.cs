using OrvEngine;
using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>The scenery of the world that is shown, joined into one mesh.</summary>
sealed class WorldPlace(GL gl) : IDisposable
{
    sealed record Joined(Scenery[] Parts, SceneryMesh Mesh, WorldMesh Drawn);

    readonly Dictionary<Air, Joined> mKnown = [];
    int mVersion = -1;
    Joined? mShown;

    public void Show(Air? air)
    {
        if (mVersion != Scenery.Version) DropChanged();
        mShown = air == null ? null : mKnown.GetValueOrDefault(air) ?? (mKnown[air] = Join(PartsOf(air)));
    }

    public void DrawGround() => mShown?.Drawn.Draw(0, mShown.Mesh.GroundCount);

    public void DrawShadows() => mShown?.Drawn.Draw(mShown.Mesh.GroundCount, mShown.Mesh.TallCount);

    public void DrawThings() => mShown?.Drawn.Draw(mShown.Mesh.GroundCount, mShown.Mesh.TallCount + mShown.Mesh.SmallCount);

    public void Dispose()
    {
        foreach (var joined in mKnown.Values) joined.Drawn.Dispose();
    }

    void DropChanged()
    {
        mVersion = Scenery.Version;
        foreach (var (air, joined) in mKnown.ToArray())
            if (!joined.Parts.SequenceEqual(PartsOf(air)))
            {
                joined.Drawn.Dispose();
                mKnown.Remove(air);
            }
    }

    Joined Join(Scenery[] parts)
    {
        var mesh = new SceneryMesh(parts);
        return new(parts, mesh, new(gl, mesh.Mesh));
    }

    static Scenery[] PartsOf(Air air) => [.. Scenery.All.Where(part => Air.Around(part) == air)];
}
