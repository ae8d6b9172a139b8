using System.Numerics;

namespace OrvEngine;

/// <summary>Shows a model. Its pose comes from the clip player beside it, so it needs no window.</summary>
public sealed class Figure : Component
{
    const float FlashSeconds = .08f, FlinchSeconds = .3f;
    const float HalfWhite = .28f; // in linear light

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
            mHitClip = value?.Clip("hit");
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

    /// <summary>Stars that it has earned, and wears.</summary>
    public int Rank
    {
        set => Worn = Figures.WornFrom(value);
    }

    /// <summary>Things over its own that move with its joints.</summary>
    public IReadOnlyList<FigureModel> Worn { get; private set; } = [];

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
    public float Flash => Time.Now - mHitAt < FlashSeconds ? HalfWhite : 0;

    /// <summary>Flinches and flashes, but not anew for each blow of a crowd. The clip that plays goes on.</summary>
    public void ShowHit()
    {
        if (Time.Now - mHitAt > FlinchSeconds) mHitAt = Time.Now;
    }

    /// <summary>World matrices of all joints at this moment.</summary>
    public void Pose(Span<Matrix4x4> joints)
    {
        Span<Vector3> pose = stackalloc Vector3[FigureClip.Tracks];
        pose.Clear();
        if (Player?.Current is FigureClip clip)
        {
            var before = Player.Before is FigureClip ? Player.BeforeShare : 0;
            clip.AddTo(pose, Player.Position, 1 - before);
            if (before > 0) ((FigureClip)Player.Before!).AddTo(pose, Player.BeforePosition, before);
        }
        var sinceHit = Time.Now - mHitAt;
        if (mHitClip != null && sinceHit < mHitClip.Length) mHitClip.AddTo(pose, (float)sinceHit, 1);
        Model!.Pose(pose, Matrix4x4.CreateScale(Model.Scale) * Transform.World, joints);
        for (var i = 0; mHidden >> i > 0; i++)
            if ((mHidden >> i & 1) > 0) joints[i] = default;
    }

    protected internal override void OnEnabled() => sAll.Add(this);

    protected internal override void OnDisabled() => sAll.Remove(this);
}
