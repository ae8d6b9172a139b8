/*
 * Sends framed requests straight to a Game and checks the answers against the player it has saved.
 * The constructor loads the tables, opens a save in a temporary folder and creates one account
 * with three Militia and a Slinger added to its bag. xUnit makes a new instance for each test row,
 * so no row sees another's save. Ask is for requests that must succeed, while Answer gives the raw
 * frames, refusals included.
 */
using Com;
using Google.Protobuf;
using Logic;
using OrvServer;

namespace OrvTests;

/// <summary>What the server allows and pays, asked without a network.</summary>
public sealed class ServerRulesTests : IDisposable
{
    const int Militia = 111070101, Slinger = 111080101;

    readonly string mFolder = Directory.CreateTempSubdirectory("dunmarch-rules-").FullName;
    readonly Game mGame;
    readonly long mUser;

    public ServerRulesTests()
    {
        // The tables come first, since the game and the new player are made after them.
        ServedTables.Load(TestServer.Content);
        mGame = new Game(SaveFile.Open(mFolder, DateTimeOffset.UnixEpoch, out _), new TestClock(), _ => { });
        var player = Player.Begin(0);
        player.Bag.Add([(Militia, 3), (Slinger, 1)], 0);
        mUser = mGame.WithAccounts(save => save.CreateAccount("device", player.Save()));
    }

    public void Dispose()
    {
        // The game is closed before the folder that holds its save is deleted.
        mGame.Dispose();
        Directory.Delete(mFolder, recursive: true);
    }

    /// <summary>
    /// A kill pays 10 coins times the percentage, plus the extra: 2 kills at 150 % with 2 extra
    /// give 2 * (15 + 2) = 34. Huge figures must end at the cap of 300 instead of overflowing, and
    /// negative kills pay nothing.
    /// </summary>
    [Theory]
    [InlineData(3, 100, 0, 30)]
    [InlineData(2, 150, 2, 34)]
    [InlineData(50, 100, 0, 300)] // the most that a lost fight pays
    [InlineData(int.MaxValue, int.MaxValue, int.MaxValue, 300)]
    [InlineData(-5, 100, 0, 0)]
    public void A_lost_fight_pays_for_kills(int kills, int percent, int extra, int coins)
    {
        var paid = Ask("logic-finish_level", new C2S_FinishLevel
        {
            LevelIdx = 1, KilledUnits = { [1110702] = kills }, KilledRewardAddition = percent, KilledRewardBase = extra,
        }, S2C_FinishLevel.Parser);

        Assert.Equal(coins, paid.Items.Sum(item => item.Count));
        Assert.Equal(0, Saved.ClearedLevel);
    }

    [Fact]
    public void A_fight_reported_again_after_a_new_login_is_not_paid_again()
    {
        var fight = new C2S_FinishLevel { LevelIdx = 1, KilledUnits = { [1110702] = 1 }, KilledRewardAddition = 100 };
        int Report() => Ask("logic-finish_level", fight, S2C_FinishLevel.Parser).Items.Count;

        Assert.Equal(1, Report());
        Ask("account-login", new Account.C2S_Login(), Account.S2C_Login.Parser);
        Assert.Equal(0, Report());
        // This event announces a new fight, which a login does not. Only after it is the very same
        // report paid again.
        Ask("logic-task_event_collector", new C2S_TaskEventCollector { EventType = "stage:battle" },
            S2C_TaskEventCollector.Parser);
        Assert.Equal(1, Report());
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
        // Steps are parted by spaces and the two cards of a step by a plus. In "1+4 5+6 r2+r2" two
        // merges make cards of rank 2 and the third joins them, so only the rank 3 card is sent
        // and only cards from the bag count as consumed.
        var request = new C2S_CombineSoldier();
        foreach (var step in steps.Split(' '))
            request.SoldierCombines.Add(new SoldiersCombine { Soldiers = { step.Split('+').Select(Card) } });
        var before = Saved.Save();
        var answers = Answer("logic-combine_soldier", request);

        if (ranks == null)
        {
            Assert.Equal(1000, WSCommonRes.Parser.ParseFrom(Assert.Single(answers)).Common.Errcode);
            // One bad step undoes the whole request: in "4+5 r2+6" the first merge is sound, yet
            // nothing of it is saved.
            Assert.Equal(before, Saved.Save());
            return;
        }
        // The client needs the new cards before it hears that the merge is done.
        var made = S2C_AddItems.Parser.ParseFrom(answers[0]).Items;
        // The last two digits of a soldier's template are its rank: 111070102 is a Militia of rank
        // 2.
        Assert.Equal(ranks, string.Join(' ', made.Select(item => item.TempID % 100)));
        var reply = S2C_CombineSoldier.Parser.ParseFrom(answers[1]);
        Assert.Equal(consumed, string.Join(' ', reply.ConsumeSoldiers.Select(item => item.ID)));
        Assert.All(made, item => Assert.Contains(item, Saved.Bag.Items));
        Assert.Contains(Saved.Formations[0].Row.SelectMany(row => row.Col), place => made.Any(item => item.ID == place.ID));

        // An "r" card has a template but no ID, so the server has to find it itself. For "1+4
        // r1+6" it takes card 5 out of the bag.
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
        var place = new Formation.Types.Pos { ID = id, TempID = template };
        var formation = new Formation { Row = { new Formation.Types.Row { Col = { place } } } };
        var answer = Answer("logic-save_formationlist", new C2S_SaveFormationList { Formations = { [type] = formation } })[0];

        Assert.Equal(error, WSCommonRes.Parser.ParseFrom(answer).Common?.Errcode ?? 0);
        // A refused formation must not be stored. For an unknown type the lookup gives null, which
        // equals no formation.
        Assert.Equal(error == 0, formation.Equals(Saved.Formations.GetValueOrDefault(type)));
    }

    /// <summary>
    /// The reply is the last frame, and pushes such as new items come before it. Common is filled
    /// only when the request is refused, so it must be null here.
    /// </summary>
    T Ask<T>(string key, IMessage request, MessageParser<T> parser) where T : IMessage<T>
    {
        var frame = Answer(key, request)[^1];
        Assert.Null(WSCommonRes.Parser.ParseFrom(frame).Common);
        return parser.ParseFrom(frame);
    }

    IReadOnlyList<byte[]> Answer(string key, IMessage request) => mGame.Answer(mUser, Game.Frame(key, request));

    /// <summary>
    /// Loads a new Player from the save on each use, so the tests see what was stored and not a
    /// state in memory.
    /// </summary>
    Player Saved => mGame.WithAccounts(save => Player.Load(mUser, save.LoadPlayer(mUser)));
}
