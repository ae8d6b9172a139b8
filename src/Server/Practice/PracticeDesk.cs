using System.Globalization;
using System.Text.Json;

namespace OrvServer;

/// <summary>
/// Marks the method, in any class of handlers, that answers a question to a practice service:
/// <c>Reply Method(Player player, Request request)</c>. It is saved or undone like any other request.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class PracticeAttribute : Attribute;

/// <summary>A refusal of a practice service that the player is told of in its own words.</summary>
sealed class PracticeRefusal(string textKey) : Refusal(textKey);

/// <summary>Answers in place of stores, wallets and social networks, to players who have a session.</summary>
sealed class PracticeDesk
{
    readonly Dictionary<string, (Type Request, Func<Player, object, object> Handle)> mHandlers = [];
    readonly Game mGame;
    readonly AccountService mAccounts;
    readonly Action<string> mLog;

    public PracticeDesk(Game game, AccountService accounts, Action<string> log)
    {
        (mGame, mAccounts, mLog) = (game, accounts, log);
        foreach (var method in game.Marked<PracticeAttribute>())
            Add(method.Takes[0], (player, request) => method.Call(player, request)!);
    }

    public void Add(Type request, Func<Player, object, object> handle) =>
        mHandlers.Add(PracticeWire.Path + request.Name, (request, handle));

    /// <summary>The answer as JSON, and what has to be pushed to the player who has asked.</summary>
    public (byte[] Answer, long UserId, List<byte[]> Pushes) Answer(string path, byte[] body)
    {
        var (userId, pushes) = (0L, new List<byte[]>());
        PracticeAnswer answer;
        try
        {
            var call = JsonSerializer.Deserialize<PracticeCall>(body, PracticeWire.Json) ?? throw new Refusal("No call");
            userId = Admit(call);
            answer = new(Serve(path, call.Request, userId, pushes));
        }
        catch (PracticeRefusal refusal)
        {
            answer = new(Refusal: refusal.Message);
        }
        catch (UnsavedException)
        {
            answer = new(Refusal: "save_notice_full");
        }
        catch (Exception fault) when (fault is Refusal or JsonException)
        {
            mLog($"{LogText.Of(path)} refused: {LogText.Of(fault.Message)}");
            answer = new(Refusal: PracticeWire.Failed);
        }
        return (JsonSerializer.SerializeToUtf8Bytes(answer, PracticeWire.Json), userId, pushes);
    }

    long Admit(PracticeCall call) =>
        long.TryParse(call.UserId, NumberStyles.None, CultureInfo.InvariantCulture, out var userId)
        && mAccounts.WhyNot(userId, call.Session) == null ? userId : throw new Refusal("No session");

    JsonElement Serve(string path, JsonElement asked, long userId, List<byte[]> pushes)
    {
        if (!mHandlers.TryGetValue(path, out var handler)) throw new Refusal("No such service");
        var request = asked.Deserialize(handler.Request, PracticeWire.Json) ?? throw new Refusal("No request");
        // Written while the player is still held: a reply may show part of the record.
        return mGame.Serve(userId, pushes,
            player => JsonSerializer.SerializeToElement(handler.Handle(player, request), PracticeWire.Json));
    }
}
