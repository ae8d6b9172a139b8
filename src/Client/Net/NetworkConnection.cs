/*
 * Sends HTTP requests through Network.Exchange and decides what follows a failure. Each Do method
 * packs its arguments into a Call, and Reading turns the typed callback into a function that takes
 * raw bytes and says whether it could use them. Attempt sends the Call; a refused answer and a
 * failed transport both end in Fail, which attempts a copy with a higher count or gives up. That
 * count travels in the Call, so requests share no state here.
 */
using System.Text;
using System.Text.Json;
using OrvEngine;

namespace OrvGame;

/// <summary>
/// Plain HTTP requests that try again, by themselves or when the player says so. An answer arrives as text, as bytes or as what
/// its JSON describes. A failure that nobody handles asks the player to try again, unless it is silent.
/// </summary>
public sealed class NetworkConnection : Singleton<NetworkConnection>
{
    /// <summary>
    /// Counts repeats, not attempts: with AutoRetry the first try has count 0 and the repeats 1 to
    /// 5, so the sixth failure in a row is the one reported.
    /// </summary>
    const int MAX_RETRY_COUNT = 5;

    NetworkConnection() { }

    public void DoGet<T>(string url, Action<T>? onSuccess, Action<string>? onFail = null, bool autoRetry = false,
        bool silent = false, bool showLoading = false) =>
        Attempt(new(HttpMethod.Get, url, null, Reading(onSuccess), onFail, autoRetry, silent, showLoading));

    public void DoPost<T>(string url, string body, Action<T>? onSuccess, Action<string>? onFail = null, bool autoRetry = false,
        bool silent = false, bool showLoading = false) =>
        DoPost(url, Encoding.UTF8.GetBytes(body), onSuccess, onFail, autoRetry, silent, showLoading);

    /// <summary>Posts names and values as JSON.</summary>
    public void DoPost<T>(string url, IReadOnlyDictionary<string, string> body, Action<T>? onSuccess,
        Action<string>? onFail = null, bool autoRetry = false, bool silent = false, bool showLoading = false) =>
        DoPost(url, JsonSerializer.Serialize(body), onSuccess, onFail, autoRetry, silent, showLoading);

    public void DoPost<T>(string url, byte[] body, Action<T>? onSuccess, Action<string>? onFail = null, bool autoRetry = false,
        bool silent = false, bool showLoading = false) =>
        Attempt(new(HttpMethod.Post, url, body, Reading(onSuccess), onFail, autoRetry, silent, showLoading));

    /// <summary>Puts a text; what the answer says doesn't matter.</summary>
    public void DoPut(string url, string body, Action? onSuccess, Action<string>? onFail = null, bool autoRetry = false,
        bool silent = false, bool showLoading = false) =>
        Attempt(new(HttpMethod.Put, url, Encoding.UTF8.GetBytes(body), Reading<string>(_ => onSuccess?.Invoke()), onFail,
            autoRetry, silent, showLoading));

    /// <summary>Posts bytes. `take` gets the answer and may refuse it, which counts as a failure.</summary>
    public void DoPut(string url, byte[] body, Func<byte[], bool> take, Action<string>? onFail = null, bool autoRetry = false,
        bool silent = false, bool showLoading = false) =>
        Attempt(new(HttpMethod.Post, url, body, take, onFail, autoRetry, silent, showLoading));

    static void Attempt(Call call)
    {
        if (call.ShowLoading) Notify(ApplicationFacade.SHOW_SCREEN_LOADING);
        Network.Exchange(call.Method, call.Url, call.Body, answer =>
        {
            // Take runs the caller's callback itself, so the loading screen is hidden only after
            // that has returned.
            if (!call.Take(answer)) Fail(call, "The answer is not what was asked for.");
            else if (call.ShowLoading) Notify(ApplicationFacade.HIDE_SCREEN_LOADING);
        }, reason => Fail(call, reason));
    }

    static void Fail(Call call, string reason)
    {
        Log.Warn($"{call.Url}: {reason}");
        // Repeats at once and leaves the loading screen up, since the request isn't over yet.
        if (call is { AutoRetry: true, RetryCount: < MAX_RETRY_COUNT })
        {
            Retry();
            return;
        }
        if (call.ShowLoading) Notify(ApplicationFacade.HIDE_SCREEN_LOADING);
        // A failure callback takes the place of the question, whether silent or not. Without one,
        // a silent request ends with the warning in the log.
        if (call.OnFail != null) call.OnFail(reason);
        else if (!call.Silent)
            NetworkDialogs.AskToRetry("ui_common_desc_01", Retry, subject: call);

        // The player's retries count too. After five automatic ones the next has count 6, so each
        // further failure asks again instead of starting a new automatic series.
        void Retry() => Attempt(call with { RetryCount = call.RetryCount + 1 });
    }

    static Func<byte[], bool> Reading<T>(Action<T>? onSuccess) => answer =>
    {
        object? read = answer;
        if (typeof(T) != typeof(byte[]))
            try
            {
                var text = Encoding.UTF8.GetString(answer);
                read = typeof(T) == typeof(string) ? text : JsonSerializer.Deserialize<T>(text);
            }
            catch (JsonException)
            {
                return false;
            }
        // JSON that says null ends here and counts as a failure, while an empty body passes as
        // bytes or as a string.
        if (read is not T value) return false;
        // Outside the try, so a JsonException from the callback isn't mistaken for an unreadable
        // answer.
        onSuccess?.Invoke(value);
        return true;
    };

    sealed record Call(HttpMethod Method, string Url, byte[]? Body, Func<byte[], bool> Take, Action<string>? OnFail,
        bool AutoRetry, bool Silent, bool ShowLoading)
    {
        public int RetryCount { get; init; }
    }
}
