/*
 * Draws one level of the road as passed, current or still ahead, with its rewards and its stretch
 * of the bar. SetState sets every part anew from the level's table row and the player's progress,
 * so a row can be given another level at any time. Claiming is left to the callback passed in with
 * that state.
 */
using System.Numerics;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>A level on the Road of Renown: its stretch of the road, and what it gives.</summary>
public sealed class LevelRewardListItem : Component
{
    const float PassedScale = .9f;

    public RewardRow rewards;
    public Button claimBtn;
    public Image powerIconImg;
    public RectTransform lvSliderRectTrans, lvSlider, currentExpRectTrans;
    public SceneObject lockLvObj, unlockLvObj, unlockMask, currentObj, claimedObj, powerContant, powerEffectObj, expObj;
    public Text lockLvText, unlockLvText, powerNameTxt, powerValueTxt, expTxt, currentExpTxt;

    /// <summary>
    /// Replaced by each SetState; the button is wired once and reads this and Level at the moment
    /// of the click.
    /// </summary>
    Action<int>? mClaimClickHandler;

    public int Level { get; private set; }

    static PlayerLevelDataManager Levels => PlayerLevelDataManager.Instance;

    public void SetState(Tab_PlayerLevel data, int currentLevelID, Action<int> callBack)
    {
        (Level, mClaimClickHandler) = (data.LevelId, callBack);
        var (isReached, isCurrent) = (Level <= currentLevelID, Level == currentLevelID);
        var isClaimed = Levels.HasClaimedLevel(Level);
        SetRewards(data, isClaimed);
        claimedObj.Active = isClaimed;
        // Three conditions must hold together, so a reached level without a reward shows no
        // button.
        claimBtn.Object.Active = isReached && !isClaimed && PlayerLevelDataManager.HasReward(Level);

        unlockLvObj.Active = isReached;
        unlockLvObj.Transform.LocalScale = new Vector3(isCurrent ? 1 : PassedScale);
        lockLvObj.Active = unlockMask.Active = expObj.Active = !isReached;
        lockLvText.Value = unlockLvText.Value = Level.ToString();
        expTxt.Value = StringUtils.ToShort(PlayerExperience.NeededFor(Level));

        currentObj.Active = currentExpRectTrans.Object.Active = isCurrent;
        currentExpTxt.Value = StringUtils.ToShort(PlayerLevelDataManager.GetCurrentExp());
        // The current level fills by its share: 30 of 120 experience gives .25. Passed levels are
        // full and later ones empty. The lower bound of 1 keeps a needed amount of 0 from dividing
        // by zero.
        FillRoad(isCurrent ? (float)Levels.GetPlayerExpExtra() / Math.Max(1, Levels.GetNextLevelExp()) : isReached ? 1 : 0);
    }

    protected override void OnCreated() => claimBtn.OnClickWithSound(() => mClaimClickHandler?.Invoke(Level));

    void SetRewards(Tab_PlayerLevel data, bool hasClaimed)
    {
        rewards.Show(data.Reward, hasClaimed);
        // Hidden first, because the early return below must not leave the attribute of an earlier
        // level on the row.
        powerContant.Active = false;
        if (ItemHelper.ParseItemStrToIntList(data.AttributeReward) is not [[var template, var count], ..]) return;
        var item = TableManager.GetItemByID(template)!;
        powerContant.Active = true;
        powerEffectObj.Active = hasClaimed;
        ViewHelper.ChangeSpriteTexture(powerIconImg, item.Icon);
        powerNameTxt.Value = I18N.T(item.Name);
        // The item's count multiplies the first value of its buff, so 3 items of .02 each show as
        // the percentage of .06.
        powerValueTxt.Value = "+ " + ViewHelper.Percent(count * TableManager.GetAttributeBuffByID(item.MappingId)!.ModifyValue[0]);
    }

    // The stretch fills from its lower end, and the player's marker stands where the filling ends.
    void FillRoad(float share)
    {
        // With a length of 200 and a share of .25 the filling is 50 high and its centre lies at
        // -75, so it reaches from -100 to -50. The marker's Y is -50 too, its upper end.
        var length = lvSliderRectTrans.Height;
        lvSlider.Height = share * length;
        lvSlider.AnchoredPosition = lvSlider.AnchoredPosition with { Y = (share - 1) * length / 2 };
        currentExpRectTrans.AnchoredPosition = currentExpRectTrans.AnchoredPosition with { Y = (share - .5f) * length };
    }
}
