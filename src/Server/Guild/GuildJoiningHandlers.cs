/*
 * Moves the player into and out of guilds. TryJoin either joins at once or notes a request in
 * Player.GuildRequests, which Acceptances turns into a timed Join; Create judges, takes the price
 * and calls Found. Join and Found both go through Enter, which makes the record the player's
 * guild, and only then write their lines. Every departure goes through Leave, which drops the
 * record again. The other guild features hear of both changes through Joined and Left.
 */
using Logic;
using static Logic.GuildCreateResult;
using static Logic.GuildJoinResult;

namespace OrvServer;

partial class Player
{
    /// <summary>When the player asked to join, by the guild's id.</summary>
    public Dictionary<int, long> GuildRequests { get; set; } = [];
}

/// <summary>How the player finds, joins, founds and leaves a guild.</summary>
class GuildJoiningHandlers : GuildFeature
{
    const int MostRequests = 3;
    const long TimeToAccept = 20 * GameDay.Second;

    /// <summary>Makes the player a member of an invented guild, whatever it asks for.</summary>
    /// <param name="isTold">The line of the entry is pushed. That is how a client learns that its request was accepted.</param>
    public void Join(Player player, GuildRecord guild, bool isTold = false)
    {
        // Enter has to come first: guild.Own looks for the player among the members and throws
        // while there is none.
        Enter(player, guild, GuildJob.Member);
        var name = NameOf(player, guild.Own);
        Post(guild, SystemLine(GuildLine.Entered, name), isTold);
        Log(guild, GuildLine.Entered, name);
        Tell(guild, "ui_guild_chat_characters");
        Remark(guild, "newcomer");
    }

    /// <summary>Makes the player the leader of a new guild, without asking for its price.</summary>
    public void Found(Player player, GuildRecord guild)
    {
        // This id lies just above those of the invented guilds, so Guilds.Find cannot mistake one
        // for the other. It is set before Enter, so that the features see it in Joined.
        guild.Id = Guilds.Founded;
        Enter(player, guild, GuildJob.President);
        Announce(guild, "ui_guild_log_founded", NameOf(player, guild.Own));
        Tell(guild, "ui_guild_chat_characters");
    }

    /// <summary>
    /// Unlike Exit, this asks nothing about the player's job and pushes a notice, since the client
    /// did not ask to leave. GuildLife.Review uses it too.
    /// </summary>
    public void Remove(Player player)
    {
        Leave(player);
        Push("logic-guild_kick_out_notify", new S2C_GuildKickOutNotify());
    }

    [Handles("logic-guild_list", Function = Function)]
    S2C_GuildList List(Player player, C2S_GuildList request)
    {
        if (request.Start < 0) throw new Refusal("The list begins at 0");
        var fitting = GuildsOf(player).All
            .Where(guild => !(request.IsNoFull && guild.IsFull) && (!request.IsConform || guild.Admits(player.Level)));
        // Both ends count: a start of 0 and an end of 9 give up to ten guilds. The range is cut
        // after sorting, so it means places in the sorted list.
        return new() { Guilds = { Listed(player, fitting).Where((_, at) => at >= request.Start && at <= request.End) } };
    }

    [Handles("logic-guild_search", Function = Function)]
    S2C_GuildSearch Search(Player player, C2S_GuildSearch request)
    {
        // Code and name are searched as one text, so "[ab" finds the codes that begin with AB. A
        // blank search finds every guild.
        var found = GuildsOf(player).All
            .Where(guild => $"[{guild.Code}]{guild.Name}".Contains(request.Content.Trim(), StringComparison.OrdinalIgnoreCase));
        return new() { Guilds = { Listed(player, found) } };
    }

    [Handles("logic-guild_create", Function = Function)]
    S2C_GuildCreate Create(Player player, C2S_GuildCreate request)
    {
        // Judge has checked the price and everything else before Pay takes anything, so a refused
        // founding costs nothing.
        if (Judge(player, request) is not GuildCreateSuccess and var refusal) return new() { Result = refusal };
        var paid = player.Pay([GuildRules.FoundingCost]);
        Found(player, new GuildRecord
        {
            Name = request.Name, Code = request.Code, Manifesto = request.Manifesto, Language = request.Language,
            NeedsApproval = request.IsVerify, RequireId = request.RequireId,
        });
        return new() { Base = BaseOf(player, GuildOf(player)), Consume = { paid } };
    }

    [Handles("logic-guild_join", Function = Function)]
    S2C_GuildJoin AskToJoin(Player player, C2S_GuildJoin request) => new() { Result = TryJoin(player, request.GuildId) };

    [Handles("logic-guild_exit", Function = Function)]
    S2C_GuildExit Exit(Player player, C2S_GuildExit request)
    {
        // A leader with other members has to hand over the lead first; one who is alone may go,
        // which dissolves the guild.
        if (player.Guild is not { } guild || guild is { Own.Job: GuildJob.President, Members.Count: > 1 }) return new();
        Leave(player);
        // Leave itself does not take the player off the member list, so a count of 1 still means
        // that the player was alone.
        return new() { IsSuccess = true, IsDisbanded = guild.Members.Count == 1 };
    }

    [GameMaster("guild_kick")]
    void Kick(Player player) => Remove(player);

    /// <summary>
    /// A request made at second 100 is accepted at second 120. Enter empties the requests, so the
    /// first acceptance ends the others. Find gets only ids for which TryJoin has already found a
    /// guild.
    /// </summary>
    [Timed]
    IEnumerable<TimedEvent> Acceptances(Player player) => player.GuildRequests.Select(asked =>
        new TimedEvent(asked.Value + TimeToAccept, () => Join(player, GuildsOf(player).Find(asked.Key)!, isTold: true)));

    // Those that would take the player come first.
    IEnumerable<GuildBase> Listed(Player player, IEnumerable<GuildRecord> guilds) =>
        from guild in guilds
        let card = BaseOf(player, guild)
        orderby guild.IsFull || !guild.Admits(player.Level), guild.Level descending, card.TotalCombatEFT descending
        select card;

    /// <summary>
    /// The first failing check names the result, so a bad name hides a bad code, and the price
    /// comes last.
    /// </summary>
    GuildCreateResult Judge(Player player, C2S_GuildCreate request)
    {
        var others = GuildsOf(player);
        var isSound = GuildRules.IsManifesto(request.Manifesto) && GuildRules.IsRequirement(request.RequireId)
            && Languages.IsKnown(request.Language);
        if (player.Guild != null || !isSound) return GuildCreateOtherError;
        if (!others.IsFreeName(request.Name)) return GuildCreateNameError;
        if (!others.IsFreeCode(request.Code)) return GuildCreateCodeError;
        return player.Bag.Has(GuildRules.FoundingCost) ? GuildCreateSuccess : GuildCreateConsumeError;
    }

    GuildJoinResult TryJoin(Player player, int id)
    {
        // Asking for the guild that the player is already in counts as success, which covers a
        // request that was accepted in the meantime.
        if (player.Guild is { } own) return own.Id == id ? GuildJoinSuccess : throw new Refusal("One guild at a time");
        if (GuildsOf(player).Find(id) is not { } guild) return GuildJoinDissolved;
        if (guild.IsFull) return GuildJoinMembersFull;
        if (!guild.Admits(player.Level)) return GuildJoinInconformity;
        if (!guild.NeedsApproval)
        {
            Join(player, guild);
            return GuildJoinSuccess;
        }
        var requests = player.GuildRequests;
        // Only a new request is held to the limit; asking again for a guild already on the list
        // still gets the waiting answer.
        if (!requests.ContainsKey(id) && requests.Count >= MostRequests) return GuildJoinVerifyFull;
        // TryAdd keeps the first time, so asking again does not put off the acceptance.
        requests.TryAdd(id, Now);
        return GuildJoinWaitVerify;
    }

    void Enter(Player player, GuildRecord guild, int job)
    {
        // Rival stays 0, and by that guild.Own knows the player.
        guild.Members.Add(new GuildMember { Job = job, JoinedAt = Now });
        // GuildLife.Review counts idle days and days of service from these, so both begin at 0 on
        // the day of entry.
        guild.LastGiftDay = guild.ServesSinceDay = player.PlayedDays;
        guild.LastKnockAt = Now;
        // From here on Guilds.Find returns this saved record for its id instead of inventing the
        // guild anew.
        player.Guild = guild;
        player.GuildRequests = [];
        foreach (var feature in GuildFeatures) feature.Joined(player, guild);
    }

    void Leave(Player player)
    {
        // Read before the reference is cleared, because the features still need the guild that was
        // left.
        var guild = GuildOf(player);
        player.Guild = null;
        foreach (var feature in GuildFeatures) feature.Left(player, guild);
    }
}
