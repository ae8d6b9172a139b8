/*
 * Registers template elements that put a layout or a scrolling view on their object and fill it
 * from the element's attributes. Row, Column and Grid share Line; Scroll, List and GridList share
 * View, which the lists reach through List. Wrong values for pad or dir throw an error at the
 * template's node.
 */
using System.Numerics;

namespace OrvEngine;

/// <summary>Rows, columns, grids and what scrolls, as elements of templates.</summary>
static class LayoutElements
{
    public static void Register()
    {
        TemplateBuilder.Register("Row", flat: true, at => Line(at, at.Object.AddComponent<Row>()));
        TemplateBuilder.Register("Column", flat: true, at => Line(at, at.Object.AddComponent<Column>()));
        TemplateBuilder.Register("Grid", flat: true, at =>
        {
            var grid = at.Object.AddComponent<Grid>();
            // Without cols it is 0, and the grid fits in as many as its width allows.
            grid.Columns = (int)at.Number("cols", 0);
            Line(at, grid);
        });
        TemplateBuilder.Register("Scroll", flat: true, at => View(at, at.Object.AddComponent<ScrollView>()));
        TemplateBuilder.Register("List", flat: true, at => List(at, at.Object.AddComponent<LoopList>()));
        TemplateBuilder.Register("GridList", flat: true, at =>
        {
            var list = at.Object.AddComponent<LoopGrid>();
            list.Columns = (int)at.Number("cols", 1);
            List(at, list);
            // Must follow List, which sets Horizontal through View. A gap of 10 and 20 in a
            // vertical list gives 10 across and 20 along; a single number serves both.
            if (at.Numbers("gap", 1) is { } gaps) list.GapAcross = list.Horizontal ? gaps[^1] : gaps[0];
        });
    }

    static void Line(ElementContext at, LineLayout line)
    {
        line.Gap = at.Number("gap", 0);
        // Two or three numbers are refused, too.
        line.Pad = at.Numbers("pad", 1) switch
        {
            null => Vector4.Zero,
            { Length: 1 } all => new(all[0]),
            { Length: 4 } each => new(each[0], each[1], each[2], each[3]),
            _ => throw at.Node.Error("pad is one number, or four: left, top, right, bottom"),
        };
        if (at.Has("align")) line.Align = BasicElements.Align(at);
        line.Fits = at.Flag("fit");
    }

    static void View(ElementContext at, ScrollView view)
    {
        at.Object.AddComponent<Mask>();
        at.Object.AddComponent<ScrollArea>().TakesTouch = true;
        var way = at.Get("dir") ?? "y";
        if (way is not ("x" or "y" or "xy")) throw at.Node.Error($"a view scrolls x, y or xy, not {way}");
        view.Horizontal = way.Contains('x');
        view.Vertical = way.Contains('y');
        // Content is pointed at a new child object, which becomes what the view scrolls, while
        // mask and touch area stay on the outer one.
        at.Content = new SceneObject("content", flat: true, created: false);
        at.Content.Transform.SetParent(at.Object.Transform);
        at.Content.Rect.Stretch();
        view.Content = at.Content.Rect;
    }

    static void List(ElementContext at, LoopList list)
    {
        View(at, list);
        // Reads Horizontal, so View has to come first; with dir xy the first number counts.
        if (at.Numbers("gap", 1) is { } gaps) list.Gap = list.Horizontal ? gaps[0] : gaps[^1];
        list.Snaps = at.Flag("snap");
        list.Upwards = at.Flag("upwards");
        // The cells are read only when the builder runs this, not while the element is set up.
        at.Builder.Later(() =>
        {
            foreach (var (name, make) in at.Cells()) list.AddCell(name, make);
        });
    }
}
