using Google.Protobuf;

namespace OrvGame;

/// <summary>Messages from and to their bytes.</summary>
public static class ProtobufUtils
{
    public static T Unmarshal<T>(byte[] bytes) where T : IMessage<T>, new()
    {
        var message = new T();
        message.MergeFrom(bytes);
        return message;
    }
}
