using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>What is seen of one cell: the quality of its troop, whether that could merge, whether the hand is over it.</summary>
public sealed class FormationTile
{
    // While nothing is carried, the colours of the qualities stay to be seen.
    const float PulseSeconds = 1.6f, Idle = 0.5f;
    const float HeadStart = 20;

    // Darker than every place's ground, so that they and the figures on them stand out anywhere.
    static readonly Tones[] sEmpty = [Tones.Of("8C8670", "625E58", "A8A28C"), Tones.Of("8C8670", "5A5652", "A8A28C")];

    // White, blue, purple, yellow: the rim and what lies in it.
    static readonly Tones[] sQualities =
    [
        Tones.Of("DDE2EE", "666A7C", "DDE2EE"), Tones.Of("58B4FF", "2C4C7C", "58B4FF"), Tones.Of("B67CFF", "4E3680", "B67CFF"),
        Tones.Of("FFC43C", "80602A", "FFC43C"),
    ];

    // Will open next: only an outline, which the heroes' platforms may cover.
    static readonly Tones sLocked = Tones.Of("8C8670", "8C8670", "8C8670");

    static readonly Tones sMerge = Tones.Of("8CFF6A", "7FA860", "8CFF6A");

    /// <summary>Where the player would put down what he carries.</summary>
    public static readonly Tones Entered = Tones.Of("FFFFFF", "B8C8A0", "FFFFFF");

    // What rises from the cell of a troop, by its quality; below the highest rank, nothing from a white one.
    static readonly string?[] QualiltyVfx =
        [null, Res.VFX_COMMON_QUALITY_BLUE, Res.VFX_COMMON_QUALITY_PURPLE, Res.VFX_COMMON_QUALITY_GOLD];

    static readonly string?[] MaxLvQualiltyVfx =
    [
        Res.VFX_COMMON_QUALITY_DIAMOND_04, Res.VFX_COMMON_QUALITY_DIAMOND_03, Res.VFX_COMMON_QUALITY_DIAMOND_02,
        Res.VFX_COMMON_QUALITY_DIAMOND_01,
    ];

    readonly Figure mFigure;
    readonly EffectPlayer mQuality, mHint;

    public FormationTile(FormationCell cell, Transform parent)
    {
        Cell = cell;
        var tile = new SceneObject($"cell{cell.row}{cell.column}");
        tile.Transform.SetParent(parent);
        tile.Transform.LocalPosition = BattleConstants.FightScene.GetPosition(cell.row, cell.column, red: false);
        mFigure = tile.AddComponent<Figure>();
        mFigure.Flat = true;
        (mQuality, mHint) = (tile.AddComponent<EffectPlayer>(), tile.AddComponent<EffectPlayer>());
    }

    public FormationCell Cell { get; }

    /// <summary>Of the closed cells only those show that will open next.</summary>
    public void SetLocked(bool opensNext)
    {
        Show("tile_next", sLocked, visible: opensNext);
        RecycleQualityVfx();
        RecycleCanMergeEffects();
    }

    /// <summary>Open, and nobody stands on it.</summary>
    public void ResetFormationCell()
    {
        Show("tile_empty", sEmpty[(Cell.row + Cell.column) % 2]);
        RecycleQualityVfx();
    }

    public void ShowTroop(FormationBigCell troop)
    {
        var isTop = troop.GetLevel() == TableManager.GetConfig().SoldiersMaxLevel;
        var quality = GetQuality(troop);
        Show(isTop ? "tile_top" : "tile", sQualities[quality - 1]);
        AddQualityVfx(quality, isTop);
    }

    /// <summary>Its troop would merge with the one that is carried.</summary>
    public void PlayCanMergeEffects() => Mark(Res.VFX_UI_COMBAT_MERGE_HINT, strength: 1);

    /// <summary>Its troop has an equal on the field.</summary>
    public void PlayAllCanMergeEffects() => Mark(Res.VFX_UI_COMBAT_MERGE_REMIND, Idle);

    public void RecycleCanMergeEffects() => mHint.Effect = null;

    public void Select() => mFigure.Tones = Entered;

    void Show(string model, Tones tones, bool visible = true) =>
        (mFigure.Object.Active, mFigure.Model, mFigure.Tones) = (visible, Figures.Find(model), tones);

    void AddQualityVfx(int quality, bool isTop)
    {
        mQuality.Effect = (isTop ? MaxLvQualiltyVfx : QualiltyVfx)[quality - 1] is { } effect ? Effects.Find(effect) : null;
        // Or all cells would sparkle in step.
        if (mQuality.Age < HeadStart) mQuality.Restart(from: HeadStart * (1 + Noise.At(Cell.row, Cell.column)));
    }

    void RecycleQualityVfx() => mQuality.Effect = null;

    void Mark(string effect, float strength)
    {
        mHint.Effect = Effects.Find(effect);
        var (usual, share) = (mFigure.Tones, strength * (1 - MathF.Cos((float)Time.Now / PulseSeconds * MathF.Tau)) / 2);
        mFigure.Tones = new(Vector3.Lerp(usual.Middle, sMerge.Middle, share), Vector3.Lerp(usual.Dark, sMerge.Dark, share),
            Vector3.Lerp(usual.Light, sMerge.Light, share));
    }

    static int GetQuality(FormationBigCell troop) => TableManager.GetSoldiersByID(troop.GetSoldierId())?.Color ?? 1;
}
