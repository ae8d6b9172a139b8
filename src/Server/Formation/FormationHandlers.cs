/*
 * Keeps the player's formations: a grid of soldiers and a list of heroes, each naming a card by id
 * and template. Saves go through Keep, which has Check compare the formation with the bag before
 * it replaces the earlier one. Since a formation holds ids and not the cards themselves, a card
 * that leaves the bag must also be taken out through Discard, Vacate or Replace.
 */
using Logic;

namespace OrvServer;

partial class Player
{
    public Dictionary<int, Formation> Formations { get; set; } = []; // by FormationType

    /// <summary>
    /// Builds the full square of blank cells, so that WithOne can write to a cell by its index.
    /// </summary>
    public static Formation EmptyFormation()
    {
        var formation = new Formation();
        for (var row = 0; row < UnitRules.FormationSize; row++)
        {
            formation.Row.Add(new Formation.Types.Row());
            for (var column = 0; column < UnitRules.FormationSize; column++)
                formation.Row[row].Col.Add(new Formation.Types.Pos());
        }
        return formation;
    }

    static Formation WithOne(Item soldier)
    {
        var formation = EmptyFormation();
        var place = formation.Row[UnitRules.FrontRow].Col[UnitRules.MiddleColumn];
        (place.ID, place.TempID) = (soldier.ID, soldier.TempID);
        return formation;
    }

    /// <summary>Takes a soldier or a hero out of the bag and out of every formation.</summary>
    public void Discard(Item card)
    {
        Bag.Items.Remove(card);
        Vacate(card.ID);
    }

    /// <summary>
    /// A soldier's cell is zeroed and not removed, so that the others keep their positions; a hero
    /// leaves the list. One hero per formation is enough, as Check lets no card in twice.
    /// </summary>
    public void Vacate(ulong card)
    {
        foreach (var formation in Formations.Values)
        {
            foreach (var place in formation.Row.SelectMany(row => row.Col))
                if (place.ID == card) (place.ID, place.TempID) = (0, 0);
            if (formation.Heros.FirstOrDefault(hero => hero.ID == card) is { } gone) formation.Heros.Remove(gone);
        }
    }

    // The new card stands where the foremost of the two stood, so that no formation names a card that is gone.
    public void Replace(Item first, Item second, Item merged)
    {
        foreach (var formation in Formations.Values)
        {
            var successor = merged;
            // Rows are visited from the last to the first. The first match takes the merged card,
            // and the second is emptied because successor is null by then. A formation with only
            // one of the two gets the merged card in that place.
            foreach (var place in formation.Row.Reverse().SelectMany(row => row.Col))
            {
                if (place.ID != first.ID && place.ID != second.ID) continue;
                (place.ID, place.TempID) = (successor?.ID ?? 0, successor?.TempID ?? 0);
                successor = null;
            }
        }
    }
}

/// <summary>Formations as the player last saved them.</summary>
class FormationHandlers : Handlers
{
    const int MaxName = 32;

    [Handles("logic-save_formationlist")]
    S2C_SaveFormationList Save(Player player, C2S_SaveFormationList request)
    {
        foreach (var (type, formation) in request.Formations) Keep(player, type, formation);
        return new S2C_SaveFormationList();
    }

    [Handles("logic-save_formation")]
    S2C_SaveFormation SaveOne(Player player, C2S_SaveFormation request)
    {
        // A request without a formation stores an empty one under that type.
        Keep(player, (int)request.FormationType, request.Formation ?? new Formation());
        return new S2C_SaveFormation();
    }

    static void Keep(Player player, int type, Formation formation)
    {
        // The type becomes a key of the saved dictionary, so undefined numbers are refused. Both
        // checks come before the assignment, and a refusal leaves the earlier formation in place.
        if (!Enum.IsDefined((FormationType)type)) throw new Refusal($"No formation {type}");
        Check(player.Bag, formation);
        player.Formations[type] = formation;
    }

    static void Check(Bag bag, Formation formation)
    {
        // Smaller grids are allowed, larger ones not.
        if (formation.Row.Count > UnitRules.FormationSize || formation.Row.Any(row => row.Col.Count > UnitRules.FormationSize)
            || formation.Heros.Count > TriadRules.MostHeroes || formation.Name.Length > MaxName)
            throw new Refusal("The formation is too large");

        var soldiers = formation.Row.SelectMany(row => row.Col).Where(cell => cell.TempID != 0)
            .Select(cell => (cell.ID, cell.TempID, Type: ItemHelper.ITEM_TYPE_SOLDIER));
        var heroes = formation.Heros.Select(hero => (hero.ID, hero.TempID, Type: ItemHelper.ITEM_TYPE_HERO));
        var placed = new HashSet<ulong>();
        foreach (var (id, template, type) in soldiers.Concat(heroes))
        {
            // A card missing from the bag gives null and fails the first test. The set spans
            // soldiers and heroes, and Add returns false for an id that was already placed.
            if (bag.Find(id)?.TempID != template || ItemHelper.GetItemType(template) != type || !placed.Add(id))
                throw new Refusal($"Card {id} can't stand there");
        }
    }
}
