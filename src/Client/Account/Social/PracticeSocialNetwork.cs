using Account;
using OrvEngine;

namespace OrvGame;

/// <summary>No network is reached: the player types a name, and our own server makes a profile of it.</summary>
public sealed class PracticeSocialNetwork : ISocialNetwork
{
    // Who is signed in, and is not asked for the name again.
    readonly Dictionary<SocialName, string> mNames = [];

    public void SignIn(SocialName network, Action<SocialProfile> signedIn, Action cancelled)
    {
        SocialProfile? profile = null;
        // The game stands still behind the network's page.
        var speed = Time.Scale;
        Time.Scale = 0;
        List<PracticeButton> buttons = [new(I18N.T("web_store_sign_in"), Enter) { Stays = true }];
        if (mNames.TryGetValue(network, out var known))
            buttons.Add(new(I18N.T("account_network_again", "name", known), () => Enter(known)) { Stays = true });
        var title = I18N.T("web_store_network", "num", network == SocialName.Network1 ? 1 : 2);
        new PracticePage(title, I18N.T("account_network_text"))
        {
            Input = new(I18N.T("account_network_hint"), SignInToNetwork.LongestName),
            Buttons = [.. buttons, new(I18N.T("store_cancel"), () => { })],
            Closed = () =>
            {
                Time.Scale = speed;
                if (profile != null) signedIn(profile);
                else cancelled();
            },
        }.Show();

        void Enter(string name) => PracticeService.Instance.Ask(new SignInToNetwork(network, name), reply =>
        {
            (profile, mNames[network]) = (reply, reply.Name);
            PracticePageUI.Close();
        });
    }

    public void SignOut(SocialName network) => mNames.Remove(network);
}
