namespace OrvTour;

sealed class NewsTour : Tour
{
    public void Read()
    {
        AtHome(clearedLevels: 20);
        Announce("The lake is rising", "Scouts saw lights on the black water.");
        Announce("Market day", "The traders are back in town.");
        StartAgain();
        See<AnnouncementUIPanel>();
    }

    void Announce(string title, string content) =>
        Server.Announce(new() { Title = title, Content = content, StartAt = Clock.Now.AddHours(-3).ToUnixTimeMilliseconds() });
}
