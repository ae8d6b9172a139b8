using System.Globalization;
using Com;
using Logic;

namespace OrvServer;

// What a march pass changes in the other features.
partial class Player
{
    const int CoinFactor = (int)PrivilegeCategory.Level_Coin_Add, Buff = (int)PrivilegeCategory.Level_Buff,
        DoubledFights = (int)PrivilegeCategory.Level_Coin_Add_Limit_Times,
        LongerIdle = (int)PrivilegeCategory.Add_Idle_Chest_Time,
        FreeMarches = (int)PrivilegeCategory.Add_Free_Fast_Idle_Reward;

    // The privileges of march passes: when each ends, and what the client was last told.
    public Dictionary<int, long> PrivilegeEnds { get; set; } = [];
    public List<Privilege> PrivilegesTold { get; set; } = [];
    public int DoubledFightsLeft { get; set; }

    // Time that is left of another pass is kept.
    public void AddPass(int pass, long now, TimeSpan time)
    {
        foreach (var privilege in TableManager.GetVipByID(pass)?.VipParam ?? [])
        {
            var start = Math.Max(now, PrivilegeEnds.GetValueOrDefault(privilege));
            PrivilegeEnds[privilege] = start + (long)time.TotalMilliseconds;
        }
        DoubledFightsLeft += PrivilegeValue(DoubledFights, now);
    }

    public int LongestIdle(long now) => TableManager.GetConfig().IdleChestTimer + PrivilegeValue(LongerIdle, now);

    // What came in while a pass made the war chest larger stays when the pass ends.
    public long IdleSeconds(long now)
    {
        var usual = TableManager.GetConfig().IdleChestTimer;
        var untilPassEnds = (PrivilegeEnds.GetValueOrDefault(LongerIdle) - IdleSince) / GameDay.Second;
        var longest = Math.Clamp(untilPassEnds, usual, LongestIdle(IdleSince + usual * GameDay.Second));
        return Math.Clamp((now - IdleSince) / GameDay.Second, 0, longest);
    }

    public int PassBuff(long now) =>
        PrivilegeEnds.GetValueOrDefault(Buff) <= now ? 0 : Privileges.BuffAt(CurrentLevel) ?? 0;

    public bool UseFreeMarch(long now)
    {
        if (FreeMarchesLeft(now) <= 0) return false;
        Today.FreeMarches++;
        return true;
    }

    // What the coins of this fight are multiplied by. One that pays only so much in a day uses nothing up.
    public int UseCoinFactor(long now, bool isRationed)
    {
        if (DoubledFightsLeft <= 0 || PrivilegeValue(CoinFactor, now) is not (> 1 and var factor)) return 1;
        if (!isRationed) DoubledFightsLeft--;
        return factor;
    }

    public List<Privilege> PrivilegesAt(long now) => PrivilegeEnds.Where(privilege => privilege.Value > now)
        .Select(privilege => new Privilege
        {
            Id = privilege.Key, EndTime = privilege.Value,
            Para = privilege.Key switch
            {
                FreeMarches => new Param { I = FreeMarchesLeft(now) },
                DoubledFights => new Param { I = DoubledFightsLeft },
                _ => null,
            },
        }).ToList();

    int FreeMarchesLeft(long now) => PrivilegeValue(FreeMarches, now) - Today.FreeMarches;

    int PrivilegeValue(int privilege, long now) => PrivilegeEnds.GetValueOrDefault(privilege) <= now ? 0
        : int.Parse(TableManager.GetVipParamByID(privilege)!.Value, CultureInfo.InvariantCulture);
}

partial class Today
{
    public int FreeMarches { get; set; }
}
