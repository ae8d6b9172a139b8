/*
 * Checks which milestones reach the attribution and app services, and how log records are cached,
 * uploaded and saved. The milestone tests attach a RecordingChannel and compare the lines that it
 * gathers in Milestones. The tests of records work on TrackingManager and TrackingLogCacheManager
 * through their shared Instance, while a ClientStage moves time on so that uploads can finish and
 * the interval between saves can pass.
 */
namespace OrvTests;

/// <summary>What is reported, to whom and how often.</summary>
[Collection("host")]
public class TrackingTests
{
    [Fact]
    public void Milestones_go_to_both_services_as_each_wants_them()
    {
        using var stage = new ClientStage();
        var told = new RecordingChannel();
        (Action Report, string[] Expected)[] cases =
        [
            (() => TrackingManager.TrackOtherLogin(8), []),
            (() => TrackingManager.TrackOtherLogin(14), ["attribution login_day14", "app login_day14 1"]),
            (() => TrackingManager.TrackOtherLevel(2), []),
            (() => TrackingManager.TrackOtherExchangeTRS(500), ["app Exchange 500", "attribution Exchange"]),
            (() => TrackingManager.TrackOtherPurchaseRevenue(5, "USD"),
                ["app purchase 5", "attribution Purchased 5 USD", "paid 5 USD"]),
            (() => TrackingManager.TrackAttribution("without_token"), []),
            (() => told.AppEventsWork = false, []),
            (() => TrackingManager.TrackOtherLevel(1000), ["attribution level_1000_complete"]),
        ];
        foreach (var (report, expected) in cases)
        {
            // Without this a case would also see the lines of those before it. The order of the
            // cases matters too: the one that sets AppEventsWork to false reports nothing itself,
            // but makes level 1000 reach attribution alone.
            told.Milestones.Clear();
            report();
            Assert.Equal(expected, told.Milestones);
        }
    }

    [Fact]
    public void First_start_and_days_in_a_row_are_reported_once()
    {
        using var game = TestGame.Begin(5);
        Assert.Equal(["first_loading", "Login", "daily_login", "register_complete"], Reported());
        game.StartAgain();
        Assert.Equal(["Login"], Reported());
        game.StartAgain(later: TimeSpan.FromDays(1));
        Assert.Equal(["Login", "login_day2", "daily_login"], Reported());
        // The starts fall on days one, two and four. The gap breaks the row, so no further
        // login_day line is expected.
        game.StartAgain(later: TimeSpan.FromDays(2));
        Assert.Equal(["Login", "daily_login"], Reported());

        IEnumerable<string> Reported()
        {
            // The channel is attached after the start but before the game runs on to its home, so
            // it hears this start alone. Of "attribution login_day2" the second word is kept;
            // lines of other services are dropped.
            var told = new RecordingChannel();
            game.UntilHome();
            return told.Milestones.Select(line => line.Split(' ')).Where(words => words[0] == "attribution")
                .Select(words => words[1]);
        }
    }

    [Fact]
    public void An_upload_removes_only_the_records_that_it_has_sent()
    {
        using var stage = new ClientStage();
        // The first upload fails on null and the second succeeds on an empty answer. A third
        // request would make Dequeue throw.
        var answers = new Queue<byte[]?>([null, []]);
        using var service = new WebPages(_ => answers.Dequeue());
        var (tracking, cache) = (TrackingManager.Instance, TrackingLogCacheManager.Instance);
        var url = tracking.biUrl = service.Address;

        tracking.LogEvent(new TrackingLogRecord("failed"));
        Assert.Empty(cache.FetchCachedRecords(url));
        Assert.True(stage.Until(() => cache.FetchCachedRecords(url).Count == 1));
        tracking.LogEvent(new TrackingLogRecord("second"));
        // Cached while the second upload is under way. Clearing the whole list on success would
        // lose this record.
        cache.CacheRecord(url, new("meanwhile"));
        Assert.True(stage.Until(() => cache.GetCacheForUrl(url).Records is [{ EventType: "meanwhile" }]));
    }

    [Fact]
    public void The_cache_keeps_a_hundred_records_until_it_forgets_and_is_saved_once_a_minute()
    {
        using var stage = new ClientStage();
        var cache = TrackingLogCacheManager.Instance;
        for (var i = 0; i <= 100; i++) cache.CacheRecord("url", new("event", new() { ["number"] = $"{i}" }));
        cache.PersistCachedRecords(flush: false);
        Assert.False(OrvEngine.GameHost.Current.Save.Has("tracking.log.cache.key"));
        stage.Play(61);
        cache.PersistCachedRecords(flush: false);
        cache.Dispose();

        cache = TrackingLogCacheManager.Instance;
        cache.InitManager();
        var saved = cache.GetCacheForUrl("url");
        // All 101 calls raise SeqNum, but the list stops at 100. The last one kept is number 99,
        // so a full cache turns away the newest record instead of pushing out the oldest.
        Assert.Equal((101u, 100, "99"), (saved.SeqNum, saved.Records.Count, saved.Records[^1].EventData!["number"]));

        cache.Forget();
        cache.InitManager();
        Assert.Empty(cache.FetchCachedRecords("url"));
    }
}
