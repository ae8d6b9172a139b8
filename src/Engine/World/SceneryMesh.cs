using System.Numerics;

namespace OrvEngine;

/// <summary>The facets of a whole place: the ground, then what throws shadows on it, then what does not.</summary>
public sealed class SceneryMesh
{
    readonly List<Facet> mGround = [], mTall = [], mSmall = [];
    readonly List<Ground> mGrounds = [];

    public SceneryMesh(IEnumerable<Scenery> parts)
    {
        var all = parts.ToList();
        mGrounds.AddRange(all.OfType<Ground>());
        foreach (var part in all) part.Build(this);
        Mesh = new(mGround.Concat(mTall).Concat(mSmall));
    }

    public FacetMesh Mesh { get; }

    public int GroundCount => mGround.Count;

    public int TallCount => mTall.Count;

    public int SmallCount => mSmall.Count;

    internal float HeightAt(float x, float z)
    {
        foreach (var ground in mGrounds)
            if (ground.Covers(x, z)) return ground.HeightAt(x, z);
        return 0;
    }

    internal void AddGround(in Facet facet) => mGround.Add(facet);

    internal void AddModel(FigureModel model, in Matrix4x4 place, in Tones tones, bool shadow)
    {
        Span<Matrix4x4> joints = stackalloc Matrix4x4[Joints.Count];
        Span<Vector3> pose = stackalloc Vector3[FigureClip.Tracks];
        pose.Clear();
        model.Pose(pose, Matrix4x4.CreateScale(model.Scale) * place, joints);
        var into = shadow ? mTall : mSmall;
        foreach (var facet in model.NearFacets)
        {
            var paint = facet.Paint.Tone switch
            {
                1 => facet.Paint with { Colour = tones.Middle, Tone = 0 },
                2 => facet.Paint with { Colour = tones.Dark, Tone = 0 },
                3 => facet.Paint with { Colour = tones.Light, Tone = 0 },
                _ => facet.Paint,
            };
            into.Add(facet.Moved(joints[facet.Joint]) with { Paint = paint, Joint = 0 });
        }
    }
}
