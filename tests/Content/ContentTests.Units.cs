using OrvTable;

namespace OrvTests;

// Soldiers and heroes, and how their cards are drawn and merged.
public sealed partial class ContentTests
{
    const int SoldierType = 2, Tiers = 4;

    [Fact]
    public void The_rows_of_units_fit_their_readers()
    {
        Refer("soldiers", "Mob", "models_act");
        Refer("soldiers", "Unlock", "unlock");
        Refer("soldiers", "Showskill", "skill_base");
        Refer("soldiers", "SkillId", "skill_config");
        Refer("soldiers", "SkillId", "skill_config_monster");
        Refer("soldiers", "Source", "source");
        Refer("rank_data", "SoldiersId", "soldiers");
        Refer("rank_data_monster", "SoldiersId", "soldiers");
        Refer("attribute_buff", "AttributeId", "attribute_enum");

        Forbid("compound", Gap, Uncounted(sTable.CompoundByLevel));
        Forbid("rank_data", "a soldier's rank needs exactly one card.", sTable.RankDataById.Values
            .Where(row => sTable.SoldiersById[row.SoldiersId].SoldiersType == SoldierType)
            .Where(row => sTable.ItemById.Values
                .Count(item => item.ItemType == ItemHelper.ITEM_TYPE_SOLDIER && item.MappingId == row.Id) != 1));
        Forbid("rank_data", "no troop stands like this.", sTable.RankDataById.Values
            .Where(row => TroopPatterns.Find(row.FormationStyle, row.Number, row.FormationType) == null));
        Forbid("soldier_draw_card", "newcomers' draws count from 1001, the four tiers from 2001.",
            sTable.SoldierDrawCardByCardId.Values.SkipLast(Tiers).Where((row, index) => row.CardId != 1001 + index)
                .Concat(sTable.SoldierDrawCardByCardId.Values.TakeLast(Tiers).Where((row, index) => row.CardId != 2001 + index)));
        Forbid("lucky_bonus", "prices go by colour, and by the second and third pick.", sTable.LuckyBonusById.Values
            .Where(row => !Items(row.ColorPrice).Select(price => price[0]).SequenceEqual([1, 2, 3, 4])
                || !Items(row.Price).Select(price => price[2]).SequenceEqual([2, 3])));
        Forbid("compound_consume", "colours go from blue to yellow.",
            sTable.CompoundConsumeByGetCardQuality.Values.Where((row, index) => row.GetCardQuality != index + 2));
        Forbid("compound", "three of the least cards must be more than the first rank needs.", sTable.CompoundByLevel.Values
            .Take(1).Where(row => Counts(row.NeedExp).Values.Max() >= 3 * Counts(row.OfferExp).Values.Min()));
    }
}
