using System.Numerics;
using R3;

namespace OrvEngine;

public enum TouchPhase { Began, Moved, Resting, Ended }

/// <summary>A finger on the screen, or the mouse while its button is down.</summary>
public sealed class Touch(int id, Vector2 position)
{
    /// <summary>The mouse is 0.</summary>
    public int Id { get; } = id;

    /// <summary>Pixels from the lower left corner.</summary>
    public Vector2 Position { get; internal set; } = position;

    public Vector2 Start { get; } = position;

    public Vector2 Delta { get; internal set; }

    public TouchPhase Phase { get; internal set; } = TouchPhase.Began;

    /// <summary>It came down on something of the interface.</summary>
    public bool OverInterface { get; internal set; }

    /// <summary>
    /// Its release is no click, since it has pulled, carried or halted something, the window was left, or it belongs to a double
    /// click on what was there before.
    /// </summary>
    public bool ClicksNothing { get; set; }
}

/// <summary>What the player does: touches, keys, text. A host feeds it, the frame hands it out.</summary>
public static class Input
{
    readonly record struct Fed(int Pointer, TouchPhase Phase, Vector2 Position);

    static readonly Queue<Fed> sFed = new();
    static readonly HashSet<int> sChanged = [];
    static readonly List<Touch> sTouches = [];
    static readonly HashSet<string> sReleased = [];
    static readonly Queue<string> sReleasing = new();

    /// <summary>Where the mouse is, also when no button is down.</summary>
    public static Vector2 MousePosition { get; private set; }

    public static float Wheel { get; private set; }

    public static IReadOnlyList<Touch> Touches => sTouches;

    /// <summary>Only the first touch counts while this is off.</summary>
    public static bool MultiTouch { get; set; } = true;

    /// <summary>A text field has the keyboard; the host shows and reads it.</summary>
    public static ITextTarget? TextTarget { get; set; }

    /// <summary>The key went up in this frame; names as printed on it: "Escape", "Return".</summary>
    public static bool Released(string key) => sReleased.Contains(key);

    /// <summary>A touch or the mouse button came down in this frame, anywhere.</summary>
    public static bool PressedAnywhere => sTouches.Exists(touch => touch.Phase == TouchPhase.Began);

    public static void FeedDown(int pointer, Vector2 position) => sFed.Enqueue(new(pointer, TouchPhase.Began, position));

    public static void FeedMove(int pointer, Vector2 position) => sFed.Enqueue(new(pointer, TouchPhase.Moved, position));

    public static void FeedUp(int pointer, Vector2 position) => sFed.Enqueue(new(pointer, TouchPhase.Ended, position));

    /// <summary>The window is left: what was carried is put down there, and what was pressed is let go without a click.</summary>
    public static void EndTouches()
    {
        sFed.Clear();
        foreach (var touch in sTouches.Where(touch => touch.Phase != TouchPhase.Ended))
        {
            touch.ClicksNothing = true;
            FeedUp(touch.Id, touch.Position);
        }
    }

    public static void FeedWheel(float steps) => Wheel += steps;

    public static void FeedKeyUp(string key) => sReleasing.Enqueue(key);

    // A press, its release and the way on may arrive together. Each frame shows one change of a touch; the rest waits.
    internal static void Dispatch()
    {
        sReleased.Clear();
        while (sReleasing.TryDequeue(out var key)) sReleased.Add(key);
        foreach (var touch in sTouches)
        {
            touch.Phase = TouchPhase.Resting;
            touch.Delta = Vector2.Zero;
        }
        sChanged.Clear();
        while (sFed.TryPeek(out var fed) &&
            (fed.Phase == TouchPhase.Moved ? !sChanged.Contains(fed.Pointer) : sChanged.Add(fed.Pointer))) Apply(sFed.Dequeue());
        PointerEvents.Dispatch(sTouches, MousePosition, Wheel);
    }

    internal static void EndFrame()
    {
        sTouches.RemoveAll(touch => touch.Phase == TouchPhase.Ended);
        Wheel = 0;
    }

    internal static void Clear()
    {
        sFed.Clear();
        sTouches.Clear();
        sReleased.Clear();
        sReleasing.Clear();
        Wheel = 0;
        MultiTouch = true;
        TextTarget = null;
        PointerEvents.Clear();
    }

    static void Apply(Fed fed)
    {
        if (fed.Pointer == 0) MousePosition = fed.Position;
        var touch = sTouches.Find(touch => touch.Id == fed.Pointer);
        if (fed.Phase == TouchPhase.Began)
        {
            if (touch == null && (MultiTouch || sTouches.Count == 0)) sTouches.Add(new(fed.Pointer, fed.Position));
            return;
        }
        if (touch == null) return;
        touch.Delta += fed.Position - touch.Position;
        touch.Position = fed.Position;
        if (touch.Phase != TouchPhase.Began || fed.Phase == TouchPhase.Ended) touch.Phase = fed.Phase;
    }
}

/// <summary>Where a key takes the cursor: by a letter, by a line, or to an end of its line.</summary>
public enum CursorWay { Left, Right, Up, Down, Home, End }

/// <summary>Takes typed text.</summary>
public interface ITextTarget
{
    /// <summary>Where it lies in the world; an input method shows its choices beside it.</summary>
    ClipRect Area { get; }

    /// <summary>Shows what an input method is still putting together, which is not typed yet.</summary>
    void Compose(string text);

    /// <summary>
    /// Input methods hold a Korean syllable or a Vietnamese word open until the next key. Whoever goes on by mouse has typed what the
    /// field shows.
    /// </summary>
    void KeepComposed();

    /// <summary>What could be copied; empty in a secret field.</summary>
    string Selected { get; }

    /// <summary>In place of what is selected.</summary>
    void Type(string text);

    /// <summary>What is selected, or else the letter beside the cursor.</summary>
    void Erase(bool ahead);

    /// <param name="selects">Selects what it passes.</param>
    void Move(CursorWay way, bool selects);

    void SelectAll();

    /// <summary>The field behind or before this one takes the keyboard.</summary>
    void GoOn(bool back);

    void EndTyping();

    /// <summary>Ends the typing as the return key does.</summary>
    void Submit();
}
