namespace OrvGame;

/// <summary>Rows of item.csv beside the currencies. Server, tour and tests see these names without the class.</summary>
public static class ItemIds
{
    public const int SoldierChest = 4001, HeroChest = 4002;
    public const int RecruitsWrit = 1200002, MarchOrder = 1200003, Die = 1200004, VaultKey = 1200005;
    public const int HeraldsWrit = 1200006, Laurel = 1200007, WheelToken = 1200101;

    // Soldiers of the first rank; each further rank adds one.
    public const int Militia = 111070101, Slinger = 111080101, Wolf = 111240101, Archer = 111260101;

    // Heroes; one less is the hero's fragment.
    public const int Ysolde = 211010101, Tobin = 211020101, Grusk = 211110101;
}
