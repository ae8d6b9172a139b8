/*
 * Runs one draw from tap to prize. OnOpened lays the cards face down, SelectSignItem sends the
 * choice, and TurnCards reveals them all, after which the chosen card brings up the close button.
 * The prize waits in rewards until OnClose delivers and empties it, so a second call cannot
 * deliver it twice.
 */
using Logic;

namespace OrvGame;

/// <summary>Draws one card, turns them all, and sends the prize to its counter however the popup is closed.</summary>
public sealed class GuildSignInUIMediator : UIBaseMediator<GuildSignInUI>
{
    IList<Item> rewards = [];
    bool mIsLocked;

    public override void OnRegister() => View.btnClose.OnClickWithSound(View.CloseUI);

    public override void OnClose()
    {
        CommonRewardUI.Deliver(rewards);
        rewards = [];
    }

    protected override void OnOpened()
    {
        mIsLocked = false;
        foreach (var (index, card) in View.signItemList.Index()) card.Init(index, SelectSignItem);
        View.ShowClose(false);
    }

    // A draw whose answer was lost has counted.
    protected override void Refresh()
    {
        // While locked, the draw is this popup's own, and closing now would cut off the turning
        // cards.
        if (GuildProxy.Instance.isSigned && !mIsLocked) View.CloseUI();
    }

    void SelectSignItem(int index)
    {
        if (mIsLocked) return;
        mIsLocked = true;
        // A failed request unlocks the cards for another try.
        GuildProxy.Instance.C2S_GuildSignDraw(index, reply => TurnCards(index, reply), _ => mIsLocked = false);
    }

    void TurnCards(int chosen, S2C_GuildSignDraw reply)
    {
        rewards = reply.Rewards;
        // The popup closed before the answer came, when there was no prize yet to deliver, so
        // OnClose runs again.
        if (!IsListening)
        {
            OnClose();
            return;
        }
        new SoundVO(Res.SFX_UI_REWARDS).Play();
        foreach (var (index, (card, held)) in View.signItemList.Zip(reply.ShowRewards).Index())
            card.ShowSignReward(chosen, index == chosen ? rewards.FirstOrDefault() : held, () => View.ShowClose(true));
    }
}
