/*
 * Instantiates each view template under a canvas and gathers whatever is wrong with it into one
 * set of faults, which must end up empty. The three theories differ only in the windows and
 * wording they hand to Look, which opens the screen, plays it for a second and inspects what was
 * drawn. Missing texts and logged errors land in the same set. The gallery, shared by the cases,
 * changes static hooks of Templates and Log and puts them back when disposed.
 */
using System.Numerics;
using OrvEngine;
using OrvTable;

namespace OrvTests;

/// <summary>Opens every screen with its samples in windows of many shapes, and looks at it as a player would.</summary>
[Collection("host")]
public sealed class ScreenTests(ScreenTests.Gallery gallery) : IClassFixture<ScreenTests.Gallery>
{
    // A small phone, the usual one, a tall one, the picture's own size, and windows wider than any phone, up to 4K.
    static readonly Vector2[] sWindows =
        [new(360, 640), new(640, 1152), new(1080, 2400), new(1280, 2304), new(1200, 900), new(3840, 2160)];

    // Other languages take so much more room.
    const float Longer = 0.3f;

    public static TheoryData<string> Screens()
    {
        var screens = Sources.Files("src/Client", "*.xml").Where(path => !path.Contains("/Pieces/"));
        return [.. screens.Select(path => Path.GetFileNameWithoutExtension(path)).Order()];
    }

    [Theory, MemberData(nameof(Screens))]
    public void A_screen_is_whole_in_every_window(string name) => Look(name, sWindows, text => text.EN);

    /// <summary>
    /// Repeats the end of each English text, rounding up: "Mail" has 4 letters, 4 * 0.3 gives 1.2,
    /// so its last 2 are added and "Mailil" is shown.
    /// </summary>
    [Theory, MemberData(nameof(Screens))]
    public void A_screen_has_room_for_longer_words(string name) =>
        Look(name, [Screen.Reference], text => text.EN + text.EN[^(int)MathF.Ceiling(text.EN.Length * Longer)..]);

    [Theory, MemberData(nameof(Screens))]
    public void A_screen_has_room_for_every_language(string name)
    {
        // Look asserts on its own, so the first language with faults ends the case and later ones
        // go unchecked.
        foreach (var language in I18N.Offered.Except([Language.EN]))
            Look(name, [Screen.Reference], text => I18N.Instance.Translate(text.Id, null, language));
    }

    void Look(string name, Vector2[] windows, Func<Tab_Dictionaries, string> say)
    {
        // The set outlives a case, so faults of the screen before would otherwise count against
        // this one.
        gallery.Faults.Clear();
        Templates.ShowKey = (text, key) =>
            text.Value = TableManager.GetDictionariesByID(key) is { } row ? say(row) : Missing(key);
        foreach (var window in windows)
        {
            Screen.Size = window;
            Scenes.Open(name, () => Open(name));
            gallery.Play(seconds: 1);
            gallery.Faults.UnionWith(Inspection.Faults(FaultOf));
        }
        Assert.Empty(gallery.Faults);
    }

    static void Open(string name)
    {
        var canvas = new SceneObject("Canvas", flat: true);
        canvas.AddComponent<Canvas>();
        Templates.OfView(name)!.Instantiate(canvas.Transform).Active = true;
    }

    /// <summary>
    /// An empty text passes only within an input field, and then still has its layout checked.
    /// </summary>
    static string? FaultOf(Drawn drawn) =>
        drawn.Graphic is Text { Value: "" } text && text.Object.GetInParents<InputField>() == null
            ? "has no sample text" : Inspection.LayoutFaultOf(drawn);

    string Missing(string key)
    {
        gallery.Faults.Add($"there is no text {key}");
        // Showing the key keeps the text from being empty, which FaultOf would report as a second
        // fault.
        return key;
    }

    /// <summary>All templates with their samples, read once.</summary>
    public sealed class Gallery : IDisposable
    {
        readonly ClientStage mStage = new();
        /// <summary>
        /// Read before any case replaces the hook, so Dispose can restore it.
        /// </summary>
        readonly Action<Text, string> mShowKey = Templates.ShowKey;

        public Gallery()
        {
            Log.Written += Note;
            Templates.ShowSamples = true;
            GameTemplates.Load(GameHost.Current.Content);
        }

        public SortedSet<string> Faults { get; } = [];

        public void Play(double seconds) => mStage.Play(seconds);

        public void Dispose()
        {
            Log.Written -= Note;
            Templates.ShowKey = mShowKey;
            Templates.ShowSamples = false;
            mStage.Dispose();
        }

        void Note(string kind, string line)
        {
            if (kind == "error") Faults.Add(line);
        }
    }
}
