namespace OrvGame;

/// <summary>The buildings of the quarters, named like their rows of the table "unlock".</summary>
public enum VenturesBuilding { altar, lottery, guild, exchange_shop, battle_hall }

/// <summary>Which buildings are open, and which of them the tutorial has still to show.</summary>
public static class Ventures
{
    public static bool HasLotteryStep => IsOpen(VenturesBuilding.lottery) && !Guide.IsCompleted(GuideStep.LotteryByDiamond)
        && !Guide.Rests(GuideStep.Lottery, GuideStep.LotteryByGold, GuideStep.LotteryByDiamond);

    public static bool HasAltarStep =>
        IsOpen(VenturesBuilding.altar) && !Guide.IsCompleted(GuideStep.Smelt) && !Guide.Rests(GuideStep.Smelt);

    public static bool HasHallStep => IsOpen(VenturesBuilding.battle_hall)
        && !Guide.Rests(GuideStep.BattleHall, GuideStep.HallInspire, GuideStep.HallSetFlag)
        && (!Guide.IsCompleted(GuideStep.HallInspire) || !Guide.IsCompleted(GuideStep.HallFlagChooseDes) && HasFlag);

    static bool HasFlag => PlayerProxy.Instance.GetItemCountByItemType(ItemHelper.ITEM_TYPE_BATTLE_HALL_FLAG) > 0;

    /// <summary>The step that asks to enter a building.</summary>
    public static int[] StepsOf(VenturesBuilding building) => building switch
    {
        VenturesBuilding.lottery => [GuideStep.Lottery],
        VenturesBuilding.altar => [GuideStep.Smelt],
        VenturesBuilding.battle_hall => [GuideStep.BattleHall],
        _ => [],
    };

    /// <summary>Unlike other features, a building without a row stays closed.</summary>
    public static bool IsOpen(VenturesBuilding building) =>
        UnlockSystemHelper.FindOpeningStage(building.ToString()) < PlayerProxy.Instance.CurrentLevel.Value;
}
