namespace OrvGame;

/// <summary>Addresses of single assets that code asks for, named like their files.</summary>
public static class Res
{
    public const string MAINCONTAINER = "Assets/Dunmarch/OTA/Prefabs/UI/MainContainer.prefab";
    public const string PREFAB_UI_CANVAS = "Assets/Dunmarch/OTA/Prefabs/UI/prefab_ui_canvas.prefab";
    public const string PREFAB_COMMON_SCREENLOADING = "Assets/Dunmarch/OTA/Prefabs/UI/prefab_common_screenloading.prefab";
    public const string PREFAB_CONFIRMATION_PANEL = "Assets/Dunmarch/OTA/Prefabs/UI/prefab_confirmation_panel.prefab";
    public const string PREFAB_TOP_MESSAGE_STYLE_1 = "Assets/Dunmarch/OTA/Prefabs/UI/Other/prefab_top_message_style_1.prefab";
    public const string VFX_BUY_SOLDIER_ADD_FLY = "Assets/Dunmarch/OTA/Prefabs/Vfx/vfx_buy_soldier_add_fly.prefab";
    public const string VFX_UI_CLICK = "Assets/Dunmarch/OTA/Prefabs/Vfx/UI/vfx_ui_click.prefab";

    public const string MUSIC_BACKGROUND_1 = "Assets/Dunmarch/OTA/Sounds/music_background_1.mp3";
    public const string MUSIC_BG_FIGHT_READY = "Assets/Dunmarch/OTA/Sounds/music_bg_fight_ready.mp3";
    public const string SFX_UI_CLICK_BTN = "Assets/Dunmarch/OTA/Sounds/sfx_ui_click_btn.wav";
    public const string SFX_UI_DRAW_CARD_BOX_01 = "Assets/Dunmarch/OTA/Sounds/sfx_ui_draw_card_box_01.mp3";
    public const string SFX_HERO_STEEL_01 = "Assets/Dunmarch/OTA/Sounds/sfx_hero_steel_01.mp3";
    public const string SFX_UI_ALTAR_MERGE = "Assets/Dunmarch/OTA/Sounds/sfx_ui_altar_merge.mp3";
    public const string SFX_UI_HALL_DRUM = "Assets/Dunmarch/OTA/Sounds/sfx_ui_hall_drum.mp3";
    public const string SFX_UI_DRAW_CARD_BOX_02 = "Assets/Dunmarch/OTA/Sounds/sfx_ui_draw_card_box_02.mp3";
    public const string SFX_UI_DRAW_CARD_START = "Assets/Dunmarch/OTA/Sounds/sfx_ui_draw_card_start.mp3";
    public const string SFX_UI_DRAW_CARD_00 = "Assets/Dunmarch/OTA/Sounds/sfx_ui_draw_card_00.mp3";
    public const string SFX_UI_DRAW_CARD_04 = "Assets/Dunmarch/OTA/Sounds/sfx_ui_draw_card_04.mp3";
    public const string SFX_UI_DRAW_CARD_01 = "Assets/Dunmarch/OTA/Sounds/sfx_ui_draw_card_01.mp3";
    public const string SFX_UI_DRAW_CARD_END_01 = "Assets/Dunmarch/OTA/Sounds/sfx_ui_draw_card_end_01.mp3";
    public const string SFX_UI_LUCK = "Assets/Dunmarch/OTA/Sounds/sfx_ui_luck.mp3";
    public const string SFX_UI_CHAPTER = "Assets/Dunmarch/OTA/Sounds/sfx_ui_chapter.mp3";
    public const string SFX_UI_CHAPTER_FRESH = "Assets/Dunmarch/OTA/Sounds/sfx_ui_chapter_fresh.mp3";
    public const string SFX_UI_REWARDS = "Assets/Dunmarch/OTA/Sounds/sfx_ui_rewards.mp3";
    public const string SFX_UI_LEVEL_UP = "Assets/Dunmarch/OTA/Sounds/sfx_ui_level_up.mp3";
    public const string SFX_UI_UPLEVEL = "Assets/Dunmarch/OTA/Sounds/sfx_ui_uplevel.mp3";
    public const string SFX_FIGHT_FORMATION = "Assets/Dunmarch/OTA/Sounds/sfx_fight_formation.mp3";
    public const string SFX_FAST_REWARDS = "Assets/Dunmarch/OTA/Sounds/sfx_fast_rewards.mp3";
    public const string SFX_UI_COMMON_ITEM_01 = "Assets/Dunmarch/OTA/Sounds/sfx_ui_common_item_01.mp3";
    public const string SFX_UI_MONEY_APPEAR_01 = "Assets/Dunmarch/OTA/Sounds/sfx_ui_money_appear_01.mp3";
    public const string SFX_UI_MONEY_APPEAR_STONE = "Assets/Dunmarch/OTA/Sounds/sfx_ui_money_appear_stone.mp3";
    public const string SFX_UI_MONEY_APPEAR_END_01 = "Assets/Dunmarch/OTA/Sounds/sfx_ui_money_appear_end_01.mp3";
    public const string SFX_UI_MONEY_APPEAR_END_02 = "Assets/Dunmarch/OTA/Sounds/sfx_ui_money_appear_end_02.mp3";
    public const string SFX_UI_MONEY_APPEAR_END_03 = "Assets/Dunmarch/OTA/Sounds/sfx_ui_money_appear_end_03.mp3";
    public const string SFX_UI_MONEY_APPEAR_END_STONE = "Assets/Dunmarch/OTA/Sounds/sfx_ui_money_appear_end_stone.mp3";
    public const string SFX_BATTLE_START = "Assets/Dunmarch/OTA/Sounds/sfx_battle_start.mp3";
    public const string SFX_BG_FIGHTING_01 = "Assets/Dunmarch/OTA/Sounds/sfx_bg_fighting_01.mp3";
    public const string SFX_FIGHTWIN_01 = "Assets/Dunmarch/OTA/Sounds/sfx_fightwin_01.mp3";
    public const string SFX_FIGHTWIN_02 = "Assets/Dunmarch/OTA/Sounds/sfx_fightwin_02.mp3";
    public const string SFX_FIGHTLOSE_01 = "Assets/Dunmarch/OTA/Sounds/sfx_fightlose_01.mp3";
    public const string SFX_FIGHTLOSE_02 = "Assets/Dunmarch/OTA/Sounds/sfx_fightlose_02.mp3";
    public const string SFX_FIGHT_WALK_01 = "Assets/Dunmarch/OTA/Sounds/sfx_fight_walk_01.mp3";
}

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
