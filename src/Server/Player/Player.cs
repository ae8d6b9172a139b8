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
    const int Militia = 111070101, Avatar = 2000001, Frame = 2100001, Coins = 1100001;

    static readonly JsonSerializerOptions Format = new()
    {
        Converters = { new MessageConverterFactory() }, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
    };

    [JsonIgnore] public long UserId { get; private set; }

    // Times are milliseconds since 1970; 0 is never.
    public long CreateTime { get; set; }
    public long LoginTime { get; set; }
    public long LogoutTime { get; set; }

    public Bag Bag { get; set; } = new();
    public AvatarInfo Looks { get; set; } = new();

    public static Player Begin(long now)
    {
        var looks = new AvatarInfo { AvatarId = Avatar, FrameId = Frame };
        var player = new Player { CreateTime = now, IdleSince = now, Looks = looks };
        var soldier = player.Bag.Add([(Militia, 1), (Avatar, 1), (Frame, 1)], now)[0];
        player.Formations[(int)FormationType.Pve] = WithOne(soldier);
        player.AddMail(WelcomeMail, now);
        return player;
    }

    public static Player Load(long userId, byte[] saved)
    {
        var player = JsonSerializer.Deserialize<Player>(saved, Format)!;
        player.UserId = userId;
        return player;
    }

    public byte[] Save() => JsonSerializer.SerializeToUtf8Bytes(this, Format);

    // Messages of the protocol are kept as their bytes: a grown player is saved a thousand times a second.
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
