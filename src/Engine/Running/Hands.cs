using System.Collections;
using System.Numerics;

namespace OrvEngine;

/// <summary>Plays as a person does: by touching what is on the screen. For tests and scripts.</summary>
public static class Hands
{
    /// <summary>How long a drag takes from its first move until it has let go.</summary>
    public const float DragSeconds = (DragFrames + 2) * GameHost.FrameSeconds;

    const int DragFrames = 12;

    /// <summary>Taps the control of this name; false when there is none that a finger could reach.</summary>
    /// <param name="skip">How many others of that name come before it.</param>
    public static bool Press(string name, int skip = 0) => PressAt(Find(name, skip));

    /// <summary>Taps the control that says exactly this, whatever its name is.</summary>
    public static bool PressWords(string words, int skip = 0) =>
        PressAt(Find(thing => thing.Object.GetComponent<Text>()?.Value == words, skip));

    public static bool Press(Transform thing) => PressAt(PlaceOf(thing));

    /// <summary>As a hand does that never rests: it slips a little, and is on its way to the next thing at once.</summary>
    public static void TapPixel(Vector2 pixel)
    {
        Input.FeedDown(0, pixel);
        Input.FeedMove(0, pixel + Vector2.One);
        Input.FeedUp(0, pixel + Vector2.One);
        Input.FeedMove(0, pixel + new Vector2(20, 30));
    }

    /// <summary>Taps a place as templates name it: from the upper left corner of the reference canvas.</summary>
    public static void Tap(Vector2 place) =>
        TapPixel(Screen.Size / 2 + (place - Screen.Reference / 2) * new Vector2(Screen.Scale, -Screen.Scale));

    /// <summary>Types into the field that has the keyboard, and ends as the return key does; false when none has it.</summary>
    public static bool Type(string text)
    {
        if (Input.TextTarget is not { } field) return false;
        field.Type(text);
        field.Submit();
        return true;
    }

    /// <summary>The names of all that could be pressed now.</summary>
    public static IEnumerable<string> WithinReach() => Scenes.FindAll<Component>()
        .Where(part => part is IPointerClick && PlaceOf(part.Transform) != null).Select(part => part.Name).Distinct();

    /// <summary>
    /// Pulls from the middle of a thing by so many canvas units, over some frames, perhaps after a long press; false when out of
    /// reach.
    /// </summary>
    public static bool Drag(string name, Vector2 way, float hold = 0)
    {
        if (Find(name) is not { } at) return false;
        MainThread.StartRoutine(Pull(at, at + way * Screen.Scale, hold));
        return true;
    }

    /// <summary>Pulls from one pixel to another.</summary>
    public static void Drag(Vector2 from, Vector2 to, float hold = 0) => MainThread.StartRoutine(Pull(from, to, hold));

    static bool PressAt(Vector2? pixel)
    {
        if (pixel is { } at) TapPixel(at);
        return pixel != null;
    }

    // Several things may share a name, such as the buttons of a list: the first that can be reached is meant.
    static Vector2? Find(string name, int skip = 0) => Find(thing => thing.Name == name, skip);

    static Vector2? Find(Func<Transform, bool> fits, int skip) =>
        Scenes.FindAll<Transform>().Where(fits).Select(PlaceOf).Where(at => at != null).ElementAtOrDefault(skip);

    static Vector2? PlaceOf(Transform thing) =>
        MiddleOf(thing) is { } middle && IsInside(middle) && Reaches(middle, thing) ? middle : null;

    static Vector2? MiddleOf(Transform thing) => thing is RectTransform rect
        ? Screen.WorldToScreen(rect.Middle)
        : Camera.Main?.WorldToScreen(thing.Position);

    static bool IsInside(Vector2 pixel) => pixel is { X: >= 0, Y: >= 0 } && pixel.X < Screen.Size.X && pixel.Y < Screen.Size.Y;

    // What is touched must be the thing, a part of it, or the control that it is a part of. The world lies behind the interface.
    static bool Reaches(Vector2 pixel, Transform thing)
    {
        if (!PointerEvents.Enabled || PointerEvents.IsSecondClickOfAnother(pixel)) return false;
        var hit = PointerEvents.HitAt(pixel)?.Transform;
        if (thing is not RectTransform) return hit == null;
        if (hit == null || IsAt(hit, thing)) return hit != null;
        return thing.Object.GetInParents<IPointerClick>() is Component control && IsAt(hit, control.Transform);
    }

    static bool IsAt(Transform below, Transform thing)
    {
        for (Transform? at = below; at != null; at = at.Parent)
            if (at == thing) return true;
        return false;
    }

    static IEnumerator Pull(Vector2 from, Vector2 to, float hold)
    {
        Input.FeedDown(0, from);
        if (hold > 0) yield return Wait.Seconds(hold);
        for (var i = 1; i <= DragFrames; i++)
        {
            yield return null;
            Input.FeedMove(0, Vector2.Lerp(from, to, i / (float)DragFrames));
        }
        yield return null;
        Input.FeedUp(0, to);
    }
}
