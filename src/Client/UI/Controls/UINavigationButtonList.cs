using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>A tab that is known by a word.</summary>
public sealed class UINavigationButton : Component
{
    public Button button;
    public SceneObject selectedObj, unSelectedObj;

    public string Id { get; set; } = "";

    public void Select() => Show(true);

    public void UnSelect() => Show(false);

    protected override void OnStart() =>
        button.OnClickWithSoundAsObservable()
            .Subscribe(_ => Object.GetInParents<UINavigationButtonList>()?.Selected(Id)).AddTo(this);

    void Show(bool selected)
    {
        selectedObj.Active = selected;
        unSelectedObj.Active = !selected;
    }
}

/// <summary>Tabs that are made while the game runs, from the cell of their bar.</summary>
public sealed class UINavigationButtonList : Component
{
    readonly List<UINavigationButton> buttonList = [];

    /// <summary>With the word of the chosen tab, before it looks chosen.</summary>
    public event Action<string>? onSelectedCallback;

    /// <summary>A word that no tab has leaves none chosen.</summary>
    public void Selected(string id)
    {
        onSelectedCallback?.Invoke(id);
        foreach (var tab in buttonList)
            if (tab.Id == id) tab.Select();
            else tab.UnSelect();
    }

    /// <summary>Puts a new tab before all others.</summary>
    public void AddTabButton(string id, string content)
    {
        var made = GetComponent<ListPoolComponent>()!.GetNewSceneObject();
        made.Transform.SetAsFirstSibling();
        var tab = made.GetComponent<UINavigationButton>()!;
        tab.Id = id;
        foreach (var label in made.GetAllInChildren<Text>()) label.Value = content;
        buttonList.Add(tab);
    }

    protected override void OnCreated() => buttonList.AddRange(Object.GetAllInChildren<UINavigationButton>(inactive: false));
}
