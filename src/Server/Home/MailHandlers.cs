using System.Globalization;
using Logic;

namespace OrvServer;

partial class Player
{
    const int WelcomeMail = 1;

    // Mails without an entry hold what their feature puts in.
    static readonly Dictionary<int, (int Template, long Count)[]> MailGifts = new() { [WelcomeMail] = [(Coins, 500)] };

    public List<Mail> Mails { get; set; } = [];
    public int LastMailId { get; set; }

    // The client has the texts of each kind.
    public Mail AddMail(int kind, long now, IEnumerable<(int Template, long Count)>? gifts = null, long expires = 0)
    {
        gifts ??= MailGifts.GetValueOrDefault(kind, []);
        var mail = new Mail
        {
            Id = (++LastMailId).ToString(CultureInfo.InvariantCulture),
            Title = $"mail_{kind}_title", Content = $"mail_{kind}_body", BeginTime = now, ExpireTime = expires,
            Items = { gifts.Select(gift => new Item { TempID = gift.Template, Count = gift.Count }) },
        };
        Mails.Add(mail);
        return mail;
    }
}

/// <summary>The player's mailbox.</summary>
class MailHandlers : Handlers
{
    const int Received = 2, DeleteExpired = 1;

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
            if (IsExpired(mail))
            {
                player.Mails.Remove(mail);
                reply.ExpireMailID.Add(mail.Id);
                continue;
            }
            if (mail.State != Received) gifts.AddRange(mail.Items.Select(item => (item.TempID, item.Count)));
            mail.State = Received;
            reply.MailID.Add(mail.Id);
        }
        reply.Items.Add(player.Bag.Add(gifts, Now));
        return reply;
    }

    [Handles("logic-delete_mail")]
    S2C_DeleteMail Delete(Player player, C2S_DeleteMail request)
    {
        var gone = player.Mails.FindAll(mail => request.MailID.Contains(mail.Id)
            && (request.Type == DeleteExpired ? IsExpired(mail) : mail.State == Received));
        player.Mails.RemoveAll(gone.Contains);
        return new S2C_DeleteMail { MailID = { gone.Select(mail => mail.Id) } };
    }

    bool IsExpired(Mail mail) => mail.ExpireTime > 0 && mail.ExpireTime <= Now;
}
