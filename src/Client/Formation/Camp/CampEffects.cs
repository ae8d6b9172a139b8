/*
 * Pairs a visual effect at the cell's position with a sound, one pair for putting troops down and
 * one for merging; a merge also shakes the device for the time set in ConfigParam.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>What is seen and heard when troops are put down or merge.</summary>
public static class CampEffects
{
    public static void PlayPlaceSoldierEffect(FormationCell cell) =>
        Show(Res.VFX_UI_COMBAT_PLACE, Res.SFX_FIGHT_FORMATION, cell);

    public static void PlayUpgradeEffect(FormationCell cell)
    {
        Show(Res.VFX_UI_COMBAT_MERGE, Res.SFX_UI_UPLEVEL, cell);
        NativeManager.Shake(ConfigParam.Instance.MergeSoldierVibrateTime);
    }

    static void Show(string effect, string sound, FormationCell cell)
    {
        Effects.Show(effect, cell.Position);
        new SoundVO(sound, onceAtSameTime: true).Play();
    }
}
