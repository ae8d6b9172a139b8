using OrvEngine;

namespace OrvDesktop;

/// <summary>Draws the kit, every screen and scene, all units and effects, and a fight, each to a picture of its name.</summary>
static class Gallery
{
    // Long enough for everything to have opened.
    const double Seconds = 1;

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
            if (Effects.Find(name) == null && (IsMeant(name) || Templates.OfView(only!) == template))
                Try(() => Draw(name, template));
        }
        foreach (var (name, build) in Parade.Sheets())
            if (IsMeant(name))
                Try(() =>
                {
                    Scenes.Open(name, build);
                    // What moves is caught in the moment that it was put in.
                    Save(name);
                });
        if (IsMeant("fight")) Try(DrawFight);
        return whole;

        bool IsMeant(string name) => only == null || name.Equals(only, StringComparison.OrdinalIgnoreCase);

        void Draw(string name, Template template)
        {
            var visible = false;
            Scenes.Open(name, () => visible = Show(template));
            if (!visible) return;
            host.RunUntil(() => false, Seconds);
            Save(name);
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

        // One that cannot be drawn does not keep the others from it.
        void Try(Action draw)
        {
            try
            {
                draw();
            }
            catch (Exception problem)
            {
                Tell(problem);
            }
        }

        void Tell(Exception problem)
        {
            whole = false;
            Log.Error(problem.Message);
        }
    }

    // Some templates have nothing to show by themselves.
    static bool Show(Template template) => template.Address.StartsWith("scenes/", StringComparison.Ordinal)
        ? template.Instantiate().GetInChildren<Camera>() != null
        : Exhibits.ShowScreen(template, Exhibits.Background).Transform is RectTransform;
}
