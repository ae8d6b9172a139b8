using System.Numerics;
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>What the battle camera shows, or is on its way to.</summary>
public enum CameraCutEnum { None, Start, LineUp, FightStart, Wave }

/// <summary>Moves the battle camera: it shows both armies, lets the player slide to his own, and flies to the fight.</summary>
public sealed class CameraCutHandler : Component, IBaseGesture
{
    const float ChangeToFightCutDuration = 1.2f, ChangeToLineUpDuration = 0.5f, SlideWidth = 0.75f;

    // Seconds for which the fight cut waits for an enemy hero to walk in.
    const float LongestWait = 4;

    const float SecondsToLineUp = 1.5f;

    Camera mCamera = null!;
    BattleCamera mBattleCamera = null!;
    CameraCut mSelectedPreviewCut1 = null!, mSelectedPreviewCut2 = null!, mSelecedFightCut = null!;
    CameraCutEnum state;
    float mSlider;

    // What the preview cuts were chosen for.
    (int Enemies, bool? HasPlatforms, Vector2 Window) mFramed;

    static CameraCutView View => CameraCutView.For(Battle.Instance.FormationCellUnlock.cameraRowEnd);

    static (int, bool?, Vector2) ToFrame =>
        (Battle.Instance.World.RedSides.Count, Battle.Instance.BattleView?.HasHeroPlatforms, Screen.Size);

    public bool Move(Vector2 screenOffset)
    {
        if (state != CameraCutEnum.Start) return true;
        Tweens.Kill(this);
        mSlider = Math.Clamp(mSlider + screenOffset.X / (Screen.Size.X * SlideWidth), 0, 1);
        Place(mSelectedPreviewCut1, mSelectedPreviewCut2, mSlider);
        return true;
    }

    public void OnHit(Vector2 screenPos) => BattleCamera.HitField(screenPos);

    public void Scale(float offset) { }

    public void MoveEnd() { }

    public bool IsSupportUI() => false;

    /// <summary>Leaves the camera to somebody else. A fight may be over before the cut to it is.</summary>
    public void Release()
    {
        Tweens.Kill(this);
        mBattleCamera.StopShake();
        InputManager.Instance.Clear();
    }

    protected override void OnCreated()
    {
        mCamera = GetComponent<Camera>()!;
        mBattleCamera = Object.GetOrAddComponent<BattleCamera>();
        On<GameEvents.BattleStartForFormation>(FightStart);
        On<GameEvents.FormationLineUp>(LineUp);
        On<GameEvents.CameraViewReset>(ShowPreview);
        On<GameEvents.CameraCutResetFightStart>(ReLineUp);
    }

    protected override void OnEnabled()
    {
        ShowPreview();
        InputManager.Instance.RegisterGesture(this);
    }

    protected override void OnDisabled()
    {
        if (!InputManager.IsNull()) InputManager.Instance.UnRegisterGesture(this);
    }

    // Platforms and enemies arrive some frames after the scene, and the player may resize his window.
    protected override void OnUpdate()
    {
        if (state is CameraCutEnum.Start or CameraCutEnum.LineUp && mFramed != ToFrame) SetCameraCutParam();
    }

    void On<TEvent>(Action cut) where TEvent : struct =>
        EventManager.GetEvent<TEvent>().Where(_ => Running).Subscribe(_ => cut()).AddTo(this);

    void ShowPreview()
    {
        (state, mSlider) = (CameraCutEnum.Start, 0);
        SetCameraCutParam();
    }

    void SetCameraCutParam()
    {
        mFramed = ToFrame;
        mSelectedPreviewCut1 = View.PreviewCut(Battle.Instance);
        mSelectedPreviewCut2 = View.OwnSideCut(Battle.Instance);
        Tweens.Kill(this);
        if (state == CameraCutEnum.LineUp) LineUp();
        else Place(mSelectedPreviewCut1, mSelectedPreviewCut2, mSlider);
    }

    void LineUp() => GoTo(CameraCutEnum.LineUp, CameraCutView.LineUpCut(Battle.Instance), ChangeToLineUpDuration).Completed =
        () => EventManager.Publish(new GameEvents.FormationLineUpViewFadeInCompleted());

    void FightStart()
    {
        InputManager.Instance.Clear();
        mSelecedFightCut = View.FightCut(Battle.Instance);
        GoTo(CameraCutEnum.FightStart, mSelecedFightCut, ChangeToFightCutDuration).Completed = WaitForHeroes;
    }

    // The road's enemy heroes begin far out at the side. The picture closes in with them; meanwhile only taps count.
    void WaitForHeroes()
    {
        InputManager.Instance.RegisterGesture(this);
        Tweens.Run(LongestWait, _ =>
        {
            Transform.LocalPosition = mSelecedFightCut.position;
            if (MakeRoomFor(Battle.Instance.RedHeroes)) return;
            Tweens.Kill(this);
            mBattleCamera.Init();
        }, owner: this).Completed = mBattleCamera.Init;
    }

    // As much of it as is asked for. False when they were all in the picture already.
    bool MakeRoomFor(IEnumerable<Member> heroes, float share = 1)
    {
        var before = Transform.Position;
        foreach (var hero in heroes)
            Transform.Position += CameraFrame.StepToShow(hero.Body.Position, Transform.Position, Transform.Rotation) * share;
        return Vector3.Distance(Transform.Position, before) > 1e-3f;
    }

    // Shows the new line-up and where the next enemies come from; meanwhile the player cannot pull the camera away.
    void ReLineUp()
    {
        InputManager.Instance.Clear();
        var wave = ConfigParam.Instance.dailyMoney;
        var cut = mSelecedFightCut with { position = mSelecedFightCut.position + Vector3.UnitZ * wave.cameraCutZOffset };
        // The heroes come back to the flanks a little later than the picture.
        GoTo(CameraCutEnum.Wave, cut, wave.cameraCutDuration).Completed = () =>
            Tweens.Run(SecondsToLineUp, _ => MakeRoomFor(Battle.Instance.BlueHeroes), owner: this).Completed =
                () => InputManager.Instance.RegisterGesture(mBattleCamera);
    }

    Tween GoTo(CameraCutEnum next, CameraCut target, float seconds)
    {
        Tweens.Kill(this);
        mBattleCamera.StopShake();
        (state, mSlider) = (next, 0);
        var pitch = MathF.Asin(-Transform.Forward.Y) * 180 / MathF.PI;
        var current = new CameraCut(Transform.LocalPosition, new(pitch, 0, 0), mCamera.FieldOfView);
        return Tweens.Run(seconds, share => Place(current, target, share), Ease.InOutCubic, this);
    }

    void Place(CameraCut from, CameraCut to, float share)
    {
        Transform.LocalPosition = Arc(from.position, to.position, share);
        Transform.LocalRotation = Quaternion.Slerp(from.Quat, to.Quat, share);
        mCamera.FieldOfView = float.Lerp(from.fov, to.fov, share);
        if (state == CameraCutEnum.FightStart) MakeRoomFor(Battle.Instance.RedHeroes, share);
    }

    // Swings around the field's origin instead of cutting through the air above it.
    static Vector3 Arc(Vector3 from, Vector3 to, float share)
    {
        var (near, far) = (from.Length(), to.Length());
        var angle = MathF.Acos(Math.Clamp(Vector3.Dot(from, to) / (near * far), -1, 1));
        if (angle < 1e-3f) return Vector3.Lerp(from, to, share);
        var way = (from / near * MathF.Sin((1 - share) * angle) + to / far * MathF.Sin(share * angle)) / MathF.Sin(angle);
        return way * float.Lerp(near, far, share);
    }
}
