/*
 * Checks where TextLayout puts the letters of a text: how far it shrinks, where its lines end and
 * how they stand in their box. Each test varies one basic shape and counts or measures the letters
 * that Place gives back. Letters with the same Base.Y make up one line.
 */
using System.Numerics;
using OrvEngine;

namespace OrvTests;

[Collection("host")]
public class TextLayoutTests
{
    static readonly TextShape sShape = new("", FontCut.Bold, 40, new(400, 100), -1, 1, 1.5f, Markup: true);

    [Theory]
    [InlineData("Militia", 1, "Militia")]
    [InlineData("The castle did not answer", 1, "The castle did not answer")]
    [InlineData("The castle did not answer us, shall we go", 1, "The castle did not answer|us, shall we go")]
    [InlineData("The castle did not answer us, shall we go", 2, "The castle did not|answer us, shall we go")]
    [InlineData("First\n\nthird", 1, "First||third")]
    [InlineData("Donaudampfschifffahrtsgesellschaft", 1, "Donaudampfschifffahrtsges|ellschaft")]
    [InlineData("<color=#FF0000>red</color> and <b>bold</b> <3", 1, "red and <b>bold</b> <3")]
    public void A_text_shrinks_a_little_before_it_breaks(string value, int lines, string expected)
    {
        // Shrinking stops at 0.7. What is still too wide for the lines asked for gets more of
        // them, so one case asks for one line and ends with two.
        var laid = TextLayout.Place(sShape with { Value = value, Lines = lines });
        Assert.Equal(expected.Split('|').Length, laid.LineCount);
        Assert.InRange(laid.Scale, 0.7f, 1);
        Assert.All(laid.Letters, letter => Assert.InRange(letter.Base.X, -0.01f, 400));
        // Spaces have no letters, so lines are told apart by how many signs stand on each.
        var signs = laid.Letters.GroupBy(letter => letter.Base.Y).Select(line => line.Count());
        // An empty line counts in LineCount but has no letters to group, so "First||third" is
        // three lines and two groups.
        var expectedLines = expected.Split('|', StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal(expectedLines.Select(line => line.Replace(" ", "").Length), signs);
    }

    // The box is as wide as the longest line expected, so the case holds with whatever font the machine has.
    [Theory]
    [InlineData("黑湖上涨|了我们走")]
    [InlineData("黑湖上|涨，我们")]
    [InlineData("黑湖上|「我们」")]
    [InlineData("黑湖上涨|我们走|了吧")]
    [InlineData("黑湖上涨|我们|走了。")]
    [InlineData("검은 |호수가넘")]
    public void Lines_without_spaces_end_where_readers_expect_it(string expected)
    {
        var lines = expected.Split('|');
        var width = lines.Max(line => TextLayout.Measure(line, sShape.Cut, sShape.Size));
        // The pixel to spare lets the longest line fit but no further sign. Where an earlier line
        // is shorter than that, a rule has held a sign back, such as a comma that may not begin a
        // line.
        var laid = TextLayout.Place(sShape with { Value = string.Concat(lines), Lines = 9, Box = new(width + 1, 100) });
        var signs = laid.Letters.GroupBy(letter => letter.Base.Y).Select(line => line.Count());
        Assert.Equal(lines.Select(line => line.Trim().Length), signs);
    }

    [Fact]
    public void Lines_stand_around_the_middle_by_their_capitals_and_keep_to_their_side()
    {
        var laid = TextLayout.Place(sShape with { Value = "H\n<size=20><color=#FF0000>HH</color></size>", Align = 1 });
        var (first, last) = (laid.Letters[0], laid.Letters[^1]);
        Assert.Equal((40, 20), (first.Size, last.Size));
        Assert.Equal((null, new Colour(1, 0, 0)), (first.Colour, last.Colour));
        Assert.Equal(400, last.Base.X + FontFace.Of(FontCut.Bold).Find(new('H')).Advance * 20, 0.1);
        // Heights of 60 and 30 around the middle at 50; a capital is .714 high.
        Assert.Equal((65 - 14.28, 20 - 7.14), (first.Base.Y, last.Base.Y), (a, b) => Vector2.Distance(
            new((float)a.Item1, (float)a.Item2), new((float)b.Item1, (float)b.Item2)) < 0.1f);
    }
}
