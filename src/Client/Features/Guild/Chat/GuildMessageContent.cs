using Logic;

namespace OrvGame;

/// <summary>A line of the guild's chat, written by a member or by the guild itself.</summary>
public sealed class GuildMessageContent(GuildMessage mGuildMessage)
{
    public long msgID => mGuildMessage.MessageId;

    /// <summary>Nothing was written before it.</summary>
    public bool IsFirst => msgID == 1;

    public bool isSystem => userInfo.JobId == GuildJob.System;

    public long time => mGuildMessage.Time;

    public GuildUser userInfo => mGuildMessage.User;

    /// <summary>To be shown as plain text.</summary>
    public string content => isSystem && I18N.Has(mGuildMessage.Content)
        ? GuildTexts.Fill(mGuildMessage.Content, mGuildMessage.Param)
        : mGuildMessage.Content.Replace("\\n", "\n");
}
