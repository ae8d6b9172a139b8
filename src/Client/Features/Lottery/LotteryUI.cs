using System.Collections;
using OrvEngine;

namespace OrvGame;

/// <summary>The Muster Hall: an endless strip of pools, the chosen pool, and the boxes for points.</summary>
public sealed class LotteryUI : UIBase
{
    public Button btnClose, btnLeft, btnRight;
    public LoopList listView;
    public LotteryTabPage tabPage;
    public PointBar boxProgress;

    bool mHoldsInput;

    /// <summary>Takes no touches for a while. They come back even if the screen goes before that.</summary>
    public void HoldInput(float seconds, Action then)
    {
        StopAllRoutines();
        StartRoutine(Hold());

        IEnumerator Hold()
        {
            mHoldsInput = true;
            UIManager.Instance.CloseUIInput(this);
            yield return Wait.RealSeconds(seconds);
            ReleaseInput();
            then();
        }
    }

    // Only the tutorial's last step here keeps the player, and only while it really runs.
    protected override void OnUpdate() =>
        btnClose.Object.Active = !mHoldsInput && Guide.Running != GuideStep.LotteryByDiamond;

    protected override void OnDisabled() => ReleaseInput();

    void ReleaseInput()
    {
        UIManager.ReleaseInput(this);
        mHoldsInput = false;
    }
}
