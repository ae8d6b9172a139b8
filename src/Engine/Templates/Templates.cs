using System.Reflection;

namespace OrvEngine;

/// <summary>Something that objects are made from, found by its address.</summary>
public sealed class Template(string address, Func<SceneObject> make)
{
    public string Address { get; } = address;

    /// <summary>Makes a new object, whole and with all its components created.</summary>
    public SceneObject Instantiate(Transform? parent = null)
    {
        var made = make();
        if (parent != null) made.Transform.SetParent(parent);
        return made;
    }
}

/// <summary>All templates: the authored screens and pieces, and what other readers add, such as units.</summary>
public static class Templates
{
    const string AddressBeginning = "prefabs/";

    static readonly Dictionary<string, Template> sByPlace = [];
    static readonly Dictionary<string, Type> sTypes = [];
    static TemplateSource sSource = new(_ => null);

    /// <summary>Puts the text of a key on a label; the game's translator hooks in here.</summary>
    public static Action<Text, string> ShowKey { get; set; } = (text, key) => text.Value = key;

    /// <summary>Fills texts with their samples, for pictures of screens that no code has filled.</summary>
    public static bool ShowSamples { get; set; }

    /// <summary>Lets templates name the components of this assembly.</summary>
    public static void AddTypes(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
            if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract) sTypes[type.Name] = type;
    }

    /// <summary>Reads every screen of the content; each problem goes to the given place, or stops the reading.</summary>
    public static void Load(ContentStore content, Action<TemplateException>? onProblem = null)
    {
        sByPlace.Clear();
        sSource = new(name => content.ReadText("pieces/" + name) is { } text ? ($"{name}.xml", text) : null);
        foreach (var place in content.List("ui"))
        {
            var path = content.PathOf(place)!;
            try
            {
                Add(Path.GetFileNameWithoutExtension(path), sSource.Read(Path.GetFileName(path), File.ReadAllText(path)));
            }
            catch (TemplateException problem) when (onProblem != null)
            {
                onProblem(problem);
            }
        }
    }

    /// <summary>Adds a template that is no file: a unit, an effect.</summary>
    public static void Add(string address, Func<SceneObject> make) => sByPlace[ContentStore.Place(address)] = new(address, make);

    public static Template? Find(string address) => sByPlace.GetValueOrDefault(ContentStore.Place(address));

    public static IEnumerable<Template> All => sByPlace.Values;

    internal static Type? FindType(string name) => sTypes.GetValueOrDefault(name);

    static void Add(string name, TemplateNode root)
    {
        if (root.Element is not ("Form" or "World")) throw root.Error($"a template is a Form or a World, not a {root.Element}");
        root.Attributes.Remove("path", out var path);
        if (!root.Attributes.ContainsKey("view") && FindType(name) != null) root.Attributes["view"] = name;
        var place = AddressBeginning + (path ?? "UI/" + name);
        Add(place, () => new TemplateBuilder().Build(name, root));
    }
}
