using OrvEngine;

namespace OrvGame;

/// <summary>The page of the Toll Road.</summary>
public sealed class DailyMoneyMainUI : DungeonPage;

/// <summary>A gate of the Toll Road, with what all its waves pay together.</summary>
public sealed class DailyMoneyListItem : DailyListItem
{
    public Button rewardTipsBtn;

    protected override string LockedKey => "ui_daily_gold_level_unlocklevel";

    protected override void ShowDifficulty()
    {
        levelText.Value = $"{mLevelDiffId}";
        var tolls = TableManager.GetDailyGoldDiffByID(mLevelDiffId)!.Waves
            .SelectMany(wave => ItemHelper.ParseItemStrToListItem(wave.Reward));
        rewards.Show(ItemHelper.MergeItems(tolls, mergeIncludeBaseItems: true, sort: false));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        rewardTipsBtn.OnClickWithSound(() => UIManager.Instance.ShowUI<DailyMoneyRewardUI>(mLevelDiffId));
    }
}
