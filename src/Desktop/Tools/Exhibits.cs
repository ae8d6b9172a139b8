using OrvEngine;
using OrvGame;

namespace OrvDesktop;

/// <summary>Shows parts of the game without playing it: nobody signs in, and texts show their samples.</summary>
static class Exhibits
{
    /// <summary>Reads all that screens and scenes are made from; each problem goes to the given place, or ends it.</summary>
    public static void Load(ContentStore content, Action<TemplateException>? onProblem = null)
    {
        Sprites.Load(content);
        TableManager.LoadTablePackagedAsset(ContentVersionManager.Instance.LoadTables(0));
        ApplicationFacade.Instance.RegisterFeatureProxies();
        LocalizationText.ServeTemplates();
        Templates.AddTypes(typeof(GameBoot).Assembly);
        Templates.ShowSamples = true;
        Templates.Load(content, onProblem);
    }

    /// <summary>A file that belongs to these tools and not to the game.</summary>
    public static string ReadResource(string name)
    {
        using var text = new StreamReader(typeof(Exhibits).Assembly.GetManifestResourceStream(name)!);
        return text.ReadToEnd();
    }

    /// <summary>Hangs a screen, switched on, on a canvas of its own.</summary>
    public static SceneObject ShowScreen(Template screen)
    {
        var canvas = new SceneObject("Canvas", flat: true);
        canvas.AddComponent<Canvas>();
        var made = screen.Instantiate(canvas.Transform);
        made.Active = true;
        return made;
    }

    public static void OpenHome()
    {
        Templates.Find("scenes/home")!.Instantiate();
        ShowScreen(Templates.OfView(nameof(HomePage))!);
        ShowScreen(Templates.OfView(nameof(MainChromeUI))!);
    }
}
