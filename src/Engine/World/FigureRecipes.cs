/*
 * Turns lines of text into animation clips and figure models. ReadClips has to run before
 * ReadFigures, since a unit line takes its clips from those already read; paints and kits, too,
 * must stand before the lines that use them. A unit line joins its kits into a model and a
 * repainted twin, but facets are made only when a model calls its delegate, which goes through
 * Build and AddShape. A line that fails clears Whole, and Figures.Load then reads even unchanged
 * texts again.
 */
using System.Numerics;
using static OrvEngine.RecipeLine;

namespace OrvEngine;

/// <summary>Reads figures and their clips from text; the files themselves explain their words.</summary>
sealed class FigureRecipes
{
    readonly Dictionary<string, Paint> mPaints = [];
    readonly Dictionary<string, List<string[]>> mKits = [];
    readonly Dictionary<string, FigureClip> mClips = [];

    // Each model has a second form, which differs by these paints.
    readonly Dictionary<string, Paint> mRepaints = [];

    /// <summary>
    /// Holds two entries for each unit, one under its name and one under the name that Repainted
    /// gives, so going through the values meets both forms.
    /// </summary>
    public Dictionary<string, FigureModel> Models { get; } = [];

    /// <summary>No line has a mistake.</summary>
    public bool Whole { get; private set; } = true;

    public static string Repainted(string model) => model + "+foe";

    public void ReadClips(string text)
    {
        // Shared by the lines of the loop: a clip line puts a new array here, and the track lines
        // after it fill that same array.
        FigureClip.Key[]?[] tracks = [];
        foreach (var line in RecipeLine.Of("clips", text))
            Whole &= line.Read(words =>
            {
                if (words[0] != "clip")
                {
                    var track = words[0] == "move" ? FigureClip.Shift : Joint(words[0]);
                    // A track line replaces the whole track, so its keys must all stand on one
                    // line.
                    tracks[track] = [.. words.Skip(1).Select(Key)];
                    return;
                }
                var (name, length, loop) = (words[1], ToNumber(words[2]), words.Contains("loop"));
                var same = Array.IndexOf(words, "=");
                // The clip after "=" must have been read already, or the lookup throws. Length and
                // loop come from this line, not from the source.
                if (same > 0) mClips[name] = mClips[words[same + 1]].As(name, length, loop);
                else mClips[name] = new(name, length, loop, tracks = new FigureClip.Key[FigureClip.Tracks][]);
            });
    }

    public void ReadFigures(string text, string file = "figures")
    {
        List<string[]>? kit = null;
        foreach (var line in RecipeLine.Of(file, text))
            Whole &= line.Read(words =>
            {
                switch (words[0])
                {
                    case "paint":
                        foreach (var (name, colour) in Pairs(words, '=')) mPaints[name] = Paint.Of(name, Colour.Parse(colour));
                        break;
                    case "foe":
                        // The paint is looked up at once, so it must be defined above this line or
                        // in a file read earlier.
                        foreach (var (name, other) in Pairs(words, ':')) mRepaints[name] = PaintOf(other);
                        break;
                    case "kit":
                        // A kit name used again starts an empty list; units read before keep the
                        // lines that they copied.
                        mKits[words[1]] = kit = [];
                        break;
                    case "unit":
                        // Comes first so that both forms exist even if AddModel throws halfway;
                        // otherwise AddModel replaces them.
                        AddStandIn(words[1]);
                        AddModel(words);
                        break;
                    default:
                        // Shape lines are tried without swaps, so each must name a known paint,
                        // even one that every unit swaps.
                        if (kit == null) throw new FormatException("a line outside any kit");
                        // A mistake is told now, not when the figure is first seen.
                        if (IsJoint(words)) SetJoint(words, new Vector3[Joints.Count]);
                        else AddShape(words, [], far: false, []);
                        // Reached only when the trial above did not throw, so a faulty line never
                        // gets into the kit.
                        kit.Add(words);
                        break;
                }
            });
    }

    // A block, as long as nothing better is known of a model.
    void AddStandIn(string name)
    {
        // Names with a dot are variants such as "attack.swing", which a unit has to choose, so
        // they are left out here.
        FigureClip[] clips = [.. mClips.Values.Where(clip => !clip.Name.Contains('.'))];
        var paint = Paint.Of("broken", Colour.Parse("E020B0"));
        foreach (var form in new[] { name, Repainted(name) })
            Models[form] = new(form, 1, new Vector3[Joints.Count], new Vector3[Joints.Count], clips,
                far => [.. Shapes.Build("b", [.6f, 1.2f, .6f, 1, 1], paint, Matrix4x4.Identity, Joints.Body, far)]);
    }

    void AddModel(string[] words)
    {
        // The third word is not read. In "unit archer scale 1.1 = torso bow attack.shoot", the
        // scale is 1.1 and the words after "=" are sorted by the loop below.
        var (name, scale) = (words[1], ToNumber(words[3]));
        var lines = new List<string[]>();
        var swaps = new Dictionary<string, Paint>();
        var (attack, tumbles) = ("attack.swing", false);
        // A copy, so that a unit's own "skill_1" does not change the clips of other units.
        var clipsByName = mClips.Where(clip => !clip.Key.Contains('.')).ToDictionary();
        // Without "=", IndexOf gives -1 and nothing is skipped, so "unit" itself is looked up as a
        // kit.
        foreach (var word in words.Skip(Array.IndexOf(words, "=") + 1))
            if (word.StartsWith("attack.", StringComparison.Ordinal)) attack = word;
            else if (word == "tumbles") tumbles = true;
            else if (word.StartsWith("skill.", StringComparison.Ordinal))
                clipsByName["skill_1"] = mClips[word].As("skill_1", mClips[word].Length, loop: false);
            else if (word.Split(':') is [var old, var other]) swaps[old] = PaintOf(other);
            else lines.AddRange(mKits.GetValueOrDefault(word) ?? throw new FormatException($"there is no kit {word}"));

        var (pivots, holds) = (new Vector3[Joints.Count], new Vector3[Joints.Count]);
        // Lines apply in the order of the kits, so a later kit overrides the joints of an earlier
        // one; joints not named stay at zero.
        foreach (var line in lines.Where(IsJoint)) SetJoint(line, line[0] == "pivot" ? pivots : holds);
        FigureClip[] clips = [.. clipsByName.Values, mClips[attack].As("attack", mClips[attack].Length, loop: false)];
        var shoots = attack == "attack.shoot";
        Models[name] = new(name, scale, pivots, holds, clips, far => Build(lines, swaps, far))
        {
            Shoots = shoots, Tumbles = tumbles,
        };
        // The unit's own swaps win, because TryAdd leaves them alone: with "cloth:red" here and
        // "cloth:green" on a foe line, both forms wear red.
        var repaints = new Dictionary<string, Paint>(swaps);
        foreach (var (old, other) in mRepaints) repaints.TryAdd(old, other);
        Models[Repainted(name)] = new(Repainted(name), Models[name], far => Build(lines, repaints, far)) { Shoots = shoots };
    }

    static bool IsJoint(string[] words) => words[0] is "pivot" or "hold";

    // "arm" and "leg" stand for both sides; the left one mirrors the right.
    static void SetJoint(string[] words, Vector3[] into)
    {
        var value = new Vector3(ToNumber(words[2]), ToNumber(words[3]), ToNumber(words[4]));
        var pair = PairOf(words[1]);
        // A pair gives the right joint, and the left one is the next index. "pivot arm .3 1.2 0"
        // sets joint 2 to (.3, 1.2, 0) and joint 3 to (-.3, 1.2, 0); a hold is a turn, so it is
        // mirrored by MirrorTurn instead.
        into[pair ?? Joint(words[1])] = value;
        if (pair is { } right) into[right + 1] = words[0] == "pivot" ? value with { X = -value.X } : MirrorTurn(value);
    }

    /// <summary>
    /// May run long after reading, and on worker threads through Figures.BuildAhead, so it only
    /// reads the shared paints and lines and fills a list of its own.
    /// </summary>
    List<Facet> Build(List<string[]> lines, Dictionary<string, Paint> swaps, bool far)
    {
        var facets = new List<Facet>();
        foreach (var line in lines)
            if (!IsJoint(line)) AddShape(line, swaps, far, facets);
        return facets;
    }

    Paint PaintOf(string name) =>
        mPaints.TryGetValue(name, out var paint) ? paint : throw new FormatException($"there is no paint {name}");

    void AddShape(string[] words, Dictionary<string, Paint> swaps, bool far, List<Facet> facets)
    {
        if (far && words.Contains("!")) return; // seen from near only
        if (!Shapes.Exists(words[1])) throw new FormatException($"there is no shape {words[1]}");
        // Swaps are looked up once and not followed further: with a:b and b:c, a becomes b.
        var paint = swaps.TryGetValue(words[2], out var other) ? other : PaintOf(words[2]);
        var at = new Vector3(ToNumber(words[3]), ToNumber(words[4]), ToNumber(words[5]));
        // The word with "~" is the turn, the others are the shape's numbers: "~0,0,15 .2 .5 .2"
        // gives the turn (0, 0, 15) and three numbers. Without "~" the turn is zero.
        var rest = words.Skip(6).Where(word => word is not ("*" or "!")).ToLookup(word => word[0] == '~');
        var turn = rest[true].Select(word => Triple(word[1..])).FirstOrDefault();
        float[] numbers = [.. rest[false].Select(ToNumber)];

        var pair = PairOf(words[0]);
        var joint = pair ?? Joint(words[0]);
        Put(joint, at, turn);
        // An arm or leg puts its mirrored copy on the left joint; "*" puts it on the same joint,
        // at the opposite x.
        if (pair != null || words.Contains("*")) Put(pair != null ? joint + 1 : joint, at with { X = -at.X }, MirrorTurn(turn));

        void Put(int on, Vector3 at, Vector3 degrees)
        {
            // Turn first, then move; the other way round, the shape would swing about the joint
            // instead of turning in place.
            var place = Joints.Turn(degrees) * Matrix4x4.CreateTranslation(at);
            facets.AddRange(Shapes.Build(words[1], numbers, paint, place, on, far));
        }
    }

    /// <summary>
    /// Mirroring left to right keeps a pitch about x but reverses yaw and roll.
    /// </summary>
    static Vector3 MirrorTurn(Vector3 turn) => new(turn.X, -turn.Y, -turn.Z);

    static int? PairOf(string name) => name switch { "arm" => Joints.Arm, "leg" => Joints.Leg, _ => null };

    static int Joint(string name) =>
        Joints.Find(name) is var joint and >= 0 ? joint : throw new FormatException($"there is no joint {name}");

    /// <summary>
    /// The time is written in hundredths: "25:0,90,0" is a key at .25 with the value (0, 90, 0).
    /// </summary>
    static FigureClip.Key Key(string word) =>
        word.Split(':') is [var at, var value]
            ? new(ToNumber(at) / 100, Triple(value))
            : throw new FormatException($"{word} is no key");

    static Vector3 Triple(string text) =>
        text.Split(',') is [var x, var y, var z]
            ? new(ToNumber(x), ToNumber(y), ToNumber(z))
            : throw new FormatException($"{text} are not three numbers");

    /// <summary>
    /// Pairs are split one by one as the caller asks, so those before a word that lacks the
    /// separator are already stored when it throws.
    /// </summary>
    static IEnumerable<(string Name, string Value)> Pairs(string[] words, char between) =>
        words.Skip(1).Select(word => word.Split(between)).Select(pair => (pair[0], pair[1]));
}
