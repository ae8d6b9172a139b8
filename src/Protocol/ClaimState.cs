namespace OrvGame;

/// <summary>How far a task or a chest is, by the numbers of a task's "completed".</summary>
public enum ClaimState { Running = 1, Claimable, Claimed }
