/*
 * Checks which features and soldiers are open at a player's level, and which soldier is announced
 * after a victory. The first test replaces the rows of the shared unlock table, then has
 * UnlockSystemHelper read them; the second hands its rows straight to
 * BattleVictoryUIMediator.NextSoldier and needs no stage.
 */
using OrvTable;

namespace OrvTests;

[Collection("host")]
public class UnlockTests
{
    [Theory]
    [InlineData(5, false, "")]
    [InlineData(6, true, "")]
    [InlineData(7, true, "")]
    [InlineData(8, true, "1110801")]
    [InlineData(9, true, "1110801")]
    public void Features_and_soldiers_open_when_their_stage_is_won(int currentLevel, bool open, string soldiers)
    {
        using var stage = new ClientStage();
        PlayerProxy.Instance.CurrentLevel.Value = currentLevel;
        var unlocks = TableManager.GetUnlock();
        unlocks.Clear();
        foreach (var (function, level, soldier) in new[]
        {
            ("guild", 5, 0), ("guild", 99, 0), ("soldiers", 7, 0), ("soldiers", 7, 1110801), ("soldiers", 50, 1110901),
        })
            unlocks.Add(unlocks.Count + 1, new Tab_Unlock
            {
                Function = function, UnlockType = "stage_point", UnlockCondition = level, ContentShow = soldier,
            });
        // Has to follow the new rows, from which the helper takes its answers. A row opens once
        // CurrentLevel has passed its condition: the guild row of 5 is closed at level 5 and open
        // at 6.
        UnlockSystemHelper.Init();

        Assert.Equal((open, 5), (UnlockSystemHelper.IsGuildUnlock(), UnlockSystemHelper.GetFunctionUnlockLevel("guild")));
        Assert.True(UnlockSystemHelper.IsFunctionUnlock("nobody knows it"));
        var kept = new[] { 1110801, 1110901 };
        Assert.Equal(soldiers, string.Join(' ', UnlockSystemHelper.UnlockSoilders.Intersect(kept)));
        Assert.Contains(GameConstant.FIRST_SOLDIER_ID, UnlockSystemHelper.UnlockSoilders);
        Assert.Equal(currentLevel >= 8, UnlockSystemHelper.IsSoldierUnlock(1110801));
        // The argument is the level just won. Level 7 meets the soldier's condition exactly; 6 is
        // too early, and 8 no longer announces it.
        Assert.Equal(currentLevel == 8 ? 1110801 : -1, UnlockSystemHelper.GetCanUnlockSoldierId(currentLevel - 1));
    }

    [Theory]
    [InlineData("5|103", 4, 0)]
    [InlineData("5|103", 5, 7)]
    [InlineData("5|103", 7, 7)]
    [InlineData("5|103", 8, 0)]
    [InlineData("5", 5, 0)]
    public void The_next_soldier_is_announced_within_the_range_of_stages(string range, int wonLevel, int opensAt)
    {
        Tab_Unlock[] unlocks =
        [
            new() { UnlockType = "stage_point", Function = "shop", UnlockCondition = 6 },
            new() { UnlockType = "stage_point", Function = "soldiers", UnlockCondition = 7 },
            new() { UnlockType = "stage_point", Function = "soldiers", UnlockCondition = 4 },
        ];
        // For a win at 5 the shop row of 6 is nearer but is no soldier, and the row of 4 lies
        // behind, so 7 is found. A range without its upper end finds nothing, and null is compared
        // as 0.
        Assert.Equal(opensAt, BattleVictoryUIMediator.NextSoldier(wonLevel, range, unlocks)?.UnlockCondition ?? 0);
    }
}
