/*
 * Plays whole fights and checks separately the rules they rest on: damage, level parsing, places
 * and searches. Tests that need a world open a BattleField, call Prepare with a stage and an army,
 * and only then read the static BattleField.World. Because that world is static, the class sits in
 * the "host" collection, whose tests xUnit runs one after another. The tests of places and of the
 * tree work on plain values, while the grid takes its members from a prepared field.
 */
using System.Numerics;
using OrvEngine;
using OrvGame;

namespace OrvTests;

[Collection("host")]
public class BattleTests
{
    const int Militia = 111070101, Slinger = 111080101, Gravetender = 111110101, Ysolde = 211010101;

    [Theory]
    [InlineData(1, new[] { Militia })]
    [InlineData(2, new[] { Militia, Ysolde })]
    [InlineData(5, new[] { Militia + 1, Militia + 1, Slinger + 1, Gravetender, Ysolde + 2 })]
    public void A_fight_is_won_in_time_and_repeats_with_its_seed(int stage, int[] army)
    {
        // The two plays share nothing but the seed. The tuples are compared whole, remaining hit
        // points included, so a single draw or step taken in a different order shows up here even
        // if the winner stays the same.
        var (first, second) = (Play(), Play());
        Assert.Equal(first, second);
        Assert.Equal(BattleResult.Win, first.Result);
        Assert.InRange(first.Seconds, 15, 60);

        (BattleResult Result, float Seconds, int Left, float Hp) Play()
        {
            using var field = new BattleField(seed: 7);
            field.Prepare(stage, BattleField.Army(army));
            var (result, seconds) = BattleField.Fight();
            // The survivors are counted and their hit points summed before the return disposes of
            // the field.
            var left = BattleField.World.BlueSides;
            return (result, seconds, left.Count, left.Sum(member => member.Hp));
        }
    }

    [Fact]
    public void The_weaker_army_loses()
    {
        using var field = new BattleField();
        field.Prepare(15, BattleField.Army(Militia));
        Assert.Equal(BattleResult.Fail, BattleField.Fight().Result);
        Assert.All(BattleField.World.RedSides, member => Assert.Equal(MemberStateType.Win, member.State));
    }

    /// <summary>
    /// The rows fit attack² / (attack + defence): 20 against 12 gives 400 / 32 = 12.5. A negative
    /// attack gives 0 instead of healing, and 0 against 0 gives 0 rather than the NaN of a division
    /// by zero.
    /// </summary>
    [Theory]
    [InlineData(100, 100, 50)]
    [InlineData(100, 0, 100)]
    [InlineData(20, 12, 12.5)]
    [InlineData(-5, 10, 0)]
    [InlineData(0, 0, 0)]
    public void A_blow_against_defence(float attack, float defence, float damage) =>
        Assert.Equal(damage, AbilityDoNormalAttackHandler.GetDamage(attack, defence));

    // Militia of rank 1: 220 hit points, attack 20, defence 12.
    [Theory]
    [InlineData(""" "damage":{"inputValue":50}""", 50)]
    [InlineData(""" "damageBaseMaxHpPercent":{"inputValue":0.1},"damageBaseCurrentHpPercent":{"inputValue":0.5}""", 22)]
    [InlineData(""" "damageBaseCurrentHpPercent":{"inputValue":0.5}""", 110)]
    [InlineData(""" "casterAttribute":"Atk","casterAttributePercent":{"inputValue":1.5}""", 30)]
    [InlineData(""" "casterAttributePercent":{"inputValue":1.5}""", 0)]
    [InlineData(""" "totalDamage":true,"damage":{"inputValue":90},"damageBaseMaxHpPercent":{"inputValue":0.1}""", 30)]
    [InlineData(""" "damage":{"inputValue":900}""", 220)]
    public void Damage_by_a_skill(string amount, float each)
    {
        // Of the two percentages the one of maximum hit points wins: 0.1 × 220 = 22, not 110. A
        // caster percentage counts only with a named attribute: 1.5 × 20 = 30, otherwise 0. The
        // totalDamage row fits 90 split among three enemies, with the percentage left out. A blow
        // of 900 takes just the 220 there are, so hit points stop at 0.
        using var field = new BattleField();
        field.Prepare(1, BattleField.Army(Militia));
        // The copy keeps the same enemies under test even if deadly damage changes the list in the
        // world.
        var enemies = BattleField.World.RedSides.ToArray();
        // The assertion counts down from 220 hit points, so whatever scale the stage's cells gave
        // is first replaced by that of a default cell.
        foreach (var enemy in enemies) enemy.SetScaleFromFormationCell(new());
        var caster = BattleField.World.BlueSides[0];
        // With two dollar signs single braces are plain JSON and only {{amount}} is filled in. The
        // spaces between closing braces are needed, since two in a row would be read as the end of
        // an insertion and not compile.
        var ability = AbilityConfig.Parse($$"""
            {"id": 1, "eventOperateList": [{"eventType": 1, "operates": [{"abilityDo": "Damage", "useNewTarget": true,
                "targetDefine": {"centerUnits": {"needRegion": true, "units": {"regionType": "Total"} } },
                "damageParam": { {{amount}} } }]}]}
            """);
        // Raising the event by hand applies the damage without running the fight, so no ordinary
        // blows mix into the result.
        new AbilityImp(ability, caster, 1, BattleType.PVE).HandleEvents(AbilityEventType.OnCastStart, null);
        Assert.All(enemies, enemy => Assert.Equal(220 - each, enemy.Hp, 0.01));
    }

    [Theory]
    [InlineData("{", "")]
    [InlineData("{}", "Nobody")]
    [InlineData("{\"redString\":[[\"0*1110702,1,4|\"]],\"redHeroCells\":[{\"heroId\":2999901}]}", "2999901")]
    [InlineData("{\"redString\":[[\"0*1110702,99,4|\"]]}", "rank 99")]
    [InlineData("{\"redString\":[[\"1110702,1,4|\"]]}", "no troop")]
    [InlineData("{\"redString\":[[\"0*1110702|\"]]}", "no soldier")]
    [InlineData("{\"redString\":[[\"7*1110702,1,4|\"]]}", "style 7")]
    [InlineData("{\"redString\":[[\"0*1110702,1,4,1,NaN|\"]]}", "strength")]
    [InlineData("{\"redString\":[[\"0*1110702,1,4|\"]],\"redHeroCells\":[{\"heroId\":2110101,\"slot\":4}]}", "place 4")]
    [InlineData("{\"redString\":[null]}", "null")]
    [InlineData("{\"redHeroCells\":[null]}", "null")]
    public void A_broken_level_says_what_is_wrong(string text, string problem)
    {
        using var field = new BattleField();
        // Assert.Throws accepts exactly InvalidDataException, so a JSON or null reference
        // exception escaping from Parse fails the row. The message must also name the offending
        // value; only the unreadable text in the first row asks nothing of it.
        Assert.Contains(problem, Assert.Throws<InvalidDataException>(() => Level.Parse(text)).Message);
    }

    [Fact]
    public void A_battle_without_a_level_leaves_the_player_where_they_are()
    {
        using var stage = new FormStage();
        // Set beforehand, so that the later comparison proves the failed command did not move the
        // player on.
        ApplicationFacade.Instance.State = GlobalState.Other;
        ApplicationFacade.Instance.SendNotification(Commands.LOAD_BATTLE, new LoadBattleInfo(11019999, BattleType.PVE));
        stage.Frame();
        Assert.Equal(GlobalState.Other, ApplicationFacade.Instance.State);
        // The flag is static and would outlast this test if the command left it set.
        Assert.False(LoadBattleSceneCommand.fighting);
        Assert.NotNull(Scenes.Find<UITopMessagePopup>());
    }

    /// <summary>
    /// Cells lie 3.2 apart: column 0 is at x = -4, column 5 at -4 + 5 × 3.2 = 12. Index -1 asks for
    /// the middle of the cell, where index 4 of Nine stands too. In Six, index 0 stands 1 to the
    /// left of the middle on both sides, but 0.75 further along z for blue and 0.75 less for red,
    /// so red is mirrored in depth only.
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
    public void Places_of_soldiers(int row, int column, bool red, int index, FormationCellStyle style, float offset, float x,
        float z) =>
        AssertNear(x, z, BattleConstants.FightScene.GetPositionInOneCell(row, column, red, index, style, offset));

    /// <summary>
    /// With three rows instead of six the blue place behind moves from z = -24.6 to -15, which is
    /// three cells of 3.2. Blue's left and right places lie 11.6 to either side of x = 4.
    /// </summary>
    [Theory]
    [InlineData(HeroSlot.Behind, false, 6, BattleType.PVE, 4, -24.6)]
    [InlineData(HeroSlot.Behind, false, 3, BattleType.PVE, 3.9, -15)]
    [InlineData(HeroSlot.Left, false, 6, BattleType.PVE, -7.6, -6.6)]
    [InlineData(HeroSlot.Right, false, 6, BattleType.PVE, 15.6, -6.6)]
    [InlineData(HeroSlot.Right, true, 6, BattleType.PVE, 22, 21.6)]
    [InlineData(HeroSlot.Left, true, 6, BattleType.PVP, -8, 8.1)]
    [InlineData(HeroSlot.Behind, true, 6, BattleType.NTFAttack, 4, 23.8)]
    public void Places_of_heroes(HeroSlot slot, bool red, int rows, BattleType battle, float x, float z)
    {
        var area = new FormationCellUnlock(rows, 0);
        AssertNear(x, z, BattleConstants.FightScene.GetHeroPosition(slot, red, area.columnStart, area.columnEnd,
            area.rowStart, area.rowEnd, area.OffSet, 0, battle));
    }

    // Random fields against looking at every point; some points share a place.
    [Fact]
    public void Searches_find_what_is_there()
    {
        // A fixed seed makes a failing round come back on the next run.
        var random = new Random(3);
        for (var round = 0; round < 200; round++)
        {
            // The count may be 0, which tests an empty tree as well. ToArray draws the points
            // once; a lazy sequence would draw new ones at each reading.
            var points = Enumerable.Range(0, random.Next(150)).Select(_ => Somewhere()).ToArray();
            var tree = new KDTree(maxPointsPerLeafNode: 8);
            tree.Build(points, points.Length);
            // The ranges do not overlap, so near stays below far and the ring is never inside out.
            var (from, near, far) = (Somewhere(), random.Next(5), random.Next(5, 12));
            // Both edges belong to the region. Whole coordinates put points exactly on them, for
            // example at distance 5 from a step of 3 and 4.
            AssertFinds(new RingRegion(from, near, far), point =>
                Vector3.Distance(point, from) >= near && Vector3.Distance(point, from) <= far);
            AssertFinds(new BoxRegion(from, from + new Vector3(near, 0, far)), point =>
                point.X >= from.X && point.X <= from.X + near && point.Z >= from.Z && point.Z <= from.Z + far);
            var few = new List<int>();
            tree.Nearest(from, 3, few);
            // Nearest lists the farthest of the found points first, hence Reverse. Distances are
            // compared instead of indices, because points equally far away may be chosen in either
            // way.
            Assert.Equal(points.Select(point => Vector3.DistanceSquared(point, from)).Order().Take(3).Reverse(),
                few.Select(found => Vector3.DistanceSquared(points[found], from)));
            var nearest = tree.Nearest(from);
            // An empty tree answers -1, and Min would throw on an empty array.
            Assert.Equal(points.Length > 0 ? points.Min(point => Vector3.Distance(point, from)) : -1,
                nearest < 0 ? -1 : Vector3.Distance(points[nearest], from));

            void AssertFinds<T>(T region, Func<Vector3, bool> inside) where T : struct, IRegion
            {
                var found = new List<int>();
                tree.Find(region, found);
                // The tree may report in any order, so the indices are sorted; one reported twice
                // would still fail.
                Assert.Equal(Enumerable.Range(0, points.Length).Where(i => inside(points[i])), found.Order());
            }
        }

        Vector3 Somewhere() => new(random.Next(-10, 10), 0, random.Next(-10, 10));
    }

    [Fact]
    public void Cells_know_who_stands_in_them()
    {
        using var field = new BattleField();
        field.Prepare(5, BattleField.Army(Militia));
        var (own, enemies) = (BattleField.World.BlueSides, BattleField.World.RedSides);
        // The grid spans x from -20 to 30 and z from -30 to 50, enough for both armies at their
        // starting places.
        var grid = new BattleGrid(new(-20, 0, -30), cellSize: 1, column: 50, row: 80);
        Assert.All(own.Concat(enemies), member => Assert.True(grid.UpdateEntity(member)));
        // The nearer enemy, 2 away, is hidden from searches, so the one 3 away must be the answer.
        // The cell and circle queries below still find the hidden one.
        enemies[0].Position = own[0].Position + new Vector3(3, 0, 0);
        enemies[1].Position = own[0].Position + new Vector3(2, 0, 0);
        enemies[1].CannotSearched = true;
        // The grid learns of a move only through UpdateEntity; setting Position alone leaves the
        // member in its old cell.
        grid.UpdateEntity(enemies[0]);
        grid.UpdateEntity(enemies[1]);
        Assert.Equal(enemies[0], grid.GetNearestEnemy(own[0]));
        Assert.Equal([enemies[1]], grid.GetEntitiesAt(EntityType.Red, enemies[1].Position));
        Assert.Equal(2, grid.GetEntitiesInCircle(EntityType.Red, own[0].Position, 4).Count);
        Assert.Contains(own[0], grid.GetEntitiesInRectangle(EntityType.Blue | EntityType.Red, own[0].Position, 2, 2));
        // x = 100 lies beyond the edge at 30. UpdateEntity then answers false and takes the member
        // out of its old cell, so one enemy is left in the circle.
        enemies[0].Position = new(100, 0, 0);
        Assert.False(grid.UpdateEntity(enemies[0]));
        Assert.Single(grid.GetEntitiesInCircle(EntityType.Red, own[0].Position, 4));
    }

    /// <summary>
    /// Compares the ground plane only, with a tolerance for float sums such as 9 × 3.2; the height
    /// is not checked.
    /// </summary>
    static void AssertNear(float x, float z, Vector3 place)
    {
        Assert.Equal(x, place.X, 0.001);
        Assert.Equal(z, place.Z, 0.001);
    }
}
