/*
 * Fixes the addresses by which code asks for assets: whole ones for single files in Res, folder
 * prefixes and format patterns for families of files in ResPath. Res puts its prefixes for effects
 * and sounds together from ResPath, so a folder changed there moves those addresses too.
 * Everything is a compile-time constant, without state or methods; an assembly that uses one
 * carries its own copy of the text and has to be rebuilt after a change. GlobalAssets shows the
 * usual path: it hands atlas addresses to a loader, stores each asset under its address, and finds
 * it again by the same constant.
 */
namespace OrvGame;

/// <summary>Addresses of single assets that code asks for, named like their files.</summary>
public static class Res
{
    /// <summary>
    /// Each prefix here ends in a slash, whereas those of ResPath do not, which is why two of them
    /// get one added. The pieces chain: VFX_UI_CLICK is VFX_PATH_PRE, then "/", then "UI/", then
    /// the file name, which makes Assets/Dunmarch/OTA/Prefabs/Vfx/UI/vfx_ui_click.prefab. Screens,
    /// Battles and Atlases are spelled out in full and follow no change in ResPath.
    /// </summary>
    const string Screens = "Assets/Dunmarch/OTA/Prefabs/UI/", Battles = "Assets/Dunmarch/OTA/Prefabs/Battle/",
        WorldEffects = ResPath.VFX_PATH_PRE + "/", Effects = WorldEffects + "UI/",
        Atlases = "Assets/Dunmarch/OTA/SpriteAtlas/", Sounds = ResPath.SOUND_PATH_PRE + "/";

    /// <summary>
    /// Written out whole, since no prefix above covers the Configs folder; a move of that folder
    /// has to be made here by hand.
    /// </summary>
    public const string DICEANIMPARAM = "Assets/Dunmarch/OTA/Configs/DiceAnimParam.asset";
    /// <summary>
    /// Lies under Res/Configs and not under OTA/Configs like the dice parameters, so the two
    /// addresses cannot share a prefix.
    /// </summary>
    public const string NOTIFICATIONCONFIG = "Assets/Dunmarch/Res/Configs/NotificationConfig.asset";

    /// <summary>
    /// Battles ends at Prefabs/Battle/, beside Prefabs/UI/. The battle prefabs that belong to
    /// screens hang on Screens instead, as PREFAB_BATTLE_WAVEREWARD_ITEM does, so PREFAB_BATTLE in
    /// a name does not tell the folder.
    /// </summary>
    public const string PREFAB_BATTLE_HPBAR = Battles + "prefab_battle_hpbar.prefab";
    public const string PREFAB_BATTLE_FLOATUP_TEXT_DAMAGE = Battles + "prefab_battle_floatup_text_damage.prefab";
    public const string PREFAB_SP_BATTLE_FLAG = Battles + "prefab_sp_battle_flag.prefab";
    /// <summary>
    /// Sits one folder deeper than PREFAB_SP_BATTLE_FLAG, which lies directly in Battle; the
    /// subfolder is part of the constant and not of the prefix.
    /// </summary>
    public const string PREFAB_REINFORCE_FLAG = Battles + "Flags/prefab_reinforce_flag.prefab";
    public const string PREFAB_SCENE_BATTLE_FORMATION = Battles + "Scenes/prefab_scene_battle_formation.prefab";

    public const string PREFAB_COMMON_SCREENLOADING = Screens + "prefab_common_screenloading.prefab";
    /// <summary>
    /// The only prefab under Screens whose file name lacks the leading prefab_, and it keeps its
    /// capitals. An address built from the constant's name by the pattern of its neighbours would
    /// miss it.
    /// </summary>
    public const string MAINCONTAINER = Screens + "MainContainer.prefab";
    public const string PREFAB_CONFIRMATION_PANEL = Screens + "prefab_confirmation_panel.prefab";
    public const string PREFAB_UI_CANVAS = Screens + "prefab_ui_canvas.prefab";
    /// <summary>
    /// The capital in Item belongs to the address. GlobalAssets keeps its keys in a dictionary that
    /// tells capitals from small letters, so an address typed in small letters would be another
    /// key.
    /// </summary>
    public const string PREFAB_BATTLE_WAVEREWARD_ITEM = Screens + "Battle/prefab_battle_wavereward_Item.prefab";
    public const string PREFAB_SOLDIER_TITLE = Screens + "Camp/prefab_soldier_title.prefab";
    public const string PREFAB_SOLDIER_TITLE_INCAMP = Screens + "Camp/prefab_soldier_title_incamp.prefab";
    public const string PREFAB_CAMP_SOLDIER_CARD_NEW = Screens + "Camp/prefab_camp_soldier_card_new.prefab";
    /// <summary>
    /// A file of its own beside the numbered 01 and 02, not a prefix for them; adding a number to
    /// this constant would put it after ".prefab".
    /// </summary>
    public const string PREFAB_CARTOON = Screens + "Cartoon/prefab_cartoon.prefab";
    public const string PREFAB_CARTOON_01 = Screens + "Cartoon/prefab_cartoon_01.prefab";
    public const string PREFAB_CARTOON_02 = Screens + "Cartoon/prefab_cartoon_02.prefab";
    /// <summary>
    /// Only 1 and 5 have constants here, so the numbers are names and not a range to count through.
    /// </summary>
    public const string PREFAB_COMMON_ITEM1 = Screens + "Common/prefab_common_item1.prefab";
    public const string PREFAB_COMMON_ITEM5 = Screens + "Common/prefab_common_item5.prefab";
    public const string PREFAB_GUIDE_SOFT_TIPS_1 = Screens + "Guide/prefab_guide_soft_tips_1.prefab";
    public const string PREFAB_GUIDE_SOFT_TIPS_2 = Screens + "Guide/prefab_guide_soft_tips_2.prefab";
    public const string PREFAB_CRANK = Screens + "Guide/prefab_crank.prefab";
    public const string PREFAB_MAIN_DICE_BOARD = Screens + "DiceBoard/prefab_main_dice_board.prefab";
    public const string PREFAB_REWARD_ORE = Screens + "DiceBoard/prefab_reward_ore.prefab";
    public const string PREFAB_DICE_BOARD_PLOT_BANK_DEPOSIT = Screens + "DiceBoard/prefab_dice_board_plot_bank_deposit.prefab";
    public const string PREFAB_CARD = Screens + "Other/prefab_card.prefab";
    public const string PREFAB_SOLDIER_COINS_TEXT = Screens + "Other/prefab_soldier_coins_text.prefab";
    public const string PREFAB_TOP_MESSAGE_STYLE_1 = Screens + "Other/prefab_top_message_style_1.prefab";
    public const string PREFAB_AUTO_DIALOG = Screens + "Other/prefab_auto_dialog.prefab";
    /// <summary>
    /// The letters of the file name are kept exactly as they stand, and the constant follows them;
    /// changing them in one place alone would part the address from its file.
    /// </summary>
    public const string PREFAB_SHOP_NOVICEGFIT = Screens + "Other/prefab_shop_noviceGfit.prefab";
    public const string PREFAB_SHOP_PACKAGE = Screens + "Other/prefab_shop_package.prefab";
    public const string PREFAB_SHOP_COIN = Screens + "Other/prefab_shop_coin.prefab";
    public const string PREFAB_SHOP_CHARGE_ITEM = Screens + "Other/prefab_shop_charge_item.prefab";
    public const string PREFAB_SANDBOXWARRARE_ENEMYITEM = Screens + "SandboxWarrare/prefab_sandboxwarrare_enemyitem.prefab";
    /// <summary>
    /// Alone in the Shop folder: the package, coin and charge item prefabs of the shop are
    /// addressed under Other.
    /// </summary>
    public const string PREFAB_SHOP_TAB = Screens + "Shop/prefab_shop_tab.prefab";
    public const string PREFAB_TASK_COMPLETE_TIP = Screens + "Task/prefab_task_complete_tip.prefab";
    public const string PREFAB_MAIN_FIGHTING = Screens + "TimeLine/prefab_main_fighting.prefab";

    /// <summary>
    /// Effects directly in the Vfx folder. The next group lies in its UI subfolder, so moving a
    /// constant between the groups means changing its prefix as well.
    /// </summary>
    public const string VFX_COMMON_LEVELUP = WorldEffects + "vfx_common_levelup.prefab";
    public const string VFX_SOLDIER_DIE_B = WorldEffects + "vfx_soldier_die_b.prefab";
    public const string VFX_SOLDIER_DIE_R = WorldEffects + "vfx_soldier_die_r.prefab";
    public const string VFX_COMMON_QUALITY_BLUE = WorldEffects + "vfx_common_quality_blue.prefab";
    public const string VFX_COMMON_QUALITY_GOLD = WorldEffects + "vfx_common_quality_gold.prefab";
    public const string VFX_COMMON_QUALITY_PURPLE = WorldEffects + "vfx_common_quality_purple.prefab";
    /// <summary>
    /// Diamond has four numbered files, while blue, gold and purple have one each without a number.
    /// Code that goes from a quality to its effect therefore needs a further choice for diamond.
    /// </summary>
    public const string VFX_COMMON_QUALITY_DIAMOND_01 = WorldEffects + "vfx_common_quality_diamond_01.prefab";
    public const string VFX_COMMON_QUALITY_DIAMOND_02 = WorldEffects + "vfx_common_quality_diamond_02.prefab";
    public const string VFX_COMMON_QUALITY_DIAMOND_03 = WorldEffects + "vfx_common_quality_diamond_03.prefab";
    public const string VFX_COMMON_QUALITY_DIAMOND_04 = WorldEffects + "vfx_common_quality_diamond_04.prefab";

    public const string VFX_UI_COLLECT_GOLD = Effects + "vfx_ui_collect_gold.prefab";
    /// <summary>
    /// In the UI folder although its name has no UI in it, as with several more below; go by the
    /// prefix in the value and not by the constant's name.
    /// </summary>
    public const string VFX_DEATH_GOLD = Effects + "vfx_death_gold.prefab";
    public const string VFX_UI_COLLECT_GEM = Effects + "vfx_ui_collect_gem.prefab";
    /// <summary>
    /// MERGE_HINT, MERGE_REMIND, MERGE and MERGE_CARD are four separate files with nearly the same
    /// name, so check the whole name when replacing one.
    /// </summary>
    public const string VFX_UI_COMBAT_MERGE_HINT = Effects + "vfx_ui_combat_merge_hint.prefab";
    public const string VFX_UI_COMBAT_PLACE = Effects + "vfx_ui_combat_place.prefab";
    public const string VFX_UI_COMBAT_MERGE_REMIND = Effects + "vfx_ui_combat_merge_remind.prefab";
    public const string VFX_UI_COMBAT_MERGE = Effects + "vfx_ui_combat_merge.prefab";
    public const string VFX_UI_COMBAT_MERGE_CARD = Effects + "vfx_ui_combat_merge_card.prefab";
    public const string VFX_UI_CARD_GOLD_EFFECTS = Effects + "vfx_ui_card_gold_effects.prefab";
    public const string VFX_UI_HERO_CARD_EFFECTS = Effects + "vfx_ui_hero_card_effects.prefab";
    public const string VFX_TREASURE_BOX_TRIGGER = Effects + "vfx_treasure_box_trigger.prefab";
    public const string VFX_UI_CLICK = Effects + "vfx_ui_click.prefab";
    public const string VFX_UI_TOWER_FOG = Effects + "vfx_ui_tower_fog.prefab";
    public const string VFX_UI_COLLECT_EXP = Effects + "vfx_ui_collect_exp.prefab";
    public const string VFX_UI_MAP_PLAYER_FAIRWORK = Effects + "vfx_ui_map_player_fairwork.prefab";
    public const string VFX_BUY_SOLDIER_ADD_FLY = Effects + "vfx_buy_soldier_add_fly.prefab";
    public const string VFX_UI_COLLECT_INTEGRAL = Effects + "vfx_ui_collect_integral.prefab";
    public const string VFX_UI_COLLECT_DAILY = Effects + "vfx_ui_collect_daily.prefab";
    public const string VFX_UI_COLLECT_WEEKLY = Effects + "vfx_ui_collect_weekly.prefab";
    public const string VFX_UI_COMBAT_PLACE_ADD = Effects + "vfx_ui_combat_place_add.prefab";
    /// <summary>
    /// A second file beside VFX_UI_HERO_CARD_EFFECTS; the one without a number does not stand for
    /// it.
    /// </summary>
    public const string VFX_UI_HERO_CARD_EFFECTS_01 = Effects + "vfx_ui_hero_card_effects_01.prefab";
    public const string VFX_CARD_SYNTHESIS_HINT = Effects + "vfx_card_synthesis_hint.prefab";
    public const string VFX_LUCKYWHEEL_SELECTED = Effects + "vfx_luckywheel_selected.prefab";
    public const string VFX_UI_COLLECT_DIAMOND = Effects + "vfx_ui_collect_diamond.prefab";
    public const string VFX_UI_COLLECT_TARNSTONE = Effects + "vfx_ui_collect_tarnstone.prefab";
    public const string VFX_DICE_BOARD_SELECTED = Effects + "vfx_dice_board_selected.prefab";
    public const string VFX_DICE_BOARD_TRANSFER_ARRIVE = Effects + "vfx_dice_board_transfer_arrive.prefab";
    public const string VFX_DICE_BOARD_TRANSFER_COLLECT = Effects + "vfx_dice_board_transfer_collect.prefab";
    public const string VFX_UI_DICE_BOARD_DICE_BUTTON = Effects + "vfx_ui_dice_board_dice_button.prefab";
    public const string VFX_UI_DICE_BOARD_DICE = Effects + "vfx_ui_dice_board_dice.prefab";
    public const string VFX_UI_CARD_12_EFFECT = Effects + "vfx_ui_card_12_effect.prefab";

    /// <summary>
    /// One of six atlases that GlobalAssets.LoadAsync takes in advance, with COMMON, NEWCARD, ICON,
    /// BATTLE and HOME. The address is both what the loader is given and the key under which the
    /// result is stored, so reader and loader must use the same constant.
    /// </summary>
    public const string ATLAS_UI = Atlases + "atlas_ui.spriteatlasv2";
    public const string ATLAS_COMMON = Atlases + "atlas_common.spriteatlasv2";
    /// <summary>
    /// Not in the preloaded list of GlobalAssets, so GlobalAssets.Get gives null for it until
    /// something has pushed it there; the same goes for the other atlases outside those six.
    /// </summary>
    public const string ATLAS_BGBIG = Atlases + "atlas_bgbig.spriteatlasv2";
    public const string ATLAS_SOLDIER = Atlases + "atlas_soldier.spriteatlasv2";
    public const string ATLAS_BATTLE = Atlases + "atlas_battle.spriteatlasv2";
    public const string ATLAS_LOTTERY = Atlases + "atlas_lottery.spriteatlasv2";
    public const string ATLAS_ICON = Atlases + "atlas_icon.spriteatlasv2";
    public const string ATLAS_CHALLENGE = Atlases + "atlas_challenge.spriteatlasv2";
    public const string ATLAS_ARENA = Atlases + "atlas_arena.spriteatlasv2";
    public const string ATLAS_ACTIVITY = Atlases + "atlas_activity.spriteatlasv2";
    public const string ATLAS_AVATAR = Atlases + "atlas_avatar.spriteatlasv2";
    public const string ATLAS_TOWER = Atlases + "atlas_tower.spriteatlasv2";
    public const string ATLAS_MAP_CHAPTER = Atlases + "atlas_map_chapter.spriteatlasv2";
    public const string ATLAS_SHOP = Atlases + "atlas_shop.spriteatlasv2";
    public const string ATLAS_VICTORYLOSE = Atlases + "atlas_victorylose.spriteatlasv2";
    public const string ATLAS_HOME = Atlases + "atlas_home.spriteatlasv2";
    public const string ATLAS_DUNGEON = Atlases + "atlas_dungeon.spriteatlasv2";
    public const string ATLAS_NEWCARD = Atlases + "atlas_newcard.spriteatlasv2";
    public const string ATLAS_BATTLEREPORT = Atlases + "atlas_battlereport.spriteatlasv2";
    public const string ATLAS_SOLDIERAVATAR = Atlases + "atlas_soldieravatar.spriteatlasv2";
    public const string ATLAS_HERO = Atlases + "atlas_hero.spriteatlasv2";
    public const string ATLAS_SPECIALOFFER = Atlases + "atlas_specialoffer.spriteatlasv2";
    public const string ATLAS_DICE_BOARD = Atlases + "atlas_dice_board.spriteatlasv2";
    public const string ATLAS_GUILD = Atlases + "atlas_guild.spriteatlasv2";
    public const string ATLAS_GUILD_ARENA = Atlases + "atlas_guild_arena.spriteatlasv2";

    /// <summary>
    /// The only sound here that is a .wav; all others end in .mp3, so the ending cannot be added by
    /// a common rule.
    /// </summary>
    public const string SFX_UI_CLICK_BTN = Sounds + "sfx_ui_click_btn.wav";
    /// <summary>
    /// Music and effects share one folder without subfolders, so a file name has to be unique among
    /// all sounds.
    /// </summary>
    public const string MUSIC_BACKGROUND_1 = Sounds + "music_background_1.mp3";
    public const string MUSIC_BG_FIGHT_READY = Sounds + "music_bg_fight_ready.mp3";
    public const string SFX_COLLECT_MONEY = Sounds + "sfx_collect_money.mp3";
    public const string SFX_BATTLE_START = Sounds + "sfx_battle_start.mp3";
    public const string SFX_FIGHTWIN_01 = Sounds + "sfx_fightwin_01.mp3";
    public const string SFX_FIGHTWIN_02 = Sounds + "sfx_fightwin_02.mp3";
    public const string SFX_FIGHTLOSE_01 = Sounds + "sfx_fightlose_01.mp3";
    public const string SFX_FIGHTLOSE_02 = Sounds + "sfx_fightlose_02.mp3";
    public const string SFX_FIGHT_WALK_01 = Sounds + "sfx_fight_walk_01.mp3";
    public const string SFX_FIGHT_FORMATION = Sounds + "sfx_fight_formation.mp3";
    public const string SFX_BG_FIGHTING_01 = Sounds + "sfx_bg_fighting_01.mp3";
    public const string SFX_FAST_REWARDS = Sounds + "sfx_fast_rewards.mp3";
    /// <summary>
    /// The beginnings exist as 01 and STONE, the ends as 01, 02, 03 and STONE. An end therefore
    /// does not always have a beginning of the same number.
    /// </summary>
    public const string SFX_UI_MONEY_APPEAR_01 = Sounds + "sfx_ui_money_appear_01.mp3";
    public const string SFX_UI_MONEY_APPEAR_END_01 = Sounds + "sfx_ui_money_appear_end_01.mp3";
    public const string SFX_UI_MONEY_APPEAR_END_02 = Sounds + "sfx_ui_money_appear_end_02.mp3";
    public const string SFX_UI_MONEY_APPEAR_END_03 = Sounds + "sfx_ui_money_appear_end_03.mp3";
    public const string SFX_UI_MONEY_APPEAR_STONE = Sounds + "sfx_ui_money_appear_stone.mp3";
    public const string SFX_UI_MONEY_APPEAR_END_STONE = Sounds + "sfx_ui_money_appear_end_stone.mp3";
    /// <summary>
    /// The numbers go 00, 01, 04. A loop from 0 to 4 that built the names would also ask for 02 and
    /// 03, which have no constant here.
    /// </summary>
    public const string SFX_UI_DRAW_CARD_00 = Sounds + "sfx_ui_draw_card_00.mp3";
    public const string SFX_UI_DRAW_CARD_01 = Sounds + "sfx_ui_draw_card_01.mp3";
    public const string SFX_UI_DRAW_CARD_04 = Sounds + "sfx_ui_draw_card_04.mp3";
    public const string SFX_UI_DRAW_CARD_START = Sounds + "sfx_ui_draw_card_start.mp3";
    public const string SFX_UI_DRAW_CARD_END_01 = Sounds + "sfx_ui_draw_card_end_01.mp3";
    public const string SFX_UI_DRAW_CARD_BOX_01 = Sounds + "sfx_ui_draw_card_box_01.mp3";
    public const string SFX_UI_DRAW_CARD_BOX_02 = Sounds + "sfx_ui_draw_card_box_02.mp3";
    public const string SFX_UI_UPLEVEL = Sounds + "sfx_ui_uplevel.mp3";
    public const string SFX_UI_LEVEL_UP = Sounds + "sfx_ui_level_up.mp3";
    public const string SFX_UI_REWARDS = Sounds + "sfx_ui_rewards.mp3";
    public const string SFX_UI_CHAPTER = Sounds + "sfx_ui_chapter.mp3";
    public const string SFX_UI_CHAPTER_NEXT = Sounds + "sfx_ui_chapter_next.mp3";
    public const string SFX_UI_CHAPTER_FRESH = Sounds + "sfx_ui_chapter_fresh.mp3";
    public const string SFX_UI_COMMON_ITEM_01 = Sounds + "sfx_ui_common_item_01.mp3";
    public const string SFX_UI_ALTAR_MERGE = Sounds + "sfx_ui_altar_merge.mp3";
    public const string SFX_UI_LUCK = Sounds + "sfx_ui_luck.mp3";
    public const string SFX_LUCKYWHEEL_SPIN = Sounds + "sfx_luckywheel_spin.mp3";
    public const string SFX_LUCKYWHEEL_SPIN_STOP = Sounds + "sfx_luckywheel_spin_stop.mp3";
    public const string SFX_LUCKYWHEEL_REWARD = Sounds + "sfx_luckywheel_reward.mp3";
    public const string SFX_ISLAND_WHEEL_IN = Sounds + "sfx_island_wheel_in.mp3";
    public const string SFX_ISLAND_WHEEL_SPIN = Sounds + "sfx_island_wheel_spin.mp3";
    public const string SFX_ISLAND_WHEEL_BET = Sounds + "sfx_island_wheel_bet.mp3";
    public const string SFX_ISLAND_WHEEL_REWARD = Sounds + "sfx_island_wheel_reward.mp3";
    public const string SFX_ISLAND_GO_01 = Sounds + "sfx_island_go_01.mp3";
    public const string SFX_ISLAND_ITEM_DICE = Sounds + "sfx_island_item_dice.mp3";
    public const string SFX_ISLAND_ITEM_01 = Sounds + "sfx_island_item_01.mp3";
    public const string SFX_ISLAND_SEND = Sounds + "sfx_island_send.mp3";
    public const string SFX_ISLAND_PASS = Sounds + "sfx_island_pass.mp3";
    public const string SFX_ISLAND_BANK_IN = Sounds + "sfx_island_bank_in.mp3";
    public const string SFX_ISLAND_BANK_INTERESTS = Sounds + "sfx_island_bank_interests.mp3";
    public const string SFX_ISLAND_DICE_ROLL = Sounds + "sfx_island_dice_roll.mp3";
    public const string SFX_HERO_STEEL_01 = Sounds + "sfx_hero_steel_01.mp3";
    public const string SFX_UI_HALL_DRUM = Sounds + "sfx_ui_hall_drum.mp3";
}

/// <summary>Where assets of a kind lie; a name or an id completes the address.</summary>
public static class ResPath
{
    /// <summary>
    /// No prefix in this class ends in a slash; whoever completes one adds it, as Res does for
    /// effects and sounds. Left out, folder and name would run together, as in "Soldiersname".
    /// </summary>
    public const string SOLDIER_PATH_PRE = "Assets/Dunmarch/OTA/Prefabs/Soldiers";
    public const string HERO_PATH_PRE = "Assets/Dunmarch/OTA/Prefabs/Heros";
    public const string BOSS_PATH_PRE = "Assets/Dunmarch/OTA/Prefabs/Bosses";
    public const string VFX_PATH_PRE = "Assets/Dunmarch/OTA/Prefabs/Vfx";
    /// <summary>
    /// The level patterns below also lie under OTA/Text but spell their folders out, so a change
    /// here does not move them.
    /// </summary>
    public const string TABLETXT_PATH_PRE = "Assets/Dunmarch/OTA/Text/TableTxts";
    public const string ABILITY_PATH_PRE = "Assets/Dunmarch/OTA/Text/Abilities";
    public const string SOUND_PATH_PRE = "Assets/Dunmarch/OTA/Sounds";

    /// <summary>Player group, block of a thousand levels, level id.</summary>
    public const string LEVEL_PVE_PATTERN = "Assets/Dunmarch/OTA/Text/Group{0}/Levels{1}/{2}.json";

    /// <summary>Player group and level id.</summary>
    public const string LEVEL_TOWER_PATTERN = "Assets/Dunmarch/OTA/Text/Group{0}/TowerLevels/{1}.json";
    /// <summary>
    /// With string.Format, 2 and 15 give Assets/Dunmarch/OTA/Text/Group2/SpDungeonLevels/15.json.
    /// The order of the arguments counts: swapped, they would name level 2 of group 15.
    /// </summary>
    public const string LEVEL_SPDUNGEON_PATTERN = "Assets/Dunmarch/OTA/Text/Group{0}/SpDungeonLevels/{1}.json";
    /// <summary>
    /// Takes group and level id like the two above. Unlike LEVEL_PVE_PATTERN it has no folder for
    /// blocks of a thousand, so the id is the second argument here and the third one there.
    /// </summary>
    public const string LEVEL_DAILY_PATTERN = "Assets/Dunmarch/OTA/Text/Group{0}/DailyActivity/{1}.json";

    /// <summary>Level id.</summary>
    public const string LEVEL_PVP_PATTERN = "Assets/Dunmarch/OTA/Text/PVPLevels/level{0}.json";

    /// <summary>Levels to try things out, the same for all players.</summary>
    public const string LEVEL_PATTERN = "Assets/Dunmarch/OTA/Text/Levels/{0}.json";
}
