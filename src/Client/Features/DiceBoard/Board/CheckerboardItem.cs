using System.Numerics;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>A square of the board.</summary>
public sealed class CheckerboardItem : Component
{
    const float Height = .48f, SpringSeconds = .35f;

    static readonly Vector3 sPressed = new(1.12f, .4f, 1.12f);

    public Figure boardRenderer;

    BoardMark? mMark;

    public int placeId { get; set; }

    public Tab_ActivityDice tableDice => TableManager.GetActivityDiceByID(placeId)!;

    /// <summary>Where the piece stands on it.</summary>
    public Vector3 Top => Transform.Position + Vector3.UnitY * Height;

    public void InitCheckBoard(BoardLabels labels)
    {
        var row = tableDice;
        boardRenderer.Model = Figures.Find($"square_{row.Kind()}".ToLowerInvariant());
        if (row.EventEffectShow != "") Object.GetOrAddComponent<EffectPlayer>().Effect = Effects.Find(row.EventEffectShow);

        // A reward with an effect of its own shows that instead of the item.
        var reward = row.Kind() == CheckerboardType.Reward && row.EventEffectShow == ""
            ? ItemHelper.ParseItemStrToListItem(row.ItemReward).FirstOrDefault()
            : null;
        mMark = reward != null || row.EventShow != "" ? labels.Add<BoardMark>("mark", Transform, Height) : null;
        if (reward != null) mMark!.ShowReward(reward, phase: placeId);
        else mMark?.ShowSign(row.EventShow);
        if (row.Kind() == CheckerboardType.Bank)
            labels.Add<CheckerboardBankDeposit>(Res.PREFAB_DICE_BOARD_PLOT_BANK_DEPOSIT, Transform, 0).Begin(row);
    }

    /// <summary>What lies on it makes room for the piece.</summary>
    public void DisplayItemReward(bool shown) => mMark?.Display(shown);

    public void HideItemReward() => mMark?.Hide();

    /// <summary>Gives way under the piece and springs back.</summary>
    public void PlayAnimation()
    {
        BoardSounds.Hop.Play();
        Effects.Show(Res.VFX_UI_COMBAT_PLACE, Top, scale: 1.4f);
        Tweens.Kill(boardRenderer.Transform);
        boardRenderer.Transform.LocalScale = sPressed;
        boardRenderer.Transform.TweenScale(1, SpringSeconds, Ease.OutBack);
    }
}
