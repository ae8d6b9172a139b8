using System.Numerics;
using OrvEngine;
using OrvGame;
using OrvPacker;

namespace OrvTests;

/// <summary>Opens every screen with its samples in windows of many shapes, and looks at it as a player would.</summary>
[Collection("host")]
public class ScreenTests
{
    // A small phone, the usual one, a tall one, the picture's own size, and windows wider than any phone, up to 4K.
    static readonly Vector2[] sWindows =
        [new(360, 640), new(640, 1152), new(1080, 2400), new(1280, 2304), new(1200, 900), new(3840, 2160)];

    // Other languages take so much more room.
    const float Longer = 0.3f;

    // Outlines and rounding may stick out a little.
    const float Tolerance = 4;

    static readonly string sRepository = Packer.FindRepository(AppContext.BaseDirectory);
    static readonly Lazy<string> sPacked = new(() =>
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "screen-content");
        Packer.Pack(sRepository, folder);
        return folder;
    });

    static readonly Lazy<Dictionary<string, string>> sTexts = new(() =>
    {
        var content = new Content(sRepository);
        var rows = content.Files("content/texts", "*.csv").SelectMany(content.Rows);
        return rows.ToDictionary(row => row.Cells["Id"], row => row.Cells["EN"]);
    });

    public static TheoryData<string> Screens()
    {
        var files = Directory.EnumerateFiles(Path.Combine(sRepository, "src/Client"), "*.xml", SearchOption.AllDirectories);
        var screens = files.Where(path => !path.Contains("/Pieces/") && !path.Contains("/bin/") && !path.Contains("/obj/"));
        return [.. screens.Select(path => Path.GetFileNameWithoutExtension(path)).Order()];
    }

    [Theory, MemberData(nameof(Screens))]
    public void A_screen_is_whole_in_every_window(string name) => Look(name, sWindows, text => text);

    [Theory, MemberData(nameof(Screens))]
    public void A_screen_has_room_for_longer_words(string name) =>
        Look(name, [Screen.Reference], text => text + text[^(int)MathF.Ceiling(text.Length * Longer)..]);

    static void Look(string name, Vector2[] windows, Func<string, string> say)
    {
        using var host = new HeadlessHost(new()
        {
            ContentFolder = sPacked.Value, DataFolder = Path.Combine(AppContext.BaseDirectory, "screen-data"), Seed = 1,
        });
        var faults = new SortedSet<string>();
        void Note(string kind, string line)
        {
            if (kind == "error") faults.Add(line);
        }

        Log.Written += Note;
        var showKey = Templates.ShowKey;
        try
        {
            Templates.ShowSamples = true;
            Templates.ShowKey = (text, key) => text.Value = say(sTexts.Value.GetValueOrDefault(key) ?? Missing(faults, key));
            Templates.AddTypes(typeof(UIBase).Assembly);
            Templates.Load(host.Content, problem => faults.Add(problem.Message));
            foreach (var window in windows)
            {
                Screen.Size = window;
                Scenes.Open(name, () => Open(name));
                host.RunUntil(() => false, seconds: 1);
                foreach (var drawn in InterfaceTree.Collect())
                    if (FaultOf(drawn) is { } fault) faults.Add($"{PathOf(drawn.Graphic.Transform)} {fault}");
            }
        }
        finally
        {
            Log.Written -= Note;
            Templates.ShowKey = showKey;
            Templates.ShowSamples = false;
        }
        Assert.Empty(faults);
    }

    static void Open(string name)
    {
        var canvas = new SceneObject("Canvas", flat: true);
        canvas.AddComponent<Canvas>();
        Templates.OfView(name)!.Instantiate(canvas.Transform).Active = true;
    }

    static string? FaultOf(Drawn drawn)
    {
        var graphic = drawn.Graphic;
        if (graphic is Image { Sprite: null } image && image.Colour == Colour.White) return "has no drawing";
        if (graphic is Text text)
        {
            if (text.Value == "") return "has no sample text";
            var laid = text.Laid;
            var letters = laid.Size - new Vector2(0, text.FontSize * laid.Scale * (text.Lead - 1));
            var room = text.Rect.Size + new Vector2(Tolerance);
            if (letters.X > room.X || letters.Y > room.Y) return $"needs {letters:0}, its box is {text.Rect.Size:0}";
        }
        // Decoration may reach over the edge, what is read or touched may not.
        if (graphic is not Text && graphic.GetComponent<Control>() == null || drawn.Clip != ClipRect.None) return null;
        var box = ClipRect.Of(graphic.Rect);
        var edge = (Screen.CanvasSize / 2 + new Vector2(Tolerance)) / Screen.UnitsPerWorld;
        var farthest = Vector2.Max(Vector2.Abs(box.Min), Vector2.Abs(box.Max));
        return farthest.X > edge.X || farthest.Y > edge.Y ? "leaves the window" : null;
    }

    static string Missing(SortedSet<string> faults, string key)
    {
        faults.Add($"there is no text {key}");
        return key;
    }

    static string PathOf(Transform at) => at.Parent == null ? "" : $"{PathOf(at.Parent)}/{at.Name}";
}
