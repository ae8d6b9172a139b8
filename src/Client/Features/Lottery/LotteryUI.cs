using System.Collections;
using OrvEngine;
using OrvSDK;
using OrvTable;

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

    // Only a tutorial step that really runs keeps the player here.
    protected override void OnUpdate() => btnClose.Object.Active = !mHoldsInput && Guide.Running == null;

    protected override void OnDisabled() => ReleaseInput();

    void ReleaseInput()
    {
        if (mHoldsInput && !UIManager.IsNull()) UIManager.Instance.OpenUIInput(this);
        mHoldsInput = false;
    }
}

/// <summary>A pool in the strip.</summary>
public sealed class LotteryTabMenu : Component
{
    const int StandardType = 1;
    const float UnselectedScale = 0.86f;

    public Button imageTabMenu;
    public Image tabIcon;
    public SceneObject imageSelected;
    public Transform plate;
    public Text tabName;

    int mType, mIndex;

    public void SetData(Tab_Lottery offer, int index)
    {
        (mType, mIndex) = (offer.LotteryType, index);
        ViewHelper.ChangeSpriteTexture(tabIcon, $"lottery_tab_{mType}");
        tabName.Value = I18N.T(offer.PoolName);
        Select(false);
    }

    public void Select(bool selected)
    {
        imageSelected.Active = selected;
        plate.LocalScale = new(selected ? 1 : UnselectedScale);
    }

    public void ReportClick() => TrackingManager.Instance.TrackingClick(
        mType == StandardType ? "recurtment_standard_recurits" : "recurtment_elite_recurits");

    protected override void OnCreated() => imageTabMenu.OnClickWithSound(() =>
    {
        ReportClick();
        Notify(ApplicationFacade.LOTTERY_TAB_CHANGE, mIndex);
    });
}
