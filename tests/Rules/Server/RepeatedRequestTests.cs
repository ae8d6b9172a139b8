/*
 * Sends numbered requests and compares both the answers and the saved player, byte for byte, to
 * show that a number already used changes nothing. Requests holds a sample for each key, and the
 * constructor's player has what those samples need. Send adds the number to the frame, and it is
 * the number, not the content, that tells a repeat from a new request.
 */
using Com;
using Google.Protobuf;
using Logic;
using OrvServer;

namespace OrvTests;

/// <summary>Whatever becomes of a connection, each request of the player counts once, and its answer can be heard again.</summary>
public sealed class RepeatedRequestTests : IDisposable
{
    /// <summary>
    /// Each sample must change the saved player each time it is sent under a new number, or the
    /// NotEqual after "ask" fails. A new entry also needs its means in mGame.
    /// </summary>
    static readonly Dictionary<string, IMessage> Requests = new()
    {
        ["logic-finish_level"] = new C2S_FinishLevel
        {
            LevelIdx = 41, KilledUnits = { [1110702] = 1 }, KilledRewardAddition = 100,
        },
        ["logic-task_event_collector"] = new C2S_TaskEventCollector { EventType = "stage:battle" },
        ["logic-daily_boss_challenge"] = new C2S_DailyBossChallenge { DiffID = 1, IsSucess = true },
        ["logic-daily_money_challenge"] = new C2S_DailyMoneyChallenge { DiffID = 1, IsSucess = true, WinRound = 2 },
        ["logic-sp_dungeon_challenge"] = new C2S_SpeciesDungeonChallenge { LevelID = 101, IsSucess = true },
        ["logic-chest_ad_reward"] = new C2S_ChestAdReward { ChestType = 14 },
        ["logic-lucky_wheel"] = new C2S_LuckyWheel { ItemId = Token },
        ["logic-arena_targets"] = new C2S_ArenaTargets(),
        ["logic-store_purchase"] = new C2S_StorePurchase { Id = "coin_1" },
    };

    const ulong Token = 99;

    readonly ServerGame mGame = new(player =>
    {
        player.ClearedLevel = 40;
        // Added to Items directly to give the item a known ID, which the wheel request has to
        // name.
        player.Bag.Items.Add(new Item { ID = Token, TempID = WheelToken, Count = 9 });
        player.Bag.Add([(Prisms, 200), (4001, 3)], 0);
    });

    public static TheoryData<string> Keys => [.. Requests.Keys];

    // "ask" is a press of the player's, "again" the same request once more, and "login" follows a lost connection.
    [Theory]
    [MemberData(nameof(Keys))]
    public void A_request_counts_once_and_two_that_look_alike_are_two(string key)
    {
        var (number, answer) = (0, WSCommonRes.Parser.ParseFrom([]));
        foreach (var step in "ask again login again again ask login login again".Split(' '))
        {
            var before = mGame.Saved.Save();
            if (step == "login")
            {
                mGame.Login();
                // After a login the repeated answer comes with IsKnown set, so the expected one is
                // changed to match. It stays so until the next "ask" replaces it.
                answer.WsHeader.IsKnown = true;
            }
            else if (step == "again")
            {
                Assert.Equal(answer, WSCommonRes.Parser.ParseFrom(Send(key, number)));
                Assert.Equal(before, mGame.Saved.Save());
            }
            else
            {
                answer = WSCommonRes.Parser.ParseFrom(Send(key, ++number));
                Assert.Null(answer.Common);
                Assert.NotEqual(before, mGame.Saved.Save());
            }
        }

        // A connection that breaks may take several answers with it.
        var last = mGame.Saved.Save();
        // The steps contain three asks, so number 1 is older than the latest answer. It must still
        // not count again.
        Send(key, number: 1);
        Assert.Equal(last, mGame.Saved.Save());
    }

    [Fact]
    public void A_refusal_stays_one_until_the_player_tries_again()
    {
        const string Purchase = "logic-store_purchase";
        mGame.Do(player => player.Bag.Take([(Prisms, 200)]));
        var refused = Send(Purchase, number: 1);
        Assert.NotNull(WSCommonRes.Parser.ParseFrom(refused).Common);
        // The prisms are back, so number 1 could now succeed; it must get the stored refusal all
        // the same. Only number 2 is a new try.
        mGame.Do(player => player.Bag.Add([(Prisms, 200)], 0));
        Assert.Equal(refused, Send(Purchase, number: 1));
        Assert.Null(WSCommonRes.Parser.ParseFrom(Send(Purchase, number: 2)).Common);
    }

    public void Dispose() => mGame.Dispose();

    byte[] Send(string key, long number)
    {
        var numbered = new HeaderParseWrapper { WsHeader = new() { Number = number } };
        // The header is appended behind the frame, and the last message that comes back is taken
        // as the answer.
        return mGame.Answer((byte[])[.. Game.Frame(key, Requests[key]), .. numbered.ToByteArray()])[^1];
    }
}
