/*
 * Answers what a member asks about the guild and takes its leader's changes. The handlers share
 * one state, the record in player.Guild: the reading ones copy from it into an answer, and the
 * leader's ones go through LedBy first and write only after their checks have passed. Look fills
 * in the basic facts, and then the other guild features add theirs to the same answer. Describe,
 * CompleteCard and PowerBonus are overrides that put guild data into the player's data, a user's
 * card and the combat power.
 */
using Logic;

namespace OrvServer;

/// <summary>The player's guild as its members see it: its state, chat and log, its leader's settings, and its bonus.</summary>
/// <remarks>A question may cross the player's removal, so without a guild the answers are empty, not refusals.</remarks>
class GuildHandlers : GuildFeature
{
    public override void Describe(Player player, UserData data)
    {
        if (player.Guild is { } guild) data.GuildBase = BaseOf(player, guild);
    }

    public override void CompleteCard(Player player, Rival? rival, OtherUserInfo card)
    {
        // A null rival means that the card is the player's own. Id 0 stands for no guild, and
        // CodeOf gives an empty code for it.
        var guilds = GuildsOf(player);
        card.GuildCode = guilds.CodeOf(rival == null ? player.Guild?.Id ?? 0 : guilds.IdOf(rival.Number));
    }

    /// <summary>
    /// Without a guild level 0 is looked up, and a level that has no row in the table gives a bonus
    /// of 0.
    /// </summary>
    public override double PowerBonus(Player player) =>
        TableManager.GetGuildLevelByID(player.Guild?.Level ?? 0) is { } level ? Power.ShareOfBuff(level.GuildBuff) : 0;

    [Handles("logic-guild_info", Function = Function)]
    S2C_GuildInfo Look(Player player, C2S_GuildInfo request)
    {
        if (player.Guild is not { } guild) return new();
        var info = new S2C_GuildInfo
        {
            Base = BaseOf(player, guild), PlayerInfo = UserOf(player, guild.Own), GuildExp = guild.Exp, GuildPoint = guild.Stores,
            LastCodeChangeTime = guild.CodeChangedAt,
        };
        // Runs after the object is built, because each feature writes its own part into this one
        // answer.
        foreach (var feature in GuildFeatures) feature.DescribeGuild(player, info);
        return info;
    }

    [Handles("logic-guild_level_info", Function = Function)]
    S2C_GuildLevelInfo LookAtLevel(Player player, C2S_GuildLevelInfo request) =>
        player.Guild is { } guild ? new() { GuildLevel = guild.Level, GuildExp = guild.Exp, GuildPoint = guild.Stores } : new();

    /// <summary>
    /// The log is kept oldest first and sent newest first. Reverse is called through Enumerable
    /// because List's own Reverse would turn the saved log around in place.
    /// </summary>
    [Handles("logic-guild_members_log", Function = Function)]
    S2C_GuildMembersLog ReadLog(Player player, C2S_GuildMembersLog request) =>
        new() { Logs = { Enumerable.Reverse(player.Guild?.Log ?? []) } };

    [Handles("logic-guild_message_list", Function = Function)]
    S2C_GuildMessageList ReadChat(Player player, C2S_GuildMessageList request)
    {
        // A start of 0 means from the newest line; otherwise the line with that id is included.
        // With ids 1 to 10, a start of 7 and a count of 3, the answer is 7, 6, 5.
        var lines = (player.Guild?.Chat ?? []).Where(line => request.MsgStartId == 0 || line.MessageId <= request.MsgStartId);
        return new() { Messages = { lines.Reverse().Take(request.Count) } };
    }

    [Handles("logic-guild_send_message", Function = Function)]
    S2C_GuildSendMessage Write(Player player, C2S_GuildSendMessage request)
    {
        if (!GuildRules.IsLine(request.Content)) throw new Refusal("That is no line for the chat");
        Say(player, GuildOf(player).Own, request.Content);
        return new() { IsSuccess = true };
    }

    [Handles("logic-guild_info_editor", Function = Function)]
    S2C_GuildInfoEditor SetEntry(Player player, C2S_GuildInfoEditor request)
    {
        // Both checks come before the write, so a refusal changes nothing. The write also sets
        // LastKnockAt, from which GuildMemberHandlers.Knocks counts the wait for the next
        // character.
        var guild = LedBy(player) ?? throw new Refusal("Only the leader says who may join");
        if (!GuildRules.IsRequirement(request.RequireId)) throw new Refusal("There is no such requirement");
        (guild.NeedsApproval, guild.RequireId, guild.LastKnockAt) = (request.IsVerify, request.RequireId, Now);
        return new() { IsSuccess = true };
    }

    [Handles("logic-guild_manifesto_editor", Function = Function)]
    S2C_GuildManifestoEditor SetManifesto(Player player, C2S_GuildManifestoEditor request)
    {
        // Not leading and an unfit text get the same answer, one without IsSuccess, where SetEntry
        // refuses.
        if (LedBy(player) is not { } guild || !GuildRules.IsManifesto(request.Manifesto)) return new();
        guild.Manifesto = request.Manifesto;
        return new() { IsSuccess = true };
    }

    [Handles("logic-guild_code_editor", Function = Function)]
    S2C_GuildCodeEditor SetCode(Player player, C2S_GuildCodeEditor request)
    {
        // The change is allowed from the very moment that NextCodeChange names, not only after it.
        if (LedBy(player) is not { } guild || Now < GuildRules.NextCodeChange(guild.CodeChangedAt)) return new();
        // IsFreeCode leaves the player's own guild out of the comparison, so the present code
        // passes too and starts the wait anew.
        if (!GuildsOf(player).IsFreeCode(request.Code)) return new();
        (guild.Code, guild.CodeChangedAt) = (request.Code, Now);
        return new() { IsSuccess = true, LastCodeChangeTime = Now };
    }

    // Heroes cannot be lent: nobody offers one, and an offer of the player's is heard and not kept.
    [Handles("logic-guild_set_support_hero", Function = Function)]
    S2C_GuildSetSupportHero OfferHero(Player player, C2S_GuildSetSupportHero request) => new();

    [Handles("logic-guild_support_list", Function = Function)]
    S2C_GuildSupportList ListOffers(Player player, C2S_GuildSupportList request) => new();

    [Handles("logic-guild_support_consume", Function = Function)]
    S2C_GuildSupportConsume UseOffer(Player player, C2S_GuildSupportConsume request) => new();

    /// <summary>
    /// A negative number is raised to 0 before it reaches Contribute: -50 gives 0 and 50 gives 50.
    /// Stores and contribution get nothing.
    /// </summary>
    [GameMaster("guild_exp")]
    void AddExp(Player player, int exp) => Contribute(player, GuildOf(player).Own, Math.Max(0, exp), stores: 0, contribution: 0);

    // At the week's opening, so that whatever closes a week still finds what was given in it.
    [Opens(Period.Week)]
    void ForgetContributions(Player player) => player.Guild?.Members.ForEach(member => member.Contribution = 0);

    /// <summary>
    /// Null covers both having no guild and holding a lower job, so the callers need one check and
    /// choose between a refusal and an empty answer.
    /// </summary>
    static GuildRecord? LedBy(Player player) => player.Guild is { Own.Job: GuildJob.President } guild ? guild : null;
}
