/*
 * Draws one species tab and handles its clicks. SetState binds the tab to a species and must run
 * before Show, which looks up that species' unlock state. Show stores the lock in mIsLock, and the
 * click handler reads it later, so a click answers by the last Show.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The tab of one species.</summary>
public sealed class DungeonSpeciesItem : Component
{
    const float ChosenScale = 1.1f, SecondsToGrow = .15f;

    public Image thisIconImg, thisImg;
    public Button thisBtn;
    public SceneObject lockObj, effectParticle;
    public Text unlockTxt;

    SpeciesType mSpeciesType;
    bool mIsLock;

    public void SetState(SpeciesType species, Action<SpeciesType> onClickChoose)
    {
        mSpeciesType = species;
        ViewHelper.ChangeSpriteTexture(thisImg, $"dungeon_tab{(int)species}_bg");
        ViewHelper.ChangeSpriteTexture(thisIconImg, $"dungeon_tab{(int)species}");
        thisBtn.OnClickWithSound(() =>
        {
            if (mIsLock) UIManager.Instance.EnqueueMsg(unlockTxt.Value);
            else onClickChoose(species);
        });
    }

    /// <summary>Looks chosen, open or locked.</summary>
    public void Show(SpeciesType chosen)
    {
        var (unlockKey, isChosen) = (GroundsRules.FunctionOf((int)mSpeciesType), chosen == mSpeciesType);
        lockObj.Active = mIsLock = !UnlockSystemHelper.IsFunctionUnlock(unlockKey);
        unlockTxt.Value = UnlockSystemHelper.LockedText(unlockKey);
        thisImg.Colour = thisIconImg.Colour = isChosen ? Colour.White
            : mIsLock ? GameConstant.sp_enter_lock_color : GameConstant.sp_enter_unlock_color;
        effectParticle.Active = isChosen;
        // Stops a scaling that still runs, so that it cannot pull the icon to its old size against
        // the new one.
        Tweens.Kill(this);
        thisIconImg.Transform.TweenScale(new Vector3(isChosen ? ChosenScale : 1), SecondsToGrow, owner: this);
    }
}
