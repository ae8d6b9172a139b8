using System.Numerics;

namespace OrvEngine;

/// <summary>One kind of figure, prop or missile: how it is built, and which clips it knows.</summary>
public sealed class FigureModel
{
    readonly Detail mNear, mFar;

    internal FigureModel(
        string name, float scale, Vector3[] pivots, Vector3[] holds, FigureClip[] clips, Func<bool, List<Facet>> build)
    {
        (Name, Scale, Pivots, Holds, Clips) = (name, scale, pivots, holds, clips);
        mNear = new(this, () => build(false), far: false, null);
        mFar = new(this, () => build(true), far: true, null);
    }

    // The same figure in other paints.
    internal FigureModel(string name, FigureModel shape, Func<bool, List<Facet>> build)
    {
        (Name, Scale, Pivots, Holds, Clips) = (name, shape.Scale, shape.Pivots, shape.Holds, shape.Clips);
        mNear = new(this, () => build(false), far: false, shape.mNear);
        mFar = new(this, () => build(true), far: true, shape.mFar);
    }

    public string Name { get; }

    public float Scale { get; }

    /// <summary>Where each joint sits on the one it hangs on.</summary>
    public IReadOnlyList<Vector3> Pivots { get; }

    /// <summary>Turns that are always added.</summary>
    public IReadOnlyList<Vector3> Holds { get; }

    public IReadOnlyList<FigureClip> Clips { get; }

    /// <summary>Fights with a bow.</summary>
    public bool Shoots { get; init; }

    /// <summary>Is turned over, so its underside is seen too.</summary>
    public bool Tumbles { get; init; }

    /// <summary>All that is ever seen of it, in the space of its joints.</summary>
    public IReadOnlyList<Facet> NearFacets() => mNear.Facets();

    public FigureMesh Near => mNear.Mesh;

    /// <summary>Cheaper, for the crowd.</summary>
    public FigureMesh Far => mFar.Mesh;

    public FigureClip? Clip(string name)
    {
        for (var i = 0; i < Clips.Count; i++)
            if (Clips[i].Name == name) return Clips[i];
        return null;
    }

    /// <summary>World matrices of all joints for a pose: the turns of the joints and the shift of the body.</summary>
    public void Pose(ReadOnlySpan<Vector3> pose, in Matrix4x4 root, Span<Matrix4x4> joints)
    {
        for (var i = 0; i < Joints.Count; i++)
        {
            var joint = Joints.Turn(pose[i] + Holds[i]);
            joint.Translation = i == Joints.Body ? Pivots[i] + pose[FigureClip.Shift] : Pivots[i];
            joints[i] = joint * (i == Joints.Body ? root : joints[Joints.Parents[i]]);
        }
    }

    // One of the two builds, made when it is first needed.
    sealed class Detail
    {
        readonly Lazy<bool[]> mSeen;
        readonly Func<List<Facet>> mBuild;
        readonly Lazy<FigureMesh> mMesh;

        public Detail(FigureModel model, Func<List<Facet>> build, bool far, Detail? sameShape)
        {
            mSeen = sameShape?.mSeen ?? new(() => VisibleFacets.Find(model, build(), far));
            mBuild = build;
            mMesh = new(() => new(Facets()));
        }

        public FigureMesh Mesh => mMesh.Value;

        public List<Facet> Facets() => [.. mBuild().Where((_, i) => mSeen.Value[i])];
    }
}
