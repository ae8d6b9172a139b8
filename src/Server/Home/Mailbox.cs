using System.Globalization;
using System.Text.Json.Serialization;
using Logic;

namespace OrvServer;

// How features send mail to the player.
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
        var merged = gifts.Summed().ToList();
        if (merged.Count == 0) return;
        AddMail(kind, now, merged).Params.Add(values.Select(value => value.ToString(CultureInfo.InvariantCulture)));
    }

    // The client has the texts of each kind.
    public Mail AddMail(int kind, long now, IEnumerable<(int Template, long Count)>? gifts = null, long expires = 0)
    {
        gifts ??= MailGifts.GetValueOrDefault(kind, []);
        var mail = new Mail
        {
            Id = $"{++LastMailId}",
            Title = $"mail_{kind}_title", Content = $"mail_{kind}_body", BeginTime = now, ExpireTime = expires,
            Items = { gifts.AsItems() },
        };
        while (Mails.Count >= MostMails) MakeRoom(now);
        Mails.Add(mail);
        NewMails.Add(mail.Id);
        return mail;
    }

    // The oldest that has nothing more to give goes; failing that the oldest of all, whose items go into the bag.
    void MakeRoom(long now)
    {
        var spent = Mails.Find(mail => mail.IsReceived || mail.IsExpired(now));
        if (spent == null) ItemsOfOldMails.AddRange(Bag.Add(Mails[0].Items.AsAmounts(), now));
        Mails.Remove(spent ?? Mails[0]);
    }
}
