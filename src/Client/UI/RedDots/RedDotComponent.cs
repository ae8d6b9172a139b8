using System.Globalization;
using OrvEngine;

namespace OrvGame;

/// <summary>A red dot on a screen: shows while something waits at its place, on request with how much.</summary>
public sealed class RedDotComponent : Component
{
    IDisposable? mBinding;
    Text? mNumber;

    public SceneObject imageRedDot;

    /// <summary>Where it belongs; its template or its list sets it.</summary>
    public RedDotEnum redDotType { get; set; }

    public bool isShowText { get; set; }

    public int pointNum { get; private set; }

    /// <summary>For an owner who moves while the dot is lit.</summary>
    public Action<bool>? OnRedDotChangeHandler { get; set; }

    public Action? OnPointChangeCallBack { get; set; }

    /// <summary>For cells that are used again for something else.</summary>
    public void SetRedDotType(RedDotEnum type)
    {
        redDotType = type;
        Bind();
        RedDotManager.Instance.FreshRedDot(type);
    }

    public void SetPointChangeHandler(Action action) => OnPointChangeCallBack = action;

    protected override void OnCreated()
    {
        mNumber = imageRedDot.GetInChildren<Text>();
        imageRedDot.Active = false;
        Bind();
    }

    // Another place with the same dot may have been told since.
    protected override void OnEnabled() => SetRedDotType(redDotType);

    protected override void OnDestroyed() => mBinding?.Dispose();

    void Bind()
    {
        mBinding?.Dispose();
        mBinding = RedDotManager.Instance.SetRedDotNodeCallBack(redDotType, DotCallBack);
    }

    void DotCallBack(RedDotNode node)
    {
        pointNum = node.pointNum;
        if (mNumber != null) mNumber.Value = isShowText ? pointNum.ToString(CultureInfo.InvariantCulture) : "";
        imageRedDot.Active = pointNum > 0;
        OnPointChangeCallBack?.Invoke();
        OnRedDotChangeHandler?.Invoke(pointNum > 0);
    }
}
