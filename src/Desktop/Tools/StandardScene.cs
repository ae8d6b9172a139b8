/*
 * Fills a scene with a fixed load for measuring the drawing. Open builds a world with air, camera,
 * ground, units and lights, then a portrait stage under a root of its own, and last the interface,
 * which needs the portrait's render texture. Place, model, clip and icon all follow from a running
 * index, so the layout is the same each time. After that, only the figures' clips, the effects and
 * the swaying list change the picture.
 */
using System.Numerics;
using OrvEngine;

namespace OrvDesktop;

/// <summary>
/// The picture by which the drawing is measured: two armies of a hundred, a field, lights, a full screen of drawings and
/// texts, a list on the move and a living portrait.
/// </summary>
static class StandardScene
{
    /// <summary>
    /// Drawings and Texts include one of each per list row: 988 loose icons and 48 loose texts are
    /// added to the 12 rows.
    /// </summary>
    const int Units = 200, Lights = 40, Drawings = 1000, Texts = 60, Rows = 12;

    static readonly string[] sSoldiers = ["11107", "11108", "11109", "11111"];
    static readonly string[] sClips = ["run", "attack", "idle"];
    static readonly string[] sIcons = ["sword", "shield", "coin", "heart", "star", "crown", "bag", "gift"];

    public static void Open()
    {
        var world = new SceneObject("world");
        world.AddComponent(new Air { Haze = new(60, 150), Vignette = .3f });
        var camera = Below(world, "camera");
        camera.Transform.LocalPosition = new(4, 38, -37.5f);
        camera.AddComponent<Camera>().LookAt(new(4, 0, -1.4f));
        Below(world, "ground").AddComponent(new Ground
        {
            Area = new(-34, -50, 42, 52), Flat = new(-17, -34, 25, 1000), Rise = new(.03f, 2, 12), RoadAt = 4, RoadWidth = 5.2f,
            Grass = (new(.3f, .55f, .2f), new(.5f, .7f, .27f)), Road = (new(.6f, .48f, .3f), new(.7f, .58f, .38f)),
        });
        for (var i = 0; i < Units; i++) AddUnit(world, i);
        // Eight lights to a row, five rows: light 11 stands at x = 3, z = -4.
        for (var i = 0; i < Lights; i++)
        {
            var light = Below(world, "light");
            light.Transform.LocalPosition = new(-6 + i % 8 * 3, 1.5f, -8 + i / 8 * 4);
            light.AddComponent<EffectPlayer>().Effect = Effects.Find("fire_bolt");
        }
        AddInterface(AddPortrait());
    }

    /// <summary>
    /// Twenty units to a rank, five ranks to an army: number 125 is army 1, place 25, at x = -1.25,
    /// z = 3.9. Number 200 would fall on the spot of number 100, so more Units need another layout.
    /// </summary>
    static void AddUnit(SceneObject world, int number)
    {
        var (army, place) = (number / 100, number % 100);
        var unit = Below(world, "unit");
        unit.Transform.LocalPosition = new(-7 + place % 20 * 1.15f, 0, (army == 0 ? -9 : 2) + place / 20 * 1.9f);
        unit.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, army * MathF.PI);
        var figure = unit.AddComponent<Figure>();
        (figure.Model, figure.Team, figure.Far) = (Figures.Find(sSoldiers[place / 5 % sSoldiers.Length]), army, true);
        figure.Player!.Play(sClips[place % sClips.Length]);
        // Different starting times keep units with the same clip out of step.
        figure.Player.Advance(number * .1f);
        // A clip that ends is started again, so that the load does not fade while frames are
        // measured.
        figure.Player.Finished += clip => figure.Player.Play(clip);
    }

    /// <summary>
    /// The camera draws its Subject into a texture of 160 by 200, the size of the box that shows
    /// it.
    /// </summary>
    static RenderTexture AddPortrait()
    {
        var stage = new SceneObject("stage");
        stage.AddComponent(new Air());
        var figure = Below(stage, "figure").AddComponent<Figure>();
        figure.Model = Figures.Find(sSoldiers[0]);
        figure.Player!.Play("idle");
        var camera = Below(stage, "camera").AddComponent<Camera>();
        camera.Transform.LocalPosition = new(0, 1.4f, 4);
        camera.LookAt(new(0, .8f, 0));
        (camera.Subject, camera.Target) = (figure.Object, new(160, 200));
        return camera.Target!;
    }

    static void AddInterface(RenderTexture portrait)
    {
        var canvas = Exhibits.AddCanvas();
        for (var i = 0; i < Drawings - Rows; i++)
            Box(canvas, new(i % 40 * 31 - 605, i / 40 * 31 - 1130), new(28)).AddComponent<Image>().Sprite = Icon(i);
        for (var i = 0; i < Texts - Rows; i++)
            Write(Box(canvas, new(i % 6 * 200 - 500, i / 6 * 44 - 330), new(190, 40)), $"Wayfarer {i}");
        Box(canvas, new(480, 700), new(160, 200)).AddComponent<RawImage>().Texture = portrait;

        // The rows span 950 units in height and the mask 600, so some are always cut off.
        var list = Box(canvas, new(-200, 700), new(700, 600));
        list.AddComponent<Mask>();
        var content = Box(list, default, new(700, 600));
        for (var i = 0; i < Rows; i++)
        {
            var row = Box(content, new(0, i * 80 - 440), new(680, 70));
            row.AddComponent<Image>().Sprite = Icon(i);
            Write(row, $"Row {i}");
        }
        content.AddComponent<Sway>();
    }

    static SceneObject Below(SceneObject parent, string name, bool flat = false)
    {
        var made = new SceneObject(name, flat);
        made.Transform.SetParent(parent.Transform);
        return made;
    }

    static SceneObject Box(SceneObject parent, Vector2 place, Vector2 size)
    {
        var made = Below(parent, "box", flat: true);
        (made.Rect.SizeDelta, made.Rect.AnchoredPosition) = (size, place);
        return made;
    }

    /// <summary>
    /// The text stretches over its parent, whose size therefore sets its room. Style comes first
    /// because its AddComponent makes the Text that GetComponent then finds.
    /// </summary>
    static void Write(SceneObject on, string words)
    {
        var text = Below(on, "text", flat: true);
        text.Rect.Stretch();
        (text.AddComponent<Text>().Style, text.GetComponent<Text>()!.Value) = (TextStyle.Find("label")!, words);
    }

    static Sprite? Icon(int number) => Sprites.Find("icons/" + sIcons[number % sIcons.Length]);

    /// <summary>Moves like a list under a finger.</summary>
    sealed class Sway : Component
    {
        /// <summary>
        /// Set afresh from the clock, between -180 and 180, so no error adds up; rounding keeps the
        /// offset whole.
        /// </summary>
        protected override void OnUpdate() =>
            Object.Rect.AnchoredPosition = new(0, MathF.Round(MathF.Sin((float)Time.Now) * 180));
    }
}
