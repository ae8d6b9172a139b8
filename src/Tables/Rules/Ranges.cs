namespace OrvGame;

/// <summary>Tables write a range of places or chances as its first and its last number.</summary>
public static class Ranges
{
    public static bool Covers(this List<int> range, int number) => range[0] <= number && number <= range[1];
}
