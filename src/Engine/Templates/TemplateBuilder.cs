/*
 * Turns a tree of TemplateNodes into SceneObjects in two passes. Make goes down the tree, creates
 * an object for each element, lets the element's registered maker fill it, and only gathers views
 * and late actions in mViews and mLast. Finish then binds the views, runs the actions and calls
 * FinishTree, because a view can need objects that come after it in the tree. The lists belong to
 * the builder, and Templates takes a new builder for each object it builds.
 */
using System.Numerics;

namespace OrvEngine;

/// <summary>Builds the object of one template: places, components, names, views and clips.</summary>
public sealed class TemplateBuilder
{
    static readonly Dictionary<string, (bool Flat, ElementMaker Make)> sElements = [];

    readonly List<(Component View, TemplateNode Node, Scope Scope)> mViews = [];
    readonly List<Action> mLast = [];

    static TemplateBuilder()
    {
        BasicElements.Register();
        LayoutElements.Register();
        ControlElements.Register();
        WorldElements.Register();
    }

    /// <summary>Teaches templates an element. A flat one is a rectangle of the interface, others stand in the world.</summary>
    public static void Register(string element, bool flat, ElementMaker make) => sElements[element] = (flat, make);

    /// <summary>Runs when all objects and names of the template stand.</summary>
    public void Later(Action action) => mLast.Add(action);

    internal SceneObject Build(string name, TemplateNode root, Transform? parent)
    {
        var made = Make(root, null, [], new Scope(), name);
        if (parent != null) made.Transform.SetParent(parent);
        if (parent != null || made.Transform is not RectTransform screen) return Finish(made);
        // Equal anchors mean that the rectangle has a size of its own and does not stretch, so it
        // needs no size on loan.
        if (screen.AnchorMin == screen.AnchorMax) return Finish(made);
        // What fills its parent and has none yet is seen by its components in the size that it was drawn for.
        screen.SizeDelta = Screen.Reference;
        Finish(made);
        // With the anchors apart, zero makes the rectangle span exactly what its parent gives it.
        screen.SizeDelta = Vector2.Zero;
        return made;
    }

    internal SceneObject BuildCell(TemplateNode cell, Transform parent, Vector2[] sizes) =>
        Finish(Make(cell, parent.Object, sizes, new Scope(), cell.Element));

    SceneObject Finish(SceneObject made)
    {
        try
        {
            foreach (var (view, node, scope) in mViews) ViewBinder.Bind(view, node, scope.Names, scope.Sets);
            // An action must not call Later itself: adding to the list while it is walked makes
            // the loop throw.
            foreach (var action in mLast) Try(action);
        }
        catch
        {
            made.DestroyNow();
            throw;
        }
        made.FinishTree();
        return made;
    }

    SceneObject Make(TemplateNode node, SceneObject? parent, Vector2[] parentSizes, Scope scope, string fallbackName)
    {
        if (!sElements.TryGetValue(node.Element, out var element)) throw node.Error($"there is no element {node.Element}");
        var name = node.Attributes.GetValueOrDefault("name");
        var made = new SceneObject(name ?? fallbackName, element.Flat, created: false);
        try
        {
            if (parent != null) made.Transform.SetParent(parent.Transform);
            // Entered in the scope around it, before a view below opens a scope of its own: a
            // view's object is known to the outer view, its children to the view itself. When a
            // name comes twice, the first object keeps it.
            if (name != null) scope.Names.TryAdd(name, made);
            var at = new ElementContext(this, node, made) { Names = scope.Names };
            at.Get("name");
            at.Get("path");
            element.Make(at);
            at.Sizes = element.Flat ? Placing.Flat(at, parentSizes) : Placing.Solid(at);
            made.Active = !at.Flag("off");
            var inner = scope;
            if (at.Get("view") is { } view)
            {
                inner = new Scope { HasView = true };
                var type = Templates.FindType(view) ?? throw node.Error($"there is no view {view}");
                var added = made.AddComponent(type);
                // Pictures show samples; the code of a screen would look for a game around it.
                added.Enabled = !Templates.ShowSamples;
                mViews.Add((added, node, inner));
            }
            at.RefuseUnread();
            // A Set counts for the nearest view at or above its parent, even through plain
            // elements in between, because the same scope is handed down until a view opens a new
            // one.
            foreach (var child in node.Children)
                if (child.Element == "Set" && !inner.HasView) throw child.Error("there is no view around it");
                else if (child.Element == "Set") inner.Sets.Add(child);
                else if (child.Element == "Cell") ListPoolComponent.Serve(at);
                else if (child.Element != "Clip") MakeChild(child, at, inner);
            // Read after the children, so that their names are already in the scope.
            ClipReader.Read(this, node, made, inner.Names);
            return made;
        }
        catch
        {
            made.DestroyNow();
            throw;
        }
    }

    /// <summary>
    /// Keeps a broken child from taking its parent along. Make has already destroyed the child when
    /// the catch runs, and the remaining children are still made. Without a listener Tell is false,
    /// so the exception climbs on and each Make above destroys its own object.
    /// </summary>
    void MakeChild(TemplateNode child, ElementContext at, Scope scope)
    {
        try
        {
            Make(child, at.Content, at.Sizes, scope, child.Element);
        }
        catch (TemplateException problem) when (Templates.Tell(problem))
        {
            if (at.Object.Transform is RectTransform) BrokenPart.Make(problem, at.Content.Transform, child);
        }
    }

    internal static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (TemplateException problem) when (Templates.Tell(problem)) { }
    }

    // Names that one view can see, and the plain values set on it.
    sealed class Scope
    {
        public Dictionary<string, SceneObject> Names { get; } = [];
        public List<TemplateNode> Sets { get; } = [];
        public bool HasView { get; init; }
    }
}
