using OrvEngine;

namespace OrvGame;

/// <summary>The tile of one mode: locked, waiting for its data, or with the player's standing.</summary>
public sealed class ChallengeItem : Component
{
    public enum State { No, Loading, Loaded }

    public ScenePicture imgTheme;
    public Button btnEnter, btnReward;
    public Text txtName, txtPlayInfo, underTipsTxt, txtLocked;
    public Image imgInfoIcon;
    public Countdown txtCountDownTime;
    public SceneObject playInfoRow, tipsRow, lockedObj, lockedImg;
    public RedDotComponent thisRedDot;

    public ChallengeEntry Entry { get; private set; } = null!;

    public string mChallengeType => Entry.Type;

    public State mState { get; private set; }

    /// <summary>Shows a mode from the start, and asks for its data if the mode needs to.</summary>
    public void SetData(ChallengeEntry entry)
    {
        (Entry, mState) = (entry, State.No);
        imgTheme.Scene = "challenge_" + entry.Type;
        imgTheme.Object.SetGrey(!entry.IsOpen);
        txtName.Value = I18N.T(entry.NameKey);
        thisRedDot.SetRedDotType(entry.RedDot);
        playInfoRow.Active = tipsRow.Active = txtCountDownTime.Object.Active = false;
        btnEnter.Enabled = btnReward.Object.Active = false;
        lockedObj.Active = true;
        lockedImg.Active = !entry.IsOpen;
        txtLocked.GetComponent<UILoading>()!.Enabled = entry.IsOpen;
        if (entry.IsOpen) Load(entry);
        else
        {
            txtLocked.Value = UnlockSystemHelper.LockedText(entry.UnlockKey);
            Notify(ApplicationFacade.CHALLENGE_ITEM_LOADED);
        }
    }

    /// <summary>Shows the standing anew; a tile that is locked or still waits stays as it is.</summary>
    public void UpdateItem()
    {
        if (mState != State.Loaded) return;
        var standing = Entry.Mode.Standing;
        lockedObj.Active = false;
        btnEnter.Enabled = true;
        btnReward.Object.Active = Entry.HasRewardButton;
        tipsRow.Active = Entry.TipKey != null && !Global.IsVerifiedVersion();
        if (Entry.TipKey != null) underTipsTxt.Value = I18N.T(Entry.TipKey);
        playInfoRow.Active = standing.Number != null;
        if (standing.Number != null) txtPlayInfo.Value = I18N.T(Entry.InfoKey, "num", standing.Number);
        imgInfoIcon.Object.Active = standing.Icon != null;
        if (standing.Icon != null) ViewHelper.ChangeSpriteTexture(imgInfoIcon, standing.Icon);
        ShowTime(standing.EndAt);
        Notify(ApplicationFacade.CHALLENGE_ITEM_LOADED);
    }

    /// <summary>The server has closed the mode for now.</summary>
    public void CloseItem()
    {
        if (!Entry.IsOpen) return;
        mState = State.Loaded;
        lockedObj.Active = false;
        txtCountDownTime.Object.Active = true;
        txtCountDownTime.Stop(I18N.T(Entry.ClosedKey));
    }

    void Load(ChallengeEntry entry)
    {
        mState = State.Loading;
        var isKnown = !entry.Mode.NeedsRequest;
        if (isKnown) Show();
        if (!isKnown || entry.Mode.IsMovedByRivals) entry.Mode.Request(Show);

        // By the time of a reply the tile may stand for another mode.
        void Show()
        {
            if (Entry != entry) return;
            mState = State.Loaded;
            UpdateItem();
        }
    }

    void ShowTime(long? endAt)
    {
        txtCountDownTime.Object.Active = endAt != null;
        if (endAt > PlayerProxy.Instance.GetTimeStamp()) txtCountDownTime.Run(endAt.Value, ShowOver);
        else if (endAt != null) ShowOver();

        void ShowOver() => txtCountDownTime.Stop(I18N.T("ui_arena_lab_14"));
    }
}
