using R3;

namespace OrvGame;

/// <summary>Brings a new soldier when his stage has been won.</summary>
public sealed class UnlockSystemManager : Singleton<UnlockSystemManager>
{
    const int PopupPriority = 10;

    IDisposable? mSubscription;

    UnlockSystemManager() { }

    /// <summary>Shows a new soldier to the player; he joins when he has been seen.</summary>
    public static void ShowSoldierUnlock(int soldierId) =>
        UIManager.Instance.ShowPopuWithPendingInMainchrome(typeof(UnlockCardGuideUI).FullName!, soldierId, PopupPriority);

    /// <summary>Once the tables are there.</summary>
    public void Init()
    {
        mSubscription?.Dispose();
        mSubscription = EventManager.GetEvent<GameEvents.UnlockSoldier>().Subscribe(seen => UnlockSoldier(seen.soldierId));
    }

    public override void Dispose()
    {
        mSubscription?.Dispose();
        base.Dispose();
    }

    /// <summary>After a stage has been won.</summary>
    public void CheckUnlockSoldier()
    {
        var id = UnlockSystemHelper.GetCanUnlockSoldierId(PlayerProxy.Instance.CurrentLevel.Value - 1);
        if (id > 0 && !IsUnLockSoilder(id)) ShowSoldierUnlock(id);
    }

    public List<int> GetUnlockSoldiers() => UnlockSystemHelper.UnlockSoilders;

    public bool IsUnLockSoilder(int id) => UnlockSystemHelper.IsSoldierUnlock(id);

    public void UnlockSoldier(int soldierId)
    {
        if (soldierId >= 0 && !IsUnLockSoilder(soldierId)) UnlockSystemHelper.UnlockSoilders.Add(soldierId);
    }
}
