using System.Text.Json;
using OrvEngine;

namespace OrvGame;

/// <summary>Asks our own server for what an outside service would keep: a purse, a wallet, a name.</summary>
public sealed class PracticeService : Singleton<PracticeService>
{
    int mUnanswered;

    PracticeService() { }

    /// <summary>An answer is on its way. The practice page waits for it, so that nothing is paid twice.</summary>
    public bool IsBusy => mUnanswered > 0;

    /// <param name="onFail">Gets the key of a text that says why; without it the player is shown that text.</param>
    public void Ask<TReply>(IPracticeRequest<TReply> request, Action<TReply> onReply, Action<string>? onFail = null)
        where TReply : class
    {
        var kind = request.GetType();
        var call =
            new PracticeCall(Global.UserId, Global.Session, JsonSerializer.SerializeToElement(request, kind, PracticeWire.Json));
        var url = NetworkConnectionManager.Instance.server_main_address + PracticeWire.Path + kind.Name;
        var fail = onFail ?? PracticePageUI.ShowProblem;
        mUnanswered++;
        Network.Exchange(HttpMethod.Post, url, JsonSerializer.SerializeToUtf8Bytes(call, PracticeWire.Json), body =>
        {
            mUnanswered--;
            var (reply, refusal) = Read<TReply>(body);
            if (reply != null) onReply(reply);
            else fail(refusal ?? PracticeWire.Failed);
        }, reason =>
        {
            mUnanswered--;
            Log.Warn($"{url}: {reason}");
            fail(PracticeWire.Failed);
        });
    }

    static (TReply? Reply, string? Refusal) Read<TReply>(byte[] body) where TReply : class
    {
        try
        {
            var answer = JsonSerializer.Deserialize<PracticeAnswer>(body, PracticeWire.Json);
            return (answer?.Reply is { } reply ? reply.Deserialize<TReply>(PracticeWire.Json) : null, answer?.Refusal);
        }
        catch (JsonException unreadable)
        {
            Log.Warn($"The answer of a practice service is unreadable: {unreadable.Message}");
            return default;
        }
    }
}
