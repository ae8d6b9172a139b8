/*
 * Gives each failure the number that leaves the server: AccountService casts a code to int for an
 * error reply, and writes it in decimal as the word with which a socket closes.
 */
namespace OrvGame;

/// <summary>
/// What error replies say, and with what a session ends. The client reacts to a code only after certain requests, so one can have
/// two names.
/// </summary>
public enum ErrorCode
{
    ServerFault = 500,
    CannotSave = 507,
    /// <summary>
    /// Also the fallback in AccountService.Answer, for a request that cannot be parsed or a refusal
    /// without a code.
    /// </summary>
    InvalidRequest = 1000,
    /// <summary>
    /// Both names are 1000, so a switch cannot have a case for each, and the number alone doesn't
    /// tell which was meant.
    /// </summary>
    SessionExpired = InvalidRequest,
    InvalidLevelIdx = 1001,
    Banned = InvalidLevelIdx,
    ArenaStageNotReached = 2100,
    ShopLocked = 3000,
    PurchaseRefused = 3001,
    LuckyWheelNoSuchItem = 10000101,
    LuckyWheelUpToMaxCount = 10000102,
    PlayerLevelExpNotConfigured = 10000120,
    PlayerLevelExpTooLower = 10000121,
    WalletAddressByOthers = 10000122,
    NftHeroOwnerChanged = 10000123,
    InvalidWalletAddress = 10000124,
    RegisterTimeLimited = 10000125,
    AccountDeleted = 10000126,
    ExchangeTokenFailed = 10000127,
    ExchangeStoneFailed = 10000128,
    ActivityEnd = 10000130,
    ActivityTaskClaimFailed = 10000133,
    ActivityInvalidBattleId = 10000134,
    ArenaSeasonClosed = 10000136,
    DiceInvalidActivity = 10000140,
    DiceOptFailed = 10000141,
    WebStoreNoOrder = 10000150,
    StoreNoOrder = 10000151,
    CumulativeActivity = 10000160,
    /// <summary>
    /// Follows the member above: renumbering that one changes this code too.
    /// </summary>
    GuildVerifyFull = CumulativeActivity,
    GuildVerifyJoined = 10000161,
    GuildVerifyJoinedOther = 10000162,
    /// <summary>
    /// Equals 10000162, not a number of the Hall codes from 10000170 on.
    /// </summary>
    HallInspireLate = GuildVerifyJoinedOther,
    GuildAppointNotMember = 10000163,
    GuildAppointNotAuthorized = 10000164,
    GuildAppointAdminLimit = 10000165,
    HallInspireFailed = 10000170,
    HallSetFlagFailed = 10000171,
    MasterChallengeClaimed = 10000180,
    MasterChallengeLevel = 10000181,
}
