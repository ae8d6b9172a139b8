using System.Net.Mail;
using Account;
using Logic;
using OrvGame;

namespace OrvServer;

partial class Player
{
    public string ArgosId { get; set; } = "";
    public long IdentityCheckEnd { get; set; }

    public bool MayExchange() => TableManager.GetConfig().ArgosIdUse != 1 || ArgosId != "";
}

/// <summary>Stands in for the identity check: whoever gives a well-formed address passes. The address is not kept.</summary>
class IdentityCheckHandlers : Handlers
{
    const long CheckTakes = 5 * GameDay.Second;

    public override void Describe(Player player, UserData data) => data.ArgosId = player.ArgosId;

    [Handles("account-argos_email_submit")]
    S2C_ArgosEmailSubmit Submit(Player player, C2S_ArgosEmailSubmit request)
    {
        if (!MailAddress.TryCreate(request.Email, out var address) || !address.Host.Contains('.')) return new();
        if (player.ArgosId == "" && player.IdentityCheckEnd == 0) player.IdentityCheckEnd = Now + CheckTakes;
        return new() { IsSuccess = true };
    }

    [Timed]
    IEnumerable<TimedEvent> Checks(Player player) =>
        player.IdentityCheckEnd == 0 ? [] : [new(player.IdentityCheckEnd, () => Pass(player))];

    void Pass(Player player)
    {
        (player.ArgosId, player.IdentityCheckEnd) = ($"{player.Lot.For("identity", player.UserId).Hash:x16}", 0);
        Push("account-argos_verify_success", new S2C_ArgosVerigySuccess { ArgosId = player.ArgosId });
    }
}
