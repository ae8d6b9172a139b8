/*
 * Holds the names under which notifications travel through SendNotification of the facade. The
 * text is the whole key: Controller looks up a command by it and runs that first, then View tells
 * the mediators that asked for it with On or OnAlways. A name that nobody has registered is passed
 * over without an error, and two constants with equal text would be one and the same notification.
 * The values are const so that they can be given to CommandForAttribute, whose argument must be
 * known at compile time.
 */
namespace OrvGame;

/// <summary>Notifications that run a command, and those of battle and camp.</summary>
public static class Commands
{
    /// <summary>
    /// RunLoadingScene sends this after it has set the state to Loading and registered the
    /// LoadingMediator, so whatever reacts to it finds both in place.
    /// </summary>
    public const string START_UP = "START_UP";
    public const string INITIALIZE_DIALOG_MEDIATOR = "INITIALIZE_DIALOG_MEDIATOR";
    public const string INITIALIZE_MODELS = "INITIALIZE_MODELS";
    public const string LOAD_BATTLE = "LOAD_BATTLE";
    public const string PLAY_COLLECT_GOLD = "PLAY_COLLECT_GOLD";
    public const string UPDATE_PLAYER_NUM = "UPDATE_PLAYER_NUM";
    public const string UPDATE_ENEMY_NUM = "UPDATE_ENEMY_NUM";
    public const string UPDATE_BATTLE_EARN_COIN_NUM = "UPDATE_BATTLE_EARN_COIN_NUM";
    public const string UPDATE_REINFORCE_NUM_TEXT = "UPDATE_REINFORCE_NUM_TEXT";
    public const string UPDATE_REINFORCE_NUM = "UPDATE_REINFORCE_NUM";
    public const string UPDATE_DELIVER_REINFORCE_STATE = "UPDATE_DELIVER_REINFORCE_STATE";
    public const string UPDATE_AUTO_DELIVER = "UPDATE_AUTO_DELIVER";
    public const string DELIVER_REINFORCE = "DELIVER_REINFORCE";
    public const string UPDATE_CAMP_DATA = "UPDATE_CAMP_DATA";
    public const string CAMP_INSERT_ONE_SOLDIER = "CAMP_INSERT_ONE_SOLDIER";
    public const string CAMP_DELETE_ONE_SOLDIER = "CAMP_DELETE_ONE_SOLDIER";
    /// <summary>
    /// The text differs from the constant's name and begins like that of UPDATE_CAMP_DATA. Names
    /// are compared whole, so sending one does not reach the listeners of the other; a search for
    /// the literal has to use UPDATE_CAMP_DATA_MERGE_INUI.
    /// </summary>
    public const string UPDATE_CAMP_UI = "UPDATE_CAMP_DATA_MERGE_INUI";
    public const string BLUE_HERO_DIE = "BLUE_HERO_DIE";
    public const string BATTLE_RESULT = "BATTLE_RESULT";
    public const string SET_CAMP_DUSTBIN_STATE = "SET_CAMP_DUSTBIN_STATE";
    public const string SORT_CAMP_SOLDIER_CARDS = "SORT_CAMP_SOLDIER_CARDS";
    public const string UPDATE_SOLDIER_MERGE_FLAG = "UPDATE_SOLDIER_MERGE_FLAG";
    public const string UPDATE_SOLDIER_NUM = "UPDATE_SOLDIER_NUM";
    public const string UPDATE_HERO_LIST = "UPDATE_HERO_LIST";
    public const string UPDATE_HERO_CARD_SELECT_STATE = "UPDATE_HERO_CARD_SELECT_STATE";
    public const string UPDATE_UNLOCK_CHECK = "UPDATE_UNLOCK_CHECK";
    public const string UPDATE_UNLOCK_CARD_UI = "UPDATE_UNLOCK_CARD_UI";
    public const string UPDATE_MAIN_BATTLE_HERO_ICON = "UPDATE_MAIN_BATTLE_HERO_ICON";
    public const string UPDATE_CAMP_TIPS_UI = "UPDATE_CAMP_TIPS_UI";
    public const string SHOW_SOLDIER_CARD_UPGRADE_HINT = "SHOW_SOLDIER_CARD_UPGRADE_HINT";
    public const string HIDE_SOLDIER_CARD_UPGRADE_HINT = "HIDE_SOLDIER_CARD_UPGRADE_HINT";
    public const string CAMP_SCROLL_TO_TOP = "CAMP_SCROLL_TO_TOP";
    public const string UPDATE_MAIN_BATTLE_AUTO_BUBBLE = "UPDATE_MAIN_BATTLE_AUTO_BUBBLE";
    public const string INIT_NETWORK_COMMAND = "INIT_NETWORK_COMMAND";
    public const string JUMP_PAGE_COMMAND = "JUMP_PAGE_COMMAND";
    public const string RESTART_GAME = "RESTART_GAME";
    public const string HANDLE_BATTLE_RESULT = "HANDLE_BATTLE_RESULT";
    public const string NEW_DAY_COME = "NEW_DAY_COME";
    public const string REFRESH_NFT_ITEMS = "REFRESH_NFT_ITEMS";
    public const string SYSTEM_BOARD_CAST = "SYSTEM_BOARD_CAST";
    public const string LEVEL_UP_LISTENTER_COMMAND = "LEVEL_UP_LISTENTER_COMMAND";
    public const string SEND_REQUEST_AFTER_ENTERHOME = "SEND_REQUEST_AFTER_ENTERHOME";
    public const string LOAD_DICE_BOARD = "LOAD_DICE_BOARD";
}
