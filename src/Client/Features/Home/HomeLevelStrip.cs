using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>The ten levels around the player's own. A won one changes it before the player's eyes.</summary>
public sealed class HomeLevelStrip : Component
{
    const int LevelsInBlock = 10;
    const float LevelsApart = 124;

    // A moment of rest, the old level loses its gold, and halfway through the next one takes it.
    const float SecondsBeforeChange = .6f, SecondsToLose = .3f, SecondsToTake = .35f;

    public List<HomeLevelItem> levelList;

    /// <summary>Joins the levels that are won.</summary>
    public Image wayWalked;

    // The level that shows; it follows the player's own.
    int mPreLevel;
    IDisposable? mChange;

    /// <summary>Where the player stands.</summary>
    public HomeLevelItem CurrentItem => levelList[(mPreLevel - 1) % LevelsInBlock];

    /// <summary>First shows what was.</summary>
    public void ShowLevel(int level)
    {
        if (mPreLevel == 0) mPreLevel = level;
        mChange?.Dispose();
        UpdateLevelList(changes: level != mPreLevel);
        if (level == mPreLevel) return;
        mChange = Observable.Timer(TimeSpan.FromSeconds(SecondsBeforeChange + SecondsToLose / 2 + SecondsToTake)).Subscribe(_ =>
        {
            mPreLevel = level;
            UpdateLevelList(changes: false);
        }).AddTo(this);
    }

    void UpdateLevelList(bool changes)
    {
        var first = (mPreLevel - 1) / LevelsInBlock * LevelsInBlock + 1;
        wayWalked.Rect.Width = (mPreLevel - first) * LevelsApart;
        for (var i = 0; i < levelList.Count; i++)
        {
            var (item, level) = (levelList[i], first + i);
            var (reward, count) = GetBonus(level);
            item.UpdateItem((UILevelItemType)(Math.Sign(level - mPreLevel) + 1), level, reward, count);
            if (!changes) continue;
            if (level == mPreLevel)
            {
                item.UpdateBubble();
                item.ShowBlue(SecondsToLose, SecondsBeforeChange);
            }
            else if (level == mPreLevel + 1) item.ShowYellow(SecondsToTake, SecondsBeforeChange + SecondsToLose / 2);
        }
    }

    // The table names one item of all that a level pays. The last level can be fought again, but pays only once.
    static (int Item, int Count) GetBonus(int level)
    {
        if (PlayerProxy.Instance.IsLevelCompleted) return default;
        var row = TableManager.GetStageLevelByID(GameConstant.LEVEL_MAIN_ID_START + level);
        if (!int.TryParse(row?.ShowType, out var item)) return default;
        return (item, ItemHelper.ParseItemStrToDict(row.BonusReward).GetValueOrDefault(item));
    }
}
