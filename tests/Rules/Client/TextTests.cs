/*
 * Checks how the client turns keys, numbers, times and versions into text, and how it reads mail
 * addresses, lists and places out of text. Translations are put into I18N by the tests themselves.
 * Tests whose result depends on the language open a ClientStage first, while the plain conversions
 * are called directly.
 */
using OrvEngine;
using OrvTable;

namespace OrvTests;

/// <summary>Texts of keys, numbers and times as players read them, and what is read from texts.</summary>
[Collection("host")]
public class TextTests
{
    [Theory]
    [InlineData("known", Language.EN, "Gate 3\nof 5", "n 3 m 5")]
    [InlineData("known", Language.None, "Gate 3\nof 5", "n 3 m 5")]
    [InlineData("known", Language.KR, "known", "")]
    [InlineData("nested", Language.EN, "To the Gate", "place gate")]
    [InlineData("nested", Language.EN, "To the @nowhere", "place nowhere")]
    [InlineData("gate", Language.ES, "Puerta", "n 3")]
    [InlineData("unknown", Language.EN, "@unknown", "n 3")]
    public void A_key_gives_its_text_with_the_values_in_it(string key, Language language, string expected, string values)
    {
        using var stage = new ClientStage();
        var texts = I18N.Instance;
        // The doubled backslash puts a backslash and an n into the text, which Translate turns
        // into a line break. <%n%> takes a value as it is, whereas <$place$> takes a key and
        // translates it.
        texts.Put(new Tab_Dictionaries { Id = "known", EN = "Gate <%n%>\\nof <%m%>" });
        texts.Put(new Tab_Dictionaries { Id = "nested", EN = "To the <$place$>" });
        texts.Put(new Tab_Dictionaries { Id = "gate", EN = "Gate", ES = "Puerta" });
        // Values come as pairs of name and value: "n 3 m 5" gives n = 3 and m = 5.
        var words = values.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Language.None falls back to English. A known key without a text in the language gives
        // the bare key, an unknown key gives the key with @ in front, and this also holds for a
        // key inserted into another text.
        Assert.Equal(expected, texts.Translate(key, words.Chunk(2).ToDictionary(pair => pair[0], pair => pair[1]), language));
    }

    [Fact]
    public void A_name_cannot_paint_the_texts_that_it_stands_in()
    {
        using var stage = new ClientStage();
        I18N.Instance.Put(new Tab_Dictionaries { Id = "won", EN = "<%who%> won <%num%>" });
        // The name carries a size tag and a placeholder of its own. Neither may work: the letters
        // must stay at 40, and the name's num must not be replaced by the 5.
        var name = StringHelper.GetPlayerName("<size=300>Rat<%num%>", "1");
        var text = I18N.T("won", new Dictionary<string, string> { ["who"] = name, ["num"] = "5" });
        var laid = TextLayout.Place(new(text, FontCut.Bold, 40, default, 0, 1, 1, Markup: true));
        Assert.All(laid.Letters, letter => Assert.Equal(40, letter.Size));
        Assert.EndsWith("%num%> won 5", text);
        // An empty name is made up from the id, with the ^ left out.
        Assert.Equal("Wayfarer 12", StringHelper.GetPlayerName("", "1^2"));
    }

    [Theory]
    [InlineData("de-DE", Language.EN)]
    [InlineData("zh-Hant-TW", Language.CHT)]
    [InlineData("zh-CN", Language.CHS)]
    [InlineData("ko-KR", Language.KR)]
    [InlineData("", Language.EN)]
    public void The_systems_language_is_the_first_one(string system, Language language) =>
        Assert.Equal(language, I18N.OfSystem(system));

    /// <summary>
    /// Digits are cut, not rounded: 105,390 becomes 105.3K. From a hundred on just one decimal is
    /// kept, below that up to two, without trailing zeros.
    /// </summary>
    [Theory]
    [InlineData(999, "999")]
    [InlineData(1000, "1K")]
    [InlineData(12_345, "12.34K")]
    [InlineData(48_250, "48.25K")]
    [InlineData(105_390, "105.3K")]
    [InlineData(1_234_567, "1.23M")]
    [InlineData(2_500_000_000, "2.5G")]
    public void Numbers_stay_short(long count, string expected)
    {
        using var stage = new ClientStage();
        Assert.Equal(expected, StringUtils.ToShort(count));
    }

    [Theory]
    [InlineData(Language.EN, "12.000 0.5 48.25K 12.5% 2.5s 6d 23h 24m 0m 5s 04/26")]
    [InlineData(Language.KR, "12.000 0.5 48.25K 12.5% 2.5초 6일 23시간 24분 0분 5초 04/26")]
    [InlineData(Language.ES, "12 0,5 48,25K 12,5% 2,5\u00a0s 6 d 23 h 24 min 0 min 5 s 26/04")]
    [InlineData(Language.IDO, "12 0,5 48,25K 12,5% 2,5\u00a0dtk 6 hr 23 j 24 mnt 0 mnt 5 dtk 26/04")]
    public void Amounts_and_times_are_written_as_in_the_players_language(Language language, string written)
    {
        using var stage = new ClientStage();
        // The helpers below take no language; they read the saved one, so it must be set first.
        I18N.Instance.SaveLocalLanguage(language);
        // 601,200 seconds are 6 days and 23 hours. The last value is a time in milliseconds before
        // 1970 that falls on noon UTC of 26 April, far enough from midnight for the date to hold
        // in most time zones.
        Assert.Equal(written, string.Join(' ', WalletTexts.Fixed(12), WalletTexts.Brief(.5m), StringUtils.ToShort(48_250),
            ViewHelper.PercentOf(.125f), ViewHelper.Seconds("2.5"), TimeUtils.SecTodhmsFormat(601_200),
            TimeUtils.SecTodhmFormat(1_440), TimeUtils.SecTodhmsFormat(5), TimeUtils.GetGuildMessageTimeShow(-21_556_800_000)));
    }

    /// <summary>
    /// Shortening starts at a million, and the rest is cut: 2,147,483,647 becomes 2,147M.
    /// </summary>
    [Theory]
    [InlineData(999_999, "999,999")]
    [InlineData(1_000_000, "1,000K")]
    [InlineData(int.MaxValue, "2,147M")]
    public void Large_numbers_are_told_in_thousands_or_millions(int number, string text) =>
        Assert.Equal(text, CommonUtils.ToThousandsAbbrev(number));

    /// <summary>
    /// Hours run on past 24, but the short form drops whole hours: 90,000 seconds are 25 hours, so
    /// minutes and seconds read 00:00. Negative times count as 0.
    /// </summary>
    [Theory]
    [InlineData(59, "00:00:59", "00:59")]
    [InlineData(3661, "01:01:01", "01:01")]
    [InlineData(90_000, "25:00:00", "00:00")]
    [InlineData(-5, "00:00:00", "00:00")]
    public void Clocks_count_on_beyond_a_day(long seconds, string hours, string minutes) =>
        Assert.Equal((hours, minutes), (TimeUtils.SecToHmsFormat(seconds), TimeUtils.SecTommssFormat(seconds)));

    /// <summary>
    /// 90,061 seconds are 1d 1h 1m 1s, of which two units are kept. Without seconds, 30 seconds
    /// become 1m and not 0m.
    /// </summary>
    [Theory]
    [InlineData(30, "0m 30s", "1m", "00:00:30")]
    [InlineData(90_061, "1d 1h", "1d 1h", "25:01:01")]
    [InlineData(7_260, "2h 1m", "2h 1m", "02:01:00")]
    [InlineData(300, "5m 0s", "5m", "00:05:00")]
    public void A_time_is_told_by_its_two_largest_units(long seconds, string withSeconds, string without, string clock)
    {
        using var stage = new ClientStage();
        Assert.Equal((withSeconds, without, clock), (TimeUtils.SecTodhmsFormat(seconds), TimeUtils.SecTodhmFormat(seconds),
            CommonUtils.ToHourMinuteAndSecond(TimeSpan.FromSeconds(seconds))));
    }

    /// <summary>
    /// The time left has two units and stops at minutes; the time ago has only its largest one, so
    /// 26 hours are "1d ago". Negative spans count as 0.
    /// </summary>
    [Theory]
    [InlineData(93_600, "Ends in 1d 2h", "1d ago")]
    [InlineData(3_660, "Ends in 1h 1m", "1h ago")]
    [InlineData(59, "Ends in 0m", "59s ago")]
    [InlineData(-90, "Ends in 0m", "0s ago")]
    public void A_time_is_told_in_words(long seconds, string left, string ago)
    {
        using var stage = new ClientStage();
        var span = TimeSpan.FromSeconds(seconds);
        Assert.Equal((left, ago), (StringHelper.FormatRemainingTime(span), StringHelper.FormatAgoDHMS(span)));
    }

    /// <summary>
    /// Each part is added after multiplying the sum so far by ten; at the end comes another factor
    /// of ten and the offset. 1.2.3 gives 123 * 10 = 1230. In 1.10.0 the ten carries over: (1 * 10
    /// + 10) * 10 = 200, times ten is 2000.
    /// </summary>
    [Theory]
    [InlineData("1.0.0", 0, 1000)]
    [InlineData("1.2.3", 0, 1230)]
    [InlineData("1.10.0", 0, 2000)]
    [InlineData("2", 0, 20)]
    [InlineData("", 7, 7)]
    public void A_version_is_one_number(string name, int offset, int code) =>
        Assert.Equal(code, GameVersion.GetVersionCode(name, offset));

    /// <summary>
    /// The domain needs a dot and may hold letters beyond ASCII; a second @ is refused, and null
    /// gives false without an exception.
    /// </summary>
    [Theory]
    [InlineData("osric@dunmarch.example", true)]
    [InlineData("osric@dünmarch.example", true)]
    [InlineData("osric@dunmarch", false)]
    [InlineData("osric@dun@march.example", false)]
    [InlineData("osric@", false)]
    [InlineData("  ", false)]
    [InlineData(null, false)]
    public void Only_whole_addresses_of_mails_are_valid(string? address, bool valid) =>
        Assert.Equal(valid, StringHelper.IsValidEmail(address));

    /// <summary>
    /// An opening mark without its closing one yields no part.
    /// </summary>
    [Theory]
    [InlineData("a<b>c</b>d<b>e</b>", "c e")]
    [InlineData("a<b>c", "")]
    [InlineData("", "")]
    public void Parts_between_marks_are_found(string text, string parts) =>
        Assert.Equal(parts, string.Join(' ', StringHelper.GetAllSubStringMiddle(text, "<b>", "</b>")));

    [Fact]
    public void Lists_of_numbers_are_read_from_texts()
    {
        Assert.Equal([[1, 2], [3]], CommonUtils.ConvertStringTo2DIntArray("[1,2],[3]"));
        Assert.Equal([12, 7, 3], StringHelper.ConvertToArray("[12,7,3]"));
        // Here brackets enclose the outer groups and braces the inner lists, with no comma between
        // the groups.
        Assert.Equal([[[1, 2], [3]], [[4, 5]]], StringHelper.ConvertToArray2("[{1,2},{3}][{4,5}]"));
    }

    /// <summary>
    /// The parentheses may be missing, and numbers after the third are ignored. Too few numbers or
    /// an unreadable one give zero for the whole place, not just for the bad part.
    /// </summary>
    [Theory]
    [InlineData("(120, -35.5, 0)", 120, -35.5f, 0)]
    [InlineData("1,2,3,4", 1, 2, 3)]
    [InlineData("1,2", 0, 0, 0)]
    [InlineData("1,x,3", 0, 0, 0)]
    public void Places_are_read_from_the_table(string text, float x, float y, float z) =>
        Assert.Equal(new(x, y, z), GuideHelper.StringToVector3(text));
}
