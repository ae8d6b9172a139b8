/*
 * Reads the announcements, first as they open by themselves and then from the side button, and
 * again after a restart 21 days later.
 */
namespace OrvTour;

sealed class NewsTour : Tour
{
    public void Read()
    {
        Begin(clearedLevels: 60);
        See<AnnouncementUIPanel>("by itself");
        Press("okBtn");
        this.PressSideButton("announcement");
        for (var unread = 1; unread <= 2; unread++)
        {
            // Reading a tab clears its red mark, so the second pass finds the other unread one.
            Press<AnnouncementTapItem>(tab => tab.redTipsObj.Active);
            See<AnnouncementUIPanel>($"unread {unread}");
        }
    }

    public void LastWeekOfSeason()
    {
        AtHome(clearedLevels: 60);
        StartAgain(later: TimeSpan.FromDays(21));
        See<AnnouncementUIPanel>();
        Press<AnnouncementTapItem>(tab => tab.redTipsObj.Active);
        See<AnnouncementUIPanel>("the board");
    }
}
