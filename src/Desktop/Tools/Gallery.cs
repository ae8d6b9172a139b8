using OrvEngine;

namespace OrvDesktop;

/// <summary>Draws the kit, every screen and scene, all units and effects, and a fight, each to a picture of its name.</summary>
static class Gallery
{
    // Long enough for everything to have opened.
    const double Seconds = 1;

    static readonly Colour sBackground = Colour.Parse("4A46A0");

    // The armies march, meet, and fight on.
    static readonly double[] sFightMoments = [1.2, 3, 2, 3, 5];

    /// <summary>Draws all, or what has this name or view; false when something could not be drawn.</summary>
    public static bool Draw(DesktopHost host, string folder, string? only)
    {
        var whole = true;
        Exhibits.Load(host.Content, Tell);
        Templates.AddScreen("Kit", Exhibits.ReadResource("Kit.xml"));
        foreach (var template in Templates.All.ToArray())
        {
            var name = Path.GetFileNameWithoutExtension(template.Address);
            if (Effects.Find(name) != null || (!IsMeant(name) && Templates.OfView(only!) != template)) continue;
            var visible = false;
            Take(name, () => visible = Build(template), () => visible ? Seconds : null);
        }
        // What moves is caught in the moment that it was put in.
        foreach (var (name, build) in Parade.Sheets())
            if (IsMeant(name)) Take(name, build, () => 0);
        if (IsMeant("fight")) DrawFight();
        return whole;

        bool IsMeant(string name) => only == null || name.Equals(only, StringComparison.OrdinalIgnoreCase);

        void Take(string name, Action build, Func<double?> wait)
        {
            try
            {
                Scenes.Open(name, build);
                if (wait() is not { } seconds) return;
                host.RunUntil(() => false, seconds);
                Save(name);
            }
            catch (Exception problem)
            {
                Tell(problem);
            }
        }

        void DrawFight()
        {
            Scenes.Open("fight", FightScene.Open);
            foreach (var (number, seconds) in sFightMoments.Index())
            {
                host.RunUntil(() => false, seconds);
                Save($"fight-{number + 1}");
            }
            FightScene.Close();
        }

        void Save(string name) => host.Renderer!.SavePicture(Path.Combine(folder, name + ".png"));

        void Tell(Exception problem)
        {
            whole = false;
            Log.Error(problem.Message);
        }
    }

    // Units and effects have sheets of their own.
    static bool Build(Template template)
    {
        if (template.Address.StartsWith("scenes/", StringComparison.Ordinal))
            return template.Instantiate().GetInChildren<Camera>() != null;
        var canvas = new SceneObject("Canvas", flat: true);
        canvas.AddComponent<Canvas>();
        var background = new SceneObject("background", flat: true);
        background.Transform.SetParent(canvas.Transform);
        background.Rect.Stretch();
        background.AddComponent<Image>().Colour = sBackground;
        var made = template.Instantiate(canvas.Transform);
        made.Active = true;
        return made.Transform is RectTransform;
    }
}
