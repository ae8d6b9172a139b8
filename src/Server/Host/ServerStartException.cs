namespace OrvServer;

/// <summary>What can keep the server from starting.</summary>
public enum StartFailure { AlreadyRunning, NewerSave, CannotWrite, DamagedContent, CannotListen }

/// <summary>The server can't start; the message is one sentence for the player.</summary>
public sealed class ServerStartException(StartFailure failure, string sentence, Exception? cause = null)
    : Exception(sentence, cause)
{
    public StartFailure Failure => failure;
}
