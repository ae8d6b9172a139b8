/*
 * Checks the helpers for weighted draws, durations, short numbers, mail addresses, lists in texts,
 * player names and system languages. Most cases are rows of input and expected text, chosen at the
 * edges where a format changes or an input is empty. Tests whose helpers need a running engine
 * open a FormStage first; those on plain strings and numbers call the helper directly.
 */
using OrvEngine;
using OrvGame;
using OrvSDK;
using OrvTable;

namespace OrvTests;

[Collection("host")]
public class CoreUtilityTests
{
    /// <summary>
    /// A unique draw uses up each index. With "0,0,4" the one weight is gone after the first draw,
    /// and the others fall to the last index instead of searching on without end. Without unique,
    /// weights that are all zero give no draws.
    /// </summary>
    [Theory]
    [InlineData("0,5", false, "1 1 1")]
    [InlineData("3,2,1", true, "0 1 2")]
    [InlineData("0,0,4", true, "2 2 2")]
    [InlineData("0,0", false, "")]
    public void Draws_follow_their_weights_and_always_end(string weights, bool unique, string drawn)
    {
        using var stage = new FormStage();
        // Draws are random, so they are sorted before comparing.
        Assert.Equal(drawn, string.Join(' ', CommonUtils.GetIndexFromWeightString(weights, 3, unique).Order()));
    }

    /// <summary>
    /// With nothing to weigh, the last index is the answer, or 0 for an empty list.
    /// </summary>
    [Theory]
    [InlineData(new int[0], 0)]
    [InlineData(new[] { 0, 0, 0 }, 2)]
    [InlineData(new[] { 0, 7 }, 1)]
    public void A_draw_without_weights_has_an_answer_too(int[] weights, int index)
    {
        using var stage = new FormStage();
        Assert.Equal(index, CommonUtils.GetRandomWithWeight(weights));
    }

    /// <summary>
    /// At most two units are shown: 90,061 seconds are a day, an hour and 61 seconds, and the 61
    /// are dropped. Without seconds, 30 seconds round up to 1m. The clock counts hours past 24.
    /// </summary>
    [Theory]
    [InlineData(30, "0m 30s", "1m", "00:00:30")]
    [InlineData(90_061, "1d 1h", "1d 1h", "25:01:01")]
    [InlineData(7_260, "2h 1m", "2h 1m", "02:01:00")]
    [InlineData(300, "5m 0s", "5m", "00:05:00")]
    public void Durations_in_short(long seconds, string withSeconds, string without, string clock) => Assert.Equal(
        (withSeconds, without, clock), (TimeUtils.SecTodhmsFormat(seconds), TimeUtils.SecTodhmFormat(seconds),
            CommonUtils.ToHourMinuteAndSecond(TimeSpan.FromSeconds(seconds))));

    /// <summary>
    /// Time left names up to two units, time past just the largest: 93,600 seconds are 26 hours, so
    /// "1 d 2 h left" but "1 d ago". Negative spans read as zero.
    /// </summary>
    [Theory]
    [InlineData(93_600, "1 d 2 h left", "1 d ago")]
    [InlineData(3_660, "1 h 1 min left", "1 h ago")]
    [InlineData(59, "0 min left", "59 s ago")]
    [InlineData(-90, "0 min left", "0 s ago")]
    public void Durations_in_words(long seconds, string left, string ago)
    {
        using var stage = new FormStage();
        stage.LoadTables();
        var span = TimeSpan.FromSeconds(seconds);
        Assert.Equal((left, ago), (StringHelper.FormatRemainingTime(span), StringHelper.FormatAgoDHMS(span)));
    }

    [Theory]
    [InlineData(999_999, "999,999")]
    [InlineData(1_000_000, "1,000K")]
    [InlineData(int.MaxValue, "2,147M")]
    public void Thousands(int number, string text) => Assert.Equal(text, CommonUtils.ToThousandsAbbrev(number));

    /// <summary>
    /// Letters beyond ASCII are allowed in the domain, but it needs a dot, and a second "@" is
    /// refused.
    /// </summary>
    [Theory]
    [InlineData("osric@dunmarch.example", true)]
    [InlineData("osric@dünmarch.example", true)]
    [InlineData("osric@dunmarch", false)]
    [InlineData("osric@dun@march.example", false)]
    [InlineData("osric@", false)]
    [InlineData("  ", false)]
    [InlineData(null, false)]
    public void Addresses_of_mails(string? address, bool valid) => Assert.Equal(valid, StringHelper.IsValidEmail(address));

    /// <summary>
    /// A part counts once its closing mark is found; "a&lt;b&gt;c" therefore yields nothing.
    /// </summary>
    [Theory]
    [InlineData("a<b>c</b>d<b>e</b>", "c e")]
    [InlineData("a<b>c", "")]
    [InlineData("", "")]
    public void Parts_between_marks(string text, string parts) =>
        Assert.Equal(parts, string.Join(' ', StringHelper.GetAllSubStringMiddle(text, "<b>", "</b>")));

    [Fact]
    public void Lists_of_numbers_in_texts()
    {
        Assert.Equal([[1, 2], [3]], CommonUtils.ConvertStringTo2DIntArray("[1,2],[3]"));
        Assert.Equal([12, 7, 3], StringHelper.ConvertToArray("[12,7,3]"));
        Assert.Equal([[[1, 2], [3]], [[4, 5]]], StringHelper.ConvertToArray2("[{1,2},{3}][{4,5}]"));
    }

    [Fact]
    public void A_name_cannot_paint_the_texts_that_it_stands_in()
    {
        using var stage = new FormStage();
        I18N.Instance.Put(new Tab_Dictionaries { Id = "won", EN = "<%who%> won <%num%>" });
        // The name carries a size tag and a placeholder. Neither may take effect: the letters stay
        // at 40, and "%num%>" remains in the text while the real placeholder becomes 5.
        var name = StringHelper.GetPlayerName("<size=300>Rat<%num%>", "1");
        var text = I18N.T("won", new Dictionary<string, string> { ["who"] = name, ["num"] = "5" });
        var laid = TextLayout.Place(new(text, FontCut.Bold, 40, default, 0, 1, 1, Markup: true));
        Assert.All(laid.Letters, letter => Assert.Equal(40, letter.Size));
        Assert.EndsWith("%num%> won 5", text);
        // An empty name is replaced by one made from the id, without its "^".
        Assert.Equal("Wayfarer 12", StringHelper.GetPlayerName("", "1^2"));
    }

    /// <summary>
    /// Chinese is told apart by script or region, and a language outside the game's own, or none,
    /// becomes English.
    /// </summary>
    [Theory]
    [InlineData("de-DE", Language.EN)]
    [InlineData("zh-Hant-TW", Language.CHT)]
    [InlineData("zh-CN", Language.CHS)]
    [InlineData("ko-KR", Language.KR)]
    [InlineData("", Language.EN)]
    public void Languages_of_systems(string system, Language language) => Assert.Equal(language, I18N.OfSystem(system));
}
