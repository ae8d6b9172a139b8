using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The winners stand together in the camp that they have taken, and the camera looks at them.</summary>
public static class WinnersPicture
{
    const string Confetti = ResPath.VFX_PATH_PRE + "/confetti.prefab";
    const float FieldMiddle = CameraFrame.FieldMiddle, FrontRow = 6;

    // Measured from the middle to the edge of the picture.
    const float BannerAt = .76f, BannerSize = .45f;

    // The figure of a boss towers over the box that it fights in.
    const float BossOverBox = 1.8f;

    const int InRow = 5, MostRows = 7;
    const float EmptyWidth = 5, EmptyHeight = 1.8f;

    // The camera stands a little above their heads, and sees them in this part of the picture's half height above its middle.
    const float EyeHeight = 1.9f, ChestHeight = 1, Above = 0.4f;
    const float Lens = 36, WidthShare = 1.2f, HeightShare = 0.2f;

    static readonly Quaternion sToCamera = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);

    /// <summary>The player's winners get confetti and banners: that is the answer, until somebody ends it.</summary>
    /// <param name="isGood">Then no enemy cheers over a last fight that was lost: banners stand alone.</param>
    public static SceneObject? Take(bool isGood)
    {
        if (BattleSceneManager.Instance.BattleCamera?.GetComponent<Camera>() is not { } camera) return null;
        var (world, won) = (Battle.Instance.World, Battle.Instance.Result == BattleResult.Win);
        var (side, others) = won ? (world.BlueSides, world.RedSides) : (world.RedSides, world.BlueSides);
        if (isGood && !won) (side, others) = ([], [.. side, .. others]);
        // The last of both sides may fall in one moment. Then only the banners stand there, a third one between them.
        var (widest, tallest) = side.Count == 0 ? (EmptyWidth, EmptyHeight) : (0, 0);
        var z = FrontRow;
        // One of each kind first, so that those in front differ.
        Member[] winners = [.. side
            .GroupBy(winner => winner.TemplateId).SelectMany(kind => kind.Index()).OrderBy(winner => winner.Index)
            .Select(winner => winner.Item)
            .OrderByDescending(winner => winner.unitType).ThenBy(winner => winner.Size.Y)];
        foreach (var row in winners.Chunk(InRow).Take(MostRows))
        {
            widest = MathF.Max(widest, StandInRow(row, z));
            tallest = MathF.Max(tallest, row.Max(HeightOf));
            z += 1.5f * row.Max(winner => winner.Size.X);
        }
        // Nobody else may stand before the camera.
        foreach (var member in winners.Skip(InRow * MostRows).Concat(others))
        {
            member.ShowHpAdjust(false);
            member.View?.Object.Active = false;
        }
        // From so near, what is left of the fight's light would be a glare.
        PoolSystem.Instance.RecycleActiveVfx();
        Battle.Instance.BattleView?.IsPictured = true;
        Aim(camera, widest, tallest);
        if (!won && !isGood) return null;
        var festivity = won ? Templates.Find(Confetti)?.Instantiate() : new("banners", flat: false);
        if (festivity == null) return null;
        festivity.Transform.SetParent(Battle.Instance.BattleView?.battleRoot);
        festivity.Transform.Position = new(FieldMiddle, -3.5f, FrontRow - 2);
        var edge = (z - camera.Transform.Position.Z) * Camera.HalfHeight(Lens) * Screen.Reference.X / Screen.Reference.Y;
        foreach (var hand in side.Count == 0 ? new[] { -1, 0, 1 } : [-1, 1])
            RaiseBanner(festivity, new(FieldMiddle + hand * BannerAt * edge, 0, z), BannerSize * edge);
        return festivity;
    }

    static float HeightOf(Member winner) => winner.Size.Y * (winner.SoldierType == SoldierType.Boss ? BossOverBox : 1);

    static void RaiseBanner(SceneObject with, Vector3 at, float size)
    {
        var banner = new SceneObject("banner", flat: false);
        banner.Transform.SetParent(with.Transform);
        (banner.Transform.Position, banner.Transform.Rotation) = (at, sToCamera);
        banner.Transform.LocalScale = new(size);
        var figure = banner.AddComponent<Figure>();
        figure.Model = Figures.Find("banner");
        figure.Player!.Play("wind");
    }

    // The first stands in the middle. The answer is how wide the row is.
    static float StandInRow(Member[] row, float z)
    {
        var gap = row.Average(winner => winner.Size.X) * 1.7f;
        for (var i = 0; i < row.Length; i++)
        {
            var place = (i + 1) / 2 * (i % 2 == 0 ? 1 : -1) + (row.Length % 2 == 0 ? .5f : 0);
            row[i].Position = new(FieldMiddle + place * gap, 0, z + .25f * MathF.Abs(place));
            row[i].Body.Rotation = sToCamera;
            row[i].ShowHpAdjust(false);
        }
        return row.Length * gap;
    }

    static void Aim(Camera camera, float width, float height)
    {
        var half = Camera.HalfHeight(Lens);
        var distance = MathF.Max(height / HeightShare, width / (2 * half * Screen.Reference.X / Screen.Reference.Y * WidthShare));
        camera.GetComponent<CameraCutHandler>()!.Release();
        camera.FieldOfView = Lens;
        camera.Transform.Position = new(FieldMiddle, EyeHeight, FrontRow - distance);
        var down = MathF.Atan((EyeHeight - ChestHeight) / distance) + MathF.Atan(Above * half);
        camera.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, down);
    }
}
