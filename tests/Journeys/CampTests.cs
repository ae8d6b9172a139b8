/*
 * Drives the line-up screen with drags, taps and buttons and checks that field, cards and server
 * agree. OpenCamp gives the player the cards a test names and opens the screen, while At, Card and
 * Platform turn cells, cards and platforms into pixels for Drag and Tap. Field and Cards write the
 * state as short strings, such as ". W2" for an empty first cell and a wolf of rank 2 in the
 * second. A merge is made on the client first and sent by SendCombineRequest, so many tests lose
 * the connection in between; StartAgain then shows what the server has kept.
 */
using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvTests;

/// <summary>The army is arranged before a fight, and the server knows of it.</summary>
/// <remarks>No stage pays wolves or archers, so the player has only those that a test gives.</remarks>
[Collection("host")]
public class CampTests
{
    // Between the buttons above the cards.
    static readonly Vector2 sCards = new(480, 440);

    [Fact]
    public void Cards_are_put_on_the_field_moved_replaced_and_taken_back()
    {
        using var game = OpenCamp(clearedLevels: 6, (Archer, 2), (Wolf, 1));
        Assert.Equal(". M", Field());
        game.Press("prefab_camp_soldier_card_new");
        // A press alone sends the archer to the first open cell, and the battle's log counts it as
        // one arrangement.
        Assert.Equal(("A M", 1), (Field(), Battle.Instance.startLog.setFormationCount));

        // To a free cell, to another troop's cell, and back to the cards.
        Drag(game, At(5, 1), At(4, 3));
        // Cell (4, 3) is the seventh open one, so four empty cells stand between M in the second
        // and the archer.
        Assert.Equal(". M . . . . A", Field());
        Drag(game, At(4, 3), At(5, 2));
        // Dropped on another troop, the archer changes places with it, and M goes to the cell he
        // came from.
        Assert.Equal(". A . . . . M", Field());
        Drag(game, At(4, 3), sCards);
        Assert.Equal(". A", Field());
        // M is among the cards now too, but Cards leaves it out and lists only the second archer
        // and the wolf.
        Assert.Equal("A W", Cards());

        // The last one stays, whatever the player does.
        Drag(game, At(5, 2), sCards);
        Assert.Equal(". A", Field());

        // A card from the list takes the place of a troop. Where the list is short, it can be pulled out at once.
        Drag(game, Card(Wolf), At(5, 2));
        // The wolf came from the cards and has no cell to give in exchange, so the archer goes
        // back to the cards.
        Assert.Equal((". W", "A A"), (Field(), Cards()));

        StartAgain(game);
        Assert.Equal((". W", "A A"), (Field(), Cards()));
        Assert.Empty(game.Problems);
    }

    [Theory]
    [InlineData("Escape")]
    [InlineData("notice over the cards")]
    public void Who_leaves_the_field_with_a_troop_in_the_hand_leaves_it_where_it_stood(string how)
    {
        using var game = OpenCamp(clearedLevels: 6, (Wolf, 2));
        Drag(game, Card(Wolf), At(5, 1), hold: 1);
        Drag(game, Card(Wolf), At(4, 1), hold: 1);
        if (how == "Escape") game.Key("Escape");
        game.Play(1);
        // Worked out only after the first Escape has played, because At asks the camera and the
        // field may be seen from elsewhere by then. The field is noted before the troop is picked
        // up.
        var (field, to) = (Field(), how == "Escape" ? At(4, 1) : sCards);
        Input.FeedDown(0, At(5, 1));
        game.Play(.1);
        Input.FeedMove(0, to);
        game.Play(.1);
        Assert.NotNull(CampHand.Troop);
        if (how != "Escape") BattleWays.LeaveAfterTip("ui_arena_tips_29");
        game.Play(.5);
        game.Key("Escape");
        game.Until<HomePage>();
        // The finger is lifted only on the home page, long after the field was left. That late
        // release may neither move the troop nor leave a card floating.
        Input.FeedUp(0, to);
        game.EnterBattle();
        game.Press("campBtn");
        game.Play(1);
        Assert.Equal((field, false), (Field(), Scenes.Find<CampUI>()!.floatingCard.Object.Active));
    }

    /// <remarks>The hand points at the ground behind the head, where another one stands.</remarks>
    [Fact]
    public void A_tap_on_a_soldiers_head_leaves_him_where_he_stands()
    {
        using var game = OpenCamp(clearedLevels: 6, (Wolf, 2));
        Drag(game, Card(Wolf), At(5, 1), hold: 1);
        Drag(game, Card(Wolf), At(4, 1), hold: 1);
        var field = Field();
        // Each pass taps .2 higher, from .8 to about 2.4 above the ground of the cell. The field
        // is compared after every tap, or a second swap could hide the first.
        for (var height = .8f; height < 2.5f; height += .2f)
        {
            Tap(game, Camera.Main!.WorldToScreen(new FormationCell(4, 1).Position + new Vector3(0, height, 0))!.Value);
            Assert.Equal(field, Field());
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Merges_on_the_field_and_among_the_cards_reach_the_server_once(bool connectionBreaks)
    {
        using var game = OpenCamp(clearedLevels: 6, (Wolf, 2), (Archer, 3));
        // The first wolf takes the place of M on (5, 2), and the second, dropped on its like,
        // makes W2.
        Drag(game, Card(Wolf), At(5, 2), hold: 1);
        Drag(game, Card(Wolf), At(5, 2), hold: 1);
        Assert.Equal((". W2", "A A A"), (Field(), Cards()));
        // The pixels are noted before the merge, because the list is one card shorter after it.
        var archers = Scenes.Find<CampUI>()!.ShownCards.Where(card => card.ItemData!.TempID == Archer).Select(Pixel).ToArray();
        Drag(game, archers[0], archers[2], hold: 1);
        Assert.Equal((". W2", "A2 A"), (Field(), Cards()));
        // The new card stays where it was made, although it is the better one.
        var second = Scenes.Find<CampUI>()!.ShownCards.MinBy(card => Vector2.Distance(Pixel(card), archers[1]))!;
        // The last two digits are the rank. With one card less, the merged one lies nearest to
        // where the second archer was, although it was made on the third.
        Assert.Equal(2, second.RankDataId % 100);
        // A refresh could sort the list again and put the better card first; it must leave it in
        // its place.
        UIManager.Instance.RefreshSoon();
        game.Play(.1);
        Assert.Equal(2, second.RankDataId % 100);
        // It flashes when the sparks are gone.
        Assert.Equal((true, false), (second.mergeEffect.Object.Active, second.flashEffect.Object.Active));
        game.Until(() => second.flashEffect.Object.Active);
        Assert.False(second.mergeEffect.Object.Active);

        if (connectionBreaks)
        {
            // The connection breaks right after the request, so the client can't know whether the
            // merge was carried out. In the 8 seconds it logs in again, and the merge must then
            // count neither twice nor not at all.
            CampManager.Instance.SendCombineRequest();
            game.LoseConnection();
            game.Play(8);
            Assert.Equal((". W2", "A2 A"), (Field(), Cards()));
        }
        StartAgain(game);
        Assert.Equal((". W2", "A2 A"), (Field(), Cards()));
    }

    [Fact]
    public void A_notice_that_ends_the_line_up_keeps_what_was_arranged()
    {
        using var game = OpenCamp(clearedLevels: 6, (Wolf, 2), (Archer, 3));
        Drag(game, Card(Wolf), At(5, 2), hold: 1);
        Drag(game, Card(Wolf), At(5, 2), hold: 1);
        // The test sends nothing by hand. Leaving the line-up has to send both the merge and the
        // arrangement, or the restart would show the old army.
        BattleWays.LeaveAfterTip("ui_arena_tips_29", MainContainer.Instance.BackMain);
        game.Press("rightBtn");
        game.UntilHome();
        StartAgain(game);
        Assert.Equal(". W2", Field());
    }

    [Theory]
    [InlineData("Escape")]
    [InlineData("window left")]
    public void What_is_carried_when_the_line_up_is_left_stays_on_the_field(string how)
    {
        using var game = OpenCamp(clearedLevels: 6, (Archer, 1));
        game.Press("prefab_camp_soldier_card_new");
        Input.FeedDown(0, At(5, 1));
        game.Play(.1);
        // The archer is held over the cards in one case and over M in the other, where letting go
        // would take one of the two from the field.
        Input.FeedMove(0, how == "Escape" ? sCards : At(5, 2));
        game.Play(.1);
        if (how == "Escape")
        {
            game.Key("Escape");
            game.Play(1);
            Input.FeedUp(0, sCards);
        }
        else
        {
            // The window is left and entered again while the finger is still down.
            GameHost.Current.Interrupt(true);
            GameHost.Current.Interrupt(false);
        }
        game.Play(.1);
        Assert.Null(CampHand.Troop);
        // M and the archer both keep a cell, so the carried troop went neither to the cards nor
        // into the place of M.
        Assert.Equal(2, CampManager.Instance.GetNotNullFormationCount());
    }

    [Theory]
    [InlineData(false, "A M")]
    [InlineData(true, "A2 M")]
    public void What_is_saved_while_a_login_is_on_its_way_outlives_its_answer(bool merges, string field)
    {
        using var game = OpenCamp(clearedLevels: 6, (Archer, 2));
        game.Press("prefab_camp_soldier_card_new");
        if (merges) Drag(game, Card(Archer), At(5, 1), hold: 1);
        game.LoseConnection();
        BattleWays.Leave();
        // The request has to fall between the login and its answer. That answer can still tell of
        // the army as it was before, and must not wipe out what has been arranged since.
        game.Until(() => NetworkConnectionManager.Instance.LoggingIn, seconds: 8);
        CampManager.Instance.SendCombineRequest();
        game.Play(3);
        Assert.Equal(field, Field());
        StartAgain(game);
        Assert.Equal(field, Field());
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_merge_outlives_the_lost_answer_to_those_before_it()
    {
        using var game = OpenCamp(clearedLevels: 61, (Wolf, 4));
        // Two wolves are dropped on each of the columns 0 and 3, which makes two W2. Column 0 is
        // open here, unlike after 6 levels.
        foreach (var column in new[] { 0, 0, 3, 3 }) Drag(game, Card(Wolf), At(5, column), hold: 1);
        game.LoseAnswerTo("logic-combine_soldier");
        CampManager.Instance.SendCombineRequest();
        // Merges the two W2 into W3 while the answer about their own making is lost. The client
        // has to settle the earlier merges before the server can accept this one.
        Drag(game, At(5, 3), At(5, 0));
        game.Play(15);
        Assert.Equal(("W3 . M", ""), (Field(), Cards()));
        StartAgain(game);
        Assert.Equal(("W3 . M", ""), (Field(), Cards()));
        Assert.Empty(game.Problems);
    }

    /// <remarks>The server sends its new cards ahead of the answer, so they may come through without it.</remarks>
    [Theory]
    [InlineData("logic-add_items")]
    [InlineData("logic-combine_soldier")]
    public void A_merge_by_hand_gives_way_to_all_merges_whose_answer_is_lost(string lost)
    {
        using var game = OpenCamp(clearedLevels: 6, (Wolf, 4));
        Drag(game, Card(Wolf), At(5, 1), hold: 1);
        var wolf = PlayerProxy.Instance.GetItemById(CampManager.Instance.CurFormationData[5, 1]!.uniqueId)!;
        // The same wolf also stands in a second line-up, to show that both the merge by hand and
        // its withdrawal reach line-ups that aren't open.
        CampManager.Instance.GetFormation((int)FormationType.Custom2).Data[5, 1] = CampManager.MakeTroop(wolf);
        game.LoseAnswerTo(lost);
        // The first press opens the question and the second agrees to it.
        game.PressWords("Merge");
        game.PressWords("Merge");
        game.Until(() => !IsLoggedIn, seconds: 5);
        game.Play(.2);
        Drag(game, Card(Wolf), At(5, 1), hold: .5f);
        // For now the client's own merge shows: two of the four wolves have become W2 and two are
        // left.
        Assert.Equal(("W2 M", "W2", "W W"), (Field(), Field(FormationType.Custom2), Cards()));
        game.Play(15);
        // The server had made W3 of all four before its answer was lost. The merge by hand used
        // wolves that were already gone, so its W2 has to give way.
        Assert.Equal(("W3 M", "W3", ""), (Field(), Field(FormationType.Custom2), Cards()));
        StartAgain(game);
        Assert.Equal(("W3 M", "W3", ""), (Field(), Field(FormationType.Custom2), Cards()));
        Assert.Empty(game.Problems);
    }

    /// <remarks>All merges make W3 of the first on the field and W2 of the other.</remarks>
    [Fact]
    public void Line_ups_have_no_gap_where_a_merge_by_hand_gives_way_to_all_merges()
    {
        using var game = OpenCamp(clearedLevels: 6, (Wolf, 6));
        var camp = CampManager.Instance;
        Drag(game, Card(Wolf), At(5, 1), hold: 1);
        Drag(game, Card(Wolf), At(5, 3), hold: 1);
        var other = camp.GetFormation((int)FormationType.Custom2);
        foreach (var column in new[] { 1, 3 })
            other.Data[5, column] =
                CampManager.MakeTroop(PlayerProxy.Instance.GetItemById(camp.CurFormationData[5, column]!.uniqueId)!);
        game.LoseAnswerTo("logic-combine_soldier");
        game.PressWords("Merge");
        game.PressWords("Merge");
        game.Until(() => !IsLoggedIn, seconds: 5);
        game.Play(.2);
        // Empties the first cell of the field. The two merges that follow bring the troop in the
        // third cell to rank 3, with four of the six wolves used.
        Drag(game, At(5, 1), At(5, 3));
        var waiting = PlayerProxy.Instance.GetItemListByTemplateId(Wolf);
        var second = camp.MergeSoldierCard(waiting[0], waiting[1]).newSoldier;
        camp.MergeSoldierCard(second, PlayerProxy.Instance.GetItemById(camp.CurFormationData[5, 3]!.uniqueId)!);
        // On the field the troop stands where it was dropped, in the third cell, but in the other
        // line-up it has the first. Each line-up is therefore left with a different cell empty.
        Assert.Equal((". M W3", "W3"), (Field(), Field(FormationType.Custom2)));
        game.Play(15);
        // The server's own merges return: four wolves make W3 and two make W2. The cell that the
        // merge by hand had emptied must be filled again, the first on the field and the third in
        // the other line-up.
        Assert.Equal(("W3 M W2", "W3 . W2"), (Field(), Field(FormationType.Custom2)));
        StartAgain(game);
        Assert.Equal(("W3 M W2", "W3 . W2"), (Field(), Field(FormationType.Custom2)));
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void All_merges_are_agreed_to_after_the_server_has_named_the_cards_of_those_before()
    {
        using var game = OpenCamp(clearedLevels: 6, (Wolf, 4));
        Drag(game, Card(Wolf), At(5, 1), hold: 1);
        Drag(game, Card(Wolf), At(5, 1), hold: 1);
        CampManager.Instance.SendCombineRequest();
        // The question is opened while the first merge is still on its way. Its answer arrives
        // before the player agrees, so the agreement must reckon with the cards as the server has
        // named them by then.
        CampManager.Instance.AskToMergeAll();
        game.Play(1);
        game.PressWords("Merge");
        game.Play(2);
        Assert.Equal("W3 M", Field());
        StartAgain(game);
        Assert.Equal("W3 M", Field());
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_merge_is_safe_when_the_field_is_left_for_the_shop()
    {
        using var game = OpenCamp(clearedLevels: 6, (Wolf, 2));
        Drag(game, Card(Wolf), At(5, 1), hold: 1);
        Drag(game, Card(Wolf), At(5, 1), hold: 1);
        // No request is sent by the test, so going to the shop must send the merge itself. Wolf +
        // 1 is the card of rank 2, looked up in the player's bag and not on the screen.
        ShopDoors.GoTo(Coins);
        game.Play(3);
        Assert.Equal(1, game.Read(player => player.Bag.Count(Wolf + 1)));
    }

    [Fact]
    public void All_who_wait_behind_a_merge_are_answered()
    {
        using var game = OpenCamp(clearedLevels: 6, (Wolf, 2));
        Drag(game, Card(Wolf), At(5, 1), hold: 1);
        Drag(game, Card(Wolf), At(5, 1), hold: 1);
        var answered = 0;
        // Three requests follow each other without a pause, so the later two find the first under
        // way. Each callback has to run exactly once.
        for (var i = 0; i < 3; i++) CampManager.Instance.SendCombineRequest(() => answered++);
        game.Until(() => answered == 3, seconds: 5);
        Assert.Equal("W2 M", Field());
    }

    /// <remarks>The window that loses its focus, or a line-up that closes, sends the merges while the cards show.</remarks>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_merged_card_is_the_servers_wherever_it_is_when_the_answer_comes(bool inHand)
    {
        using var game = OpenCamp(clearedLevels: 6, (Archer, 3));
        var cards = Scenes.Find<CampUI>()!.ShownCards.Where(card => card.ItemData!.TempID == Archer).Select(Pixel).ToArray();
        Drag(game, cards[0], cards[1], hold: 1);
        if (inHand)
        {
            var card = Card(Archer + 1);
            // Hands are used directly, because Drag would play on until the card had been put
            // down. The answer must come while it is still held.
            Hands.Drag(card, At(5, 1), hold: 1);
            game.Until(() => Scenes.Find<CampHand>()!.CurPickUpSoldierMoveNode != null, seconds: 3);
        }
        Save(game);
        game.Play(2);
        // A tap sends the card to the first open cell, which is also where the hand drops it, so
        // both cases end with the same field.
        if (!inHand) Tap(game, Card(Archer + 1));
        Assert.Equal(("A2 M", "A"), (Field(), Cards()));
        StartAgain(game);
        Assert.Equal(("A2 M", "A"), (Field(), Cards()));
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Merges_that_the_server_refuses_are_taken_back()
    {
        using var game = OpenCamp(clearedLevels: 6, (Wolf, 2));
        game.Expect("combine_soldier failed");
        Drag(game, Card(Wolf), At(5, 1), hold: 1);
        Drag(game, Card(Wolf), At(5, 1), hold: 1);
        Assert.Equal("W2 M", Field());
        // Takes both wolves away on the server before the merge is sent, so that the server has
        // nothing to merge and must refuse.
        Request.Send(ServerClient.Command("del_items", Wolf, 2), "gm_cmd", Sending.Background);
        var refused = false;
        CampManager.Instance.SendCombineRequest(failCallback: () => refused = true);
        game.Until(() => refused, seconds: 5);
        // Taking the merge back doesn't bring the wolves back, for the server has none left. M
        // alone remains.
        Assert.Equal((". M", ""), (Field(), Cards()));
        // After a refusal the next request must still be answered.
        Save(game);
    }

    [Fact]
    public void One_touch_merges_all_that_is_alike_after_the_player_has_agreed()
    {
        using var game = OpenCamp(clearedLevels: 6, (Wolf, 4), (Archer, 5));
        Drag(game, Card(Wolf), At(5, 2), hold: 1);
        game.PressWords("Merge");
        Assert.True(game.Shows<CampTipsUI>());
        // Closing the question is a no: field and cards have to stay as they were.
        Scenes.Find<CampTipsUI>()!.closeBtn.Click();
        Assert.Equal((". W", "A A A A A W W W"), (Field(), Cards()));
        game.PressWords("Merge");
        game.PressWords("Merge");
        // The wolf on the field and the three among the cards make W3, which keeps the field's
        // cell. Of the five archers four make A3 and one is left over.
        game.Until(() => Field() == ". W3", seconds: 5);
        Assert.Equal("A3 A", Cards());
        // Grey, it still says why.
        game.PressWords("Merge");
        game.Until(() => Scenes.FindAll<UITopMessagePopup>()
            .Any(toast => toast.messageText.Value == I18N.T("ready_to_fight_tips_02")), seconds: 5);
        StartAgain(game);
        Assert.Equal((". W3", "A3 A"), (Field(), Cards()));
        Assert.Empty(game.Problems);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_merged_troop_stands_where_its_parts_stood_in_all_other_line_ups(bool atOneTouch)
    {
        using var game = OpenCamp(clearedLevels: 61, (Wolf, 4));
        FormationType[] others = [FormationType.Pvp, FormationType.GuildPvpDefense, FormationType.Custom2];
        // Puts the four wolves into column 1 of each of the three line-ups, one to a row.
        foreach (var other in others)
            foreach (var (i, card) in PlayerProxy.Instance.GetItemListByTemplateId(Wolf).Index())
                CampManager.Instance.GetFormation((int)other).Data[i, 1] = CampManager.MakeTroop(card);
        if (atOneTouch)
        {
            game.PressWords("Merge");
            game.PressWords("Merge");
            game.Play(2);
        }
        else
        {
            // The second merge comes while the first is on its way.
            Merge(Wolf);
            CampManager.Instance.SendCombineRequest();
            Merge(Wolf);
            Save(game);
            // The two wolves of rank 2 are merged only after Save has waited for the answer, so
            // this merge starts from cards that the server knows.
            Merge(Wolf + 1);
            Save(game);
        }
        StartAgain(game);
        // Four troops have become one, and index 13 is the open cell where it must stand in each
        // of these line-ups. The count below shows that no part has been left behind.
        Assert.All(others, other => Assert.Equal("W3", Field(other).Split(' ')[13]));
        Assert.Equal(1, CampManager.Instance.GetFormation((int)FormationType.Custom2).GetSoldierCount());
        Assert.Empty(game.Problems);

        static void Merge(int template)
        {
            var cards = PlayerProxy.Instance.GetItemListByTemplateId(template);
            CampManager.Instance.MergeSoldierCard(cards[0], cards[1]);
        }
    }

    [Fact]
    public void After_all_merges_a_long_list_shows_the_best_of_the_new_cards()
    {
        // The pairs become the first and the last card.
        var others = from unit in new[] { Wolf, Archer, Slinger } from rank in Enumerable.Range(2, 8) select (unit + rank, 1L);
        // The 24 single cards only make the list long. They begin at unit + 2, so the new Wolf + 1
        // finds no partner among them, and the pair of Archer + 10 ends as Archer + 11.
        using var game = OpenCamp(clearedLevels: 6, [(Archer + 10, 2), .. others, (Wolf, 2)]);
        CampManager.Instance.AskToMergeAll();
        game.Play(1);
        game.PressWords("Merge");
        game.Until(() => Scenes.Find<CampUI>()!.ShownCards.Any(card => card.flashEffect.Object.Active), seconds: 5);
        var flashing = Scenes.Find<CampUI>()!.ShownCards.Where(card => card.flashEffect.Object.Active);
        // Both pairs give a new card, but of those shown just the better one may flash.
        Assert.Equal([Archer + 11], flashing.Select(card => card.ItemData!.TempID));
    }

    [Fact]
    public void Cards_can_be_merged_without_the_field()
    {
        using var game = OpenCamp(clearedLevels: 6, (Wolf, 4));
        Drag(game, Card(Wolf), At(5, 2), hold: 1);
        Assert.True(CampManager.Instance.HasCanMergeInLibrary());
        CampManager.Instance.AutoMergeCardInLibrary();
        game.Until(() => Cards() == "W2 W", seconds: 5);
        // The wolf on the field stays out of it: only the three cards merge, into W2 and one left
        // over, though that one would match the wolf on the field.
        Assert.Equal((". W", false), (Field(), CampManager.Instance.HasCanMergeInLibrary()));
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void All_troops_but_the_first_are_recalled_and_the_hero_can_stay_at_home()
    {
        using var game = OpenCamp(clearedLevels: 32, (Wolf, 1), (Grusk, 1));
        var camp = CampManager.Instance;
        Drag(game, Card(Wolf), At(5, 1), hold: 1);
        // Makes sure that there is someone to recall, or the wait for a single troop would prove
        // nothing.
        Assert.True(camp.CurFormation.GetSoldierCount() > 1);

        // Merge stands where it stood before the road had opened the buttons behind it.
        var buttons = Scenes.Find<CampUI>()!;
        var place = buttons.mergeBtn.Transform.Position;
        buttons.callbackNode.Active = buttons.smeltNode.Active = false;
        game.Play(.1);
        Assert.Equal(place, buttons.mergeBtn.Transform.Position);
        // Turned on again for the recall that comes next.
        buttons.callbackNode.Active = true;

        game.PressWords("Recall");
        game.PressWords("Recall");
        game.Until(() => camp.CurFormation.GetSoldierCount() == 1, seconds: 5);
        EventManager.Publish(new GameEvents.ChangeHero(PlayerProxy.Instance.GetItemListByTemplateId(Grusk)[0].ID));
        Assert.Single(Battle.Instance.BlueHeroes);
        camp.DownHero((int)FormationType.Pve);
        Assert.Empty(Battle.Instance.BlueHeroes);
        Save(game);
        StartAgain(game);
        Assert.Equal(1, CampManager.Instance.CurFormation.GetSoldierCount());
        // The hero was taken down before the save, so the restart must not bring a hero back.
        Assert.Empty(CampManager.Instance.PveHeroCellList);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_saved_line_up_is_named_arranged_and_fights_for_the_stage()
    {
        using var game = OpenCamp(clearedLevels: 32, (Archer, 1));
        game.Press("formationEditorBtn");
        game.Key("Escape");
        // Escape closes the editor alone and leaves the line-up behind it open.
        Assert.Equal((false, true), (game.Shows<FormationEditorUI>(), game.Shows<CampUI>()));
        game.Press("formationEditorBtn");
        Scenes.Find<FormationEditorUI>()!.formationListObj.GetAllInChildren<FormationEditorItem>().ElementAt(1).itemBtn.Click();
        game.Until(() => CampManager.Instance.CurFormationType == (int)FormationType.Custom1, seconds: 5);
        // The second entry is Custom1, which holds no troops yet.
        Assert.Equal("", Field());
        game.Press("sortBtn");
        game.Press("prefab_camp_soldier_card_new");
        Assert.Equal("A", Field());
        Save(game);
        game.Press("renameBtn");
        Write("much too long");
        game.Press("rightBtn");
        // Only this second name may remain, and without its blank: "Wa ll" is read back as "Wall"
        // after the restart.
        game.Press("renameBtn");
        Write("Wa ll");
        var tiles = Scenes.Find<FormationPlatform>()!;
        game.Until(() => tiles.Reminds, seconds: 3);
        game.Press("closeBtn");
        game.Key("Escape");
        Assert.Equal((false, true), (game.Shows<FormationEditorUI>(), game.Shows<MainBattleUI>()));
        game.Press("fightBtnInOneByOneMode");
        game.Play(1);
        Assert.False(tiles.Reminds);
        game.StartAgain();
        game.Until<HomePage>(seconds: 30);
        // The line-up that fought is now the current one, so the field shows its one archer and no
        // M.
        Assert.Equal("A", Field());
        Assert.Equal("Wall", CampManager.Instance.GetFormationName(FormationType.Custom1));

        // Writes into the field that has the focus, so renameBtn must have been pressed first.
        static void Write(string name)
        {
            var field = (InputField)Input.TextTarget!;
            field.Type(name);
            field.EndTyping();
        }
    }

    [Fact]
    public void A_saved_line_up_that_fights_becomes_the_army_though_the_answer_to_its_merges_is_lost()
    {
        using var game = OpenCamp(clearedLevels: 32, (Archer, 2));
        EventManager.Publish(new GameEvents.ChangeCampFormation(FormationType.Pve, FormationType.Custom1));
        Drag(game, Card(Archer), At(5, 1), hold: 1);
        Drag(game, Card(Archer), At(5, 1), hold: 1);
        // After 32 levels the front row is open from column 0, so (5, 1) is the second open cell
        // here. After 6 levels it is the first.
        Assert.Equal(". A2", Field());
        game.LoseAnswerTo("logic-combine_soldier");
        // The merge is sent on the way out and its answer is lost, yet the fight follows at once.
        // The restart must find Custom1 as the army, with the merged archer in it.
        game.Press("closeBtn");
        game.Press("fightBtnInOneByOneMode");
        game.Play(10);
        StartAgain(game);
        Assert.Equal(". A2", Field());
    }

    [Fact]
    public void Another_hero_leads_and_goes_to_another_platform()
    {
        using var game = OpenCamp(clearedLevels: 6, (Grusk, 1));
        game.Press("closeBtn");
        game.Play(1);
        Tap(game, Platform(HeroSlot.Left));
        game.Until<CampHeroListUI>(seconds: 2);
        var grusk = Scenes.FindAll<BoxCardItem>().First(card => card.GetTemplateID() == Grusk);
        Tap(game, Screen.WorldToScreen(grusk.Transform.Position));
        game.Press("confirmBtn");
        // A hero's TemplateId in battle is the card's id without its last two digits, hence the
        // division by 100.
        Assert.Equal((Grusk / 100, HeroSlot.Left), Hero());
        Drag(game, Platform(HeroSlot.Left), Platform(HeroSlot.Right));
        Assert.Equal((Grusk / 100, HeroSlot.Right), Hero());
        // This time the tap alone moves the hero, with no list to choose from.
        Tap(game, Platform(HeroSlot.Behind));
        Assert.Equal((Grusk / 100, HeroSlot.Behind), Hero());
        StartAgain(game);
        Assert.Equal(Grusk, CampManager.Instance.CurHeroCell?.itemId);

        // Single also makes sure that the hero who led before has left the field.
        static (int, HeroSlot) Hero() => Assert.Single(Battle.Instance.BlueHeroes.Select(hero => (hero.TemplateId, hero.Slot)));
    }

    [Fact]
    public void Line_ups_are_still_saved_after_the_altars_answer_is_lost()
    {
        using var game = OpenCamp(clearedLevels: 61, (Slinger, 3), (Archer, 1), (Coins, 1000000));
        var given = PlayerProxy.Instance.GetItemListByTemplateId(Slinger).TakeLast(3).ToList();
        // This card goes into the altar while it still stands in the Pvp line-up. With the answer
        // lost, that line-up names a card which the server has already used up, and saving must
        // cope with it.
        CampManager.Instance.GetFormation((int)FormationType.Pvp).Data[3, 0] = CampManager.MakeTroop(given[0]);
        game.PressWords("Forge");
        game.Until<SmeltMainUI>();
        game.LoseAnswerTo("logic-compound_soldier");
        SmeltDataProxy.Instance.Smelt(quality: 2, given);
        game.Play(8);
        game.Press("backBtn");
        // A new card stands in all line-ups, so that all are saved.
        CampManager.Instance.AddSoldierToAllFormationByItemsOnlyData(PlayerProxy.Instance.GetItemListByTemplateId(Archer));
        Save(game);
        StartAgain(game);
        Assert.Equal("A . M", Field());
        Assert.Empty(game.Problems);
    }

    // Cells and cards by the unit's letter, and its rank above 1. The open cells begin at the front and the left.
    static string Field()
    {
        var formation = CampManager.Instance.CurFormation;
        // In the line-up state the men in the cells must equal the blue ones in the battle, so
        // each reading of the field also compares the plan with the scene. In other states the
        // comparison is left out.
        var men = formation.Data.Cast<FormationBigCell?>().Sum(troop => troop?.cells.Count ?? 0);
        if (ApplicationFacade.Instance.State == GlobalState.LineUp)
            Assert.Equal(men, Battle.Instance.GetMemberCount(EntityType.Blue));
        return Field(formation.Kind.Type);
    }

    static string Field(FormationType type)
    {
        // Locked cells are skipped, so a position in the string depends on the levels cleared. An
        // empty cell, or a troop without men, gives a dot, and dots at the end are cut off: an
        // archer alone in the second open cell reads ". A", and an empty field is an empty string.
        var formation = CampManager.Instance.GetFormation((int)type);
        return string.Join(' ',
            from place in CampFormation.Places()
            where formation.CellUnlock.Contains(place.Row, place.Column)
            let troop = formation.Data[place.Row, place.Column]
            select troop is { cells.Count: > 0 } ? Letter(troop.GetRankDataId()) : ".").TrimEnd(' ', '.');
    }

    // Whatever has changed them, the button that merges them knows.
    static string Cards()
    {
        // Works without the line-up screen too; then there is no button to compare.
        if (Scenes.Find<CampUI>() is { } camp)
            Assert.Equal(CampManager.Instance.HasCardsToMerge ? "green" : "grey", camp.mergeBtn.Role);
        return string.Join(' ',
            from card in CampManager.Instance.GetSortedCards()
            let letter = Letter(RankIds.OfCard(card.TempID))
            where letter[0] != 'M'
            select letter);
    }

    /// <summary>
    /// The last two digits are the rank, and with 01 in their place the number can be compared with
    /// the unit's first card: Wolf + 2 reads "W3" and Wolf itself "W". Other units, Slinger among
    /// them, read "M" and are therefore missing from Cards.
    /// </summary>
    static string Letter(int rank) => (rank / 100 * 100 + 1) switch { Wolf => "W", Archer => "A", _ => "M" }
        + (rank % 100 > 1 ? rank % 100 : "");

    /// <summary>
    /// Depends on where the camera stands at the moment, so it must be asked again after a change
    /// of screen.
    /// </summary>
    static Vector2 At(int row, int column) => Camera.Main!.WorldToScreen(new FormationCell(row, column).Position)!.Value;

    static Vector2 Platform(HeroSlot slot) =>
        Camera.Main!.WorldToScreen(Battle.GetHeroFormationCell(slot).Position + new Vector3(0, .8f, 0))!.Value;

    /// <summary>
    /// Takes the first shown card of exactly this template, so Wolf finds rank 1 only and Wolf + 1
    /// rank 2. It fails if no such card is shown.
    /// </summary>
    static Vector2 Card(int template) =>
        Pixel(Scenes.Find<CampUI>()!.ShownCards.First(card => card.ItemData!.TempID == template));

    static Vector2 Pixel(SoldierCardUI card) => Screen.WorldToScreen(card.Middle);

    static void Tap(TestGame game, Vector2 at) => Drag(game, at, at);

    /// <summary>
    /// Hold is the time in seconds that the finger rests on the card, as pulling one out of a
    /// longer list needs. The game is played for that time and half a second more, so the drop is
    /// done on return.
    /// </summary>
    static void Drag(TestGame game, Vector2 from, Vector2 to, float hold = 0)
    {
        Hands.Drag(from, to, hold);
        game.Play(.5 + hold);
    }

    static void Save(TestGame game)
    {
        // Returns only when the callback has run and fails after 5 seconds, so it needs a
        // connection that works.
        var saved = false;
        CampManager.Instance.SendCombineRequest(() => saved = true);
        game.Until(() => saved, seconds: 5);
    }

    static void StartAgain(TestGame game)
    {
        // The new start drops all that only the client knew, so later checks see what the server
        // has kept.
        game.StartAgain();
        game.Until<HomePage>(seconds: 30);
    }

    static TestGame OpenCamp(int clearedLevels, params (int Template, long Count)[] cards)
    {
        // The cards are in the bag before the line-up opens. The number of cleared levels decides
        // which cells are open, and so how Field reads.
        var game = TestGame.AtHome(clearedLevels, player => player.Bag.Add(cards, now: 0));
        game.EnterBattle();
        game.Press("campBtn");
        game.Play(1);
        Assert.True(game.Shows<CampUI>());
        return game;
    }
}
