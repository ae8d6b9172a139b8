using System.Numerics;

namespace OrvEngine;

/// <summary>Shows a model. Its pose comes from the clip player beside it, so it needs no window.</summary>
public sealed class Figure : Component
{
    const float FlashSeconds = .08f;
    const float HalfWhite = .28f; // in linear light

    // Larger figures than this flash less: they are hit all the time.
    const float FullFlashUpTo = 1.4f;

    static readonly List<Figure> sAll = [];

    FigureModel? mModel;
    FigureClip? mHitClip;
    int mHidden; // a bit for each joint
    double mHitAt = double.NegativeInfinity;

    /// <summary>All that are active now.</summary>
    public static IReadOnlyList<Figure> All => sAll;

    public FigureModel? Model
    {
        get => mModel;
        set
        {
            if (mModel == value) return;
            mModel = value;
            if (value == null) return;
            Player = Object.GetOrAddComponent<ClipPlayer>();
            foreach (var clip in value.Clips) Player.Add(clip);
        }
    }

    public ClipPlayer? Player { get; private set; }

    /// <summary>The side whose colours it wears: blue 0, red 1, neither 2.</summary>
    public int Team
    {
        set => Tones = Tones.OfTeam(value);
    }

    public Tones Tones { get; set; } = Tones.Blue;

    /// <summary>Seconds by which it is seen behind its clip's clock, so that a row does not swing as one man.</summary>
    public float Lag { get; set; }

    /// <summary>Things over its own that move with its joints.</summary>
    public IReadOnlyList<FigureModel> Worn { get; set; } = [];

    /// <summary>How much taller than its model it stands.</summary>
    public float Growth { get; set; } = 1;

    /// <summary>Built from fewer facets, for the crowd.</summary>
    public bool Far { get; set; }

    public float Alpha { get; set; } = 1;

    /// <summary>Laid over the figure's own colours as strongly as it is opaque.</summary>
    public Colour Overlay { get; set; } = Colour.Clear;

    /// <summary>Lies flat, is drawn with the ground and takes shadows: tiles and platforms.</summary>
    public bool Flat { get; set; }

    /// <summary>Without weapons, for a face in a frame.</summary>
    public bool Bare
    {
        set
        {
            ShowJoint(Joints.Main, !value);
            ShowJoint(Joints.Off, !value);
        }
    }

    /// <summary>Shows or hides what hangs on one joint alone.</summary>
    public void ShowJoint(int joint, bool show) => mHidden = show ? mHidden & ~(1 << joint) : mHidden | 1 << joint;

    /// <summary>How white it is from a blow that has just landed.</summary>
    public float Flash => Time.Now - mHitAt is >= 0 and < FlashSeconds
        ? HalfWhite * MathF.Pow(MathF.Min(1, FullFlashUpTo / Model!.Scale), 3) : 0;

    /// <summary>Flinches and flashes, but not anew for each blow of a crowd. The clip that plays goes on.</summary>
    public void ShowHit(float after = 0)
    {
        if (Time.Now - mHitAt > (mHitClip?.Length ?? 0)) (mHitAt, mHitClip) = (Time.Now + after, Model?.Clip("hit"));
    }

    /// <summary>Is thrown back by a mighty blow.</summary>
    public void Reel() => (mHitAt, mHitClip) = (Time.Now, Model?.Clip("reel"));

    /// <summary>Where a point that hangs on a joint is at this moment.</summary>
    public Vector3 PlaceOn(int joint, Vector3 point)
    {
        Span<Matrix4x4> joints = stackalloc Matrix4x4[Joints.Count];
        Pose(joints);
        return Vector3.Transform(point, joints[joint]);
    }

    /// <summary>World matrices of all joints at this moment.</summary>
    public void Pose(Span<Matrix4x4> joints)
    {
        Span<Vector3> pose = stackalloc Vector3[FigureClip.Tracks];
        pose.Clear();
        if (Player?.Current is FigureClip clip)
        {
            var before = Player.Before is FigureClip ? Player.BeforeShare : 0;
            clip.AddTo(pose, Player.Position - Lag, 1 - before);
            if (before > 0) ((FigureClip)Player.Before!).AddTo(pose, Player.BeforePosition - Lag, before);
        }
        var sinceHit = Time.Now - mHitAt;
        if (mHitClip != null && sinceHit >= 0 && sinceHit < mHitClip.Length) mHitClip.AddTo(pose, (float)sinceHit, 1);
        Model!.Pose(pose, Matrix4x4.CreateScale(Model.Scale * Growth) * Transform.World, joints);
        for (var i = 0; mHidden >> i > 0; i++)
            if ((mHidden >> i & 1) > 0) joints[i] = default;
    }

    protected internal override void OnEnabled() => sAll.Add(this);

    protected internal override void OnDisabled() => sAll.Remove(this);
}
