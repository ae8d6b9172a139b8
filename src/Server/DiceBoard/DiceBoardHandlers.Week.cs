/*
 * Ranks the player among rivals and settles the board when the week closes. Rankings are worked
 * out on demand from the player's laps and a time. Ends announces the settlement while the week
 * still runs; CloseWeek later sends the rewards by mail and puts a new board in place, and
 * OpenWeek reports the normal state. The result saved in LastBoard lets LastChampion rebuild the
 * ranking of the week before.
 */
using Google.Protobuf;
using Logic;

namespace OrvServer;

// The ranking, and the end of the week.
partial class DiceBoardHandlers
{
    const int LeastFoundInLap = 30, MostFoundInLap = 60; // by a rival
    const string EndOfBoard = "board_end";

    [Handles("logic-dice_leaderboard_range", Function = Function)]
    S2C_DiceLeaderboardRange ListRanks(Player player, C2S_DiceLeaderboardRange request)
    {
        RunningBoard(player);
        if (request.Start < 0 || request.Stop < request.Start) throw Refused("There are no such rows");
        var own = ResultOf(player);
        var ranking = RivalsOf(player).Board(own.Laps, Now);
        // Rows count from 0 and Stop is included, so 0 to 9 asks for ten rows. The cap is one
        // below the highest rank for the same reason.
        var stop = Math.Min(request.Stop, TableManager.GetConfig().ActivityDiceRankMax - 1);
        var rows = ranking.Page(request.Start, stop - request.Start + 1).Where(row => row.Score > 0);
        return new S2C_DiceLeaderboardRange
        {
            RankInfo = { rows.Select(row => EntryOf(player, row, own, Now)) },
            PlayerInfo = EntryOf(player, ranking.Own, own, Now), PreChampionInfo = LastChampion(player),
        };
    }

    [Timed]
    IEnumerable<TimedEvent> Ends(Player player) =>
        player.AtEndOfContests(EndOfBoard, () => TellStatus(player, ActiveDiceStatus.DiceSettlement));

    [Opens(Period.Week)]
    void OpenWeek(Player player) => TellStatus(player, ActiveDiceStatus.DiceNormal);

    [Closes(Period.Week)]
    void CloseWeek(Player player)
    {
        var (board, config) = (player.Board, TableManager.GetConfig());
        // Whoever was connected on an earlier day and comes back only now has not heard of the end.
        if (!player.Today.Happened.Contains(EndOfBoard)) TellStatus(player, ActiveDiceStatus.DiceEnd);
        // Without a lap there is no place and no rank mail, and LastBoard keeps an older week,
        // which LastChampion tells apart by its number.
        if (board.Laps > 0)
        {
            var place = RivalsOf(player).Board(board.Laps, Now).Own.Place;
            var band = TableManager.GetActivityDiceRankReward().Values.FirstOrDefault(band => band.RankRange.Covers(place));
            player.AddReward(config.ActivityDiceMailEnd, Now, Rewards(band?.Reward), board.Laps, place);
            player.LastBoard = ResultOf(player);
        }
        // A pass that was paid this week, and has yet to come, counts now.
        board.IsPurchased |= player.CountOwed(DiceBoardRules.LapPass, Period.Week.StartAt(Now)) > 0;
        // This follows the check for a late pass, so that the claim sees the final IsPurchased.
        // The task part is read lazily by the next statement, still from the old board.
        var left = board.ClaimBoth(board.CompleteLaps()).Concat(TasksOf(player, daily: false).Claimable.Select(task => task.Reward));
        player.AddReward(config.ActivityDiceMailPass, Now, left.SelectMany(Rewards));
        // Savings left in a bank go back in that bank's own currency; banks drawn down to 0 are
        // skipped.
        player.AddReward(config.ActivityDiceMailBank, Now,
            board.Savings.Where(bank => bank.Value > 0).Select(bank => (SquareOf(bank.Key).Terms().Currency, bank.Value)));
        // This comes last, because the laps, savings and weekly tasks read above all belong to the
        // old board.
        player.Board = new BoardWeek();
    }

    // The world is no older than the player.
    DiceRankUserInfo? LastChampion(Player player)
    {
        // The last moment before this week, so both the week number and the ranking are those of
        // the previous one.
        var then = Period.Week.StartAt(Now) - 1;
        if (then < player.CreateTime) return null;
        var week = GameDay.WeekOf(then);
        // A player with no result for that week is ranked with zero laps.
        var own = player.LastBoard?.Week == week ? player.LastBoard : new BoardResult(week, 0, 0, 0);
        return EntryOf(player, RivalsOf(player).Board(own.Laps, then).Rows[0], own, then);
    }

    DiceRankUserInfo EntryOf(Player player, Standing row, BoardResult own, long time)
    {
        // A rival's finds are its laps times a number drawn for that week and rival: 5 laps at 40
        // each show 200. The player's own row takes the saved figures.
        var (lapAt, collected) = row.Rival is { } rival
            ? (RivalsOf(player).ReachedLapAt(rival, row.Score, time),
                row.Score * player.Lot.For("board_finds", own.Week, rival.Number).Between(LeastFoundInLap, MostFoundInLap))
            : (own.LapAt, own.Collected);
        return new DiceRankUserInfo
        {
            Base = CardOf(player, row.Rival), Rank = row.Place, Round = row.Score, Timestamp = lapAt,
            CollectItem = new Item { TempID = CountedCurrency, Count = collected },
        };
    }

    BoardResult ResultOf(Player player) =>
        new(GameDay.WeekOf(Now), player.Board.Laps, player.Board.LapAt, player.Board.Collected);

    void TellStatus(Player player, ActiveDiceStatus status) =>
        Tell(player, "logic-dice_activity_status", new S2C_NoticeActivityDiceStatus { Status = status });

    void Tell(Player player, string key, IMessage news)
    {
        if (player.HasOpened(Function)) Push(key, news);
    }
}
