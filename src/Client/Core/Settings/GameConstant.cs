using System.Numerics;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>Ids, keys and limits that several features share.</summary>
public static class GameConstant
{
    // Keys of the save file.
    public const string USER_DATA_SAVE_KEY = "user.data.save.key";
    public const string SETTING_DATA_SAVE_KEY = "setting.data.save.key";
    public const string HOME_RIGHTSIDE_SAVE_KEY = "home.rightside.save.key";

    // Items. Currencies are items too.
    public const int ITEM_TYPE_COIN = Currencies.Coins;
    public const int ITEM_TYPE_DIAMOND = Currencies.Prisms;
    public const int ITEM_TYPE_LUCKY = Currencies.Fortune;
    public const int ITEM_TYPE_EXP = Currencies.Renown;
    public const int ITEM_TYPE_TARNSTONE = Currencies.Tarnstone;
    public const int ITEM_TYPE_HEROCOIN = Currencies.Oathmarks;
    public const int ITEM_TYPE_CONTRIBUTE = Currencies.Merit;
    public const int ITEM_TYPE_TICKET = ItemIds.RecruitsWrit;
    public const int ITEM_TYPE_SWEEP = ItemIds.MarchOrder;
    public const int ITEM_TYPE_DICE = ItemIds.Die;
    public const int ITEM_TYPE_KEY = ItemIds.VaultKey;
    public const int ITEM_TYPE_TARNTOKEN = 2500001;
    public const int ITEM_TYPE_SOLDIER_BOX = ItemIds.SoldierChest;
    public const int ITEM_TYPE_HERO_BOX = ItemIds.HeroChest;

    // Kinds of items; ItemHelper has the others.
    public const int ITEM_TYPE_CAN_USE = ItemHelper.ITEM_TYPE_CAN_USE;
    public const int ITEM_TYPE_LUCKYWHEEL = ItemHelper.ITEM_TYPE_LUCKYWHEEL;
    public const int BOX_TYPE_SOLDIER = ChestRules.OfSoldiers;
    public const int BOX_TYPE_HERO = ChestRules.OfHeroes;

    /// <summary>A stage's level id is this and its number.</summary>
    public const int LEVEL_MAIN_ID_START = LevelDefinition.RoadIds;

    // Where the level ids of other fights begin.
    public const int LEVEL_TOWER_ID_START = LevelDefinition.TowerIds;
    public const int LEVEL_SPDUNGEON_HUMAN_ID_START = LevelDefinition.DungeonIds;
    public const int LEVEL_SPDUNGEON_ID_END = 40000000;
    public const int LEVEL_DAILYACTIVITY_START = LevelDefinition.DailyIds;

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
    public const int MAX_BIG_CELL_ROW = UnitRules.FormationSize;
    public const int MAX_BIG_CELL_COLUMN = UnitRules.FormationSize;

    /// <summary>Coins that a fallen enemy leaves, before the battle's own factor.</summary>
    public const int ENEMY_DIE_COIN = UnitRules.CoinsPerKill;

    /// <summary>Hours after midnight, universal time, at which the game's day begins.</summary>
    public const int RESTART_TIME_OFFSET = GameDay.HourOfDawn;

    public const int CARD_BAG_BEGIN_INDEX = CardDraws.FirstTier;
    public const int CARD_BAG_NEW_PLAYER_BEGIN_INDEX = CardDraws.FirstNewcomerRow;

    /// <summary>Draws that a new player has from a bag of their own.</summary>
    public const int CARD_BAG_TIME_LIMIT = 30;

    // How far a task is, and when it begins anew.
    public const int TASK_STATE_NORMAL = (int)ClaimState.Running;
    public const int TASK_STATE_FINISHED = (int)ClaimState.Claimable;
    public const int TASK_STATE_COMPLETED = (int)ClaimState.Claimed;
    public const int TASK_TYPE_DAILY = TaskRules.Daily;
    public const int TASK_TYPE_WEEKLY = TaskRules.Weekly;
    public const int TASK_TYPE_DICE_DAILY = TaskRules.BoardDaily;
    public const int TASK_TYPE_DICE_ACTIVITY = TaskRules.BoardWeekly;
    public const int TASK_BOX_STATE_FINISHED = (int)RewardState.Reached;
    public const int TASK_BOX_STATE_COMPLETED = (int)RewardState.Claimed;
    public const int TASK_ARENA_NFT_TYPE_CHALLENGE = 1;
    public const int TASK_ARENA_NFT_TYPE_WIN = 2;
    public const int NFT_ARENA_TASK_STATE_NORMAL = 0;
    public const int NFT_ARENA_TASK_STATE_FINISHED = 1;
    public const int NFT_ARENA_TASK_STATE_COMPLETED = 2;
    public const int CUMUPAY_TASK_STATE_NORMAL = 0;
    public const int CUMUPAY_TASK_STATE_FINISHED = 1;
    public const int CUMUPAY_TASK_STATE_COMPLETED = 2;

    // Events.
    public const int ACTIVITY_SIGN_KEY = TaskRules.SignIn;
    public const int ACTIVITY_SEVEN_DAY_KEY = TaskRules.FirstTargets;
    public const int ACTIVITY_NEW_SEVEN_DAY_KEY = TaskRules.LaterTargets;
    public const int DAILY_MONEY_ACTIVITY_ID = DailyModes.TollRoad;
    public const int DAILY_BOSS_ACTIVITY_ID = DailyModes.BeastHunt;
    public const int ACTIVITY_LOTTERY_HERO_DRAW_ID = VaultRules.GroupId;
    public const int EXCHANGE_SHOP_TARNSTONE_ID = 10001;

    // What the shop sells, and for what.
    public const int STORE_PACKAGE_TYPE_NEW = Deals.ForNewcomers;
    public const int STORE_PACKAGE_TYPE_DAILY = Deals.Daily;
    public const int STORE_PACKAGE_TYPE_WEEK = Deals.Weekly;
    public const int STORE_PACKAGE_TYPE_MONTH = Deals.Monthly;
    public const int STORE_PACKAGE_TYPE_DAILY_RECHARGE = Deals.OfDailyBag;
    public const int STORE_PACKAGE_TYPE_ROUND_RECHARGE = Deals.OfValuePacks;
    public const int STORE_CHARGE_TYPE_DIAMOND = 1;
    public const int STORE_CHARGE_TYPE_COIN = 2;
    public const int STORE_CHARGE_TYPE_ITEM = 4;
    public const int DAILY_RECHARGE_FREE_KIND = Deals.FreeGift;
    public const int DAILY_RECHARGE_CHARGE_KIND = Deals.BoughtGift;
    public const int DAILY_RECHARGE_THIRD_KIND = Deals.ForThree;
    public const int DAILY_RECHARGE_FIFTH_KIND = Deals.ForFive;
    public const string SHOP_TAB_TYPE_PACKAGE = "package";
    public const string SHOP_TAB_TYPE_CHARGE = "charge";
    public const string SHOP_TAB_TYPE_PRIVILEGE = "privilege";
    public const string PRIVILEGE_PAY_DICE_ID = DiceBoardRules.LapPass;
    public const string VIP_CHARGE_01 = "vip_01";
    public const string VIP_CHARGE_02 = "vip_02";

    // What the war hall adds.
    public const int ADDITION_HP_ID = 10001;
    public const int ADDITION_ATK_ID = 10002;
    public const int ADDITION_DEF_ID = 10003;

    /// <summary>Name of an account that is no more, in rankings and records.</summary>
    public const string AVATAR_USERNAME_UNKNOW = "delete_name";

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

    /// <summary>The species' flags stand beside the front row of each side; their turns are in degrees.</summary>
    public static readonly Vector3 sp_flag_blue_pos = new(-6.2f, 0, -2), sp_flag_red_pos = new(14.2f, 0, 6);
    public const float sp_flag_blue_roty = 17, sp_flag_red_roty = -17;

    /// <summary>Prices and counts that the player cannot afford.</summary>
    public static readonly Colour red = Colour.Parse("FF6A55");

    /// <summary>The paper of a dungeon's row that is not open yet.</summary>
    public static readonly Colour sp_lock_color = new(.78f, .76f, .86f);

    /// <summary>The tab of a species that is not chosen, and of one that is not open yet.</summary>
    public static readonly Colour sp_enter_unlock_color = new(.7f, .7f, .7f), sp_enter_lock_color = new(.2f, .2f, .2f);

    /// <summary>The light of the qualities white to yellow: behind cards and goods, and in the sparks of a top level.</summary>
    public static readonly Colour CARD_COLOR_1 = Colour.Parse("E9EDF6"), CARD_COLOR_2 = Colour.Parse("5DB4FF"),
        CARD_COLOR_3 = Colour.Parse("BC83FF"), CARD_COLOR_4 = Colour.Parse("FFD75A");
}
