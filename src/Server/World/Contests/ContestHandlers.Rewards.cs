using Logic;

namespace OrvServer;

// Boxes, and the mails at the end of a day, a week and a season.
partial class ContestHandlers
{
    protected virtual IEnumerable<ContestBox> Boxes => [];

    /// <summary>The kind of the mail that brings the boxes which were reached and not claimed in a week.</summary>
    protected virtual int BoxMail => 0;

    /// <summary>
    /// Mails what the player's place is worth at the end of a day, a week or a season. It is asked only for a player who has
    /// fought in that week; for a season, in that season.
    /// </summary>
    protected abstract void PayPlace(Player player, Period period, Ranking ranking);

    /// <summary>Runs after the mails of a week or a season.</summary>
    protected abstract void BeginAnew(Player player, Period period);

    protected virtual int ProgressOf(Player player, ContestBox box) =>
        box.Goal == Goal.Wins ? RecordOf(player).Week.Wins : RecordOf(player).Week.Fights;

    protected RewardState StateOf(Player player, ContestBox box) =>
        RewardState.Of(ProgressOf(player, box) >= box.Target, RecordOf(player).Week.ClaimedBoxes.Contains(box.Id));

    protected List<Item> ClaimBox(Player player, int id, ErrorCode refusal = ErrorCode.InvalidRequest)
    {
        var box = Boxes.FirstOrDefault(box => box.Id == id);
        if (box == null || StateOf(player, box) != RewardState.Reached)
            throw new Refusal(refusal, $"Box {id} has nothing to claim");
        RecordOf(player).Week.ClaimedBoxes.Add(id);
        return player.Bag.Add(Rewards(box.Reward), Now);
    }

    /// <summary>Whether the player has begun a fight in the present day, week or season.</summary>
    protected bool HasFoughtIn(Player player, Period period) =>
        player.Contests.GetValueOrDefault(Name)?.LastFight?.BeganAt >= period.StartAt(Now);

    [Closes(Period.Day)]
    protected void CloseDay(Player player)
    {
        if (HasFoughtIn(player, Period.Week)) PayPlace(player, Period.Day, RankingOf(player));
    }

    [Closes(Period.Week)]
    protected void CloseWeek(Player player)
    {
        if (!player.Contests.TryGetValue(Name, out var record)) return;
        if (HasFoughtIn(player, Period.Week)) PayPlace(player, Period.Week, RankingOf(player));
        var left = Boxes.Where(box => StateOf(player, box) == RewardState.Reached);
        player.AddReward(BoxMail, Now, left.SelectMany(box => Rewards(box.Reward)));
        record.Week = new ContestWeek();
        record.Offered = [];
        record.Target = 0;
        foreach (var log in record.Logs) log.OffersRevenge = false;
        BeginAnew(player, Period.Week);
    }

    [Closes(Period.Season)]
    protected void CloseSeason(Player player)
    {
        if (!player.Contests.ContainsKey(Name)) return;
        if (HasFoughtIn(player, Period.Season)) PayPlace(player, Period.Season, RankingOf(player));
        BeginAnew(player, Period.Season);
    }
}
