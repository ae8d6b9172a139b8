using Logic;
using System.Numerics;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Lets the rewards appear one by one; only then a tap closes them.</summary>
public sealed class CommonRewardUIMediator : UIBaseMediator<CommonRewardUI>
{
    const float OpensSeconds = 0.26f, CellSeconds = 0.25f, MostSeconds = 1.5f, LongestPause = 0.1f;

    public override void OnRegister() => On(ApplicationFacade.GUILD_PLAYER_REMOVE_PANEL_CLOSE, View.CloseUI);

    protected override void OnOpened()
    {
        View.tipText.Object.Active = false;
        View.canCloseByClickBlackBgWhenPopu = false;
        // Buffs are told of elsewhere.
        const int Buff = ItemHelper.ITEM_TYPE_ATTRIBUTE_BUFF;
        var shown = View.rewardDataList.FindAll(item => ItemHelper.GetItemType(item.TempID) != Buff);
        View.SetColumns(shown.Count);
        View.scrollContent.Fill(shown, (CommonItemUI1 cell, Item item) => cell.UpdateData(item));
        new SoundVO(Res.SFX_UI_REWARDS).Play();
        ShowCells();
    }

    void ShowCells()
    {
        Tweens.Kill(View);
        var sequence = Tweens.Sequence(View).Pause(OpensSeconds);
        var cells = View.scrollContent.Shown.Select(cell => cell.Row).ToArray();
        foreach (var cell in cells)
        {
            cell.Transform.LocalScale = Vector3.Zero;
            sequence.Then(() =>
            {
                cell.Transform.TweenScale(Vector3.One, CellSeconds, Ease.OutBack);
                new SoundVO(Res.SFX_UI_COMMON_ITEM_01).Play();
            }).Pause(Math.Min(LongestPause, MostSeconds / cells.Length));
        }
        sequence.Then(() =>
        {
            View.canCloseByClickBlackBgWhenPopu = true;
            View.tipText.Object.Active = true;
            RewardReveals.Instance.ShowRewardNewSoldierHero(View.rewardDataList);
        });
    }
}
