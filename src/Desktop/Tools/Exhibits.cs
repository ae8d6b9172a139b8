using OrvEngine;
using OrvGame;

namespace OrvDesktop;

/// <summary>Shows parts of the game without playing it: nobody signs in, and texts show their samples.</summary>
static class Exhibits
{
    /// <summary>Behind what has no world.</summary>
    public static readonly Colour Background = Colour.Parse("4A46A0");

    /// <summary>Reads all that screens and scenes are made from; each problem goes to the given place, or ends it.</summary>
    public static void Load(ContentStore content, Action<TemplateException>? onProblem = null)
    {
        TableManager.LoadTablePackagedAsset(ContentVersionManager.Instance.LoadTables(0));
        ApplicationFacade.Instance.RegisterFeatureProxies();
        LocalizationText.ServeTemplates();
        Templates.ShowSamples = true;
        GameTemplates.Load(content, onProblem);
    }

    /// <summary>A file that belongs to these tools and not to the game.</summary>
    public static string ReadResource(string name)
    {
        using var text = new StreamReader(typeof(Exhibits).Assembly.GetManifestResourceStream(name)!);
        return text.ReadToEnd();
    }

    /// <summary>A canvas over the world, or one of a colour.</summary>
    public static SceneObject AddCanvas(Colour? colour = null)
    {
        var canvas = new SceneObject("canvas", flat: true);
        canvas.AddComponent<Canvas>();
        if (colour != null) canvas.AddComponent<Image>().Colour = colour.Value;
        return canvas;
    }

    /// <summary>Hangs a screen, switched on, on a canvas of its own.</summary>
    public static SceneObject ShowScreen(Template screen, Colour? behind = null)
    {
        var made = screen.Instantiate(AddCanvas(behind).Transform);
        made.Active = true;
        return made;
    }

    public static void OpenHome()
    {
        Templates.Find("scenes/home/map_castle_07")!.Instantiate();
        ShowScreen(Templates.OfView(nameof(HomePage))!);
        ShowScreen(Templates.OfView(nameof(MainChromeUI))!);
    }
}
