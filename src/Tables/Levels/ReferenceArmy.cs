using System.Text.Json;

namespace OrvTable;

/// <summary>What a careful player brings to a stage: soldier cards in rows from the front, and a hero of some level.</summary>
public record ReferenceArmy(int Stage, List<List<int>> Rows, int HeroLevel)
{
    /// <summary>Where all of them stand in the packed folder.</summary>
    public const string Place = "text/armies.json";

    public static byte[] Write(IEnumerable<ReferenceArmy> armies) => JsonSerializer.SerializeToUtf8Bytes(armies);

    public static List<ReferenceArmy> Read(byte[] file) =>
        JsonSerializer.Deserialize<List<ReferenceArmy>>(file) ?? throw new JsonException("The file of the armies is empty.");
}
