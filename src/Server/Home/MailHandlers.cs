using System.Globalization;
using System.Text.Json.Serialization;
using Logic;

namespace OrvServer;

partial class Player
{
    public const int MostMails = 100;

    const int WelcomeMail = 1;

    // Mails without an entry hold what their feature puts in.
    static readonly Dictionary<int, (int Template, long Count)[]> MailGifts = new() { [WelcomeMail] = [(Coins, 500)] };

    public List<Mail> Mails { get; set; } = [];
    public int LastMailId { get; set; }

    // What the client has not been told of yet: new mails by their ids, and the items of those that made room for them.
    [JsonIgnore] public List<string> NewMails { get; } = [];
    [JsonIgnore] public List<Item> ItemsOfOldMails { get; } = [];

    /// <summary>A mail that never expires, if there is anything to give. The values are its texts' "num1", "num2" …</summary>
    public void AddReward(int kind, long now, IEnumerable<(int Template, long Count)> gifts, params IEnumerable<long> values)
    {
        var merged = gifts.GroupBy(gift => gift.Template, (template, same) => (template, same.Sum(gift => gift.Count))).ToList();
        if (merged.Count == 0) return;
        AddMail(kind, now, merged).Params.Add(values.Select(value => value.ToString(CultureInfo.InvariantCulture)));
    }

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
        while (Mails.Count >= MostMails) MakeRoom(now);
        Mails.Add(mail);
        NewMails.Add(mail.Id);
        return mail;
    }

    // The oldest that has nothing more to give goes; failing that the oldest of all, whose items go into the bag.
    void MakeRoom(long now)
    {
        var spent = Mails.Find(mail => mail.State == MailHandlers.Received || MailHandlers.IsExpired(mail, now));
        if (spent == null) ItemsOfOldMails.AddRange(Bag.Add(Mails[0].Items.Select(item => (item.TempID, item.Count)), now));
        Mails.Remove(spent ?? Mails[0]);
    }
}

/// <summary>The player's mailbox.</summary>
class MailHandlers : Handlers
{
    public const int Received = 2;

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
            if (IsExpired(mail, Now))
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
            && (request.Type == DeleteExpired ? IsExpired(mail, Now) : mail.State == Received));
        player.Mails.RemoveAll(gone.Contains);
        return new S2C_DeleteMail { MailID = { gone.Select(mail => mail.Id) } };
    }

    // The login brings the bag, but no mails: a client that only lost its connection hears of them right after it.
    public override void Settle(Player player)
    {
        if (player.ItemsOfOldMails.Count > 0) Push("logic-add_items", new S2C_AddItems { Items = { player.ItemsOfOldMails } });
        player.ItemsOfOldMails.Clear();
        if (Game.IsLoggingIn || player.NewMails.Count == 0) return;
        Push("logic-notice_mail", new S2C_NoticeMail { MailIDS = { player.NewMails } });
        player.NewMails.Clear();
    }

    public static bool IsExpired(Mail mail, long now) => mail.ExpireTime > 0 && mail.ExpireTime <= now;
}
