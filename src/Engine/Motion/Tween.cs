using System.Numerics;

namespace OrvEngine;

/// <summary>A value on its way. It follows game time, and ends without a word when its owner is gone.</summary>
public class Tween
{
    readonly Action<float>? mStep;
    readonly Easing mEase;
    float mTime;

    internal Tween(float seconds, Action<float>? step, Easing? ease, object? owner)
    {
        Seconds = seconds;
        mStep = step;
        mEase = ease ?? Ease.OutQuad;
        Owner = owner;
    }

    public float Seconds { get; protected set; }

    public object? Owner { get; }

    public bool Finished { get; private set; }

    public bool Paused { get; set; }

    /// <summary>Runs on real time, also in a pause.</summary>
    public bool RealTime { get; set; }

    /// <summary>Starts again at its end, there and back when asked.</summary>
    public bool Endless { get; set; }

    public bool BackAndForth { get; set; }

    /// <summary>Waits before it begins.</summary>
    public float Delay { get; set; }

    /// <summary>Called once at the end; a later one replaces it.</summary>
    public Action? Completed { get; set; }

    /// <summary>Ends it where it stands; nobody is called.</summary>
    public void Kill() => Finished = true;

    /// <summary>Jumps to the end and tells so.</summary>
    public void Complete()
    {
        if (Finished) return;
        Endless = false;
        Advance(Delay + Seconds - mTime + 1);
    }

    internal void Tick()
    {
        if (Finished || Paused) return;
        if (Owner is Component { Alive: false } or SceneObject { Alive: false }) Kill();
        else Advance(RealTime ? Time.RealDelta : Time.Delta);
    }

    /// <summary>Moves on; answers with the seconds that were left over after its end.</summary>
    internal virtual float Advance(float seconds)
    {
        mTime += seconds;
        if (mTime < Delay) return 0;
        var run = mTime - Delay;
        if (Endless)
        {
            var round = Seconds > 0 ? run / Seconds : 0;
            var share = round % 1;
            mStep?.Invoke(mEase(BackAndForth && (int)round % 2 == 1 ? 1 - share : share));
            return 0;
        }
        mStep?.Invoke(run >= Seconds ? mEase(1) : mEase(run / Seconds));
        if (run < Seconds) return 0;
        End();
        return run - Seconds;
    }

    protected void End()
    {
        if (Finished) return;
        Finished = true;
        Completed?.Invoke();
    }
}

/// <summary>Movements one after the other, each of which may have company.</summary>
public sealed class TweenSequence : Tween
{
    readonly List<List<Tween>> mSteps = [];
    int mAt;

    internal TweenSequence(object? owner) : base(0, null, null, owner) { }

    public TweenSequence Append(Tween tween)
    {
        Tweens.Release(tween);
        mSteps.Add([tween]);
        return this;
    }

    /// <summary>Runs beside the last appended one.</summary>
    public TweenSequence Join(Tween tween)
    {
        if (mSteps.Count == 0) return Append(tween);
        Tweens.Release(tween);
        mSteps[^1].Add(tween);
        return this;
    }

    public TweenSequence Pause(float seconds) => Append(new Tween(seconds, null, null, null));

    public TweenSequence Then(Action action) => Append(new Tween(0, null, null, null) { Completed = action });

    internal override float Advance(float seconds)
    {
        while (mAt < mSteps.Count)
        {
            var left = float.MaxValue;
            foreach (var tween in mSteps[mAt])
                if (!tween.Finished)
                {
                    var over = tween.Advance(seconds);
                    left = MathF.Min(left, tween.Finished ? over : -1);
                }
            if (Finished || left < 0) return 0;
            seconds = left == float.MaxValue ? seconds : left;
            mAt++;
        }
        End();
        return seconds;
    }
}

/// <summary>Starts movements and drives them.</summary>
public static class Tweens
{
    static readonly List<Tween> sAll = [];

    /// <summary>Calls the step with shares from 0 to 1 (an easing may leave that range for a moment).</summary>
    public static Tween Run(float seconds, Action<float> step, Easing? ease = null, object? owner = null) =>
        Add(new Tween(seconds, step, ease, owner));

    public static TweenSequence Sequence(object? owner = null)
    {
        var sequence = new TweenSequence(owner);
        Add(sequence);
        return sequence;
    }

    public static Tween TweenMove(this Transform node, Vector3 to, float seconds, Easing? ease = null, object? owner = null)
    {
        var from = node.Position;
        return Run(seconds, t => node.Position = Vector3.Lerp(from, to, t), ease, owner ?? node);
    }

    public static Tween TweenLocalMove(this Transform node, Vector3 to, float seconds, Easing? ease = null, object? owner = null)
    {
        var from = node.LocalPosition;
        return Run(seconds, t => node.LocalPosition = Vector3.Lerp(from, to, t), ease, owner ?? node);
    }

    public static Tween TweenScale(this Transform node, Vector3 to, float seconds, Easing? ease = null, object? owner = null)
    {
        var from = node.LocalScale;
        return Run(seconds, t => node.LocalScale = Vector3.Lerp(from, to, t), ease, owner ?? node);
    }

    public static Tween TweenFade(this Graphic graphic, float to, float seconds, Easing? ease = null, object? owner = null)
    {
        var from = graphic.Colour.A;
        return Run(seconds, t => graphic.Colour = graphic.Colour.Fade(from + (to - from) * t), ease, owner ?? graphic);
    }

    public static Tween TweenFade(this CanvasGroup group, float to, float seconds, Easing? ease = null, object? owner = null)
    {
        var from = group.Alpha;
        return Run(seconds, t => group.Alpha = from + (to - from) * t, ease, owner ?? group);
    }

    /// <summary>Ends all movements of this owner where they stand.</summary>
    public static void Kill(object owner)
    {
        for (var i = 0; i < sAll.Count; i++)
            if (sAll[i].Owner == owner) sAll[i].Kill();
    }

    internal static void Step()
    {
        var count = sAll.Count;
        for (var i = 0; i < count && i < sAll.Count; i++) sAll[i].Tick();
        sAll.RemoveAll(tween => tween.Finished);
    }

    // A sequence drives its own parts.
    internal static void Release(Tween tween) => sAll.Remove(tween);

    internal static void Clear() => sAll.Clear();

    static Tween Add(Tween tween)
    {
        sAll.Add(tween);
        return tween;
    }
}
