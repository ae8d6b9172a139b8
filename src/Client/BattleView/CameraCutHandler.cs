using System.Numerics;
using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>A pose of the battle camera.</summary>
public sealed record CameraCut(Vector3 position, Vector3 euler, float fov)
{
    const float FieldMiddle = 4, Lens = 36;

    // From the nearest place three men, one above the other, fill a fifth of the picture.
    const float Nearest = 26, Farthest = 57;

    // What is seen between the bars and buttons of a fight, for each metre of distance: its width, its depth, and how far its
    // middle lies behind that of the picture.
    const float Margin = 1.5f, WidthSeen = 0.3f, DepthSeen = 0.52f, Behind = 0.04f;

    public Quaternion Quat
    {
        get
        {
            var turn = euler * MathF.PI / 180;
            return Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z);
        }
    }

    /// <summary>Looks down by `pitch` degrees at the middle of the field's width.</summary>
    public static CameraCut Over(float z, float distance, float pitch)
    {
        var (sin, cos) = MathF.SinCos(pitch * MathF.PI / 180);
        return new(new(FieldMiddle, sin * distance, z - cos * distance), new(pitch, 0, 0), Lens);
    }

    /// <summary>Moves until both armies are seen with a margin, but neither too near nor too far.</summary>
    public CameraCut Framing(IEnumerable<Vector3> soldiers)
    {
        var (low, high) = (new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity));
        foreach (var soldier in soldiers) (low, high) = (Vector3.Min(low, soldier), Vector3.Max(high, soldier));
        if (low.X > high.X) return this;
        var (width, depth) = (high.X - low.X + 2 * Margin, high.Z - low.Z + 2 * Margin);
        var distance = Math.Clamp(MathF.Max(width / WidthSeen, depth / DepthSeen), Nearest, Farthest);
        var middle = (low + high) / 2;
        var cut = Over(middle.Z - Behind * distance, distance, euler.X);
        // Who is too many for the picture stays in the middle of the field.
        return distance >= Farthest ? cut : cut with { position = cut.position with { X = middle.X } };
    }
}

/// <summary>
/// Poses for a formation of so many rows: while the player prepares, over his own side, over his cells alone when cards lie
/// below them, and over the fight.
/// </summary>
public sealed record CameraCutView(
    int rows, CameraCut selectedPreviewCut1, CameraCut selectedPreviewCut2, CameraCut lineUpCut, CameraCut selecedFightCut);

/// <summary>Moves the battle camera: it shows both armies, lets the player slide to his own, and flies to the fight.</summary>
public sealed class CameraCutHandler : Component, IBaseGesture
{
    const float ChangeToFightCutDuration = 1.2f, ChangeToLineUpDuration = 0.5f, SlideWidth = 0.75f;

    static readonly CameraCut FightCut = CameraCut.Over(-1.4f, 52.5f, 46.5f);

    // The last one also serves every formation that has no pose of its own.
    static readonly CameraCutView[] cameraCutViews =
    [
        new(3, CameraCut.Over(-6, 46.5f, 48), CameraCut.Over(-14, 44, 57), CameraCut.Over(-14.8f, 42, 57), FightCut),
        new(4, CameraCut.Over(-7.5f, 54, 48), CameraCut.Over(-17, 50.5f, 57), CameraCut.Over(-17.4f, 49, 57), FightCut),
        new(5, CameraCut.Over(-11.3f, 51.5f, 48), CameraCut.Over(-20.25f, 49.5f, 57), CameraCut.Over(-19.8f, 55, 57), FightCut),
        new(6, CameraCut.Over(-10.8f, 70, 48), CameraCut.Over(-22.5f, 65.5f, 57), CameraCut.Over(-20.3f, 58.5f, 57), FightCut),
    ];

    Camera mCamera = null!;
    CameraCut mCurrentCut = FightCut, mTargetCut = FightCut, mLineUpCut = FightCut, mSelecedFightCut = FightCut;
    float mSlider, mDeltaTime;
    bool mStartAnim;

    // Where the next enemies come from.
    CameraCut NextWaveCut => mSelecedFightCut with
    {
        position = mSelecedFightCut.position + new Vector3(0, 0, ConfigParam.Instance.dailyMoney.cameraCutZOffset),
    };

    public bool Move(Vector2 screenOffset)
    {
        mSlider = Math.Clamp(mSlider + screenOffset.X / (Screen.Size.X * SlideWidth), 0, 1);
        Place(mSlider);
        return true;
    }

    public void OnHit(Vector2 screenPos) => BattleCamera.HitField(screenPos);

    public void Scale(float offset) { }

    public void MoveEnd() { }

    public bool IsSupportUI() => false;

    protected override void OnCreated()
    {
        mCamera = GetComponent<Camera>()!;
        Object.GetOrAddComponent<BattleCamera>();
        EventManager.GetEvent<GameEvents.BattleStartForFormation>().Subscribe(_ => FightStart()).AddTo(this);
        EventManager.GetEvent<GameEvents.FormationLineUp>().Subscribe(_ => GoTo(mLineUpCut)).AddTo(this);
        EventManager.GetEvent<GameEvents.CameraViewReset>().Subscribe(_ => GoTo(mCurrentCut)).AddTo(this);
        EventManager.GetEvent<GameEvents.CameraCutResetFightStart>().Subscribe(_ => GoTo(NextWaveCut)).AddTo(this);
    }

    protected override void OnEnabled()
    {
        (mSlider, mDeltaTime, mStartAnim) = (0, 0, false);
        var rows = Battle.Instance.FormationCellUnlock.cameraRowEnd;
        var view = Array.Find(cameraCutViews, view => view.rows == rows) ?? cameraCutViews[^1];
        (mCurrentCut, mTargetCut) = (view.selectedPreviewCut1, view.selectedPreviewCut2);
        (mLineUpCut, mSelecedFightCut) = (view.lineUpCut, view.selecedFightCut);
        mCamera.FieldOfView = mCurrentCut.fov;
        Place(0);
        InputManager.Instance.RegisterGesture(this);
    }

    protected override void OnDisabled()
    {
        if (!InputManager.IsNull()) InputManager.Instance.UnRegisterGesture(this);
    }

    protected override void OnUpdate()
    {
        if (!mStartAnim) return;
        mDeltaTime += Time.Delta;
        var share = Math.Clamp(mDeltaTime / ChangeToFightCutDuration, 0, 1);
        Place(Ease.InOutCubic(share));
        if (share < 1) return;
        mStartAnim = false;
        GetComponent<BattleCamera>()!.Init();
    }

    // To the player's cells, or back to both armies.
    void GoTo(CameraCut cut)
    {
        if (!Running) return;
        var (position, rotation) = (Transform.LocalPosition, Transform.LocalRotation);
        mSlider = 0;
        Tweens.Kill(this);
        Tweens.Run(ChangeToLineUpDuration, t =>
        {
            Transform.LocalPosition = Arc(position, cut.position, t);
            Transform.LocalRotation = Quaternion.Slerp(rotation, cut.Quat, t);
        }, Ease.InOutCubic, this);
    }

    void FightStart()
    {
        if (!Running) return;
        Tweens.Kill(this);
        InputManager.Instance.UnRegisterGesture(this);
        var angles = Vector3.Lerp(mCurrentCut.euler, mTargetCut.euler, mSlider);
        mCurrentCut = new(Transform.LocalPosition, angles, mCamera.FieldOfView);
        var world = Battle.Instance.World;
        mTargetCut = mSelecedFightCut.Framing(world.BlueSides.Concat(world.RedSides).Select(member => member.Body.Position));
        (mSlider, mDeltaTime, mStartAnim) = (0, 0, true);
    }

    void Place(float share)
    {
        Transform.LocalPosition = Arc(mCurrentCut.position, mTargetCut.position, share);
        Transform.LocalRotation = Quaternion.Slerp(mCurrentCut.Quat, mTargetCut.Quat, share);
    }

    // Swings around the field's origin instead of cutting through the air above it.
    static Vector3 Arc(Vector3 from, Vector3 to, float share)
    {
        var (near, far) = (from.Length(), to.Length());
        var angle = MathF.Acos(Math.Clamp(Vector3.Dot(from, to) / (near * far), -1, 1));
        if (angle < 1e-4f) return Vector3.Lerp(from, to, share);
        var way = (from / near * MathF.Sin((1 - share) * angle) + to / far * MathF.Sin(share * angle)) / MathF.Sin(angle);
        return way * float.Lerp(near, far, share);
    }
}
