/*
 * Builds sheets that show units, ranks, effects and portraits side by side. Sheets yields names
 * with actions and makes no objects itself; a scene is made when its action runs. Apart from the
 * portraits, each sheet goes through Build, which sets up camera and canvas and asks a callback
 * for the object in each cell. Clips and effects are set to a chosen moment there, so that a
 * column compares the same share of each one's length.
 */
using System.Numerics;
using OrvEngine;
using OrvGame;

namespace OrvDesktop;

/// <summary>Sheets of all units, effects and portraits; the first two with a row for each and a column for each moment.</summary>
static class Parade
{
    /// <summary>
    /// Depth centres the rows for this number, so no sheet may have more.
    /// </summary>
    const int RowsOfSheet = 8, RanksInRow = 6;
    const float ColumnGap = 1.45f, RowGap = 3.4f, EffectScale = .5f;

    // Moments of clips, as shares of their length.
    static readonly (string Clip, float At)[] sMoments =
    [
        ("idle", 0), ("run", .3f), ("attack", .25f), ("attack", .5f), ("hit", .4f), ("victory", .5f), ("death", 1),
    ];

    /// <summary>
    /// Four names with two first ranks make eight rows. Own and foe names must alternate, because
    /// the team is worked out from the row: rows 0, 1, 4 and 5 are team 0, the others team 1.
    /// </summary>
    static readonly (string Name, int From)[] sRanked =
        [.. from name in new[] { "11107", "11107+foe", "11115", "11127+foe" } from rank in new[] { 1, 7 } select (name, rank)];

    static readonly float[] sAges = [.02f, .15f, .3f, .5f, .7f, .9f];

    /// <summary>All sheets by name, each with what builds it.</summary>
    public static IEnumerable<(string Name, Action Build)> Sheets()
    {
        // In ordinal order "+" comes before the digits, so "11107+foe" stands right after "11107"
        // and before "11115".
        var units = Figures.All.Where(model => char.IsDigit(model.Name[0])).OrderBy(model => model.Name, StringComparer.Ordinal);
        yield return ("portraits", () => ShowPortraits(units.Where(unit => !unit.Name.Contains('+'))));
        foreach (var (number, group) in units.Chunk(RowsOfSheet).Index())
            yield return ($"units-{number + 1}", () => Build(group.Select(unit => unit.Name), sMoments.Length, (row, column) =>
            {
                var unit = group[row];
                var made = new SceneObject(unit.Name);
                // The inverse of the model's scale brings large and small units to a like size in
                // their cells.
                made.Transform.LocalScale = new(1 / unit.Scale);
                made.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, 3.6f);
                var figure = made.AddComponent<Figure>();
                (figure.Model, figure.Team) = (unit, unit.Name.Contains('+') ? 1 : 0);
                var (clip, at) = sMoments[column];
                figure.Player!.Play(clip);
                // Stays just short of the clip's end, even for the share of 1 in "death". A share
                // of .5 in a clip of 2 seconds gives .99 seconds.
                figure.Player.Advance(at * figure.Player.LengthOf(clip) * .99f);
                return made;
            }));
        yield return ("ranks", () => Build(sRanked.Select(unit => unit.Name), RanksInRow, (row, column) =>
        {
            var made = new SceneObject("soldier");
            made.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, row / 2 % 2 == 0 ? .3f : 3.6f);
            var figure = made.AddComponent<Figure>();
            (figure.Model, figure.Team) = (Figures.Find(sRanked[row].Name), row / 2 % 2);
            // Reads the model's scale, so the model must be set before.
            made.Transform.LocalScale = new(1 / figure.Model!.Scale);
            // A row starting at rank 1 shows 1 to 6, one starting at 7 shows 7 to 12; its first
            // column is the bearer.
            figure.ShowRank(sRanked[row].From + column, bearer: column == 0);
            return made;
        }));
        foreach (var (number, group) in Effects.All.Chunk(RowsOfSheet).Index())
            yield return ($"effects-{number + 1}", () => Build(group.Select(effect => effect.Name), sAges.Length, (row, column) =>
            {
                var made = Templates.Find(Effects.Place + group[row].Name)!.Instantiate();
                made.Transform.LocalScale = new(EffectScale);
                // The ages are shares too: .5 of an effect with length 2 is 1.
                made.GetComponent<EffectPlayer>()!.Restart(sAges[column] * group[row].Length);
                return made;
            }));
    }

    /// <summary>
    /// The callback gets row and column and returns a new object, which is then placed here; it may
    /// set scale and rotation, but its position is overwritten.
    /// </summary>
    static void Build(IEnumerable<string> names, int columns, Func<int, int, SceneObject> make)
    {
        var world = new SceneObject("sheet");
        world.AddComponent(new Air { HazeColour = Colour.Parse("7E9C62") });
        var eye = new SceneObject("camera");
        eye.Transform.SetParent(world.Transform);
        // Looks down at 45 degrees from about 212 units away. With so narrow a field of view, near
        // and far rows look almost equally large.
        eye.Transform.LocalPosition = new(0, 150, -150);
        var camera = eye.AddComponent<Camera>();
        camera.FieldOfView = 5.8f;
        camera.LookAt(default);
        var canvas = Exhibits.AddCanvas();
        foreach (var (row, name) in names.Index())
        {
            for (var column = 0; column < columns; column++)
            {
                var made = make(row, column);
                made.Transform.SetParent(world.Transform);
                // Columns are centred on zero: seven of them run from -4.35 to 4.35.
                made.Transform.LocalPosition = new((column - (columns - 1) / 2f) * ColumnGap, 0, Depth(row));
            }
            var label = new SceneObject(name, flat: true);
            label.Transform.SetParent(canvas.Transform);
            label.Rect.SizeDelta = new(1240, 40);
            // The label lies on the flat canvas, so a point in front of the row is taken through
            // the camera to the screen and from there to the canvas. The camera must already be in
            // place.
            label.Transform.Position = Screen.ScreenToWorld(camera.WorldToScreen(new(0, 0, Depth(row) - .9f))!.Value);
            var text = label.AddComponent<Text>();
            (text.Style, text.Value, text.Align) = (TextStyle.Find("small")!, name, -1);
        }
    }

    static void ShowPortraits(IEnumerable<FigureModel> units)
    {
        const int Columns = 6;
        var canvas = Exhibits.AddCanvas(Exhibits.Background);
        foreach (var (place, unit) in units.Index())
        {
            var frame = new SceneObject(unit.Name, flat: true);
            frame.Transform.SetParent(canvas.Transform);
            frame.Rect.SizeDelta = new(192, 212);
            // Fills rows of six from the top: place 7 is the second in the second row, at -312,
            // 792.
            frame.Rect.AnchoredPosition = new((place % Columns - (Columns - 1) / 2f) * 208, 1020 - place / Columns * 228);
            frame.AddComponent<RawImage>().Texture = Portraits.Of(unit);
        }
    }

    /// <summary>
    /// Row 0 lies farthest from the camera, at 11.9, and row 7 nearest, at -11.9. A sheet with
    /// fewer rows fills from the far end and leaves the near one empty.
    /// </summary>
    static float Depth(int row) => ((RowsOfSheet - 1) / 2f - row) * RowGap;
}
