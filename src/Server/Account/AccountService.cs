using System.Globalization;
using System.Security.Cryptography;
using Account;
using Com;
using Google.Protobuf;
using Logic;

namespace OrvServer;

/// <summary>What a client asks before it has a session: which server to join, and who it is.</summary>
sealed class AccountService(Game game, GameServer server)
{
    // A socket that closes with such a word ends the session, or says why it was lost.
    public static readonly string SessionExpired = Word(ErrorCode.SessionExpired), Banned = Word(ErrorCode.Banned),
        CannotSave = Word(ErrorCode.CannotSave);

    const string HomeDevice = "device";

    public ServerMaintainInfo? Maintenance { get; set; }

    /// <summary>Set while older clients are turned away.</summary>
    public S2C_ForceUpgradeApp? Upgrade { get; set; }

    // An answer that begins with field 1 is an error.
    public byte[] Answer(string path, byte[] request)
    {
        try
        {
            IMessage reply = path switch
            {
                "/account/server_list" => ServerList(C2S_ServerList.Parser.ParseFrom(request)),
                "/account/auth" => Auth(C2S_Auth.Parser.ParseFrom(request)),
                "/account/hot_language" => game.HotTexts.In(C2S_HotLanguage.Parser.ParseFrom(request).Language),
                "/account/get_server_data_version" => DataVersion(C2S_GetServerDataVersion.Parser.ParseFrom(request)),
                _ => throw new Refusal($"There is no {path}"),
            };
            return reply.ToByteArray();
        }
        catch (Exception fault) when (fault is Refusal or InvalidProtocolBufferException or UnsavedException)
        {
            var code = fault is UnsavedException ? ErrorCode.CannotSave : (fault as Refusal)?.Code ?? ErrorCode.InvalidRequest;
            var error = new CommonRes { Errcode = (int)code, Errmsg = fault.Message };
            return new CommonResWrapper { Common = error }.ToByteArray();
        }
    }

    // Null if the session is good, else the word that ends it.
    public string? WhyNot(long userId, string session) => game.WithAccounts(save =>
        session == "" || save.Session(userId) != session ? SessionExpired : BanOf(save, userId) != null ? Banned : null);

    public void Ban(long userId, DateTimeOffset until)
    {
        game.WithAccounts(save => save.SetBannedUntil(userId, until.ToUnixTimeMilliseconds()));
        server.EndSession(userId, Banned);
    }

    /// <summary>
    /// Names the device on which the save lies. If it was another before, the save was copied here, or put back after a new
    /// installation, and the account of that device comes along. No other device takes over an account.
    /// </summary>
    public void MoveTo(string device) => game.WithAccounts(save =>
    {
        var before = save.Setting(HomeDevice);
        if (before == device) return;
        if (save.FindAccount(device) == null
            && (before != null ? save.FindAccount(before) : LastEnteredAtHome(save)) is { } own) save.SetDevice(own, device);
        save.SetSetting(HomeDevice, device);
    });

    /// <summary>Whether a client of this version has to be renewed.</summary>
    public bool IsTooOld(string version) =>
        Upgrade != null && !(Version.TryParse(version, out var known) && known >= Version.Parse(Upgrade.MinVersion));

    S2C_ServerList ServerList(C2S_ServerList request)
    {
        var content = game.Content.Current;
        var list = new S2C_ServerList
        {
            GameEnv = "local", // an empty name would mean secure addresses
            GameAddress = server.Address,
            State = Maintenance == null ? ServerState.Running : ServerState.Maintain,
            MaintainInfo = Maintenance,
            OtaServerVersion = content.Version,
            IsForceUpgrade = IsTooOld(request.GameVersion),
            UpgradeURL = Upgrade?.WebsitePackageUrl ?? "",
        };
        list.TableVersion.Add(new Dictionary<int, string>(content.Tables));
        return list;
    }

    S2C_GetServerDataVersion DataVersion(C2S_GetServerDataVersion request)
    {
        var list = ServerList(new());
        return int.TryParse(request.AbGroup, CultureInfo.InvariantCulture, out var group)
            && list.TableVersion.TryGetValue(group, out var tables)
            ? new() { OtaVer = list.OtaServerVersion, TableVer = tables } : throw new Refusal("There is no such group");
    }

    // Saves had no name of their device at first. An account that was last entered from another's device is only visited there.
    static long? LastEnteredAtHome(SaveFile save) => save.Players()
        .Where(player => player.DeviceAccount == 0 || player.DeviceAccount == player.UserId)
        .MaxBy(player => player.LoginTime)?.UserId;

    // A device that nobody has seen before gets a new player. A bound name leads to its owner from any device.
    S2C_Auth Auth(C2S_Auth request)
    {
        var device = game.Tokens.Read(request.Token, "cId");
        if (string.IsNullOrEmpty(device)) throw new Refusal("Unreadable token");

        var (own, named) = game.WithAccounts(save => (
            save.FindAccount(device) ?? save.CreateAccount(device, Player.Begin(game.Now).Save()),
            SocialHandlers.OwnerOf(save, request.Social, request.SocialID)));
        var (userId, session, ban) = game.WithAccounts(save =>
        {
            var id = named ?? own;
            var made = RandomNumberGenerator.GetHexString(32, lowercase: true);
            save.SetSession(id, made);
            return (id, made, BanOf(save, id));
        });
        server.EndSession(userId, SessionExpired);
        var group = game.With(userId, player =>
        {
            player.DeviceAccount = own;
            return player.TestGroup;
        });
        return ban != null ? new S2C_Auth { BanInfo = ban } : new S2C_Auth
        {
            UserID = $"{userId}",
            Session = session,
            LanguageVersion = game.HotTexts.Version,
            IsSocialUser = named != null,
            ABtest = new ABTest { Groups = { ["1"] = new ABTest.Types.ABTestGroup { Group = group } } },
        };
    }

    static string Word(ErrorCode code) => $"{(int)code}";

    PlayerBanInfo? BanOf(SaveFile save, long userId)
    {
        var remaining = (save.BannedUntil(userId) - game.Now + GameDay.Second - 1) / GameDay.Second;
        return remaining > 0 ? new PlayerBanInfo { UserId = $"{userId}", Remaining = remaining } : null;
    }
}
