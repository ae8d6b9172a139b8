using System.Numerics;

namespace OrvGame;

/// <summary>The cuts for a formation of so many rows. A small army is seen from lower down, a large one from above.</summary>
public sealed record CameraCutView(int rows, CameraFrame Preview, CameraFrame Fight)
{
    // The room around a unit's feet, and that around the middle of a tile or a platform.
    const float UnitRoom = 0.8f, CellRoom = 1.7f;

    // The armies are framed where they will be after this much of their march.
    const float March = 4.5f;

    // The enemy's heroes begin far out and come in by themselves.
    const float FarthestLeft = -6, FarthestRight = 14, FarthestBack = 19;

    static readonly CameraFrame sLineUp = new(Pitch: 66, Above: 280, Below: 1000);

    // Even three men against three are seen with some ground around them.
    static readonly Vector3[] sLeastField = [new(-1, 0, -4), new(9, 0, 6)];

    // The last one also serves every formation that has no cuts of its own.
    static readonly CameraCutView[] sAll =
    [
        new(3, Preview: new(38, 400, 440), Fight: new(33, 620, 560)),
        new(4, Preview: new(41, 400, 440), Fight: new(36, 560, 480)),
        new(5, Preview: new(44, 380, 440), Fight: new(39, 580, 420)),
        new(6, Preview: new(47, 440, 440), Fight: new(41, 620, 380)),
    ];

    public static CameraCutView For(int rows) => Array.Find(sAll, view => view.rows == rows) ?? sAll[^1];

    /// <summary>The player's places and all enemies, their heroes too.</summary>
    public CameraCut PreviewCut(Battle battle) =>
        Preview.Around(OwnPlaces(battle).Concat(battle.World.RedSides.SelectMany(enemy => RoomOf(enemy, enemy.Body.Position))));

    public CameraCut OwnSideCut(Battle battle) => (Preview with { Pitch = sLineUp.Pitch }).Around(OwnPlaces(battle));

    /// <summary>The player's tiles above his cards; the heroes are away meanwhile.</summary>
    public static CameraCut LineUpCut(Battle battle) => sLineUp.Around(Tiles(battle).SelectMany(RoomOf));

    public CameraCut FightCut(Battle battle)
    {
        var members = battle.World.BlueSides.Concat(battle.World.RedSides);
        return Fight.Around(members.SelectMany(member => RoomOf(member, AfterMarch(member))).Concat(sLeastField));
    }

    static Vector3 AfterMarch(Member member)
    {
        var place = member.Body.Position;
        var z = place.Z + (member.Type == EntityType.Red ? -March : March);
        var comesIn = member is { Type: EntityType.Red, SoldierType: SoldierType.Hero } && place.Z > FarthestBack;
        if (!comesIn) return place with { Z = z };
        return new(Math.Clamp(place.X, FarthestLeft, FarthestRight), 0, MathF.Min(z, FarthestBack));
    }

    static IEnumerable<FormationCell> Tiles(Battle battle) => CampFormation.Places()
        .Where(place => battle.FormationCellUnlock.Contains(place.Row, place.Column))
        .Select(place => new FormationCell(place.Row, place.Column));

    static IEnumerable<Vector3> OwnPlaces(Battle battle)
    {
        var hasPlatforms = battle.BattleView is { blueHerosPlatform.Object.Active: true };
        return Tiles(battle).Concat(hasPlatforms ? FormationCell.Platforms : []).SelectMany(RoomOf);
    }

    static Vector3[] RoomOf(FormationCell cell) => Room(cell.Position, CellRoom, CellRoom);

    static Vector3[] RoomOf(Member member, Vector3 place) =>
        Room(place, MathF.Max(UnitRoom, member.Size.X), member.Size.Y);

    static Vector3[] Room(Vector3 place, float reach, float height) =>
        [place + new Vector3(-reach, 0, -reach), place + new Vector3(reach, 0, -reach), place + new Vector3(0, height, reach)];
}
