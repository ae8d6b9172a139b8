/*
 * Builds the three controls from the attributes of a template's element. Register ties each
 * element name to the method that adds the components, their drawings and any inner objects. What
 * depends on children, other elements or the final size is handed to the builder's Later, so it
 * must not be moved into the direct part. Wrong drawing names in a pair, or an unknown group, stop
 * the build with an error at the node.
 */
using System.Numerics;

namespace OrvEngine;

/// <summary>Toggles, sliders and input fields as elements of templates.</summary>
static class ControlElements
{
    // A fill lies this far inside its track, and is never shorter than its two ends; both for a track of this height.
    const float TrackHeight = 44, FillInset = 5, ShortestFill = 34;

    const float InputMargin = 34;

    public static void Register()
    {
        TemplateBuilder.Register("Toggle", flat: true, Toggle);
        TemplateBuilder.Register("Slider", flat: true, Slider);
        TemplateBuilder.Register("Input", flat: true, Input);
    }

    static void Toggle(ElementContext at)
    {
        var face = at.Object.AddComponent<Image>();
        face.TakesTouch = true;
        var toggle = at.Object.AddComponent<Toggle>();
        (toggle.OffFace, toggle.OnFace) = Pair(at, "art");
        face.Sprite = toggle.OffFace;
        // Without a drawing the face is invisible but must stay, as it takes the touches.
        if (face.Sprite == null) face.Colour = Colour.Clear;
        var on = at.Flag("value");
        var group = at.Get("group");
        at.Builder.Later(() =>
        {
            toggle.OnContent = at.Object.Transform.Find("on")?.Object;
            toggle.OffContent = at.Object.Transform.Find("off")?.Object;
            if (group != null) toggle.Group = at.Named(group) ?? throw at.Node.Error($"there is no {group}");
            // Comes last, because it shows the faces and contents set before. It raises no Changed
            // and turns no other toggle of the group off, so a template should switch on just one.
            toggle.SetWithoutNotice(on);
        });
    }

    static void Slider(ElementContext at)
    {
        var (track, fill) = at.Has("art") ? Pair(at, "art") : (Sprites.Find("bar_track"), Sprites.Find("bar_blue"));
        var slider = at.Object.AddComponent<Slider>();
        var back = at.Object.AddComponent<Image>();
        back.Sprite = track;
        // One flag rules both: without it the track takes no touch and the slider ignores the
        // hand.
        back.TakesTouch = slider.ByHand = at.Flag("touch");
        var room = Child(at.Object, "room");
        var bar = Child(room, "fill");
        bar.AddComponent<Image>().Sprite = fill;
        slider.FillRect = bar.Rect;
        slider.Value = at.Number("value", 0);
        at.Builder.Later(() =>
        {
            // The measures grow with the track: at a height of 88 the scale is 2, the fill lies 10
            // inside on each side, and the shortest one is 68.
            var scale = at.Sizes[^1].Y / TrackHeight;
            room.Rect.SizeDelta = new(-2 * FillInset * scale);
            slider.LeastFill = ShortestFill * scale;
            // Needed even for a value of 0: setting that changes nothing, so the fill would not
            // have been hidden yet.
            slider.ShowFill();
        });
    }

    static void Input(ElementContext at)
    {
        var back = at.Object.AddComponent<Image>();
        back.Sprite = at.Art("art") ?? Sprites.Find("input");
        back.TakesTouch = true;
        var field = at.Object.AddComponent<InputField>();
        field.Max = (int)at.Number("max", 0);
        field.Secret = at.Flag("secret");
        field.Label = Line(at.Object, "text", "paper");
        field.Hint = Line(at.Object, "hint", "quiet");
        field.Hint.Rect.AnchoredPosition = new(field.Hint.FontSize * InputField.CursorWidth, 0); // the cursor stands before it
        (field.Label.Markup, field.Label.Typed) = (false, true);
        if (at.Get("say") is { } sample) field.SetWithoutNotice(sample);
        if (at.Get("hint") is { } hint) Templates.ShowKey(field.Hint, hint);
    }

    static Text Line(SceneObject parent, string name, string style)
    {
        var line = Child(parent, name);
        line.Rect.SizeDelta = new(-2 * InputMargin, 0);
        var text = line.AddComponent<Text>();
        text.Style = TextStyle.Find(style)!;
        text.Colour = text.Style.Colour;
        text.Align = -1;
        return text;
    }

    static SceneObject Child(SceneObject parent, string name)
    {
        var child = new SceneObject(name, flat: true, created: false);
        child.Transform.SetParent(parent.Transform);
        child.Rect.Stretch();
        return child;
    }

    static (Sprite? First, Sprite? Second) Pair(ElementContext at, string attribute)
    {
        if (at.Get(attribute) is not { } text) return default;
        var names = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Extra spaces do no harm, but one name or three are an error; a missing attribute gave
        // two nulls above.
        if (names.Length != 2) throw at.Node.Error($"{attribute} names two drawings");
        Sprite Find(string name) => Sprites.Find(name) ?? throw at.Node.Error($"there is no drawing {name}");
        return (Find(names[0]), Find(names[1]));
    }
}
