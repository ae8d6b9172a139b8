namespace OrvServer;

/// <summary>The disk is full or read-only. Nothing of the change remains, and it can be tried again once there is room.</summary>
sealed class UnsavedException(Exception cause) : IOException(cause.Message, cause);
