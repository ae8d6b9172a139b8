namespace OrvServer;

/// <summary>Codes of error replies; the client knows some of them and reacts, each only for certain requests.</summary>
public enum ErrorCode
{
    ServerFault = 500,
    InvalidRequest = 1000,
    InvalidLevelIdx = 1001,
    PlayerLevelExpNotConfigured = 10000120,
    PlayerLevelExpTooLower = 10000121,
    MasterChallengeClaimed = 10000180,
    MasterChallengeLevel = 10000181,
}

/// <summary>Ends a request with an error reply; nothing that its handler changed remains.</summary>
public class Refusal(ErrorCode code, string reason = "") : Exception(reason)
{
    public Refusal(string reason) : this(ErrorCode.InvalidRequest, reason) { }

    public ErrorCode Code => code;
}
