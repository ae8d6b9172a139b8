using OrvEngine;
using OrvGame;

namespace OrvDesktop;

/// <summary>Draws every screen and every scene to a picture of its name; texts show their samples.</summary>
static class Gallery
{
    // Long enough for everything to have opened.
    const double Seconds = 1;

    static readonly Colour sBackground = Colour.Parse("4A46A0");

    /// <summary>Draws all, or the one with this name or view; false when something could not be drawn.</summary>
    public static bool Draw(DesktopHost host, string folder, string? only)
    {
        var whole = true;
        Sprites.Load(host.Content);
        TableManager.LoadTablePackagedAsset(ContentVersionManager.Instance.LoadTables(0));
        LocalizationText.ServeTemplates();
        Templates.AddTypes(typeof(GameBoot).Assembly);
        Templates.ShowSamples = true;
        Templates.Load(host.Content, Tell);
        foreach (var template in Templates.All.ToArray())
        {
            var name = Path.GetFileNameWithoutExtension(template.Address);
            var meant = only == null || name.Equals(only, StringComparison.OrdinalIgnoreCase) || Templates.OfView(only) == template;
            if (!meant) continue;
            try
            {
                var visible = false;
                Scenes.Open(name, () => visible = Build(template));
                if (!visible) continue;
                host.RunUntil(() => false, Seconds);
                host.Renderer!.SavePicture(Path.Combine(folder, name + ".png"));
            }
            catch (Exception problem)
            {
                Tell(problem);
            }
        }
        return whole;

        void Tell(Exception problem)
        {
            whole = false;
            Log.Error(problem.Message);
        }
    }

    // Units and effects are no screens; they have nothing to stand on.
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
