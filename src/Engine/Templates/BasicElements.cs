namespace OrvEngine;

/// <summary>The plain elements of templates. Richer controls register their own beside their classes.</summary>
static class BasicElements
{
    // The dark tone under the letters of a button, by its role.
    static readonly Dictionary<string, Colour> sRoleOutlines = new()
    {
        ["gold"] = Colour.Parse("7A3A0A"), ["blue"] = Colour.Parse("123C7A"), ["green"] = Colour.Parse("1E5210"),
        ["red"] = Colour.Parse("6E1412"), ["grey"] = Colour.Parse("4A4868"),
    };

    public static void Register()
    {
        TemplateBuilder.Register("Form", flat: true, _ => { });
        TemplateBuilder.Register("Box", flat: true, at => TakeTouch(at));
        TemplateBuilder.Register("Image", flat: true, Image);
        TemplateBuilder.Register("RawImage", flat: true, at => at.Object.AddComponent<RawImage>().Colour = at.Colour("colour", Colour.White));
        TemplateBuilder.Register("Text", flat: true, at => Text(at, at.Object.AddComponent<Text>()));
        TemplateBuilder.Register("Button", flat: true, Button);
        TemplateBuilder.Register("Mask", flat: true, at => at.Object.AddComponent<Mask>());
        TemplateBuilder.Register("Canvas", flat: true, Canvas);
        TemplateBuilder.Register("World", flat: false, _ => { });
        TemplateBuilder.Register("Node", flat: false, _ => { });
        TemplateBuilder.Register("Camera", flat: false, at => at.Object.AddComponent<Camera>().FieldOfView = at.Number("lens", 36));
    }

    public static void Text(ElementContext at, Text text)
    {
        if (at.Get("style") is { } style)
            text.Style = TextStyle.Find(style) ?? throw at.Node.Error($"there is no text style {style}");
        text.Colour = at.Colour("colour", text.Style.Colour);
        text.Size = at.Number("size", 0);
        text.Lines = (int)at.Number("lines", 1);
        text.Lead = at.Number("lead", text.Lead);
        text.Align = at.Get("align") switch
        {
            null or "m" => 0,
            "l" => -1,
            "r" => 1,
            var other => throw at.Node.Error($"a text stands l, m or r, not {other}"),
        };
        if (text.Style.Outlined && RoleAbove(at.Object) is { } role) text.Outline = sRoleOutlines[role];
        var say = at.Get("say");
        if (at.Get("key") is { } key) Templates.ShowKey(text, key);
        else if (Templates.ShowSamples) text.Value = say ?? "";
    }

    static void Image(ElementContext at)
    {
        TakeTouch(at, at.Object.AddComponent<Image>());
        var image = at.Object.GetComponent<Image>()!;
        image.Sprite = at.Art("art");
        image.CornerScale = at.Number("k", 1);
        image.Colour = at.Colour("colour", Colour.White);
        if (at.Get("fill") is { } from)
            image.FillFrom = Enum.TryParse<FillFrom>(from, true, out var way) ? way : throw at.Node.Error($"nothing fills from {from}");
    }

    static void Button(ElementContext at)
    {
        var face = at.Object.AddComponent<Image>();
        face.TakesTouch = true;
        var role = at.Get("role");
        if (role != null && !sRoleOutlines.ContainsKey(role)) throw at.Node.Error($"there is no button {role}");
        face.Sprite = role != null ? Sprites.Find("btn_" + role) : at.Art("art");
        if (face.Sprite == null) face.Colour = Colour.Clear;
        face.CornerScale = at.Number("k", 1);
        at.Object.AddComponent<Button>().Role = role;
    }

    static void Canvas(ElementContext at)
    {
        var canvas = at.Object.AddComponent<Canvas>();
        if (!at.Has("order")) return;
        canvas.OverrideSorting = true;
        canvas.SortingOrder = (int)at.Number("order", 0);
    }

    static void TakeTouch(ElementContext at, Graphic? graphic = null)
    {
        if (!at.Flag("touch")) return;
        graphic ??= at.Object.AddComponent<TouchArea>();
        graphic.TakesTouch = true;
    }

    static string? RoleAbove(SceneObject text)
    {
        for (var at = text.Transform.Parent; at != null; at = at.Parent)
            if (at.GetComponent<Button>() is { } button) return button.Role;
        return null;
    }
}

/// <summary>Catches touches and shows nothing.</summary>
public sealed class TouchArea : Graphic;
