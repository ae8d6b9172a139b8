using Logic;

namespace OrvServer;

/// <summary>The strength of an army, as the client shows it.</summary>
static class Power
{
    const double Whole = 10_000; // shares stand in the tables as parts of this

    // The shares of hit points, attack and defence.
    static readonly int[] CountedAttributes = [10001, 10002, 10003];

    /// <summary>Without bonuses. A hero has the level of the card with the same id.</summary>
    public static int Of(Formation formation, IEnumerable<Item> heroCards)
    {
        var troops = formation.Row.SelectMany(row => row.Col).Select(place => RankIds.OfCard(place.TempID));
        var heroes = formation.Heros.Select(hero =>
            UnitRules.RankOfHero(RankIds.OfCard(hero.TempID), heroCards.FirstOrDefault(card => card.ID == hero.ID)?.Level ?? 1));
        return troops.Concat(heroes).Sum(RankIds.PowerOf);
    }

    /// <summary>The share by which a row of the buff table raises the power: the mean of three attributes.</summary>
    public static double ShareOfBuff(int buffId) => TableManager.GetAttributeBuffByID(buffId) is { } buff
        ? ShareOf(buff.AttributeId.Zip(buff.ModifyValue)) : 0;

    public static double ShareOf(IEnumerable<(int Attribute, int Value)> additions) =>
        additions.Where(more => CountedAttributes.Contains(more.Attribute)).Sum(more => more.Value)
        / Whole / CountedAttributes.Length;
}
