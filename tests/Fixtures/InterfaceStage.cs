using System.Numerics;
using OrvEngine;

namespace OrvTests;

/// <summary>A window that nobody sees, with templates of a test's own and a few plain drawings.</summary>
sealed class InterfaceStage : EngineStage
{
    /// <param name="screen">What stands on the canvas: the inside of a form.</param>
    /// <param name="pieces">Names of pieces, each followed by its text.</param>
    public InterfaceStage(string screen, params string[] pieces)
    {
        Write("art/margins/kit.txt", "btn_gold 160 120 40 40 40 50\nbtn_grey 160 120 40 40 40 50\nstrip 100 40 20 0 20 0");
        foreach (var drawing in new[] { "kit/btn_gold", "kit/btn_grey", "kit/strip", "icons/lock", "icons/lock2" })
            Write($"art/{drawing}.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 100 40\"/>");
        for (var i = 0; i < pieces.Length; i += 2) Write($"pieces/{pieces[i]}.xml", pieces[i + 1]);
        Write("ui/Screen.xml", $"<Form>{screen}</Form>");
        Screen.Size = Screen.Reference;
        try
        {
            Templates.AddTypes(typeof(InterfaceStage).Assembly);
            Templates.Load(new(Folder));
            var canvas = new SceneObject("Canvas", flat: true);
            canvas.AddComponent<Canvas>();
            Form = Templates.Find("Prefabs/UI/Screen")!.Instantiate(canvas.Transform);
            Frame();
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public SceneObject Form { get; private set; }

    /// <summary>Shows another screen as a running game does, which goes on after a mistake.</summary>
    public void Reload(string screen, Action<TemplateException> onProblem)
    {
        var canvas = Form.Transform.Parent;
        Form.DestroyNow();
        Write("ui/Screen.xml", $"<Form>{screen}</Form>");
        Templates.Load(new(Folder), onProblem);
        Form = Templates.Find("Prefabs/UI/Screen")!.Instantiate(canvas);
        Frame();
    }

    public T Get<T>(string name) where T : class =>
        Form.GetAllInChildren<Component>().Where(part => part.Name == name).OfType<T>().FirstOrDefault() ??
        throw new InvalidOperationException($"There is no {typeof(T).Name} {name}.");

    /// <summary>Left, top, width and height from the window's upper left corner, in canvas units.</summary>
    public string BoxOf(string name)
    {
        var clip = ClipRect.Of(Get<RectTransform>(name));
        var (low, high) = (clip.Min * Screen.UnitsPerWorld, clip.Max * Screen.UnitsPerWorld);
        var corner = new Vector2(low.X, -high.Y) + Screen.CanvasSize / 2;
        return FormattableString.Invariant($"{corner.X:0} {corner.Y:0} {high.X - low.X:0} {high.Y - low.Y:0}");
    }

    public void Tap(float x, float y)
    {
        Input.FeedDown(0, Pixel(x, y));
        Frame();
        Input.FeedUp(0, Pixel(x, y));
        Frame();
    }

    /// <summary>Moves a finger from one place to another within some frames, and lifts it unless it is to stay.</summary>
    public void Drag(float x, float y, float toX, float toY, int frames = 10, bool lift = true)
    {
        Input.FeedDown(0, Pixel(x, y));
        Frame();
        for (var i = 1; i <= frames; i++)
        {
            Input.FeedMove(0, Pixel(x + (toX - x) * i / frames, y + (toY - y) * i / frames));
            Frame();
        }
        if (lift) Lift();
    }

    /// <summary>Takes the finger off the window where it is.</summary>
    public void Lift()
    {
        Input.FeedUp(0, Input.MousePosition);
        Frame();
    }

    static Vector2 Pixel(float x, float y) => new Vector2(x, Screen.CanvasSize.Y - y) * Screen.Scale;
}
