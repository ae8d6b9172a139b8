/*
 * Turns the elements of a template into components on scene objects. Register gives
 * TemplateBuilder one method per element name; each method reads its values from the
 * ElementContext and adds its component to the context's object, except that Crowd makes child
 * objects of its own. A value left out gets a default, or an error through the node where the
 * element can't do without it. Area, Pair, Models and Team read the values that several elements
 * share.
 */
using System.Numerics;

namespace OrvEngine;

/// <summary>Elements of templates that stand in the world.</summary>
static class WorldElements
{
    /// <summary>
    /// These numbers are what Tones.OfTeam takes; 2 falls to its Neither.
    /// </summary>
    static readonly Dictionary<string, int> sTeams = new() { ["blue"] = 0, ["red"] = 1, ["grey"] = 2 };

    public static void Register()
    {
        TemplateBuilder.Register("World", flat: false, World);
        // A node adds no component.
        TemplateBuilder.Register("Node", flat: false, _ => { });
        TemplateBuilder.Register("Camera", flat: false, Camera);
        TemplateBuilder.Register("Ground", flat: false, Ground);
        TemplateBuilder.Register("Paving", flat: false, Paving);
        TemplateBuilder.Register("Patches", flat: false, Patches);
        TemplateBuilder.Register("Band", flat: false, Band);
        TemplateBuilder.Register("Prop", flat: false, Prop);
        TemplateBuilder.Register("Scatter", flat: false, Scatter);
        TemplateBuilder.Register("Figure", flat: false, Figure);
        TemplateBuilder.Register("Crowd", flat: false, Crowd);
        TemplateBuilder.Register("Play", flat: false, Play);
        TemplateBuilder.Register("Collider", flat: false, Collider);
    }

    static void World(ElementContext at)
    {
        var sky = at.Get("sky")?.Split(' ').Select(Colour.Parse).ToArray();
        // No sky at all is allowed and leaves Sky null; any other number of colours than three is
        // refused.
        if (sky is not (null or { Length: 3 })) throw at.Node.Error("a sky has three colours: top, middle and horizon");
        var plain = Air.Plain;
        // Sun, haze and horizon fall back to Air.Plain; sunlight and shade fall back to white and
        // the vignette to 0.
        at.Object.AddComponent(new Air
        {
            Sun = at.Numbers("sun", 3) is { } sun ? Vector3.Normalize(new(sun)) : plain.Sun,
            Haze = at.Numbers("haze", 2) is { } haze ? new(haze) : plain.Haze,
            HazeColour = at.Colour("hazeColour", plain.HazeColour), Sky = sky, Horizon = at.Number("horizon", plain.Horizon),
            Sunlight = at.Colour("sunlight", Colour.White), Shade = at.Colour("shade", Colour.White),
            Clouds = at.Flag("clouds"), Rays = at.Flag("rays"), Vignette = at.Number("vignette", 0),
        });
    }

    static void Camera(ElementContext at) =>
        at.Object.AddComponent(new Camera
        {
            FieldOfView = at.Number("lens", 36), OrthographicSize = at.Number("orthographic", 0),
        });

    static void Ground(ElementContext at)
    {
        // Only the area is required. Without further values the whole area is flat, the road has
        // width 0, and Shore stays null with a beach of 0.
        var area = at.Numbers("area", 4) ?? throw at.Node.Error("a ground needs its area");
        var flat = at.Numbers("flat", 4) ?? area;
        var rise = at.Numbers("rise", 3) ?? [0, 1, 0];
        var road = at.Numbers("road", 2) ?? [0, 0];
        var shore = at.Numbers("shore", 2);
        at.Object.AddComponent(new Ground
        {
            Area = new(area), Flat = new(flat), Rise = new(rise), Rolls = at.Flag("rolls"), Cell = at.Number("cell", 1.7f),
            Hexagon = at.Number("hexagon", 0), Sides = at.Number("sides", 0), Flows = at.Flag("flows"),
            RoadAt = road[0], RoadWidth = road[1], Shore = shore?[0], Beach = shore?[1] ?? 0,
            Grass = Pair(at, "grass", "4C8C36 7FB246"), Road = Pair(at, "dirt", "9C7A4C B59562"),
            Sand = Pair(at, "sand", "C79F63 E6C98B"), Water = Pair(at, "water", "2A7FC4 5FC4E0"),
        });
    }

    static void Paving(ElementContext at)
    {
        var stone = at.Numbers("stone", 2) ?? [1, 1];
        at.Object.AddComponent(new Paving
        {
            Area = Area(at), Stone = new(stone), Joint = at.Number("joint", .1f), Stagger = at.Number("stagger", 0),
            Worn = at.Number("worn", 0), Missing = at.Number("missing", 0), Chequered = at.Flag("chequered"),
            Colours = Pair(at, "colours"), Ragged = at.Number("ragged", 0), Seed = (int)at.Number("seed", 0),
        });
    }

    static void Patches(ElementContext at)
    {
        // One number serves as both smallest and largest size: "2" gives 2 to 2, "1 3" gives 1 to
        // 3.
        var sizes = at.Numbers("sizes", 1) ?? [1];
        at.Object.AddComponent(new Patches
        {
            Area = Area(at), Count = (int)at.Number("count", 1), Sizes = new(sizes[0], sizes[^1]),
            Corners = (int)at.Number("corners", 8), Hole = at.Number("hole", 0), Flows = at.Flag("flows"),
            Colours = Pair(at, "colours"), Ragged = at.Number("ragged", 0), Seed = (int)at.Number("seed", 0),
        });
    }

    static void Band(ElementContext at)
    {
        var points = at.Numbers("through", 4) ?? throw at.Node.Error("a band runs through two points or more");
        // The numbers are taken in pairs: "0 0 4 2" runs from (0, 0) to (4, 2).
        at.Object.AddComponent(new Band
        {
            Points = [.. points.Chunk(2).Select(point => new Vector2(point[0], point[^1]))], Width = at.Number("width", 1),
            Colours = Pair(at, "colours"), Ragged = at.Number("ragged", 0), Seed = (int)at.Number("seed", 0),
            Flows = at.Flag("flows"),
        });
    }

    /// <summary>
    /// Paving and patches may leave out their area and then get zeros; Ground and Scatter read it
    /// themselves and refuse to go without.
    /// </summary>
    static Vector4 Area(ElementContext at) => at.Numbers("area", 4) is { } area ? new(area) : Vector4.Zero;

    /// <summary>
    /// Exactly two words must come out of the split, so a doubled space is refused too. Where no
    /// usual pair is given, as for the colours of paving, patches and bands, leaving the value out
    /// is an error.
    /// </summary>
    static (Vector3, Vector3) Pair(ElementContext at, string name, string usual = "") =>
        (at.Get(name) ?? usual).Split(' ') is [var dark, var light]
            ? (Rgb(dark), Rgb(light))
            : throw at.Node.Error($"{name} has two colours: the darkest and the lightest");

    /// <summary>
    /// The pattern always matches; it only gives the parsed colour a name within the expression.
    /// The channels are handed on as parsed, while Tones.Of makes its colours linear.
    /// </summary>
    static Vector3 Rgb(string colour) => Colour.Parse(colour) is var c ? new(c.R, c.G, c.B) : default;

    /// <summary>
    /// A prop throws a shadow unless the value is exactly "no"; Scatter reads the same name as a
    /// flag.
    /// </summary>
    static void Prop(ElementContext at) => at.Object.AddComponent(new Prop
    {
        Model = at.Model(at.Get("model")), Tones = Tones.OfTeam(Team(at)), ThrowsShadow = at.Get("shadow") != "no",
    });

    static void Scatter(ElementContext at)
    {
        // The first two numbers are one corner of the area, the last two the opposite one.
        var from = at.Numbers("area", 4) ?? throw at.Node.Error("a scatter needs its area");
        var sizes = at.Numbers("sizes", 2) ?? [1, 1];
        var except = at.Numbers("except", 4);
        at.Object.AddComponent(new Scatter
        {
            Models = Models(at),
            Count = (int)at.Number("count", 1), From = new(from[0], from[1]), To = new(from[2], from[3]),
            Sizes = new(sizes[0], sizes[1]), Seed = (int)at.Number("seed", 0), Sunk = at.Number("sunk", 0),
            Except = except == null ? null : new(except), ThrowsShadow = at.Flag("shadow"),
            Tones = Tones.OfTeam(Team(at)), InLine = at.Numbers("line", 1)?[0], BothSides = at.Flag("both"),
        });
    }

    static void Figure(ElementContext at)
    {
        // The model comes first: the clip is looked up in it, and the player is used without a
        // null check after that. An unknown clip is refused before it is played.
        var figure = at.Object.AddComponent<Figure>();
        figure.Model = at.Model(at.Get("model"));
        figure.Team = Team(at);
        figure.Far = at.Flag("far");
        figure.Flat = at.Flag("flat");
        var clip = at.Get("clip") ?? "idle";
        if (figure.Model.Clip(clip) == null) throw at.Node.Error($"there is no clip {clip}");
        figure.Player!.Play(clip);
        // Starts the clip further on, so that figures with the same clip need not move in step.
        figure.Player.Advance(at.Number("from", 0));
    }

    // Rows of figures, each in a moment of its own.
    static void Crowd(ElementContext at)
    {
        var models = Models(at);
        var clips = (at.Get("clips") ?? "idle").Split(' ');
        var (columns, rows) = ((int)at.Number("columns", 1), (int)at.Number("rows", 1));
        var gap = at.Numbers("gap", 2) ?? [1, 1];
        var (size, team) = (at.Number("size", 1), Team(at));
        for (var i = 0; i < columns * rows; i++)
        {
            // Figures are counted along a row first: with 3 columns, number 4 stands in column 1
            // of row 1.
            var (column, row) = (i % columns, i / columns);
            var made = new SceneObject(at.Object.Name + i, flat: false, created: false);
            made.Transform.SetParent(at.Object.Transform);
            // Rows are centred on the object and go back along -z, each odd one shifted by .45 of
            // a gap. With 3 columns and a gap of 2, x is -2, 0, 2 in the first row and -1.1, .9,
            // 2.9 in the second. The size scales the figures, not the gaps.
            made.Transform.LocalPosition = new((column - (columns - 1) / 2f + row % 2 * .45f) * gap[0], 0, -row * gap[1]);
            made.Transform.LocalScale = new(size);
            var figure = made.AddComponent<Figure>();
            // Each row begins two models further on, so with three models the rows read 0 1 2,
            // then 2 0 1, and no column repeats one from row to row.
            figure.Model = models[(column + row * 2) % models.Length];
            (figure.Team, figure.Far) = (team, true);
            figure.Player!.Play(clips[(column + row) % clips.Length]);
            // The head start comes from column and row, so neighbours with the same clip can be at
            // different moments.
            figure.Player.Advance(Noise.At(column + 20, row) * 2);
        }
    }

    static void Play(ElementContext at) => at.Object.AddComponent<EffectPlayer>().Effect = at.Effect("effect");

    static void Collider(ElementContext at)
    {
        var size = at.Numbers("size", 3) ?? [1, 1, 1];
        at.Object.AddComponent<BoxCollider>().Size = new(size);
    }

    /// <summary>
    /// A name given twice makes two entries, so Scatter picks it more often and Crowd comes round
    /// to it more often.
    /// </summary>
    static FigureModel[] Models(ElementContext at) => [.. (at.Get("models") ?? "").Split(' ').Select(at.Model)];

    /// <summary>
    /// No team means blue, while an unknown word is an error.
    /// </summary>
    static int Team(ElementContext at) =>
        sTeams.TryGetValue(at.Get("team") ?? "blue", out var team) ? team : throw at.Node.Error("a team is blue, red or grey");
}
