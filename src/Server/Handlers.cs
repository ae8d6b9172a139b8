using System.Globalization;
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

    /// <summary>The feature's lists of tasks that are running for the player; the player's deeds are counted for them.</summary>
    public virtual IEnumerable<TaskList> TaskLists(Player player) => [];

    /// <summary>Whether a good of this feature must not be sold now. It is asked before anything is paid.</summary>
    public virtual bool Withholds(Player player, Good good) => false;

    /// <summary>Runs for every good that the player gets: the place for what hangs on it.</summary>
    public virtual void Granted(Player player, Good good) { }

    /// <summary>Adds what the feature knows to the card of a rival, or without one to the player's own.</summary>
    public virtual void CompleteCard(Player player, Rival? rival, OtherUserInfo card) { }

    /// <summary>The share by which the feature raises the power of the player's armies.</summary>
    public virtual double PowerBonus(Player player) => 0;

    /// <summary>Of a saved formation, with all bonuses. One that was never saved counts as that of the road.</summary>
    public int PowerOf(Player player, FormationType type, double ownBonus = 0)
    {
        var formation = player.Formations.GetValueOrDefault((int)type) ?? player.Formations[(int)FormationType.Pve];
        var factor = 1 + ownBonus + Game.Features.Sum(feature => feature.PowerBonus(player));
        return (int)Math.Round(Power.Of(formation, player.Bag.Items) * factor, MidpointRounding.AwayFromZero);
    }

    /// <summary>The public card of a rival, or without one the player's own.</summary>
    protected OtherUserInfo CardOf(Player player, Rival? rival)
    {
        var card = rival?.BareCard() ?? new OtherUserInfo
        {
            UserID = player.UserId.ToString(CultureInfo.InvariantCulture),
            AvatarId = player.Looks.AvatarId, FrameId = player.Looks.FrameId, Level = player.Level,
        };
        foreach (var feature in Game.Features) feature.CompleteCard(player, rival, card);
        return card;
    }

    protected Rivals RivalsOf(Player player) => new(Game.Roster, player);

    // Reaches the client before the reply to the request that is being handled.
    protected void Push(string key, IMessage message) => Game.Push(key, message);

    protected static IEnumerable<(int Template, long Count)> Rewards(string? itemString) =>
        ItemHelper.ParseItemStrToIntList(itemString).Select(pair => (pair[0], (long)pair[1]));
}

/// <summary>The method behind each request key.</summary>
sealed class HandlerTable
{
    const BindingFlags AnyMethod = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    readonly Dictionary<string, Func<Player, ReadOnlyMemory<byte>, IMessage>> mByKey = [];
    readonly List<Handlers> mFeatures = [];

    public HandlerTable(Game game, IEnumerable<Type> kinds)
    {
        foreach (var kind in kinds)
        {
            var target = (Handlers)Activator.CreateInstance(kind)!;
            target.Game = game;
            mFeatures.Add(target);
            foreach (var method in kind.GetMethods(AnyMethod))
            {
                if (method.GetCustomAttribute<HandlesAttribute>() is not { } mark) continue;
                var parser = ParserOf(method.GetParameters()[1].ParameterType);
                mByKey.Add(mark.Key, (player, bytes) => mark.Function == "" || player.HasOpened(mark.Function)
                    ? Call(target, method, player, parser.ParseFrom(bytes.Span))
                    : throw new Refusal($"{mark.Function} is not open yet"));
            }
        }
    }

    public static IReadOnlyList<Type> AllKinds { get; } =
        [.. typeof(Handlers).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Handlers)) && !type.IsAbstract)];

    public IReadOnlyList<Handlers> Features => mFeatures;

    public Func<Player, ReadOnlyMemory<byte>, IMessage>? Find(string key) => mByKey.GetValueOrDefault(key);

    public Handlers Feature(Type type) => mFeatures.Single(type.IsInstanceOfType);

    public void Describe(Player player, UserData data)
    {
        foreach (var feature in mFeatures) feature.Describe(player, data);
    }

    public void Settle(Player player)
    {
        foreach (var feature in mFeatures) feature.Settle(player);
        mFeatures.OfType<TaskHandlers>().Single().CountDeeds(player);
    }

    static IMessage Call(Handlers target, MethodInfo method, Player player, IMessage request) =>
        (IMessage)method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, [player, request], null)!;

    // Fields that no message has are not kept, or a client could fill the disk.
    static MessageParser ParserOf(Type type) =>
        ((MessageParser)type.GetProperty("Parser")!.GetValue(null)!).WithDiscardUnknownFields(true);
}
