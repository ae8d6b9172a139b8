/*
 * Shows the milestone popup and the effect for a buff just gained. Two tweens of equal length fade
 * and lift the effect, and the second hides it at the end. Both belong to addEffectObj, by which
 * HideAddEffect stops them.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The milestones of the road.</summary>
public sealed class MasterChallengeUI : UIPopup
{
    const float RiseSeconds = 1.5f, RiseHeight = 400;

    public Button btnClose;
    public Text currentTxt, buffAddTxt;
    public LoopList loopList;
    public Image buffAddImg;

    /// <summary>How much stronger everybody has just become. It rises and fades.</summary>
    public SceneObject addEffectObj;

    public void HideAddEffect()
    {
        Tweens.Kill(addEffectObj);
        addEffectObj.Active = false;
    }

    /// <summary>
    /// Needs the id of a buff; for other items PercentOf gives null and only "+" would show.
    /// </summary>
    public void ShowAddEffect(int itemId)
    {
        // Otherwise an earlier rise would keep moving this one and hide it too soon.
        HideAddEffect();
        buffAddTxt.Value = "+" + MilestoneReward.PercentOf(itemId);
        ViewHelper.SetItemIcon(buffAddImg, itemId);
        addEffectObj.Active = true;
        var group = addEffectObj.GetOrAddComponent<CanvasGroup>();
        Tweens.Run(RiseSeconds, share => group.Alpha = 1 - share, owner: addEffectObj);
        Tweens.Run(RiseSeconds, share => addEffectObj.Rect.AnchoredPosition = new Vector2(0, RiseHeight * share),
            Ease.OutCirc, owner: addEffectObj).Completed = HideAddEffect;
    }
}
