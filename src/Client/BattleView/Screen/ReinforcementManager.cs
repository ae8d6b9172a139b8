using System.Numerics;
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Sends single soldiers to the player's flag, as long as some are left; also keeps how he likes to fight.</summary>
public sealed class ReinforcementManager : Singleton<ReinforcementManager>
{
    const string REINFORCE_POS_KEY = "reinforce_pos_key", AUTO_REINFORCE_KEY = "auto_reinforce_key",
        DOUBLE_SPEED_UP = "double_speed_up";

    const int AtStart = 2;
    const float SecondsApart = 1;

    DisposableBag mDisposables;
    IDisposable? mAutoDeliverDisposable;
    ReinforceFlag? mReinforceFlag;
    bool mAutoDeliver;

    ReinforcementManager() { }

    public int ReinforceSoldierId => GameConstant.FIRST_SOLDIER_ID;

    public int ReinforceSoliderLv => 1;

    /// <summary>Soldiers who can be sent now.</summary>
    public int HasSpawnReinforceNum
    {
        get;
        private set
        {
            field = value;
            Notify(Commands.UPDATE_REINFORCE_NUM_TEXT, value);
        }
    }

    /// <summary>The fight is on, so that more come and may be sent.</summary>
    public bool HasDeliverReinforce { get; private set; }

    /// <summary>
    /// Sends them as soon as they are there, but none after an army that has fallen: they would only put off the defeat. The
    /// player's choice is kept.
    /// </summary>
    public bool AutoDeliver
    {
        get => mAutoDeliver;
        set
        {
            mAutoDeliver = value;
            Save.Set(AUTO_REINFORCE_KEY, value);
        }
    }

    static SaveFile Save => GameHost.Current.Save;

    public override void OnSingletonInit()
    {
        EventManager.GetEvent<GameEvents.PlaceReinforceFlag>().Subscribe(tap => PlaceFlag(tap.position)).AddTo(ref mDisposables);
        EventManager.GetEvent<GameEvents.BattleOver>().Subscribe(_ => DestroyFlagAndClearMembers()).AddTo(ref mDisposables);
    }

    public override void Dispose()
    {
        mDisposables.Dispose();
        mAutoDeliverDisposable?.Dispose();
        base.Dispose();
    }

    /// <summary>A new battle: nobody waits yet.</summary>
    public void Init()
    {
        DestroyFlagAndClearMembers();
        HasSpawnReinforceNum = 0;
    }

    /// <summary>The soldiers begin to fight.</summary>
    public void StartSpawnReinforce()
    {
        if (HasDeliverReinforce) return;
        HasDeliverReinforce = true;
        mAutoDeliverDisposable = Observable.Interval(TimeSpan.FromSeconds(SecondsApart)).Subscribe(_ =>
        {
            if (mAutoDeliver && Battle.Instance.ArmyStands) StartDeliverReinforce();
        });
        Notify(Commands.UPDATE_DELIVER_REINFORCE_STATE, true);
    }

    public void StopDeliverReinforce()
    {
        HasDeliverReinforce = false;
        mAutoDeliverDisposable?.Dispose();
    }

    public void SetInitReinforcement() => HasSpawnReinforceNum += AtStart;

    public void IncreaseReinforcement() => HasSpawnReinforceNum++;

    /// <summary>Sends one soldier to the flag; false when none can be sent.</summary>
    public bool StartDeliverReinforce()
    {
        if (HasSpawnReinforceNum < 1 || !HasDeliverReinforce || !UnlockSystemHelper.IsReinforceUnlock()) return false;
        if (Battle.Instance is not { Running: true, IsOver: false }) return false;
        var flag = Flag();
        // Not until he has landed: he may be killed on the way.
        flag.Show(ConfigParam.Instance.reinforcementAnim.duration);
        Battle.Instance.Reinforce(ReinforceSoldierId, ReinforceSoliderLv, flag.Transform.Position);
        HasSpawnReinforceNum--;
        if (!mAutoDeliver) Battle.Instance.endLog.reinForceTimes++;
        return true;
    }

    public bool LoadAutoReinforceState() => Save.Get(AUTO_REINFORCE_KEY, false);

    public void SaveDoubleSpeedUp(bool doubleSpeed) => Save.Set(DOUBLE_SPEED_UP, doubleSpeed);

    public bool LoadDoubleSpeedUp() => Save.Get(DOUBLE_SPEED_UP, false);

    public Vector3 LoadReinforcePos()
    {
        float[] place = Save.Get(REINFORCE_POS_KEY, Array.Empty<float>());
        return place is [var x, var z] ? new(x, 0, z) : ConfigParam.Instance.reinforcementInitPos;
    }

    void PlaceFlag(Vector3 position)
    {
        if (!HasDeliverReinforce || !UnlockSystemHelper.IsReinforceUnlock()) return;
        var flag = Flag();
        flag.Transform.Position = position with { Y = 0 };
        flag.Show();
        Save.Set(REINFORCE_POS_KEY, new[] { position.X, position.Z });
        Effects.Show(Res.VFX_COMMON_LEVELUP, flag.Transform.Position);
        StartDeliverReinforce();
        EventManager.Publish(new GameEvents.ReinforceFlagReput());
        Guide.CheckPoint();
    }

    // The battle may end while a soldier is still in the air. His flag would hide the winners.
    void DestroyFlagAndClearMembers()
    {
        StopDeliverReinforce();
        if (mReinforceFlag is { Alive: true } flag) flag.Object.Active = false;
    }

    // It goes with the scenery that it stands in.
    ReinforceFlag Flag()
    {
        if (mReinforceFlag is { Alive: true } flag) return flag;
        var made = AssetLoader.LoadAsset<Template>(Res.PREFAB_REINFORCE_FLAG)!
            .Instantiate(Battle.Instance.BattleView?.battleRoot);
        made.Transform.Position = LoadReinforcePos();
        return mReinforceFlag = made.GetComponent<ReinforceFlag>()!;
    }
}
