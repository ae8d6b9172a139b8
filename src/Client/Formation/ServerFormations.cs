/*
 * Converts between the server's Formation message, with its rows of card places and its hero list,
 * and the client's grid of troops. Reading goes through TroopAt for the player's own formations
 * and for an enemy's alike, but heroes differ: the player's are looked up in his bag, an enemy's
 * are taken from the message. Writing starts with BuildEmptyFormation, into which
 * GetLogicFormation puts the troops. Both directions use sSlots to match hero slots with
 * positions.
 */
using Logic;

namespace OrvGame;

/// <summary>Turns the formations that the server keeps into ours and back. It knows cards; we know troops.</summary>
public static class ServerFormations
{
    // In the order of the server's positions.
    static readonly HeroSlot[] sSlots = Enum.GetValues<HeroSlot>();

    /// <summary>
    /// A position is the slot's index in sSlots, which Enum.GetValues sorts by value, so
    /// renumbering HeroSlot can change what the server is told. A slot that isn't found becomes
    /// position 0.
    /// </summary>
    public static HeroPosType TransHeroPosType(HeroSlot slot) => (HeroPosType)Math.Max(0, Array.IndexOf(sSlots, slot));

    /// <summary>
    /// An index outside sSlots yields the default 0, and 0 turns into Left.
    /// </summary>
    public static HeroSlot TransHeroSlot(HeroPosType posType) =>
        sSlots.ElementAtOrDefault((int)posType) is var slot and not 0 ? slot : HeroSlot.Left;

    /// <summary>Fills an empty formation. Cards that no table or bag knows are left out; the heroes end at id 0.</summary>
    public static void TransServerFormationToFormation(Formation saved, CampFormation formation)
    {
        formation.Name = saved.Name;
        // Only places with a troop are written, and heroes are appended, so whatever the formation
        // already held would stay.
        foreach (var (row, column) in CampFormation.Places())
            if (TroopAt(saved, row, column) is { } troop) formation.Data[row, column] = troop;
        foreach (var hero in saved.Heros.TakeWhile(hero => hero.ID != 0))
        {
            if (PlayerProxy.Instance.GetItemById(hero.ID) is not { } item
                || TableManager.GetItemByID(item.TempID) is not { } card) continue;
            var heroId = RankIds.UnitOf(card.MappingId);
            formation.HeroCellList.Add(new(item.ID, item.TempID, heroId, item.Level, TransHeroSlot(hero.Pos)));
        }
    }

    /// <summary>Another player's formation as an enemy. His heroes' levels are those of the given cards.</summary>
    public static BattleFormation Parse2BattleFormation(BattleType battleType, Formation saved, IReadOnlyList<Item> items)
    {
        // Shifts the saved places within the battle's grid: row 0, column 0 goes to [4, 2], and
        // row 1, column 1 to [5, 3].
        const int BehindFront = 4, FromLeft = 2;
        var army = new BattleFormation(battleType)
        {
            formation = new FormationBigCell?[BattleConstants.FightScene.ROW_RED, BattleConstants.FightScene.COLUMN_RED],
        };
        foreach (var (row, column) in CampFormation.Places())
            army.formation[row + BehindFront, column + FromLeft] = TroopAt(saved, row, column);
        // A hero whose ID is not among the given cards gets level 1. Here an ID of 0 doesn't end
        // the list.
        army.SetHeroList([.. from hero in saved.Heros
                             let card = TableManager.GetItemByID(hero.TempID)
                             where card != null
                             let level = items.FirstOrDefault(item => item.ID == hero.ID)?.Level ?? 1
                             let heroId = RankIds.UnitOf(card.MappingId)
                             select new HeroCell(hero.ID, hero.TempID, heroId, level, TransHeroSlot(hero.Pos))]);
        // TroopAt gives null for an empty place and an unknown card alike, so cards without rank
        // data are gathered separately, once for each appearance.
        var troops = saved.Row.SelectMany(row => row.Col).Select(place => place.TempID);
        army.UnknownCards.AddRange(troops.Concat(saved.Heros.Select(hero => hero.TempID)).Where(card => card != 0
            && TableManager.GetRankDataByID(RankIds.OfCard(card)) == null));
        return army;
    }

    /// <summary>Its name and heroes, and places on which nobody stands.</summary>
    public static Formation BuildEmptyFormation(CampFormation formation)
    {
        var saved = new Formation { Name = formation.Name };
        saved.Heros.AddRange(formation.HeroCellList.Select(hero =>
            new Formation.Types.Hero { ID = hero.ID, TempID = hero.itemId, Pos = TransHeroPosType(hero.slot) }));
        // Every place gets a Pos, so GetLogicFormation can index rows and columns directly.
        for (var row = 0; row < GameConstant.MAX_BIG_CELL_ROW; row++)
        {
            saved.Row.Add(new Formation.Types.Row());
            for (var column = 0; column < GameConstant.MAX_BIG_CELL_COLUMN; column++)
                saved.Row[row].Col.Add(new Formation.Types.Pos());
        }
        return saved;
    }

    /// <summary>Null while it holds a troop whose card the server has not made yet.</summary>
    public static Formation? GetLogicFormation(CampFormation formation, Func<int, int> itemOfRank)
    {
        var saved = BuildEmptyFormation(formation);
        for (var row = 0; row < GameConstant.MAX_BIG_CELL_ROW; row++)
            for (var column = 0; column < GameConstant.MAX_BIG_CELL_COLUMN; column++)
            {
                if (formation.Data[row, column] is not { cells.Count: > 0 } troop) continue;
                // A single troop with id 0 or a client-made id gives up the whole formation,
                // instead of leaving a gap in it.
                if (troop.uniqueId is 0 or >= CampManager.NEWITEMIDSTART) return null;
                saved.Row[row].Col[column] = new() { ID = troop.uniqueId, TempID = itemOfRank(troop.GetRankDataId()) };
            }
        return saved;
    }

    /// <summary>
    /// Rows or columns missing from the message count as empty, as does a TempID of 0. The troop
    /// keeps the server's ID as uniqueId, which GetLogicFormation sends back.
    /// </summary>
    static FormationBigCell? TroopAt(Formation saved, int row, int column)
    {
        if (saved.Row.ElementAtOrDefault(row)?.Col.ElementAtOrDefault(column) is not { TempID: not 0 } place
            || TableManager.GetItemByID(place.TempID) is not { } card) return null;
        var troop = BattleHelper.CreateFormationBigCell(card.MappingId);
        troop.uniqueId = place.ID;
        return troop;
    }
}
