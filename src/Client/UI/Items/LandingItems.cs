using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>What a battle has paid: the items land one after the other. A short row stands in the middle, more scroll.</summary>
public sealed class LandingItems : Component
{
    const int InRow = 4, CellWidth = 232;
    const float SecondsBefore = 0.4f, SecondsApart = 0.1f, SecondsToLand = 0.25f;

    public LoopGrid rewardItemContent;

    /// <summary>The last one has landed: somebody may want to know.</summary>
    public void Show(List<Item> items, Action? landed = null)
    {
        rewardItemContent.Columns = Math.Clamp(items.Count, 1, InRow);
        rewardItemContent.Object.Rect.Width =
            rewardItemContent.Columns * (CellWidth + rewardItemContent.GapAcross) - rewardItemContent.GapAcross;
        rewardItemContent.Vertical = items.Count > InRow;
        rewardItemContent.Fill(items, (CommonItemUI1 cell, Item item) => cell.UpdateData(item));
        var delay = SecondsBefore;
        foreach (var (_, cell) in rewardItemContent.Shown)
        {
            Tweens.Kill(cell.Transform);
            cell.Transform.LocalScale = Vector3.Zero;
            var landing = cell.Transform.TweenScale(Vector3.One, SecondsToLand, Ease.OutBack);
            landing.Delay = delay;
            landing.Completed = () =>
                Notify(ApplicationFacade.PLAY_SOUND, new SoundVO(Res.SFX_UI_COMMON_ITEM_01));
            delay += SecondsApart;
        }
        Tweens.Kill(this);
        if (landed != null) Tweens.Run(delay + SecondsToLand, _ => { }, owner: this).Completed = landed;
    }
}
