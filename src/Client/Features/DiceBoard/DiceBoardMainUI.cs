using OrvEngine;

namespace OrvGame;

/// <summary>The pictures of board and die, and the controls around them. The board's world shows only while this does.</summary>
public sealed class DiceBoardMainUI : UIBase
{
    const float FlashSeconds = 1, ReadyAfterSeconds = .4f, ConfettiSeconds = 2;

    public Button btnClose, btnTips, btnStoneShop, btnThrowDice, btnRank, btnTask, btnPassReward;
    public SceneObject objPassReward, objPassProgress, objDiceFree, objDiceAdd, objDiceCount, passRewardEffect, throwDiceEffect;
    public Text txtDiceCount, txtNextCircle, txtCircleProgress;
    public Countdown txtIdleTime;
    public Slider circleSlider;
    public RawImage checkerboardRawImg, diceRawImg;
    public BoardLabels labels;

    CheckerboardMain? mWorld;

    public override void SetData(object? data)
    {
        base.SetData(data);
        if ((mWorld = data as CheckerboardMain) == null) return;
        mWorld.Labels = labels;
        mWorld.SetCameraSize();
    }

    public override void Close() => (mWorld, checkerboardRawImg.Texture, diceRawImg.Texture) = (null, null, null);

    /// <summary>Free throws come first, then dice of the bag, then the offer of more.</summary>
    public void ShowDice(bool isFree, long inBag, bool canBuy)
    {
        objDiceFree.Active = isFree;
        objDiceCount.Active = !isFree && inBag > 0;
        objDiceAdd.Active = !isFree && inBag == 0 && canBuy;
        txtDiceCount.Value = $"{inBag}";
    }

    public void ShowLap(int lap, int squaresDone) =>
        (txtNextCircle.Value, txtCircleProgress.Value) = ($"{lap}", $"{squaresDone}/{DiceBoardRules.SquareCount}");

    public void ShowRewardReady(bool isReady) => (objPassReward.Active, objPassProgress.Active) = (isReady, !isReady);

    public void CelebrateLap()
    {
        BoardSounds.Lap.Play();
        btnPassReward.Transform.Parent!.Jump();
        Tweens.Sequence(this).Pause(ReadyAfterSeconds).Then(() =>
        {
            ShowRewardReady(true);
            Flash(passRewardEffect, ConfettiSeconds);
        });
    }

    public void FlashThrow() => Flash(throwDiceEffect, FlashSeconds);

    protected override void OnDisabled()
    {
        Tweens.Kill(this);
        Tweens.Kill(circleSlider);
        if (mWorld is { Alive: true }) mWorld.HideCheckerboard();
    }

    // The die has a picture of its own, to fly over the labels; it costs nothing while there is no die.
    protected override void OnLateUpdate()
    {
        if (mWorld == null) return;
        mWorld.SetCameraSize();
        // They fill the window, also where it is wider than the canvas.
        checkerboardRawImg.Rect.Size = diceRawImg.Rect.Size = labels.Object.Rect.Size = Screen.Size / Screen.Scale;
        (checkerboardRawImg.Texture, diceRawImg.Texture) = (mWorld.checkerCamera.Target, mWorld.diceCamera.Target);
        diceRawImg.Object.Active = mWorld.diceCamera.Draws = mWorld.diceCtrl.diceModel.Active;
    }

    static void Flash(SceneObject effect, float seconds)
    {
        Tweens.Kill(effect);
        effect.Active = false;
        effect.Active = true;
        Tweens.Sequence(effect).Pause(seconds).Then(() => effect.Active = false);
    }
}
