/*
 * Brings two formations onto the field and announces when all units have arrived. LoadSides starts
 * a load: it places the heroes at once and leaves the soldiers to one routine for each side; both
 * ways go through Make, Strengthen and Spawn. Spawn goes on in Arrive, at once or when the view
 * has a model, which puts the unit into the World and counts it off in CheckLoadComplete. The
 * number in mLoad ties routines and models to their load, so those of an ended one drop out.
 */
using System.Collections;
using System.Numerics;
using OrvEngine;

namespace OrvGame;

// How both sides come onto the field.
public sealed partial class Battle
{
    /// <summary>
    /// A half turn about the upright axis, which makes +z into -z: the red front row 9 lies at z 36
    /// - 9 * 3.2 = 7.2, the blue front row 5 at -21 + 5 * 3.2 = -5.
    /// </summary>
    static readonly Quaternion sTowardsPlayer = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);

    int mLoad, mWillLoadSoldierCount;
    BattleFormation mRedFormation = new(BattleType.PVE), mBlueFormation = new(BattleType.PVE);
    (float Blue, float Red) mSuppressLevelParam;

    /// <summary>Everybody is there.</summary>
    public bool LoadCompleted { get; private set; }

    // The extra one is taken off last, so that nobody is alone complete.
    void LoadSides(BattleFormation red, BattleFormation blue, (float Blue, float Red) suppressLevel)
    {
        // Has to come before the first Spawn and LoadFormation, which take the new number along.
        EndLoad();
        (mRedFormation, mBlueFormation, mSuppressLevelParam) = (red, blue, suppressLevel);
        // Each arrival takes one off, so the unit counts have to match what is really spawned: 2
        // heroes and 30 soldiers start at 33. When both counts are 0, the load completes before
        // LoadSides returns.
        mWillLoadSoldierCount = red.GetUnitCount() + blue.GetUnitCount() + 1;
        AddHeroes(blue, EntityType.Blue);
        // The number goes in as an argument because an iterator's body runs later, when mLoad may
        // already belong to another load.
        MainThread.StartRoutine(LoadFormation(blue, EntityType.Blue, mLoad));
        AddHeroes(red, EntityType.Red);
        MainThread.StartRoutine(LoadFormation(red, EntityType.Red, mLoad));
        CheckLoadComplete();
    }

    // Who was still on the way to an earlier battle does not come to this one.
    void EndLoad()
    {
        mLoad++;
        LoadCompleted = false;
    }

    void AddHeroes(BattleFormation formation, EntityType side)
    {
        var (red, area) = (side == EntityType.Red, FormationCellUnlock);
        foreach (var hero in formation.heroCells)
        {
            var place = BattleConstants.FightScene.GetHeroPosition(hero.slot, red, area.columnStart, area.columnEnd,
                area.rowStart, area.rowEnd, area.OffSet, 0, CurrentBattleType);
            var member = Make(side, hero.heroId, hero.level, MemberUnitType.Hero);
            member.Slot = hero.slot;
            Strengthen(member, formation, AttributeBuffsDataProxy.Target.Hero);
            // The hero joins its side's list only on arrival, and before the count goes down, so
            // whoever hears of the completed load finds it there.
            Spawn(member, place, poolSize: 1, () => (red ? RedHeroes : BlueHeroes).Add(member));
        }
    }

    // A row each frame, so that a large army costs no visible pause.
    IEnumerator LoadFormation(BattleFormation formation, EntityType side, int load)
    {
        if (formation.formation is not { } grid) yield break;
        var red = side == EntityType.Red;
        var offset = red ? CurrentLevelConfig.GetRedOffset() : FormationCellUnlock.OffSet;
        for (var row = 0; row < grid.GetLength(0); row++)
        {
            if (load != mLoad) yield break;
            for (var column = 0; column < grid.GetLength(1); column++)
            {
                if (grid[row, column] is not { } cell) continue;
                foreach (var soldier in cell.cells)
                {
                    // Such a place brings no unit, so it must not be in the unit count either.
                    if (soldier.soldierId <= 0) continue;
                    var place = BattleConstants.FightScene.GetPositionInOneCell(row, column, red, soldier.index,
                        cell.style, offset);
                    var member = Make(side, soldier.soldierId, soldier.level, MemberUnitType.Soldier);
                    Strengthen(member, formation, AttributeBuffsDataProxy.Target.Soldier);
                    member.SetScaleFromFormationCell(soldier);
                    member.cellStyle = cell.style;
                    Spawn(member, place, member.Table.Troops * 2 + 2);
                }
            }
            yield return Wait.FrameEnd();
        }
    }

    Member Make(EntityType side, int templateId, int level, MemberUnitType unitType)
    {
        Member member = side == EntityType.Red ? new RedSide() : new BlueSide();
        member.Initialize(templateId, level, unitType, CurrentBattleType,
            side == EntityType.Red ? mSuppressLevelParam.Red : mSuppressLevelParam.Blue);
        return member;
    }

    static void Strengthen(Member member, BattleFormation formation, AttributeBuffsDataProxy.Target target) =>
        member.ModifierAttributeByBuffers(formation.GetBuffAddition(target), formation.GetBuffRate(target));

    void Spawn(Member member, Vector3 place, int poolSize, Action? arrived = null)
    {
        var load = mLoad;
        member.Body.Position = place;
        if (member.Type == EntityType.Red) member.Body.Rotation = sTowardsPlayer;
        // Without a view Arrive runs right here, and the unit is in the World before Spawn
        // returns.
        if (BattleView == null) Arrive(null);
        else BattleView.GenerateSoldierAsync(member.SoldierType, member.PrefabId, poolSize, Arrive);

        void Arrive(SceneObject? seen)
        {
            if (load != mLoad)
            {
                // This model came for an ended load. The count stays untouched, because it may
                // already be that of the next load.
                seen?.Destroy();
                return;
            }
            InitSoldierObj(member, seen);
            arrived?.Invoke();
            CheckLoadComplete();
        }
    }

    // A unit without a model fights all the same: it has the clips of its kind, but nobody sees them.
    void InitSoldierObj(Member member, SceneObject? seen)
    {
        member.Animation = seen?.GetOrAddComponent<AnimationActionHelper>()
            ?? AnimationActionHelper.WithoutModel(member.Table.AttackKeyframe);
        member.Animation.Bind(member);
        member.View = seen?.GetOrAddComponent<MemberObject>();
        member.View?.SetMember(member, haveHpBar: true);
        if (member.Type == EntityType.Red) World.AddRedSide(member);
        else World.AddBlueSide(member);
    }

    void CheckLoadComplete()
    {
        if (--mWillLoadSoldierCount > 0) return;
        // Set before the notifications go out, so that whoever reads it while handling them sees
        // true.
        LoadCompleted = true;
        var facade = ApplicationFacade.Instance;
        facade.SendNotification(Commands.UPDATE_PLAYER_NUM);
        facade.SendNotification(Commands.UPDATE_ENEMY_NUM);
        facade.SendNotification(Commands.UPDATE_BATTLE_EARN_COIN_NUM);
        facade.SendNotification(ApplicationFacade.BATTLE_FORMATION_LOAD_COMPLETED);
    }
}
