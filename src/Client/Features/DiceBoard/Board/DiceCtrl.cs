using System.Numerics;
using OrvEngine;
using static OrvGame.DiceAnimParamConfig;

namespace OrvGame;

/// <summary>The die. It turns whole rounds in the air, so it lands as it was laid: with the thrown face up.</summary>
public sealed class DiceCtrl : Component
{
    const float VanishSeconds = .45f;

    // Degrees about x and z that bring 1, 2 .. 6 to the top.
    static readonly (float X, float Z)[] sFaces = [(0, 0), (0, -90), (-90, 0), (90, 0), (0, 90), (180, 0)];

    public SceneObject diceModel;

    static Random Chance => GameHost.Current.Random;

    /// <summary>Flies from one place to somewhere near another.</summary>
    public void StartDrop(int pointNum, Vector3 from, Vector3 to, DiceAnimParamConfig param, Action landed)
    {
        BoardSounds.Roll.Play();
        Tweens.Kill(Transform);
        SetPoint(pointNum);
        diceModel.Active = true;
        (Transform.Position, Transform.LocalScale) = (from, Vector3.One);
        Transform.LocalRotation = Rotations.Yaw(Chance.Next(360));

        var (sin, cos) = MathF.SinCos(Chance.NextSingle() * MathF.Tau);
        var spot = to + new Vector3(cos, 0, sin) * MathF.Sqrt(Chance.NextSingle()) * param.endRandomRadius;
        var sideways = Ease.Between(EaseOf(param.moveXLeast), EaseOf(param.moveXMost), Chance.NextSingle());
        Transform.TweenMove(spot, param.duration, sideways, EaseOf(param.moveY), EaseOf(param.moveZ));
        Transform.TweenTurn(new(360, 360, 0), param.duration, EaseOf(param.rotate)).Completed = landed;
    }

    public void SetPoint(int point)
    {
        if (point < 1 || point > sFaces.Length) return;
        var (x, z) = sFaces[point - 1];
        diceModel.Transform.LocalRotation =
            Rotations.FromDegrees(new(x, 0, z));
    }

    public void HideDice() => Transform.TweenScale(0, VanishSeconds, Ease.InCubic).Completed = () => diceModel.Active = false;

    protected override void OnDisabled()
    {
        Tweens.Kill(Transform);
        diceModel.Active = false;
    }
}
