using System.Reflection;
using Google.Protobuf;

namespace OrvServer;

/// <summary>The features of a game, their marked methods, and among these the one behind each request key.</summary>
sealed class HandlerTable
{
    const BindingFlags AnyMethod = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    readonly Dictionary<string, Func<Player, ReadOnlyMemory<byte>, IMessage>> mByKey = [];

    public HandlerTable(Game game, IEnumerable<Type> kinds)
    {
        Features = [.. kinds.Select(kind => (Handlers)Activator.CreateInstance(kind)!)];
        foreach (var feature in Features) feature.Game = game;
        foreach (var handler in Marked<HandlesAttribute>().Where(handler => handler.Feature.Takes(handler.Mark)))
        {
            var (function, parser) = (handler.Mark.Function, ParserOf(handler.Takes[0]));
            mByKey.Add(handler.Mark.Key, (player, bytes) => function == "" || player.HasOpened(function)
                ? (IMessage)handler.Call(player, parser.ParseFrom(bytes.Span))!
                : throw new Refusal($"{function} is not open yet"));
        }
    }

    public static IReadOnlyList<Type> AllKinds { get; } =
        [.. typeof(Handlers).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Handlers)) && !type.IsAbstract)];

    public IReadOnlyList<Handlers> Features { get; }

    public T Feature<T>() where T : Handlers => Features.OfType<T>().Single();

    /// <summary>A mark on a protected method of a base class holds for each feature that is built on it.</summary>
    public IEnumerable<MarkedMethod<TMark>> Marked<TMark>() where TMark : Attribute =>
        from feature in Features
        from method in feature.GetType().GetMethods(AnyMethod)
        from mark in method.GetCustomAttributes<TMark>()
        select new MarkedMethod<TMark>(mark, feature, method);

    public Func<Player, ReadOnlyMemory<byte>, IMessage>? Find(string key) => mByKey.GetValueOrDefault(key);

    public void Settle(Player player)
    {
        foreach (var feature in Features) feature.Settle(player);
        Feature<TaskHandlers>().CountDeeds(player);
    }

    // Fields that no message has are not kept, or a client could fill the disk.
    static MessageParser ParserOf(Type type) =>
        ((MessageParser)type.GetProperty("Parser")!.GetValue(null)!).WithDiscardUnknownFields(true);
}
