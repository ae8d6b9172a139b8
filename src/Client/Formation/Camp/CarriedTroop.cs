using System.Numerics;
using Logic;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Soldiers from the field or the list. Over the list they are a card, over the field they stand.</summary>
public sealed class CarriedTroop : Carried
{
    readonly Item mCard;
    readonly bool mFromField;
    readonly CampUI? mList = Scenes.Find<CampUI>();
    MemberMoveNode? mNode;
    bool mOverList;

    /// <summary>From its cell.</summary>
    public CarriedTroop(FormationBigCell troop)
    {
        (Troop, mFromField) = (troop, true);
        mCard = PlayerProxy.Instance.GetItemById(troop.uniqueId)!;
        var (row, column) = Camp.CurFormation.FindPlaceOf(troop.uniqueId)!.Value;
        mNode = new(Battle.Instance.GetBlueTroop(troop), new FormationCell(row, column).Position);
    }

    /// <summary>Out of the list. Its soldiers come when it is over the field.</summary>
    public CarriedTroop(Item card) => (mCard, Troop) = (card, CampManager.MakeTroop(card));

    public FormationBigCell Troop { get; }

    public override void MoveTo(Vector2 pixel)
    {
        mOverList = mList != null && mList.IsOverCards(pixel);
        mList?.ShowFloatingCard(mOverList ? mCard : null, pixel);
        if (mNode != null) mNode.Visible = !mOverList;
        SoldierTitle.SetVisible(!mOverList);
        if (mOverList)
        {
            // A card that has seen a cell goes there; soldiers from the field go back to the cards.
            if (mFromField) Entered = null;
            return;
        }
        var ground = GroundAt(pixel);
        mNode ??= new(Battle.Instance.AddBlueTroop(Troop, ground), ground);
        mNode.Position = ground;
        SoldierTitle.Show(Troop.GetRankDataId(), ground, playAnimation: false);
        Entered = Camp.CellAt(ground);
    }

    public override void PutDown()
    {
        mList?.ShowFloatingCard(null, default);
        SoldierTitle.SetVisible(false);
        Notify(Commands.HIDE_SOLDIER_CARD_UPGRADE_HINT);
        mNode?.Visible = true;
        if (Entered is { } cell) PutOn(cell);
        else if (mOverList) PutIntoList();
        Camp.ShowFormation();
        Notify(Commands.CAMP_INSERT_ONE_SOLDIER, mCard);
    }

    void PutOn(FormationCell cell)
    {
        if (Camp.CurFormation.FindPlaceOf(Troop.uniqueId) is var (row, column))
            EventManager.Publish(new GameEvents.FormationPosChange(new(row, column), cell));
        else EventManager.Publish(new GameEvents.FormationFill(cell, Troop));
        // After a merge a new troop stands there.
        if (Camp.CurFormationData[cell.row, cell.column] == Troop)
        {
            CampEffects.PlayPlaceSoldierEffect(cell);
            return;
        }
        CampEffects.PlayUpgradeEffect(cell);
        SoldierTitle.ShowMerged(Camp.CurFormationData[cell.row, cell.column]!.GetRankDataId(), cell.Position);
        Notify(Commands.UPDATE_SOLDIER_MERGE_FLAG);
    }

    void PutIntoList()
    {
        if (mFromField && !Camp.TakeBack(Troop))
        {
            Toast("ready_to_fight_tips_01");
            return;
        }
        if (mList!.GetHoverCanMergeSoldierCard(mCard) is not { } equal) return;
        var made = Camp.MergeSoldierCard(mCard, equal);
        NativeManager.Shake(ConfigParam.Instance.MergeSoldierVibrateTime);
        new SoundVO(Res.SFX_UI_UPLEVEL).Play();
        Notify(Commands.UPDATE_CAMP_UI);
        Notify(Commands.SORT_CAMP_SOLDIER_CARDS, made);
    }
}
