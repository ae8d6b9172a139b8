using Logic;

namespace OrvGame;

public enum MailState { Unread, Read, Received }

/// <summary>The protocol writes a mail's state as a number.</summary>
public static class MailStates
{
    extension(Mail mail)
    {
        public bool IsUnread => mail.State == (int)MailState.Unread;

        /// <summary>It has nothing more to give.</summary>
        public bool IsReceived => mail.State == (int)MailState.Received;

        /// <summary>It brings nothing, so opening it is all that is left to do.</summary>
        public bool IsReceivedByOpening => mail.IsUnread && mail.Items.Count == 0;

        public void MarkReceived() => mail.State = (int)MailState.Received;

        public bool IsExpired(long now) => mail.ExpireTime > 0 && mail.ExpireTime <= now;
    }
}
