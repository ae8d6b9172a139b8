/*
 * Draws the page that holds the first new day, or else the last signed one, and plays the
 * stamping. Refresh starts Stamp, which walks the new days, turns pages with TurnTo, has
 * ActivityDataManager complete the sign-in and shows the reward. While mIsStamping is set, Refresh
 * does nothing, so the cells are not redrawn under the animation. Days count from 0 here and from
 * 1 on screen.
 */
using System.Collections;
using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Shows the week of the last signed day. New days are stamped, then their reward shows.</summary>
public sealed class SignUIMediator : UIBaseMediator<SignUI>
{
    const float SecondsPerDay = 0.5f, SlideSeconds = 0.5f, SlideGap = 50;

    bool mIsStamping;

    static UIManager Forms => UIManager.Instance;

    int PageSize => View.signItems.Count;

    protected override void Refresh()
    {
        if (mIsStamping || ActivityDataManager.Instance.SignData is not { Days.Count: > 0 } calendar) return;
        var states = calendar.Days.Select(day => day.State).ToList();
        var firstNew = states.IndexOf(SignState.SignedNow);
        // With the states signed, signed, new, both indexes are 2 and the text says day 3. With no
        // day signed, last is -1: the text says 0, and Math.Max keeps the page at 0.
        var last = states.LastIndexOf(firstNew < 0 ? SignState.Signed : SignState.SignedNow);
        View.dayText.Value = I18N.T("ui_activity_sign_lab_02", "num", last + 1);
        UpdatePage(states, Math.Max(0, firstNew < 0 ? last : firstNew) / PageSize);
        // Not on the page itself: the input comes back whatever hides it meanwhile.
        if (firstNew >= 0) Forms.StartRoutine(Stamp(calendar, states, firstNew, last));
    }

    void UpdatePage(List<int> states, int page)
    {
        foreach (var (place, cell) in View.signItems.Index())
            cell.UpdateData(page * PageSize + place + 1, states.ElementAtOrDefault(page * PageSize + place));
    }

    IEnumerator Stamp(S2C_ActivitySign calendar, List<int> states, int first, int last)
    {
        mIsStamping = true;
        Forms.CloseUIInput(this);
        for (var day = first; day <= last; day++)
        {
            // Refresh has already drawn the first day's page, so only a later day can turn it.
            // With seven cells, index 7 opens page 1.
            if (day > first && day % PageSize == 0) yield return TurnTo(states, day / PageSize);
            if (states[day] != SignState.SignedNow) continue;
            View.signItems[day % PageSize].UpdateComplete();
            yield return Wait.RealSeconds(SecondsPerDay);
        }
        mIsStamping = false;
        Forms.OpenUIInput(this);
        // Turns the new days into signed ones; otherwise the next Refresh would stamp them again.
        ActivityDataManager.Instance.CompleteSign();
        if (calendar.RewardItems.Count == 0) yield break;
        if (Forms.IsUIShown<ActivityMainUI>()) Forms.ShowUI<CommonRewardUI>(calendar.RewardItems);
        else Forms.ShowPopuWithPendingInMainchrome(typeof(CommonRewardUI).FullName!, calendar.RewardItems);
    }

    IEnumerator TurnTo(List<int> states, int page)
    {
        var (panel, aside) = (View.dayPanel, new Vector2(View.dayPanel.Width + SlideGap, 0));
        panel.TweenAnchored(-aside, SlideSeconds);
        yield return Wait.RealSeconds(SlideSeconds);
        // The slide out must be over before the panel jumps to the other side, or it could still
        // move it.
        Tweens.Kill(panel);
        UpdatePage(states, page);
        panel.AnchoredPosition = aside;
        panel.TweenAnchored(Vector2.Zero, SlideSeconds);
        yield return Wait.RealSeconds(SlideSeconds);
    }
}
