/*
 * Submit starts a short wait by setting IdentityCheckEnd, Checks lists that moment as a timed
 * event, and Pass then gives the player an IdentityId and tells the client. An end of 0 means that
 * no check is under way.
 */
using System.Net.Mail;
using Account;
using Logic;

namespace OrvServer;

partial class Player
{
    public string IdentityId { get; set; } = "";
    public long IdentityCheckEnd { get; set; }

    /// <summary>
    /// A setting other than 1 lets everybody exchange without an identity.
    /// </summary>
    public bool MayExchange() => TableManager.GetConfig().IdentityIdUse != 1 || IdentityId != "";
}

/// <summary>Stands in for the identity check: whoever gives a well-formed address passes. The address is not kept.</summary>
class IdentityCheckHandlers : Handlers
{
    const long CheckTakes = 5 * GameDay.Second;

    public override void Describe(Player player, UserData data) => data.IdentityId = player.IdentityId;

    [Handles("account-identity_email_submit")]
    S2C_IdentityEmailSubmit Submit(Player player, C2S_IdentityEmailSubmit request)
    {
        if (!MailAddress.TryCreate(request.Email, out var address) || !address.Host.Contains('.')) return new();
        // Submitting again neither restarts a running check nor repeats a passed one, yet still
        // succeeds.
        if (player.IdentityId == "" && player.IdentityCheckEnd == 0) player.IdentityCheckEnd = Now + CheckTakes;
        return new() { IsSuccess = true };
    }

    [Timed]
    IEnumerable<TimedEvent> Checks(Player player) =>
        player.IdentityCheckEnd == 0 ? [] : [new(player.IdentityCheckEnd, () => Pass(player))];

    /// <summary>
    /// Clearing the end takes the event off the list; otherwise it would happen again and again.
    /// </summary>
    void Pass(Player player)
    {
        (player.IdentityId, player.IdentityCheckEnd) = ($"{player.Lot.For("identity", player.UserId).Hash:x16}", 0);
        Push("account-identity_verify_success", new S2C_IdentityVerigySuccess { IdentityId = player.IdentityId });
    }
}
