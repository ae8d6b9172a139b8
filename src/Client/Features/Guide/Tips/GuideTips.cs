using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>A hand that follows its target, and a text: in a bubble beside it, or said by Ysolde at the lower left.</summary>
public abstract class GuideTips : Component
{
    const int Ysolde = 2110101;
    const string EntryClip = "entry_1", IdleClip = "idle_1";
    const float OpeningSeconds = .5f;

    // Canvas units that a text keeps from the window's edge, and that Ysolde keeps from what the hand points at.
    const float EdgeGap = 20, HandRoom = 260;

    public SceneObject content;

    /// <summary>Stands on the target; hand and bubble are placed from here.</summary>
    public RectTransform spot;

    public RectTransform tipsHand, tipsBubble;
    public Text tipsText;

    /// <summary>Ysolde with her text.</summary>
    public RectTransform speaker;

    public RawImage speakerPicture;
    public RectTransform speakerBox;
    public Text speakerText;

    /// <summary>Says that a tap anywhere goes on.</summary>
    public SceneObject goOn;

    RectTransform? mTarget;
    Func<Vector3>? mPlace;
    Vector2 mTextPos;
    float mSpeakerHome, mBoxWidth;

    /// <param name="anchorPos">The bubble's distance from the target, or with y how far Ysolde is lifted.</param>
    public void UpdateTips(string tips, TipsDirection direction, TipsType tipsType, Vector3 anchorPos, Vector3 handPos)
    {
        SetHand(direction, handPos);
        SetTextPos(new(anchorPos.X, anchorPos.Y));
        tipsText.Value = speakerText.Value = tips;
        speaker.Object.Active = tips != "" && tipsType == TipsType.Man;
        tipsBubble.Object.Active = tips != "" && tipsType is not (TipsType.Man or TipsType.None);
        if (speaker.Object.Active) BringSpeakerIn();
    }

    public void SetTextPos(Vector2 textPos) => mTextPos = textPos;

    /// <summary>Shows for as long as the player can get at the target: on its middle, or at a place that may move.</summary>
    public void PointAt(RectTransform target, Func<Vector3>? place = null)
    {
        (mTarget, mPlace) = (target, place);
        Follow();
    }

    protected abstract void SetHand(TipsDirection direction, Vector3 handPos);

    protected virtual void KeepHandInSight(float pointedX) { }

    protected void TurnHand(float degrees) =>
        tipsHand.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(degrees));

    // A step may have stopped the game's clock, so all that moves here goes by real time.
    protected override void OnCreated()
    {
        (mSpeakerHome, mBoxWidth) = (speaker.AnchoredPosition.Y, speakerBox.Width);
        var acting = speaker.GetComponent<ClipPlayer>()!;
        acting.RealTime = true;
        acting.Finished += _ => acting.Play(IdleClip);
    }

    protected override void OnLateUpdate() => Follow();

    protected override void OnDestroyed() => Tweens.Kill(this);

    void BringSpeakerIn()
    {
        speakerPicture.Texture = UnitFigures.Portrait(Ysolde, PortraitCut.Tall);
        speaker.GetComponent<ClipPlayer>()!.Play(EntryClip);
        Tweens.Kill(this);
        speakerBox.Width = 0;
        Tweens.Run(OpeningSeconds, share => speakerBox.Width = share * mBoxWidth, Ease.InOutCirc, this).RealTime = true;
    }

    void Follow()
    {
        if (mTarget == null) return;
        content.Active = mTarget.IsInReach();
        if (!content.Active) return;
        spot.Position = mPlace?.Invoke() ?? mTarget.Middle;
        var pointed = new Vector2(spot.LocalPosition.X, spot.LocalPosition.Y);
        var room = (Object.Rect.Size - tipsBubble.Size) / 2 - new Vector2(EdgeGap);
        tipsBubble.LocalPosition = new(Vector2.Clamp(pointed + mTextPos, -room, room) - pointed, 0);
        PlaceSpeaker(pointed.Y);
        KeepHandInSight(pointed.X);
        goOn.Active = UIManager.Instance.guideMask.guideTriggerBtn.Object.Active;
    }

    // She steps up where she would hide what she speaks of.
    void PlaceSpeaker(float pointedY)
    {
        speaker.AnchoredPosition = speaker.AnchoredPosition with { Y = mSpeakerHome + MathF.Max(0, mTextPos.Y) };
        var clearance = speaker.Height / 2 + HandRoom;
        if (MathF.Abs(speaker.LocalPosition.Y - pointedY) < clearance)
            speaker.LocalPosition = speaker.LocalPosition with { Y = pointedY + clearance };
    }
}
