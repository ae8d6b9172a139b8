using System.Text.Json.Serialization;
using Account;

namespace OrvServer;

partial class Player
{
    /// <summary>The record is to be erased instead of stored.</summary>
    [JsonIgnore] public bool IsDeleted { get; set; }
}

/// <summary>Deletes an account for good, with its names and its wallet.</summary>
class DeletionHandlers : Handlers
{
    [Handles("account-account_delete")]
    S2C_AccountDelete Delete(Player player, C2S_AccountDelete request)
    {
        if (player.AgeInDaysAt(Now) < TableManager.GetConfig().DeleteSigninTime) throw new Refusal(ErrorCode.RegisterTimeLimited);
        player.IsDeleted = true;
        return new();
    }
}
