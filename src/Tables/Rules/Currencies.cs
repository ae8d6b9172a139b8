namespace OrvGame;

/// <summary>The rows of item.csv that are money. Server, tour and tests see these names without the class.</summary>
public static class Currencies
{
    public const int Coins = 1100001;
    public const int Prisms = 1100002;
    public const int Fortune = 1100003;
    public const int Renown = 1100005;
    public const int Tarnstone = 1100006;
    public const int Oathmarks = 1100009;
    public const int Merit = 1100011;
}
