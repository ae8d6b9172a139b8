/*
 * Shows the laps beyond the list as one row, with the number of claims left on each track.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The last row, which stands for all laps beyond the listed ones.</summary>
public sealed class EndRewardListItem : PassRewardRow
{
    public SceneObject unlockEffect;

    static int FirstLap => DiceBoardRules.ListedLaps + 1;

    public void SetState(int preShownRoundId, Claim callBack)
    {
        // Never below FirstLap, so the row stays closed until that lap is run; later it names the
        // newest lap.
        Show(Math.Max(FirstLap, Board.CircleCount), isPurchase => Board.GetOverlayCanClaimCount(FirstLap, isPurchase),
            showsCounts: true, callBack);
        ShowUnlocked(preShownRoundId >= FirstLap);
    }

    public override void ShowItemUnlockEnd(bool isShowLine) => ShowUnlocked(true);

    void ShowUnlocked(bool unlocked) => (lockMaskObj.Active, unlockEffect.Active) = (!unlocked, unlocked);
}
