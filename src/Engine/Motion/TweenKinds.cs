using System.Numerics;

namespace OrvEngine;

/// <summary>The movements that things know. Each belongs to what it moves, unless it is given another owner.</summary>
public static class TweenKinds
{
    public static Tween TweenMove(this Transform node, Vector3 to, float seconds, Easing? ease = null, object? owner = null) =>
        Run(seconds, () => node.Position, (from, t) => node.Position = Vector3.Lerp(from, to, t), ease, owner ?? node);

    /// <summary>Goes its own way on each axis, so that a straight flight becomes an arc.</summary>
    public static Tween TweenMove(this Transform node, Vector3 to, float seconds, Easing x, Easing y, Easing z) =>
        Run(seconds, () => node.Position, (from, t) => node.Position = from + (to - from) * new Vector3(x(t), y(t), z(t)),
            Ease.Linear, node);

    public static Tween TweenLocalMove(this Transform node, Vector3 to, float seconds,
        Easing? ease = null, object? owner = null) =>
        Run(seconds, () => node.LocalPosition, (from, t) => node.LocalPosition = Vector3.Lerp(from, to, t), ease, owner ?? node);

    public static Tween TweenAnchored(this RectTransform rect, Vector2 to, float seconds,
        Easing? ease = null, object? owner = null) =>
        Run(seconds, () => rect.AnchoredPosition, (from, t) => rect.AnchoredPosition = Vector2.Lerp(from, to, t),
            ease, owner ?? rect);

    public static Tween TweenSize(this RectTransform rect, Vector2 to, float seconds,
        Easing? ease = null, object? owner = null) =>
        Run(seconds, () => rect.Size, (from, t) => rect.Size = Vector2.Lerp(from, to, t), ease, owner ?? rect);

    public static Tween TweenScale(this Transform node, Vector3 to, float seconds, Easing? ease = null, object? owner = null) =>
        Run(seconds, () => node.LocalScale, (from, t) => node.LocalScale = Vector3.Lerp(from, to, t), ease, owner ?? node);

    public static Tween TweenScale(this Transform node, float to, float seconds, Easing? ease = null, object? owner = null) =>
        node.TweenScale(new Vector3(to), seconds, ease, owner);

    /// <summary>Turns on from where it is, by degrees about each of its own axes; more than one whole turn is fine.</summary>
    public static Tween TweenTurn(this Transform node, Vector3 degrees, float seconds,
        Easing? ease = null, object? owner = null) =>
        Run(seconds, () => node.LocalRotation, (from, t) => node.LocalRotation = from * Rotations.FromDegrees(degrees * t),
            ease, owner ?? node);

    /// <summary>Trembles around its place and ends where it was.</summary>
    /// <param name="strength">How far it is thrown on each axis.</param>
    /// <param name="perSecond">How often it is thrown in a second.</param>
    /// <param name="randomness">0 keeps it to one line; 90 throws it every way.</param>
    /// <param name="fadeOut">It trembles less and less.</param>
    public static Tween TweenShake(this Transform node, Vector3 strength, float seconds,
        float perSecond = 10, float randomness = 90, bool fadeOut = true, object? owner = null) =>
        Run(seconds, () => node.LocalPosition, (from, t) =>
        {
            // Each axis swings at a pace of its own, so that no two throws are alike and no chance is taken from the game.
            var swing = t * seconds * perSecond * MathF.Tau / 2;
            var apart = randomness / 90;
            var way = new Vector3(MathF.Sin(swing), MathF.Sin(swing * (1 + .31f * apart) + apart),
                MathF.Sin(swing * (1 - .17f * apart) + 2 * apart));
            node.LocalPosition = from + strength * way * (fadeOut || t >= 1 ? 1 - t : 1);
        }, Ease.Linear, owner ?? node);

    public static Tween TweenFade(this Graphic graphic, float to, float seconds, Easing? ease = null, object? owner = null) =>
        Run(seconds, () => graphic.Colour.A, (from, t) => graphic.Colour = graphic.Colour.Fade(float.Lerp(from, to, t)),
            ease, owner ?? graphic);

    public static Tween TweenFade(this CanvasGroup group, float to, float seconds, Easing? ease = null, object? owner = null) =>
        Run(seconds, () => group.Alpha, (from, t) => group.Alpha = float.Lerp(from, to, t), ease, owner ?? group);

    public static Tween TweenFill(this Image image, float to, float seconds, Easing? ease = null, object? owner = null) =>
        Run(seconds, () => image.Fill, (from, t) => image.Fill = float.Lerp(from, to, t), ease, owner ?? image);

    public static Tween TweenValue(this Slider slider, float to, float seconds, Easing? ease = null, object? owner = null) =>
        Run(seconds, () => slider.Value, (from, t) => slider.Value = float.Lerp(from, to, t), ease, owner ?? slider);

    /// <summary>Scrolls to a place, as far as the ends allow.</summary>
    public static Tween TweenScroll(this ScrollView view, Vector2 to, float seconds, Easing? ease = null, object? owner = null)
    {
        view.Stop();
        return Run(seconds, () => view.At, (from, t) => view.At = Vector2.Lerp(from, view.Limit(to), t), ease, owner ?? view);
    }

    // It begins where the thing is when its turn comes: in a sequence that is later than now.
    static Tween Run<T>(float seconds, Func<T> begin, Action<T, float> step, Easing? ease, object owner)
    {
        var (from, begun) = (default(T)!, false);
        return Tweens.Run(seconds, t =>
        {
            if (!begun) (from, begun) = (begin(), true);
            step(from, t);
        }, ease, owner);
    }
}
