using System.Text.Json.Serialization;
using Logic;

namespace OrvServer;

/// <summary>
/// All that the server keeps of a player, stored as one JSON document. A feature adds its properties in a part of this
/// class beside its handlers; players saved before simply lack them and get the defaults. Renaming one takes a step
/// in <see cref="PlayerRecord"/>.
/// </summary>
partial class Player
{
    const int Avatar = 2000001, Frame = 2100001;

    [JsonIgnore] public long UserId { get; private set; }

    public int Version { get; set; } = PlayerRecord.Version;

    // Times are milliseconds since 1970; 0 is never.
    public long CreateTime { get; set; }
    public long LoginTime { get; set; }
    public long LogoutTime { get; set; }

    public Bag Bag { get; set; } = new();
    public AvatarInfo Looks { get; set; } = new();

    // The moment at which the player was made is the seed of the player's world.
    [JsonIgnore] public Lot Lot => new((ulong)CreateTime);

    /// <summary>Seasons are shown counted from the player's first.</summary>
    public int SeasonAt(long time) => (int)(Period.Season.NumberAt(time) - Period.Season.NumberAt(CreateTime)) + 1;

    /// <summary>Counted at midnight UTC, not at the dawn of the game's days.</summary>
    public int AgeInDaysAt(long time) => (int)(time / GameDay.Day - CreateTime / GameDay.Day);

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
        var player = PlayerRecord.Read(saved);
        player.UserId = userId;
        return player;
    }

    public byte[] Save() => PlayerRecord.Write(this);
}
