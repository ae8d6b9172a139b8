namespace OrvGame;

/// <summary>How a day of the rewards for the first purchase stands.</summary>
public static class FirstChargeState
{
    public const int NotCharged = 0, Waiting = 1, Claimable = 2, Claimed = 3;
}
