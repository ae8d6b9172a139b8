namespace OrvGame;

/// <summary>Where a reward stands that has to be earned and is claimed once. The numbers are those of the protocol.</summary>
public enum RewardState { Closed = 0, Reached = 1, Claimed = 2 }

/// <summary>The one rule by which all such rewards have their state.</summary>
public static class RewardStates
{
    extension(RewardState)
    {
        public static RewardState Of(bool isReached, bool isClaimed) =>
            isClaimed ? RewardState.Claimed : isReached ? RewardState.Reached : RewardState.Closed;
    }
}
