using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>A line of the chat: who wrote it when, and a bubble as large as its text.</summary>
public sealed class GuildMessageItem : Component
{
    const string JOB_ICON_PATH = "guild_member_job_";

    public CommonAvatar avatar;
    public Image jobImg, bubble;
    public Text userNameTxt, dateTxt, contentTxt;

    // As the template draws them: the room of the text, and what bubble and row add to it.
    float mTextWidth, mAboveBubble;
    Vector2 mAroundText;

    public void Init(GuildMessageContent line, bool isSelf)
    {
        contentTxt.Value = line.content;
        dateTxt.Value = TimeUtils.GetGuildMessageTimeShow(line.time);
        userNameTxt.Value = line.isSystem ? I18N.T("ui_guild_chat_system") : GuildTexts.NameOf(line.userInfo.Base);
        jobImg.Object.Active = !line.isSystem;
        if (line.isSystem) avatar.SetForGuildMessageSystem();
        else
        {
            ViewHelper.ChangeSpriteTexture(jobImg, JOB_ICON_PATH + line.userInfo.JobId);
            if (isSelf) avatar.ShowOwn();
            else avatar.SetData(line.userInfo.Base);
        }

        // A little more than the letters need, or rounding might break the line anew.
        bubble.Rect.Size = contentTxt.SizeWithin(mTextWidth) + mAroundText + Vector2.One;
        Object.Rect.Height = mAboveBubble + bubble.Rect.Height;
    }

    protected override void OnCreated()
    {
        contentTxt.Markup = false;
        (mTextWidth, mAroundText) = (contentTxt.Rect.Width, bubble.Rect.Size - contentTxt.Rect.Size);
        mAboveBubble = Object.Rect.Height - bubble.Rect.Height;
    }
}
