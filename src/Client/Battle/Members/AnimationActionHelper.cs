using OrvEngine;

namespace OrvGame;

/// <summary>Plays the clips of one unit. Blows and deaths hang on their frames, so the fight itself moves their clock.</summary>
public sealed class AnimationActionHelper : Component
{
    const int SlowKeyframe = 12;

    // Metres a second at which the feet of a figure of size 1 keep to the ground, and how far legs may hurry or dawdle.
    const float RunPace = 2.8f, Slowest = 0.6f, Fastest = 1.6f;

    // Lightbearers and wolf riders, of either side, cheer once and then go on in a way of their own.
    static readonly int[] sWavers = [11120, 11124];

    ClipPlayer? mPlayer;
    Member? mOwner;
    string mCurAnimName = "";
    bool mCurrentPlayCompleted;
    float mSize = 1;

    /// <summary>The clips themselves, which know nothing of the unit.</summary>
    public MeshAnimationHelper Mesh => field ??= new(Player) { OnPlayCompletedAction = _ => mCurrentPlayCompleted = true };

    ClipPlayer Player => mPlayer ??= Object.GetOrAddComponent<ClipPlayer>();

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
        return new() { mPlayer = player };
    }

    /// <summary>Serves this unit from now on.</summary>
    public void Bind(Member owner)
    {
        mOwner = owner;
        mCurAnimName = "";
        ClearAllAnimationEvents();
        Player.OwnClock = true;
        Resume();
        Player.Play(Member.AnimationIdle, from: Stagger(Member.AnimationIdle));
    }

    /// <summary>Leaves its clock to the frames again.</summary>
    public void Release()
    {
        mOwner = null;
        ClearAllAnimationEvents();
        Player.OwnClock = false;
    }

    /// <summary>Starts a clip, unless it is playing; false when there is none of that name.</summary>
    public bool Play(string name, float speed = 1)
    {
        if (!Mesh.IsExitAnimation(name)) return false;
        mCurrentPlayCompleted = false;
        mCurAnimName = name;
        var started = Mesh.Play(name, SpeedOf(name, speed), Stagger(name));
        if (started && name == "victory" && mOwner != null && sWavers.Contains(UnitForms.KindOf(mOwner.TemplateId)))
            SetProcess(name, Mesh.GetFrameCount(name), () => Play("victory_1"));
        return true;
    }

    /// <summary>Legs that are running take up the unit's present pace.</summary>
    public void ChangeRunSpeed()
    {
        if (mCurAnimName == mOwner?.AnimationRun) Mesh.ChangeAnimSpeed(SpeedOf(mCurAnimName, 1));
    }

    /// <summary>A blow under way goes on at this speed.</summary>
    public void ChangeAttackSpeed(float speed)
    {
        if (mCurAnimName == mOwner?.AnimationAttack && !mCurrentPlayCompleted) Mesh.ChangeAnimSpeed(speed);
    }

    public bool IsPlayCompleted(string name) => mCurrentPlayCompleted && mCurAnimName == name;

    /// <summary>Whether nothing else has been asked for since.</summary>
    public bool IsPlaying(string name) => mCurAnimName == name;

    public void SetProcess(string name, int frame, Action callback) => Mesh.SetCallbackByFrame(name, frame, callback);

    public void ClearAnimationEvents(string name) => Mesh.ClearAnimEvents(name);

    public void ClearAllAnimationEvents() => Player.ClearCalls();

    public float GetClipLength(string name) => Mesh.GetClipLength(name);

    /// <summary>Holds it in the middle of its motion.</summary>
    public void Pause() => Mesh.Pause();

    public void Resume() => Mesh.Resume();

    public void Advance(float seconds) => Player.Advance(seconds);

    protected override void OnCreated() => mSize = GetComponent<Figure>()?.Model?.Scale ?? 1;

    // An attack is over before the next one is due, and legs keep up with the ground.
    float SpeedOf(string name, float speed) => name switch
    {
        "attack" when mOwner != null && Mesh.GetClipLength(name) > mOwner.AtkSpeed =>
            (Mesh.GetClipLength(name) + 0.2f) / mOwner.AtkSpeed,
        _ when name == mOwner?.AnimationRun => Math.Clamp(mOwner.Pace / (RunPace * mSize), Slowest, Fastest),
        _ => speed,
    };

    // Nobody breathes or marches in step with his neighbour.
    float Stagger(string name) =>
        mOwner != null && name is ("idle" or "run") ? mOwner.Id * 0.618f % 1 * Mesh.GetClipLength(name) : 0;
}
