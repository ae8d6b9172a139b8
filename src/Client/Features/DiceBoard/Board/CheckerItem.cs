/*
 * Moves the player's figure over the board with tweens owned by this component, so a new movement
 * can first stop the running one. InitChecker sets position, turn and scale at once. Hops and the
 * two halves of a transfer start from there, and Rest turns the figure back once the move has
 * ended.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The player's piece: a man of the militia, who hops from square to square.</summary>
public sealed class CheckerItem : Component
{
    public const float VanishSeconds = .3f;
    const float Fade = .08f, TurnSeconds = .15f, Stretch = .14f, CheerSeconds = 1;

    static readonly Quaternion sFacingPlayer = Quaternion.CreateFromYawPitchRoll(MathF.PI, 0, 0);

    public Figure figure;

    public void InitChecker(CheckerboardItem square)
    {
        Tweens.Kill(this);
        (Transform.Position, Transform.LocalRotation, Transform.LocalScale) = (square.Top, sFacingPlayer, Vector3.One);
        figure.Player!.Play("idle");
    }

    /// <summary>He is longest at the top of his arc.</summary>
    public void PlayJumpAnimation(Vector3 to, DiceAnimParamConfig param, Action landed)
    {
        Tweens.Kill(this);
        var from = Transform.Position;
        // This comes after the kill above, which would otherwise stop the new turn too. A target
        // straight along +Z gives a yaw of 0, one along +X a quarter turn.
        TurnTo(Quaternion.CreateFromYawPitchRoll(MathF.Atan2(to.X - from.X, to.Z - from.Z), 0, 0));
        // Clip length over jump time is the speed, so one hop fills the jump: a clip of 1 s in a
        // jump of .5 s plays at 2.
        figure.Player!.Play("hop", figure.Player.LengthOf("hop") / param.jumpDuration, Fade);
        Tweens.Run(param.jumpDuration, share =>
        {
            // A parabola: 0 at both ends, .75 at a quarter of the time, 1 halfway. At the top the
            // figure is 1.14 high and .93 wide.
            var arc = 4 * share * (1 - share);
            Transform.Position = Vector3.Lerp(from, to, share) + Vector3.UnitY * (arc * param.jumpHeight);
            Transform.LocalScale = Vector3.One + new Vector3(-.5f, 1, -.5f) * (arc * Stretch);
        }, Ease.Linear, this).Completed = landed;
    }

    /// <summary>He vanishes; only the player's picture above him is seen to travel.</summary>
    public void PlayStartTransformAnimation(Vector3 to, float seconds)
    {
        Tweens.Kill(this);
        Transform.TweenMove(to, seconds, Ease.InOutCubic, this);
        Transform.TweenTurn(new(0, 360, 0), VanishSeconds, Ease.InQuad, this);
        Transform.TweenScale(0, VanishSeconds, Ease.InQuad, this);
    }

    public void PlayEndTransformAnimation(CheckerboardItem square)
    {
        InitChecker(square);
        // InitChecker has just set the full scale, so the zero must follow it for the figure to
        // grow from nothing.
        Transform.LocalScale = Vector3.Zero;
        Transform.TweenScale(1, VanishSeconds, Ease.OutBack, this);
    }

    /// <summary>The move is over: he turns to the player.</summary>
    public void Rest(bool cheers)
    {
        TurnTo(sFacingPlayer);
        figure.Player!.Play(cheers ? "victory" : "idle", fade: Fade);
        // The component owns this wait, so a hop that starts during the cheer cancels the return
        // to idle.
        if (cheers) Tweens.Sequence(this).Pause(CheerSeconds).Then(() => figure.Player.Play("idle", fade: TurnSeconds));
    }

    protected override void OnDisabled() => Tweens.Kill(this);

    void TurnTo(Quaternion way)
    {
        var before = Transform.LocalRotation;
        Tweens.Run(TurnSeconds, share => Transform.LocalRotation = Quaternion.Slerp(before, way, share), owner: this);
    }
}
