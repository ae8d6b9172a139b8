/*
 * Links the chat form to the guild's message store. Opening, a new-message notification and a
 * finished pull all go through TakeLines, which copies the messages and returns the row count; the
 * list then asks OnGetItemByIndex for its rows. Row 0 is the newest line, so indexes run against
 * the order of the stored messages.
 */
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Shows the chat from its newest line upwards, fetches older lines when pulled, and sends the player's.</summary>
public sealed class GuildMessageUIMediator : UIBaseMediator<GuildMessageUI>
{
    const float LoadingTipItemHeight = 100;

    List<GuildMessageContent> mMessageList = [];
    PullToLoad mPull = null!;

    static GuildProxy Guild => GuildProxy.Instance;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnSend.OnClickWithSound(SendChatMessage);
        View.inputField.Submitted.Subscribe(_ =>
        {
            SendChatMessage();
            View.inputField.Focus();
        }).AddTo(View);
        View.loopListView.Init(0, OnGetItemByIndex);
        // Success and failure both end in ShowOlder, so the pull is finished either way.
        mPull = new(View.loopListView, LoadingTipItemHeight,
            () => Guild.LoadMoreMessage(ShowOlder, _ => ShowOlder(), GuildProxy.PageSize));
        On(ApplicationFacade.GUILD_NEW_MESSAGE_NOTIFY, ShowNewest);
    }

    protected override void Refresh() => View.loopListView.SetCount(TakeLines(), reset: IsOpening);

    void ShowNewest() => View.loopListView.SetCount(TakeLines());

    void ShowOlder() => mPull.Finish(TakeLines());

    // Answers with the number of rows: above the oldest line stands the one that loads more.
    int TakeLines()
    {
        mMessageList = [.. Guild.guildMessageList ?? []];
        mPull.HasMore = Guild.HasOlderMessages;
        return mMessageList.Count + (mPull.HasMore ? 1 : 0);
    }

    SceneObject OnGetItemByIndex(LoopList list, int index)
    {
        // With 30 messages and more to load there are 31 rows: index 30 is the loading row, 0
        // reads ^1, the newest, and 29 reads ^30, the oldest.
        if (index == mMessageList.Count) return ArenaLoadingMore.NewRow(list, mPull);
        var line = mMessageList[^(index + 1)];
        var isSelf = line.userInfo.Base?.UserID == PlayerProxy.Instance.UserId;
        var row = list.NewRow(line.isSystem ? "chat_sys_message_item" : isSelf ? "chat_self_message_item" : "chat_message_item");
        row.GetComponent<GuildMessageItem>()!.Init(line, isSelf);
        return row;
    }

    void SendChatMessage()
    {
        var text = View.inputField.Value;
        if (text.Trim(' ') == "" || !StringHelper.CheckReadable(text)) return;
        // Cleared before sending; the last callback puts the text back.
        View.inputField.Value = "";
        Guild.C2S_GuildSendMessage(text, callBack: null, _ => View.inputField.Value = text);
    }
}
