namespace OrvServer;

/// <summary>The guilds around one player. All but the player's own follow from the roster and the played days.</summary>
sealed class Guilds(Roster roster, Player player)
{
    /// <summary>Its leader removes who does not donate.</summary>
    public const int Strict = 18;

    /// <summary>The id of a guild that the player founds.</summary>
    public const int Founded = Invented + 1;

    // The strongest characters are dealt to the first twenty; the rest crowd the last one, which never grows.
    const int Invented = 21, Dealt = 20, MembersEach = 8;

    // Every tenth character is in no guild, and every third guild approves who joins.
    const int EachLoner = 10, EachWithApproval = 3;

    // The higher a guild's kind, the higher the level that it begins with and the one that it asks for.
    const int Kinds = 4, ExpADay = 480;

    public IEnumerable<GuildRecord> All => Enumerable.Range(1, Founded).Select(Find).OfType<GuildRecord>();

    IEnumerable<GuildRecord> Others => All.Where(guild => guild != player.Guild);

    public GuildRecord? Find(int id) => player.Guild?.Id == id ? player.Guild : id is >= 1 and <= Invented ? Invent(id) : null;

    /// <summary>The id of the guild that a character is in; 0 for none.</summary>
    public int IdOf(int rival)
    {
        if (player.Guild is not { } own) return HomeOf(rival);
        return own.Members.Exists(member => member.Rival == rival) ? own.Id : HomeOf(rival) == own.Id ? 0 : HomeOf(rival);
    }

    public string CodeOf(int id) => id == 0 ? "" : player.Guild?.Id == id ? player.Guild.Code : Describe(id).Code;

    public bool IsFreeName(string name) => GuildRules.IsName(name) && !Others.Any(other => IsSame(other.Name, name));

    public bool IsFreeCode(string code) => GuildRules.IsCode(code) && !Others.Any(other => IsSame(other.Code, code));

    /// <summary>Of an invented guild's own manifesto, which its leader may replace.</summary>
    public static string ManifestoKey(int id) => $"guild_manifesto_{id}";

    static bool IsSame(string one, string other) => one.Equals(other, StringComparison.OrdinalIgnoreCase);

    // Dealt to and fro, so that the guilds are about as strong as one another.
    static int HomeOf(int rival)
    {
        if (rival % EachLoner == 0) return 0;
        var (round, seat) = Math.DivRem(rival - rival / EachLoner - 1, Dealt);
        return round >= MembersEach ? Invented : round % 2 == 0 ? seat + 1 : Dealt - seat;
    }

    GuildRecord Invent(int id)
    {
        var (name, code) = Describe(id);
        var guild = new GuildRecord
        {
            Id = id, Name = name, Code = code,
            Manifesto = Languages.Text(ManifestoKey(id), player.Language),
            Language = Languages.IsKnown(player.Language) ? player.Language : Languages.English,
            NeedsApproval = id % EachWithApproval == 0, RequireId = id % Kinds,
            Members = [.. Enumerable.Range(1, Rivals.Count).Where(rival => HomeOf(rival) == id).Select(MemberOf)],
        };
        if (id == Invented) return guild;
        guild.Level += id % Kinds;
        guild.Gain(ExpADay * (long)player.PlayedDays);
        return guild;

        static GuildMember MemberOf(int rival, int place) => new()
        {
            Rival = rival, Job = place switch { 0 => GuildJob.President, 1 => GuildJob.Manager, _ => GuildJob.Member },
        };
    }

    (string Name, string Code) Describe(int id) =>
        roster.Section("guilds").ElementAt(id - 1).Split(" | ") is [var name, var code] ? (name, code)
            : throw new InvalidDataException($"Guild {id} needs a name and a code");
}
