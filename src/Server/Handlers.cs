using System.Reflection;
using Google.Protobuf;
using OrvGame;

namespace OrvServer;

/// <summary>Marks the method that answers a request: <c>Reply Method(Player player, Request request)</c>.</summary>
[AttributeUsage(AttributeTargets.Method)]
public class HandlesAttribute(string key) : Attribute
{
    public string Key => key;
}

/// <summary>The rules of one feature; classes of this kind are found and made by themselves.</summary>
abstract class Handlers
{
    public Game Game { get; set; } = null!;

    // In milliseconds since 1970, as all times of the protocol.
    protected long Now => Game.Now;

    // Reaches the client before the reply to the request that is being handled.
    protected void Push(string key, IMessage message) => Game.Push(key, message);

    protected static IEnumerable<(int Template, long Count)> Rewards(string? itemString) =>
        ItemHelper.ParseItemStrToIntList(itemString).Select(pair => (pair[0], (long)pair[1]));
}

/// <summary>The method behind each request key.</summary>
sealed class HandlerTable
{
    const BindingFlags AnyMethod = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    // Found once for all servers of a process.
    static readonly (string Key, Type Class, MethodInfo Method, Type Request)[] Found =
    [
        .. from type in typeof(Handlers).Assembly.GetTypes()
           where type.IsSubclassOf(typeof(Handlers))
           from method in type.GetMethods(AnyMethod)
           let mark = method.GetCustomAttribute<HandlesAttribute>()
           where mark != null
           select (mark.Key, type, method, method.GetParameters()[1].ParameterType),
    ];

    readonly Dictionary<string, Func<Player, ReadOnlyMemory<byte>, IMessage>> mByKey = [];

    public HandlerTable(Game game)
    {
        foreach (var feature in Found.GroupBy(handler => handler.Class))
        {
            var target = (Handlers)Activator.CreateInstance(feature.Key)!;
            target.Game = game;
            foreach (var (key, _, method, request) in feature)
                mByKey.Add(key, (player, bytes) => Call(target, method, player, Parse(request, bytes)));
        }
    }

    public Func<Player, ReadOnlyMemory<byte>, IMessage>? Find(string key) => mByKey.GetValueOrDefault(key);

    static IMessage Call(Handlers target, MethodInfo method, Player player, IMessage request) =>
        (IMessage)method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, [player, request], null)!;

    static IMessage Parse(Type type, ReadOnlyMemory<byte> bytes)
    {
        var request = (IMessage)Activator.CreateInstance(type)!;
        request.MergeFrom(bytes.Span);
        return request;
    }
}
