/*
 * Checks which announcements a player gets for the stages won and the days passed, and when the
 * client is told that the list has changed. Both tests ask for the list by the same request; the
 * second also looks at what was pushed after each step.
 */
using Logic;
using OrvServer;

namespace OrvTests;

/// <summary>What the news tell, and when. All begin on the third day of a season.</summary>
public class NewsTests
{
    [Theory]
    [InlineData(19, 0, "")]
    [InlineData(20, 0, "2 1")]
    [InlineData(20, 1, "1")]
    [InlineData(45, 0, "2 1")]
    [InlineData(45, 5, "4 1")]
    [InlineData(60, 0, "3 2 1")]
    [InlineData(60, 1, "3 1")]
    [InlineData(60, 5, "4 1")]
    [InlineData(60, 12, "3 1")]
    [InlineData(60, 19, "5 4 1")]
    public void News_go_by_the_calendar_and_by_what_is_open(int wonStages, int daysLater, string numbers)
    {
        using var game = new ServerGame(player => player.ClearedLevel = wonStages);
        game.Clock.Now += TimeSpan.FromDays(daysLater);
        // An Id is the start time plus the number of the news, so the subtraction gives back the
        // number the rows name. The order counts too, since the numbers are joined as they come.
        Assert.Equal(numbers, string.Join(' ', AnnouncementProxy.MostImportant(List(game)).Select(news => news.Id - news.StartAt)));
    }

    [Fact]
    public void Whoever_plays_hears_when_news_begin_or_end()
    {
        using var game = new ServerGame(player => player.ClearedLevel = 19);
        game.Login();
        // Stage 20 opens the second piece of news, as the rows above show for 19 and 20.
        game.Ask("logic-finish_level", new C2S_FinishLevel { LevelIdx = 20, IsSucessed = true }, S2C_FinishLevel.Parser);
        Assert.True(HasHeard());
        var weeks = List(game)[0].Id;

        game.Wait(TimeSpan.FromHours(15));
        // Nothing began or ended in these fifteen hours. This holds only because Pushes no longer
        // contains the push of the step before.
        Assert.False(HasHeard());
        game.Wait(TimeSpan.FromHours(1)); // the sale is over
        Assert.True(HasHeard());
        Assert.Equal(weeks, List(game).Single().Id);

        game.Wait(TimeSpan.FromDays(25)); // a new season
        Assert.True(HasHeard());
        // A new season gives new start times, so even the smallest Id is above the old one.
        Assert.True(weeks < List(game).Min(news => news.Id));

        bool HasHeard() => game.Pushes.ContainsKey("logic-new_announcement");
    }

    static IList<Announcement> List(ServerGame game) =>
        game.Ask("logic-get_announcement", new C2S_Announcement { Language = "EN" }, S2C_Announcement.Parser).Annoncements;
}
