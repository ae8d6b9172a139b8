/*
 * Derives the player's level from the experience items in the bag and hands out a reward for each
 * level once. Settle compares the bag's count with the one last seen and, if it changed, stores
 * the new level, against which Claim then checks. Rewards go into the bag, where PowerBonus finds
 * the buffs among them.
 */
using Logic;

namespace OrvServer;

partial class Player
{
    public int Level { get; set; } = 1;
    public long ExperienceSeen { get; set; } // the level above belongs to it
    public HashSet<int> ClaimedLevels { get; set; } = [];
}

/// <summary>The player's own level with its rewards.</summary>
class PlayerLevelHandlers : Handlers
{
    [Handles("logic-claimed_player_level_info")]
    S2C_ClaimedPlayerLevelInfo Look(Player player, C2S_ClaimedPlayerLevelInfo request) =>
        new() { ClaimedLevelID = { player.ClaimedLevels } };

    [Handles("logic-claim_player_level_reward")]
    S2C_ClaimPlayerLevelReward Claim(Player player, C2S_ClaimPlayerLevelReward request)
    {
        var row = TableManager.GetPlayerLevelByID(request.LevelID)
            ?? throw new Refusal(ErrorCode.PlayerLevelExpNotConfigured);
        // Levels up to the player's own can be claimed in any order; a lower one left unclaimed
        // doesn't block a higher one.
        if (row.LevelId > player.Level) throw new Refusal(ErrorCode.PlayerLevelExpTooLower);
        if (!player.ClaimedLevels.Add(row.LevelId)) throw new Refusal("That reward has been claimed");
        return new S2C_ClaimPlayerLevelReward
        {
            AddItems = { player.Bag.Add(Rewards(row.Reward).Concat(Rewards(row.AttributeReward)), Now) },
        };
    }

    // The levels' rewards lie in the bag as buffs.
    public override double PowerBonus(Player player) => player.Bag.Items.Sum(item =>
        TableManager.GetItemByID(item.TempID) is { ItemType: ItemHelper.ITEM_TYPE_ATTRIBUTE_BUFF } buff
            ? item.Count * Power.ShareOfBuff(buff.MappingId) : 0);

    public override void Settle(Player player)
    {
        var experience = player.Bag.Count(PlayerExperience.ItemId);
        if (experience == player.ExperienceSeen) return;
        // The level follows from the total, not from the gain, so it can rise by several at once
        // or fall.
        var (before, after) = (player.Level, PlayerExperience.LevelOf(experience));
        (player.ExperienceSeen, player.Level) = (experience, after);
        // A rise from 3 to 5 sends one message with both numbers; a fall is stored without one.
        if (after > before) Push("logic-player_level", new S2C_UpdatePlayerLevel { PreLevel = before, CurrentLevel = after });
    }
}
