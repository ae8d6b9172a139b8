namespace OrvEngine;

/// <summary>Makes the cells of a row, column or box that does not scroll, and uses them again.</summary>
public sealed class ListPoolComponent : Component
{
    // How many cells of each name it shows in pictures of screens.
    const int Samples = 3;

    readonly List<(string Name, Func<Transform, SceneObject> Make)> mCells = [];
    readonly Dictionary<string, Stack<SceneObject>> totalSceneObjects = [];
    readonly List<(string Name, SceneObject Cell)> activedSceneObjects = [];

    /// <summary>The cells in use, in the order in which they were asked for.</summary>
    public IEnumerable<SceneObject> Shown => activedSceneObjects.Select(shown => shown.Cell);

    /// <summary>Takes all cells back, to be filled anew.</summary>
    public void InitPool() => RecycleSceneObjects();

    /// <summary>Shows one cell for each item in place of those that showed.</summary>
    /// <remarks>A cell that stays in use notices nothing: its clips play on, and a finger still presses it.</remarks>
    public void Fill<TCell, TItem>(IEnumerable<TItem> items, Action<TCell, TItem> show) where TCell : Component
    {
        TakeBack();
        foreach (var item in items) show(GetNewSceneObject().GetComponent<TCell>()!, item);
        HideUnused();
    }

    /// <summary>A cell of this name or address, or of the first one; it still looks as it last did.</summary>
    public SceneObject GetNewSceneObject(string? name = null, Transform? parent = null)
    {
        name = Path.GetFileNameWithoutExtension(name);
        var found = name == null ? mCells[0] : mCells.Find(cell => cell.Name == name);
        if (found.Make == null) throw new ArgumentException($"{Name} has no cell {name}.");
        if (!totalSceneObjects[found.Name].TryPop(out var made)) made = found.Make(Transform);
        made.Transform.SetParent(parent ?? Transform);
        made.Transform.SetAsLastSibling();
        made.Active = true;
        activedSceneObjects.Add((found.Name, made));
        return made;
    }

    public void RecycleSceneObjects()
    {
        TakeBack();
        HideUnused();
    }

    /// <summary>Lets a template's element make its own cells; lists have a way of their own.</summary>
    internal static void Serve(ElementContext at)
    {
        if (at.Object.GetComponent<LoopList>() != null || at.Object.GetComponent<ListPoolComponent>() != null) return;
        var pool = at.Object.AddComponent<ListPoolComponent>();
        at.Builder.Later(() =>
        {
            foreach (var (name, make) in at.Cells())
            {
                pool.mCells.Add((name, make));
                pool.totalSceneObjects[name] = new();
                for (var i = 0; i < Samples && Templates.ShowSamples; i++) pool.GetNewSceneObject(name);
            }
        });
    }

    // The last one that is put back is the first to be used again, so backwards each place keeps its cell.
    void TakeBack()
    {
        for (var i = activedSceneObjects.Count - 1; i >= 0; i--)
            if (activedSceneObjects[i] is { Cell.Alive: true } used) totalSceneObjects[used.Name].Push(used.Cell);
        activedSceneObjects.Clear();
    }

    void HideUnused()
    {
        foreach (var unused in totalSceneObjects.Values)
            foreach (var cell in unused) cell.Active = false;
    }
}
