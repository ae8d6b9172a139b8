/*
 * Shows one pool's icon and name and announces its index when tapped. The tap does not mark the
 * tab itself: it sends LOTTERY_TAB_CHANGE, and Select has to be called from outside to change the
 * look.
 */
using OrvEngine;
using OrvTable;

namespace OrvGame;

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

    /// <summary>
    /// The index is what LOTTERY_TAB_CHANGE will carry, so it must match the receiver's order of
    /// pools. The tab starts unselected.
    /// </summary>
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

    /// <summary>
    /// Any type other than 1 is reported as elite.
    /// </summary>
    public void ReportClick() => TrackingManager.Instance.TrackingClick(
        mType == StandardType ? "recurtment_standard_recurits" : "recurtment_elite_recurits");

    protected override void OnCreated() => imageTabMenu.OnClickWithSound(() =>
    {
        ReportClick();
        Notify(ApplicationFacade.LOTTERY_TAB_CHANGE, mIndex);
    });
}
