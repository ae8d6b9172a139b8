using OrvEngine;

namespace OrvGame;

/// <summary>Ids, keys and limits that several features share.</summary>
public static class GameConstant
{
    // Keys of the save file.
    public const string USER_DATA_SAVE_KEY = "user.data.save.key";
    public const string SETTING_DATA_SAVE_KEY = "setting.data.save.key";
    public const string HOME_RIGHTSIDE_SAVE_KEY = "home.rightside.save.key";

    // Items. Currencies are items too.
    public const int ITEM_TYPE_COIN = 1100001;
    public const int ITEM_TYPE_DIAMOND = 1100002;
    public const int ITEM_TYPE_LUCKY = 1100003;
    public const int ITEM_TYPE_EXP = 1100005;
    public const int ITEM_TYPE_TARNSTONE = 1100006;
    public const int ITEM_TYPE_TICKET = 1200002;
    public const int ITEM_TYPE_SOLDIER_BOX = 4001;
    public const int ITEM_TYPE_HERO_BOX = 4002;
    public const int BOX_TYPE_SOLDIER = 14;
    public const int BOX_TYPE_HERO = 15;

    /// <summary>A stage's level id is this and its number.</summary>
    public const int LEVEL_MAIN_ID_START = 11010000;

    /// <summary>The first stage after which a new player comes home.</summary>
    public const int FIRST_GAME_BACK_HOME_LEVEL = 2;

    public const int BLUE_SOLDIER_MAX_LEVEL = 10;
    public const int BLUE_HERO_MAX_LEVEL = 10;
    public const int RED_HERO_MAX_LEVEL = 10;
    public const int RED_SOLDIER_MAX_LEVEL = 40;

    /// <summary>The militia that every army begins with.</summary>
    public const int FIRST_SOLDIER_ID = 1110701;

    /// <summary>Ids above it are heroes, all others soldiers.</summary>
    public const int HERO_ID_START_POINT = 2000000;

    // The player's formation.
    public const int MAX_BIG_CELL_ROW = 6;
    public const int MAX_BIG_CELL_COLUMN = 6;

    /// <summary>Coins that a fallen enemy leaves, before the battle's own factor.</summary>
    public const int ENEMY_DIE_COIN = 10;

    /// <summary>Hours after midnight, universal time, at which the game's day begins.</summary>
    public const int RESTART_TIME_OFFSET = 4;

    public const int CARD_BAG_BEGIN_INDEX = 2001;
    public const int CARD_BAG_NEW_PLAYER_BEGIN_INDEX = 1001;

    /// <summary>Draws that a new player has from a bag of their own.</summary>
    public const int CARD_BAG_TIME_LIMIT = 30;

    // What buffs change: shares first, then plain values.
    public const string ATTRIBUTE_BUFF_HP_RATE = "hp_rate";
    public const string ATTRIBUTE_BUFF_ATK_RATE = "atk_rate";
    public const string ATTRIBUTE_BUFF_DEF_RATE = "def_rate";
    public const string ATTRIBUTE_BUFF_ATK_SP_RATE = "atk_sp_rate";
    public const string ATTRIBUTE_BUFF_MOVE_RATE = "move_rate";
    public const string ATTRIBUTE_BUFF_ATK_RANGE_RATE = "atk_range_rate";
    public const string ATTRIBUTE_BUFF_DAMAGE_RATE = "damage_rate";
    public const string ATTRIBUTE_BUFF_NORMAL_DAMAGE_RATE = "normal_damage_rate";
    public const string ATTRIBUTE_BUFF_SKILL_DAMAGE_RATE = "skill_damage_rate";
    public const string ATTRIBUTE_BUFF_INJURED_RATE = "injured_rate";
    public const string ATTRIBUTE_BUFF_NORMAL_INJURED_RATE = "normal_injured_rate";
    public const string ATTRIBUTE_BUFF_SKILL_INJURED_RATE = "skill_injured_rate";
    public const string ATTRIBUTE_BUFF_HEALTHY_RATE = "healthy_rate";
    public const string ATTRIBUTE_BUFF_BE_HEALTHY_RATE = "be_healthy_rate";
    public const string ATTRIBUTE_BUFF_BASE_HP = "hp";
    public const string ATTRIBUTE_BUFF_BASE_ATK = "atk";
    public const string ATTRIBUTE_BUFF_BASE_DEF = "def";
    public const string ATTRIBUTE_BUFF_BASE_ATK_SP = "atk_sp";
    public const string ATTRIBUTE_BUFF_BASE_MOVE = "move";
    public const string ATTRIBUTE_BUFF_BASE_ATK_RANGE = "atk_range";

    /// <summary>Prices and counts that the player cannot afford.</summary>
    public static readonly Colour red = Colour.Parse("FF6A55");
}
