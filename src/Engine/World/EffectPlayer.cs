namespace OrvEngine;

/// <summary>Shows an effect at its object, from the moment the object is shown.</summary>
public sealed class EffectPlayer : Component
{
    static readonly List<EffectPlayer> sAll = [];

    double mSince;
    double? mStopped;

    /// <summary>Those of the world; one of the interface is drawn with its <see cref="EffectImage"/>.</summary>
    public static IReadOnlyList<EffectPlayer> All => sAll;

    public EffectRecipe? Effect { get; set; }

    /// <summary>Seconds since it began.</summary>
    public float Age => (float)(Time.Now - mSince);

    /// <summary>Nothing of it is to be seen any more.</summary>
    public bool Finished => Effect == null || Age >= (Effect.Loop ? StoppedAt + Effect.LongestLife : Effect.Length);

    /// <summary>Seconds after its beginning; never, unless somebody stops it.</summary>
    public float StoppedAt => mStopped is { } stopped ? (float)(stopped - mSince) : float.PositiveInfinity;

    /// <summary>Plays it anew, from this many seconds after its beginning.</summary>
    public void Restart(float from = 0) => (mSince, mStopped) = (Time.Now - from, null);

    /// <summary>Lets one that goes on for ever die away: what is there lives on, nothing new comes.</summary>
    public void Stop() => mStopped ??= Time.Now;

    protected internal override void OnEnabled()
    {
        Restart();
        if (Transform is not RectTransform) sAll.Add(this);
    }

    protected internal override void OnDisabled() => sAll.Remove(this);
}
