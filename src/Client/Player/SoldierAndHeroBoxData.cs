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
    const int Soldier = GameConstant.BOX_TYPE_SOLDIER, Hero = GameConstant.BOX_TYPE_HERO, StagesToSearch = 50;

    public Item? CurrentSoldierBox { get; private set; }

    public Item? CurrentHeroBox { get; private set; }

    /// <summary>Since when the box of each type waits, on the server's clock.</summary>
    public Dictionary<int, long> BoxTimeStampLastOpened { get; } = new() { [Soldier] = 0, [Hero] = 0 };

    /// <summary>Videos that may still shorten the wait.</summary>
    public Dictionary<int, int> BoxRvLeftTimes { get; } = new() { [Soldier] = 0, [Hero] = 0 };

    // The first stages that pay a box of each type; 0 until they are found.
    public int SoldierBoxUnlockLevel { get; private set; }
    public int HeroBoxUnlockLevel { get; private set; }

    public static int TypeOf(UIBoxType kind) => kind == UIBoxType.Hero ? Hero : Soldier;

    public void HandleSoldierBoxData(Chest? chest)
    {
        chest ??= new();
        (CurrentSoldierBox, CurrentHeroBox) = (chest.SoldierChest, chest.HeroChest);
        BoxTimeStampLastOpened[Soldier] = chest.SoldierChestActivatedAt;
        BoxTimeStampLastOpened[Hero] = chest.HeroChestActivatedAt;
        BoxRvLeftTimes[Soldier] = chest.SoldierChestAdRewardCount;
        BoxRvLeftTimes[Hero] = chest.HeroChestAdRewardCount;
    }

    public void Replace(int boxType, Item? item)
    {
        if (boxType == Soldier) CurrentSoldierBox = item;
        else CurrentHeroBox = item;
    }

    /// <summary>How many boxes wait, how long one takes, and what is left of that; below 0 since it can be opened.</summary>
    public (long Count, long CdTime, int RemainingSeconds) GetStatus(int boxType)
    {
        var player = PlayerProxy.Instance;
        if ((boxType == Soldier ? CurrentSoldierBox : CurrentHeroBox) is not { } current) return default;
        var seconds = ChestRules.SecondsToOpen(current.TempID);
        return (player.GetItemCountByItemType(boxType), seconds,
            seconds - (int)((player.GetTimeStamp() - BoxTimeStampLastOpened[boxType]) / 1000));
    }

    /// <summary>The first stages that pay a box of each type; 0 when none of the early ones does.</summary>
    public (int Soldier, int Hero) GetUnlockLevels()
    {
        for (var stage = 1; stage <= StagesToSearch && (SoldierBoxUnlockLevel == 0 || HeroBoxUnlockLevel == 0); stage++)
        {
            var row = TableManager.GetStageLevelByID(GameConstant.LEVEL_MAIN_ID_START + stage);
            // A stage opens one box only: the one that its reward names first.
            foreach (var reward in ItemHelper.ParseItemStrToIntList(row?.BonusReward))
            {
                var type = ItemHelper.GetItemType(reward[0]);
                if (type == Soldier && SoldierBoxUnlockLevel == 0) SoldierBoxUnlockLevel = stage;
                else if (type == Hero && HeroBoxUnlockLevel == 0) HeroBoxUnlockLevel = stage;
                else continue;
                break;
            }
        }
        return (SoldierBoxUnlockLevel, HeroBoxUnlockLevel);
    }
}
