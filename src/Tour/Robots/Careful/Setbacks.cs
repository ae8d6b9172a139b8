using Logic;

namespace OrvTour;

/// <summary>Remembers lost fights, so that none is tried again before the army has grown.</summary>
sealed class Setbacks
{
    const double Growth = 1.2;

    readonly Dictionary<int, long> mLostWith = [];

    public static long Power => CampManager.Instance.GetFormationShowingPower((int)FormationType.Pve);

    public bool Dares(int level) => Power >= mLostWith.GetValueOrDefault(level) * Growth;

    public void Note(int level) => mLostWith[level] = Power;
}
