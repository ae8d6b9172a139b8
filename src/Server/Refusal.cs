namespace OrvServer;

/// <summary>Ends a request with an error reply; nothing that its handler changed remains.</summary>
public class Refusal(ErrorCode code, string reason = "") : Exception(reason)
{
    public Refusal(string reason) : this(ErrorCode.InvalidRequest, reason) { }

    public ErrorCode Code => code;
}
