/*
 * Checks what the server makes of reports from a client: finished fights, merged soldiers and
 * saved formations. The claims in a request are held against the stage's enemies and the player's
 * bag, and a claim is either cut down to what is allowed or refused as a whole. The merge and
 * formation tests share WithCards, whose cards get fixed numbers that the test data relies on.
 * Replies, pushes and the saved player are compared with each other, because client and server
 * have to agree on them.
 */
using Logic;

namespace OrvTests;

/// <summary>Stages, merges and formations: what the server allows and pays.</summary>
public class ServerRulesTests
{
    const int Slinger = 111080101;

    /// <summary>
    /// A kill pays 10 coins times the percentage, plus the extra: two at 150 percent with 2 extra
    /// make 2 * (15 + 2) = 34. The largest values are held at three kills, 150 percent and 2 extra,
    /// so 3 * 17 = 51, without an overflow. A negative count pays nothing.
    /// </summary>
    [Theory]
    [InlineData(1110702, 3, 100, 0, 30)]
    [InlineData(1110702, 2, 150, 2, 34)]
    [InlineData(1110702, 50, 100, 0, 30)] // stage 1 has three soldiers
    [InlineData(1111502, 3, 100, 0, 0)] // and none of these
    [InlineData(1110702, int.MaxValue, int.MaxValue, int.MaxValue, 51)]
    [InlineData(1110702, -5, 100, 0, 0)]
    public void A_lost_fight_pays_for_the_kills_that_its_stage_allows(int unit, int kills, int percent, int extra, int coins)
    {
        using var game = new ServerGame();
        var paid = game.Ask("logic-finish_level", new C2S_FinishLevel
        {
            LevelIdx = 1, KilledUnits = { [unit] = kills }, KilledRewardAddition = percent, KilledRewardBase = extra,
        }, S2C_FinishLevel.Parser);

        Assert.Equal(coins, paid.Items.Sum(item => item.Count));
        Assert.Equal(0, game.Saved.ClearedLevel);
    }

    [Fact]
    public void A_video_doubles_the_coins_of_a_fight_once()
    {
        using var game = new ServerGame();
        var fight = new C2S_FinishLevel
        {
            LevelIdx = 1, IsSucessed = true, KilledUnits = { [1110702] = 3 }, KilledRewardAddition = 100,
        };
        long Double() => game.Ask("logic-finish_level_rv", new C2S_FinishLevelRV { LevelIdx = 1 }, S2C_FinishLevelRV.Parser)
            .Items.Sum(item => item.Count);

        // Without a fight before it there is nothing to double. After the fight the video brings
        // 30, the three kills at 10 each, and the second video finds that already used up.
        Assert.Equal(0, Double());
        game.Ask("logic-finish_level", fight, S2C_FinishLevel.Parser);
        Assert.Equal((30, 0), (Double(), Double()));
    }

    [Theory]
    [InlineData(14, 0)]
    [InlineData(15, 4)]
    [InlineData(16, 0)]
    public void A_chapter_is_paid_with_its_last_stage(int stage, int rewards)
    {
        // The stage before is cleared, so the win is a first clear of the next stage. Of the three
        // tried, stage 15 alone ends a chapter.
        using var game = new ServerGame(player => player.ClearedLevel = stage - 1);
        var fight = new C2S_FinishLevel { LevelIdx = stage, IsSucessed = true };
        Assert.Equal(rewards, game.Ask("logic-finish_level", fight, S2C_FinishLevel.Parser).ChapterRewards.Count);
    }

    // The bag holds Militia 1, 4, 5, 6 and Slinger 7. "r2" is a Militia of rank 2 that the client has merged itself.
    [Theory]
    [InlineData("1+4", "2", "1 4")]
    [InlineData("1+4 5+6 r2+r2", "3", "1 4 5 6")]
    [InlineData("1+4 r1+6", "2 2", "1 4 5 6")]
    [InlineData("1+7", null, "")]
    [InlineData("1+1", null, "")]
    [InlineData("1+99", null, "")]
    [InlineData("4+5 r2+6", null, "")]
    public void Two_equal_soldiers_become_one_of_the_next_rank(string steps, string? ranks, string consumed)
    {
        using var game = WithCards();
        var request = new C2S_CombineSoldier();
        // Later steps may use what earlier ones made, so their order is kept. In "1+4 5+6 r2+r2"
        // the first two steps give the pair for the third, and the player ends with a single card
        // of rank 3.
        foreach (var step in steps.Split(' '))
            request.SoldierCombines.Add(new SoldiersCombine { Soldiers = { step.Split('+').Select(Card) } });

        if (ranks == null)
        {
            // One bad step refuses the whole request. In "4+5 r2+6" the first step is right, but
            // the second joins rank 2 with rank 1.
            Assert.Equal(1000, game.Refusal("logic-combine_soldier", request));
            return;
        }
        var reply = game.Ask("logic-combine_soldier", request, S2C_CombineSoldier.Parser);
        // The client needs the new cards before it hears that the merge is done.
        var made = S2C_AddItems.Parser.ParseFrom(game.Pushes["logic-add_items"]).Items;
        // The last two digits of a template are the rank. Cards that were made and used up within
        // the same request do not appear, neither here nor among those consumed.
        Assert.Equal(ranks, string.Join(' ', made.Select(item => item.TempID % 100)));
        Assert.Equal(consumed, string.Join(' ', reply.ConsumeSoldiers.Select(item => item.ID)));
        Assert.All(made, item => Assert.Contains(item, game.Saved.Bag.Items));
        // A soldier that stood in the first formation is used up by the merge, so a new card has
        // to be found there under its own number.
        Assert.Contains(game.Saved.Formations[0].Row.SelectMany(row => row.Col),
            place => made.Any(item => item.ID == place.ID));

        // A card named with "r" has no ID, as the server has not numbered it yet, and is known by
        // its template alone. In "r1+6" the server picks a fitting card from the bag itself, which
        // is number 5.
        static Item Card(string name) => name[0] == 'r' ? new Item { TempID = Militia - 1 + int.Parse(name[1..]), Count = 1 }
            : new Item { ID = ulong.Parse(name), TempID = name == "7" ? Slinger : Militia, Count = 1 };
    }

    [Theory]
    [InlineData(0, 1, Militia, 0)]
    [InlineData(0, 1, Slinger, 1000)] // not what this card is
    [InlineData(0, 2, 2000001, 1000)] // no soldier
    [InlineData(0, 99, Militia, 1000)]
    [InlineData(77, 1, Militia, 1000)]
    public void Formations_take_only_cards_that_the_player_owns(int type, ulong id, int template, int error)
    {
        using var game = WithCards();
        var place = new Formation.Types.Pos { ID = id, TempID = template };
        var formation = new Formation { Row = { new Formation.Types.Row { Col = { place } } } };
        var request = new C2S_SaveFormationList { Formations = { [type] = formation } };

        Assert.Equal(error, game.Refusal("logic-save_formationlist", request));
        // An accepted formation is stored exactly as it was sent. After a refusal the slot holds
        // something else or nothing, and comparing a message with null gives false.
        Assert.Equal(error == 0, formation.Equals(game.Saved.Formations.GetValueOrDefault(type)));
    }

    /// <summary>
    /// The order of the goods matters, since the cards are numbered as they are added: the three
    /// Militia become 4 to 6 and the Slinger 7.
    /// </summary>
    static ServerGame WithCards() => new(player =>
    {
        player.ClearedLevel = 4;
        player.Bag.Add([(Militia, 3), (Slinger, 1)], 0);
    });
}
