/*
 * Shows one chapter's flag in its three standing states and plays the two passages between them.
 * Init must come first, as it sets the chapter that the name, the progress and the taps refer to.
 * The Set methods put a state in place at once, while ShowFinishAnim and ShowUnlockAnim start
 * routines that wait for a clip and then settle through SetFinishState or SetCurrentState. Finish
 * also sends the notification on which the map shows the reward.
 */
using System.Collections;
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The flag of a chapter: red until it is won, then blue. A tap on it tells of the chapter.</summary>
public sealed class MapFlagItem : Component
{
    const string Idle = "anim_map_flag_idle", Exit = "anim_map_flag_exit", Entry = "anim_map_flag_entry";
    const float Small = 0.7f, SecondsBeforeExit = 0.1f, GrowSeconds = 0.25f;

    public SceneObject flagContainer, blueFlagTrans, redFlagTrans, flagContainerTrans, swordObj, progressObj, uiParticle;
    public Button nameBtn, flagRedBtn, flagBlueBtn, progressBtn;
    public Text nameTxt, progressValueTxt;
    public Image progressSliderImg;

    int mChapterID;

    Animator flagAnim => flagContainer.GetComponent<Animator>()!;

    public void Init(int id)
    {
        mChapterID = id;
        if (TableManager.GetAreaByID(id) is { } area) nameTxt.Value = I18N.T(area.Name);
        else Object.Active = false;
        ShowMarks(false);
        uiParticle.Active = false;
    }

    public void SetFinishState()
    {
        SetFlag(won: true, Small);
        ShowMarks(false);
        // No clip plays for a won flag, as the animator is switched off next, so its place is set
        // by hand.
        blueFlagTrans.Transform.LocalPosition = Vector3.Zero;
        flagAnim.Enabled = false;
    }

    public void SetCurrentState()
    {
        SetFlag(won: false, 1);
        ShowMarks(true);
        flagAnim.Enabled = true;
        flagAnim.Play(Idle);
        // For stages 11 to 20 a player at 13 gets (13 - 11) / 10 = 0.2; at 21, just past the end,
        // the bar is full.
        if (TableManager.GetAreaByID(mChapterID) is { } area)
            SetProgressState(MapChapters.Progress(area, PlayerProxy.Instance.CurrentLevel.Value));
    }

    public void SetLockState()
    {
        SetFlag(won: false, Small);
        ShowMarks(false);
    }

    public void SetProgressState(float value)
    {
        progressSliderImg.Fill = value;
        // The cast cuts off the fraction, so one stage of three reads 33%, and 100% appears only
        // when the value reaches 1.
        progressValueTxt.Value = $"{(int)(value * 100)}%";
    }

    /// <summary>The red flag gives way to the blue one; then the reward may come.</summary>
    public void ShowFinishAnim()
    {
        flagContainerTrans.Transform.LocalScale = new(Small);
        redFlagTrans.Active = blueFlagTrans.Active = true;
        redFlagTrans.Transform.LocalScale = Vector3.One;
        // The blue flag starts from nothing, and no method here scales it up again, so that is
        // left to the Exit clip.
        blueFlagTrans.Transform.LocalScale = Vector3.Zero;
        flagAnim.Enabled = true;
        SetProgressState(1);
        StartRoutine(Finish());
    }

    /// <summary>The red flag is set on new land.</summary>
    public void ShowUnlockAnim()
    {
        flagContainerTrans.Transform.TweenScale(1, GrowSeconds);
        StartRoutine(Unlock());
    }

    /// <summary>Called by the clip in which the flag is set.</summary>
    public void PlayEnterSound() => new SoundVO(Res.SFX_UI_CHAPTER_NEXT).Play();

    protected override void OnStart()
    {
        foreach (var button in new[] { nameBtn, flagRedBtn, flagBlueBtn, progressBtn })
            button.OnClickWithSound(() =>
                Notify(ApplicationFacade.MAP_UI_SHOW_CHAPTER_PANEL, mChapterID));
    }

    IEnumerator Finish()
    {
        yield return Wait.Seconds(SecondsBeforeExit);
        flagAnim.Play(Exit);
        new SoundVO(Res.SFX_UI_CHAPTER_FRESH).Play();
        yield return Wait.Seconds(flagAnim.LengthOf(Exit));
        Notify(ApplicationFacade.MAP_UI_SHOW_CHAPTER_REWARD);
        SetFinishState();
    }

    IEnumerator Unlock()
    {
        yield return Wait.Seconds(GrowSeconds);
        swordObj.Active = uiParticle.Active = true;
        flagAnim.Enabled = true;
        flagAnim.Play(Entry);
        yield return Wait.Seconds(flagAnim.LengthOf(Entry));
        SetCurrentState();
    }

    void SetFlag(bool won, float scale)
    {
        // This also ends the particles that Unlock turned on, once its clip is over.
        uiParticle.Active = false;
        (blueFlagTrans.Active, redFlagTrans.Active) = (won, !won);
        flagContainerTrans.Transform.LocalScale = new(scale);
    }

    void ShowMarks(bool show) => swordObj.Active = progressObj.Active = show;
}
