/*
 * Shows the practice pages that appear for a web link, for an e-mail and for a sign-in that is
 * refused.
 */
namespace OrvTour;

sealed class PracticeTour : Tour
{
    public void Links()
    {
        AtHome(clearedLevels: 5);
        NativeManager.OpenURL(TableManager.GetConfig().PrivatePolicy);
        See<PracticePageUI>("Privacy");
        NativeManager.SendEmail(PlayerProxy.Instance.UserId);
        See<PracticePageUI>("Feedback");
        new PracticePage("Practice network", "Type a name. It becomes yours in the game.")
        {
            // Stays keeps the page open after "Sign in", so that the problem can be shown on it;
            // "Cancel" has no such mark.
            Input = new("Your name"),
            Buttons =
            [
                new("Sign in", () => PracticePageUI.ShowProblem(PracticeWire.Failed)) { Stays = true }, new("Cancel", () => { }),
            ],
        }.Show();
        Type("Osric");
        See<PracticePageUI>("Refused");
    }
}
