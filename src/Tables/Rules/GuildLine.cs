namespace OrvGame;

/// <summary>The texts of the guild's own chat lines that the client acts on, and how their values name a player.</summary>
public static class GuildLine
{
    public const string Entered = "ui_guild_set_member_enter", Left = "ui_guild_set_member_text1";
    public const string Removed = "ui_guild_set_member_kickout", Appointed = "ui_guild_set_member_text2";
    public const string HandedOver = "ui_guild_set_member_text3", SteppedDown = "ui_guild_set_member_autochange";
    public const string Upgraded = "ui_guild_upgrade";

    /// <summary>Stands before the id of a player who has no name.</summary>
    public const string ById = "player_";

    /// <summary>None where the value is a name.</summary>
    public static string? IdIn(string value) => value.Contains(ById) ? value.Replace(ById, "") : null;
}
