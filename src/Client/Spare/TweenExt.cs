using System.Numerics;
using OrvEngine;
using R3;

namespace OrvSDK;

/// <summary>Movements that streams can wait for, and movements after tuned curves.</summary>
public static class TweenExt
{
    /// <summary>Tells once when the movement has ended. Who stops listening stops the movement.</summary>
    public static Observable<Tween> OnCompleteAsObservable(this Tween tween) => Ends(tween, killOnDispose: true);

    /// <summary>The same, but the movement goes on without a listener.</summary>
    public static Observable<Tween> OnCompleteNotKillAsObservable(this Tween tween) => Ends(tween, killOnDispose: false);

    public static Tween TweenMove(this Transform node, Vector3 end, AnimParam animParam) =>
        node.TweenMove(end, animParam.duration, animParam.curve.Evaluate);

    public static Tween TweenScale(this Transform node, Vector3 end, AnimParam animParam) =>
        node.TweenScale(end, animParam.duration, animParam.curve.Evaluate);

    public static Tween TweenFade(this Graphic image, float end, AnimParam animParam) =>
        image.TweenFade(end, animParam.duration, animParam.curve.Evaluate);

    static Observable<Tween> Ends(Tween tween, bool killOnDispose) => Observable.Create<Tween>(observer =>
    {
        tween.Completed = () =>
        {
            observer.OnNext(tween);
            observer.OnCompleted();
        };
        return Disposable.Create(() =>
        {
            if (killOnDispose) tween.Kill();
        });
    });
}
