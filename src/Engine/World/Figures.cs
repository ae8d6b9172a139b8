namespace OrvEngine;

/// <summary>All models, by name.</summary>
public static class Figures
{
    // Every other file of the folder holds figures too, and may use the paints and kits of the common one.
    const string Clips = "models/clips", Common = "models/figures";

    static FigureRecipes sRecipes = new();
    static string[] sRead = [];

    public static IEnumerable<FigureModel> All => sRecipes.Models.Values;

    public static FigureModel? Find(string name) => sRecipes.Models.GetValueOrDefault(name);

    /// <summary>The same model in the other paints that its file names.</summary>
    public static FigureModel? FindRepainted(string name) => Find(FigureRecipes.Repainted(name));

    /// <summary>Models take a while to build, so half of the cores do that while the loading scene is shown.</summary>
    /// <param name="inCrowds">Those that will be seen from afar, too.</param>
    public static void BuildAhead(IEnumerable<FigureModel> inCrowds)
    {
        if (!GameHost.Exists || !GameHost.Current.Draws) return;
        var (near, far) = (All.ToArray(), inCrowds.ToArray());
        var cores = new ParallelOptions { MaxDegreeOfParallelism = (Environment.ProcessorCount + 1) / 2 };
        Task.Run(() =>
        {
            Parallel.ForEach(near, cores, model => _ = model.Near);
            Parallel.ForEach(far, cores, model => _ = model.Far);
        });
    }

    internal static void Load(ContentStore content)
    {
        var clips = content.ReadText(Clips) ?? "";
        var files = content.List("models").Where(place => place != Clips).OrderBy(place => place != Common)
            .Select(place => (Name: Path.GetFileName(place), Text: content.ReadText(place)!)).ToArray();
        string[] read = [clips, .. files.Select(file => file.Text)];
        // A game that begins anew keeps the figures that it has built.
        if (sRead.SequenceEqual(read)) return;
        var recipes = new FigureRecipes();
        recipes.ReadClips(clips);
        foreach (var (name, text) in files) recipes.ReadFigures(text, name);
        (sRecipes, sRead) = (recipes, recipes.Whole ? read : []);
    }
}
