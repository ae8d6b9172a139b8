/*
 * Turns the table strings and the claim states of the Vault's chests into the chests of a
 * PointBar. SetData sorts both strings by box, joins them with the states by position, and lets
 * ChestOf build each chest with its look, reward and claim handler.
 */
namespace OrvGame;

/// <summary>The points of the Vault and their chests.</summary>
public sealed class HeroDrawProgress : PointBar
{
    const int LastPlainBox = 3;

    /// <param name="pointRewardData">"[[box,item,count],…]"</param>
    /// <param name="lotteryPointData">"[[box,points],…]"</param>
    public void SetData(int score, string pointRewardData, string lotteryPointData, IList<int> chestStateList, Action<int> claim)
    {
        // Zip pairs by position and stops at the shortest list, so chestStateList must be in
        // ascending order of box.
        Show(score, [.. ById(lotteryPointData).Zip(ById(pointRewardData), chestStateList).Select(ChestOf)]);

        PointChest ChestOf((List<int> Box, List<int> Reward, int State) chest)
        {
            var drawing = $"specialoffer_hero_draw_chest{(chest.Box[0] <= LastPlainBox ? 1 : 2)}";
            var state = (RewardState)chest.State switch
            {
                RewardState.Reached => ClaimState.Claimable,
                RewardState.Claimed => ClaimState.Claimed,
                _ => ClaimState.Running,
            };
            // The box number is cut off the reward: [2,301,5] becomes "[[301,5]]".
            return new(chest.Box[1], state, $"[[{chest.Reward[1]},{chest.Reward[2]}]]", () => claim(chest.Box[0]))
            {
                Look = (drawing + "_close", drawing + "_open"),
            };
        }
    }

    static IEnumerable<List<int>> ById(string entries) => ItemHelper.ParseItemStrToIntList(entries).OrderBy(entry => entry[0]);
}
