using Google.Protobuf;
using Logic;

namespace OrvServer;

/// <summary>The rules of one feature; classes of this kind are found and made by themselves.</summary>
abstract class Handlers
{
    public Game Game { get; set; } = null!;

    // In milliseconds since 1970, as all times of the protocol.
    protected long Now => Game.Now;

    /// <summary>Where two features inherit one method with a key for each, it says which is this one's.</summary>
    public virtual bool Takes(HandlesAttribute mark) => true;

    /// <summary>Adds what the player's record says of this feature at login.</summary>
    public virtual void Describe(Player player, UserData data) { }

    /// <summary>Runs after every request: follows from what the player now has, done or passed.</summary>
    public virtual void Settle(Player player) { }

    /// <summary>The feature's lists of tasks that are running for the player; the player's deeds are counted for them.</summary>
    public virtual IEnumerable<TaskList> TaskLists(Player player) => [];

    /// <summary>Whether a good of this feature must not be sold now. It is asked before anything is paid.</summary>
    public virtual bool Withholds(Player player, Good good) => false;

    /// <summary>Runs for every good that the player gets: the place for what hangs on it.</summary>
    /// <param name="paidAt">What is sold once in a period counts for that of this time, which may be over.</param>
    public virtual void Granted(Player player, Good good, long paidAt) { }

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
            UserID = $"{player.UserId}",
            AvatarId = player.Looks.AvatarId, FrameId = player.Looks.FrameId, Level = player.Level,
        };
        foreach (var feature in Game.Features) feature.CompleteCard(player, rival, card);
        return card;
    }

    protected Rivals RivalsOf(Player player) => new(Game.Roster, player);

    // Reaches the client before the reply to the request that is being handled.
    protected void Push(string key, IMessage message) => Game.Push(key, message);

    /// <summary>Tells the client of what has come into the bag, where no reply does.</summary>
    protected void PushItems(IEnumerable<Item> gained) => Push("logic-add_items", new S2C_AddItems { Items = { gained } });

    protected static IEnumerable<(int Template, long Count)> Rewards(string? itemString) =>
        ItemHelper.ParseItemStrToIntList(itemString).Select(pair => (pair[0], (long)pair[1]));
}
