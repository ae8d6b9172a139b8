/*
 * Turns a bought march pass into privileges and keeps the client's list of them current. Granted
 * extends the privileges, and Settle pushes the whole list when it differs from PrivilegesTold.
 * Ends plans a Settle for each end time in that list, so the list must stay what the client last
 * heard.
 */
using Logic;
using OrvTable;

namespace OrvServer;

/// <summary>Tells the client whenever the player's privileges change.</summary>
class PrivilegeHandlers : Handlers
{
    public override void Describe(Player player, UserData data) =>
        data.Privileges.Add(player.PrivilegesTold = player.PrivilegesAt(Now));

    public override double PowerBonus(Player player) => Power.ShareOfBuff(player.PassBuff(Now));

    public override bool Withholds(Player player, Good good) => PassOf(good) != null && !player.HasOpened("vip_charge");

    public override void Granted(Player player, Good good, long paidAt)
    {
        // Counts from now, not from paidAt, so a late delivery costs the player no time.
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
