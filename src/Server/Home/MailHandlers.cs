using Logic;

namespace OrvServer;

/// <summary>The player's mailbox.</summary>
class MailHandlers : Handlers
{
    const int DeleteExpired = 1;

    [Handles("logic-get_mails")]
    S2C_GetMails List(Player player, C2S_GetMails request) => new() { Mails = { player.Mails } };

    // What is asked for twice, or has gone in the meantime, is passed over.
    [Handles("logic-receive_mail")]
    S2C_ReceiveMail Receive(Player player, C2S_ReceiveMail request)
    {
        var reply = new S2C_ReceiveMail();
        var gifts = new List<(int, long)>();
        foreach (var mail in player.Mails.Where(mail => request.MailID.Contains(mail.Id)).ToList())
        {
            if (mail.IsExpired(Now))
            {
                player.Mails.Remove(mail);
                reply.ExpireMailID.Add(mail.Id);
                continue;
            }
            if (!mail.IsReceived) gifts.AddRange(mail.Items.AsAmounts());
            mail.MarkReceived();
            reply.MailID.Add(mail.Id);
        }
        reply.Items.Add(player.Bag.Add(gifts, Now));
        return reply;
    }

    [Handles("logic-delete_mail")]
    S2C_DeleteMail Delete(Player player, C2S_DeleteMail request)
    {
        var gone = player.Mails.FindAll(mail => request.MailID.Contains(mail.Id)
            && (request.Type == DeleteExpired ? mail.IsExpired(Now) : mail.IsReceived));
        player.Mails.RemoveAll(gone.Contains);
        return new S2C_DeleteMail { MailID = { gone.Select(mail => mail.Id) } };
    }

    // The login brings the bag, but no mails: a client that only lost its connection hears of them right after it.
    public override void Settle(Player player)
    {
        if (player.ItemsOfOldMails.Count > 0) PushItems(player.ItemsOfOldMails);
        player.ItemsOfOldMails.Clear();
        if (Game.IsLoggingIn || player.NewMails.Count == 0) return;
        Push("logic-notice_mail", new S2C_NoticeMail { MailIDS = { player.NewMails } });
        player.NewMails.Clear();
    }
}
