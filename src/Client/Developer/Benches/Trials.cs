using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Lets all figures of a scene attack, or stand once and then attack.</summary>
public sealed class GPUSkinningTest : Component
{
    const float FadeSeconds = .15f;
    const string Attack = "attack", Idle = "idle";

    public ScenePicture soldiers;
    public Button attack, idle;

    List<ClipPlayer> Helpers =>
        [.. (soldiers.World?.GetAllInChildren<Figure>() ?? []).Select(figure => figure.Player).OfType<ClipPlayer>()];

    protected override void OnCreated()
    {
        attack.OnClickWithSound(() => Play(Attack, then: Idle));
        idle.OnClickWithSound(() => Play(Idle, then: Attack));
    }

    void Play(string clip, string then)
    {
        Tweens.Kill(this);
        foreach (var helper in Helpers)
            if (helper.Play(clip, fade: FadeSeconds))
                Tweens.Sequence(this).Pause(helper.LengthOf(clip)).Then(() => helper.Play(then, fade: FadeSeconds));
    }
}

/// <summary>Moves a thing to a target, each time with another easing between two curves.</summary>
public sealed class MinMaxCureTest : Component
{
    readonly MinMaxCurve curve = new(new Curve((0, 0), (.7f, .2f), (1, 1)), new Curve((0, 0), (.3f, .9f), (1, 1)));

    public Transform runner, targetPoint;

    Vector3 mStart;

    public float duration { get; set; } = 1;

    public void RunMove()
    {
        curve.RandomLerpFactor();
        Tweens.Kill(this);
        runner.LocalPosition = mStart;
        runner.TweenMove(targetPoint.Position, duration, curve.Evaluate, owner: this);
    }

    protected override void OnCreated() => mStart = runner.LocalPosition;
}

/// <summary>Grows three large numbers in every frame, for as long as they can be written.</summary>
public sealed class NumberTest : Component
{
    readonly MoneyNumber numberA = new(10, "K"), numberB = new(5, "M");
    readonly BigInteger mul = 21212 * BigInteger.Pow(10, 68);
    BigInteger big1 = 23112 * BigInteger.Pow(10, 70), big2 = 89999 * BigInteger.Pow(10, 61);
    BigInteger big3 = NumberUtils.ParseTo(2.22f, "AA");

    public string Values =>
        string.Join(", ", [$"{numberA}", $"{numberB}", .. new[] { big1, big2, big3 }.Select(NumberUtils.ToIdleString)]);

    protected override void OnUpdate()
    {
        big1 += mul;
        big2 += mul;
        if (big3 * 2 is var doubled && doubled < NumberUtils.Limit) big3 = doubled;
    }
}

/// <summary>Does nothing: it marks an object of the bench.</summary>
public sealed class TestCompression : Component;
