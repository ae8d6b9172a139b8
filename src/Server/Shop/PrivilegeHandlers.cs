using System.Globalization;
using Com;
using Logic;
using OrvGame;
using OrvTable;

namespace OrvServer;

partial class Player
{
    const int CoinFactor = 1, LongerIdle = 4, FreeMarches = 5, Buff = 6, DoubledFights = 7;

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

    // The buff grows with the stages: [[first stage, buff],…].
    public int PassBuff(long now) => PrivilegeEnds.GetValueOrDefault(Buff) <= now ? 0
        : ItemHelper.ParseItemStrToIntList(TableManager.GetVipParamByID(Buff)?.Value)
            .LastOrDefault(step => step[0] <= CurrentLevel)?[1] ?? 0;

    public bool UseFreeMarch(long now)
    {
        if (FreeMarchesLeft(now) <= 0) return false;
        Today.FreeMarches++;
        return true;
    }

    // What the coins of this fight are multiplied by.
    public int UseCoinFactor(long now)
    {
        if (DoubledFightsLeft <= 0 || PrivilegeValue(CoinFactor, now) is not (> 1 and var factor)) return 1;
        DoubledFightsLeft--;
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

/// <summary>Tells the client whenever the player's privileges change.</summary>
class PrivilegeHandlers : Handlers
{
    public override void Describe(Player player, UserData data) =>
        data.Privileges.Add(player.PrivilegesTold = player.PrivilegesAt(Now));

    public override double PowerBonus(Player player) => Power.ShareOfBuff(player.PassBuff(Now));

    public override bool Withholds(Player player, Good good) => PassOf(good) != null && !player.HasOpened("vip_charge");

    public override void Granted(Player player, Good good)
    {
        if (PassOf(good) is { } pass) player.AddPass(pass.Id, Now, TimeSpan.FromDays(pass.Duration));
    }

    // The client never ends a privilege by itself.
    [Timed]
    IEnumerable<TimedEvent> Ends(Player player) =>
        player.PrivilegesTold.Select(privilege => new TimedEvent(privilege.EndTime, () => Settle(player)));

    public override void Settle(Player player)
    {
        var privileges = player.PrivilegesAt(Now);
        if (privileges.SequenceEqual(player.PrivilegesTold)) return;
        player.PrivilegesTold = privileges;
        Push("logic-notice_privilege_change", new S2C_NoticePrivilegeChange { Privileges = { privileges } });
    }

    static Tab_Vip? PassOf(Good good) => TableManager.GetVipByID(TableManager.GetChargeByID(good.Id)?.Vip ?? 0);
}
