using System.Reflection;
using Google.Protobuf;
using Logic;
using OrvGame;

namespace OrvServer;

/// <summary>Marks the method that answers a request: <c>Reply Method(Player player, Request request)</c>.</summary>
[AttributeUsage(AttributeTargets.Method)]
public class HandlesAttribute(string key) : Attribute
{
    public string Key => key;

    /// <summary>The function of the unlock table that has to be open; most requests need none.</summary>
    public string Function { get; set; } = "";
}

/// <summary>The rules of one feature; classes of this kind are found and made by themselves.</summary>
abstract class Handlers
{
    public Game Game { get; set; } = null!;

    // In milliseconds since 1970, as all times of the protocol.
    protected long Now => Game.Now;

    /// <summary>Adds what the player's record says of this feature at login.</summary>
    public virtual void Describe(Player player, UserData data) { }

    /// <summary>Runs after every request: follows from what the player now has, done or passed.</summary>
    public virtual void Settle(Player player) { }

    // Reaches the client before the reply to the request that is being handled.
    protected void Push(string key, IMessage message) => Game.Push(key, message);

    protected static IEnumerable<(int Template, long Count)> Rewards(string? itemString) =>
        ItemHelper.ParseItemStrToIntList(itemString).Select(pair => (pair[0], (long)pair[1]));
}

/// <summary>The method behind each request key.</summary>
sealed class HandlerTable
{
    const BindingFlags AnyMethod = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    // Found once for all servers of a process. Fields that no message has are not kept, or a client could fill the disk.
    static readonly List<(Type Class, List<(HandlesAttribute Mark, MethodInfo Method, MessageParser Request)> Methods)> Features =
    [
        .. from type in typeof(Handlers).Assembly.GetTypes()
           where type.IsSubclassOf(typeof(Handlers))
           select (type, (from method in type.GetMethods(AnyMethod)
                          let mark = method.GetCustomAttribute<HandlesAttribute>()
                          where mark != null
                          select (mark, method, ParserOf(method.GetParameters()[1].ParameterType))).ToList()),
    ];

    readonly Dictionary<string, Func<Player, ReadOnlyMemory<byte>, IMessage>> mByKey = [];
    readonly List<Handlers> mFeatures = [];

    public HandlerTable(Game game)
    {
        foreach (var (type, methods) in Features)
        {
            var target = (Handlers)Activator.CreateInstance(type)!;
            target.Game = game;
            mFeatures.Add(target);
            foreach (var (mark, method, parser) in methods)
                mByKey.Add(mark.Key, (player, bytes) => mark.Function == "" || player.HasOpened(mark.Function)
                    ? Call(target, method, player, parser.ParseFrom(bytes.Span))
                    : throw new Refusal($"{mark.Function} is not open yet"));
        }
    }

    public Func<Player, ReadOnlyMemory<byte>, IMessage>? Find(string key) => mByKey.GetValueOrDefault(key);

    public Handlers Feature(Type type) => mFeatures.Single(type.IsInstanceOfType);

    public void Describe(Player player, UserData data)
    {
        foreach (var feature in mFeatures) feature.Describe(player, data);
    }

    public void Settle(Player player)
    {
        foreach (var feature in mFeatures) feature.Settle(player);
        player.Deeds.Clear();
    }

    static IMessage Call(Handlers target, MethodInfo method, Player player, IMessage request) =>
        (IMessage)method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, [player, request], null)!;

    static MessageParser ParserOf(Type type) =>
        ((IMessage)Activator.CreateInstance(type)!).Descriptor.Parser.WithDiscardUnknownFields(true);
}
