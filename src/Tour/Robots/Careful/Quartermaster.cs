/*
 * Prepares the formation through the game's own screens. LineUp first settles the hero, then asks
 * NextMove for one step at a time, performs it and asks again, because each step changes the bench
 * and field that the next is judged by. Merges come before placing, and placing before the
 * ordering of rows. The cares listed in robot.Neglected are left out, and no move left means the
 * army is ready.
 */
using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvTour;

/// <summary>Makes the army ready for a battle: merges, fields the best troops and hero, and orders the rows.</summary>
sealed class Quartermaster(CarefulRobot robot)
{
    /// <summary>
    /// Bounds the loop in LineUp, which throws if a move is still wanted after 200 have been made.
    /// </summary>
    const int MostMoves = 200;

    // Warriors, assassins, supports and the ranged, by their numbers in the table.
    static readonly int[] sFromFront = [1, 3, 4, 2];

    static CampManager Camp => CampManager.Instance;

    static IEnumerable<Item> Bench => Camp.GetSortedCards().Where(card => Camp.IsCompatibleInCurrentFormation(card.SoldierId()));

    static List<(FormationCell Cell, int Card)> Field =>
    [
        .. CampFormation.Places().Where(Camp.CurFormation.Holds).Select(place =>
            (new FormationCell(place.Row, place.Column), Camp.CurFormationData[place.Row, place.Column]!.GetRankDataId())),
    ];

    public void LineUp()
    {
        ChooseHero();
        // With nothing to do, the camp is not opened at all.
        if (NextMove() == null) return;
        robot.Do("campBtn");
        for (var moves = 0; robot.FollowTo<CampUI>() && NextMove() is { } move; moves++)
        {
            if (moves == MostMoves) throw new PlaythroughException("The line-up does not come to rest.");
            move();
        }
        robot.BackTo<MainBattleUI>();
    }

    static int PowerOf(Item card) => RankIds.PowerOf(RankIds.Of(card.SoldierId(), card.SoldierLevel()));

    // A troop that stands in the wrong row, and a cell of its own row that is free or holds another such troop.
    static (FormationCell From, FormationCell To)? Misplaced()
    {
        // The sorted troops are dealt onto the unlocked cells in the order of Places, which
        // settles how many of each card belong in each row. Only the row matters, not the column.
        var field = Field;
        var wanted = from troop in field
                     let profession = TableManager.GetSoldiersByID(RankIds.UnitOf(troop.Card))!.Profession
                     orderby Array.IndexOf(sFromFront, profession), RankIds.PowerOf(troop.Card) descending, troop.Card
                     select troop.Card;
        var open = CampFormation.Places().Where(place => Camp.CurFormation.CheckRowColInUnlockArea(place.Row, place.Column));
        foreach (var row in open.Zip(wanted).GroupBy(pair => pair.First.Row))
        {
            var missing = row.Select(pair => pair.Second).ToList();
            var cells = open.Where(place => place.Row == row.Key).Select(place => new FormationCell(place.Row, place.Column));
            // Remove strikes a card from missing for each cell that already holds one wanted in
            // this row. The other cells are spare, empty ones included. ToList makes this happen
            // before missing is tested below.
            var spare = cells.Where(cell => !missing.Remove(field.Find(troop => troop.Cell == cell).Card)).ToList();
            // The same card may also stand rightly in this row, so the one to move is sought only
            // in rows with a lower number. Occupied spare cells are preferred to empty ones.
            if (missing is [var card, ..])
                return (field.Find(troop => troop.Card == card && troop.Cell.row < row.Key).Cell,
                    spare.OrderByDescending(cell => Camp.CurFormation.Holds((cell.row, cell.column))).First());
        }
        return null;
    }

    /// <summary>
    /// Returns the next step without performing it, or null when none is left. LineUp also uses it
    /// as a mere test.
    /// </summary>
    Action? NextMove()
    {
        if (!UnlockSystemHelper.IsMergeSoldierUnlock()) return null;
        return (robot.Neglected.Contains(Care.MergeTroops) ? null : NextMerge())
            ?? (robot.Neglected.Contains(Care.PlaceTroops) ? null : NextPlacing());
    }

    Action? NextMerge()
    {
        if (Bench.Any(Camp.IsCanMerge)) return MergeAll;
        return Camp.GetAllCanMergeFormationCells().ToList() is [var one, var equal, ..]
            ? () => Merging(() => Drag(one.Pixel(), equal.Pixel())) : null;
    }

    Action? NextPlacing()
    {
        if (Bench.MaxBy(PowerOf) is { } best)
        {
            // In a full formation the weakest troop is only dragged out to the screen's edge; a
            // later call finds room and sends the best card. The comparison is strict, since equal
            // cards would otherwise change places without end.
            if (!Camp.CurFormation.IsFormationFull) return () => Send(best);
            var weakest = Field.MinBy(troop => RankIds.PowerOf(troop.Card));
            if (PowerOf(best) > RankIds.PowerOf(weakest.Card))
                return () => Drag(weakest.Cell.Pixel(), new(Screen.Size.X / 2, 1));
        }
        return Misplaced() is var (from, to) ? () => Drag(from.Pixel(), to.Pixel()) : null;
    }

    void MergeAll() => Merging(() =>
    {
        robot.Do("mergeBtn");
        robot.Try("okBtn");
    });

    /// <summary>
    /// Merges are counted by the soldiers that vanish, as two become one: from 8 down to 5 counts
    /// as 3. The merge must therefore be finished when the action returns.
    /// </summary>
    void Merging(Action merge)
    {
        var before = Camp.GetSoldierList().Count;
        merge();
        robot.Diary.Merges += before - Camp.GetSoldierList().Count;
    }

    void Send(Item card) => robot.Seek<SoldierCardUI>(Scenes.Find<CampUI>()!.gridView, shown => shown.ItemData?.ID == card.ID);

    void Drag(Vector2 from, Vector2 to)
    {
        Hands.Drag(from, to);
        // Waits a little longer than the drag lasts, so that the next move is chosen from its
        // result.
        robot.Look(Hands.DragSeconds + .1);
    }

    void ChooseHero()
    {
        var heroes = PlayerProxy.Instance.GetItemListByType(ItemHelper.ITEM_TYPE_HERO)
            .Where(hero => Camp.IsCompatibleInCurrentFormation(hero.SoldierId()) && !hero.IsInCoolDown());
        // Formations for several heroes are left alone here, as is one for which no compatible
        // hero is out of cooldown.
        if (Camp.IsCurFormationSupportMuliHeros || heroes.MaxBy(PowerOf) is not { } best) return;
        var leader = Camp.CurHeroCell;
        if (robot.Neglected.Contains(leader == null ? Care.SendHero : Care.ChangeHero)) return;
        // A leader of equal power stays, which spares a needless change.
        if (leader != null && RankIds.PowerOf(RankIds.Of(leader.heroId, leader.level)) >= PowerOf(best)) return;
        robot.TapPlatform(leader?.slot ?? HeroSlot.Left);
        robot.Look();
        if (!robot.FollowTo<CampHeroListUI>()) return;
        robot.Seek<BoxCardItem>(Scenes.Find<CampHeroListUI>()!.loopGridView, card => card.mData?.ID == best.ID);
        robot.Do("confirmBtn");
    }
}
