namespace OrvGame;

/// <summary>What a march pass gives; the numbers are the rows of "vip_param".</summary>
public enum PrivilegeCategory
{
    Level_Coin_Add = 1,
    Battle_speed_up = 2,
    Level_Keep_On_Battle = 3,
    Add_Idle_Chest_Time = 4,
    Add_Free_Fast_Idle_Reward = 5,
    Level_Buff = 6,
    Level_Coin_Add_Limit_Times = 7,
}

public static class Privileges
{
    /// <summary>The buff of a stage grows with the road: "[[first stage,buff],…]".</summary>
    public static int? BuffAt(int stage) =>
        ItemHelper.ParseItemStrToIntList(ValueOf(PrivilegeCategory.Level_Buff)).LastOrDefault(step => step[0] <= stage)?[1];

    public static string ValueOf(PrivilegeCategory privilege) => TableManager.GetVipParamByID((int)privilege)?.Value ?? "";
}
