/*
 * Reads the SVG drawings of the repository to see that each can be parsed and is not empty, and
 * pins down how a mistake in one is reported.
 */
using OrvDesktop;

namespace OrvTests;

public class DrawingTests
{
    [Fact]
    public void Every_drawing_can_be_drawn()
    {
        var folder = Path.Combine(PackedContent.Repository, "content/art");
        var problems = new List<string>();
        // The try stands inside the loop, so one bad drawing does not hide the next.
        foreach (var file in Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories))
            try
            {
                // Cutting four characters takes off ".svg": "icons/coin.svg" is read as
                // "icons/coin".
                using var picture = Drawings.Read(Path.GetRelativePath(folder, file)[..^4], File.ReadAllText(file));
                if (picture.CullRect.IsEmpty) problems.Add($"{file} is empty");
            }
            catch (FormatException mistake)
            {
                problems.Add(mistake.Message);
            }
        Assert.Empty(problems);
    }

    [Fact]
    public void A_mistake_names_its_file_and_line()
    {
        var mistake = Assert.Throws<FormatException>(() => Drawings.Read("icons/coin", "<svg>\n<a></b>"));
        Assert.StartsWith("icons/coin.svg:2: ", mistake.Message);
    }
}
