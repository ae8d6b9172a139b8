using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A guild in one of the rankings: its place, arms, name, leader, level, and what it is ranked by.</summary>
public class GuildRankRow : Component
{
    public Image back;
    public RankPlace place;
    public GuildCrest crest;
    public Text txtGuildName, txtLeaderName, txtLevel, txtScore;

    /// <summary>The player's guild, for a ranking in which it has no place.</summary>
    public static GuildRankData Unranked()
    {
        var guild = GuildProxy.Instance.playerGuildBase ?? new();
        return new()
        {
            Name = guild.Name, Code = guild.Code, Level = guild.Level, President = guild.President,
            TotalCombatEFT = guild.TotalCombatEFT, CurrentExp = GuildProxy.Instance.guildExp,
        };
    }

    public void SetData(GuildRankData guild, GuildLeaderboardType type)
    {
        if (guild.Rank > 0) place.Show(guild.Rank);
        else place.Show($"<size=28>{I18N.T("ui_guild_rankinglist_unranked")}</size>");
        crest.Show(guild.Name);
        txtGuildName.Value = GuildTexts.Label(guild.Code, guild.Name);
        txtLeaderName.Value = GuildTexts.NameOf(guild.President);
        txtLevel.Value = I18N.T("ui_level_lab_01") + guild.Level;
        txtScore.Value = type switch
        {
            GuildLeaderboardType.Power => $"{guild.TotalCombatEFT}",
            GuildLeaderboardType.Level => StringUtils.ToShort(guild.CurrentExp),
            _ => guild.Rank > 0 ? $"{guild.RankArenaPoint}" : "---",
        };
        ShowStanding(isOwn: guild.Code == GuildProxy.Instance.playerGuildBase?.Code);
    }

    protected virtual void ShowStanding(bool isOwn) => ViewHelper.SetRowPaper(back, isOwn);
}

/// <summary>One of the first three guilds, with its leader's picture.</summary>
public sealed class GuildPodiumStep : GuildRankRow
{
    public CommonAvatar avatar;
    public SceneObject heldObj, emptyObj;

    /// <summary>Without a guild the place is shown as vacant.</summary>
    public void Show(GuildRankData? guild, int rank, GuildLeaderboardType type)
    {
        (heldObj.Active, emptyObj.Active) = (guild != null, guild == null);
        place.Show(rank);
        if (guild == null) return;
        SetData(guild, type);
        avatar.SetData(guild.President);
    }

    // Behind a step there is a glow.
    protected override void ShowStanding(bool isOwn) => back.Object.Active = isOwn;
}
