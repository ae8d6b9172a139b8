namespace OrvGame;

/// <summary>The kinds of battle; tables hold sets of them with one bit for each number.</summary>
public enum BattleType
{
    PVE, PVP, Tower, SpDungeon1, SpDungeon2, SpDungeon3, SpDungeon4, DailyMoney, DailyBoss, NTFAttack, LEGEND, NTFDefense,
    GuildPvp, GuildPvpDefense, LEGENDFormationEditor, ArenaFormationEditor,
}

public static class BattleTypes
{
    /// <summary>Against another player's formation: both sides then have a player's values.</summary>
    public static bool IsPvp(this BattleType type) =>
        type is BattleType.PVP or BattleType.NTFAttack or BattleType.LEGEND or BattleType.GuildPvp;
}

public enum BattleResult { Null, Win, Fail, Timeout }

/// <summary>What decides a battle: an empty side, the clock as well, or a row of stages that follow by themselves.</summary>
public enum BattleResultType { Round, Timer, Auto_OneByOne }

public enum FightingState { None, Fighting, WaitNextRound }

/// <summary>What takes part in a battle; as a set, the sides that a search looks at.</summary>
[Flags]
public enum EntityType { Blue = 1, Red = 2 }

public enum MemberUnitType { Soldier, Hero }

[Flags]
public enum MemberAttackDistance { Melee = 1, LongRange = 2, All = 3 }

[Flags]
public enum DamageType { Normal = 1, Skill = 2, All = 3 }

/// <summary>Damage that is thrown back causes no further reactions.</summary>
public enum HpAttribute { Normal, Rebound }

[Flags]
public enum MemberSpecies { Human = 1, Orc = 2, God = 4, Dead = 8, All = 15 }

[Flags]
public enum MemberProfession { Warrior = 1, Ranged = 2, Assassin = 4, Support = 8, All = 15 }

public enum MemberStateType { Idle, Search, Move, Attack, Win, Dead, Skill, GoBack, WalkToPos, Lose }

/// <summary>How a unit chooses whom to fight.</summary>
public enum SearchStrategy { RandomOne, NearestIfNoFarestInDistanceCircle, HerOrMaxHpSoldier, Nearest, RandomOneInCrowd }

/// <summary>Where an effect goes.</summary>
public enum VFXAttachPoint
{
    none, standby, attack, attacked, standby2, leftHand, rightHand, headTop, pendant_1, leftWing, rightWing,
}

/// <summary>Parts of a model that things hang on.</summary>
public enum BonePoint { none, left_hand, right_hand, head, waist, weapon_1, weapon_2, pendant_1, left_wing, right_wing }
