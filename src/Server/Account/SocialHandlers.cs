using System.Security.Cryptography;
using System.Text;
using Account;
using Logic;

namespace OrvServer;

partial class Player
{
    public Dictionary<SocialName, BoundName> Names { get; set; } = [];
    public bool HasBindReward { get; set; }

    /// <summary>The account that belongs to the device from which this one was last entered.</summary>
    public long DeviceAccount { get; set; }

    public bool GoesBy(SocialName network, string id) => Names.GetValueOrDefault(network)?.Id == id;

    /// <summary>Only the first network has pictures.</summary>
    public bool HasSocialPortrait() => Names.ContainsKey(SocialName.Network1);

    public void Unbind(SocialName network)
    {
        Names.Remove(network);
        if (Looks.AvatarId == TableManager.GetConfig().SocialHead && !HasSocialPortrait()) Looks.AvatarId = Avatar;
    }
}

/// <summary>A name of a social network that leads to an account.</summary>
record BoundName(string Id, string Name);

/// <summary>
/// Binds names of the practice networks to accounts. A name stands in its owner's record and nowhere else, so nothing here
/// changes more than one account.
/// </summary>
class SocialHandlers : Handlers
{
    const int FirstBindPrisms = 50;

    public static long? OwnerOf(SaveFile save, SocialName network, string id) =>
        id == "" ? null : save.FindAccount(player => player.GoesBy(network, id));

    public override void Describe(Player player, UserData data)
    {
        foreach (var (network, bound) in player.Names)
            data.Social[$"{network}"] = new() { ID = bound.Id, Name = bound.Name, Pic = PictureOf(network, bound.Id) };
    }

    public override void CompleteCard(Player player, Rival? rival, OtherUserInfo card)
    {
        if (rival != null || player.Names.Count == 0) return;
        var (network, bound) = player.Names.MinBy(entry => entry.Key);
        (card.Name, card.Pic) = (bound.Name, PictureOf(network, bound.Id));
    }

    [Practice]
    SocialProfile SignIn(Player player, SignInToNetwork request)
    {
        var name = request.Name.Trim();
        if (!IsName(player, name)) throw new PracticeRefusal("account_network_bad_name");
        var id = IdOf(request.Network, name);
        return new(id, name, PictureOf(request.Network, id));
    }

    // A free name would be the player's own.
    [Handles("account-social_info")]
    S2C_SocialInfo Look(Player player, C2S_SocialInfo request) =>
        new() { DesUserID = $"{OwnerOf(request.Social, request.SocialID) ?? player.UserId}" };

    // A name that is somebody else's stays theirs: the client goes there.
    [Handles("account-social_bind")]
    S2C_SocialBind Bind(Player player, C2S_SocialBind request)
    {
        if (!IsName(player, request.Name) || request.SocialID != IdOf(request.Social, request.Name))
            throw new Refusal("The network knows nobody by that name");
        if (OwnerOf(request.Social, request.SocialID) is { } owner) return new() { DesUserID = $"{owner}" };
        if (!player.Names.TryAdd(request.Social, new(request.SocialID, request.Name)))
            throw new Refusal("Another name of that network is bound");

        var reply = new S2C_SocialBind { DesUserID = $"{player.UserId}" };
        if (!player.HasBindReward) reply.Items.Add(player.Bag.Add([(Prisms, FirstBindPrisms)], Now));
        player.HasBindReward = true;
        return reply;
    }

    // Away from the account's own device, its last name may be the only way to it. That one stays, and the device signs out.
    [Handles("account-social_unbind")]
    S2C_SocialUnbind Unbind(Player player, C2S_SocialUnbind request)
    {
        var isVisited = player.DeviceAccount != 0 && player.DeviceAccount != player.UserId;
        if (isVisited && player.Names.Keys.All(network => network == request.Social))
            return new() { DesUserID = $"{player.DeviceAccount}" };
        player.Unbind(request.Social);
        return new() { DesUserID = $"{player.UserId}" };
    }

    long? OwnerOf(SocialName network, string id) => Game.WithAccounts(save => OwnerOf(save, network, id));

    string PictureOf(SocialName network, string id) =>
        network == SocialName.Network1 ? $"http://{Game.Address}{SocialPortrait.Path}?hash={id}" : "";

    // Nobody may pass for a player without a name, for a character, or for the guild's own lines.
    bool IsName(Player player, string name) => name.Length is > 0 and <= SignInToNetwork.LongestName && name == name.Trim()
        && !name.Any(letter => letter is '<' or '>' || char.IsControl(letter))
        && !name.Contains(GuildLine.ById, StringComparison.OrdinalIgnoreCase)
        && !Game.Roster.Names.Append(Languages.Text("ui_guild_chat_system", player.Language))
            .Contains(name, StringComparer.OrdinalIgnoreCase);

    public static string IdOf(SocialName network, string name) => network is SocialName.Network1 or SocialName.Network2
        ? Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{(int)network}:{name.ToUpperInvariant()}")), 0, 12)
        : throw new Refusal("There is no such network");
}
