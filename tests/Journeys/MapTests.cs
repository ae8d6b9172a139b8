/*
 * Plays the map of the chapters: the reward at a chapter's end, the end of the last chapter, and
 * dragging the map. The tests go there from the home page; Flag tells when the map is built, Lands
 * writes the chapters as one letter each, and WinStage wins any stage quickly by changing the
 * damage factors of both sides.
 */
using System.Numerics;
using OrvEngine;

namespace OrvTests;

/// <summary>The map of the chapters, and the way from one chapter to the next.</summary>
[Collection("host")]
public class MapTests
{
    [Fact]
    public void The_last_stage_of_a_chapter_pays_on_the_map_and_opens_the_next_land()
    {
        using var game = TestGame.AtHome(clearedLevels: 14);
        game.Press("chapterBtn");
        game.Until(() => Flag(1) is { ActiveInTree: true }, seconds: 5);
        // One letter for each of ten chapters: the first is being fought for, the rest lie under
        // clouds.
        Assert.Equal("C.........", Lands());
        game.Press("backBtn");

        WinStage(game);
        game.Press("nextBtn");

        game.Until<CommonRewardUI>();
        // The rewards are sorted before the comparison, so their order on the panel does not
        // matter, but the expected ids must stand in ascending order.
        Assert.Equal([Coins, Prisms, RecruitsWrit, 111150101],
            Scenes.Find<CommonRewardUI>()!.rewardDataList.Select(item => item.TempID).Order());
        game.Press("claimBtn");
        game.Play(.5);
        game.Press("uiMaskPanel");
        game.Until<MapChapterUI>(seconds: 5);
        Assert.Equal("FC........", Lands());
        Assert.Equal("Gallowhook Wharf", Scenes.Find<MapChapterUI>()!.titleTxt.Value);
        game.Press("goBtn");
        game.Until<HomePage>(seconds: 5);
        Assert.False(game.Shows<MapUI>());
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void The_end_of_the_road_is_told_and_home_promises_nothing_that_was_paid()
    {
        using var game = TestGame.AtHome(clearedLevels: 149);
        Assert.True(ShowsBonus());
        game.Press("fightBtn");
        // This question comes up in place of the fight, so WinStage below has to press "fightBtn"
        // on the home page once more.
        game.Until<RateUsAsk>();
        game.Press("btnClose");
        WinStage(game);
        Assert.True(Scenes.Find<BattleVictoryUI>()!.roadEndText.Object.ActiveInTree);
        Assert.True(Scenes.Find<BattleVictoryUI>()!.rvObject.Active);

        game.StartAgain();
        game.Until<HomePage>();
        // Stage 150 stays the present one after it is won, but its bonus is paid and must not be
        // promised again.
        Assert.False(ShowsBonus());

        // It can be won again, but pays only so much in a day.
        game.Change(player => player.Today.CoinsInVain[150] = 300);
        game.UntilHome();
        game.EnterBattle();
        game.Press("fightBtnInOneByOneMode");
        game.EndFight(won: true);
        // With 300 coins already counted for stage 150 today, the object shown after the first
        // victory stays away.
        Assert.False(game.Until<BattleVictoryUI>(seconds: 10).rvObject.Active);

        static bool ShowsBonus() => Scenes.Find<HomePage>()!.levelStrip.CurrentItem.bubbleIcon.ActiveInTree;
    }

    /// <summary>
    /// Call it on the home page. It stops at the victory screen, so the caller decides how to go
    /// on.
    /// </summary>
    static void WinStage(TestGame game)
    {
        game.Press("fightBtn");
        // The battle screen has one of two start buttons, depending on its mode.
        game.Press(game.Until<MainBattleUI>(seconds: 30).fightBtn.Object.Active ? "fightBtn" : "fightBtnInOneByOneMode");
        game.Until(() => Battle.Instance.Running, seconds: 10);
        // Enemies take a million times the normal damage and friends take none, so the fight is
        // won whatever the stage.
        foreach (var enemy in Battle.Instance.World.RedSides) enemy.NormalDamagedExtraScale = 1e6f;
        foreach (var friend in Battle.Instance.World.BlueSides)
            friend.NormalDamagedExtraScale = friend.SkillDamagedExtraScale = 0;
        game.Until<BattleVictoryUI>(seconds: 90);
    }

    [Fact]
    public void The_map_follows_the_finger_as_far_as_its_edges_and_a_pull_taps_no_flag()
    {
        using var game = TestGame.AtHome(clearedLevels: 14);
        game.Press("chapterBtn");
        game.Until(() => Flag(1) is { ActiveInTree: true }, seconds: 5);
        game.Play(seconds: 1);
        var map = Scenes.Find<MapDragController>()!.Object.Rect;

        var from = map.AnchoredPosition;
        Pull(new(0, -200));
        Assert.Equal(-200, map.AnchoredPosition.Y - from.Y, tolerance: 1f);
        Assert.False(game.Shows<MapChapterUI>());
        Pull(new(0, 900));
        Pull(new(0, 900));
        // Two pulls of 900 go beyond the edge, where the map stops: one 3000 high on a canvas of
        // 2000 would halt at 500 + 155 = 655.
        Assert.Equal((map.Size.Y - Screen.CanvasSize.Y) / 2 + 155, map.AnchoredPosition.Y);

        // A panel holds the map.
        game.Press("progressBtn");
        game.Until<MapChapterUI>(seconds: 2);
        from = map.AnchoredPosition;
        Pull(new(0, -200));
        // Compared without tolerance: under an open panel the map must not move at all.
        Assert.Equal(from, map.AnchoredPosition);
        game.Press("closeBtn");
        Pull(new(0, -200));
        Assert.NotEqual(from, map.AnchoredPosition);

        // The way is given in canvas units and scaled to the screen for the hand. The second of
        // play lets the map come to rest.
        void Pull(Vector2 way)
        {
            Hands.Drag(Screen.Size / 2, Screen.Size / 2 + way * Screen.Scale);
            game.Play(seconds: 1);
        }
    }

    /// <summary>
    /// Null as long as the map is missing or has no chapters yet, so it can be polled. Chapters
    /// count from 1, the array from 0.
    /// </summary>
    static SceneObject? Flag(int chapter) =>
        Scenes.Find<MapUI>() is { chapterItems.Length: > 0 } map ? map.chapterItems[chapter - 1].mapFlagItem.Object : null;

    // What a player sees of the chapters: a blue flag, crossed swords, clouds.
    static string Lands() => string.Concat(Scenes.Find<MapUI>()!.chapterItems.Select(land =>
        land.mapFlagItem.blueFlagTrans.Active ? 'F'
        : land.mapFlagItem.swordObj.Active ? 'C'
        : land.lockImg.Object.Active ? '.' : '?'));
}
