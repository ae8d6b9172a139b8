using Account;

namespace OrvGame;

/// <summary>The social networks whose names can be bound to an account.</summary>
public interface ISocialNetwork
{
    /// <summary>Lets the player sign in, and fetches the public profile. Exactly one of the two is called.</summary>
    void SignIn(SocialName network, Action<SocialProfile> signedIn, Action cancelled);

    void SignOut(SocialName network);
}
