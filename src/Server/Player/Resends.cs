using System.Security.Cryptography;
using Google.Protobuf;

namespace OrvServer;

partial class Player
{
    public Resends Resends { get; set; } = new();
}

/// <summary>
/// Tells a request that the client sends again, because its answer was lost with the connection, from a new one that looks the
/// same.
/// </summary>
public class Resends
{
    const long Unheard = 30 * GameDay.Second; // a client gives up a connection that stays silent for twenty
    const long Awaited = GameDay.Hour; // from the next login on; the player may leave the question to retry open
    const int Most = 20; // that wait for an answer at once

    public record Answered(string Request, long At);

    public List<Answered> Recent { get; set; } = [];
    public List<Answered> Expected { get; set; } = [];

    // True once for each request that had been answered just before a connection ended.
    public bool IsRepeated(IMessage request, long now)
    {
        var hash = Convert.ToHexString(SHA256.HashData(request.ToByteArray())); // reports of fights are long
        Expected.RemoveAll(answered => answered.At < now - Awaited);
        var isRepeated = Expected.Find(answered => answered.Request == hash) is { } repeated && Expected.Remove(repeated);

        // The answer to a repeated request can be lost as well.
        Recent.RemoveAll(answered => answered.At < now - Unheard);
        if (Recent.Count == Most) Recent.RemoveAt(0);
        Recent.Add(new Answered(hash, now));
        return isRepeated;
    }

    // What was expected before still is: the new connection may have ended before the client could send it.
    public void Reconnect(long connectionEnd, long now)
    {
        var unheard = Recent.Where(answered => answered.At >= connectionEnd - Unheard);
        Expected = [.. Expected.Concat(unheard.Select(answered => answered with { At = now })).TakeLast(Most)];
        Recent = [];
    }
}
