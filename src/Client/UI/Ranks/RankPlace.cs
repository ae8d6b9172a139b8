using OrvEngine;

namespace OrvGame;

/// <summary>A place in a ranking: a medal for the first three, else its number.</summary>
public sealed class RankPlace : Component
{
    static readonly string[] sMedals = ["arena_first", "arena_second", "arena_third"];

    public Image medal;
    public Text number;

    public void Show(int place)
    {
        Show($"{place}");
        if (place < 1 || place > sMedals.Length) return;
        ViewHelper.ChangeSpriteTexture(medal, sMedals[place - 1]);
        (medal.Object.Active, number.Object.Active) = (true, false);
    }

    public void Show(string text)
    {
        number.Value = text;
        (medal.Object.Active, number.Object.Active) = (false, true);
    }
}
