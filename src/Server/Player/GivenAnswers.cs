using Com;
using Google.Protobuf;

namespace OrvServer;

/// <summary>
/// The last answers to what a player's client may ask again, because the connection broke before it heard them. They are held
/// in memory alone: client and server are one program, so that no request outlives them.
/// </summary>
sealed class GivenAnswers
{
    const int Most = 50;
    const long Longest = 7 * GameDay.Day; // the question to retry may stay open over a weekend

    static readonly byte[] sKnown = new HeaderParseWrapper { WsHeader = new() { IsKnown = true } }.ToByteArray();

    readonly List<Given> mGiven = [];

    /// <summary>What the request of this number was answered; null if it is new, or has no number.</summary>
    public byte[]? Find(long number) => number == 0 ? null : mGiven.Find(given => given.Number == number)?.Answer;

    public void Keep(long number, byte[] answer, long now)
    {
        if (number == 0) return;
        mGiven.RemoveAll(given => given.At < now - Longest);
        if (mGiven.Count == Most) mGiven.RemoveAt(0);
        mGiven.Add(new(number, answer, now));
    }

    /// <summary>The player's data have gone out as a whole, with all that these answers have given and taken.</summary>
    public void NoteLogin()
    {
        for (var i = 0; i < mGiven.Count; i++) mGiven[i] = mGiven[i] with { Answer = [.. mGiven[i].Answer, .. sKnown] };
    }

    sealed record Given(long Number, byte[] Answer, long At);
}
