using OrvEngine;

namespace OrvGame;

// Every form that shows is in step with the server, whatever came between.
public sealed partial class UIManager
{
    bool mRefreshDue;

    /// <summary>How often the player's data have been fetched anew as a whole.</summary>
    internal int Renewals { get; private set; }

    /// <summary>After a login and at a new day: what shows asks again for what is its own, and draws itself anew.</summary>
    public void Renew()
    {
        Renewals++;
        RefreshSoon();
    }

    /// <summary>What shows draws itself anew at the end of this frame; so do all red dots.</summary>
    public void RefreshSoon() => mRefreshDue = true;

    protected override void OnLateUpdate()
    {
        if (!mRefreshDue) return;
        mRefreshDue = false;
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root);
        foreach (var mediator in mMediatorDic.Values.ToArray()) Faults.Guard(mediator, static open => open.KeepInStep());
    }
}
