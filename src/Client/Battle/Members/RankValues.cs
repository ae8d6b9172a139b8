/*
 * Carries one row of a rank table as an immutable value, so that a unit works the same whichever
 * table its numbers came from, and an id without a row throws InvalidDataException.
 */
namespace OrvGame;

/// <summary>What a unit is worth at its rank, from the player's table or the enemies'.</summary>
public readonly record struct RankValues(int Id, int Troops, float Hp, float Atk, float Def, float AtkSpeed, float MoveSpeed,
    float AtkRange, float LockRange, float RunRange, float Fighting)
{
    public static RankValues OfPlayer(int id) => TableManager.GetRankDataByID(id) is { } row
        ? new(id, row.Number, row.Hp, row.Atk, row.Def, row.AtkSpeed, row.AttMoveSpeed,
            row.AttAtkRange, row.LockRange, row.RunRange, row.Fighting)
        : throw new InvalidDataException($"There is no rank {id}.");

    /// <summary>
    /// Takes troops from the caller, where OfPlayer reads the number from the row.
    /// </summary>
    public static RankValues OfEnemy(int id, int troops) => TableManager.GetRankDataMonsterByID(id) is { } row
        ? new(id, troops, row.Hp, row.Atk, row.Def, row.AtkSpeed, row.AttMoveSpeed,
            row.AttAtkRange, row.LockRange, row.RunRange, row.Fighting)
        : throw new InvalidDataException($"There is no enemy rank {id}.");
}
