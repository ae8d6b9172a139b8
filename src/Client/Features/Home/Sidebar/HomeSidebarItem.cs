using System.Numerics;
using OrvEngine;
using OrvSDK;
using OrvTable;

namespace OrvGame;

/// <summary>What a side button leads to, and when it is there. Features add theirs under the key of the table.</summary>
public sealed record SideFunction(Func<bool> IsOpen, Action Open);

/// <summary>A button of the home page's sidebars.</summary>
public sealed class HomeSidebarItem : Component
{
    public const string ITEM_LOAD_PATH = "Assets/Dunmarch/OTA/Prefabs/UI/Other";

    public Button itemBtn;
    public RedDotComponent redDotCommponent;

    string mFuncKey = "";
    bool mIsDisplay = true;

    public static Dictionary<string, SideFunction> Functions { get; } = [];

    /// <summary>Stays when the sidebar is folded.</summary>
    public bool KeepShow { get; private set; }

    public bool IsOpen { get; private set; }

    public bool IsShown => IsOpen && mIsDisplay;

    /// <summary>Something new waits behind it.</summary>
    public bool HasNews => redDotCommponent.pointNum > 0;

    public void InitSideItem(Tab_Sidebar row, Action newsChanged)
    {
        (mFuncKey, KeepShow) = (row.Function, row.KeepShow == 1);
        Object.Rect.AnchorMin = Object.Rect.AnchorMax = new(.5f, 1);
        redDotCommponent.OnRedDotChangeHandler = _ => newsChanged();
        itemBtn.OnClickWithSound(() => Functions[mFuncKey].Open());
    }

    public void CheckItemOpen()
    {
        IsOpen = Functions.TryGetValue(mFuncKey, out var function) && function.IsOpen();
        Object.Active = IsShown;
    }

    /// <summary>Comes and goes with the sidebar, unless it is not open anyway.</summary>
    public void ItemDisplay(bool active, float duration)
    {
        mIsDisplay = active;
        if (!IsOpen) return;
        Tweens.Kill(this);
        if (active) Object.Active = true;
        var change = Transform.TweenScale(active ? Vector3.One : Vector3.Zero, duration, owner: this);
        change.Completed = () => Object.Active = active;
        if (duration == 0) change.Complete();
    }
}
