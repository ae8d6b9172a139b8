/*
 * Hands the challenge modes to the page's tiles and reacts to what the tiles and modes report.
 * OnOpened sorts the entries and fills the tiles by position; a tile sends CHALLENGE_ITEM_LOADED
 * when it is locked or has shown its standing. CountLoaded adds these up and starts CheckGuide at
 * the number of entries. Tiles can change their mode between visits, so handlers look up the entry
 * or tile when they run.
 */
using System.Collections;

namespace OrvGame;

/// <summary>Fills the tiles of the challenges, leads into their modes, and offers their tutorial once all have loaded.</summary>
public sealed class ChallengePageMediator : UIBaseMediator<ChallengePage>
{
    /// <summary>
    /// Counts notifications, not tiles: UpdateItem sends one each time it shows a standing. With
    /// six entries the sixth starts the tutorial check, and so does each later one.
    /// </summary>
    int mloadedCount;

    public override void OnRegister()
    {
        foreach (var tile in View.challengeItems)
        {
            tile.btnEnter.OnClickWithSound(() => OnClickEnter(tile.Entry));
            tile.btnReward.OnClickWithSound(() => OnClickReward(tile.Entry));
        }
        foreach (var entry in ChallengeEntry.All)
            if (entry.Refresh != null) On(entry.Refresh, () => TileOf(entry.Type).UpdateItem());
        On<string>(ApplicationFacade.CHALLENGE_ITEM_CLOSED_NOTIFICATION, type => TileOf(type).CloseItem());
        On<string>(ApplicationFacade.CHALLENGE_SCROLL_LOCK, type => View.LockOn(TileOf(type), holds: !Guide.LeavesFree));
        On(ApplicationFacade.CHALLENGE_ITEM_LOADED, CountLoaded);
        OnAlways(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, Tick);
    }

    protected override void OnOpened()
    {
        View.scrollRect.Enabled = true;
        // Must be reset before the tiles are filled, because a locked tile reports from within
        // SetData.
        mloadedCount = 0;
        var entries = ChallengeEntry.Sorted();
        // With three entries in group 1 the second heading gets sibling index 4.
        View.SplitAfter(entries.Count(entry => entry.Group == 1));
        foreach (var (tile, entry) in View.challengeItems.Zip(entries)) tile.SetData(entry);
    }

    protected override void Refresh()
    {
        // Until enough tiles have reported, their own replies fill them.
        if (mloadedCount < ChallengeEntry.All.Count) return;
        foreach (var tile in View.challengeItems) tile.UpdateItem();
    }

    // While the page shows, the modes leave it to ask after a login.
    protected override void Ask()
    {
        foreach (var tile in View.challengeItems)
            if (tile.Entry.IsOpen) tile.Entry.Mode.Request(tile.UpdateItem);
    }

    static void Tick()
    {
        foreach (var mode in Doors.Instance.Challenges.Values) mode.Tick();
    }

    /// <summary>
    /// Works only after OnOpened has given the tiles their entries; an unknown type throws.
    /// </summary>
    ChallengeItem TileOf(string type) => View.challengeItems.First(tile => tile.mChallengeType == type);

    void CountLoaded()
    {
        if (++mloadedCount >= ChallengeEntry.All.Count) View.StartRoutine(CheckGuide());
    }

    // The tiles find their places first. Whoever reads a popup over them is left in peace.
    IEnumerator CheckGuide()
    {
        yield return null;
        if (UIManager.Instance.CurrentStackTop.Form != View) yield break;
        foreach (var entry in ChallengeEntry.All.Where(entry => entry.OffersStep)) Guide.Fire(entry.Step, View);
    }

    void OnClickEnter(ChallengeEntry entry)
    {
        Guide.CheckPoint(entry.Step);
        // LockOn may have held the list still for the tutorial; the click ends that.
        View.scrollRect.Enabled = true;
        if (entry.IsTracked) TrackingManager.Instance.TrackingClick(entry.Type);
        if (entry.FunnelStep is { } step) TrackingManager.Instance.TrackingGuide(step);
        if (entry.Mode.Enter()) MainContainer.Instance.HideMainContainer();
    }

    static void OnClickReward(ChallengeEntry entry)
    {
        Guide.CheckPoint(entry.Step);
        entry.Mode.ShowRewards();
    }
}
