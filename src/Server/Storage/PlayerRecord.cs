using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Account;
using Google.Protobuf;

namespace OrvServer;

/// <summary>A player as one JSON document, and the steps that bring the documents of earlier versions up to date.</summary>
static class PlayerRecord
{
    // A new property needs no step. One that is renamed, moved or dropped does, because a document with a member that no
    // property takes is not read at all. Add steps at the end only: a document carries the number of those it has seen.
    static readonly Action<JsonObject>[] Upgrades =
    [
        player => player.Remove("CurrentLevel"),
        RenameOutsideServices,
        player => (player["Today"] as JsonObject)?.Remove("HasHeardHighRingEnd"),
        player => player.Remove("Resends"),
        player => (player["LastWheelTurn"] as JsonObject)?.Remove("Sector"),
        player => (player["Purse"] as JsonObject)?.TryAdd("Cents", 0), // an empty one was left out
    ];

    static readonly JsonSerializerOptions Format = new()
    {
        Converters = { new MessageConverterFactory() },
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        IgnoreReadOnlyProperties = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    public static int Version => Upgrades.Length;

    /// <summary>Does now what the first reading would have to do.</summary>
    public static void LearnFormat() => JsonSerializer.Deserialize<Player?>("null", Format);

    public static byte[] Write(Player player) => JsonSerializer.SerializeToUtf8Bytes(player, Format);

    /// <exception cref="JsonException">The document is damaged, or of a later version.</exception>
    public static Player Read(byte[] record)
    {
        try
        {
            var document = JsonNode.Parse(record) as JsonObject ?? throw new JsonException("The record is no object");
            var version = (int?)document[nameof(Player.Version)] ?? 0;
            if (version > Version) throw new JsonException($"The record is of version {version}");
            foreach (var upgrade in Upgrades.Skip(version)) upgrade(document);
            document[nameof(Player.Version)] = Version;
            return document.Deserialize<Player>(Format)!;
        }
        catch (Exception fault) when (fault is InvalidProtocolBufferException or InvalidOperationException or FormatException
            or ArgumentException)
        {
            throw new JsonException(fault.Message, fault);
        }
    }

    // Their earlier names differed, so they are told by what they hold: the identity check's is the only id that is a text,
    // and the id of a bound name follows from its network.
    static void RenameOutsideServices(JsonObject player)
    {
        var (member, identity) = player.FirstOrDefault(entry =>
            entry.Key.EndsWith("Id", StringComparison.Ordinal) && entry.Value?.GetValueKind() == JsonValueKind.String);
        if (identity != null && player.Remove(member)) player["IdentityId"] = identity;

        if (player["Names"] is not JsonObject names) return;
        player["Names"] = new JsonObject(names.Select(entry =>
        {
            var bound = entry.Value.Deserialize<BoundName>()!;
            var isFirst = bound.Id == SocialHandlers.IdOf(SocialName.Network1, bound.Name);
            return KeyValuePair.Create<string, JsonNode?>(isFirst ? "Network1" : "Network2", entry.Value!.DeepClone());
        }));
    }

    // Messages of the protocol are kept as their bytes, which is short and quick.
    sealed class MessageConverterFactory : JsonConverterFactory
    {
        public override bool CanConvert(Type type) => type.IsAssignableTo(typeof(IMessage));

        public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(typeof(MessageConverter<>).MakeGenericType(type))!;
    }

    sealed class MessageConverter<T> : JsonConverter<T> where T : IMessage, new()
    {
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var message = new T();
            message.MergeFrom(reader.GetBytesFromBase64());
            return message;
        }

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WriteBase64StringValue(value.ToByteArray());
    }
}
