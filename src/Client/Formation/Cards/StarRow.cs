using OrvEngine;

namespace OrvGame;

/// <summary>Shows a rank in the piece "Stars": a few of them one by one, more as one star with a number.</summary>
public static class StarRow
{
    const int MostSingleStars = 3;

    public static void Show(int stars, SceneObject singles, SceneObject many, Text number)
    {
        singles.Active = stars <= MostSingleStars;
        many.Active = stars > MostSingleStars;
        number.Value = $"{stars}";
        foreach (var (i, star) in singles.Transform.Children.Index()) star.Object.Active = i < stars;
    }
}
