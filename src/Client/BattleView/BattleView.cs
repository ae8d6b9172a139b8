using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The battle's place in its scene: it moves the fight on, and all that is seen of it hangs below.</summary>
public sealed class BattleView : Component
{
    // A picture that came late may bring several steps; more than these are dropped.
    const int MostSteps = 12;

    const int FlightsKept = 30;

    // So that they lie on the ground, not in it.
    static readonly Vector3 sPlatformHeight = new(0, 0.1f, 0);

    // From where short messages stand otherwise to the landmark, in canvas units.
    static readonly Vector2 sAboveArmies = new(0, 200);

    // Where the models of each kind of unit lie; all others are soldiers.
    static readonly Dictionary<SoldierType, string> sPlaces = new()
    {
        [SoldierType.Hero] = ResPath.HERO_PATH_PRE + "/prefab_hero_",
        [SoldierType.Boss] = ResPath.BOSS_PATH_PRE + "/prefab_boss_",
    };

    /// <summary>Units and what flies between them.</summary>
    public Transform battleRoot;

    public Transform blueTilesPlatform, redTilesPlatform;

    /// <summary>One platform for each place of a hero: left, right, behind.</summary>
    public Transform blueHerosPlatform, redHeroPlatform;

    public Transform pickArea;

    float mOwed;
    bool mWasWeary;

    /// <summary>The winners stand for their picture: no more effects, though auras go on working among them.</summary>
    public bool IsPictured { get; set; }

    public static string GetSoldierPrefabPath(int modelId, SoldierType type) => $"{PlaceOf(type)}{modelId}.prefab";

    /// <summary>The model for units that are only shown.</summary>
    public static string GetIdleSoldierPrefabPath(int modelId, SoldierType type) => $"{PlaceOf(type)}idle_{modelId}.prefab";

    /// <summary>Hands over the object of a unit below the battle's root; null when its model is missing.</summary>
    public void GenerateSoldierAsync(SoldierType type, int modelId, int poolSize, Action<SceneObject?> callback) =>
        PoolSystem.Instance.SpawnAsync(GetSoldierPrefabPath(modelId, type), made =>
        {
            made?.Transform.SetParent(battleRoot);
            callback(made);
        }, poolSize);

    /// <summary>The same at once, for those whom the player holds in his hand.</summary>
    public SceneObject? GenerateBlueSide(SoldierType type, int modelId, int poolSize)
    {
        var made = PoolSystem.Instance.Spawn(GetSoldierPrefabPath(modelId, type), poolSize);
        made?.Transform.SetParent(battleRoot);
        return made;
    }

    /// <summary>Shows something in flight.</summary>
    public void ShowFlight(Mover mover, string path)
    {
        if (IsPictured || !AssetLoader.IsAssetExist(path) || PoolSystem.Instance.Spawn(path, FlightsKept) is not { } made) return;
        made.Transform.SetParent(battleRoot);
        made.GetOrAddComponent<FlyingVfx>().Follow(mover, path);
    }

    /// <summary>The player has places for heroes in this battle, though they may be hidden just now.</summary>
    public bool HasHeroPlatforms { get; private set; }

    /// <summary>The places of the player's heroes.</summary>
    public void ShowHeroPlatform(bool visible) => blueHerosPlatform.Object.Active = visible;

    /// <summary>How much of the field takes taps, in tenths of its width and depth.</summary>
    public void SetCampSize(Vector2 tenths) => pickArea.LocalScale = new(tenths.X / 10, 1, tenths.Y / 10);

    public void HidePlatform() => ShowPlatforms(tiles: false, heroes: false);

    /// <summary>Shows the player's open cells and, to whoever has heroes, the platforms around them.</summary>
    public void SetGenerateHeroPlatformPosition(FormationCellUnlock area)
    {
        foreach (var (platform, cell) in blueHerosPlatform.Children.Zip(FormationCell.Platforms))
            platform.Position = cell.Position + sPlatformHeight;
        var shift = area.OffSet * BattleConstants.FightScene.CELL_SIZE / 2;
        blueTilesPlatform.LocalPosition = blueTilesPlatform.LocalPosition with { X = shift };
        HasHeroPlatforms = PlayerProxy.Instance.GetHerosCount() > 0;
        ShowPlatforms(tiles: true, heroes: HasHeroPlatforms);
    }

    protected override void OnCreated() => HidePlatform();

    protected override void OnUpdate()
    {
        if (Battle.Instance.BattleView != this) return;
        mOwed += Time.Delta;
        var steps = (int)MathF.Round(mOwed / Battle.StepSeconds);
        mOwed -= steps * Battle.StepSeconds;
        for (var i = 0; i < Math.Min(steps, MostSteps); i++) Battle.Instance.Step();
        TellWeariness();
    }

    // Each wave begins without it.
    void TellWeariness()
    {
        var isWeary = Battle.Instance.World.AbilityThinkers.Any(thinker => thinker.IsWeariness);
        if (isWeary && !mWasWeary && UIManager.Instance.BuildMessage(I18N.T("skill_99010_tips")) is { } message)
        {
            message.toast.Rect.AnchoredPosition += sAboveArmies;
            message.Show(() => { });
        }
        mWasWeary = isWeary;
    }

    static string PlaceOf(SoldierType type) => sPlaces.GetValueOrDefault(type, ResPath.SOLDIER_PATH_PRE + "/prefab_soldier_");

    void ShowPlatforms(bool tiles, bool heroes)
    {
        blueTilesPlatform.Object.Active = tiles;
        blueHerosPlatform.Object.Active = heroes;
        redTilesPlatform.Object.Active = redHeroPlatform.Object.Active = false;
    }
}
