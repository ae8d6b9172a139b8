using System.Numerics;
using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>The cells on which the player's troops stand before a fight, each in the colour of its troop's quality.</summary>
/// <remarks>While he carries something they show him where it may go, and otherwise which troops could merge.</remarks>
public sealed class FormationTiles : Component
{
    // While nothing is carried, the colours of the qualities stay to be seen.
    const float PulseSeconds = 1.6f, Idle = 0.5f;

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

    static readonly string[] MaxLvQualiltyVfx =
    [
        Res.VFX_COMMON_QUALITY_DIAMOND_04, Res.VFX_COMMON_QUALITY_DIAMOND_03, Res.VFX_COMMON_QUALITY_DIAMOND_02,
        Res.VFX_COMMON_QUALITY_DIAMOND_01,
    ];

    readonly List<(FormationCell Cell, Figure Figure, EffectPlayer Quality, EffectPlayer Hint)> mTiles = [];
    readonly HashSet<FormationCell> mCanMerge = [];
    int mSeenChange = -1;

    /// <summary>Troops that could merge are marked: not in a fight, and not until the newcomers have been seen.</summary>
    public bool Reminds { get; private set; } = true;

    protected override void OnCreated()
    {
        Object.AddComponent<CampHand>();
        EventManager.GetEvent<GameEvents.UpdateCanMergeEffect>().Subscribe(marks => Reminds = !marks.isHide).AddTo(this);
        foreach (var (row, column) in CampFormation.Places())
        {
            var tile = new SceneObject($"cell{row}{column}");
            tile.Transform.SetParent(Transform);
            tile.Transform.LocalPosition = BattleConstants.FightScene.GetPosition(row, column, red: false);
            var figure = tile.AddComponent<Figure>();
            figure.Flat = true;
            mTiles.Add((new(row, column), figure, tile.AddComponent<EffectPlayer>(), tile.AddComponent<EffectPlayer>()));
        }
    }

    protected override void OnEnabled() => mSeenChange = -1;

    // The hand has moved by now.
    protected override void OnLateUpdate()
    {
        var (camp, area) = (CampManager.Instance, Battle.Instance.FormationCellUnlock);
        var carried = GetComponent<CampHand>()!.Carried;
        if (mSeenChange != camp.ChangeCount)
        {
            mSeenChange = camp.ChangeCount;
            mCanMerge.Clear();
            mCanMerge.UnionWith(camp.GetAllCanMergeFormationCells());
        }
        var pulse = (1 - MathF.Cos((float)Time.Now / PulseSeconds * MathF.Tau)) / 2;
        foreach (var (cell, figure, quality, hint) in mTiles)
        {
            var isOpen = area.Contains(cell.row, cell.column);
            figure.Object.Active = isOpen || area.IsNext(cell.row, cell.column);
            if (!isOpen)
            {
                (figure.Model, figure.Tones, quality.Effect, hint.Effect) = (Figures.Find("tile_next"), sLocked, null, null);
                continue;
            }
            var troop = camp.CurFormationData[cell.row, cell.column] is { cells.Count: > 0 } standing ? standing : null;
            var usual = troop == null ? sEmpty[(cell.row + cell.column) % 2] : sQualities[QualityOf(troop)];
            var merges = carried is CarriedTroop { Troop: var held }
                ? troop != null && troop != held && camp.CanMerge(troop.GetRankDataId(), held.GetRankDataId())
                : carried == null && Reminds && mCanMerge.Contains(cell);
            figure.Model = Figures.Find(troop == null ? "tile_empty" : IsTop(troop) ? "tile_top" : "tile");
            if (merges) usual = Mix(usual, sMerge, carried == null ? pulse * Idle : pulse);
            figure.Tones = carried?.Entered == cell ? Entered : usual;
            Play(quality, troop == null ? null : EffectOf(troop));
            Play(hint, !merges ? null : carried == null ? Res.VFX_UI_COMBAT_MERGE_REMIND : Res.VFX_UI_COMBAT_MERGE_HINT);
        }
    }

    static void Play(EffectPlayer player, string? effect) => player.Effect = effect == null ? null : Effects.Find(effect);

    static string? EffectOf(FormationBigCell troop) =>
        IsTop(troop) ? MaxLvQualiltyVfx[QualityOf(troop)] : QualiltyVfx[QualityOf(troop)];

    static bool IsTop(FormationBigCell troop) => troop.GetRankDataId() % 100 == TableManager.GetConfig().SoldiersMaxLevel;

    static int QualityOf(FormationBigCell troop) => (TableManager.GetSoldiersByID(troop.GetSoldierId())?.Color ?? 1) - 1;

    static Tones Mix(Tones from, Tones to, float share) => new(
        Vector3.Lerp(from.Middle, to.Middle, share), Vector3.Lerp(from.Dark, to.Dark, share),
        Vector3.Lerp(from.Light, to.Light, share));
}
