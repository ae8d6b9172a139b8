namespace OrvGame;

/// <summary>How a day of the sign-in calendar stands.</summary>
public static class SignState
{
    public const int Open = 0, Signed = 1, SignedNow = 2, MadeUp = 3;
}
