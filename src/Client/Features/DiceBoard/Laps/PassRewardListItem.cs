using OrvEngine;

namespace OrvGame;

/// <summary>A lap that has a row of its own, joined to its neighbours by a line.</summary>
public sealed class PassRewardListItem : PassRewardRow
{
    const float ExitSeconds = .25f, EntrySeconds = .5f;

    public SceneObject sliderUpObj, upFillObj, sliderDownObj, downFillObj;

    CanvasGroup Cover => lockMaskObj.GetOrAddComponent<CanvasGroup>();

    public void SetState(int lap, int preShownRoundId, Claim callBack)
    {
        // What still moves belongs to the lap that the row showed before.
        Tweens.Kill(this);
        Show(lap, isPurchase => Board.CheckRoundRewardIsClaimed(lap, isPurchase) ? 0 : 1, showsCounts: false, callBack);
        (lockMaskObj.Active, Cover.Alpha) = (preShownRoundId < lap, 1);
        (currentLineObj.Active, currentLineObj.Transform.LocalScale) = (preShownRoundId == lap, new(1));
        (sliderUpObj.Active, upFillObj.Active) = (lap > 1, Board.CircleCount >= lap);
        (sliderDownObj.Active, downFillObj.Active) = (lap < DiceBoardRules.ListedLaps, Board.CircleCount > lap);
    }

    // The call back must come even if the row is filled anew meanwhile, so it has another owner.
    public override void ShowItemUnlockStart(Action callBack)
    {
        currentLineObj.Transform.TweenScale(0, ExitSeconds, owner: this).Completed = () => currentLineObj.Active = false;
        Tweens.Sequence(Object).Pause(ExitSeconds).Then(callBack);
    }

    public override void ShowItemUnlockEnd(bool isShowLine)
    {
        (currentLineObj.Active, currentLineObj.Transform.LocalScale) = (isShowLine, new(0));
        currentLineObj.Transform.TweenScale(1, EntrySeconds, Ease.OutBack, this);
        Cover.TweenFade(0, EntrySeconds, owner: this).Completed = () => lockMaskObj.Active = false;
    }
}
