using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Where a list departs from the usual way to show a player.</summary>
[Flags]
public enum CardRules
{
    None = 0,

    /// <summary>"[AB]Kim".</summary>
    GuildCode = 1,

    /// <summary>It is the player's own row, whatever the record says.</summary>
    Own = 2,

    /// <summary>A deleted player's numbers stay instead of turning into dashes.</summary>
    KeepNumbers = 4,

    /// <summary>A deleted player is shown like any other.</summary>
    NeverDeleted = 8,
}

/// <summary>A player as every list shows one: picture and name, and below the name power or a note.</summary>
public sealed class PlayerCard : Component
{
    /// <summary>Stands for a number of a deleted player.</summary>
    public const string NoNumber = "-";

    public CommonAvatar avatar;
    public PlayerName playerName;
    public SceneObject secondLine, powerIcon;
    public Text powerText, noteText;

    /// <summary>A record that came without its card counts as deleted too.</summary>
    public static bool IsDeleted(OtherUserInfo? player, CardRules rules = CardRules.None) =>
        !rules.HasFlag(CardRules.Own) && (player == null || player.IsDelete && !rules.HasFlag(CardRules.NeverDeleted));

    public static bool IsOwn(OtherUserInfo? player, CardRules rules = CardRules.None) =>
        rules.HasFlag(CardRules.Own) || !IsDeleted(player, rules) && player!.UserID == PlayerProxy.Instance.UserId;

    public static bool HidesNumbers(OtherUserInfo? player, CardRules rules) =>
        IsDeleted(player, rules) && !rules.HasFlag(CardRules.KeepNumbers);

    /// <summary>The player's own card shows what the client knows, which may be newer than the server's copy.</summary>
    public void Show(OtherUserInfo? player, long? power = null, string note = "", CardRules rules = CardRules.None)
    {
        avatar.Object.Active = true;
        var guild = rules.HasFlag(CardRules.GuildCode) && player is { GuildCode: not "" } ? $"[{player.GuildCode}]" : "";
        if (IsDeleted(player, rules))
        {
            avatar.SetUnknowAvatar();
            playerName.Show(I18N.T(GameConstant.AVATAR_USERNAME_UNKNOW));
        }
        else if (IsOwn(player, rules))
        {
            avatar.ShowOwn();
            playerName.Show(guild + AccountManager.Instance.GetUserName());
        }
        else
        {
            avatar.SetData(player);
            playerName.Show(guild + StringHelper.GetPlayerName(player!));
        }
        ShowSecondLine(power == null ? "" : HidesNumbers(player, rules) ? NoNumber : $"{power}", note);
    }

    /// <summary>A place that nobody holds.</summary>
    public void ShowNobody()
    {
        avatar.Object.Active = false;
        playerName.Show(I18N.T("ui_p2e_ranking_empty"));
        ShowSecondLine("", "");
    }

    void ShowSecondLine(string power, string note)
    {
        (powerText.Value, noteText.Value) = (power, StringHelper.Plain(note));
        powerIcon.Active = powerText.Object.Active = power != "";
        noteText.Object.Active = note != "";
        secondLine.Active = power != "" || note != "";
    }
}
