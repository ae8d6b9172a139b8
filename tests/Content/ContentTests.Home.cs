/*
 * Checks the tables behind the home page in one test, which hands the offending rows of each rule
 * to Forbid. The rules lean on the order of the rows, since several compare a row with its
 * position or with the row before it.
 */
using static System.Globalization.CultureInfo;

namespace OrvTests;

// The home page: idle rewards, milestones, the player's level, the sidebars.
public sealed partial class ContentTests
{
    [Fact]
    public void The_rows_of_the_home_page_fit_their_readers()
    {
        Refer("player_level", "RewardTip", "item");
        Refer("unlock", "ContentShow", "soldiers");

        Forbid("fast_idle_reward", Gap, Uncounted(sTable.FastIdleRewardById));
        Forbid("master_challenge", Gap, Uncounted(sTable.MasterChallengeById));
        Forbid("player_level", Gap, Uncounted(sTable.PlayerLevelByLevelId));
        Forbid("idle_reward", Stages, Torn(sTable.IdleRewardByLevelStart.Values, row => (row.LevelStart, row.LevelEnd)));
        // Both ends count, so stages 1 to 5 differ by 4.
        Forbid("idle_reward", "each row has five stages, for as many stars.",
            sTable.IdleRewardByLevelStart.Values.Where(row => row.LevelEnd - row.LevelStart != 4));
        Forbid("idle_reward", "its level must rise by one a row.",
            sTable.IdleRewardByLevelStart.Values.Where((row, index) => row.RewardLevel != index + 1));
        Forbid("master_challenge", "stages must rise.", Falling(sTable.MasterChallengeById.Values, row => row.Level));
        // Falling wants exactly 0 in the first row and then a strict rise. The indexer throws if a
        // row's cost does not name the experience item.
        Forbid("player_level", "the first level needs no experience, each other more.",
            Falling(sTable.PlayerLevelByLevelId.Values, row => Counts(row.PlayerExp)[PlayerExperience.ItemId], first: 0));
        // The test for an empty tip must come first, because int.Parse throws on "".
        Forbid("player_level", "its tip explains another reward.", sTable.PlayerLevelByLevelId.Values
            .Where(row => row.RewardTip != "" && !Counts(row.Reward).ContainsKey(int.Parse(row.RewardTip, InvariantCulture))));
        Forbid("player_level", "its bonus is no attribute.", sTable.PlayerLevelByLevelId.Values.Where(row =>
            Counts(row.AttributeReward).Keys.Any(item => TypeOf(item) != ItemHelper.ITEM_TYPE_ATTRIBUTE_BUFF)));
        // Each side counts for itself: 1, 2, 4 reports the 4, and 1, 1, 2 reports the second 1 and
        // the 2.
        Forbid("sidebar", "the buttons of a side are sorted 1, 2, 3 ..", sTable.SidebarById.Values
            .GroupBy(row => row.Location)
            .SelectMany(side => side.OrderBy(row => row.Sort).Where((row, index) => row.Sort != index + 1)));
    }
}
