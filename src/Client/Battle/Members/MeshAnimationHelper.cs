using OrvEngine;

namespace OrvGame;

/// <summary>The clips of a model, whoever wears it: one fades into the next, and after most of them it stands again.</summary>
public sealed class MeshAnimationHelper
{
    const float Fade = 0.1f;

    // After these nobody goes back to standing.
    static readonly string[] sLast = ["death", "victory", "victory_1"];

    readonly ClipPlayer mPlayer;

    public MeshAnimationHelper(ClipPlayer player)
    {
        mPlayer = player;
        player.Finished += name =>
        {
            IsCurAnimationCompleted = true;
            OnPlayCompletedAction?.Invoke(name);
            if (!sLast.Contains(name)) player.Play(Member.AnimationIdle, 1, Fade);
        };
    }

    /// <summary>Told the name of each clip that has come to its end.</summary>
    public Action<string>? OnPlayCompletedAction { get; init; }

    /// <summary>The clip that was last asked for has come to its end.</summary>
    public bool IsCurAnimationCompleted { get; private set; } = true;

    /// <summary>Whether it has a clip of that name.</summary>
    public bool IsExitAnimation(string name) => mPlayer.Has(name);

    /// <summary>Starts a clip; false when that one is playing already. A last one ends a pause.</summary>
    public bool Play(string name, float speed = 1, float from = 0)
    {
        if (sLast.Contains(name)) Resume();
        if (mPlayer.Current is { } clip && clip.Name == name && (clip.Loop || mPlayer.Position < clip.Length)) return false;
        IsCurAnimationCompleted = false;
        mPlayer.Play(name, speed, Fade, from);
        return true;
    }

    /// <summary>Starts one of some clips.</summary>
    public bool PlayRand(params string[] names) => Play(names[GameHost.Current.Random.Next(names.Length)]);

    /// <summary>The clip that plays begins again.</summary>
    public void Restart()
    {
        if (mPlayer.Current is { } clip) mPlayer.Play(clip.Name, mPlayer.Speed);
    }

    public void ChangeAnimSpeed(float speed) => mPlayer.Speed = speed;

    /// <summary>A frame has one call: the first.</summary>
    public void SetCallbackByFrame(string name, int frame, Action callback)
    {
        if (!IsRegisteredEvent(name, frame)) mPlayer.CallAt(name, frame, callback);
    }

    public bool IsRegisteredEvent(string name, int frame) => mPlayer.HasCallAt(name, frame);

    public void ClearAnimEvents(string name) => mPlayer.ClearCalls(name);

    public float GetClipLength(string name) => mPlayer.LengthOf(name);

    /// <summary>This and the next are -1 when there is no such clip.</summary>
    public float GetAnimLength(string name) => IsExitAnimation(name) ? GetClipLength(name) : -1;

    public int GetFrameCount(string name) => IsExitAnimation(name) ? (int)(GetClipLength(name) * Clip.FramesPerSecond) : -1;

    /// <summary>Holds it in the middle of its motion.</summary>
    public void Pause() => mPlayer.Paused = true;

    public void Resume() => mPlayer.Paused = false;
}
