using System.Globalization;
using System.Numerics;

namespace OrvEngine;

/// <summary>Turns an element into components. Each attribute that it reads counts as known; any other is an error.</summary>
public delegate void ElementMaker(ElementContext at);

/// <summary>What the maker of an element works with.</summary>
public sealed class ElementContext(TemplateBuilder builder, TemplateNode node, SceneObject made)
{
    readonly HashSet<string> mRead = [];

    public TemplateBuilder Builder { get; } = builder;

    public TemplateNode Node { get; } = node;

    public SceneObject Object { get; } = made;

    /// <summary>Where the element's children go: itself, unless its maker gives it an inner object for them.</summary>
    public SceneObject Content { get; set; } = made;

    internal Vector2[] Sizes { get; set; } = [];

    internal IReadOnlyDictionary<string, SceneObject> Names { get; init; } = null!;

    /// <summary>Another object of the same template; to be asked for later, when all stand.</summary>
    public SceneObject? Named(string name) => Names.GetValueOrDefault(name);

    public string? Get(string attribute)
    {
        mRead.Add(attribute);
        return Node.Attributes.GetValueOrDefault(attribute);
    }

    public bool Has(string attribute) => Get(attribute) != null;

    public bool Flag(string attribute) => Get(attribute) switch
    {
        null or "no" => false,
        "yes" => true,
        var other => throw Node.Error($"{attribute} is yes or no, not {other}"),
    };

    public float Number(string attribute, float missing) => Get(attribute) is { } text ? Numbers(text)[0] : missing;

    public float[]? Numbers(string attribute, int least)
    {
        if (Get(attribute) is not { } text) return null;
        var numbers = Node.Numbers(text);
        return numbers.Length >= least ? numbers : throw Node.Error($"{attribute} needs {least} numbers");
    }

    public Colour Colour(string attribute, Colour missing)
    {
        if (Get(attribute) is not { } text) return missing;
        return OrvEngine.Colour.TryParse(text, out var colour) ? colour : throw Node.Error($"{text} is no colour");
    }

    public Sprite? Art(string attribute)
    {
        if (Get(attribute) is not { } name) return null;
        return Sprites.Find(name) ?? throw Node.Error($"there is no drawing {name}");
    }

    /// <summary>Makers of the element's cells by name, each knowing where its cell stands; to be asked for later.</summary>
    public IEnumerable<(string Name, Func<Transform, SceneObject> Make)> Cells()
    {
        foreach (var cell in Node.Children)
            if (cell.Element == "Cell")
                yield return (cell.Attributes.GetValueOrDefault("name") ?? throw cell.Error("a cell needs a name"),
                    parent => new TemplateBuilder().BuildCell(cell, parent, Sizes));
    }

    internal void RefuseUnread()
    {
        foreach (var name in Node.Attributes.Keys)
            if (!mRead.Contains(name)) throw Node.Error($"{Node.Called} has no attribute {name}");
    }

    float[] Numbers(string text) => Node.Numbers(text);
}

/// <summary>Builds the object of one template: places, components, names, views and clips.</summary>
public sealed class TemplateBuilder
{
    static readonly Dictionary<string, (bool Flat, ElementMaker Make)> sElements = [];

    readonly List<(Component View, TemplateNode Node, Scope Scope)> mViews = [];
    readonly List<Action> mLast = [];

    static TemplateBuilder()
    {
        BasicElements.Register();
        LayoutElements.Register();
        ControlElements.Register();
        WorldElements.Register();
    }

    /// <summary>Teaches templates an element. A flat one is a rectangle of the interface, others stand in the world.</summary>
    public static void Register(string element, bool flat, ElementMaker make) => sElements[element] = (flat, make);

    /// <summary>Runs when all objects and names of the template stand.</summary>
    public void Later(Action action) => mLast.Add(action);

    internal SceneObject Build(string name, TemplateNode root, Transform? parent)
    {
        var made = Make(root, null, [], new Scope(), name);
        if (parent != null) made.Transform.SetParent(parent);
        if (parent != null || made.Transform is not RectTransform screen) return Finish(made);
        if (screen.AnchorMin == screen.AnchorMax) return Finish(made);
        // What fills its parent and has none yet is seen by its components in the size that it was drawn for.
        screen.SizeDelta = Screen.Reference;
        Finish(made);
        screen.SizeDelta = Vector2.Zero;
        return made;
    }

    internal SceneObject BuildCell(TemplateNode cell, Transform parent, Vector2[] sizes) =>
        Finish(Make(cell, parent.Object, sizes, new Scope(), cell.Element));

    SceneObject Finish(SceneObject made)
    {
        try
        {
            foreach (var (view, node, scope) in mViews) ViewBinder.Bind(view, node, scope.Names, scope.Sets);
            foreach (var action in mLast) Try(action);
        }
        catch
        {
            made.DestroyNow();
            throw;
        }
        made.FinishTree();
        return made;
    }

    SceneObject Make(TemplateNode node, SceneObject? parent, Vector2[] parentSizes, Scope scope, string fallbackName)
    {
        if (!sElements.TryGetValue(node.Element, out var element)) throw node.Error($"there is no element {node.Element}");
        var name = node.Attributes.GetValueOrDefault("name");
        var made = new SceneObject(name ?? fallbackName, element.Flat, created: false);
        try
        {
            if (parent != null) made.Transform.SetParent(parent.Transform);
            if (name != null) scope.Names.TryAdd(name, made);
            var at = new ElementContext(this, node, made) { Names = scope.Names };
            at.Get("name");
            element.Make(at);
            at.Sizes = element.Flat ? Placing.Flat(at, parentSizes) : Placing.Solid(at);
            made.Active = !at.Flag("off");
            var inner = scope;
            if (at.Get("view") is { } view)
            {
                inner = new Scope { HasView = true };
                var type = Templates.FindType(view) ?? throw node.Error($"there is no view {view}");
                var added = made.AddComponent(type);
                // Pictures show samples; the code of a screen would look for a game around it.
                added.Enabled = !Templates.ShowSamples;
                mViews.Add((added, node, inner));
            }
            at.RefuseUnread();
            foreach (var child in node.Children)
                if (child.Element == "Set" && !inner.HasView) throw child.Error("there is no view around it");
                else if (child.Element == "Set") inner.Sets.Add(child);
                else if (child.Element == "Cell") ListPoolComponent.Serve(at);
                else if (child.Element != "Clip") MakeChild(child, at, inner);
            ClipReader.Read(this, node, made, inner.Names);
            return made;
        }
        catch
        {
            made.DestroyNow();
            throw;
        }
    }

    void MakeChild(TemplateNode child, ElementContext at, Scope scope)
    {
        try
        {
            Make(child, at.Content, at.Sizes, scope, child.Element);
        }
        catch (TemplateException problem) when (Templates.Tell(problem))
        {
            if (at.Object.Transform is RectTransform) BrokenPart.Make(problem, at.Content.Transform, child);
        }
    }

    internal static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (TemplateException problem) when (Templates.Tell(problem)) { }
    }

    // Names that one view can see, and the plain values set on it.
    sealed class Scope
    {
        public Dictionary<string, SceneObject> Names { get; } = [];
        public List<TemplateNode> Sets { get; } = [];
        public bool HasView { get; init; }
    }
}

static class TemplateText
{
    public static float[] Numbers(this TemplateNode node, string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[words.Length];
        for (var i = 0; i < words.Length; i++)
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
                throw node.Error($"{words[i]} is no number");
        return numbers.Length > 0 ? numbers : throw node.Error("a number is missing");
    }
}

// Where elements stand. A piece is drawn in a box of its own and stretched to its user's, so one object has several sizes:
// that in the template itself, that in the piece around it, and so on. Each child is measured by the one it was drawn in.
static class Placing
{
    /// <summary>Places a rectangle by box and hold; answers with its sizes, the template's first.</summary>
    public static Vector2[] Flat(ElementContext at, Vector2[] parentSizes)
    {
        var rect = at.Object.Rect;
        if (at.Numbers("pivot", 2) is { } pivot) rect.Pivot = new(pivot[0], pivot[1]);
        if (at.Numbers("scale", 1) is { } scale) rect.LocalScale = new(scale[0], scale[^1], 1);
        rect.LocalRotation = Quaternion.CreateFromYawPitchRoll(0, 0, -at.Number("turn", 0) * MathF.PI / 180);
        if (at.Number("alpha", 1) is var alpha and < 1) at.Object.GetOrAddComponent<CanvasGroup>().Alpha = alpha;
        var hold = at.Get("hold") ?? "";
        if (hold.Any(edge => !"lrtb".Contains(edge))) throw at.Node.Error($"hold names edges l, r, t, b, not {hold}");
        var box = at.Numbers("box", 2);
        if (box == null)
        {
            rect.Stretch();
            return parentSizes.Length > 0 ? parentSizes : [Screen.Reference];
        }
        var design = at.Node.PieceBox is { } piece ? at.Node.Numbers(piece) : null;
        var size = box.Length >= 4 ? new Vector2(box[2], box[3])
            : design is { Length: >= 4 } ? new(design[2], design[3])
            : OwnSize(at);
        // What hangs on nothing yet is measured by itself, and so stands in the middle of whatever code gives it to.
        if (parentSizes.Length == 0) parentSizes = [size];
        var depth = Math.Min(at.Node.Depth, parentSizes.Length - 1);
        var parentSize = parentSizes[depth];
        var (xMin, xMax) = Ends(hold, 'l', 'r');
        var (yMin, yMax) = Ends(hold, 'b', 't');
        rect.AnchorMin = new(xMin, yMin);
        rect.AnchorMax = new(xMax, yMax);
        var span = rect.AnchorMax - rect.AnchorMin;
        var corner = new Vector2(box[0], parentSize.Y - box[1] - size.Y);
        rect.SizeDelta = size - parentSize * span;
        rect.AnchoredPosition = corner + size * rect.Pivot - parentSize * (rect.AnchorMin + span * rect.Pivot);
        var sizes = new Vector2[depth + (design is { Length: >= 4 } ? 2 : 1)];
        for (var i = 0; i < depth; i++) sizes[i] = size + (parentSizes[i] - parentSize) * span;
        sizes[depth] = size;
        if (design is { Length: >= 4 }) sizes[^1] = new(design[2], design[3]);
        return sizes;
    }

    static Vector2 OwnSize(ElementContext at)
    {
        if (at.Object.GetComponent<Text>() == null) return at.Object.GetComponent<Graphic>()?.NativeSize ?? default;
        at.Object.AddComponent<TextFit>();
        return at.Object.GetComponent<Text>()!.NativeSize;
    }

    /// <summary>Places an object of the world.</summary>
    public static Vector2[] Solid(ElementContext at)
    {
        var place = at.Object.Transform;
        if (at.Numbers("at", 3) is { } p) place.LocalPosition = new(p[0], p[1], p[2]);
        if (at.Numbers("turn", 1) is { } t)
        {
            var degrees = t.Length == 1 ? new Vector3(0, t[0], 0) : new Vector3(t[0], t[1], t.Length > 2 ? t[2] : 0);
            var turn = degrees * MathF.PI / 180;
            place.LocalRotation = Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z);
        }
        if (at.Numbers("scale", 1) is { } s) place.LocalScale = s.Length < 3 ? new(s[0]) : new(s[0], s[1], s[2]);
        if (at.Get("layer") is { } layer) at.Object.Layer = layer;
        return [Screen.Reference];
    }

    static (float, float) Ends(string hold, char low, char high) => (hold.Contains(low), hold.Contains(high)) switch
    {
        (true, true) => (0, 1),
        (true, false) => (0, 0),
        (false, true) => (1, 1),
        _ => (.5f, .5f),
    };
}
