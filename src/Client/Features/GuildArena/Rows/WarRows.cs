using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>How the war's lists show fighters and their guilds.</summary>
static class WarRows
{
    /// <summary>The own row shows the power that the player's defence has now.</summary>
    public static RankEntry ToEntry(this GuildArenaMemberData fighter, string note, CardRules rules = CardRules.None) =>
        new(fighter.Rank, fighter.MemberBase, $"{GuildArenaRules.GetArenaScoreByRank(fighter.Rank)}")
        {
            Power = PlayerCard.IsOwn(fighter.MemberBase, rules)
                ? CampManager.Instance.GetFormationShowingPower((int)FormationType.GuildPvpDefense) : fighter.CombatEFT,
            Note = note,
            Rules = rules | CardRules.KeepNumbers,
        };

    /// <summary>A guild without a code is not named.</summary>
    public static string Label(string code, string name) => code == "" ? "" : $"[{code}]{name}";

    public static void ShowBanner(this Image image, int colour) =>
        ViewHelper.ChangeSpriteTexture(image, $"guild_arena_bg_guildcolor{colour}");
}

/// <summary>A fighter on the group's ladder.</summary>
public sealed class GuildArenaRankListItem : RankRow
{
    public Image imageGuildColor;

    public void Init(GuildArenaMemberData fighter, bool isSelf)
    {
        var guild = fighter.GuildBase is { Code: not "" } named ? named.Name : "";
        Show(fighter.ToEntry(guild, isSelf ? CardRules.GuildCode | CardRules.Own : CardRules.GuildCode));
        imageGuildColor.ShowBanner(fighter.ColorID);
    }
}

/// <summary>A fighter who can be challenged.</summary>
public sealed class GuildArenaChallengeListItem : OpponentRow
{
    public Image imageColor;

    public void SetData(GuildArenaMemberData target, Action challenge)
    {
        Show(target.ToEntry(WarRows.Label(target.GuildBase.Code, target.GuildBase.Name)), challenge);
        imageColor.ShowBanner(target.ColorID);
    }
}

/// <summary>A past fight, and the places that it has won or cost.</summary>
public sealed class GuildArenaBattleLogListItem : BattleLogRow
{
    public Image colorImg;
    public Text textTime;
    public SceneObject upImg, downImg, midImg;

    public void Init(GuildArenaChallengeLog log)
    {
        card.Show(log.Base, log.CombatEFT, WarRows.Label(log.GuildCode, log.GuildName), CardRules.KeepNumbers);
        ShowResult(log.IsWin, $"{Math.Abs(log.AddRank)}");
        if (log.AddRank == 0) changeText.Value = "0";
        (upImg.Active, downImg.Active, midImg.Active) = (log.AddRank > 0, log.AddRank < 0, log.AddRank == 0);
        colorImg.ShowBanner(log.ColorID);
        var ago = TimeSpan.FromMilliseconds(PlayerProxy.Instance.GetTimeStamp() - log.ChallengeTime);
        textTime.Value = StringHelper.FormatAgoDHMS(ago);
    }
}

/// <summary>A guild of the group, with its fighters at the muster and with its points in the ranking.</summary>
public sealed class GuildArenaGuildItem : Component
{
    public Image back, guildColorImg;
    public RankPlace place;
    public Text guildNameTxt, guildPowerTxt, textScore;

    public void Init(GuildBase guild, int colour, int number, int? rank = null)
    {
        ViewHelper.SetRowPaper(back, GuildArenaProxy.IsOwn(guild));
        guildColorImg.ShowBanner(colour);
        guildNameTxt.Value = GuildTexts.Label(guild.Code, guild.Name);
        (guildPowerTxt.Value, textScore.Value) = ($"{guild.TotalCombatEFT}", $"{number}");
        place.Object.Active = rank != null;
        if (rank != null) place.Show(rank.Value);
    }
}
