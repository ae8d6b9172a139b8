/*
 * Checks the geometry of a battle: where soldiers and heroes are placed, how bodies push one
 * another apart, and how the tree and the grids find units by position. Most tests call one class
 * directly with numbers and compare the result; some need a prepared BattleField for real units.
 * Three more look at clips that follow one another, at edited levels that are stored and loaded,
 * and at the mode that a level id stands for. The field uses shared state, so these tests run in
 * the "host" collection, one at a time.
 */
using System.Numerics;
using OrvEngine;

namespace OrvTests;

/// <summary>Where units stand, and who finds them there.</summary>
[Collection("host")]
public class BattlePlaceTests
{
    /// <summary>
    /// Cells lie 3.2 apart, so five rows and columns on from (-4, -21) is (12, -5). Index 4 of nine
    /// and index -1 both give the middle of the cell. The first of six stands 1 to the left and
    /// 0.75 towards the enemy, which is +0.75 in z for blue and -0.75 for red: the depth is
    /// mirrored, the width is not.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false, 4, FormationCellStyle.Nine, 0, -4, -21)]
    [InlineData(5, 5, false, -1, FormationCellStyle.Nine, 0, 12, -5)]
    [InlineData(9, 9, true, 4, FormationCellStyle.Nine, 0, 18.4, 7.2)]
    [InlineData(0, 0, false, 0, FormationCellStyle.Six, 0, -5, -20.25)]
    [InlineData(0, 0, false, 5, FormationCellStyle.Six, 0, -3, -21.75)]
    [InlineData(9, 0, true, 0, FormationCellStyle.Six, 0, -11.4, 6.45)]
    [InlineData(0, 0, false, 3, FormationCellStyle.Four, 1, -1.75, -21.75)]
    [InlineData(0, 0, false, 1, FormationCellStyle.Two, -1, -4.75, -21)]
    public void Soldiers_stand_where_their_troop_and_its_style_say(int row, int column, bool red, int index,
        FormationCellStyle style, float offset, float x,
        float z) =>
        AssertNear(x, z, BattleConstants.FightScene.GetPositionInOneCell(row, column, red, index, style, offset));

    /// <summary>
    /// The unlocked area supplies the edges and the offset, so a hero's place moves with the size
    /// of the army: behind six rows z is -24.6, behind three it is -15.
    /// </summary>
    [Theory]
    [InlineData(HeroSlot.Behind, false, 6, BattleType.PVE, 4, -24.6)]
    [InlineData(HeroSlot.Behind, false, 3, BattleType.PVE, 3.9, -15)]
    [InlineData(HeroSlot.Left, false, 6, BattleType.PVE, -7.6, -6.6)]
    [InlineData(HeroSlot.Right, false, 6, BattleType.PVE, 15.6, -6.6)]
    [InlineData(HeroSlot.Right, true, 6, BattleType.PVE, 22, 21.6)]
    [InlineData(HeroSlot.Left, true, 6, BattleType.PVP, -8, 8.1)]
    [InlineData(HeroSlot.Behind, true, 6, BattleType.NTFAttack, 4, 23.8)]
    public void Heroes_stand_at_the_edges_of_their_army(HeroSlot slot, bool red, int rows, BattleType battle, float x, float z)
    {
        var area = new FormationCellUnlock(rows, 0);
        AssertNear(x, z, BattleConstants.FightScene.GetHeroPosition(slot, red, area.columnStart, area.columnEnd,
            area.rowStart, area.rowEnd, area.OffSet, 0, battle));
    }

    /// <summary>
    /// They start 0.2 apart and are pushed for one second. The soldier ends about 1 away, while the
    /// hero with a mass of 100 may give way by no more than 0.05.
    /// </summary>
    [Fact]
    public void Who_stand_in_one_another_drift_apart_and_the_heavier_gives_less_way()
    {
        Body hero = new() { Mass = 100, Solid = true }, soldier = new() { Position = new(0.2f, 0, 0), Solid = true };
        var bodies = new Bodies();
        bodies.Add(hero);
        bodies.Add(soldier);
        for (var i = 0; i < 60; i++) bodies.Step(Battle.StepSeconds);
        Assert.InRange(hero.Position.X, -0.05f, 0);
        Assert.InRange(soldier.Position.X, 0.8f, 1.2f);
    }

    // Random fields against looking at every point; some points share a place.
    [Fact]
    public void Searches_find_what_is_there()
    {
        // The fixed seed gives the same fields in each run, so a failure can be repeated.
        var random = new Random(3);
        for (var round = 0; round < 200; round++)
        {
            // ToArray draws the points once; a lazy sequence would draw new ones each time it was
            // read. The number may be 0, so an empty tree is tried as well.
            var points = Enumerable.Range(0, random.Next(150)).Select(_ => Somewhere()).ToArray();
            var tree = new KDTree(maxPointsPerLeafNode: 8);
            tree.Build(points, points.Length);
            // The inner radius is 0 to 4 and the outer 5 to 11, so the ring is never turned inside
            // out. Points that lie exactly on a border count as found.
            var (from, near, far) = (Somewhere(), random.Next(5), random.Next(5, 12));
            AssertFinds(new RingRegion(from, near, far), point =>
                Vector3.Distance(point, from) >= near && Vector3.Distance(point, from) <= far);
            AssertFinds(new BoxRegion(from, from + new Vector3(near, 0, far)), point =>
                point.X >= from.X && point.X <= from.X + near && point.Z >= from.Z && point.Z <= from.Z + far);
            var few = new List<int>();
            tree.Nearest(from, 3, few);
            // The three come farthest first, hence Reverse. Distances are compared and not
            // indexes, because several points may be equally far away.
            Assert.Equal(points.Select(point => Vector3.DistanceSquared(point, from)).Order().Take(3).Reverse(),
                few.Select(found => Vector3.DistanceSquared(points[found], from)));
            // A negative index means that there are no points.
            var nearest = tree.Nearest(from);
            Assert.Equal(points.Length > 0 ? points.Min(point => Vector3.Distance(point, from)) : -1,
                nearest < 0 ? -1 : Vector3.Distance(points[nearest], from));

            void AssertFinds<T>(T region, Func<Vector3, bool> inside) where T : struct, IRegion
            {
                var found = new List<int>();
                tree.Find(region, found);
                // The order of the finds is left open, so they are sorted. A point that is
                // missing, wrong or reported twice fails the comparison.
                Assert.Equal(Enumerable.Range(0, points.Length).Where(i => inside(points[i])), found.Order());
            }
        }

        Vector3 Somewhere() => new(random.Next(-10, 10), 0, random.Next(-10, 10));
    }

    /// <summary>
    /// Two enemies are set beside an own unit: hidden at a distance of 2, which cannot be searched
    /// for, and near at 3. Looking for an enemy passes over the hidden one, while a search of an
    /// area still finds it.
    /// </summary>
    [Fact]
    public void Cells_know_who_stands_in_them()
    {
        using var field = new BattleField();
        field.Prepare(5, BattleField.Army(Militia));
        var (own, enemies) = (BattleField.World.BlueSides, BattleField.World.RedSides);
        var coarse = new BattleGrid(new(-20, 0, -30), 1, 1, column: 50, row: 80);
        // Both grids cover the same 50 by 80 ground, the second with cells of half the width.
        var grids = new BattleGridsManager(coarse, new(new(-20, 0, -30), .5f, .5f, column: 100, row: 160));
        var (near, hidden, middle) = (enemies[0], enemies[1], own[0].Position);
        foreach (var member in own.Concat(enemies)) grids.UpdateEntity(member);
        (near.Position, hidden.Position) = (middle + new Vector3(3, 0, 0), middle + new Vector3(2, 0, 0));
        hidden.CannotSearched = true;
        // A changed position alone does not move a unit in the grids; UpdateEntity has to follow.
        grids.UpdateEntity(near);
        grids.UpdateEntity(hidden);

        Assert.Equal(near, grids.GetNearesEnemytEntity(own[0]));
        Assert.Equal([hidden], grids.GetEnemyEntityListInGridXY(EntityType.Red, hidden.Position, BattleGridType.Skill));
        // A reach of two cells takes in hidden but not near, which stands three cells away.
        Assert.Equal([hidden], coarse.GetListEntityInBoundsWithType(EntityType.Red, coarse.GetGrid(own[0]), reach: 2));
        Assert.Equal([hidden, near], InCircle());
        Assert.Contains(own[0], grids.GetEntitiesInBoundsWithType(BattleGridType.LookForEnemy, EntityType.Blue | EntityType.Red,
            new GirdRectangle(middle, 2, 2)));
        // A place just outside is held to the nearest cell of the border and gives no negative
        // index.
        Assert.Equal((0, 0), coarse.GetGrid(new Vector3(-20.5f, 0, -30)));

        // The ground ends at x = 30. A unit that gets beyond it dies and is no longer found.
        near.Position = new(100, 0, 0);
        grids.UpdateEntity(near);
        Assert.True(near.IsDead);
        Assert.Equal([hidden], InCircle());

        List<Entity> InCircle() =>
            grids.GetEntitiesInBoundsWithType(BattleGridType.Skill, EntityType.Red, new GridCircle(middle, 4));
    }

    /// <summary>
    /// After a second and a half the first two have gone over to "victory_1" without another call
    /// of Play, while the militiaman is still in "victory".
    /// </summary>
    [Theory]
    [InlineData(111200101, "victory_1")]
    [InlineData(111240101, "victory_1")]
    [InlineData(Militia, "victory")]
    public void Some_winners_go_on_cheering_in_their_own_way(int rank, string clip)
    {
        using var field = new BattleField();
        field.Prepare(5, BattleField.Army(rank));
        var clips = BattleField.World.BlueSides[0].Animation;
        clips.Play("victory");
        clips.Advance(1.5f);
        Assert.True(clips.IsPlaying(clip));
    }

    /// <summary>
    /// The two cells must come back as the same objects, each at its own row and column, level and
    /// side. BeforeStoring has to run before Recycle gives the levels up, and a side that held no
    /// troops stays empty.
    /// </summary>
    [Fact]
    public void Levels_made_by_hand_find_their_troops_again_after_storing()
    {
        var (blue, red) = (new FormationBigCell(), new FormationBigCell());
        var store = new LevelEditorDataDic { levels = { [7] = new(7), [9] = new(9) } };
        (store.levels[7].blueFormation![5, 1], store.levels[9].redFormation![2, 8]) = (blue, red);
        store.BeforeStoring();
        foreach (var level in store.mValues) level.Recycle();
        store.AfterLoading();
        Assert.Same(blue, store.levels[7].blueFormation![5, 1]);
        Assert.Same(red, store.levels[9].redFormation![2, 8]);
        Assert.Empty(store.levels[7].redFormation!.OfType<FormationBigCell>());
    }

    [Fact]
    public void A_clip_is_drawn_from_several_and_can_begin_again()
    {
        using var field = new BattleField();
        var (player, finished) = (new ClipPlayer(), new List<string>());
        string[] skills = ["skill_1", "skill_2"];
        // "idle" is added too, because the helper goes on to it when a skill has finished.
        foreach (var name in skills.Append("idle")) player.Add(new(name, 1.5f));
        var clips = new MeshAnimationHelper(player) { OnPlayCompletedAction = finished.Add };
        Assert.True(clips.PlayRand(skills));
        player.Advance(1);
        // The clips last 1.5 seconds. Without the restart the next second would lead to 2 and
        // finish the clip; with it the clip stands at 1, and it ends in the second after that.
        clips.Restart();
        player.Advance(1);
        Assert.Empty(finished);
        player.Advance(1);
        Assert.Contains(Assert.Single(finished), skills);
        Assert.Equal("idle", player.Current?.Name);
    }

    /// <summary>
    /// The rows differ in the first digit of the id, and one that begins with 9 counts as Pve, just
    /// as one with 1 does.
    /// </summary>
    [Theory]
    [InlineData(11010999, LevelType.Pve)]
    [InlineData(21010000, LevelType.Tower)]
    [InlineData(31010000, LevelType.SpDungeon)]
    [InlineData(41010000, LevelType.DailyActivity)]
    [InlineData(91010001, LevelType.Pve)]
    public void A_level_belongs_to_the_mode_of_its_id(int id, LevelType mode) =>
        Assert.Equal(mode, new Level { levelId = id }.GetLevelType());

    /// <summary>
    /// Height is left out, since places are given by x and z.
    /// </summary>
    static void AssertNear(float x, float z, Vector3 place)
    {
        Assert.Equal(x, place.X, 0.001);
        Assert.Equal(z, place.Z, 0.001);
    }
}
