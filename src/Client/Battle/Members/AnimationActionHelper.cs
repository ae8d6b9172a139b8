using OrvEngine;

namespace OrvGame;

/// <summary>Plays the clips of one unit. Blows and deaths hang on their frames, so the fight itself moves their clock.</summary>
public sealed class AnimationActionHelper : Component
{
    const float Fade = 0.1f;
    const int SlowKeyframe = 12;

    // Metres a second at which the feet of a figure of size 1 keep to the ground, and how far legs may hurry or dawdle.
    const float RunPace = 2.8f, Slowest = 0.6f, Fastest = 1.6f;

    // After these nobody goes back to standing.
    static readonly string[] sLast = ["death", "victory", "victory_1"];

    // Lightbearers and wolf riders, of either side, cheer once and then go on in a way of their own.
    static readonly int[] sWavers = [11120, 11124];

    ClipPlayer? mPlayer;
    Member? mOwner;
    string mCurAnimName = "";
    bool mCurrentPlayCompleted;
    float mSize = 1;

    ClipPlayer Player => mPlayer ??= Listen(Object.GetOrAddComponent<ClipPlayer>());

    /// <summary>Stands in for a model that is missing or that nobody would see: the same clips, without their motion.</summary>
    public static AnimationActionHelper WithoutModel(int attackKeyframe)
    {
        var player = new ClipPlayer();
        player.Add(new("idle", 1.8f, loop: true));
        player.Add(new("run", 0.56f, loop: true));
        player.Add(new("attack", attackKeyframe <= SlowKeyframe ? 0.8f : 1));
        player.Add(new("death", 0.9f));
        player.Add(new("victory", 1, loop: true));
        player.Add(new("victory_1", 1.6f, loop: true));
        player.Add(new("born", 0.7f));
        foreach (var skill in (string[])["skill_1", "skill_2", "skill_3"]) player.Add(new(skill, 1.5f));
        var helper = new AnimationActionHelper();
        helper.mPlayer = helper.Listen(player);
        return helper;
    }

    /// <summary>Serves this unit from now on.</summary>
    public void Bind(Member owner)
    {
        mOwner = owner;
        mCurAnimName = "";
        Player.ClearCalls();
        Player.OwnClock = true;
        Player.Paused = false;
        Player.Play("idle", from: Stagger("idle"));
    }

    /// <summary>Leaves its clock to the frames again.</summary>
    public void Release()
    {
        mOwner = null;
        Player.ClearCalls();
        Player.OwnClock = false;
    }

    /// <summary>Starts a clip, unless it is playing; false when there is none of that name.</summary>
    public bool Play(string name, float speed = 1)
    {
        if (!Player.Has(name)) return false;
        mCurrentPlayCompleted = false;
        mCurAnimName = name;
        if (sLast.Contains(name)) Resume();
        if (Player.Current is not { } current || current.Name != name || !current.Loop && Player.Position >= current.Length)
            Start(name, speed);
        return true;
    }

    /// <summary>Starts one of some clips.</summary>
    public bool PlayRand(params string[] names) => Play(names[GameHost.Current.Random.Next(names.Length)]);

    /// <summary>The clip that plays begins again.</summary>
    public void Restart()
    {
        if (Player.Current is { } clip) Player.Play(clip.Name, Player.Speed);
    }

    /// <summary>Legs that are running take up the unit's present pace.</summary>
    public void ChangeRunSpeed()
    {
        if (mCurAnimName == mOwner?.AnimationRun) Player.Speed = SpeedOf(mCurAnimName, 1);
    }

    /// <summary>A blow under way goes on at this speed.</summary>
    public void ChangeAttackSpeed(float speed)
    {
        if (mCurAnimName == mOwner?.AnimationAttack && !mCurrentPlayCompleted) Player.Speed = speed;
    }

    public bool IsPlayCompleted(string name) => mCurrentPlayCompleted && mCurAnimName == name;

    /// <summary>Whether nothing else has been asked for since.</summary>
    public bool IsPlaying(string name) => mCurAnimName == name;

    public void SetProcess(string name, int frame, Action callback) => Player.CallAt(name, frame, callback);

    public void ClearAnimationEvents(string name) => Player.ClearCalls(name);

    public float GetClipLength(string name) => Player.LengthOf(name);

    /// <summary>-1 when there is no such clip.</summary>
    public int GetFrameCount(string name) => Player.Has(name) ? (int)(Player.LengthOf(name) * Clip.FramesPerSecond) : -1;

    /// <summary>Holds it in the middle of its motion.</summary>
    public void Pause() => Player.Paused = true;

    public void Resume() => Player.Paused = false;

    public void Advance(float seconds) => Player.Advance(seconds);

    protected override void OnCreated() => mSize = GetComponent<Figure>()?.Model?.Scale ?? 1;

    void Start(string name, float speed)
    {
        Player.Play(name, SpeedOf(name, speed), Fade, Stagger(name));
        if (name == "victory" && mOwner != null && sWavers.Contains(mOwner.TemplateId / 100))
            SetProcess(name, GetFrameCount(name), () => Play("victory_1"));
    }

    // An attack is over before the next one is due, and legs keep up with the ground.
    float SpeedOf(string name, float speed) => name switch
    {
        "attack" when mOwner != null && Player.LengthOf(name) > mOwner.AtkSpeed =>
            (Player.LengthOf(name) + 0.2f) / mOwner.AtkSpeed,
        _ when name == mOwner?.AnimationRun => Math.Clamp(mOwner.Pace / (RunPace * mSize), Slowest, Fastest),
        _ => speed,
    };

    // Nobody breathes or marches in step with his neighbour.
    float Stagger(string name) =>
        mOwner != null && name is ("idle" or "run") ? mOwner.Id * 0.618f % 1 * Player.LengthOf(name) : 0;

    ClipPlayer Listen(ClipPlayer player)
    {
        player.Finished += name =>
        {
            mCurrentPlayCompleted = true;
            if (!sLast.Contains(name)) player.Play("idle", 1, Fade);
        };
        return player;
    }
}
