using System.Numerics;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>A button of the home page's sidebars.</summary>
public sealed class HomeSidebarItem : Component
{
    public const string ITEM_LOAD_PATH = "Assets/Dunmarch/OTA/Prefabs/UI/Other";

    public Button itemBtn;

    /// <summary>The icon at rest, and the same moving and shining.</summary>
    public SceneObject stillObj, effectObj;

    RedDotComponent? redDotCommponent;
    bool mIsDisplay = true;
    Vector3 mLocalScale;

    public string FuncKey { get; private set; } = "";

    /// <summary>Stays when the sidebar is folded.</summary>
    public bool KeepShow { get; private set; }

    /// <summary>A plain tool without a red dot, which never calls for attention.</summary>
    public bool isStill { get; set; }

    public bool IsOpen { get; private set; }

    public bool IsShown => IsOpen && mIsDisplay;

    /// <summary>Something new waits behind it.</summary>
    public bool HasNews => redDotCommponent?.pointNum > 0;

    SideFunction Function => Doors.Instance.SideButtons.GetValueOrDefault(FuncKey, SideFunction.None);

    public void InitSideItem(Tab_Sidebar row, Action newsChanged)
    {
        (FuncKey, KeepShow, mLocalScale) = (row.Function, row.KeepShow == 1, Transform.LocalScale);
        itemBtn.OnClickWithSound(ItemBtnClick);
        redDotCommponent = Object.GetInChildren<RedDotComponent>();
        redDotCommponent?.OnRedDotChangeHandler = _ =>
        {
            PlayAnimEffect();
            newsChanged();
        };
    }

    public void CheckItemOpen()
    {
        IsOpen = UnlockSystemHelper.IsFunctionUnlock(Function.UnlockKey) && Function.IsOpen?.Invoke() != false;
        Object.Active = IsShown;
        PlayAnimEffect();
    }

    /// <summary>Comes and goes with the sidebar, unless it is not open anyway.</summary>
    public void ItemDisplay(bool active, float duration)
    {
        mIsDisplay = active;
        if (!IsOpen) return;
        Tweens.Kill(this);
        if (active) Object.Active = true;
        var change = Transform.TweenScale(active ? mLocalScale : Vector3.Zero, duration, owner: this);
        change.Completed = () => Object.Active = active;
        if (duration == 0) change.Complete();
    }

    void PlayAnimEffect()
    {
        var isLively = IsOpen && (Function.IsLively?.Invoke() ?? (redDotCommponent == null ? !isStill : HasNews));
        (effectObj.Active, stillObj.Active) = (isLively, !isLively);
    }

    void ItemBtnClick()
    {
        if (Function.Tracking is { } name) TrackingManager.Instance.TrackingClick(name);
        Function.Open();
        Guide.CheckPoint(Function.GuideSteps);
    }
}
