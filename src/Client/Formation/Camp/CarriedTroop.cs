using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Soldiers from the field or the list. Over the list they are a card, over the field they stand.</summary>
public sealed class CarriedTroop : Carried
{
    readonly FormationCell? mHome;
    readonly CampUI? mList = Scenes.Find<CampUI>();
    Item mCard;
    MemberMoveNode? mNode;
    Vector3? mTakenAt;
    bool mOverList, mHasMoved;

    /// <summary>From its cell.</summary>
    public CarriedTroop(FormationBigCell troop)
    {
        Troop = troop;
        mCard = PlayerProxy.Instance.GetItemById(troop.uniqueId)!;
        var (row, column) = Camp.CurFormation.FindPlaceOf(troop.uniqueId)!.Value;
        var home = new FormationCell(row, column);
        (mHome, mNode) = (home, Battle.Instance.GenerateMemberMoveNode(home));
    }

    /// <summary>Out of the list. Its soldiers come when it is over the field.</summary>
    public CarriedTroop(Item card) => (mCard, Troop) = (card, CampManager.MakeTroop(card));

    public FormationBigCell Troop { get; }

    /// <summary>The server has made the card that was made here.</summary>
    public void TakeServerCard(ulong madeHere, Item card)
    {
        if (mCard.ID == madeHere) (mCard, Troop.uniqueId) = (card, card.ID);
    }

    public override void MoveTo(Vector2 pixel)
    {
        // The list may close while they are carried over it.
        mOverList = mList is { Object.ActiveInTree: true } && mList.IsOverCards(pixel);
        mNode?.Visible = !mOverList;
        if (mOverList) HandleModelEnterUI(pixel);
        else EnterFormationCell(GroundAt(pixel));
    }

    public override void PutDown()
    {
        mList?.DestroySceneEnterCampSoldierCard();
        Camp.SetSoldierTitleVisible(false);
        Notify(Commands.HIDE_SOLDIER_CARD_UPGRADE_HINT);
        mNode?.Visible = true;
        CombineStep? merged = null;
        if (PlayerProxy.Instance.GetItemCountById(mCard.ID) == 0) HasEnteredSoldierFormationCell = null; // lost on the way
        else if (HasEnteredSoldierFormationCell is { } cell) EnterNewFormationCell(cell);
        else if (mOverList) merged = HandleModelMouseUp();
        // Whoever has found no other place is put back.
        if (HasEnteredSoldierFormationCell == null && mHome is { } home && Camp.IsUniqueIdInCurFormation(Troop.uniqueId))
            CampEffects.PlayPlaceSoldierEffect(home);
        Camp.ShowFormation();
        if (merged == null) Notify(Commands.CAMP_INSERT_ONE_SOLDIER, mCard);
        else Notify(Commands.SORT_CAMP_SOLDIER_CARDS, merged);
    }

    void HandleModelEnterUI(Vector2 pixel)
    {
        mList!.ShowFloatingCard(mCard, pixel);
        Camp.SetSoldierTitleVisible(false);
        // A card that has seen a cell goes there; soldiers from the field go back to the cards.
        if (mHome != null) HasEnteredSoldierFormationCell = null;
    }

    void EnterFormationCell(Vector3 ground)
    {
        mList?.DestroySceneEnterCampSoldierCard();
        mNode ??= Battle.Instance.CreateMemberMoveNodeWithBlueSide(Troop, ground);
        Camp.ShowSoldierTitle(Troop.GetRankDataId(), ground, playAnimation: false);
        // Taken by the head, it stands before the ground that the hand points at.
        mTakenAt ??= ground;
        mHasMoved |= mHome == null || Vector3.Distance(mTakenAt.Value, ground) > LeastWay;
        if (mHasMoved) mNode.Position = ground;
        HasEnteredSoldierFormationCell = mHasMoved ? Battle.Instance.PosInWhichSoldierFormationCell(ground) : mHome;
    }

    void EnterNewFormationCell(FormationCell cell)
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
        Camp.PlaySoldierTitleUpgradeAnimation(cell);
        Notify(Commands.UPDATE_SOLDIER_MERGE_FLAG);
    }

    // Let go over the list, it joins the cards, or merges with the one below it.
    CombineStep? HandleModelMouseUp()
    {
        if (mHome != null && !Camp.TakeBack(Troop))
        {
            Toast("ready_to_fight_tips_01");
            return null;
        }
        if (mList!.GetHoverCanMergeSoldierCard(mCard) is not { } equal) return null;
        var step = Camp.MergeSoldierCard(mCard, equal);
        NativeManager.Shake(ConfigParam.Instance.MergeSoldierVibrateTime);
        new SoundVO(Res.SFX_UI_UPLEVEL).Play();
        Notify(Commands.UPDATE_CAMP_UI);
        return step;
    }
}
