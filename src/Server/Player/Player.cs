using System.Text.Json;
using System.Text.Json.Serialization;
using Google.Protobuf;
using Logic;

namespace OrvServer;

/// <summary>
/// All that the server keeps of a player, stored as one JSON document. A feature adds its properties in a part of this
/// class beside its handlers; players saved before simply lack them and get the defaults.
/// </summary>
partial class Player
{
    const int Militia = 111070101, Avatar = 2000001, Frame = 2100001;

    static readonly JsonSerializerOptions Format = new() { Converters = { new MessageConverterFactory() } };

    [JsonIgnore] public long UserId { get; private set; }

    // Times are milliseconds since 1970; 0 is never.
    public long CreateTime { get; set; }
    public long LoginTime { get; set; }
    public long LogoutTime { get; set; }
    public int Logins { get; set; }

    public Bag Bag { get; set; } = new();
    public AvatarInfo Looks { get; set; } = new();

    public static Player Begin(long now)
    {
        var player = new Player { CreateTime = now, Looks = new AvatarInfo { AvatarId = Avatar, FrameId = Frame } };
        var soldier = player.Bag.Add([(Militia, 1), (Avatar, 1), (Frame, 1)], now)[0];
        player.Formations[(int)FormationType.Pve] = WithOne(soldier);
        return player;
    }

    public static Player Load(long userId, string saved)
    {
        var player = JsonSerializer.Deserialize<Player>(saved, Format)!;
        player.UserId = userId;
        return player;
    }

    public string Save() => JsonSerializer.Serialize(this, Format);

    // Messages of the protocol are kept in their own JSON form.
    sealed class MessageConverterFactory : JsonConverterFactory
    {
        public override bool CanConvert(Type type) => type.IsAssignableTo(typeof(IMessage));

        public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(typeof(MessageConverter<>).MakeGenericType(type))!;
    }

    sealed class MessageConverter<T> : JsonConverter<T> where T : IMessage, new()
    {
        static readonly JsonParser Parser = new(JsonParser.Settings.Default.WithIgnoreUnknownFields(true));

        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Parser.Parse<T>(JsonElement.ParseValue(ref reader).GetRawText());

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WriteRawValue(JsonFormatter.Default.Format(value));
    }
}
