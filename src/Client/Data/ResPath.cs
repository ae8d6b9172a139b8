namespace OrvGame;

/// <summary>Where assets of a kind lie; a name or an id completes the address.</summary>
public static class ResPath
{
    public const string SOLDIER_PATH_PRE = "Assets/Dunmarch/OTA/Prefabs/Soldiers";
    public const string HERO_PATH_PRE = "Assets/Dunmarch/OTA/Prefabs/Heros";
    public const string BOSS_PATH_PRE = "Assets/Dunmarch/OTA/Prefabs/Bosses";
    public const string VFX_PATH_PRE = "Assets/Dunmarch/OTA/Prefabs/Vfx";
    public const string TABLETXT_PATH_PRE = "Assets/Dunmarch/OTA/Text/TableTxts";
    public const string ABILITY_PATH_PRE = "Assets/Dunmarch/OTA/Text/Abilities";
    public const string SOUND_PATH_PRE = "Assets/Dunmarch/OTA/Sounds";

    /// <summary>Player group, block of a thousand levels, level id.</summary>
    public const string LEVEL_PVE_PATTERN = "Assets/Dunmarch/OTA/Text/Group{0}/Levels{1}/{2}.json";

    /// <summary>Player group and level id.</summary>
    public const string LEVEL_TOWER_PATTERN = "Assets/Dunmarch/OTA/Text/Group{0}/TowerLevels/{1}.json";
    public const string LEVEL_SPDUNGEON_PATTERN = "Assets/Dunmarch/OTA/Text/Group{0}/SpDungeonLevels/{1}.json";
    public const string LEVEL_DAILY_PATTERN = "Assets/Dunmarch/OTA/Text/Group{0}/DailyActivity/{1}.json";

    /// <summary>Level id.</summary>
    public const string LEVEL_PVP_PATTERN = "Assets/Dunmarch/OTA/Text/PVPLevels/level{0}.json";

    /// <summary>Levels to try things out, the same for all players.</summary>
    public const string LEVEL_PATTERN = "Assets/Dunmarch/OTA/Text/Levels/{0}.json";
}
