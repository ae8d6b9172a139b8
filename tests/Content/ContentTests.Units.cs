/*
 * Holds the rules for soldiers, heroes, their ranks and cards, and the texts of skills and boons,
 * checked across the tables as packed. Each rule is a query that picks the rows breaking it, so an
 * empty result means that the rule holds. Some rules compare a table with a second source: the
 * lines of the models, or the places that PlacesOf works out for a hero from the reward and shop
 * tables.
 */
using OrvTable;

namespace OrvTests;

// Soldiers and heroes, and how their cards are drawn and merged.
public sealed partial class ContentTests
{
    const int SoldierType = 2, Tiers = 4, FromAfar = 2;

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

        // The first comparison is made before the unequal sign, so a row is picked when just one
        // side is true: AttackType 2 with IsBack 0, or another AttackType with IsBack 1.
        Forbid("soldiers", "who fights from afar stands behind, and nobody else.",
            sTable.SoldiersById.Values.Where(row => row.AttackType == FromAfar != (row.IsBack == 1)));
        // A line counts only if its first word is "unit"; that test comes first because other
        // lines may have no second word.
        var shooters = WordsIn("models")
            .Where(words => words[0] == "unit" && words.Intersect(["attack.shoot", "attack.throw", "attack.cast"]).Any())
            .Select(words => words[1]).ToHashSet();
        Forbid("soldiers", "its figure strikes at another distance.",
            sTable.SoldiersById.Values.Where(row => row.AttackType == FromAfar != shooters.Contains($"{row.Mob}")));
        // Both lists are sorted, so their order is free, but repeats count: a place that PlacesOf
        // yields twice must stand twice in SourceHero.
        Forbid("soldiers", "its fragments come from other places.", sTable.SoldiersById.Values
            .Where(row => row.SourceHero.Count > 0 && row.Color <= Tiers)
            .Where(row => !row.SourceHero.Order().SequenceEqual(PlacesOf(row).Order())));
        Forbid("compound", Gap, Uncounted(sTable.CompoundByLevel));
        Forbid("rank_data", "a soldier's rank needs exactly one card.", sTable.RankDataById.Values
            .Where(row => sTable.SoldiersById[row.SoldiersId].SoldiersType == SoldierType)
            .Where(row => sTable.ItemById.Values
                .Count(item => item.ItemType == ItemHelper.ITEM_TYPE_SOLDIER && item.MappingId == row.Id) != 1));
        Forbid("rank_data", "no troop stands like this.", sTable.RankDataById.Values
            .Where(row => TroopPatterns.Find(row.FormationStyle, row.Number, row.FormationType) == null));
        // The index starts anew in each half. Of ten rows, the first six must be 1001 to 1006 and
        // the last four 2001 to 2004, in table order.
        Forbid("soldier_draw_card", "newcomers' draws count from 1001, the four tiers from 2001.",
            sTable.SoldierDrawCardByCardId.Values.SkipLast(Tiers).Where((row, index) => row.CardId != 1001 + index)
                .Concat(sTable.SoldierDrawCardByCardId.Values.TakeLast(Tiers).Where((row, index) => row.CardId != 2001 + index)));
        Forbid("lucky_bonus", "prices go by colour, and by the second and third pick.", sTable.LuckyBonusById.Values
            .Where(row => !Items(row.ColorPrice).Select(price => price[0]).SequenceEqual([1, 2, 3, 4])
                || !Items(row.Price).Select(price => price[2]).SequenceEqual([2, 3])));
        Forbid("compound_consume", "colours go from blue to yellow.",
            sTable.CompoundConsumeByGetCardQuality.Values.Where((row, index) => row.GetCardQuality != index + 2));
        // Only the first row is judged. If the least card offers 10, the greatest need must stay
        // below 30; 30 itself is reported.
        Forbid("compound", "three of the least cards must be more than the first rank needs.", sTable.CompoundByLevel.Values
            .Take(1).Where(row => Counts(row.NeedExp).Values.Max() >= 3 * Counts(row.OfferExp).Values.Min()));
    }

    // Chests have everybody, and the Muster Hall all but the heroes of the Vault.
    static IEnumerable<string> PlacesOf(Tab_Soldiers hero)
    {
        yield return "src_chest";
        if (sTable.StageLevelById.Values.Any(stage => Pays(stage.BonusReward))) yield return "src_road";
        yield return sTable.ActivityLotteryById.Values.Any(pool => pool.ModelShow == hero.Id) ? "src_vault" : "src_recruit";
        if (sTable.DailyBossById.Values.Any(beast => Pays(beast.Reward))) yield return "src_hunt";
        if (sTable.GuildShopById.Values.Any(good => RankIds.UnitOf(good.ItemId) == hero.Id)) yield return "src_guild";
        // This yields once for each good, not once for each shop, unlike the checks with Any
        // around it.
        foreach (var good in sTable.ExchangeShopById.Values.Where(good => RankIds.UnitOf(good.ItemId) == hero.Id))
            yield return good.ShopId == GameConstant.EXCHANGE_SHOP_TARNSTONE_ID ? "src_shop" : "src_stall";
        // Both tables share one condition, so a hero paid by both still gets a single "src_event".
        if (sTable.ActivitySignById.Values.Any(day => Pays(day.Reward))
            || sTable.ActivitySevenTargetTaskPointById.Values.Any(box => Pays(box.Reward))) yield return "src_event";

        // Only the first number of each entry, the item's id, is looked at; its unit must be this
        // hero, whatever the count.
        bool Pays(string reward) => Items(reward).Any(item => RankIds.UnitOf(item[0]) == hero.Id);
    }

    [Fact]
    public void Skills_and_boons_are_described_as_what_they_are()
    {
        // Two heroes share a skill if one is the gilded likeness of the other.
        var heroes = UnitRules.All(OrvGame.SoldierType.Hero).Where(hero => !hero.IsOfWallet)
            .Select(hero => (Name: English(hero.Name).Split(' ')[0], Skills: hero.Showskill)).ToList();
        // Each skill is held against each hero by the first word of the hero's English name, so
        // "Anna the Bold" would be sought as "Anna".
        Forbid("skill_base", "its text tells of another hero.",
            from skill in sTable.SkillBaseById.Values
            from hero in heroes
            where English(skill.DescId).Contains(hero.Name) && !hero.Skills.Contains($"{skill.Id}")
            select (ITableSerializable)skill);
        // A buff may have several attributes, and the text must contain the English name of each
        // one, in the same case.
        Forbid("item", "its text names another attribute.",
            from boon in sTable.ItemById.Values
            where boon.ItemType == ItemHelper.ITEM_TYPE_ATTRIBUTE_BUFF
            from attribute in sTable.AttributeBuffById[boon.MappingId].AttributeId
            where !English(boon.Desc).Contains(English(sTable.AttributeEnumById[attribute].Name))
            select (ITableSerializable)boon);

        static string English(string key) => sTable.DictionariesById[key].EN;
    }
}
