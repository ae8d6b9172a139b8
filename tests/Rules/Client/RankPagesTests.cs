/*
 * Checks how RankPages loads, resets and renews its rows. The loader handed to it only keeps the
 * answer callback, so each test decides when a page arrives, in what order, and whether it fails.
 */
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
        // The second LoadMore came while the first was unanswered, so only one request may exist.
        Assert.Single(asked)([1, 2]);

        pages.LoadMore(() => told++);
        pages.Reset([7]);
        // This page was asked for before the Reset, so its late answer must not touch the new
        // list.
        asked[1]([3, 4]);
        Assert.Equal([7], pages.Rows);
        Assert.Equal(2, told);
    }

    [Fact]
    public void A_list_is_renewed_as_far_as_it_was_read_and_stays_whole_meanwhile()
    {
        Action<IEnumerable<int>?> answer = _ => { };
        var pages = new RankPages<int>((_, then) => answer = then);
        pages.Reset([1, 2, 3, 4]);
        pages.Renew();
        answer([5, 6]);
        // A null answer is a failed page: the renewal is given up, and the 5 and 6 already
        // received are dropped with it.
        answer(null);
        Assert.Equal([1, 2, 3, 4], pages.Rows);

        // Four rows had been read, so two given rows are not enough; the old list stays until the
        // next page completes four.
        pages.Renew(first: [5, 6]);
        Assert.Equal([1, 2, 3, 4], pages.Rows);
        answer([7, 8]);
        Assert.Equal([5, 6, 7, 8], pages.Rows);

        pages.Renew();
        var told = 0;
        // Asked for during a renewal, this waits: the first answer restores the four rows, and the
        // next one is its own page.
        pages.LoadMore(() => told++);
        answer([1, 2, 3, 4]);
        Assert.Equal(0, told);
        answer([5]);
        Assert.Equal((1, 5), (told, pages.Rows.Count));

        answer = _ => Assert.Fail("An empty ranking has no further page");
        pages.Renew(first: []);
        Assert.Empty(pages.Rows);
    }
}
