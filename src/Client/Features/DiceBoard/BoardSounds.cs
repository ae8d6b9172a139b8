/*
 * Keeps one shared SoundVO for each occasion on the board, so callers name the occasion and the
 * choice of resource stays here.
 */
namespace OrvGame;

/// <summary>What the board sounds like.</summary>
static class BoardSounds
{
    public static readonly SoundVO Roll = new(Res.SFX_ISLAND_DICE_ROLL);
    public static readonly SoundVO Hop = new(Res.SFX_ISLAND_GO_01);
    public static readonly SoundVO Reward = new(Res.SFX_ISLAND_ITEM_01);
    /// <summary>
    /// Handed to the collecting animation as its callback for every single die.
    /// </summary>
    public static readonly SoundVO DieCollected = new(Res.SFX_ISLAND_ITEM_DICE);
    public static readonly SoundVO Lap = new(Res.SFX_ISLAND_PASS);
    public static readonly SoundVO Ferry = new(Res.SFX_ISLAND_SEND);
    public static readonly SoundVO BankOpens = new(Res.SFX_ISLAND_BANK_IN);
    /// <summary>
    /// Played when the shown savings of a bank grow, not when they are first displayed.
    /// </summary>
    public static readonly SoundVO Interest = new(Res.SFX_ISLAND_BANK_INTERESTS);
    public static readonly SoundVO WheelOpens = new(Res.SFX_ISLAND_WHEEL_IN);
    public static readonly SoundVO WheelStake = new(Res.SFX_ISLAND_WHEEL_BET);
    public static readonly SoundVO WheelSpins = new(Res.SFX_ISLAND_WHEEL_SPIN);
    public static readonly SoundVO WheelPays = new(Res.SFX_ISLAND_WHEEL_REWARD);
}
