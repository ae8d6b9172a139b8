using Logic;

namespace OrvServer;

partial class Player
{
    /// <summary>The notices that the client knows of.</summary>
    public List<long> News { get; set; } = [];
}

/// <summary>The news: what the calendar has just brought or is about to end.</summary>
class AnnouncementHandlers : Handlers
{
    // The client asks at every login, and would also show them to somebody who has no button for them yet.
    const string Function = "announcement";

    [Handles("logic-get_announcement")]
    S2C_Announcement List(Player player, C2S_Announcement request) =>
        new() { Annoncements = { NewsFor(player).Select(notice => notice.WriteAt(Now, request.Language)) } };

    // This runs at the beginning of each day, too, and no notice begins or ends at another time.
    public override void Settle(Player player)
    {
        var news = NewsFor(player).Select(notice => notice.IdAt(Now)).ToList();
        if (news.SequenceEqual(player.News)) return;
        player.News = news;
        Push("logic-new_announcement", new S2C_NewAnnouncement());
    }

    IEnumerable<Notice> NewsFor(Player player) => player.HasOpened(Function)
        ? Game.News.Where(notice => notice.HoldsAt(Now) && player.HasOpened(notice.Function)) : [];
}
