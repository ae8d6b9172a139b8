using System.Collections;
using OrvEngine;

namespace OrvSDK;

/// <summary>Calls back when an animator has come somewhere. An animator that goes inactive calls nobody any more.</summary>
public static class AnimatorExtension
{
    // The last frame of a state is often not shown, so a little less than all of it is its end.
    const float Complete = 0.99f;

    public static bool HasAnim(this Animator animator, string stateName) => animator.Has(stateName);

    /// <summary>Plays a state and goes on when it is over; at once where there is none.</summary>
    public static void PlayToEnd(this Animator animator, string stateName, Action ended)
    {
        if (animator.Play(stateName)) animator.OnCurrentStateComplete(stateName, ended);
        else ended();
    }

    /// <summary>When the state, which may still have to begin, has been played or left.</summary>
    public static void OnCurrentStateComplete(this Animator animator, string stateName, Action? onCompleted) =>
        animator.StartRoutine(Follow(animator, stateName, () => Complete, onCompleted, whenLeft: true));

    /// <summary>When the state of this moment has been played.</summary>
    public static void OnCurrentStateComplete(this Animator animator, Action? onCompleted)
    {
        animator.StartRoutine(WaitForEnd());

        IEnumerator WaitForEnd()
        {
            while (animator.Progress <= 1) yield return null;
            if (!animator.InTransition) onCompleted?.Invoke();
        }
    }

    /// <summary>When the state has reached a frame; never when it is left before.</summary>
    public static void OnProcessState(this Animator animator, string stateName, int frame, Action? callback) =>
        animator.StartRoutine(Follow(animator, stateName,
            () => frame / (Clip.FramesPerSecond * animator.LengthOf(stateName)), callback, whenLeft: false));

    static IEnumerator Follow(Animator animator, string state, Func<float> share, Action? callback, bool whenLeft)
    {
        while (animator.Current != state) yield return null;
        var end = share();
        while (animator.Current == state && animator.Progress < end) yield return null;
        if (whenLeft || animator.Current == state) callback?.Invoke();
    }
}
