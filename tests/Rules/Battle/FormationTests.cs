/*
 * Checks formations from the single troop up to what the server has stored. Troops are read from
 * text, filled by pattern, mirrored and measured in a grid. The tests of the camp go through the
 * nested Camp, which sets a stage, initialises the shared CampManager and hands out cards that
 * find their places at once. Saved formations are then damaged on purpose and loaded again to see
 * which troops remain. Places are written as row and column, with row 5 in front.
 */
using Logic;

namespace OrvTests;

[Collection("host")]
public class FormationTests
{
    /// <summary>
    /// The number before the star is the style, and each soldier's third value is his place.
    /// Written text is ordered by place and filled up with ones: "7,1,4,2" goes behind four empty
    /// places as "7,1,4,2,1,1,1". Place 9 doesn't exist among nine, so that soldier is read and
    /// counted but not written.
    /// </summary>
    [Theory]
    [InlineData("0*|||1001,5,3,1,1,1,5|1001,5,4,1.5,1,1,5|1001,5,5,1,1,1,5||||", 3, "")]
    [InlineData("3*7,1,2|7,1,0|", 2, "3*7,1,0,1,1,1,1||7,1,2,1,1,1,1|||||||")]
    [InlineData("0*7,1,4,2|", 1, "0*||||7,1,4,2,1,1,1|||||")]
    [InlineData("0*7,1,9|", 1, "-")]
    [InlineData("", 0, "-")]
    public void A_troop_is_read_from_its_text_and_written_alike(string text, int soldiers, string written)
    {
        var troop = new FormationBigCell { StringValue = text };
        Assert.Equal(soldiers, troop.cells.Count);
        // In the data "" stands for the same text again and "-" for no text at all.
        Assert.Equal(written switch { "" => text, "-" => "", _ => written }, troop.StringValue);
    }

    [Theory]
    [InlineData(111070101, FormationCellStyle.Nine, new[] { 3, 4, 5 })]
    [InlineData(111170101, FormationCellStyle.Nine, new[] { 1, 6, 8 })]
    [InlineData(111070107, FormationCellStyle.Nine, new[] { 0, 1, 2, 3, 4, 5, 6, 7, 8 })]
    [InlineData(111080103, FormationCellStyle.Nine, new[] { 3, 4, 5 })]
    [InlineData(111180101, FormationCellStyle.Two, new[] { 0, 1 })]
    [InlineData(999999901, FormationCellStyle.Nine, new int[0])]
    public void A_rank_tells_how_many_stand_where(int rank, FormationCellStyle style, int[] places)
    {
        using var field = new BattleField();
        var troop = BattleHelper.CreateFormationBigCell(rank);
        Assert.Equal(style, troop.style);
        Assert.Equal(places, troop.cells.Select(soldier => soldier.index));
        // A troop without soldiers has no rank, so the unknown id comes back as 0.
        Assert.Equal(places.Length == 0 ? 0 : rank, troop.GetRankDataId());
    }

    /// <summary>
    /// The smaller of size and soldiers decides: a pattern of 7 with 4 soldiers fills four places,
    /// a pattern of 4 with 9 soldiers also four. Zero soldiers still give one. Mirroring turns each
    /// line round: 0 and 2 change places in lines of three, 0 and 1 in lines of two.
    /// </summary>
    [Theory]
    [InlineData(FormationCellStyle.Nine, 7, 4, new[] { 0, 2, 3, 4 }, new[] { 2, 0, 5, 4 })]
    [InlineData(FormationCellStyle.Six, 4, 9, new[] { 0, 2, 3, 5 }, new[] { 1, 3, 2, 4 })]
    [InlineData(FormationCellStyle.Two, 2, 0, new[] { 0 }, new[] { 1 })]
    public void A_troop_is_filled_by_its_pattern_and_mirrored_in_a_copy(FormationCellStyle style, int size, int soldiers,
        int[] places, int[] mirrored)
    {
        // The soldier at place 8 is there to be replaced; he must not be left after Fill.
        var troop = new FormationBigCell { StringValue = "0*7,1,8|", uniqueId = 5 };
        troop.Fill(1001, 5, style, size, soldiers);
        var copy = troop.CloneLeft();
        Assert.Equal(places, troop.cells.Select(soldier => soldier.index));
        Assert.Equal(mirrored, copy.cells.Select(soldier => soldier.index));
        // Mirrored twice, the troop is the same again. The copy doesn't take over the unique id 5.
        Assert.Equal((troop.StringValue, 0ul), (copy.CloneRight().StringValue, copy.uniqueId));
    }

    [Fact]
    public void A_grid_tells_how_far_its_troops_reach()
    {
        // A soldier with id 0 counts as nobody, so a place with such a troop is as good as empty.
        const string Troop = "0*7,1,4|", Nobody = "0*0,1,4|";
        string[][] text = [[Nobody, "", "", ""], ["", Troop, Troop, ""], ["", "", "", ""], ["", "", "", Troop]];
        var grid = Level.CloneFormation(FormationBigCell.ReadGrid(text))!;
        Assert.Equal((2, 1), (Level.GetFormationMaxRow(grid), Level.GetFormationMinRowIndex(grid)));
        Assert.Equal((1, 3), Level.GetFormationLimitColumnIndex(grid));
        // First and last column with a troop. A row without any gives (9, 0), the first greater
        // than the last, and that includes the row where only Nobody stands.
        Assert.Equal([(9, 0), (1, 2), (9, 0), (3, 3)], text.Select((_, row) => Level.GetFormationRowLimitIndex(grid, row)));
    }

    [Theory]
    [InlineData(1, 9, 1)]
    [InlineData(5, 9, 1)]
    [InlineData(6, 16, 0)]
    [InlineData(13, 20, 0)]
    [InlineData(31, 36, 0)]
    public void The_field_grows_with_the_road(int stage, int cells, int offset)
    {
        using var camp = new Camp(stage);
        var area = camp.Road.CellUnlock;
        Assert.Equal((cells, offset), (area.MaxCount, area.OffSet));
        // Counts the open places one by one, so that Contains and MaxCount can't drift apart.
        Assert.Equal(cells, CampFormation.Places().Count(place => area.Contains(place.Row, place.Column)));
        // With fewer steps the last one opens everything.
        camp.Road.Init([5]);
        // The 5 is the last stage before the growth: stage 5 still has 9 places, stage 6 has all
        // 36.
        Assert.Equal(stage > 5 ? 36 : 9, camp.Road.CellUnlock.MaxCount);
    }

    [Fact]
    public void New_cards_take_the_next_places_from_the_front()
    {
        using var camp = new Camp(1, Militia, Slinger, Slinger, Militia, Ysolde);
        // Stage 1 opens three columns, so the fourth soldier begins the next row. The hero takes
        // no place in the grid.
        Assert.Equal([(5, 1), (5, 2), (5, 3), (4, 1)], camp.Troops());
        Assert.Equal(Ysolde / 100, Assert.Single(camp.Road.HeroCellList).heroId);
        Assert.Empty(CampManager.Instance.NewSoldierCardLibrary);
        Assert.True(CampManager.Instance.AutoAddBattleFormationSoldierIDDic.RemoveAutoAddBattleFormationItem(0, id: 1));
        // The first removal has taken the note of this card away, so a second one finds nothing.
        Assert.False(CampManager.Instance.AutoAddBattleFormationSoldierIDDic.RemoveAutoAddBattleFormationItem(0, id: 1));
    }

    [Fact]
    public void What_the_server_kept_comes_back_without_cards_that_are_gone()
    {
        using var camp = new Camp(1, Militia, Slinger, Ysolde);
        var saved = ServerFormations.GetLogicFormation(camp.Road, CampManager.Instance.GetItemIdByRankId)!;
        // Row and column are the same here as in the camp; nothing is mirrored on the way to the
        // server.
        Assert.Equal(Slinger, saved.Row[5].Col[2].TempID);
        saved.Row[0].Col[3] = saved.Row[5].Col[1].Clone(); // the same card twice
        saved.Row[4].Col[1] = new() { ID = 77, TempID = Militia }; // a card that the player does not own
        saved.Heros.Add(new Formation.Types.Hero { ID = 78, TempID = Ysolde });

        var store = new FormationStore();
        store.Load([new(0, saved), new(4711, saved)]);
        // Of the card saved twice the one at (0, 3) stays and the one at (5, 1) goes. Card 77 is
        // dropped because nobody owns it.
        Assert.Equal([(5, 2), (0, 3)], Camp.Troops(store.Formations[0]));
        Assert.Single(store.Formations[0].HeroCellList);
        // Cleaning has made the formation differ from what was saved, so it is marked as changed.
        Assert.Contains(0, store.Changed);

        // Filling up keeps the troop in front; heroes end at one without an id.
        saved.Heros.Insert(0, new Formation.Types.Hero());
        store.Formations[0].Clear();
        ServerFormations.TransServerFormationToFormation(saved, store.Formations[0]);
        store.UpdateFormation(0);
        // Here it is the other way round than after Load: (5, 1) keeps the doubled card and (0, 3)
        // loses it.
        Assert.Equal([(5, 1), (5, 2)], Camp.Troops(store.Formations[0]));
        // The hero without an id was inserted at the front, so reading stops before Ysolde is
        // reached.
        Assert.Empty(store.Formations[0].HeroCellList);
    }

    // A player with these cards, without a server.
    sealed class Camp : IDisposable
    {
        readonly ClientStage mStage = new();

        public Camp(int stage, params int[] cards)
        {
            // The stage comes first and the cards last: they are placed as soon as they are
            // merged, and by then the open places must be known.
            PlayerProxy.Instance.CurrentLevel.Value = stage;
            CampManager.Instance.Init();
            CampManager.Instance.InitUnlockStep();
            PlayerProxy.Instance.MergeBags(
                [.. cards.Select((card, i) => new Item { ID = (ulong)i + 1, TempID = card, Count = 1, Level = 1 })],
                setCurrencyAnimationData: false, tryAddSoldiersToFormation: true);
        }

        public CampFormation Road => CampManager.Instance.GetFormation(0);

        public IEnumerable<(int, int)> Troops() => Troops(Road);

        /// <summary>
        /// Passes over places with no troop as well as troops with no soldiers. The result has the
        /// order of Places, which the tests compare too.
        /// </summary>
        public static IEnumerable<(int, int)> Troops(CampFormation formation) =>
            CampFormation.Places().Where(place => formation.Data[place.Row, place.Column] is { cells.Count: > 0 });

        public void Dispose() => mStage.Dispose();
    }
}
