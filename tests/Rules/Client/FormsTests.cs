/*
 * Checks how UIManager opens, stacks, hides and closes forms, and how the mask sheet, taps,
 * Escape, toasts, confirmations, rewards and bubbles behave on top of that. A test builds a
 * FormStage, adds bare forms with FormStage.AddForm or uses the game's own, acts through the
 * manager, notifications or simulated input, and lets frames pass before it looks. The stage has
 * to exist before forms are added or shown. UIManager.Instance and its like are static, so the
 * collection keeps these tests from running beside others of the same collection.
 */
using System.Numerics;
using OrvEngine;

namespace OrvTests;

[Collection("host")]
public class FormsTests
{
    static UIManager Forms => UIManager.Instance;

    // "+X" opens a form, "-X" closes it, "<X" closes it and shows what it hid, "tap" falls beside the form in front.
    // What shows then, from back to front with its sorting order, and the mask's.
    [Theory]
    [InlineData("+Hub", "Hub 105, MainChromeUI 205", 103)]
    [InlineData("+Hub +Hub2", "Hub2 105, MainChromeUI 205", 103)]
    [InlineData("+Hub +Screen", "Screen 305", 303)]
    [InlineData("+Hub +Screen -Screen", "", 103)]
    [InlineData("+Hub +Screen <Screen", "Hub 105, MainChromeUI 205", 103)]
    [InlineData("+Screen +Popup +Screen2 <Screen2", "Screen 305, Popup 405", 403)]
    [InlineData("+Screen +Screen2 +Popup <Screen2", "Screen 305, Popup 405", 403)]
    [InlineData("+Hub +Screen +Busy <Screen", "Hub 105, MainChromeUI 205, Busy 800", 798)]
    [InlineData("+Popup +Screen <Screen", "Popup 405", 403)]
    [InlineData("+Screen +Popup +Popup2", "Screen 305, Popup 405, Popup2 410", 408)]
    [InlineData("+Screen +Popup +Popup2 +Popup", "Screen 305, Popup2 410, Popup 415", 413)]
    [InlineData("+Screen +Busy +Screen2", "Screen2 305, Busy 800", 303)]
    [InlineData("+Screen +Screen2 +Screen +Screen2 +Popup", "Screen2 305, Popup 405", 403)]
    [InlineData("+Popup +Unmasked", "Popup 405, Unmasked 410", 403)]
    [InlineData("+Screen +Unmasked +Popup -Popup", "Screen 305, Unmasked 405", 303)]
    [InlineData("+Popup +Open", "Popup 405, Open 410", null)]
    [InlineData("+Screen +Popup tap", "Screen 305", 303)]
    [InlineData("+Screen tap", "Screen 305", 303)]
    [InlineData("+Screen -Screen", "", null)]
    [InlineData("+Nobody -Popup", "", null)]
    public void Forms_hide_and_cover_one_another(string steps, string shown, int? mask)
    {
        using var stage = new FormStage();
        // This form is never opened by a step, yet it shows above Hub or Hub2 and goes when a
        // window hides them.
        FormStage.AddForm("MainChromeUI", UIFormType.FixedParent);
        foreach (var (name, type) in new[]
        {
            ("Hub", UIFormType.Fixed), ("Hub2", UIFormType.Fixed), ("Screen", UIFormType.Window), ("Screen2", UIFormType.Window),
            ("Popup", UIFormType.PopUp), ("Popup2", UIFormType.PopUp), ("Busy", UIFormType.ModalWindow),
        })
            FormStage.AddForm(name, type);
        // The two popups differ in what they do to the mask: over "Popup" the first leaves it at
        // 403, under "Popup", while the second makes it vanish.
        FormStage.AddForm("Unmasked", UIFormType.PopUp, UIFormLucenyType.None);
        FormStage.AddForm("Open", UIFormType.PopUp, UIFormLucenyType.Pentrate);

        // Both "-" and "<" end in CloseUI and differ only in showStackTop. After "+Hub +Screen"
        // the hub is hidden; "-Screen" leaves it hidden and the screen empty, "<Screen" brings it
        // back at 105.
        foreach (var step in steps.Split(' '))
            if (step[0] == '+') Forms.ShowUI(step[1..]);
            else if (step == "tap") Forms.CloseCurrentUIByClickBlackBg();
            else Forms.CloseUI(step[1..], showStackTop: step[0] == '<');

        // Only active forms are listed, so a hidden one is missing from the text. A popup that is
        // opened again moves to the front with a new order: after 405 and 410 the first one gets
        // 415.
        var forms = Forms.transRoot!.Object.GetAllInChildren<UIBase>(inactive: false)
            .Select(form => (form.Name, Order: form.GetCurrentRenderSorting()));
        Assert.Equal(shown, string.Join(", ", forms.OrderBy(form => form.Order).Select(form => $"{form.Name} {form.Order}")));
        var sheet = UIBgMaskManager.Instance;
        // An inactive sheet counts as null. Where it shows, it lies 2 below the form it belongs
        // to, as 303 under 305 or 798 under 800.
        Assert.Equal(mask, sheet.Object.ActiveInTree ? sheet.GetComponent<Canvas>()!.SortingOrder : null);
    }

    [Fact]
    public void A_tap_beside_popups_closes_one_that_was_seen()
    {
        using var stage = new FormStage();
        foreach (var name in new[] { "Popup", "Popup2" })
        {
            FormStage.AddForm(name, UIFormType.PopUp);
            Forms.ShowUI(name);
        }
        Frames.Run(.1f, passed: 2); // of a long frame nobody has seen anything
        var left = "";
        // The tap after .1 closes nothing, the one after a further .5 closes Popup2. Popup was
        // open all along but covered, and still needs its own time: after .4 it stays, after .5
        // more it goes.
        foreach (var wait in new[] { .1, .5, .4, .5 })
        {
            stage.Play(wait);
            Hands.Press("uiMaskPanel");
            stage.Frame(2);
            // The dot ends the entry of a tap, so a tap that leaves no popup adds a dot alone.
            left += $"{Forms.GetPopUpTopUIName()}.";
        }
        Assert.Equal("Popup2.Popup.Popup..", left);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_tap_beside_a_popup_or_Escape_first_ends_the_typing_in_it(bool byTap)
    {
        using var stage = new FormStage();
        Forms.ShowUI<GuildMenuUI>();
        var field = Scenes.Find<GuildCreateUI>()!.guildNameInputFiled;
        field.Focus();
        field.Type("Rowanguard");
        // The first attempt only takes the focus from the field; the text and the form must
        // survive it.
        Leave();
        Assert.Equal((true, false, "Rowanguard"), (Forms.IsUIShown<GuildMenuUI>(), field.Typing, field.Value));
        Leave();
        Assert.False(Forms.IsUIShown<GuildMenuUI>());

        void Leave()
        {
            if (byTap) Forms.CloseCurrentUIByClickBlackBg();
            else Input.FeedKeyUp("Escape");
            stage.Frame();
        }
    }

    /// <summary>
    /// Popups that are asked for while another form is in front are queued and null is returned.
    /// They come out by falling priority, and equal ones in the order they were asked for: D 999, B
    /// 10, then A and C with 0.
    /// </summary>
    [Fact]
    public void Popups_wait_for_the_home_page_the_urgent_ones_first()
    {
        using var stage = new FormStage();
        FormStage.AddForm("Screen", UIFormType.Window);
        FormStage.AddForm("HomePage", UIFormType.Fixed);
        foreach (var (name, priority) in new[] { ("A", 0), ("B", 10), ("C", 0), ("D", 999) })
        {
            FormStage.AddForm(name, UIFormType.PopUp);
            Forms.ShowUI("Screen");
            Assert.Null(Forms.ShowPopuWithPendingInMainchrome(name, null, priority));
        }
        // The queue is not touched while the home page is not in front.
        Assert.Null(Forms.ShowPengdingPopuInHomePage());

        // The form was added under its short name and is found by the name with its namespace too.
        Forms.ShowUI("OrvGame.HomePage");
        var order = "";
        while (Forms.ShowPengdingPopuInHomePage() is { } popup)
        {
            order += popup.Name;
            // As long as one popup is open the next is held back; it has to be closed before the
            // loop can go on.
            Assert.Null(Forms.ShowPengdingPopuInHomePage());
            Forms.CloseUI(popup.Name);
        }
        Assert.Equal("DBAC", order);
        // With the home page in front and nothing queued, the popup opens at once and is returned.
        Assert.NotNull(Forms.ShowPopuWithPendingInMainchrome("A"));
    }

    [Fact]
    public void Rewards_close_by_a_tap_when_all_have_appeared()
    {
        using var stage = new FormStage();
        // The counts 1, 2 and 3 get the ids 4002, 4001 and 4002. Items of one id are added up, so
        // two cells appear: 2 for 4001 and 1 + 3 = 4 for 4002.
        var items = new[] { 1, 2, 3 }.Select(count => new Logic.Item { TempID = 4000 + (count % 2) + 1, Count = count }).ToList();
        var form = Forms.ShowUI<CommonRewardUI>(items)!;
        var rewards = form.GetComponent<CommonRewardUI>()!;
        stage.Frame();
        Assert.Equal(UIManager.WIDTH, ClipRect.Of(form.Rect).Max.X - ClipRect.Of(form.Rect).Min.X, 0.01);
        // The press reaches the mask, but comes while the rewards are still appearing, so the form
        // must stay.
        Assert.True(Hands.Press("uiMaskPanel"));
        stage.Frame();
        stage.Frame();
        Assert.True(form.Active);
        // The tip becomes active once the rewards have appeared; from then on the same press
        // closes the form.
        Assert.True(stage.Until(() => rewards.tipText.Object.Active));
        Assert.Equal(["2", "4"], rewards.scrollContent.Shown.Select(cell => cell.countText.Value));
        Assert.True(Hands.Press("uiMaskPanel"));
        stage.Frame();
        stage.Frame();
        Assert.False(form.Active);
    }

    /// <summary>
    /// New rewards join the open form whether it is still filling or already complete: 100, then
    /// 100 + 50, then 150 + 7.
    /// </summary>
    [Fact]
    public void Rewards_that_come_before_others_are_tapped_away_are_shown_with_them()
    {
        using var stage = new FormStage();
        Assert.Equal(100, Show(100));
        Assert.Equal(150, Show(50));
        Assert.True(stage.Until(() => Scenes.Find<CommonRewardUI>()!.tipText.Object.Active));
        Assert.Equal(157, Show(7));

        long Show(int crowns)
        {
            var form = Forms.ShowUI<CommonRewardUI>(new List<Logic.Item> { new() { TempID = Coins, Count = crowns } })!;
            // Single also fails if the same id was put in a second entry instead of being added to
            // the first.
            return Assert.Single(form.GetComponent<CommonRewardUI>()!.rewardDataList).Count;
        }
    }

    [Theory]
    [InlineData(360, 640)]
    [InlineData(1080, 2400)]
    [InlineData(3840, 1080)]
    public void Night_falls_over_the_whole_window(int width, int height)
    {
        using var stage = new FormStage();
        // The sizes are a small and a tall upright window and a very wide one, shapes in which a
        // cover of fixed size would leave a margin.
        Screen.Size = new(width, height);
        FormStage.AddForm("Popup", UIFormType.PopUp);
        void Covers(string name)
        {
            for (var i = 0; i < 3; i++) stage.Frame();
            // Two opposite corners, one unit inside the window, stand for the whole area; the
            // topmost thing hit there must be the cover.
            foreach (var corner in new[] { Vector2.One, Screen.Size - Vector2.One })
                Assert.Equal(name, PointerEvents.HitAt(corner)?.Name);
        }

        Forms.ShowUI("Popup");
        Covers("uiMaskPanel");
        // The dialog brings a background of its own, which has to lie above the popup's mask.
        Forms.Show1ButtonTips("", "a", null, isCloseBg: false);
        Covers("background");
    }

    /// <summary>
    /// A message is dropped only if it equals the one before it: "a b b" shows a and b, but "a b a"
    /// shows three toasts.
    /// </summary>
    [Theory]
    [InlineData("a a a", "a")]
    [InlineData("a b b", "a b")]
    [InlineData("a b a", "a b a")]
    public void Toasts_come_one_after_the_other(string messages, string shown)
    {
        using var stage = new FormStage();
        foreach (var message in messages.Split(' ')) Forms.EnqueueMsg(message);
        var seen = new List<string>();
        UITopMessagePopup? last = null;
        // The condition also collects. It compares instances and not texts, so a toast that stays
        // for many frames is noted once and a later one with the same text is noted again. It ends
        // at the first look without a toast, so a gap between two of them would cut the list
        // short.
        Assert.True(stage.Until(() =>
        {
            var toasts = Forms.transTopMessage!.Object.GetAllInChildren<UITopMessagePopup>().ToList();
            Assert.InRange(toasts.Count, 0, 1);
            if (toasts.Count == 1 && toasts[0] != last) seen.Add((last = toasts[0]).messageText.Value);
            return toasts.Count == 0;
        }));
        Assert.Equal(shown, string.Join(' ', seen));
    }

    // "+x" asks x, "~x" lets it wait until it is called for, "!" calls for what waits, "ok" answers what shows.
    [Theory]
    [InlineData("+a +b", "a")]
    [InlineData("+a +a ok", "")]
    [InlineData("+a +b ok", "b")]
    [InlineData("+a +b ok ok", "")]
    [InlineData("~a", "")]
    [InlineData("~a !", "a")]
    [InlineData("~a ! !", "a")]
    [InlineData("~a +b", "b")]
    [InlineData("~a +b ok", "a")]
    public void One_question_is_asked_at_a_time(string steps, string shown)
    {
        using var stage = new FormStage();
        foreach (var step in steps.Split(' '))
        {
            // The object is built for "ok" as well, where it goes unused.
            var vo = new ConfirmationVO(step[1..], "", ConfirmationVO.ButtonMask.Right, null, null);
            if (step == "ok") Assert.True(Hands.Press("rightBtn"));
            else ApplicationFacade.Instance.SendNotification(step[0] switch
            {
                '+' => ApplicationFacade.SHOW_CONFIRMATION,
                '~' => ApplicationFacade.ENQUEUE_CONFIRMATION,
                _ => ApplicationFacade.SHOW_CONFIRMATION_DEQUEUE,
            }, vo);
            // Sixty frames let a dialog finish coming or going before the next step presses a
            // button or the texts are read.
            for (var i = 0; i < 60; i++) stage.Frame();
        }
        // A second "+a" while a is showing is not kept, so one "ok" empties the screen; a
        // different question waits and follows. After "~a +b ok" the answer to b also brings up a,
        // without a call for it.
        Assert.Equal(shown, string.Join(' ', Scenes.FindAll<ConfirmationUI>().Select(dialog => dialog.contentPic.Value)));
    }

    [Fact]
    public void An_answer_may_ask_the_next_question_or_keep_the_dialog()
    {
        using var stage = new FormStage();
        var answers = "";
        // This runs inside the first dialog's answer, so closing that dialog must not take the new
        // one with it.
        void AskAgain() => Forms.Show1ButtonTips("", "b", () => answers += "b", isCloseBg: false);
        Forms.Show2ButtonTips("Leave?", "a", AskAgain, () => answers += "no");
        stage.Frame();
        stage.Frame();
        var dialog = Scenes.Find<ConfirmationUI>()!;
        Assert.True(dialog.titleObj.Active);
        // The touch on the background must neither close the dialog nor count as an answer; "a" is
        // still there and answers stays empty.
        dialog.background.GetComponent<Touchable>()!.OnPointerClick(null!);
        Assert.Equal("a", dialog.contentPic.Value);
        dialog.rightBtn.Click();
        stage.Frame();
        stage.Frame();
        var next = Scenes.Find<ConfirmationUI>()!;
        // An empty title hides the title object, and a dialog with one button hides the left one.
        Assert.Equal(("b", false, false), (next.contentPic.Value, next.titleObj.Active, next.leftBtn.Object.ActiveInTree));
        next.rightBtn.Click();
        // Only the second dialog's answer was noted; the first one's "no" never ran.
        Assert.Equal("b", answers);
    }

    // Two dialogs, of which the later one can be closed or has to be answered, over the chat, over a popup that came later, but
    // stays under another one without a way out; what is left before each press.
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void Escape_closes_what_lies_in_front_as_its_cross_or_a_tap_beside_it_would(bool hasClose, bool byTap)
    {
        // The rows give the later dialog a cross, a background that closes, or neither, and the
        // outcome must be the same in all three.
        using var stage = new FormStage();
        foreach (var (content, closes) in new[] { ("a", true), ("b", hasClose) })
        {
            var dialog = Templates.Find(Res.PREFAB_CONFIRMATION_PANEL)!.Instantiate(Forms.transComfirTrans);
            // Content a always has a cross; b has one only if hasClose says so.
            var vo = new ConfirmationVO(content, "", ConfirmationVO.ButtonMask.Right, null, null, hasClose: closes);
            vo.closeClickBg = byTap;
            dialog.GetComponent<ConfirmationUI>()!.Show(vo);
        }
        Forms.ShowUI<GuildMessageUI>();
        Forms.ShowUI<AccountIdentityEmailTips>();
        FormStage.AddForm("Endless", UIFormType.PopUp);
        Forms.ShowUI("Endless");

        // The key cannot do what no finger can.
        Forms.CloseUIInput(this);
        Input.FeedKeyUp("Escape");
        stage.Frame();
        Forms.OpenUIInput(this);

        var shown = "";
        // The presses remove b, then a, then c. The last two change nothing, because "Endless"
        // lies over d and does not close.
        for (var i = 0; i < 5; i++)
        {
            shown += string.Concat(Scenes.FindAll<ConfirmationUI>().Select(dialog => dialog.contentPic.Value));
            shown += (Forms.IsUIShown<GuildMessageUI>() ? "c" : "") + (Forms.IsUIShown<AccountIdentityEmailTips>() ? "d." : ".");
            Input.FeedKeyUp("Escape");
            stage.Frame();
        }
        Assert.Equal("abcd.acd.cd.d.d.", shown);
    }

    /// <summary>
    /// The anchors lie in the middle and close to the borders. The last one asks for a bubble below
    /// although it is itself near the lower border, so the box has to be moved to fit.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(-620, 1100, false)]
    [InlineData(620, 1100, true)]
    [InlineData(600, -1140, true)]
    public void A_bubble_stays_in_the_window_and_goes_with_the_next_touch(int x, int y, bool below)
    {
        using var stage = new FormStage();
        var anchor = new SceneObject("anchor", flat: true);
        anchor.Transform.SetParent(UIManager.Instance.transFixed);
        anchor.Rect.AnchoredPosition = new(x, y);
        var tip = new CommonTipsVO("War Chest", "It fills while you are away and never asks.", anchor.Rect, towardDown: below);
        var form = UIManager.Instance.ShowUI<CommonTips>(tip)!;
        stage.Frame();
        var box = ClipRect.Of(form.GetComponent<CommonTips>()!.contentRoot.Rect);
        // Half the canvas, turned into world units, is the distance from the centre to the
        // borders, in the measure that ClipRect uses.
        var edge = Screen.CanvasSize / Screen.UnitsPerWorld / 2;
        Assert.True(box.Min.X > -edge.X && box.Min.Y > -edge.Y && box.Max.X < edge.X && box.Max.Y < edge.Y, $"{box}");
        Assert.True(form.Active);
        // The touch falls in a corner, away from the bubble, and still closes it.
        Input.FeedDown(0, Vector2.One);
        stage.Frame();
        Assert.False(form.Active);
    }

    [Fact]
    public void A_jump_leads_to_a_form_by_its_name()
    {
        using var stage = new FormStage();
        FormStage.AddForm("Smithy", UIFormType.Window);
        ApplicationFacade.Instance.SendNotification(Commands.JUMP_PAGE_COMMAND, new JumpPageVo("Smithy"));
        // The home page may hint again when the player is back.
        Assert.False(UIManager.Instance.isTaskJumpOtherPage);
        // A name without a form changes nothing, so the form of the first jump stays in front.
        ApplicationFacade.Instance.SendNotification(Commands.JUMP_PAGE_COMMAND, new JumpPageVo("Nowhere"));
        Assert.Equal("OrvGame.Smithy", UIManager.Instance.GetPopUpTopUIName());
    }
}
