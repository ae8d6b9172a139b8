using System.Collections;

namespace OrvGame;

/// <summary>Lists the difficulties of a daily mode, to be fought or swept. Opened with true, it counts the pay.</summary>
/// <param name="updateList">The notification after which the list begins anew.</param>
public abstract class DailyPageMediator<TPage>(DungeonTexts texts, string updateList) : DungeonPageMediator<TPage>(texts)
    where TPage : DungeonPage
{
    // The difficulty that was next when the list was filled.
    int mNext;

    protected abstract override DailyProxy State { get; }

    /// <summary>The stage that each difficulty waits for.</summary>
    protected abstract int[] UnlockLevels { get; }

    public override void OnRegister()
    {
        base.OnRegister();
        On(updateList, Flush);
    }

    protected abstract void Fight(int difficulty);

    protected override void OnOpened()
    {
        Flush();
        if (Data is true) View.StartRoutine(ShowCoinCollectAnim());
    }

    // A row that is switched to sweeping stays so while a chance is bought.
    protected override void UpdateRows()
    {
        if (mNext != State.GetCurrentLevel()) Flush();
        foreach (var (_, row) in View.listView.Shown) row.GetComponent<DailyListItem>()!.ShowCounts(State);
    }

    // The bar of coins comes first.
    static IEnumerator ShowCoinCollectAnim()
    {
        yield return null;
        CoinCounter.FlyAll();
    }

    void Flush()
    {
        var unlockLevels = UnlockLevels;
        mNext = State.GetCurrentLevel();
        View.listView.Fill<DailyListItem>(unlockLevels.Length, (row, index) =>
        {
            var state = DifficultyState.Of(index + 1, unlockLevels, mNext, PlayerProxy.Instance.CurrentLevel.Value);
            (row.challengeClickHandler, row.sweepClickHandler) = (Fight, Sweep);
            row.SetState(index + 1, unlockLevels[index], state, State);
        });
    }

    void Sweep(int difficulty)
    {
        if (!CheckChance()) return;
        State.Sweep(difficulty, rewards =>
        {
            ShowSwept(rewards);
            Notify(updateList);
        });
    }
}
