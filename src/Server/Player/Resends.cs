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
    const int Most = 20; // that wait for an answer at once

    public record Answered(string Request, long At);

    public List<Answered> Recent { get; set; } = [];
    public List<Answered> Expected { get; set; } = [];

    // True once for each request that had been answered just before the last connection ended.
    public bool IsRepeated(IMessage request, long now)
    {
        var hash = Convert.ToHexString(SHA256.HashData(request.ToByteArray())); // reports of fights are long
        if (Expected.Find(answered => answered.Request == hash) is { } repeated) return Expected.Remove(repeated);
        Recent.RemoveAll(answered => answered.At < now - Unheard);
        if (Recent.Count == Most) Recent.RemoveAt(0);
        Recent.Add(new Answered(hash, now));
        return false;
    }

    public void Reconnect(long connectionEnd)
    {
        Expected = Recent.FindAll(answered => answered.At >= connectionEnd - Unheard);
        Recent = [];
    }
}
