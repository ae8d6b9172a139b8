/*
 * Fills the ranking popup from the records that the board's proxy holds. Ask has them renewed, and
 * Refresh draws podium, list, own row and champion from whatever is held at that moment. The list
 * gets its number of rows and its "has more" answer through callbacks, so both follow the proxy's
 * list as it grows. A place without a record is drawn as vacant.
 */
using Logic;

namespace OrvGame;

/// <summary>Puts the first three on the podium and the others in a list that loads more when it is pulled.</summary>
public sealed class LeaderboardUIMediator : BoardPopupMediator<LeaderboardUI>
{
    const int OnPodium = 3, FewestPlaces = 10;

    static int MostPlaces => TableManager.GetConfig().ActivityDiceRankMax;

    /// <summary>The rows below the podium when so many places are loaded, and whether more can be asked for.</summary>
    public static (int Rows, bool HasMore) ListFor(int loaded, int most) =>
        loaded < FewestPlaces ? (FewestPlaces - OnPodium, false)
        : loaded < most - OnPodium ? (loaded - OnPodium, true)
        : (most - OnPodium, false);

    public override void OnRegister()
    {
        base.OnRegister();
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnReward.OnClickWithSound(() => UIManager.Instance.ShowUI<LeaderboardRewardsUI>());
    }

    protected override void OnOpened() => View.timerTips.Active = false;

    protected override void Ask() => Board.RenewRanks();

    protected override void Refresh()
    {
        foreach (var (index, step) in View.podium.steps.Index()) ShowPlace(step, index);
        // List rows start behind the podium: row 0 shows record 3, which is place 4. With fewer
        // than 10 records there are still 7 rows, for places 4 to 10.
        View.listView.rows.Show<RankRow>(() => ListFor(Board.GetRankCount(), MostPlaces).Rows,
            (row, index) => ShowPlace(row, index + OnPodium),
            Board.LoadMoreRank, () => ListFor(Board.GetRankCount(), MostPlaces).HasMore, fromTop: IsOpening);
        // Without an own record an empty one stands in; its Round is 0, so ShowOwn presents the
        // player as unranked.
        ShowOwn(Board.PlayerRankInfo ?? new());
        ShowChampion(Board.PreChampionRankInfo);
    }

    static void ShowPlace(RankRow row, int index)
    {
        var record = Board.GetRankByIndex(index);
        LeaderboardItem.SetData(row, LeaderboardItem.EntryOf(record, index + 1), record);
    }

    void ShowOwn(DiceRankUserInfo own)
    {
        // Having no laps is tested first, so such a player gets no number whatever Rank says. If
        // the most places are 100, rank 100 is written as it is and rank 101 as "100+".
        var entry = LeaderboardItem.EntryOf(own, own.Rank) with { Rules = CardRules.Own };
        if (own.Round == 0) entry = entry with { PlaceText = PlayerCard.NoNumber, Note = I18N.T("ui_p2e_ranking_norank") };
        else if (own.Rank > MostPlaces) entry = entry with { PlaceText = $"{MostPlaces}+" };
        LeaderboardItem.SetData(View.listView.ownRow, entry, own);
    }

    void ShowChampion(DiceRankUserInfo? champion)
    {
        (View.championObj.Active, View.rivalsNote.Active) = (champion != null, champion == null);
        if (champion == null) return;
        var entry = LeaderboardItem.EntryOf(champion, 1) with { Place = 1, Note = I18N.T("ui_p2e_ranking_champion") };
        LeaderboardItem.SetData(View.preChampionRankItem, entry, champion);
        ItemAmount.Show([View.collected], champion.CollectItem is { } item ? [(item.TempID, item.Count)] : []);
    }
}
