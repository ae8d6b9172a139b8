using OrvEngine;
using OrvGame;
using OrvSDK;

namespace OrvTests;

/// <summary>The home page between two battles.</summary>
[Collection("host")]
public class HomeTests
{
    [Fact]
    public void A_won_stage_moves_the_strip_on_and_flies_its_pay_to_the_counters()
    {
        using var game = TestGame.Begin();
        Win(game);
        Win(game);
        game.Until(game.Shows<HomePage>, seconds: 10);
        Assert.Equal("[1 2] 3 (4 5 6 7 8 9 10)", Strip());
        game.Press("fightBtn");
        Win(game);

        game.Until(game.Shows<HomePage>, seconds: 10);
        Assert.Equal("[1 2] 3 (4 5 6 7 8 9 10)", Strip());
        game.Until(() => Strip() == "[1 2 3] 4 (5 6 7 8 9 10)", seconds: 3);
        var player = PlayerProxy.Instance;
        game.Until(() => player.CoinCountAdded == 0 && player.ExpCountAdded == 0, seconds: 5);
        Assert.Equal(StringUtils.ToShort(player.CoinCount), Scenes.Find<CoinUI>()!.coinItems[1].coinCountTxt.Value);
        Assert.Equal($"{PlayerLevelDataManager.Instance.GetPlayerLevel()}", Scenes.Find<LevelInfoPanel>()!.levelText.Value);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void After_the_tenth_level_of_a_block_the_strip_shows_the_next_ten()
    {
        using var game = TestGame.AtHome(clearedLevels: 9);
        Assert.Equal("[1 2 3 4 5 6 7 8 9] 10 ()", Strip());
        PlayerProxy.Instance.CurrentLevel.Value = 11;
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.HOME_UPDATE_LEVEL_BAR);
        Assert.Equal("[1 2 3 4 5 6 7 8 9] 10 ()", Strip());
        game.Until(() => Strip() == "[] 11 (12 13 14 15 16 17 18 19 20)", seconds: 3);
    }

    [Fact]
    public void A_page_that_cannot_be_opened_says_so_and_the_home_page_stays()
    {
        using var game = TestGame.AtHome(clearedLevels: 2);
        game.Press("closedList1");
        game.Until(game.Shows<UITopMessagePopup>, seconds: 2);
        Assert.True(game.Shows<HomePage>());
        Assert.True(MainContainer.Instance.CheckIsSameCurrentTap(MainChromeTap.Home));
    }

    static void Win(TestGame game)
    {
        game.Until(game.Shows<MainBattleUI>, seconds: 30);
        game.Press("fightBtn");
        game.Until(game.Shows<BattleVictoryUI>, seconds: 90);
        game.Press("nextBtn");
    }

    // The numbers as they look: [won] now (to come).
    static string Strip()
    {
        var looks = Scenes.Find<HomePage>()!.levelList.ToLookup(
            item => item.yelloImage.Active ? "now" : item.blueImage.Active ? "won" : "to come", item => item.yellowText.Value);
        return $"[{string.Join(' ', looks["won"])}] {string.Join(' ', looks["now"])} ({string.Join(' ', looks["to come"])})";
    }
}
