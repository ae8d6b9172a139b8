using OrvGame;

namespace OrvTests;

/// <summary>How the pages of a ranking come in.</summary>
public class RankPagesTests
{
    [Fact]
    public void A_page_is_asked_for_once_and_never_lands_in_a_newer_list()
    {
        var asked = new List<Action<IEnumerable<int>?>>();
        var pages = new RankPages<int>((_, answer) => asked.Add(answer));
        var told = 0;
        pages.LoadMore(() => told++);
        pages.LoadMore(() => told++);
        Assert.Single(asked)([1, 2]);

        pages.LoadMore(() => told++);
        pages.Reset([7]);
        asked[1]([3, 4]);
        Assert.Equal([7], pages.Rows);
        Assert.Equal(2, told);
    }
}
