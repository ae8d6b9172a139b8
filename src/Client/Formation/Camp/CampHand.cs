using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The player's hand on the field before a fight: it takes a troop or a hero, carries it and puts it down.</summary>
public sealed class CampHand : Component
{
    // Whoever touches a soldier means his cell, not the one behind him.
    const float BodyHeight = 0.8f;

    Touch? mTouch;

    /// <summary>What it holds; none while it is empty.</summary>
    public Carried? CurPickUpSoldierMoveNode { get; private set; }

    /// <summary>The soldiers that the player carries now.</summary>
    public static CarriedTroop? Troop => Scenes.Find<CampHand>()?.CurPickUpSoldierMoveNode as CarriedTroop;

    static CampManager Camp => CampManager.Instance;

    /// <summary>Carries something as long as this touch lasts.</summary>
    public void Take(Carried carried, Touch touch)
    {
        if (carried is CarriedTroop) NativeManager.Shake(ConfigParam.Instance.SoldierCardLongPressVibrateTime);
        (CurPickUpSoldierMoveNode, mTouch) = (carried, touch);
        // The camera stays where it is.
        InputManager.Instance.HeldBy.Add(this);
        Notify(ApplicationFacade.CAMP_HIDE_ALL_SOLDIER_TITLE);
        Notify(Commands.SET_CAMP_DUSTBIN_STATE, false); // nothing may be thrown away
        carried.MoveTo(touch.Position);
    }

    protected override void OnUpdate()
    {
        if (Battle.Instance.CanLineUp) CampUpdate();
        else if (mTouch != null) Free(); // the field was left by a key
    }

    void CampUpdate()
    {
        Camp.CatchUp();
        if (CurPickUpSoldierMoveNode is not { } carried)
        {
            if (Input.Touches is [{ Phase: TouchPhase.Began, OverInterface: false, ClicksNothing: false } touch]) PickUp(touch);
            return;
        }
        carried.MoveTo(mTouch!.Position);
        if (mTouch.Phase == TouchPhase.Ended || !Input.Touches.Contains(mTouch)) HandleMouseUp(carried);
    }

    void HandleMouseUp(Carried released)
    {
        Free();
        released.PutDown();
        Notify(ApplicationFacade.CAMP_SHOW_ALL_SOLDIER_TITLE);
    }

    protected override void OnDisabled() => Free();

    protected override void OnPause(bool paused)
    {
        if (paused) SendMerges();
    }

    // Windows ends the game without a word when its user logs off, but takes the keyboard first.
    protected override void OnFocusLost() => SendMerges();

    // Perhaps the player doesn't come back, and merges are kept until the line-up is closed.
    static void SendMerges()
    {
        if (Battle.Instance.CanLineUp) Camp.SendCombineRequest();
    }

    void Free()
    {
        (CurPickUpSoldierMoveNode, mTouch) = (null, null);
        if (!InputManager.IsNull()) InputManager.Instance.HeldBy.Remove(this);
    }

    void PickUp(Touch touch)
    {
        var ray = Camera.Main!.ScreenRay(touch.Position);
        if (ray.OnGround(BodyHeight) is not { } body || ray.OnGround() is not { } ground) return;
        if (Camp.ShowsHeroes && Battle.PosInWhichHeroFormationCell(body) is { } platform) PickUpHero(platform, touch);
        else if ((TroopAt(body) ?? TroopAt(ground)) is { } troop) Take(new CarriedTroop(troop), touch);
    }

    // A tap on an empty platform brings the only hero there, or lets the player choose one.
    void PickUpHero(FormationCell platform, Touch touch)
    {
        Camp.CurSelectedHeroSlot = platform.Slot;
        var hero = Camp.GetHeroCellBySlot(platform.Slot);
        TrackingManager.Instance.TrackingClick($"hero_stage_{NumberOf(platform.Slot)}_{(hero == null ? 0 : 1)}");
        if (hero != null) Take(new CarriedHero(hero, platform), touch);
        else if (Camp.CurHeroCell is { } first && !Camp.IsCurFormationSupportMuliHeros)
            Camp.ResetHeroPos(first.slot, platform.Slot);
        else Camp.ChooseHero();
    }

    static int NumberOf(HeroSlot slot) => slot switch { HeroSlot.Left => 1, HeroSlot.Right => 2, _ => 3 };

    static FormationBigCell? TroopAt(Vector3 position) =>
        Battle.Instance.PosInWhichSoldierFormationCell(position) is { } cell
        && Camp.CurFormation.Holds((cell.row, cell.column))
            ? Camp.CurFormationData[cell.row, cell.column]
            : null;
}
