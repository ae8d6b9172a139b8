/*
 * Checks two decisions of the camp on cards made up in the test. A MergePlan gets a formation, a
 * library and functions that look up, rank and number cards; its steps are then replayed on the
 * formation and the grown ranks compared. CardSorting.ForCamp gets a fixed handful of cards, and
 * the order of their template ids is compared with the expected one. Both tests need an open
 * ClientStage.
 */
using Logic;

namespace OrvTests;

/// <summary>What the camp decides without a field: the plan of all merges, and the order of the cards.</summary>
[Collection("host")]
public class CampRulesTests
{
    const int Highest = 12;

    // Ranks on the field and among the cards, "s" for the other unit.
    [Theory]
    [InlineData("1", "1 1 1", "3", 3)]
    [InlineData("1", "1 2", "3", 2)]
    [InlineData("3", "1 1", "3", 1)] // the cards alone
    [InlineData("1 1", "1", "2 1", 1)]
    [InlineData("12", "12 12", "12", 0)]
    [InlineData("1", "s1 s1 s1", "1", 1)]
    [InlineData("1", "", "1", 0)]
    public void A_plan_lets_the_field_grow_first(string field, string cards, string grown, int steps)
    {
        using var stage = new ClientStage();
        var owned = new Dictionary<ulong, Item>();
        // Key and ID are both counted before the card is added, so they agree and begin at 1. "s1"
        // becomes the first rank of Slinger, "2" the second of Militia.
        Item Own(string rank) => owned[(ulong)owned.Count + 1] = new()
        {
            ID = (ulong)owned.Count + 1, Count = 1,
            TempID = (rank[0] == 's' ? Slinger : Militia) + int.Parse(rank.TrimStart('s')) - 1,
        };
        var formation = new CampFormation(FormationKind.All[0]);
        foreach (var (column, rank) in field.Split(' ').Index()) formation.Data[5, column + 1] = CampManager.MakeTroop(Own(rank));
        var library = cards.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Own).ToArray();

        // Each merged card gets an id of its own, counted up from NEWITEMIDSTART.
        var made = CampManager.NEWITEMIDSTART;
        var plan = new MergePlan(formation, library, owned.GetValueOrDefault, RankCard, () => ++made);
        Assert.Equal(steps, plan.Steps.Count);
        // The order matters, since a step may use what an earlier one made: four cards of rank 1
        // become two of rank 2 and then one of rank 3, three steps in all.
        foreach (var step in plan.Steps) formation.Replace(step.newSoldier, step.Soldiers);
        Assert.Equal(grown, string.Join(' ', field.Split(' ').Select((_, column) =>
            $"{formation.Data[5, column + 1]!.GetRankDataId() % 100}")));
        Assert.All(plan.Steps, step => Assert.Equal(step.soldier1.TempID, step.soldier2.TempID));
        var used = plan.Steps.SelectMany(step => step.Soldiers).Select(card => card.ID).ToArray();
        // No card may be spent twice, neither an owned one nor one made on the way.
        Assert.Equal(used.Distinct(), used);

        // Zero means that there is no such rank. 13 lies above Highest, so three cards of rank 12
        // give no step.
        static int RankCard(int rank) => rank % 100 <= Highest ? rank : 0;
    }

    // The last formation takes only the second unit.
    [Theory]
    [InlineData(FormationType.Pve, false, "111070103 111160102 111080102 111080102 111070101")]
    [InlineData(FormationType.Pve, true, "111160102 111070103 111080102 111080102 111070101")]
    [InlineData(FormationType.Sp2, true, "111080102 111080102 111160102 111070103 111070101")]
    public void Cards_are_listed_by_stars_or_by_colour_and_those_without_a_place_last(
        FormationType formation, bool byColour, string order)
    {
        using var stage = new ClientStage();
        // The position becomes the ID, so the two equal cards have 1 and 4.
        int[] cards = [111070101, 111080102, 111160102, 111070103, 111080102];
        var sorted = CardSorting.ForCamp(cards.Select((card, id) => new Item { ID = (ulong)id, TempID = card }),
            new(FormationKind.All.Single(kind => kind.Type == formation)), byColour).ToArray();
        Assert.Equal(order, string.Join(' ', sorted.Select(card => card.TempID)));
        var equals = sorted.Where(card => card.TempID == 111080102).ToArray();
        // Among equal cards the higher ID comes first, here 4 before 1.
        Assert.True(equals[0].ID > equals[1].ID);
    }
}
