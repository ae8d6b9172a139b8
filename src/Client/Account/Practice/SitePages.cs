using System.Web;

namespace OrvGame;

/// <summary>The pages of the game's site that only have something to say, and the mail that is never sent.</summary>
static class SitePages
{
    [OpensLink("/")]
    static void ShowHome(Uri link) => Show("home");

    [OpensLink("/store"), OpensLink("/community"), OpensLink("/guidelines"), OpensLink("/privacy"), OpensLink("/terms")]
    static void ShowNamed(Uri link) => Show(link.AbsolutePath[1..]);

    [OpensLink("mailto:")]
    static void ShowMail(Uri link)
    {
        var subject = HttpUtility.ParseQueryString(link.Query)["subject"] ?? "";
        new PracticePage(I18N.T("practice_mail_title"), I18N.T("practice_mail_text", "subject", subject)).Show();
    }

    static void Show(string page) => new PracticePage(I18N.T($"practice_{page}_title"), I18N.T($"practice_{page}_text")).Show();
}
