using R3;

namespace OrvGame;

/// <summary>Counts fallen enemies and the coins for them.</summary>
public sealed class BattleStatisticsSystem : Singleton<BattleStatisticsSystem>
{
    IDisposable? mKills;

    BattleStatisticsSystem() { }

    public Dictionary<int, int> KilledUnits { get; private set; } = [];

    public int GoldCount { get; private set; }

    /// <summary>A new battle begins; the last one's result keeps its numbers.</summary>
    public void Init()
    {
        KilledUnits = [];
        GoldCount = 0;
    }

    public override void OnSingletonInit() => mKills = EventManager.GetEvent<GameEvents.KillOneEnemy>().Subscribe(kill =>
    {
        KilledUnits[kill.itemId] = KilledUnits.GetValueOrDefault(kill.itemId) + 1;
        GoldCount += kill.coinNum;
    });

    public override void Dispose()
    {
        mKills?.Dispose();
        base.Dispose();
    }
}
