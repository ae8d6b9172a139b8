using System.Numerics;

namespace OrvEngine;

/// <summary>Where an object stands, and what hangs on it. x right, y up, z away from the player.</summary>
public class Transform : Component
{
    readonly List<Transform> mChildren = [];
    Vector3 mLocalPosition;
    Quaternion mLocalRotation = Quaternion.Identity;
    Vector3 mLocalScale = Vector3.One;
    Matrix4x4 mWorld = Matrix4x4.Identity;
    bool mStale = true;

    public Transform? Parent { get; private set; }

    public IReadOnlyList<Transform> Children => mChildren;

    public virtual Vector3 LocalPosition
    {
        get => mLocalPosition;
        set
        {
            mLocalPosition = value;
            Moved();
        }
    }

    public Quaternion LocalRotation
    {
        get => mLocalRotation;
        set
        {
            mLocalRotation = value;
            Moved();
        }
    }

    public Vector3 LocalScale
    {
        get => mLocalScale;
        set
        {
            mLocalScale = value;
            Moved();
        }
    }

    /// <summary>From this object's own space to the world's. Row vectors: point * World.</summary>
    public ref readonly Matrix4x4 World
    {
        get
        {
            if (!mStale) return ref mWorld;
            mWorld = Matrix4x4.CreateScale(mLocalScale) * Matrix4x4.CreateFromQuaternion(mLocalRotation);
            mWorld.Translation = LocalPosition;
            if (Parent != null) mWorld *= Parent.World;
            mStale = false;
            return ref mWorld;
        }
    }

    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = Parent == null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get => Parent == null ? mLocalRotation : Quaternion.Normalize(Parent.Rotation * mLocalRotation);
        set => LocalRotation = Parent == null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);

    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    /// <summary>Hangs this object on another one (or on nothing); it keeps its place in the world, or its own numbers.</summary>
    public void SetParent(Transform? parent, bool keepWorld = false)
    {
        if (Parent == parent) return;
        for (var above = parent; above != null; above = above.Parent)
            if (above == this) throw new InvalidOperationException($"{Name} cannot hang below itself.");
        var (position, rotation, scale) = (Position, Rotation, WorldScale);
        Parent?.mChildren.Remove(this);
        if (Parent == null) Scenes.RemoveRoot(Object);
        Parent = parent;
        if (parent == null) Scenes.AddRoot(Object);
        else parent.mChildren.Add(this);
        Moved();
        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            var above = parent?.WorldScale ?? Vector3.One;
            LocalScale = new(Share(scale.X, above.X), Share(scale.Y, above.Y), Share(scale.Z, above.Z));
        }
        Object.RefreshTree();

        static float Share(float whole, float part) => part == 0 ? 0 : whole / part;
    }

    public int SiblingIndex
    {
        get => Parent == null ? 0 : Parent.mChildren.IndexOf(this);
        set
        {
            if (Parent == null) return;
            Parent.mChildren.Remove(this);
            Parent.mChildren.Insert(Math.Clamp(value, 0, Parent.mChildren.Count), this);
        }
    }

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    public void SetAsFirstSibling() => SiblingIndex = 0;

    /// <summary>A direct child, or one along a path "a/b"; inactive ones count.</summary>
    public Transform? Find(string path)
    {
        var at = this;
        foreach (var name in path.Split('/'))
        {
            at = at.mChildren.Find(child => child.Name == name);
            if (at == null) return null;
        }
        return at;
    }

    /// <summary>The first one below with this name, depth first; inactive ones count.</summary>
    public Transform? FindBelow(string name)
    {
        foreach (var child in mChildren)
            if (child.Name == name) return child;
            else if (child.FindBelow(name) is { } found) return found;
        return null;
    }

    /// <summary>Turns its +z towards a point.</summary>
    public void LookAt(Vector3 point)
    {
        var way = point - Position;
        if (way.LengthSquared() >= 1e-10f) Rotation = Rotations.Along(Vector3.Normalize(way));
    }

    public Vector3 WorldScale => Parent == null ? mLocalScale : mLocalScale * Parent.WorldScale;

    // Everything below a stale place is stale as well, so the walk ends at the first stale one.
    protected internal void Moved()
    {
        if (mStale) return;
        mStale = true;
        OnMoved();
        foreach (var child in mChildren) child.Moved();
    }

    protected virtual void OnMoved() { }

    internal void Leave()
    {
        Parent?.mChildren.Remove(this);
        Parent = null;
    }
}
