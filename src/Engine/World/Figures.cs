namespace OrvEngine;

/// <summary>All models, and the templates of the units that wear them.</summary>
public static class Figures
{
    // Every other file of the folder holds figures too, and may use the paints and kits of the common one.
    const string Clips = "models/clips", Common = "models/figures";

    // Where each kind of unit lies, by the first digit of its number.
    static readonly Dictionary<char, string> sUnitPlaces = new()
    {
        ['1'] = "prefabs/soldiers/prefab_soldier_", ['2'] = "prefabs/heros/prefab_hero_", ['3'] = "prefabs/bosses/prefab_boss_",
    };

    // What a rank wears is the model "rank+" and its stars. From so many on, one man of a troop carries the banner too.
    const int MostStars = 12, BannerFrom = 7;

    static FigureRecipes sRecipes = new();
    static string[] sRead = [];
    static (FigureModel[] ByAll, FigureModel[] ByBearer)[] sWorn = [];

    public static IEnumerable<FigureModel> All => sRecipes.Models.Values;

    internal static void Load(ContentStore content)
    {
        // A game that begins anew keeps the figures that it has built.
        var clips = content.ReadText(Clips) ?? "";
        var files = content.List("models").Where(place => place != Clips).OrderBy(place => place != Common)
            .Select(place => (Name: Path.GetFileName(place), Text: content.ReadText(place)!)).ToArray();
        string[] read = [clips, .. files.Select(file => file.Text)];
        if (!sRead.SequenceEqual(read))
        {
            var recipes = new FigureRecipes();
            recipes.ReadClips(clips);
            foreach (var (name, text) in files) recipes.ReadFigures(text, name);
            (sRecipes, sRead) = (recipes, recipes.Whole ? read : []);
        }
        sWorn = [.. Enumerable.Range(0, MostStars + 1).Select(stars =>
            (Known($"rank+{stars}"), Known($"rank+{stars}", stars >= BannerFrom ? "rank+banner" : "")))];
        Portraits.Clear();
        foreach (var unit in Units) AddUnit(unit, sRecipes.UnitComponents);
        var models = All.ToArray();
        if (GameHost.Exists && GameHost.Current.Renderer != null) Task.Run(() => BuildAhead(models));
    }

    /// <summary>Models that are named by a number belong to the game's units.</summary>
    public static IEnumerable<int> Units => sRecipes.Models.Keys.Where(name => int.TryParse(name, out _)).Select(int.Parse);

    public static FigureModel? Find(string name) => sRecipes.Models.GetValueOrDefault(name);

    /// <summary>The model of a unit, by the number of its object: the unit's own and 1, or 2 for the enemy's form.</summary>
    public static FigureModel? OfUnit(int number)
    {
        var own = $"{number / 100}";
        return Find(number % 100 == 2 ? FigureRecipes.FoeOf(own) : own);
    }

    /// <summary>What shows that many stars.</summary>
    internal static IReadOnlyList<FigureModel> WornFrom(int stars, bool bearer)
    {
        var worn = sWorn[Math.Clamp(stars, 0, MostStars)];
        return bearer ? worn.ByBearer : worn.ByAll;
    }

    static FigureModel[] Known(params string[] names) => [.. names.Select(Find).OfType<FigureModel>()];

    // Models take a while to build, so half of the cores do that while the loading scene is shown.
    static void BuildAhead(FigureModel[] models)
    {
        var cores = new ParallelOptions { MaxDegreeOfParallelism = (Environment.ProcessorCount + 1) / 2 };
        Parallel.ForEach(models, cores, model => _ = model.Near);
        var inCrowds = models.Where(model => IsCrowd(model.Name) && (char.IsDigit(model.Name[0]) || model.Name.StartsWith("rank+")));
        Parallel.ForEach(inCrowds, cores, model => _ = model.Far);
    }

    static void AddUnit(int unit, string[] components)
    {
        foreach (var form in new[] { 1, 2 })
        {
            var number = unit * 100 + form;
            var place = sUnitPlaces[$"{unit}"[0]];
            var crowd = IsCrowd($"{unit}");
            Templates.Add($"{place}{number}", () => Make(number, crowd, components));
            Templates.Add($"{place}idle_{number}", () => Make(number, crowd: false, components));
        }
    }

    // Soldiers come in masses; heroes and bosses are seen from near.
    static bool IsCrowd(string unit) => unit[0] is not ('2' or '3');

    static SceneObject Make(int number, bool crowd, string[] components)
    {
        var made = new SceneObject($"{number}");
        var figure = made.AddComponent<Figure>();
        figure.Model = OfUnit(number);
        figure.Far = crowd;
        foreach (var component in components)
            made.AddComponent(Templates.FindType(component)
                ?? throw new InvalidOperationException($"There is no component {component}."));
        return made;
    }
}
