using System.Globalization;

namespace OrvGame;

/// <summary>A service at which players ask the makers for help.</summary>
public interface IHelpDesk
{
    void Login(string userId);

    void Logout();

    void ShowConversation(IReadOnlyDictionary<string, string> metadata);
}

/// <summary>Tells the help desk who is playing, and opens a conversation there.</summary>
public sealed class HelpDesk : Singleton<HelpDesk>
{
    HelpDesk() { }

    public IHelpDesk Service { get; set; } = new PracticeHelpDesk();

    public void Login(string udid) => Service.Login(udid);

    public void Logout() => Service.Logout();

    public void ShowConversation(string udid, int level, long createTime, int dayAge) =>
        Service.ShowConversation(new Dictionary<string, string>
        {
            ["user_id"] = udid,
            ["user_level"] = $"{level}",
            ["user_regist_time"] =
                DateTimeOffset.FromUnixTimeSeconds(createTime).UtcDateTime.ToString(CultureInfo.InvariantCulture),
            ["user_day_age"] = $"{dayAge}",
        });
}

/// <summary>Nobody answers here: the page shows what a report of a fault should name.</summary>
sealed class PracticeHelpDesk : IHelpDesk
{
    string? mUserId;

    public void Login(string userId) => mUserId = userId;

    public void Logout() => mUserId = null;

    public void ShowConversation(IReadOnlyDictionary<string, string> metadata) =>
        new PracticePage(I18N.T("practice_help_title"), I18N.T("practice_help_text", ("id", mUserId ?? metadata["user_id"]),
            ("stage", metadata["user_level"]), ("day", metadata["user_day_age"]), ("version", GameVersion.MAIN))).Show();
}
