using System.Text.Json;

namespace OrvGame;

/// <summary>
/// A question to a practice service, and the kind of its answer. It is posted to "/practice/" and its class's name.
/// </summary>
public interface IPracticeRequest<TReply> where TReply : class;

/// <summary>The answer where there is nothing to say.</summary>
public sealed record PracticeDone;

/// <summary>What is posted: who asks, and the question.</summary>
public sealed record PracticeCall(string UserId, string Session, JsonElement Request);

/// <summary>What comes back: the answer, or the key of a text that tells the player why there is none.</summary>
public sealed record PracticeAnswer(JsonElement? Reply = null, string? Refusal = null);

/// <summary>How client and server write the messages of the practice services.</summary>
public static class PracticeWire
{
    public const string Path = "/practice/";

    /// <summary>The text for every failure that has none of its own.</summary>
    public const string Failed = "practice_failed";

    /// <summary>What lacks a value, or has null where none may be, cannot be read.</summary>
    public static JsonSerializerOptions Json { get; } = new(JsonSerializerDefaults.Web)
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };
}
