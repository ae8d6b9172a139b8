using OrvEngine;

namespace OrvGame;

/// <summary>Asks for a rating, once for this machine, when the player has come far enough.</summary>
[RegisteredProxy(6)]
public sealed class RateUsProxy : Proxy<RateUsProxy>
{
    public const string KEY_SAVE = "rateus";

    bool hasRated;

    public override string ProxyName => "rateUsProxy";

    public override void OnRegister() => hasRated = GameHost.Current.Save.Get(KEY_SAVE, false);

    /// <summary>Opens the question if it is due, and says whether it was.</summary>
    public static bool CheckAndPopuRate()
    {
        var isDue = Instance.IsNeedPopuRate();
        if (isDue) UIManager.Instance.ShowUI<RateUsAsk>(true);
        return isDue;
    }

    /// <summary>True once: from then on the question counts as asked.</summary>
    public bool IsNeedPopuRate()
    {
        var stage = UnlockSystemHelper.GetFunctionUnlockLevel("rate_us");
        if (hasRated || PlayerProxy.Instance.CurrentLevel.Value < stage) return false;
        GameHost.Current.Save.Set(KEY_SAVE, hasRated = true);
        return true;
    }
}
