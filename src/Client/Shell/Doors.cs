namespace OrvGame;

/// <summary>Marks the form that a tab of the bottom bar leads to.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class MainPageAttribute(MainChromeTap tap) : Attribute
{
    public MainChromeTap Tap { get; } = tap;
}

/// <summary>Marks a static method that gives the <see cref="SideFunction"/> for a key of the table "sidebar".</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SideButtonAttribute(string key) : Attribute
{
    public string Key { get; } = key;
}

/// <summary>Marks the <see cref="ChallengeMode"/> behind a tile of the challenges.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ChallengeTileAttribute(string type) : Attribute
{
    public string Type { get; } = type;
}

/// <summary>Marks a static method that opens the screen of a building, after asking for whatever that needs.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BuildingAttribute(VenturesBuilding building) : Attribute
{
    public VenturesBuilding Building { get; } = building;
}

/// <summary>Marks the static method that answers with the <see cref="Sale"/> that is on, if any.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SaleTipAttribute : Attribute;

/// <summary>The shop gives this many times as much of an item.</summary>
public sealed record Sale(int ItemId, float Factor);

/// <summary>What features have put behind the tabs, side buttons, tiles and buildings of the main pages.</summary>
public sealed class Doors : Singleton<Doors>
{
    Doors() { }

    /// <summary>The names of the pages' forms.</summary>
    public Dictionary<MainChromeTap, string> Pages { get; } =
        MarkedTypes.Find<MainPageAttribute>().ToDictionary(found => found.Mark.Tap, found => found.Type.FullName!);

    public Dictionary<string, SideFunction> SideButtons { get; } = MarkedMethods.Find<SideButtonAttribute, Func<SideFunction>>()
        .ToDictionary(found => found.Mark.Key, found => found.Call());

    public Dictionary<string, ChallengeMode> Challenges { get; } = MarkedTypes.Find<ChallengeTileAttribute>()
        .ToDictionary(found => found.Mark.Type, found => (ChallengeMode)Activator.CreateInstance(found.Type)!);

    public Dictionary<VenturesBuilding, Action> Buildings { get; } =
        MarkedMethods.Find<BuildingAttribute, Action>().ToDictionary(found => found.Mark.Building, found => found.Call);

    public Func<Sale?> FindSale { get; set; } = MarkedMethods.Find<SaleTipAttribute, Func<Sale?>>().Single().Call;
}
