using Logic;

namespace OrvServer;

/// <summary>The announcements that hold now.</summary>
class AnnouncementHandlers : Handlers
{
    [Handles("logic-get_announcement")]
    S2C_Announcement List(Player player, C2S_Announcement request)
    {
        var reply = new S2C_Announcement();
        Game.WithAccounts(save =>
        {
            foreach (var (id, bytes) in save.Announcements(request.Language))
            {
                var notice = Announcement.Parser.ParseFrom(bytes);
                notice.Id = id;
                if (notice.StartAt <= Now && (notice.EndAt == 0 || Now < notice.EndAt)) reply.Annoncements.Add(notice);
            }
        });
        return reply;
    }
}
