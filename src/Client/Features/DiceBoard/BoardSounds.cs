namespace OrvGame;

/// <summary>What the board sounds like.</summary>
static class BoardSounds
{
    public static readonly SoundVO Roll = new("Assets/Dunmarch/OTA/Sounds/sfx_island_dice_roll.mp3");
    public static readonly SoundVO Hop = new("Assets/Dunmarch/OTA/Sounds/sfx_island_go_01.mp3");
    public static readonly SoundVO Reward = new("Assets/Dunmarch/OTA/Sounds/sfx_island_item_01.mp3");
    public static readonly SoundVO DieCollected = new("Assets/Dunmarch/OTA/Sounds/sfx_island_item_dice.mp3");
    public static readonly SoundVO Lap = new("Assets/Dunmarch/OTA/Sounds/sfx_island_pass.mp3");
    public static readonly SoundVO Ferry = new("Assets/Dunmarch/OTA/Sounds/sfx_island_send.mp3");
    public static readonly SoundVO BankOpens = new("Assets/Dunmarch/OTA/Sounds/sfx_island_bank_in.mp3");
    public static readonly SoundVO Interest = new("Assets/Dunmarch/OTA/Sounds/sfx_island_bank_interests.mp3");
    public static readonly SoundVO WheelOpens = new("Assets/Dunmarch/OTA/Sounds/sfx_island_wheel_in.mp3");
    public static readonly SoundVO WheelStake = new("Assets/Dunmarch/OTA/Sounds/sfx_island_wheel_bet.mp3");
    public static readonly SoundVO WheelSpins = new("Assets/Dunmarch/OTA/Sounds/sfx_island_wheel_spin.mp3");
    public static readonly SoundVO WheelPays = new("Assets/Dunmarch/OTA/Sounds/sfx_island_wheel_reward.mp3");
}
