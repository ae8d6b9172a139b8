/*
 * Checks which units AbilityTargetHelper finds for a step's target definition. The constructor
 * lays out six members, and Find wraps a piece of JSON into an ability cast by a, then gives the
 * names of the units found as one sorted string.
 */
using System.Numerics;
using OrvEngine;

namespace OrvTests;

// Blue a looks at red x from 3 away; y stands beside x, z hides behind it. b is at a's side, c far off.
[Collection("host")]
public sealed class AbilityTargetTests : IDisposable
{
    /// <summary>
    /// In the order of mAll, blue before red, because places are dealt out and names looked up by
    /// index.
    /// </summary>
    static readonly (string Name, float X, float Z)[] sPlaces =
        [("a", 0, 0), ("b", 1.5f, 0), ("c", 0, -20), ("x", 0, 3), ("y", 2, 3), ("z", 0, 5)];

    readonly BattleField mField = new();
    readonly Member[] mAll;

    public AbilityTargetTests()
    {
        mField.Prepare([Militia], BattleField.Army(Militia));
        mAll = [.. BattleField.World.BlueSides, .. BattleField.World.RedSides];
        foreach (var (member, place) in mAll.Zip(sPlaces)) member.Position = new(place.X, 0, place.Z);
        mAll[0].Body.Rotation = Quaternion.Identity;
        mAll[0].searchedTarget = mAll[3];
        // z can't be searched and y is hurt, which lets the cases below tell hidden from seen and
        // the weakest from the rest.
        mAll[5].CannotSearched = true;
        mAll[4].DelHp(50, mAll[0], HpAttribute.Normal, DamageType.All);
    }

    /// <summary>
    /// The extra distance is static and would otherwise reach into other tests.
    /// </summary>
    public void Dispose()
    {
        AbilityTargetHelper.distanceExtra = 0;
        mField.Dispose();
    }

    /// <summary>
    /// From a it is 3 to x, about 3.61 to y and 5 to z. Radius 3.1 finds x, and with 1 extra also
    /// y. In the ring from 3.1 to 4 the extra must not widen the inner edge, or y would be lost at
    /// 4.1. The rectangle reaches 4 ahead but is too narrow for y, which stands 2 aside.
    /// </summary>
    [Theory]
    [InlineData("{}", "a")]
    [InlineData("""{"center":"Target"}""", "x")]
    [InlineData("""{"center":"Attacker"}""", "")]
    [InlineData(""" "regionType":"Circle","radiusParam":{"inputValue":3.1} """, "x")]
    [InlineData(""" "regionType":"Circle","radiusParam":{"inputValue":3.1} """, "xy", 1)]
    [InlineData(""" "regionType":"Circle","radiusParam":{"inputValue":6} """, "xy")]
    [InlineData(""" "regionType":"Circle","radiusParam":{"inputValue":6},"targetTeam":"All" """, "abxyz")]
    [InlineData(""" "regionType":"Circle","radiusParam":{"inputValue":6},"targetTeam":0 """, "")]
    [InlineData("""
        "regionType":"CirceInCircle","circeInCirce":{"minRadiusParam":{"inputValue":3.1},"maxRadiusParam":{"inputValue":4} }
        """, "y", 1)]
    [InlineData(""" "regionType":"Rectangle","rectange":{"widthParam":{"inputValue":1},"heightParam":{"inputValue":4} } """, "x")]
    [InlineData(""" "regionType":"Total" """, "xyz")]
    [InlineData(""" "regionType":"Total","targetFlag":"HpMin" """, "y")]
    [InlineData(""" "regionType":"Total","targetFlag":"Farest" """, "z")]
    [InlineData(""" "regionType":"Total","targetFlag":"ExculdeTarget" """, "yz")]
    [InlineData(""" "regionType":"Total","targetSpecies":"Orc, Dead","targetFlag":"HpMin" """, "")]
    [InlineData(""" "regionType":"Total","targetUnitType":"Hero" """, "")]
    public void Units_that_a_step_acts_on(string units, string found, float extra = 0)
    {
        AbilityTargetHelper.distanceExtra = extra;
        // A text that starts with a brace is a whole centre; others, which start with a blank or
        // line break, are wrapped as a region.
        var centre = units.StartsWith('{') ? units : $$"""{"needRegion":true,"units":{ {{units}} } }""";
        Assert.Equal(found, Find($$"""{"centerUnits":{{centre}} }"""));
    }

    /// <summary>
    /// The three reds stand less than 5 apart, so each is found around each of them, nine times in
    /// all, and must be named once. Blue a is near x too, but no friend of it.
    /// </summary>
    [Fact]
    public void Friends_of_enemies_are_found_once() => Assert.Equal("xyz", Find("""
        {
            "centerUnits":{"needRegion":true,"units":{"regionType":"Total"} }, "needSecondTarget":true,
            "secondUnits":{
                "needRegion":true,"units":{"regionType":"Circle","radiusParam":{"inputValue":5},"targetTeam":"Friendly"}
            }
        }
        """));

    [Fact]
    public void Of_too_many_some_are_taken_by_chance() => Assert.Equal(2, Find("""
        {"centerUnits":{"needRegion":true,"units":{"regionType":"Total","maxNumParam":{"inputValue":2} } } }
        """).Length);

    /// <summary>
    /// The step is never carried out; it just carries the target definition through the parser.
    /// </summary>
    string Find(string target)
    {
        var config = AbilityConfig.Parse($$"""
            {"eventOperateList":[{"operates":[{"abilityDo":"Blew","useNewTarget":true,"targetDefine":{{target}} }]}]}
            """);
        var ability = new AbilityImp(config, mAll[0], 1, BattleType.PVE);
        var found = AbilityTargetHelper.Find(ability, mAll[0], config.eventOperateList[0].operates[0], Vector3.Zero);
        return string.Concat(found.Select(entity => sPlaces[Array.IndexOf(mAll, entity)].Name).Order());
    }
}
