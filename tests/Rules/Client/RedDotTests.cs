/*
 * Checks the tree of red dots, where counts are set at leaves, summed upwards and reported to
 * callbacks. RedDotManager is a singleton, so each test opens a ClientStage before it touches the
 * tree.
 */
namespace OrvTests;

[Collection("host")]
public class RedDotTests
{
    static RedDotManager Dots => RedDotManager.Instance;

    // Counts at leaves, then what a node above them shows.
    [Theory]
    [InlineData("20201=1", RedDotEnum.Root_RightSidebar_Task, 1)]
    [InlineData("20201=1 201=3", RedDotEnum.Root_RightSidebar, 4)]
    [InlineData("20201=1 201=3 201=0", RedDotEnum.Root_RightSidebar, 1)]
    [InlineData("202=7", RedDotEnum.Root_RightSidebar, 0)]
    [InlineData("120101=2", RedDotEnum.Root_DiceBoard_Task, 2)]
    [InlineData("0=5 12=5", RedDotEnum.Root, 0)]
    public void A_node_shows_the_sum_of_what_waits_below(string counts, RedDotEnum node, int shown)
    {
        using var stage = new ClientStage();
        // A count replaces the earlier one of its node, so "201=3 201=0" leaves just the 1 of
        // 20201. Counts set at nodes that have others below them, such as 202 or the root, are not
        // taken up.
        foreach (var pair in counts.Split(' ').Select(count => count.Split('=')))
            Dots.SetInvoke((RedDotEnum)int.Parse(pair[0]), int.Parse(pair[1]));
        Assert.Equal(shown, Dots.GetRedDotNodePointNum(node));
    }

    [Fact]
    public void Only_the_last_badge_of_a_place_hears_and_parents_only_when_their_sum_changes()
    {
        using var stage = new ClientStage();
        var heard = "";
        Dots.SetRedDotNodeCallBack(RedDotEnum.Root_RightSidebar_Mail, node => heard += $"old{node.pointNum} ");
        var badge = Dots.SetRedDotNodeCallBack(RedDotEnum.Root_RightSidebar_Mail, node => heard += $"mail{node.pointNum} ");
        Dots.SetRedDotNodeCallBack(RedDotEnum.Root_RightSidebar, node => heard += $"bar{node.pointNum} ");
        Dots.SetInvoke(RedDotEnum.Root_RightSidebar_Mail, 2);
        Dots.SetInvoke(RedDotEnum.Root_RightSidebar_Mail, 2);
        badge.Dispose();
        Dots.SetInvoke(RedDotEnum.Root_RightSidebar_Mail, 0);
        // Registering calls back at once with the current count, hence the three zeros. The second
        // registration for mail displaces the first. Setting 2 again reaches the mail badge but
        // not the bar, whose sum is unchanged. After Dispose only the bar hears the 0.
        Assert.Equal("old0 mail0 bar0 mail2 bar2 mail2 bar0 ", heard);
    }
}
