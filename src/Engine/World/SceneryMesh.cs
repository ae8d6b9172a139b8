using System.Numerics;

namespace OrvEngine;

/// <summary>The facets of a whole place: the ground, then what throws shadows on it, then what does not.</summary>
public sealed class SceneryMesh
{
    readonly record struct Thing(FigureModel Model, Matrix4x4 Place, Tones Tones);

    readonly List<Facet> mGround = [];
    readonly List<Thing> mTall = [], mSmall = [];
    readonly List<Ground> mGrounds = [];

    public SceneryMesh(IEnumerable<Scenery> parts)
    {
        var all = parts.ToList();
        mGrounds.AddRange(all.OfType<Ground>());
        foreach (var part in all) part.Build(this);
        List<Thing> things = [.. mTall, .. mSmall];
        Mesh = new(mGround, roomFor: things.ConvertAll(thing => thing.Model.Near.Mesh));
        Span<Matrix4x4> joints = stackalloc Matrix4x4[Joints.Count];
        Span<Vector3> pose = stackalloc Vector3[FigureClip.Tracks];
        pose.Clear();
        foreach (var (model, place, tones) in things)
        {
            model.Pose(pose, Matrix4x4.CreateScale(model.Scale) * place, joints);
            Mesh.AddPosed(model.Near.Mesh, joints, tones);
        }
    }

    public FacetMesh Mesh { get; }

    public int GroundCount => mGround.Count;

    public int TallCount => mTall.Sum(thing => thing.Model.Near.Count);

    public int SmallCount => mSmall.Sum(thing => thing.Model.Near.Count);

    internal float HeightAt(float x, float z)
    {
        foreach (var ground in mGrounds)
            if (ground.Covers(x, z)) return ground.HeightAt(x, z);
        return 0;
    }

    internal void AddGround(in Facet facet) => mGround.Add(facet);

    internal void ExpectGround(int facets) => mGround.EnsureCapacity(mGround.Count + facets);

    internal void AddModel(FigureModel model, in Matrix4x4 place, in Tones tones, bool shadow) =>
        (shadow ? mTall : mSmall).Add(new(model, place, tones));
}
