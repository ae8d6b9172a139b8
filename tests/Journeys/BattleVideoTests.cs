/*
 * Wins one battle through the screen and checks that the video button on the victory screen adds
 * the battle's gold once again.
 */
namespace OrvTests;

/// <summary>Videos are closed in the game's own tables.</summary>
[Collection("host")]
public class BattleVideoTests
{
    [Fact]
    public void A_video_after_a_battle_pays_for_it_once_more()
    {
        using var game = BattleScreenTests.AtHomeWithArmy();
        TableManager.GetConfig().AdvertOpenLevel = 0;
        game.Press("fightBtn");
        BattleScreenTests.Fight(game);
        game.Until<BattleVictoryUI>(seconds: 90);
        // Read while the victory screen is up and before the press, so the last check measures
        // what the video alone adds.
        var (before, earned) = (PlayerProxy.Instance.CoinCount, BattleStatisticsSystem.Instance.GoldCount);
        game.Press("rvBtn");
        game.UntilHome();
        Assert.Equal(before + earned, PlayerProxy.Instance.CoinCount);
    }
}
