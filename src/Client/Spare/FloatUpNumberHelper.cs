/*
 * Show gets a mark from the base class and does nothing if there is none; SetNumber then fills it
 * and starts the tween that moves mPlace, which Place reports.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>A number that rises from a place of the field, and goes.</summary>
public sealed class FloatUpNumberHelper : FieldMark
{
    const int Kept = 10;
    const float Seconds = 1, Rise = 2;

    public Text numText;

    Vector3 mPlace;

    protected override Vector3 Place => mPlace;

    public static void Show(float number, Vector3 position) =>
        Show<FloatUpNumberHelper>(Res.PREFAB_BATTLE_FLOATUP_TEXT_DAMAGE, Kept)?.SetNumber(number, position);

    void SetNumber(float number, Vector3 position)
    {
        (numText.Value, mPlace) = ($"{number}", position);
        // Counted from the start height, so half way it is 1 up; Recycle runs at the end.
        Tweens.Run(Seconds, share => mPlace.Y = position.Y + Rise * share, Ease.Linear, this).Completed = Recycle;
    }
}
