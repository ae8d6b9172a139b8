/*
 * Has mails added by a console command, then opens the mailbox and one mail.
 */
namespace OrvTour;

sealed class MailTour : Tour
{
    public void Read()
    {
        AtHome(clearedLevels: 11);
        Command("add_mails", 0, 1);
        Press("itemBtn");
        See<EmailMainUI>();
        Press("touchImage");
        See<EmailInfoUI>();
    }
}
