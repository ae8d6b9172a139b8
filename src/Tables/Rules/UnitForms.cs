namespace OrvGame;

/// <summary>The id of a unit is the number of its kind, and two digits for its form: the player's or the enemy's.</summary>
public static class UnitForms
{
    const int FormsOfKind = 100, PlayerForm = 1, EnemyForm = 2;

    public static int Player(int kind) => kind * FormsOfKind + PlayerForm;

    public static int Enemy(int kind) => kind * FormsOfKind + EnemyForm;

    public static int KindOf(int unitId) => unitId / FormsOfKind;

    public static bool IsEnemy(int unitId) => unitId % FormsOfKind == EnemyForm;

    /// <summary>The same kind as the player has it.</summary>
    public static int ToPlayer(int unitId) => Player(KindOf(unitId));
}
