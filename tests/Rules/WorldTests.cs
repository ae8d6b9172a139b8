/*
 * Runs the engine without a window to check figures, scenes, gestures, cameras and touch. The
 * constructor starts a HeadlessHost and loads the tables and templates, and time passes only when
 * a test runs frames or advances a clip. Templates, screen size and managers are reached through
 * statics, which is why the class belongs to the "host" collection, whose tests do not run side by
 * side. Some tests replace content through Load, which reads small files written to the temporary
 * folder.
 */
using System.Numerics;
using OrvEngine;
using OrvGame;
using OrvSDK;
using OrvTable;

namespace OrvTests;

/// <summary>Figures, places and the battle's camera, as far as they can be known without a window.</summary>
[Collection("host")]
public sealed class WorldTests : IDisposable
{
    readonly string mFolder = Directory.CreateTempSubdirectory("dunmarch-world-").FullName;
    readonly HeadlessHost mHost;

    public WorldTests()
    {
        // The fixed seed keeps runs repeatable.
        mHost = new(new() { ContentFolder = TestServer.Content, DataFolder = mFolder, Seed = 1 });
        TableManager.LoadTablePackagedAsset(ContentVersionManager.Instance.LoadTables(0));
        ApplicationFacade.Instance.RegisterFeatureProxies();
        // The game's types are made known before the templates are loaded.
        Templates.AddTypes(typeof(GameBoot).Assembly);
        Templates.Load(mHost.Content);
    }

    [Fact]
    public void Every_unit_has_a_figure_whose_blow_lands_within_its_clip()
    {
        foreach (var unit in TableManager.GetSoldiers().Values)
            foreach (var form in new[] { 1, 2 })
            {
                // A model number is the mob followed by two digits for the form: mob 11107 in form
                // 1 gives 1110701.
                var (model, type) = (unit.Mob * 100 + form, (SoldierType)unit.SoldiersType);
                var made = Templates.Find(BattleView.GetSoldierPrefabPath(model, type))?.Instantiate();
                Assert.True(made != null, $"{unit.Id} has no figure {model}");
                Assert.NotNull(Templates.Find(BattleView.GetIdleSoldierPrefabPath(model, type)));
                // The clip's length in seconds times the frame rate gives its frames. The blow has
                // to fall strictly between the first and the last, or it would never be seen to
                // land.
                var frames = made.GetComponent<ClipPlayer>()!.LengthOf("attack") * Clip.FramesPerSecond;
                Assert.True(unit.AttackKeyframe > 0 && unit.AttackKeyframe < frames,
                    $"{unit.Id} strikes in frame {unit.AttackKeyframe} of {frames}");
                // Removed at once, so that figures do not pile up in the host over the whole
                // table.
                made.DestroyNow();
            }
    }

    [Fact]
    public void Every_place_stands_and_has_a_camera()
    {
        // Parts of the map are seen through the camera of their screen.
        var places = mHost.Content.List("scenes").Except(mHost.Content.List("scenes/map"));
        foreach (var place in places)
        {
            var made = Templates.Find(place)!.Instantiate();
            // The camera may hang anywhere below the root of the place.
            Assert.NotNull(made.GetInChildren<Camera>());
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
        // The clips hold the body still, so only the kit decides the count. One box shows 12 - 2 =
        // 10 facets, a small one inside adds none, and one set at height 1 adds ten. The single
        // arm box gives 20, more than one box has, so it is built twice.
        string[] names = ["idle", "run", "victory", "attack.swing"];
        var clips = string.Join('\n', names.Select(name => $"clip {name} 1\n body 0:0,0,0"));
        var figure = $"paint wood=9A6436\nkit box\n {kit}\nunit box Box 1 = box";
        Load(("models/clips", clips), ("models/figures", figure));
        var mesh = Figures.Find("box")!.Near;
        Assert.Equal(seen, mesh.Count);
        // The last corner of a facet carries its paint, so no two facets may share it.
        var last = mesh.Mesh.Indices.ToArray().Where((_, i) => i % 3 == 2).ToArray();
        // Every third index, starting with the third, is the last corner of a facet.
        Assert.Equal(last.Length, last.Distinct().Count());
    }

    [Theory]
    [InlineData("models/clips", "clip idle 1\nkit", "clips:2: there is no joint kit")]
    [InlineData("models/figures", "kit a\nunit u U 1 = b", "figures:2: there is no kit b")]
    [InlineData("models/figures", "kit a\n body b wood 0 0 0 1 1 1", "figures:2: there is no paint wood")]
    [InlineData("models/figures", "// Arms.\nkit a\n pivot arm 1\nunit u U 1 = a attack.hit", "figures:3: words are missing")]
    [InlineData("effects/effects", "effect a 1\nglow 1 FFFFFF size=big", "effects:2: big is no number")]
    [InlineData("art/names", "# Frames.\n\nframe panel", "art/names:3: a name stands before = and its drawing behind")]
    [InlineData("art/kit/margins", "panel 80 80 left", "art/kit/margins:1: left is no number")]
    public void A_mistake_is_named_with_its_line(string file, string text, string problem) =>
        Assert.Equal(problem, Assert.Throws<TemplateException>(() => Load((file, text))).Message);

    [Fact]
    public void A_hand_follows_the_clip()
    {
        var figure = Templates.Find("prefabs/soldiers/prefab_soldier_1110701")!.Instantiate().GetComponent<Figure>()!;
        // Moved away from the origin so that the distance check below proves that the pose is
        // given in world space. Without the figure's own position the hand would be about 7 units
        // off.
        figure.Transform.Position = new(5, 0, 5);
        figure.Player!.Play("attack");
        var ready = Hand();
        // The clip is advanced by hand, with no frame run, so the two poses are exactly .24
        // seconds apart.
        figure.Player.Advance(.24f);
        var raised = Hand();
        Assert.InRange(ready.Y, .2f, .6f);
        Assert.True(raised.Y > ready.Y + .4f, $"from {ready} to {raised}");
        Assert.True(Vector3.Distance(raised, new(5, 0, 5)) < 2);

        Vector3 Hand()
        {
            Span<Matrix4x4> joints = stackalloc Matrix4x4[Joints.Count];
            figure.Pose(joints);
            return joints[Joints.Main].Translation;
        }
    }

    [Fact]
    public void An_effect_without_end_dies_away_when_it_is_stopped()
    {
        var made = Templates.Find("Prefabs/Vfx/confetti")!.Instantiate();
        var player = made.GetComponent<EffectPlayer>()!;
        var particles = new Particle[player.Effect!.MostParticles];
        var counts = new List<int>();
        foreach (var seconds in new[] { 1, 1.5, 1.6 })
        {
            // The condition is never met, so the host runs for the full time. After 1 second all
            // particles are alive; 1.5 seconds after the stop some are left, and after another 1.6
            // none.
            mHost.RunUntil(() => false, seconds);
            counts.Add(player.Effect.At(player.Age, particles, player.StoppedAt));
            player.Stop();
        }
        Assert.Equal((particles.Length, 0, true), (counts[0], counts[2], player.Finished));
        Assert.InRange(counts[1], 1, particles.Length - 1);
    }

    // Steps of one finger in pixels, then what the receiver hears.
    [Theory]
    [InlineData(1, "4", "hit")]
    [InlineData(1, "6", "move -6, end")]
    [InlineData(1, "3 3 3", "move -6, end")]
    [InlineData(0, "1 2", "move -1, move -2, end")]
    public void Fingers_become_gestures(int pointer, string steps, string heard)
    {
        var receiver = new Receiver();
        InputManager.Instance.RegisterGesture(receiver);
        var at = 100f;
        Input.FeedDown(pointer, new(at, 100));
        mHost.Frame();
        // Pointer 1 has to travel more than 4 pixels before a move is told. With "3 3 3" the first
        // step is held back, the second tells -6, and the third is again too short. Pointer 0
        // tells each step. The offset runs against the finger.
        foreach (var step in steps.Split(' '))
        {
            Input.FeedMove(pointer, new(at += float.Parse(step), 100));
            mHost.Frame();
        }
        Input.FeedUp(pointer, new(at, 100));
        mHost.Frame();
        Assert.Equal(heard, string.Join(", ", receiver.Heard));
    }

    [Fact]
    public void The_camera_flies_to_the_fight_and_then_follows_the_hand_within_the_field()
    {
        Scenes.Open("battle", () => Templates.Find("Assets/Dunmarch/Scenes/Battle/map_beach_01")!.Instantiate());
        var camera = Scenes.Find<BattleCamera>()!.Transform;
        var before = camera.Position;
        EventManager.Publish(new GameEvents.BattleStartForFormation());
        // Gives the flight time to end, so that the drags start from a camera at rest.
        mHost.RunUntil(() => false, 1.3);
        var above = camera.Position;
        Assert.True(above.Z > before.Z, "the fight is farther away than the player's own army");

        Drag(-300);
        // A finger that goes left takes the camera right, and its height stays the same.
        Assert.True(camera.Position.X > above.X + 1 && camera.Position.Y == above.Y, $"from {above} to {camera.Position}");
        for (var i = 0; i < 5; i++) Drag(-500);
        var bound = Scenes.Find<CameraBound>()!.Transform;
        // Five long drags would carry the camera past the field, so it has to stop at the right
        // edge: the bound's centre plus half its width.
        Assert.Equal(bound.Position.X + bound.WorldScale.X / 2, camera.Position.X, 3);

        void Drag(float pixels)
        {
            // Each drag starts again at 550, so even -500 ends at 50 and stays inside the window.
            Input.FeedDown(0, new(550, 500));
            mHost.Frame();
            Input.FeedMove(0, new(550 + pixels, 500));
            mHost.Frame();
            Input.FeedUp(0, new(550 + pixels, 500));
            mHost.Frame();
        }
    }

    // Two ranks of soldiers this wide and this far from each other, in windows of several shapes.
    [Theory]
    [InlineData(3, 8, 640, 1152)]
    [InlineData(18, 30, 640, 1152)]
    [InlineData(12, 8, 540, 1170)]
    [InlineData(3, 22, 1600, 900)]
    public void The_camera_frames_both_armies(float width, float depth, float windowWidth, float windowHeight)
    {
        // Framing is not handed a window size, so the size is set before the cut is made.
        Screen.Size = new(windowWidth, windowHeight);
        // The four corners of the field of soldiers: width 3 and depth 8 give x from 1 to 4 and z
        // from -2 to 6. The start at 1 keeps the armies off the centre line.
        Vector3[] soldiers = [new(1, 0, -2), new(1 + width, 0, -2), new(1, 0, depth - 2), new(1 + width, 0, depth - 2)];
        var cut = CameraCut.Over(-1.4f, 52.5f, 46.5f).Framing(soldiers);
        var camera = new SceneObject("camera").AddComponent<Camera>();
        (camera.FieldOfView, camera.Transform.Position, camera.Transform.Rotation) = (cut.fov, cut.position, cut.Quat);
        // The bars above and the buttons below take their share of the height.
        foreach (var seen in soldiers.Select(soldier => camera.WorldToScreen(soldier)!.Value / Screen.Size))
            Assert.True(seen is { X: > .03f and < .97f, Y: > .18f and < .87f }, $"a soldier stands at {seen}");
    }

    /// <summary>
    /// Rank 3 wears nothing yet, rank 4 one thing and rank 7 two.
    /// </summary>
    [Theory]
    [InlineData(3, 0)]
    [InlineData(4, 1)]
    [InlineData(7, 2)]
    public void Stars_are_worn(int stars, int things)
    {
        var figure = new SceneObject("soldier").AddComponent<Figure>();
        figure.Rank = stars;
        Assert.Equal(things, figure.Worn.Count);
    }

    // In a window twice as wide as the canvas.
    [Theory]
    [InlineData(1280, true)]
    [InlineData(400, false)]
    public void Beside_the_canvas_only_what_covers_it_is_touched(float width, bool touched)
    {
        Screen.Size = new(2560, 1152);
        var canvas = new SceneObject("canvas", flat: true);
        canvas.AddComponent<Canvas>();
        var shade = new SceneObject("shade", flat: true);
        shade.Transform.SetParent(canvas.Transform);
        // Below the reference width the image gets the given width. Otherwise it is stretched, and
        // the number only chooses this branch.
        if (width < Screen.Reference.X) shade.Rect.SizeDelta = new(width);
        else shade.Rect.Stretch();
        shade.AddComponent<Image>().TakesTouch = true;
        mHost.Frame();
        // The point at 100 lies beside the canvas, near the window's left edge, where only the
        // stretched image reaches. The point at 1280 is the middle of the window and must hit in
        // both cases.
        Assert.Equal(touched, PointerEvents.HitAt(new(100, 600)) != null);
        Assert.NotNull(PointerEvents.HitAt(new(1280, 600)));
    }

    public void Dispose()
    {
        // The game stops before its host goes, and the folder is deleted last because the host
        // keeps its data there.
        GameBoot.Stop();
        mHost.Dispose();
        Directory.Delete(mFolder, recursive: true);
    }

    /// <summary>
    /// Writes each text as a .txt file below the temporary folder and loads the templates from
    /// there, so a mistake in a text is thrown out of this call. The constructor loads the real
    /// content again for the next test.
    /// </summary>
    void Load(params (string Place, string Text)[] files)
    {
        foreach (var (place, text) in files)
        {
            var path = Path.Combine(mFolder, place + ".txt");
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
        }
        Templates.Load(new(mFolder));
    }

    /// <summary>
    /// Writes down each call as words in the order in which it comes, so a test can compare a whole
    /// gesture as one string. Only X is kept, as the test moves its finger sideways.
    /// </summary>
    sealed class Receiver : IBaseGesture
    {
        public List<string> Heard { get; } = [];

        public bool Move(Vector2 screenOffset)
        {
            Heard.Add($"move {screenOffset.X}");
            return true;
        }

        public void OnHit(Vector2 screenPos) => Heard.Add("hit");

        public void Scale(float offset) => Heard.Add($"scale {offset}");

        public void MoveEnd() => Heard.Add("end");

        public bool IsSupportUI() => false;
    }
}
