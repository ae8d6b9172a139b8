namespace OrvGame;

/// <summary>An open form under the name that it was opened by.</summary>
public sealed record UIStackElement(UIBase uiBase, string name)
{
    public UIFormType type => uiBase.currentUIType.type;
}

/// <summary>The open forms, the front one first, and the rules for what a new one hides and where it is sorted.</summary>
public sealed class UIStack
{
    const int StepInLayer = 5, AboveAll = 1000;

    static readonly Dictionary<UIFormType, int> sBaseOrders = new()
    {
        [UIFormType.Fixed] = 100,
        [UIFormType.FixedParent] = 200,
        [UIFormType.Persist] = 200,
        [UIFormType.Window] = 300,
        [UIFormType.PopUp] = 400,
        [UIFormType.TopMessage] = 500,
        [UIFormType.ModalWindow] = 800,
    };

    readonly List<UIStackElement> mElements = [];

    public UIStackElement? Top => mElements.Count > 0 ? mElements[0] : null;

    /// <summary>What lies over the pages of the main chrome, seen or hidden.</summary>
    public List<UIStackElement> WindowsAndPopups =>
        mElements.FindAll(element => element.type is UIFormType.Window or UIFormType.PopUp);

    /// <summary>The foremost screen or hub page with all that lies over it, from back to front.</summary>
    public UIStackElement[] InFront
    {
        get
        {
            var page = mElements.FindIndex(element => element.type is UIFormType.Window or UIFormType.Fixed);
            return [.. (page < 0 ? mElements : mElements.Take(page + 1)).Reverse()];
        }
    }

    public static int GetBaseOrder(UIFormType type) => sBaseOrders.GetValueOrDefault(type, AboveAll);

    public UIStackElement? Find(string name) => mElements.Find(element => element.name == name);

    public void Push(UIStackElement element) => mElements.Insert(0, element);

    public void Remove(string name) => mElements.RemoveAll(element => element.name == name);

    /// <summary>A screen covers all that is open but modal forms; a hub page takes the place of what is in front.</summary>
    public IEnumerable<UIStackElement> HiddenBy(UIFormType type) => type switch
    {
        UIFormType.Window => mElements.Where(element => element.type != UIFormType.ModalWindow).ToArray(),
        UIFormType.Fixed => mElements.Take(1).ToArray(),
        _ => [],
    };

    /// <summary>A step in front of the foremost other form of its type that is seen.</summary>
    /// <remarks>Over hidden ones, two forms that take turns would climb above the layers in front of them.</remarks>
    public int OrderFor(UIBase form)
    {
        var type = form.currentUIType.type;
        var before = mElements.Find(element => element.type == type && element.uiBase != form && element.uiBase.IsActive());
        return StepInLayer + (before?.uiBase.GetCurrentRenderSorting() ?? GetBaseOrder(type));
    }
}
