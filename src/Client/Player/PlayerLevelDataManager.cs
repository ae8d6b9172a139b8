using Logic;
using OrvSDK;

namespace OrvGame;

/// <summary>The player's own level, which experience decides, and the portrait.</summary>
public sealed class PlayerLevelDataManager : Singleton<PlayerLevelDataManager>
{
    const int Unknown = -1;

    int mPlayerLevel = Unknown;

    PlayerLevelDataManager() { }

    public AvatarInfo? Data { get; private set; }

    public int GetPlayerLevel()
    {
        if (mPlayerLevel == Unknown) AddExp();
        return mPlayerLevel;
    }

    /// <summary>The bag holds more experience.</summary>
    public void AddExp() => mPlayerLevel = PlayerExperience.LevelOf(PlayerProxy.Instance.ExpCount);

    /// <summary>Experience since this level began; 0 on the last one.</summary>
    public long GetPlayerExpExtra() =>
        HasNextLevel ? PlayerProxy.Instance.ExpCount - PlayerExperience.NeededFor(GetPlayerLevel()) : 0;

    /// <summary>Experience from this level to the next; 0 on the last one.</summary>
    public long GetNextLevelExp() =>
        HasNextLevel ? PlayerExperience.NeededFor(GetPlayerLevel() + 1) - PlayerExperience.NeededFor(GetPlayerLevel()) : 0;

    bool HasNextLevel => TableManager.GetPlayerLevelByID(GetPlayerLevel() + 1) != null;

    // A login may bring another account, whose experience counts from now on.
    internal void SetServerData(AvatarInfo? data)
    {
        mPlayerLevel = Unknown;
        Data = data ?? Data;
    }
}

/// <summary>Brings what the server says about level and portrait.</summary>
[RegisteredProxy(13)]
public sealed class PlayerLevelDataProxy() : Proxy("PlayerLevelDataProxy")
{
    public override void OnRegister()
    {
        PlayerProxy.Instance.ReadLogin(login => PlayerLevelDataManager.Instance.SetServerData(login.UserData.Avatar));
        ProtocolDispatcher.Instance.Register("logic-player_level", bytes => PlayerProxy.Instance.MergeBags(
            ProtobufUtils.Unmarshal<S2C_UpdatePlayerLevel>(bytes).AddItems, setCurrencyAnimationData: true,
            tryAddSoldiersToFormation: true));
    }
}
