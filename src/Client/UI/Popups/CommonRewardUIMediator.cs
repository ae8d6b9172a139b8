/*
 * Opening shows the rewards with closing barred; once Land calls back, AllowClosing lets a tap
 * close the popup and hands the newcomers on to be presented.
 */
namespace OrvGame;

/// <summary>Lets the rewards appear one by one; only then a tap closes them.</summary>
public sealed class CommonRewardUIMediator : UIBaseMediator<CommonRewardUI>
{
    const float OpensSeconds = 0.26f;

    public override void OnRegister() => On(ApplicationFacade.GUILD_PLAYER_REMOVE_PANEL_CLOSE, View.CloseUI);

    protected override void OnOpened()
    {
        View.tipText.Object.Active = false;
        // CommonRewardUI.SetData reads this flag too: while it is false in an active popup,
        // waiting newcomers are merged with the next ones.
        View.canCloseByClickBlackBgWhenPopu = false;
        // Buffs are told of elsewhere.
        const int Buff = ItemHelper.ITEM_TYPE_ATTRIBUTE_BUFF;
        View.scrollContent.Show(View.rewardDataList.FindAll(item => ItemHelper.GetItemType(item.TempID) != Buff));
        new SoundVO(Res.SFX_UI_REWARDS).Play();
        View.scrollContent.Land(OpensSeconds, AllowClosing);
    }

    void AllowClosing()
    {
        View.canCloseByClickBlackBgWhenPopu = true;
        View.tipText.Object.Active = true;
        RewardReveals.Instance.ShowRewardNewSoldierHero(View.newcomers);
    }
}
