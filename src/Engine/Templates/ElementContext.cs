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

    public float Number(string attribute, float missing) => Get(attribute) is { } text ? Node.Numbers(text)[0] : missing;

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

    public EffectRecipe Effect(string attribute) =>
        Effects.Find(Get(attribute) ?? "") ?? throw Node.Error($"there is no effect {Get(attribute)}");

    /// <summary>The model of a name that an attribute holds.</summary>
    public FigureModel Model(string? name) => Figures.Find(name ?? "") ?? throw Node.Error($"there is no model {name}");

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
}
