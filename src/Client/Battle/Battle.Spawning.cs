/*
 * Puts both armies on the field and finds out when the last unit is there. LoadSides starts a new
 * battle and LoadWave brings later enemies; both set the count of expected units, then heroes are
 * made at once and troops row by row. Spawn sends a unit through Bring, which waits for its model,
 * enters it into the World and calls back, and CheckLoadComplete counts down. With a view this
 * stretches over frames, so mLoad numbers the loads and late arrivals are turned away; without one
 * it happens within the call. Flags and world sides are not counted.
 */
using System.Collections;
using System.Numerics;
using OrvEngine;
using Target = OrvGame.AttributeBuffsDataProxy.Target;

namespace OrvGame;

// How both sides come onto the field.
public sealed partial class Battle
{
    static readonly Quaternion sTowardsPlayer = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);

    /// <summary>
    /// The index is the side, 0 for blue and 1 for red; AddSpFlag also adds it to the species to
    /// choose the texture.
    /// </summary>
    static readonly (Vector3 Place, float Turn)[] sSpFlags =
    [
        (GameConstant.sp_flag_blue_pos, GameConstant.sp_flag_blue_roty),
        (GameConstant.sp_flag_red_pos, GameConstant.sp_flag_red_roty),
    ];

    readonly List<SceneObject> mSpFlags = [];
    /// <summary>
    /// mLoad is the number of the current load; whatever was begun under a lower one is dropped on
    /// arrival. mWillLoadSoldierCount is what CheckLoadComplete still waits for.
    /// </summary>
    int mLoad, mWillLoadSoldierCount;
    bool hasHighLightEffect;
    BattleFormation mRedFormation = new(BattleType.PVE), mBlueFormation = new(BattleType.PVE);

    /// <summary>What the difference of levels makes of each side's damage.</summary>
    public (float Blue, float Red) SuppressLevelParam { get; private set; } = (1, 1);

    /// <summary>Everybody is there.</summary>
    public bool LoadCompleted { get; private set; }

    public BattleFormation BlueFormation => mBlueFormation;

    public BattleFormation RedFormation => mRedFormation;

    public BattleInfo CurrentBattleInfo => new(mBlueFormation.LastMeleeRow(), mRedFormation.LastMeleeRow());

    // One more is counted than will come, and taken off last: the load cannot be complete before all have been asked for.
    void LoadSides(BattleFormation red, BattleFormation blue, (float Blue, float Red) suppressLevel)
    {
        // Must come before the new count is set: a late arrival from the earlier load would
        // otherwise be taken off it.
        EndLoad();
        hasHighLightEffect = false;
        if (Played) EventManager.Publish(new GameEvents.UpdateCanMergeEffect(isHide: true));
        (mRedFormation, mBlueFormation, SuppressLevelParam) = (red, blue, suppressLevel);
        // Has to equal the number of Spawn calls that follow, plus one. If it is too high,
        // LoadCompleted stays false; if too low, the load is reported while units are still
        // missing.
        mWillLoadSoldierCount = Level.GetBattleFormationCount(red) + Level.GetBattleFormationCount(blue) + 1;
        InitBlue();
        InitRed(behind: 0);
        CheckLoadComplete();
    }

    // The next enemies gather behind their places.
    void LoadWave(Level level, float behind)
    {
        // mLoad stays as it is, unlike in LoadSides, so reinforcements whose models are still on
        // the way can join the army that remains.
        LoadCompleted = false;
        mRedFormation = new(CurrentBattleType) { formation = level.redFormation };
        mRedFormation.SetHeroList(level.redHeroCells);
        mWillLoadSoldierCount = Level.GetBattleFormationCount(mRedFormation) + 1;
        InitRed(behind);
        CheckLoadComplete();
    }

    void InitBlue()
    {
        AddHeroes(mBlueFormation, EntityType.Blue, 0);
        Run(LoadFormation(mBlueFormation, EntityType.Blue, 0, mLoad));
    }

    /// <summary>
    /// The distance is added to Z, and InitNextRound later lets the enemies walk the same distance
    /// back. With 12, a place at Z 5 is first taken at Z 17.
    /// </summary>
    void InitRed(float behind)
    {
        AddRedHeroes(behind);
        Run(LoadFormation(mRedFormation, EntityType.Red, behind, mLoad));
    }

    void AddRedHeroes(float behind) => AddHeroes(mRedFormation, EntityType.Red, behind);

    // Who was still on the way to an earlier battle does not come to this one.
    void EndLoad()
    {
        mLoad++;
        LoadCompleted = false;
    }

    // Rows come one in a frame where somebody looks on, so that a large army costs no visible pause.
    void Run(IEnumerator loading)
    {
        if (BattleView != null)
        {
            MainThread.StartRoutine(loading);
            return;
        }
        // The waits between rows are skipped here, so the whole formation stands when Run returns.
        while (loading.MoveNext()) { }
    }

    void AddHeroes(BattleFormation formation, EntityType side, float behind)
    {
        var (red, area) = (side == EntityType.Red, FormationCellUnlock);
        foreach (var hero in formation.heroCells)
        {
            var place = BattleConstants.FightScene.GetHeroPosition(hero.slot, red, area.columnStart, area.columnEnd,
                area.rowStart, area.rowEnd, area.OffSet, 0, CurrentBattleType);
            var member = Make(side, hero.heroId, hero.level, MemberUnitType.Hero);
            member.Slot = hero.slot;
            // Done before Spawn, so that the unit enters the World with the additions of its
            // formation.
            Strengthen(member, formation, Target.Hero);
            Spawn(member, place + new Vector3(0, 0, behind), poolSize: 1, () => (red ? RedHeroes : BlueHeroes).Add(member));
        }
    }

    /// <summary>
    /// The load number is passed in, because the body of an iterator runs later than the call; read
    /// inside, it could already be that of the next battle.
    /// </summary>
    IEnumerator LoadFormation(BattleFormation formation, EntityType side, float behind, int load)
    {
        if (formation.formation is not { } grid) yield break;
        for (var row = 0; row < grid.GetLength(0); row++)
        {
            // Asked again for each row, since a new battle or Exit may have come during the wait.
            if (load != mLoad) yield break;
            for (var column = 0; column < grid.GetLength(1); column++)
                if (grid[row, column] is { cells.Count: > 0 } cell) AddTroop(formation, side, cell, row, column, behind);
            yield return Wait.FrameEnd();
        }
    }

    void AddTroop(BattleFormation formation, EntityType side, FormationBigCell cell, int row, int column, float behind)
    {
        var red = side == EntityType.Red;
        // The order of the tests matters: for enemies and calculated battles the call is not
        // reached, so the player's record of newly added troops stays untouched.
        var isNew = !red && Played && CampManager.Instance.AutoAddBattleFormationSoldierIDDic
            .RemoveAutoAddBattleFormationItem(LoadBattleSceneCommand.ParseFormationType(CurrentBattleType), cell.uniqueId);
        hasHighLightEffect |= isNew;
        foreach (var soldier in cell.cells)
        {
            // An empty place. It gets no Spawn, so it must not be in the expected count either.
            if (soldier.soldierId <= 0) continue;
            var place = BattleConstants.FightScene.GetPositionInOneCell(row, column, red, soldier.index, cell.style,
                red ? CurrentLevelConfig.GetRedOffset() : FormationCellUnlock.OffSet);
            // The Troop set below makes a soldier part of the line-up for ArmyStands. Reinforce
            // sets none, so its soldiers don't count there.
            var member = MakeSoldier(side, soldier);
            Strengthen(member, formation, Target.Soldier);
            member.SetScaleFromFormationCell(soldier);
            (member.Troop, member.cellStyle, member.cellIndex) = (cell, cell.style, soldier.index);
            Spawn(member, place + new Vector3(0, 0, behind), PoolSizeOf(member), () =>
            {
                if (isNew) member.View?.StartHighLight(ConfigParam.Instance.highLightDuration);
            });
        }
    }

    // So many of its model are kept for the next battle: two troops, and some to spare.
    static int PoolSizeOf(Member soldier) => soldier.Table.Troops * 2 + 2;

    // A boss stands among the troops and is a hero all the same.
    Member MakeSoldier(EntityType side, FormationSmallCell soldier) => Make(side, soldier.soldierId, soldier.level,
        (SoldierType?)TableManager.GetSoldiersByID(soldier.soldierId)?.SoldiersType is SoldierType.Hero or SoldierType.Boss
            ? MemberUnitType.Hero : MemberUnitType.Soldier);

    /// <summary>
    /// Reads the level scale of the side, so SuppressLevelParam has to be set before the first unit
    /// is made, as LoadSides does.
    /// </summary>
    Member Make(EntityType side, int templateId, int level, MemberUnitType unitType)
    {
        Member member = side == EntityType.Red ? new RedSide() : new BlueSide();
        member.Initialize(templateId, level, unitType, CurrentBattleType, GetSuppressLevelScale(side));
        return member;
    }

    float GetSuppressLevelScale(EntityType side) =>
        side == EntityType.Red ? SuppressLevelParam.Red : SuppressLevelParam.Blue;

    /// <summary>
    /// Heroes and soldiers have separate additions and rates. A boss from the grid gets those of
    /// soldiers, though its unit type is Hero.
    /// </summary>
    static void Strengthen(Member member, BattleFormation formation, Target target) =>
        member.ModifierAttributeByBuffers(formation.GetBuffAddition(target), formation.GetBuffRate(target));

    /// <summary>
    /// For units in the expected count, since each arrival takes one off. Reinforce calls Bring
    /// directly for that reason: otherwise a soldier dropped in mid-fight would announce a
    /// completed load again.
    /// </summary>
    void Spawn(Member member, Vector3 place, int poolSize, Action? arrived = null)
    {
        member.Body.Position = place;
        if (member.Type == EntityType.Red) member.Body.Rotation = sTowardsPlayer;
        Bring(member, poolSize, () =>
        {
            // Comes before the countdown, so that the last hero is already in its list when
            // completion is announced.
            arrived?.Invoke();
            CheckLoadComplete();
        });
    }

    // Its model may come in a later frame. Then the battle that it was meant for may be over.
    void Bring(Member member, int poolSize, Action arrived)
    {
        var load = mLoad;
        if (BattleView == null) Arrive(null);
        else BattleView.GenerateSoldierAsync(member.SoldierType, member.PrefabId, poolSize, Arrive);

        // Either the unit enters the World and the callback runs, or neither happens. A late unit
        // was never in the World, so destroying it and giving its model back to the pool is
        // enough.
        void Arrive(SceneObject? seen)
        {
            if (load == mLoad)
            {
                InitSoldierObj(member, seen);
                arrived();
                return;
            }
            member.Destroy();
            var path = BattleView.GetSoldierPrefabPath(member.PrefabId, member.SoldierType);
            if (seen != null) PoolSystem.Instance.Recycle(path, seen);
        }
    }

    // A unit without a model fights all the same: it has the clips of its kind, but nobody sees them.
    void InitSoldierObj(Member member, SceneObject? seen)
    {
        // The animation has to be bound before the World can step the unit.
        Show(member, seen);
        if (member.Type == EntityType.Red) World.AddRedSide(member);
        else World.AddBlueSide(member);
    }

    static void Show(Member member, SceneObject? seen)
    {
        // Animation is set with or without a model, but View stays null without one, hence the
        // null checks wherever it is used.
        member.Animation = seen?.GetOrAddComponent<AnimationActionHelper>()
            ?? AnimationActionHelper.WithoutModel(member.Table.AttackKeyframe);
        member.Animation.Bind(member);
        member.View = seen?.GetOrAddComponent<MemberObject>();
        member.View?.SetMember(member, haveHpBar: true);
    }

    void CheckLoadComplete()
    {
        // With 30 units the count starts at 31. The 30 arrivals and the one call by the loader
        // itself bring it to 0, in whatever order they come.
        if (--mWillLoadSoldierCount > 0) return;
        LoadCompleted = true;
        Notify(Commands.UPDATE_PLAYER_NUM);
        Notify(Commands.UPDATE_ENEMY_NUM);
        Notify(Commands.UPDATE_BATTLE_EARN_COIN_NUM);
        // Holds for the first load only: by the time a later wave loads, EndRound has set
        // WaitNextRound. Without a view this is sent from within LoadSides, before Init adds the
        // world sides.
        if (FightState == FightingState.None)
        {
            Notify(ApplicationFacade.BATTLE_FORMATION_LOAD_COMPLETED);
            if (Played)
            {
                MainThread.StartRoutine(DelayToPlayCanMergeEffect(mLoad));
                CampManager.Instance.AutoAddBattleFormationSoldierIDDic.SetAutoSoldierKey();
            }
        }
    }

    // First the new ones are seen, then who could be merged.
    IEnumerator DelayToPlayCanMergeEffect(int load)
    {
        if (hasHighLightEffect) yield return Wait.Seconds(ConfigParam.Instance.highLightDuration);
        hasHighLightEffect = false;
        // During the wait another battle may have been loaded, or this one started. Start has then
        // hidden the effect, and it must not reappear.
        if (load == mLoad && !Running) EventManager.Publish(new GameEvents.UpdateCanMergeEffect(isHide: false));
    }

    // Abilities that belong to the kind of battle and to nobody in it.
    void AddWorldSides()
    {
        if (Kind.Skills.Count > 0) AddWorldSide(Kind.Skills);
        AddSceneEffect();
    }

    void AddSceneEffect()
    {
        const int OfBattles = 1;
        // UseScene has one bit for each kind of battle, and the shift binds before the &. A kind
        // with the value 3 tests for 8, so a UseScene of 10 (8 + 2) covers the kinds 3 and 1.
        foreach (var effect in TableManager.GetBattleEffect().Values)
            if (effect.EffectType == OfBattles && (effect.UseScene & 1 << (int)CurrentBattleType) != 0)
                AddWorldSide(effect.Skills);
    }

    /// <summary>
    /// It is initialized like a soldier of level 1 because the animation needs a table row, and its
    /// scale of 1 leaves damage as it is. Kept apart from both armies, it has no part in deciding
    /// who has won.
    /// </summary>
    void AddWorldSide(List<string> skillIds)
    {
        var side = new WorldSide(skillIds);
        side.Initialize(GameConstant.FIRST_SOLDIER_ID, 1, MemberUnitType.Soldier, CurrentBattleType, 1);
        side.Animation = AnimationActionHelper.WithoutModel(side.Table.AttackKeyframe);
        side.Animation.Bind(side);
        // Whoever strikes back at it strikes nobody.
        side.SetNoDamaged(true, null);
        World.WorldSides.Add(side);
    }

    void AddSpFlag()
    {
        // Played also guarantees the view whose root is used below.
        if (!Played || Kind.Species is not { } species) return;
        for (var side = 0; side < sSpFlags.Length; side++)
        {
            var flag = AssetLoader.LoadAsset<Template>(Res.PREFAB_SP_BATTLE_FLAG)!.Instantiate(BattleView!.battleRoot);
            flag.Transform.LocalPosition = sSpFlags[side].Place;
            flag.Transform.LocalRotation = Rotations.Yaw(sSpFlags[side].Turn);
            // For species 2 the blue flag gets texture 2 and the red one 3.
            flag.GetComponent<SpFlagTextureSet>()!.SetTexture(species + side);
            mSpFlags.Add(flag);
        }
    }

    void RemoveSpFlags()
    {
        foreach (var flag in mSpFlags) flag.Destroy();
        mSpFlags.Clear();
    }
}

/// <summary>Of each side the hindmost row that fights hand to hand; rows count from the back.</summary>
public readonly record struct BattleInfo(int blueMaxRowIndex, int redMaxRowIndex);
