/*
 * Checks the board's tables for keys that count from 1, ferries that arrive on an ordinary square,
 * and roulettes with their full number of prizes. Each rule selects the rows that break it and
 * hands them to Forbid.
 */
namespace OrvTests;

// The Wayfarer's Board.
public sealed partial class ContentTests
{
    [Fact]
    public void The_rows_of_the_board_fit_their_readers()
    {
        const int Sectors = 10;
        var squares = sTable.ActivityDiceById;
        Forbid("activity_dice", Gap, Uncounted(squares));
        Forbid("activity_dice_round_reward", Gap, Uncounted(sTable.ActivityDiceRoundRewardByRound));
        Forbid("activity_dice_buy_dice", Gap, Uncounted(sTable.ActivityDiceBuyDiceById));
        // A destination that has no row gives null here, so it is reported just like one that is a
        // ferry itself.
        Forbid("activity_dice", "a ferry leads to a square that is no ferry.", squares.Values
            .Where(row => row.Kind() == CheckerboardType.Transfer)
            .Where(row => squares.GetValueOrDefault(row.Destination())?.Kind() is null or CheckerboardType.Transfer));
        // The EventParam of a wheel's square is the RouletteType of its prizes, which are counted
        // over the whole table.
        Forbid("activity_dice", "a roulette has ten prizes and at least one spin.", squares.Values
            .Where(row => row.Kind() == CheckerboardType.Wheel)
            .Where(row => row.EventStayMaxTimes < 1
                || sTable.ActivityDiceRouletteRewardById.Values.Count(prize => prize.RouletteType == row.EventParam) != Sectors));
    }
}
