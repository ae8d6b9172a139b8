using Logic;

namespace OrvGame;

/// <summary>How the screens write guilds, their members, and what the server tells of them.</summary>
public static class GuildTexts
{
    /// <summary>The key of what is said when the server gives no reason.</summary>
    public const string Failed = "ui_guild_currency_error_tips";

    /// <summary>"[OAK]Oakenshields".</summary>
    public static string Label(string code, string name) => StringHelper.Plain($"[{code}]{name}");

    public static string Level(int level) => I18N.T("ui_hero_level", "num", level);

    /// <summary>The player's own name is the one that the client knows.</summary>
    public static string NameOf(OtherUserInfo? player) => player == null ? I18N.T(GameConstant.AVATAR_USERNAME_UNKNOW)
        : player.UserID == PlayerProxy.Instance.UserId ? StringHelper.Plain(AccountManager.Instance.GetUserName())
        : StringHelper.GetPlayerName(player);

    /// <summary>A text with the server's values as num1, num2 and so on; an unknown key stands for itself.</summary>
    public static string Fill(string key, IEnumerable<string> values) => I18N.Has(key)
        ? I18N.T(key, values.Index().ToDictionary(value => $"num{value.Index + 1}", value => Shown(value.Item))) : key;

    static string Shown(string value) => GuildLine.IdIn(value) is { } id && long.TryParse(id, out var number) && number != 0
        ? StringHelper.Nameless(id) : StringHelper.Plain(value);
}
