/*
 * Checks figures, their clips and effects by their numbers, without drawing anything. Some tests
 * use the game's own content and go through its tables; others hand small texts to Load, which
 * writes them into the stage's folder and reads the templates anew. From there the tests look at
 * facets, joints, particles or the message of an exception. xUnit makes a new object of this class
 * for each case, so mStage is fresh every time and Dispose ends it.
 */
using System.Numerics;
using OrvEngine;
using static OrvGame.BattleConstants;

namespace OrvTests;

/// <summary>Figures and effects, as far as they can be known without a window.</summary>
[Collection("host")]
public sealed class FigureTests : IDisposable
{
    readonly FormStage mStage = new();

    [Fact]
    public void Every_unit_has_a_figure_whose_blow_lands_within_its_clip()
    {
        foreach (var unit in TableManager.GetSoldiers().Values)
            foreach (var form in new[] { 1, 2 })
            {
                // The model's number is the mob's followed by two digits for the form: 11107 in
                // form 1 gives 1110701.
                var (model, type) = (unit.Mob * 100 + form, (SoldierType)unit.SoldiersType);
                var made = Templates.Find(BattleView.GetSoldierPrefabPath(model, type))?.Instantiate();
                Assert.True(made != null, $"{unit.Id} has no figure {model}");
                Assert.NotNull(Templates.Find(BattleView.GetIdleSoldierPrefabPath(model, type)));
                var player = made.GetComponent<ClipPlayer>()!;
                Assert.All(["idle", "run"], clip => Assert.True(player.Play(clip) && player.Current!.Loop, $"{unit.Id} ends its {clip}"));
                // The blow is given in frames and the clip in seconds. It must fall strictly
                // between the first frame and the end, or it would strike before the swing or not
                // at all.
                var frames = player.LengthOf("attack") * Clip.FramesPerSecond;
                Assert.True(unit.AttackKeyframe > 0 && unit.AttackKeyframe < frames,
                    $"{unit.Id} strikes in frame {unit.AttackKeyframe} of {frames}");
                made.DestroyNow();
            }
    }

    // A box of twelve facets: its lower two are never seen. What lies inside it, neither.
    [Theory]
    [InlineData("body b wood 0 0 0 1 1 1", 10)]
    [InlineData("body b wood 0 0 0 1 1 1\n body b wood 0 .2 0 .5 .5 .5", 10)]
    [InlineData("body b wood 0 0 0 1 1 1\n body b wood 0 1 0 .5 .5 .5", 20)]
    [InlineData("arm b wood 0 0 0 .2 .2 .2\n pivot arm 1 1 0", 20)]
    public void Facets_that_nobody_sees_are_left_out(string kit, int seen)
    {
        // The kit under test is all that varies; these clips, in which the body stays still, are
        // there so that the figure can be loaded.
        string[] names = ["idle", "run", "victory", "attack.swing", "skill_1"];
        var clips = string.Join('\n', names.Select(name => $"clip {name} 1\n body 0:0,0,0"));
        var figure = $"paint wood=9A6436\nkit box\n {kit}\nunit box Box 1 = box";
        Load(("models/clips", clips), ("models/figures", figure));
        // The last corner of a facet carries its paint, so no two facets may share it.
        var last = Figures.Find("box")!.Near.Mesh.Indices.ToArray().Where((_, i) => i % 3 == 2).ToArray();
        // Each box shows 10 of its 12 facets. A box inside another adds none, while one on top
        // adds its own 10. One line for an arm gives 20, more than a single box has, so it stands
        // for two arms.
        Assert.Equal(seen, last.Length);
        Assert.Equal(last.Length, last.Distinct().Count());
    }

    [Theory]
    [InlineData("models/clips", "clip idle 1\nkit", "clips:2: there is no joint kit")]
    [InlineData("models/figures", "kit a\nunit u U 1 = b", "figures:2: there is no kit b")]
    [InlineData("models/figures", "kit a\n body b wood 0 0 0 1 1 1", "figures:2: there is no paint wood")]
    [InlineData("models/figures", "// Arms.\nkit a\n pivot arm 1\nunit u U 1 = a attack.hit", "figures:3: words are missing")]
    [InlineData("effects/own", "effect a 1\nglow 1 FFFFFF size=big", "effects/own:2: big is no number")]
    [InlineData("effects/own", "effect a 1\neffect a 2", "effects/own:2: a is there twice")]
    [InlineData("art/names/own", "# Frames.\n\nframe panel", "art/names/own:3: a name stands before = and its drawing behind")]
    [InlineData("art/margins/own", "panel 80 80 left", "art/margins/own:1: left is no number")]
    public void A_mistake_is_named_with_its_line(string file, string text, string problem) =>
        Assert.Equal(problem, Assert.Throws<TemplateException>(() => Load((file, text))).Message);

    [Fact]
    public void The_die_has_all_its_faces()
    {
        // Small facets are passed over by their area, and rounding makes the normals of one face
        // equal. Six different directions remain, one for each face.
        var faces = Figures.Find("die")!.NearFacets().Where(facet => facet.Area > 1).Select(facet => Vector3.Round(facet.Normal));
        Assert.Equal(6, faces.Distinct().Count());
    }

    [Fact]
    public void A_hand_follows_the_clip()
    {
        var figure = Templates.Find("prefabs/soldiers/prefab_soldier_1110701")!.Instantiate().GetComponent<Figure>()!;
        figure.Transform.Position = new(5, 0, 5);
        figure.Player!.Play("attack");
        // Taken before the clip advances, as the height from which the hand must rise by more than
        // .4.
        var ready = Hand();
        figure.Player.Advance(.24f);
        var raised = Hand();
        Assert.InRange(ready.Y, .2f, .6f);
        Assert.True(raised.Y > ready.Y + .4f, $"from {ready} to {raised}");
        // The joints come in the coordinates of the world: the hand is near the figure's place,
        // not near the origin.
        Assert.True(Vector3.Distance(raised, new(5, 0, 5)) < 2);

        Vector3 Hand()
        {
            // Pose fills the span it is given, so it needs room for every joint.
            Span<Matrix4x4> joints = stackalloc Matrix4x4[Joints.Count];
            figure.Pose(joints);
            return joints[Joints.Main].Translation;
        }
    }

    /// <summary>
    /// It takes both enough stars and the role of the bearer; either one alone gives nothing to
    /// carry.
    /// </summary>
    [Theory]
    [InlineData(3, true, "")]
    [InlineData(7, false, "")]
    [InlineData(7, true, "rank+7")]
    public void One_man_carries_the_standard_of_his_troop(int stars, bool bearer, string things)
    {
        var figure = new SceneObject("soldier").AddComponent<Figure>();
        figure.ShowRank(stars, bearer);
        Assert.Equal(things, string.Join(' ', figure.Worn.Select(thing => thing.Name)));
    }

    // Troops would fuse otherwise. The enemy's rows are counted the other way round.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_troop_is_drawn_closer_together_than_it_stands(bool red)
    {
        var troop = BattleHelper.CreateFormationBigCell(111070104);
        Member soldier = red ? new RedSide() : new BlueSide();
        soldier.Initialize(red ? UnitForms.Enemy(11107) : UnitForms.Player(11107), level: 4, MemberUnitType.Soldier, BattleType.PVE, 1);
        (soldier.Troop, soldier.cellStyle, soldier.cellIndex) = (troop, troop.style, 0);
        soldier.Body.Position = FightScene.GetPositionInOneCell(0, 0, red, 0, troop.style, 0);
        var seen = Templates.Find("prefabs/soldiers/prefab_soldier_1110701")!.Instantiate().GetComponent<MemberObject>()!;
        seen.SetMember(soldier, haveHpBar: false);
        var middle = FightScene.GetPosition(0, 0, red).Z;
        // The soldier's body keeps the place that the rules give it, and only the drawn object
        // moves towards the middle of the cell. Distances are compared without sign, because the
        // two sides face each other.
        Assert.True(MathF.Abs(seen.Transform.LocalPosition.Z - middle) < MathF.Abs(soldier.Body.Position.Z - middle));
    }

    [Fact]
    public void An_effect_without_end_dies_away_when_it_is_stopped()
    {
        var made = Templates.Find("Prefabs/Vfx/confetti")!.Instantiate();
        var player = made.GetComponent<EffectPlayer>()!;
        // MostParticles is the room that the effect needs at its fullest, so the first count has
        // to fill it exactly.
        var particles = new Particle[player.Effect!.MostParticles];
        var counts = new List<int>();
        // The three looks come after 1, 2.5 and 4.1 seconds. The first Stop follows the first
        // look, so some particles must be left 1.5 seconds after it and none after 3.1.
        foreach (var seconds in new[] { 1, 1.5, 1.6 })
        {
            mStage.Play(seconds);
            counts.Add(player.Effect.At(player.Age, particles, player.StoppedAt));
            player.Stop();
        }
        Assert.Equal((particles.Length, 0, true), (counts[0], counts[2], player.Finished));
        Assert.InRange(counts[1], 1, particles.Length - 1);
    }

    public void Dispose() => mStage.Dispose();

    /// <summary>
    /// All files are written before the folder is read once, since a figure needs its clips. A
    /// mistake in any of them is thrown from here.
    /// </summary>
    void Load(params (string Place, string Text)[] files)
    {
        foreach (var (place, text) in files) mStage.Write(place + ".txt", text);
        Templates.Load(new(mStage.Folder));
    }
}
