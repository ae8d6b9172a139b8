/*
 * Turns the attributes of plain template elements into components. Register gives TemplateBuilder
 * one maker for each element name; a maker then gets an ElementContext, adds components to its
 * object and fills them from attributes. Reading an attribute also marks it as known, and one left
 * unread is refused as an error, so which attributes a maker reads on a given path decides what a
 * template may say. What depends on finished rectangles or on other named objects is put off with
 * Builder.Later.
 */
namespace OrvEngine;

/// <summary>The plain elements of templates. Richer controls register their own beside their classes.</summary>
static class BasicElements
{
    public static void Register()
    {
        TemplateBuilder.Register("Form", flat: true, _ => { });
        TemplateBuilder.Register("Cell", flat: true, TakeTouch);
        TemplateBuilder.Register("Box", flat: true, TakeTouch);
        TemplateBuilder.Register("Image", flat: true, Image);
        TemplateBuilder.Register("RawImage", flat: true, RawImage);
        TemplateBuilder.Register("ScenePicture", flat: true, ScenePicture);
        TemplateBuilder.Register("Effect", flat: true, Effect);
        TemplateBuilder.Register("HoleMask", flat: true, HoleMask);
        TemplateBuilder.Register("Text", flat: true, at => Text(at, at.Object.AddComponent<Text>()));
        TemplateBuilder.Register("RichText", flat: true, RichText);
        TemplateBuilder.Register("Button", flat: true, Button);
        TemplateBuilder.Register("Mask", flat: true, at => at.Object.AddComponent<Mask>());
        TemplateBuilder.Register("Canvas", flat: true, Canvas);
    }

    /// <summary>
    /// Takes the component from its caller, so that RichText can have the same attributes read into
    /// its own. The style comes first because a missing colour falls back to that of the style.
    /// </summary>
    public static void Text(ElementContext at, Text text)
    {
        if (at.Get("style") is { } style)
            text.Style = TextStyle.Find(style) ?? throw at.Node.Error($"there is no text style {style}");
        text.Colour = at.Colour("colour", text.Style.Colour);
        text.Size = at.Number("size", 0);
        // The cast cuts off fractions: 2.9 gives 2 lines.
        text.Lines = (int)at.Number("lines", 1);
        text.Lead = at.Number("lead", text.Lead);
        text.Align = Align(at);
        if (text.Style.Outlined) at.Builder.Later(() => text.Outline = LetterTones.Below(text.Rect));
        // Read before the branch, so that it counts as known even where a key wins or samples are
        // off.
        var say = at.Get("say");
        if (at.Get("key") is { } key) Templates.ShowKey(text, key);
        else if (Templates.ShowSamples) text.Value = say ?? "";
    }

    // icons="coin 40, refresh 124": names and heights.
    static void RichText(ElementContext at)
    {
        var text = at.Object.AddComponent<RichText>();
        Text(at, text);
        if (at.Get("icons") is not { } icons) return;
        var names = new List<string>();
        foreach (var icon in icons.Split(','))
        {
            // Exactly two words fit: "coin 40" passes, while "coin", "coin 40 3" and an empty
            // piece after a stray comma throw.
            if (icon.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var name, var height])
                throw at.Node.Error("icons are names with their heights");
            if (Sprites.Find(name) == null) throw at.Node.Error($"there is no drawing {name}");
            text.SetHeight(name, at.Node.Numbers(height)[0]);
            names.Add(name);
        }
        text.Icons = names;
    }

    public static int Align(ElementContext at) => at.Get("align") switch
    {
        null or "m" => 0,
        "l" => -1,
        "r" => 1,
        var other => throw at.Node.Error($"things stand l, m or r, not {other}"),
    };

    static void Image(ElementContext at)
    {
        var image = at.Object.AddComponent<Image>();
        // Comes after the image is added, so that TakeTouch finds a Graphic on the object and
        // needs no TouchArea.
        TakeTouch(at);
        image.Sprite = at.Art("art");
        if (at.Has("k")) image.CornerScale = at.Number("k", 1);
        image.Colour = at.Colour("colour", Colour.White);
        image.Shines = at.Flag("shines");
        if (at.Get("fill") is { } from)
            image.FillFrom = Enum.TryParse<FillFrom>(from, true, out var way) ? way
                : throw at.Node.Error($"nothing fills from {from}");
    }

    static void RawImage(ElementContext at)
    {
        var image = at.Object.AddComponent<RawImage>();
        image.Colour = at.Colour("colour", Colour.White);
        // The attribute is asked for before the samples flag, so it is known in either case.
        if (at.Get("say") is not { } sample || !Templates.ShowSamples) return;
        // The model is looked up at once, so a wrong name fails here; only the portrait waits,
        // because its cut depends on the final size of the rectangle.
        var model = at.Model(sample);
        at.Builder.Later(() => image.Texture = Portraits.Of(model, Portraits.CutFor(image.Rect.Size)));
    }

    static void ScenePicture(ElementContext at)
    {
        at.Object.AddComponent<RawImage>();
        at.Object.AddComponent(new ScenePicture { Scene = at.Get("scene") ?? "", Moves = at.Flag("moves") });
    }

    static void Effect(ElementContext at) => at.Object.AddComponent<EffectImage>().Player.Effect = at.Effect("art");

    static void HoleMask(ElementContext at)
    {
        var mask = at.Object.AddComponent<HoleMask>();
        mask.TakesTouch = true;
        mask.Colour = at.Colour("colour", Colour.Black);
        // The hole may be an element that is built after this one, so its name is looked up only
        // when all stand.
        if (at.Get("hole") is { } hole)
            at.Builder.Later(() => mask.Hole = at.Named(hole)?.Rect ?? throw at.Node.Error($"there is no {hole}"));
    }

    static void Button(ElementContext at)
    {
        var face = at.Object.AddComponent<Image>();
        face.TakesTouch = true;
        var role = at.Get("role");
        // A role replaces the art: role "ok" takes the drawing "btn_ok", and "art" then stays
        // unread, so a button that has both is refused.
        face.Sprite = role == null ? at.Art("art")
            : Sprites.Find("btn_" + role) ?? throw at.Node.Error($"there is no button {role}");
        // With neither role nor art the button is invisible but still takes touches.
        if (face.Sprite == null) face.Colour = Colour.Clear;
        if (at.Has("k")) face.CornerScale = at.Number("k", 1);
        at.Object.AddComponent<Button>().Role = role;
    }

    static void Canvas(ElementContext at)
    {
        var canvas = at.Object.AddComponent<Canvas>();
        // Without an order the canvas keeps its own sorting settings; even order 0 turns the
        // override on.
        if (!at.Has("order")) return;
        canvas.OverrideSorting = true;
        canvas.SortingOrder = (int)at.Number("order", 0);
    }

    static void TakeTouch(ElementContext at)
    {
        // Uses the graphic that is already there; an object without one, such as a plain Cell,
        // gets a TouchArea to carry the flag.
        if (at.Flag("touch")) (at.Object.GetComponent<Graphic>() ?? at.Object.AddComponent<TouchArea>()).TakesTouch = true;
    }
}
