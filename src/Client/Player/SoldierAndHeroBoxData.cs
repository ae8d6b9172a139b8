using Logic;

namespace OrvGame;

/// <summary>The two boxes of the home page, as their screens name them.</summary>
public enum UIBoxType { Soilder, Hero }

/// <summary>
/// The box of soldiers and the box of heroes that the player can open: since when each one waits, and how often a video may still
/// shorten that. A box is named by the type of its item.
/// </summary>
public sealed class SoldierAndHeroBoxData
{
    const int StagesToSearch = 50;

    readonly Dictionary<int, Box> mBoxes = new()
    {
        [GameConstant.BOX_TYPE_SOLDIER] = new(), [GameConstant.BOX_TYPE_HERO] = new(),
    };

    (int Soldier, int Hero) mUnlockLevels;

    public Item? CurrentSoldierBox => mBoxes[GameConstant.BOX_TYPE_SOLDIER].Item;

    public Item? CurrentHeroBox => mBoxes[GameConstant.BOX_TYPE_HERO].Item;

    Box this[int boxType] => mBoxes[boxType == GameConstant.BOX_TYPE_SOLDIER ? boxType : GameConstant.BOX_TYPE_HERO];

    public void Read(Chest? chest)
    {
        chest ??= new();
        mBoxes[GameConstant.BOX_TYPE_SOLDIER] =
            new(chest.SoldierChest, chest.SoldierChestActivatedAt, chest.SoldierChestAdRewardCount);
        mBoxes[GameConstant.BOX_TYPE_HERO] = new(chest.HeroChest, chest.HeroChestActivatedAt, chest.HeroChestAdRewardCount);
    }

    public void Activate(int boxType, long time) => this[boxType].ActivatedAt = time;

    public void Replace(int boxType, Item? item) => this[boxType].Item = item;

    public int GetLeftTimes(int boxType) => this[boxType].VideosLeft;

    public void SetLeftTimes(int boxType, int times) => this[boxType].VideosLeft = times;

    /// <summary>How many boxes wait, how long one takes, and what is left of that; below 0 since it can be opened.</summary>
    public (long Count, long CdTime, int RemainingSeconds) GetStatus(int boxType)
    {
        var player = PlayerProxy.Instance;
        if (this[boxType] is not { Item: { } current } box) return default;
        var seconds = TableManager.GetChestByID(TableManager.GetItemByID(current.TempID)?.MappingId ?? 0)?.CdTime ?? 0;
        return (player.GetItemCountByItemType(boxType), seconds,
            seconds - (int)((player.GetTimeStamp() - box.ActivatedAt) / 1000));
    }

    /// <summary>The first stages that pay a box of each type; 0 when none of the early ones does.</summary>
    public (int Soldier, int Hero) GetUnlockLevels()
    {
        for (var stage = 1; stage <= StagesToSearch && mUnlockLevels is (0, _) or (_, 0); stage++)
        {
            var row = TableManager.GetStageLevelByID(GameConstant.LEVEL_MAIN_ID_START + stage);
            // A stage opens one box only: the one that its reward names first.
            foreach (var reward in ItemHelper.ParseItemStrToIntList(row?.BonusReward))
            {
                var type = ItemHelper.GetItemType(reward[0]);
                if (type == GameConstant.BOX_TYPE_SOLDIER && mUnlockLevels.Soldier == 0) mUnlockLevels.Soldier = stage;
                else if (type == GameConstant.BOX_TYPE_HERO && mUnlockLevels.Hero == 0) mUnlockLevels.Hero = stage;
                else continue;
                break;
            }
        }
        return mUnlockLevels;
    }

    sealed class Box(Item? item = null, long activatedAt = 0, int videosLeft = 0)
    {
        public Item? Item = item;
        public long ActivatedAt = activatedAt;
        public int VideosLeft = videosLeft;
    }
}
