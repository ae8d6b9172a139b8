using System.Numerics;

namespace OrvEngine;

/// <summary>The facets of a whole place: the ground, then what throws shadows on it, then what does not.</summary>
/// <remarks>It is made of pieces, which all cores build and write side by side, straight to where they are drawn from.</remarks>
public sealed class SceneryMesh
{
    /// <summary>Small enough for the collector to make no fuss about it.</summary>
    internal const int FacetsInPiece = 1000;

    // A piece of the ground has no model, and lies where it is.
    readonly record struct Piece(FacetMesh Mesh, FigureModel? Model = null, Matrix4x4 Place = default, Tones Tones = default);

    readonly List<Func<List<Facet>>> mGround = [];
    readonly List<Piece> mTall = [], mSmall = [];
    readonly List<Ground> mGrounds = [];
    readonly Piece[] mPieces;
    readonly (int Corner, int Index)[] mStarts;
    List<Facet>? mLoose;

    public SceneryMesh(IEnumerable<Scenery> parts)
    {
        var all = parts.ToList();
        mGrounds.AddRange(all.OfType<Ground>());
        foreach (var part in all) part.Build(this);
        mPieces = new Piece[mGround.Count + mTall.Count + mSmall.Count];
        Parallel.For(0, mGround.Count, i => mPieces[i] = new(new(mGround[i]())));
        mTall.CopyTo(mPieces, mGround.Count);
        mSmall.CopyTo(mPieces, mGround.Count + mTall.Count);
        mStarts = new (int, int)[mPieces.Length + 1];
        for (var i = 0; i < mPieces.Length; i++)
        {
            var mesh = mPieces[i].Mesh;
            mStarts[i + 1] = (mStarts[i].Corner + mesh.Vertices.Length, mStarts[i].Index + mesh.Indices.Length);
        }
    }

    public int Pieces => mPieces.Length;

    public int Corners => mStarts[^1].Corner;

    public int Indices => mStarts[^1].Index;

    public int GroundCount => mStarts[mGround.Count].Index / 3;

    public int TallCount => mStarts[mGround.Count + mTall.Count].Index / 3 - GroundCount;

    public int SmallCount => Indices / 3 - GroundCount - TallCount;

    /// <summary>Writes one piece to its place among all corners and indices. From any thread.</summary>
    public void Write(int piece, Span<FacetVertex> corners, Span<uint> indices)
    {
        var (mesh, model, place, tones) = mPieces[piece];
        var (firstCorner, firstIndex) = mStarts[piece];
        foreach (var index in mesh.Indices) indices[firstIndex++] = (uint)firstCorner + index;
        if (model == null)
        {
            mesh.Vertices.CopyTo(corners[firstCorner..]);
            return;
        }
        Span<Matrix4x4> joints = stackalloc Matrix4x4[Joints.Count];
        Span<Vector3> pose = stackalloc Vector3[FigureClip.Tracks];
        pose.Clear();
        model.Pose(pose, Matrix4x4.CreateScale(model.Scale) * place, joints);
        mesh.CopyPosed(joints, tones, corners[firstCorner..]);
    }

    internal float HeightAt(float x, float z)
    {
        foreach (var ground in mGrounds)
            if (ground.Covers(x, z)) return ground.HeightAt(x, z);
        return 0;
    }

    internal void AddGround(in Facet facet)
    {
        if (mLoose is not { Count: < FacetsInPiece })
        {
            List<Facet> next = [];
            AddGround(() => next);
            mLoose = next;
        }
        mLoose.Add(facet);
    }

    /// <summary>Adds a piece of ground that is worked out later, on any thread.</summary>
    internal void AddGround(Func<List<Facet>> build)
    {
        mGround.Add(build);
        mLoose = null;
    }

    internal void AddModel(FigureModel model, in Matrix4x4 place, in Tones tones, bool shadow) =>
        (shadow ? mTall : mSmall).Add(new(model.Near.Mesh, model, place, tones));
}
