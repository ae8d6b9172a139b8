/*
 * Builds guide steps in code and runs them on the real home page to see when they start, what they
 * block and how they end. Row makes the table row and Fire registers it under Step with a trigger
 * and starts it; tests of other kinds of step call GuideManager.Add themselves. A step ends either
 * completed, which is remembered, or merely stopped, which is not. AssertNothingIsLeft checks that
 * neither way leaves the mask, the tips, the camera lock or the paused clock behind.
 */
using System.Numerics;
using OrvEngine;
using OrvTable;
using R3;

namespace OrvTests;

/// <summary>Steps that are made here, shown on the real home page.</summary>
[Collection("host")]
public class GuideFrameTests
{
    /// <summary>
    /// Ids for the steps made here. Other has no row unless a test adds one, which the test of a
    /// missing row relies on.
    /// </summary>
    const int Step = 901, Other = 902;

    static GuideMask Mask => UIManager.Instance.guideMask;

    /// <summary>
    /// Also finds the page while it is hidden, and looks it up at each use because a restart builds
    /// a new one.
    /// </summary>
    static HomePage Home => Scenes.Find<HomePage>(inactive: true)!;

    [Fact]
    public void A_forced_step_lets_only_its_target_be_touched_and_is_completed_for_good()
    {
        using var game = TestGame.AtHome(20);
        Fire(new ForceGuideTrigger { PausesGame = true, LocksCamera = true }, "buyIdleBtn");
        // Resized while the step is showing, so the opening in the mask has to follow its target.
        Screen.Size = new(1366, 768);
        game.Play(2);
        Assert.Equal(["buyIdleBtn"], Hands.WithinReach());
        Assert.Equal(0, Time.Scale);
        Assert.True(GuideManager.Instance.IsLockCameraRotate);

        game.Press("buyIdleBtn");
        AssertNothingIsLeft(game);
        game.Until<BuyIdleRewardUI>();
        game.StartAgain();
        game.UntilHome();
        Assert.True(PlayerProxy.Instance.IsGuideCompleted(Step));
        // Registers the same step again after the restart. It must not run, because its completion
        // was kept.
        Fire(new ForceGuideTrigger(), "buyIdleBtn");
        Assert.Null(Guide.Running);
    }

    [Theory]
    [InlineData("its form closes")]
    [InlineData("it is cleared")]
    [InlineData("a popup arrives")]
    [InlineData("the target is hidden")]
    [InlineData("the target leaves the window")]
    [InlineData("the target is destroyed")]
    [InlineData("the target does not end it")]
    public void A_step_that_cannot_be_done_lets_the_player_go_and_is_not_completed(string mishap)
    {
        using var game = TestGame.AtHome(20);
        Fire(new ForceGuideTrigger { PausesGame = true, LocksCamera = true }, "btnBg");
        var target = GuideHelper.FindTarget(Home, "btnBg")!;
        game.Play(2);
        Assert.Equal(Step, Guide.Running);
        // The last mishap has no case of its own and reaches default: the target is pressed, but
        // that press does not complete the step.
        switch (mishap)
        {
            case "its form closes": Home.CloseUI(); break;
            case "it is cleared": Guide.Clear(Step); break;
            case "a popup arrives": UIManager.Instance.ShowUI<BuyIdleRewardUI>(); break;
            case "the target is hidden": target.Object.Active = false; break;
            case "the target leaves the window": target.AnchoredPosition += new Vector2(3000, 0); break;
            case "the target is destroyed": target.Object.Destroy(); break;
            default: game.Press("btnBg"); break;
        }
        // Gives the step time to notice the mishap and let go by itself.
        game.Play(1.5);
        AssertNothingIsLeft(game);
        Assert.False(Guide.IsCompleted(Step));
    }

    [Fact]
    public void Only_a_whole_tap_on_its_target_answers_a_step()
    {
        using var game = TestGame.AtHome(20);
        var button = GuideHelper.FindTarget(Home, "btnBg")!.GetComponent<Button>()!;
        // Starts the step from within the click on its own target, so the tap that begins it must
        // not also answer it.
        using var tap = button.Clicked.Subscribe(_ => Fire(new ForceGuideTrigger(), "btnBg"));
        game.Press("btnBg");
        game.Play(2);
        Assert.Equal(Step, Guide.Running);

        var target = Screen.WorldToScreen(button.Object.Rect.Middle);
        // Starts a quarter of the window away and lets go on the target, so only the end of the
        // touch lies there.
        Hands.Drag(target + new Vector2(0, Screen.Size.Y / 4), target);
        game.Play(2);
        Assert.Equal(Step, Guide.Running);

        // Here the finger goes down on the target, but the touch is broken off instead of being
        // lifted as a tap.
        Input.FeedDown(0, target);
        game.Play(.2);
        Input.EndTouches();
        game.Play(2);
        Assert.Equal(Step, Guide.Running);
    }

    [Fact]
    public void The_check_for_a_step_does_not_give_back_the_input_that_another_holds()
    {
        using var game = TestGame.AtHome(20);
        // The test itself is the holder of this lock. The check may take and release its own, but
        // input must stay shut until the same holder opens it.
        UIManager.Instance.CloseUIInput(this);
        Guide.CheckSoon(Home, () => { });
        game.Play(1);
        Assert.Empty(Hands.WithinReach());
        UIManager.Instance.OpenUIInput(this);
        Assert.NotEmpty(Hands.WithinReach());
    }

    [Fact]
    public void The_tap_that_closes_a_bubble_still_clicks_while_the_page_checks_for_a_step()
    {
        using var game = TestGame.AtHome(20);
        CommonTips.Explain(Home.buyIdleBtn, "ui_war_hall_tips");
        game.Play(1);
        // One press has to do both: close the bubble and reach the button beneath it.
        game.Press("buyIdleBtn");
        game.Until<BuyIdleRewardUI>(seconds: 2);
    }

    [Fact]
    public void A_step_without_a_row_or_a_target_does_nothing()
    {
        using var game = TestGame.AtHome(20);
        game.Expect("has no \"fightBtn/nowhere\"");
        // Has no row at all, while the next step has a row whose target cannot be found. The
        // second would pause the game, so the clock must still be running afterwards.
        Guide.Fire(Other, Home);
        Fire(new ForceGuideTrigger { PausesGame = true }, "fightBtn/nowhere");
        AssertNothingIsLeft(game);
    }

    [Fact]
    public void A_question_can_be_answered_above_the_mask_and_the_step_goes_on()
    {
        using var game = TestGame.AtHome(20);
        Fire(new ForceGuideTrigger(), "fightBtn");
        var answered = false;
        // Unlike the popup among the mishaps above, a question does not stop the step; it is
        // answered over the mask.
        UIManager.Instance.Show1ButtonTips("", "Try again?", () => answered = true, isCloseBg: false);
        game.Press("rightBtn");
        game.Play(2);
        Assert.True(answered);
        Assert.Equal(Step, Guide.Running);
    }

    [Fact]
    public void Waiting_popups_stay_back_until_the_step_has_ended()
    {
        using var game = TestGame.AtHome(20);
        Fire(new DescriptionTrigger(), "");
        // Queued while the step is running, so it must wait. It is expected as soon as the step
        // has been completed by its button.
        UIManager.Instance.ShowPopuWithPendingInMainchrome(typeof(BuyIdleRewardUI).FullName!);
        game.Play(2);
        Assert.False(game.Shows<BuyIdleRewardUI>());
        game.Press("guideTriggerBtn");
        Assert.True(Guide.IsCompleted(Step));
        Assert.True(game.Shows<BuyIdleRewardUI>());
    }

    [Fact]
    public void Of_the_steps_of_a_form_that_opens_the_highest_that_is_due_starts()
    {
        using var game = TestGame.AtHome(20);
        // Step wins with 9 over 5. The one with 20 ranks higher but is not due, so priority counts
        // only among those that are.
        foreach (var (id, priority, isDue) in new[] { (Other, 5, true), (Step, 9, true), (903, 20, false) })
        {
            // Row ties a step to the home page and to a start by hand, so both are replaced to
            // make the opening of the popup start it.
            var row = Row(id, GuideType.SoftTips, "closeBtn");
            (row.RelateUiName, row.TriggerType, row.TriggerPrior) = (nameof(BuyIdleRewardUI), (int)TriggerType.OpenUI, priority);
            GuideManager.Instance.Add(row, new SoftTipsTrigger { When = _ => isDue });
        }
        game.Press("buyIdleBtn");
        Assert.Equal(Step, Guide.Running);
        Assert.False(Mask.IsShow());
        game.Press("closeBtn");
        AssertNothingIsLeft(game);
    }

    [Fact]
    public void A_popup_step_that_is_closed_without_its_button_stops()
    {
        using var game = TestGame.AtHome(20);
        GuideManager.Instance.Add(Row(Step, GuideType.SingleWindow, nameof(BuyIdleRewardUI)), new PopupWindowTrigger());
        Guide.Fire(Step, Home);
        Guide.CheckPoint();
        game.Play(2);
        Assert.Equal(Step, Guide.Running);
        // Escape closes the popup without its own button being used, and the step must not go on
        // waiting for that button.
        game.Key("Escape");
        game.Play(1.5);
        AssertNothingIsLeft(game);
    }

    [Theory]
    [InlineData(GuideStep.DrawCard, 19, false)]
    [InlineData(GuideStep.DrawCard, 20, true)]
    [InlineData(GuideStep.Ventures, 20, false)]
    public void Some_steps_come_again_after_they_have_ended(int step, int clearedLevels, bool completed)
    {
        // The courses are emptied first, so that a completion found below can come only from
        // ending the step here.
        using var game = TestGame.AtHome(clearedLevels, player => player.Courses.Clear());
        GuideManager.Instance.EndGuideEntity(step);
        Assert.Equal(completed, Guide.IsCompleted(step));
    }

    [Fact]
    public void A_completion_that_the_server_has_missed_is_told_again()
    {
        using var game = TestGame.AtHome(5);
        GuideManager.Instance.SaveToServer(Step);
        game.Play(1);
        // Only the server forgets the step. After the restart the client must still know it and
        // send it again.
        game.Change(player => player.Courses.Remove(Step));
        game.StartAgain();
        game.UntilHome();
        Assert.True(Guide.IsCompleted(Step));
        game.Play(1);
        game.OnServer(player => Assert.Contains(Step, player.Courses));
    }

    /// <summary>
    /// Makes a row that starts only when fired by hand. The path is looked up within the home page.
    /// </summary>
    static Tab_Guide Row(int id, GuideType kind, string path) => new()
    {
        Id = id, GuideType = (int)kind, TriggerType = (int)TriggerType.Manual, RelateUiName = nameof(HomePage),
        RelateComponentPath = path, TipsMsg = "guide_tap_to_continue", TipsType = (int)TipsType.Man,
    };

    /// <summary>
    /// Takes a trigger of the forced kind or one derived from it. The step is registered before it
    /// is fired, since firing needs its row.
    /// </summary>
    static void Fire(ForceGuideTrigger trigger, string path)
    {
        GuideManager.Instance.Add(Row(Step, GuideType.ForceGuide, path), trigger);
        Guide.Fire(Step, Home);
    }

    /// <summary>
    /// Checks everything a step may have taken, whichever of it the trigger asked for, so it fits
    /// forced, soft and popup steps alike.
    /// </summary>
    static void AssertNothingIsLeft(TestGame game)
    {
        Assert.Null(Guide.Running);
        Assert.False(Mask.IsShow());
        Assert.False(game.Shows<GuideTips>());
        Assert.False(GuideManager.Instance.IsLockCameraRotate);
        Assert.Equal(1, Time.Scale);
    }
}
