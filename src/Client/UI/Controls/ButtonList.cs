using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>A tab: chosen, not chosen, or still closed.</summary>
public class SingleToggleButton : Component
{
    public Button button;
    public SceneObject selectedObj, unselectedObj, lockedObj;

    /// <summary>What the tab opens.</summary>
    public Action? onClick { get; set; }

    public virtual void Selected() => Refresh(unlocked: true, selected: true);

    public virtual void UnSelected() => Refresh(unlocked: true, selected: false);

    public void Refresh(bool unlocked, bool selected)
    {
        selectedObj.Active = unlocked && selected;
        unselectedObj.Active = unlocked && !selected;
        lockedObj.Active = !unlocked;
    }
}

/// <summary>A bar of tabs, one of which is chosen.</summary>
public sealed class ButtonList : Component
{
    readonly List<SingleToggleButton> mListened = [];
    SingleToggleButton[] buttonList = [];
    int mSelectedIndex = -1;

    /// <summary>The tab that is chosen at first.</summary>
    public int selectOnStart { get; set; }

    public bool HasLoad { get; private set; }

    public SingleToggleButton[] GetButtonList() => buttonList;

    /// <summary>Shows a tab as chosen; what it opens is not told.</summary>
    public void SelectIndex(int index)
    {
        if (mSelectedIndex >= 0 && mSelectedIndex < buttonList.Length) buttonList[mSelectedIndex].UnSelected();
        buttonList[index].Selected();
        mSelectedIndex = index;
    }

    /// <summary>Says what the tabs open, which is told by their index.</summary>
    public void OnTab(Action<int> open)
    {
        Reload();
        foreach (var (index, tab) in buttonList.Index()) tab.onClick = () => open(index);
    }

    /// <summary>Tabs have come, gone or been hidden.</summary>
    public void Reload()
    {
        HasLoad = true;
        Collect(inactive: false);
        Listen();
    }

    protected override void OnCreated() => Collect(inactive: true);

    protected override void OnStart()
    {
        if (HasLoad) return;
        HasLoad = true;
        if (selectOnStart < buttonList.Length) SelectIndex(selectOnStart);
        Listen();
    }

    void Collect(bool inactive)
    {
        buttonList = [.. Object.GetAllInChildren<SingleToggleButton>().Where(tab => inactive || tab.Object.Active)];
        foreach (var tab in buttonList) tab.UnSelected();
    }

    void Listen()
    {
        foreach (var tab in buttonList.Except(mListened).ToArray())
        {
            mListened.Add(tab);
            tab.button.OnClickWithSoundAsObservable().Subscribe(_ =>
            {
                SelectIndex(Array.IndexOf(buttonList, tab));
                tab.onClick?.Invoke();
            }).AddTo(this);
        }
    }
}
