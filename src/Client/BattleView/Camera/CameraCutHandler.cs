using System.Numerics;
using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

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
        new(5, CameraCut.Over(-10.2f, 59, 48), CameraCut.Over(-20.25f, 49.5f, 57), CameraCut.Over(-19.8f, 55, 57), FightCut),
        new(6, CameraCut.Over(-10.8f, 70, 48), CameraCut.Over(-22.5f, 65.5f, 57), CameraCut.Over(-20.3f, 58.5f, 57), FightCut),
    ];

    Camera mCamera = null!;
    CameraCut mCurrentCut = FightCut, mTargetCut = FightCut, mLineUpCut = FightCut, mSelecedFightCut = FightCut;
    float mSlider, mDeltaTime;
    bool mStartAnim;

    // Where the next enemies come from.
    CameraCut NextWaveCut => mTargetCut with
    {
        position = mTargetCut.position + new Vector3(0, 0, ConfigParam.Instance.dailyMoney.cameraCutZOffset),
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
        EventManager.GetEvent<GameEvents.CameraCutResetFightStart>().Subscribe(_ => LookForNextWave()).AddTo(this);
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
    void GoTo(CameraCut cut, float seconds = ChangeToLineUpDuration, Action? arrived = null)
    {
        if (!Running) return;
        var (position, rotation, lens) = (Transform.LocalPosition, Transform.LocalRotation, mCamera.FieldOfView);
        mSlider = 0;
        Tweens.Kill(this);
        Tweens.Run(seconds, t =>
        {
            Transform.LocalPosition = Arc(position, cut.position, t);
            Transform.LocalRotation = Quaternion.Slerp(rotation, cut.Quat, t);
            mCamera.FieldOfView = float.Lerp(lens, cut.fov, t);
        }, Ease.InOutCubic, this).Completed = arrived;
    }

    // Meanwhile the player cannot pull the other way.
    void LookForNextWave()
    {
        InputManager.Instance.Clear();
        GoTo(NextWaveCut, ConfigParam.Instance.dailyMoney.cameraCutDuration,
            () => InputManager.Instance.RegisterGesture(GetComponent<BattleCamera>()!));
    }

    void FightStart()
    {
        if (!Running) return;
        Tweens.Kill(this);
        InputManager.Instance.Clear();
        var angles = Vector3.Lerp(mCurrentCut.euler, mTargetCut.euler, mSlider);
        mCurrentCut = new(Transform.LocalPosition, angles, mCamera.FieldOfView);
        var world = Battle.Instance.World;
        mTargetCut = mSelecedFightCut.Framing([.. world.BlueSides.Concat(world.RedSides).Select(member => member.Body.Position)]);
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
