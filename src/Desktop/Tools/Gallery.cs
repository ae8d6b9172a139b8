using OrvEngine;
using OrvGame;
using OrvTour;

namespace OrvDesktop;

/// <summary>
/// Keeps a picture of every stop of the tour, and of the kit, the scenes, all units and effects, and a fight. A template that is
/// asked for by name is drawn with its samples.
/// </summary>
/// <param name="only">A tour, a walk, a stop, a template or a sheet; null for everything.</param>
sealed class Gallery(Venue venue, string dataFolder, string folder, string? only)
{
    // Long enough for everything to have opened.
    const double Seconds = 1;

    const double SecondsToMeet = 2.5;
    const int SkillsInRow = 6;

    const string Fight = "fight", Places = "places", ScenesFolder = "scenes/";

    // The armies march, meet, and fight on.
    static readonly double[] sFightMoments = [1.2, 3, 2, 3, 5];

    readonly List<string> mPictures = [];
    bool mWhole = true;

    static GameHost Host => GameHost.Current;

    /// <summary>False when something could not be drawn, or a walk went wrong.</summary>
    public bool Draw()
    {
        var walks = Walk.Named(only).ToList();
        foreach (var walk in walks) Try(walk.Name, () => walk.Take(venue, SaveStop));
        if (only == null || walks.Count == 0) DrawExhibits();
        if (mWhole && mPictures.Count == 0) throw Walks.Unknown(only);
        ContactSheet.Save(folder, mPictures);
        return mWhole;
    }

    void DrawExhibits()
    {
        var host = venue.OpenHost(venue.OptionsFor(dataFolder));
        Exhibits.Load(host.Content, problem => Tell("templates", problem));
        KitSheets.Load();
        foreach (var template in Templates.All.ToArray())
        {
            var name = Path.GetFileNameWithoutExtension(template.Address);
            // Scenes of different folders may have the same name.
            var picture = IsScene(template) ? Path.ChangeExtension(template.Address, null).Replace('/', '-') : name;
            if (IsMeant(name, template)) Try(picture, () => DrawTemplate(picture, template));
        }
        foreach (var (name, build) in Parade.Sheets().Where(sheet => IsMeant(sheet.Name)))
            Try(name, () =>
            {
                Scenes.Open(name, build);
                // Portraits take turns.
                Host.RunUntil(() => Camera.All.All(camera => camera.Target == null), Seconds);
                // What moves is caught in the moment that it was put in.
                Save(name);
            });
        if (IsMeant(Fight)) Try(Fight, DrawFight);
        if (IsMeant(Places)) Try(Places, DrawPlaces);
        if (IsMeant(SkillShow.Name))
        {
            Try(SkillShow.Name, () => DrawSkills("heroes", SkillShow.Heroes()));
            Try(SkillShow.Name, () => DrawSkills("bosses", SkillShow.Bosses()));
        }
        GameBoot.Close(host);
    }

    // "units" means "units-1", "units-2" and so on.
    bool IsMeant(string name) => only == null || $"{name}-".StartsWith($"{only}-", StringComparison.OrdinalIgnoreCase);

    bool IsMeant(string name, Template template)
    {
        if (Effects.Find(name) != null) return false;
        if (only == null) return IsScene(template) || KitSheets.Has(name);
        return IsMeant(name) || Templates.OfView(only) == template || IsScene(template) && $"{only}/" == ScenesFolder;
    }

    static bool IsScene(Template template) => template.Address.StartsWith(ScenesFolder, StringComparison.Ordinal);

    void DrawTemplate(string name, Template template)
    {
        // Some templates have nothing to show by themselves.
        var visible = false;
        Scenes.Open(name, () =>
        {
            var made = IsScene(template) ? template.Instantiate() : Exhibits.ShowScreen(template, Exhibits.Background);
            visible = IsScene(template) ? made.GetInChildren<Camera>() != null : made.Transform is RectTransform;
            if (KitSheets.Has(name)) KitSheets.Fill(made);
        });
        if (!visible) return;
        Host.RunUntil(() => false, Seconds);
        Save(name);
    }

    void DrawFight()
    {
        Scenes.Open(Fight, FightScene.Open);
        foreach (var (number, seconds) in sFightMoments.Index())
        {
            Host.RunUntil(() => false, seconds);
            Save($"{Fight}-{number + 1}");
        }
        FightScene.Close();
    }

    // The same fight in every place.
    void DrawPlaces()
    {
        foreach (var place in Host.Content.List(FightScene.Places))
        {
            Scenes.Open(Places, () => FightScene.Open(place));
            Host.RunUntil(() => false, SecondsToMeet);
            Save($"{Places}-{Path.GetFileName(place)}");
            FightScene.Close();
        }
    }

    // Besides their own pictures, one sheet has all their blows and another all their wind-ups.
    void DrawSkills(string group, IEnumerable<(string Name, Action<Action<string>> Play)> casters)
    {
        var pictures = new List<(string Moment, string File)>();
        foreach (var (name, play) in casters)
            play(moment =>
            {
                Save($"{name}-{moment}");
                pictures.Add((moment, mPictures[^1]));
            });
        foreach (var moment in pictures.GroupBy(picture => picture.Moment, picture => picture.File))
            ContactSheet.SaveSheet(Path.Combine(folder, $"{SkillShow.Name}-{group}-{moment.Key}.png"), [.. moment], SkillsInRow);
    }

    void SaveStop(Stop stop)
    {
        if (Walk.IsWithin(stop.Name, only)) Save(stop.Name);
    }

    void Save(string name)
    {
        mPictures.Add(Path.Combine(folder, name + ".png"));
        Host.SavePicture(mPictures[^1]);
    }

    // One that cannot be drawn does not keep the others from it.
    void Try(string name, Action draw)
    {
        try
        {
            draw();
        }
        catch (Exception problem) when (problem is not StartException)
        {
            Tell(name, problem);
        }
    }

    void Tell(string name, Exception problem)
    {
        mWhole = false;
        Console.Error.WriteLine($"{name}: {(problem is PlaythroughException or TemplateException ? problem.Message : problem)}");
    }
}
