using Logic;
using OrvTable;

namespace OrvGame;

/// <summary>A daily mode whose difficulties are won in order, and swept for a ticket after that.</summary>
/// <param name="rulesId">Its row of "daily_challenge".</param>
public abstract class DailyProxy(DungeonMode mode, int rulesId) : DungeonModeProxy(mode)
{
    // The highest difficulty that is cleared.
    int mCurrentLevel;

    public Tab_DailyChallenge Rules => TableManager.GetDailyChallengeByID(rulesId)!;

    public override ChancePrices Prices => ChancePrices.Daily(Rules);

    /// <summary>The difficulty that is next.</summary>
    public int GetCurrentLevel() => mCurrentLevel + 1;

    public abstract void Sweep(int difficulty, Action<IList<Item>> answered);

    protected (int Left, int ToBuy) ReadInfo(int cleared, int left, int toBuy)
    {
        mCurrentLevel = cleared;
        return (left, toBuy);
    }

    protected IList<Item> Book(IList<Item> rewards, IList<Item> tickets, int difficulty, bool isCleared)
    {
        Player.Gain(rewards);
        Player.ConsumeBags(tickets);
        if (isCleared && difficulty == GetCurrentLevel()) mCurrentLevel++;
        return rewards;
    }

    /// <summary>Leaves the red dot alone while the mode is closed.</summary>
    protected int? CountChances() => Mode.IsOpen ? Math.Sign(LeftChallengeTimes) : null;
}
