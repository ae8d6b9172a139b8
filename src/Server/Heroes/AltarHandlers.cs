/*
 * Turns three soldier cards of the colour that the recipe needs, and a price, into one soldier of
 * the requested colour. Smelt checks everything about the request first, then takes the cards, is
 * paid, and draws the result.
 */
using Logic;

namespace OrvServer;

/// <summary>Three soldiers of one colour become one of the next.</summary>
class AltarHandlers : Handlers
{
    [Handles("logic-compound_soldier", Function = "altar")]
    S2C_CompoundSoldier Smelt(Player player, C2S_CompoundSoldier request)
    {
        var colour = request.Quality;
        var recipe = TableManager.GetCompoundConsumeByID(colour) ?? throw new Refusal($"The altar makes no colour {colour}");
        if (player.ClearedLevel < Smelting.StageOf(colour)) throw new Refusal($"No soldier of colour {colour} is open yet");
        if (request.CompoundSoldiers.Count != Smelting.Cards) throw new Refusal("The altar takes three soldiers");

        // ToList makes Take run here, once for each card, so the cards leave the bag before the
        // price is paid.
        var cards = request.CompoundSoldiers.Select(card => Take(player, card.ID, recipe.NeedCardQuality)).ToList();
        var templates = cards.ConvertAll(card => card.TempID);
        var paid = player.Pay([Smelting.Price(colour, templates)]);
        // The cards given up decide the chances of each rank. The colour is not left to chance, as
        // it is the only entry in the dictionary below.
        var rank = Game.Chance.Pick(Smelting.Chances(colour, templates), chance => chance.Percent).Level;
        var made = Game.Chance.PickSoldier(player, new Dictionary<int, double> { [colour] = 1 }, rank);
        player.Did("altar", grade: colour);
        return new S2C_CompoundSoldier { ConsumeItems = { cards, paid }, AddItems = { player.Bag.Add([(made, 1)], Now) } };
    }

    static Item Take(Player player, ulong id, int colour)
    {
        if (player.Bag.FindOfType(id, ItemHelper.ITEM_TYPE_SOLDIER) is not { } card || UnitRules.ColourOf(card.TempID) != colour)
            throw new Refusal($"No soldier {id} of colour {colour}");
        player.Discard(card);
        return card;
    }
}
