using Logic;

namespace OrvServer;

partial class GuildRecord
{
    /// <summary>Something that a character will speak of in a moment.</summary>
    public record Remark(long At, string Event);

    public List<Remark> Remarks { get; set; } = [];

    /// <summary>The played day on which the player last donated, or joined.</summary>
    public int LastGiftDay { get; set; }
}

/// <summary>What all rules about guilds share: the records for the client, the chat, the log, and the guild's growth.</summary>
abstract class GuildFeature : Handlers
{
    protected const string Function = "guild";

    const int KeptLines = 60, KeptLogs = 40;
    const long TimeToThink = 8 * GameDay.Second;

    protected IEnumerable<GuildFeature> GuildFeatures => Game.Features.OfType<GuildFeature>();

    /// <summary>Adds what the feature knows to the state of the player's guild.</summary>
    public virtual void DescribeGuild(Player player, S2C_GuildInfo info) { }

    /// <summary>The player has joined or founded a guild.</summary>
    public virtual void Joined(Player player, GuildRecord guild) { }

    /// <summary>The player has left this guild, or was removed from it; its record is dropped.</summary>
    public virtual void Left(Player player, GuildRecord guild) { }

    /// <summary>The season's points of the guilds that have fought, by their ids.</summary>
    public virtual IEnumerable<KeyValuePair<int, int>> WarPoints(Player player) => [];

    public Guilds GuildsOf(Player player) => new(Game.Roster, player);

    /// <summary>Adds to the guild's experience and stores, and to what the member has given this week.</summary>
    public void Contribute(Player player, GuildMember member, int exp, int stores, int contribution)
    {
        var guild = GuildOf(player);
        var before = guild.Level;
        guild.Gain(exp);
        guild.Stores += stores;
        member.Contribution += contribution;
        if (contribution > 0)
        {
            if (member.IsPlayer) guild.LastGiftDay = player.PlayedDays;
            Log(guild, "ui_guild_log_donation", NameOf(player, member), $"{contribution}");
        }
        if (guild.Level == before) return;
        Announce(guild, GuildLine.Upgraded, $"{guild.Level}");
        Remark(guild, "level");
    }

    protected static GuildRecord GuildOf(Player player) => player.Guild ?? throw new Refusal("The player is in no guild");

    protected GuildBase BaseOf(Player player, GuildRecord guild) => new()
    {
        GuildId = guild.Id, Name = guild.Name, Code = guild.Code, Language = guild.Language,
        Manifesto = Languages.Translate(guild.Manifesto, Guilds.ManifestoKey(guild.Id), player.Language),
        Level = guild.Level, IsVerify = guild.NeedsApproval, RequireId = guild.RequireId, MemberNum = guild.Members.Count,
        President = CardOf(player, RivalOf(player, guild.Leader)),
        TotalCombatEFT = guild.Members.Sum(member => PowerOf(player, member)),
    };

    protected GuildUser UserOf(Player player, GuildMember member) => new()
    {
        Base = CardOf(player, RivalOf(player, member)), JobId = member.Job, ContributionValue = member.Contribution,
        CombatEFT = PowerOf(player, member),
    };

    /// <summary>None for the player.</summary>
    protected Rival? RivalOf(Player player, GuildMember member) => member.IsPlayer ? null : RivalsOf(player)[member.Rival];

    protected long PowerOf(Player player, GuildMember member) =>
        RivalOf(player, member)?.Power ?? PowerOf(player, FormationType.Pve);

    /// <summary>As the values of chat lines and of the log name somebody.</summary>
    protected string NameOf(Player player, GuildMember member)
    {
        var card = CardOf(player, RivalOf(player, member));
        return card.Name != "" ? card.Name : GuildLine.ById + card.UserID;
    }

    /// <summary>Tells of an event in the chat and in the log.</summary>
    protected void Announce(GuildRecord guild, string key, params string[] values)
    {
        Tell(guild, key, values);
        Log(guild, key, values);
    }

    /// <summary>A line that the guild itself writes.</summary>
    protected void Tell(GuildRecord guild, string key, params string[] values) => Post(guild, SystemLine(key, values));

    protected void Say(Player player, GuildMember member, string text) => Post(GuildOf(player),
        new GuildMessage { Content = text, User = new() { Base = CardOf(player, RivalOf(player, member)), JobId = member.Job } });

    protected void Log(GuildRecord guild, string key, params string[] values)
    {
        var entry = new GuildMembersLogItem { LogTime = Now, LogMessage = key, Param = { values } };
        guild.Log = [.. guild.Log.Append(entry).TakeLast(KeptLogs)];
        Push("logic-guild_log_notify", new S2C_GuildLogNotify { Logs = entry });
    }

    /// <summary>Lets a character speak of an event of the table "guild_event", unless enough was said today.</summary>
    protected void Remark(GuildRecord guild, string @event)
    {
        if (!guild.Remarks.Exists(remark => remark.Event == @event)) guild.Remarks.Add(new(Now + TimeToThink, @event));
    }

    protected static GuildMessage SystemLine(string key, params string[] values) =>
        new() { Content = key, Param = { values }, User = new() { JobId = GuildJob.System } };

    protected void Post(GuildRecord guild, GuildMessage line, bool push = true)
    {
        (line.MessageId, line.Time) = ((guild.Chat.LastOrDefault()?.MessageId ?? 0) + 1, Now);
        guild.Chat = [.. guild.Chat.Append(line).TakeLast(KeptLines)];
        if (push) Push("logic-guild_message_notify", new S2C_GuildMessageNotify { Message = line });
    }
}
