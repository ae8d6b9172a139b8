namespace OrvTable;

// A kind of unit: hero, soldier, summon or boss.
public class Tab_Soldiers : ITableSerializable
{
    public int Id;
    public string Desc = "";
    public int SoldiersType; // hero 1, soldier 2, summon 3, boss 4
    public int Mob;
    public float Radius, Mass;
    public int Species; // human 1, orc 2, elf 3, undead 4
    public int Profession, AttackType, Color;
    public string ChipIcon = "", Name = "", Dec = "";
    public int Troops;
    public List<string> SkillId = []; // ability ids
    public List<string> Showskill = []; // Tab_SkillBase
    public int AttackKeyframe; // the frame of its attack clip that hits
    public List<string> MountPoint = []; // "attach point:bone point"
    public int IsBack; // 1: stands in the back
    public string Icon = "", LevelType = "";
    public List<string> Source = []; // Tab_Source
    public int Unlock; // Tab_Unlock
    public string FirstItem = "";
    public string TagDic = ""; // [a,b],[c]
    public int SearchType; // anybody 0, farthest in reach 1, heroes 2, nearest 3, crowd 4
    public int NftType;
    public List<string> SourceHero = [];
}

// How the model of a unit is shown; found through Tab_Soldiers.Mob.
public class Tab_ModelsAct : ITableSerializable
{
    public int ModelId;
    public string Name = "";
    public int Skill1, Skill2, Skill3;
    public List<string> Box = []; // width and height
    public float Scale;
    public string UiIdle = "", UiClick = "";
    public float BoxOffsetY, UiCardScale;
    public int WeaponApart, UiShow;
    public float UiTowerScale;
}

// A player's unit at one rank or level; the id is unit * 100 + rank.
public class Tab_RankData : ITableSerializable
{
    public int Id;
    public int SoldiersId; // Tab_Soldiers
    public int Level;
    public int Number; // soldiers in the troop
    public int FormationType;
    public int FormationStyle; // cell of nine 0, two 1, four 2, six 3
    public int Hp, Atk, Def;
    public float AttMoveSpeed, AttCritRate, AttCritMultiplier, AttAntiCritRate, AttHitRate, AttMissRate, AtkSp;
    public int AttDmgRange;
    public float AttAtkRange, LockRange, RunRange;
    public string UpgradeConsume = ""; // [[item,count],…]
    public string GetItem = "";
    public float AtkSpeed; // seconds from attack to attack
    public float Fighting;
    public int FightingShow, Weight;
    public string Consume = "";
    public int Price;
}

// An enemy unit at one rank or level; the id is unit * 100 + rank.
public class Tab_RankDataMonster : ITableSerializable
{
    public int Id;
    public int SoldiersId; // Tab_Soldiers
    public int Level, SkillLevel;
    public float Hp, Atk, Def, AttMoveSpeed, AttCritRate, AttCritMultiplier, AttAntiCritRate, AttHitRate, AttMissRate, AtkSp;
    public float AttDmgRange, AttAtkRange, LockRange, RunRange;
    public float AtkSpeed; // seconds from attack to attack
    public float Fighting;
}

// What the screens say about an ability.
public class Tab_SkillBase : ITableSerializable
{
    public int Id;
    public string Name = "", Desc = "", NameId = "", DescId = "", Icon = "";
    public int MaxLv, InitLv, ReqLv;
    public int Passive; // 1: passive
    public int Tag;
    public List<string> Showkey = []; // places among the parameters in use, from 1
    public string Showdic = "", Showformat = "";
    public int DescTrigger;
    public List<string> DescNum = []; // values for the description
}

// Times and parameters of a player's ability. A parameter slot without key is not in use; values go by level.
public class Tab_SkillConfig : ITableSerializable
{
    public int Id;
    public string Name = "";
    [FieldIndex(3)] public int Level;
    public float FirstCoolTime, CoolTime;
    public string ParamKeyRemark1 = "", ParamKey1 = "";
    public List<string> ParamValue1 = [];
    public string ParamKeyRemark2 = "", ParamKey2 = "";
    public List<string> ParamValue2 = [];
    public string ParamKeyRemark3 = "", ParamKey3 = "";
    public List<string> ParamValue3 = [];
    public string ParamKeyRemark4 = "", ParamKey4 = "";
    public List<string> ParamValue4 = [];
    public string ParamKeyRemark5 = "", ParamKey5 = "";
    public List<string> ParamValue5 = [];
    public string ParamKeyRemark6 = "", ParamKey6 = "";
    public List<string> ParamValue6 = [];
    public string ParamKeyRemark7 = "", ParamKey7 = "";
    public List<string> ParamValue7 = [];
    public string ParamKeyRemark8 = "", ParamKey8 = "";
    public List<string> ParamValue8 = [];
    public string ParamKeyRemark9 = "", ParamKey9 = "";
    public List<string> ParamValue9 = [];
    public string ParamKeyRemark10 = "", ParamKey10 = "";
    public List<string> ParamValue10 = [];
}

// Times and parameters of an enemy's ability.
public class Tab_SkillConfigMonster : ITableSerializable
{
    public int Id;
    public string Name = "";
    public int Level;
    public float FirstCoolTime, CoolTime;
    public string ParamKeyRemark1 = "", ParamKey1 = "";
    public List<string> ParamValue1 = [];
    public string ParamKeyRemark2 = "", ParamKey2 = "";
    public List<string> ParamValue2 = [];
    public string ParamKeyRemark3 = "", ParamKey3 = "";
    public List<string> ParamValue3 = [];
    public string ParamKeyRemark4 = "", ParamKey4 = "";
    public List<string> ParamValue4 = [];
    public string ParamKeyRemark5 = "", ParamKey5 = "";
    public List<string> ParamValue5 = [];
    public string ParamKeyRemark6 = "", ParamKey6 = "";
    public List<string> ParamValue6 = [];
    public string ParamKeyRemark7 = "", ParamKey7 = "";
    public List<string> ParamValue7 = [];
    public string ParamKeyRemark8 = "", ParamKey8 = "";
    public List<string> ParamValue8 = [];
    public string ParamKeyRemark9 = "", ParamKey9 = "";
    public List<string> ParamValue9 = [];
    public string ParamKeyRemark10 = "", ParamKey10 = "";
    public List<string> ParamValue10 = [];
}

// How one parameter of an ability is shown.
public class Tab_SkillConfigShow : ITableSerializable
{
    public string Id = "", Remark = "", Dec = "", Icon = "";
    public int Format;
    public string Color = "";
}

// An attribute that buffs can change.
public class Tab_AttributeEnum : ITableSerializable
{
    public int Id;
    public int AddType; // 1: as it is, 2: in 1/10000
    public string Attribute = "", Icon = "", Name = "";
}

// A bundle of attribute changes; ModifyValue goes with AttributeId, entry by entry.
public class Tab_AttributeBuff : ITableSerializable
{
    public int Id;
    public string Desc = "";
    public List<int> AttributeId = []; // Tab_AttributeEnum
    public List<int> ModifyValue = [];
    public int UseScene; // bit mask of battle types
    public int UseTarget;
}

// Abilities that belong to the battle itself, such as growing weariness.
public class Tab_BattleEffect : ITableSerializable
{
    public int Id;
    public string Desc = "";
    public List<string> Skills = []; // ability ids
    public List<string> SkillsShow = [];
    public int UseScene; // bit mask of battle types
    public string UseLevel = "";
    public int EffectType; // 1: applied
}

// Amounts that the altar asks for a card of this rank.
public class Tab_Compound : ITableSerializable
{
    public int Level;
    public string OfferExp = ""; // [[colour,amount],…]
    public string NeedExp = ""; // [[colour,amount],…]
    public string GetCard = "";
}

// Price of the altar by the colour that comes out.
public class Tab_CompoundConsume : ITableSerializable
{
    public int GetCardQuality, NeedCardQuality;
    public string BaseConsume = ""; // [[item,count],…]
}

// What a wallet hero of this level breaks into.
public class Tab_NftHeroDisassemble : ITableSerializable
{
    public int Level;
    public string Legendary = "", Elite = "", Rare = "";
}
