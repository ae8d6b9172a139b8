/*
 * Builds InterfaceClip objects from the Clip children of an element and hands them to ClipPlayer
 * components on its object. Read only queues the work; Add runs later, when the objects that keys
 * refer to by name exist. Each Key becomes a ClipMove through Move, or Tint for colours, and each
 * Call becomes a delegate bound to a component. Clips that start by themselves are also listed in
 * a ClipStarter, which plays them whenever the object is enabled.
 */
using System.Reflection;

namespace OrvEngine;

/// <summary>Reads the authored clips of an element.</summary>
static class ClipReader
{
    /// <summary>
    /// Setters by the name that a key gives in "what". Moves are applied in their written order,
    /// and "scale" sets both axes while "width" replaces only X, so a "width" must follow a "scale"
    /// on the same object to have an effect. "x" and "y" set the anchored position, not the numbers
    /// of the template's box.
    /// </summary>
    static readonly Dictionary<string, Action<SceneObject, float>> sTracks = new()
    {
        ["scale"] = (on, value) => on.Transform.LocalScale = new(value, value, 1),
        ["width"] = (on, value) => on.Transform.LocalScale = on.Transform.LocalScale with { X = value },
        ["x"] = (on, value) => on.Rect.AnchoredPosition = on.Rect.AnchoredPosition with { X = value },
        ["y"] = (on, value) => on.Rect.AnchoredPosition = on.Rect.AnchoredPosition with { Y = value },
        ["turn"] = (on, value) => on.Transform.LocalRotation = Rotations.Clockwise(value),
        ["alpha"] = (on, value) => on.GetOrAddComponent<CanvasGroup>().Alpha = value,
        ["fill"] = (on, value) => on.GetComponent<Image>()!.Fill = value,
    };

    public static void Read(
        TemplateBuilder builder, TemplateNode node, SceneObject made, IReadOnlyDictionary<string, SceneObject> names)
    {
        foreach (var clip in node.Children)
            if (clip.Element == "Clip") builder.Later(() => Add(clip, made, names));
    }

    static void Add(TemplateNode clip, SceneObject made, IReadOnlyDictionary<string, SceneObject> names)
    {
        var length = clip.Numbers(Need(clip, "length"))[0];
        var play = clip.Attributes.GetValueOrDefault("play");
        var read = new InterfaceClip(Need(clip, "name"), length, play == "always");
        // Times of keys and calls are shares of the length: in a clip of 2 seconds, a call at 0.5
        // comes after 1 second.
        foreach (var part in clip.Children)
            if (part.Element == "Key") read.Moves.Add(Move(part, made, names));
            else if (part.Element == "Call") read.Calls.Add((part.Numbers(Need(part, "at"))[0], Call(made, part)));
            else throw part.Error($"a clip has no {part.Element}");
        // Each clip goes into the shared player, whatever "play" says, so that it can also be
        // started by name.
        made.GetOrAddComponent<ClipPlayer>().Add(read);
        made.GetOrAddComponent<Animator>();
        if (play is not (null or "shown" or "always")) throw clip.Error($"a clip plays shown or always, not {play}");
        // Without "play" nothing starts the clip by itself. "shown" runs it once per showing;
        // "always" starts it the same way, but it was made to loop.
        if (play == null) return;
        // It runs beside all others, so it needs a player of its own. Screens open in a pause, too.
        var player = made.AddComponent<ClipPlayer>();
        player.RealTime = made.Transform is RectTransform;
        player.Add(read);
        made.GetOrAddComponent<ClipStarter>().Clips.Add((player, read.Name));
    }

    /// <summary>
    /// Only a missing attribute throws here; an empty one is passed on to whoever parses it.
    /// </summary>
    static string Need(TemplateNode at, string attribute) =>
        at.Attributes.GetValueOrDefault(attribute) ?? throw at.Error($"{at.Element} needs {attribute}");

    static ClipMove Move(TemplateNode key, SceneObject made, IReadOnlyDictionary<string, SceneObject> names)
    {
        var (of, what, keys) = (Need(key, "of"), Need(key, "what"), Need(key, "keys"));
        // "this" is taken for the clip's own element, so an object of that name cannot be reached.
        var on = of == "this" ? made : names.GetValueOrDefault(of) ?? throw key.Error($"there is no {of}");
        var ease = key.Attributes.GetValueOrDefault("ease") is { } name
            ? Ease.Find(name) ?? throw key.Error($"there is no ease {name}")
            : Ease.InOutSine;
        // Branches off before the table, because these keys hold colours where the other tracks
        // have numbers.
        if (what == "colour") return Tint(key, on, keys.Split(','), ease);
        if (!sTracks.TryGetValue(what, out var track)) throw key.Error("a clip cannot move that");
        // The pairs must be written in rising order of share, since InterfaceClip looks for the
        // first key that lies after the current moment and does not sort.
        return new(value => track(on, value), [.. ViewBinder.Pairs(key, keys)], ease);
    }

    // The clip runs through the numbers of the colours.
    static ClipMove Tint(TemplateNode key, SceneObject on, string[] keys, Easing ease)
    {
        var graphic = on.GetComponent<Graphic>() ?? throw key.Error($"{on.Name} has no colour");
        var (colours, places) = (new Colour[keys.Length], new (float, float)[keys.Length]);
        for (var i = 0; i < keys.Length; i++)
        {
            if (keys[i].Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var at, var colour] ||
                !Colour.TryParse(colour, out colours[i]))
                throw key.Error($"{keys[i].Trim()} is no pair of share and colour");
            // The value of a key is its index, so 1.25 means a quarter of the way from the second
            // colour to the third.
            places[i] = (key.Numbers(at)[0], i);
        }
        return new(value =>
        {
            // Keeps a pair of neighbours in reach: with three colours, value 2 gives first = 1 and
            // share 1, which is the last colour. The inner Max is for a single colour, where the
            // upper limit would be -1 and Clamp would throw; both ends are then that one colour.
            var first = Math.Clamp((int)value, 0, Math.Max(0, colours.Length - 2));
            graphic.Colour = Colour.Lerp(colours[first], colours[Math.Min(first + 1, colours.Length - 1)], value - first);
        }, places, ease);
    }

    // The nearest component at or above the clip that has the method: the view.
    static Action Call(SceneObject from, TemplateNode call)
    {
        const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance;
        var method = Need(call, "method");
        // Goes from the object itself upwards, so a nearer component hides a farther one with the
        // same method. Only an overload without parameters matches, and it must return nothing to
        // fit an Action. The component is bound now, so moving the object to another parent later
        // does not change who is called.
        for (Transform? at = from.Transform; at != null; at = at.Parent)
            foreach (var component in at.Object.Components)
                if (component.GetType().GetMethod(method, Any, []) is { } found) return found.CreateDelegate<Action>(component);
        throw call.Error($"nobody has a method {method}");
    }
}
