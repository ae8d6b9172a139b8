using System.Numerics;

namespace OrvGame;

/// <summary>The cuts for a formation of so many rows. A small army is seen from lower down, a large one from above.</summary>
public sealed record CameraCutView(int rows, CameraFrame Preview, CameraFrame Fight)
{
    // The room around the feet of a soldier, and that around the middle of a tile or a platform.
    const float UnitRoom = 0.8f, CellRoom = 1.7f;

    // The armies are framed where they will be after this much of their march. Assassins stop the player's last row early.
    const float OwnMarch = 2.5f, EnemyMarch = 4.5f;

    // Heroes begin at the sides, and archers among them stay there. Those of the road's enemies come in from far out.
    const float FarthestLeft = -9.5f, FarthestRight = 17.5f, FarthestBack = 19;

    static readonly CameraFrame sLineUp = new(Pitch: 66, Above: 280, Below: 1000);

    // Even three men against three are seen with some ground around them.
    static readonly Vector3[] sLeastField = [new(-0.3f, 0, -3), new(8.3f, 0, 5)];

    // The last one also serves every formation that has no cuts of its own.
    static readonly CameraCutView[] sAll =
    [
        new(3, Preview: new(35, 520, 420), Fight: new(25, 820, 520)),
        new(4, Preview: new(41, 400, 440), Fight: new(32, 660, 480)),
        new(5, Preview: new(44, 380, 440), Fight: new(36, 600, 420)),
        new(6, Preview: new(47, 440, 440), Fight: new(41, 620, 380)),
    ];

    public static CameraCutView For(int rows) => Array.Find(sAll, view => view.rows == rows) ?? sAll[^1];

    /// <summary>The player's places and all enemies. For a hero who waits far out the camera steps back and aside.</summary>
    public CameraCut PreviewCut(Battle battle)
    {
        var troops = battle.World.RedSides.Where(enemy => !IsFarOut(enemy));
        var cut = Preview.Around(OwnPlaces(battle).Concat(troops.SelectMany(enemy => RoomOf(enemy, enemy.Body.Position))));
        foreach (var hero in battle.RedHeroes)
        {
            var (feet, head) = (hero.Body.Position, hero.Body.Position + hero.Size.Y * Vector3.UnitY);
            cut = cut with { position = cut.position + CameraFrame.StepToShow(feet, cut.position, cut.Quat) };
            cut = cut with { position = cut.position + CameraFrame.StepToClear(head, cut.position, cut.Quat) };
        }
        return cut;
    }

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
        var (place, isHero) = (member.Body.Position, member.SoldierType == SoldierType.Hero);
        if (member.Type == EntityType.Blue) return isHero ? place : place + OwnMarch * Vector3.UnitZ;
        place.Z -= EnemyMarch;
        return isHero ? new(Math.Clamp(place.X, FarthestLeft, FarthestRight), 0, MathF.Min(place.Z, FarthestBack)) : place;
    }

    static bool IsFarOut(Member enemy) =>
        enemy.SoldierType == SoldierType.Hero && enemy.Body.Position.X is < FarthestLeft or > FarthestRight;

    static IEnumerable<FormationCell> Tiles(Battle battle) => CampFormation.Places()
        .Where(place => battle.FormationCellUnlock.Contains(place.Row, place.Column))
        .Select(place => new FormationCell(place.Row, place.Column));

    static IEnumerable<Vector3> OwnPlaces(Battle battle)
    {
        var hasPlatforms = battle.BattleView is { HasHeroPlatforms: true };
        return Tiles(battle).Concat(hasPlatforms ? FormationCell.Platforms : []).SelectMany(RoomOf);
    }

    static Vector3[] RoomOf(FormationCell cell) => Room(cell.Position, CellRoom, CellRoom);

    static Vector3[] RoomOf(Member member, Vector3 place) =>
        Room(place, MathF.Max(UnitRoom, member.Size.X), member.Size.Y);

    static Vector3[] Room(Vector3 place, float reach, float height) =>
        [place + new Vector3(-reach, 0, -reach), place + new Vector3(reach, 0, -reach), place + new Vector3(0, height, reach)];
}
