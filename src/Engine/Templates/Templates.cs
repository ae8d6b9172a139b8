using System.Reflection;

namespace OrvEngine;

/// <summary>Something that objects are made from, found by its address.</summary>
public sealed class Template(string address, Func<Transform?, SceneObject> make)
{
    public string Address { get; } = address;

    /// <summary>Makes a new object below the given one, whole and with all its components created.</summary>
    public SceneObject Instantiate(Transform? parent = null) => make(parent);
}

/// <summary>All templates: the authored screens and pieces, and what other readers add, such as units.</summary>
public static class Templates
{
    const string AddressBeginning = "prefabs/";

    static readonly Dictionary<string, Template> sByPlace = [];
    // Packed files have lower case names.
    static readonly Dictionary<string, Template> sByView = new(StringComparer.OrdinalIgnoreCase);
    static readonly Dictionary<string, Type> sTypes = new(StringComparer.OrdinalIgnoreCase);
    static TemplateSource sSource = new(_ => null);
    static Action<TemplateException>? sOnProblem;

    /// <summary>Puts the text of a key on a label; the game's translator hooks in here.</summary>
    public static Action<Text, string> ShowKey { get; set; } = (text, key) => text.Value = key;

    /// <summary>Fills texts with their samples and leaves views switched off, for pictures of screens without a game.</summary>
    public static bool ShowSamples { get; set; }

    /// <summary>Lets templates name the components of this assembly.</summary>
    public static void AddTypes(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
            if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract) sTypes[type.Name] = type;
    }

    /// <summary>
    /// Reads every screen of the content. Each problem, now or when a screen is made, goes to the given place, and something
    /// that can be seen stands for the broken part; without such a place it is thrown.
    /// </summary>
    public static void Load(ContentStore content, Action<TemplateException>? onProblem = null)
    {
        sOnProblem = onProblem;
        sByPlace.Clear();
        sByView.Clear();
        Portraits.Clear();
        // The models take as long to read as the screens, and need nothing of them.
        var models = Task.Run(() => Figures.Load(content));
        Sprites.Load(content);
        sSource = new(name => content.ReadText("pieces/" + name) is { } text ? ($"{name}.xml", text) : null);
        foreach (var place in content.List("pieces")) AddPiece(Path.GetFileNameWithoutExtension(content.NameOf(place)));
        foreach (var place in content.List("ui").Concat(content.List("scenes")))
        {
            var path = content.NameOf(place);
            try
            {
                Add(place, Path.GetFileNameWithoutExtension(path), sSource.Read(path, content.ReadText(place) ?? ""));
            }
            catch (TemplateException problem) when (Tell(problem))
            {
                var name = Path.GetFileNameWithoutExtension(path);
                Add(AddressBeginning + place, name, parent => BrokenPart.MakeWhole(problem, parent));
            }
        }
        models.GetAwaiter().GetResult();
        Effects.Load(content);
    }

    /// <summary>Adds a template that is no file: a unit, an effect.</summary>
    public static void Add(string address, Func<SceneObject> make) =>
        Add(address, Path.GetFileNameWithoutExtension(address), parent =>
        {
            var made = make();
            if (parent != null) made.Transform.SetParent(parent);
            return made;
        });

    /// <summary>Adds a screen that is no part of the content, such as one that only people who build the game see.</summary>
    public static void AddScreen(string name, string text) => Add("ui/" + name, name, sSource.Read(name + ".xml", text));

    public static Template? Find(string address) => sByPlace.GetValueOrDefault(ContentStore.Place(address));

    /// <summary>The template that stands beside the view class of this name.</summary>
    public static Template? OfView(string className) => sByView.GetValueOrDefault(className);

    public static IEnumerable<Template> All => sByPlace.Values;

    /// <summary>Whether somebody wanted to hear of the problem, so that work can go on.</summary>
    internal static bool Tell(TemplateException problem)
    {
        sOnProblem?.Invoke(problem);
        return sOnProblem != null;
    }

    internal static Type? FindType(string name) => sTypes.GetValueOrDefault(name);

    static void Add(string file, string name, TemplateNode root)
    {
        if (root.Element is not ("Form" or "World")) throw root.Error($"a template is a Form or a World, not a {root.Element}");
        root.Attributes.Remove("path", out var path);
        if (!root.Attributes.ContainsKey("view") && FindType(name) != null) root.Attributes["view"] = name;
        // Scenes are asked for by their own place.
        var place = file.StartsWith("scenes/", StringComparison.Ordinal) ? file : AddressBeginning + (path ?? "UI/" + name);
        Add(place, name, parent => Build(name, root, parent));
        AddParts(root);
    }

    static void AddPiece(string name)
    {
        try
        {
            if (sSource.HasAddress(name)) AddParts(sSource.Read(name + ".xml", $"<{name}/>"));
        }
        catch (TemplateException problem) when (Tell(problem)) { }
    }

    // A part with an address can be made by itself, too. Where several templates hold it, the first one counts.
    static void AddParts(TemplateNode node)
    {
        if (node.Attributes.TryGetValue("path", out var path) && Find(AddressBeginning + path) == null)
            Add(AddressBeginning + path, Path.GetFileName(path), parent =>
            {
                var made = Build(Path.GetFileName(path), node, parent);
                // Its place was one in the template around it.
                if (made.Transform is RectTransform rect) rect.AnchoredPosition = default;
                made.Active = true;
                return made;
            });
        foreach (var child in node.Children) AddParts(child);
    }

    static SceneObject Build(string name, TemplateNode root, Transform? parent)
    {
        try
        {
            return new TemplateBuilder().Build(name, root, parent);
        }
        catch (TemplateException problem) when (Tell(problem))
        {
            return BrokenPart.MakeWhole(problem, parent);
        }
    }

    static void Add(string address, string name, Func<Transform?, SceneObject> make) =>
        sByView[name] = sByPlace[ContentStore.Place(address)] = new(address, make);
}
