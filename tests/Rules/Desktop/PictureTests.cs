/*
 * Draws a small scene with a form over it, saves one frame and compares single pixels with the
 * colours they should have. Build writes the content files into the stage's folder, loads them and
 * puts scene and form in place; TakePicture lets the stage run, then saves and decodes the
 * picture; AreAlike forgives small differences. The places looked at depend on the boxes in World
 * and Form, so whoever moves a box there must move its place too. Tests of the "host" collection
 * do not run side by side, because they share static state such as GameHost.Current and Screen.
 */
using OrvEngine;
using SkiaSharp;

namespace OrvTests;

/// <summary>Draws a small scene as players see it, and looks at single places of the picture.</summary>
[Collection("host")]
public sealed class PictureTests
{
    const string World = """
        <World sky="80B0F0 80B0F0 80B0F0" vignette=".5">
          <Camera at="0 5 -12" turn="8 0"/>
          <Ground area="-30 -10 30 30" grass="60A040 60A040"/>
          <Prop model="block" at="-1 0 0"/>
          <Figure model="block" at="-.5 0 2" team="red"/>
          <Play effect="lamp" at="1 4.2 0"/>
        </World>
        """;

    /// <summary>
    /// The mask spans 80 to 280 from the top and its image 180 to 380, so red shows only down to
    /// 280. The white glass has CC, which is .8, times alpha .625, which makes one half: E04030
    /// below it becomes F0A098.
    /// </summary>
    const string Form = """
        <Form>
          <Mask box="80 80 500 200"><Image colour="E04030" box="0 100 500 200"/></Mask>
          <Image colour="303050" box="700 80 500 100"/>
          <Image name="bar" colour="F0C030" fill="left" box="700 80 500 100"/>
          <Image art="flag" box="80 440 200 200"/>
          <Text name="letter" colour="303050" size="200" box="380 440 200 200"/>
          <Image art="frame" box="700 240 500 400"/>
          <Image colour="FFFFFFCC" alpha=".625" box="950 240 250 400"/>
          <ScenePicture scene="world" box="80 700 500 400"/>
        </Form>
        """;

    // Red above blue, and a golden edge. The frame is the same drawing, cut in nine.
    const string Flag = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
          <rect width="100" height="100" fill="#F0C030"/>
          <rect x="20" y="20" width="60" height="30" fill="#E04030"/>
          <rect x="20" y="50" width="60" height="30" fill="#3050E0"/>
        </svg>
        """;

    // Where on the canvas, measured like the boxes above, and what is seen there.
    static readonly (int X, int Y, string Colour, string What)[] sPlaces =
    [
        (330, 230, "E04030", "the row, inside its mask"),
        (330, 330, "80B0F0", "the sky, where the mask cuts the row"),
        (760, 130, "F0C030", "the bar, which is filled to a third"),
        (960, 130, "303050", "the bar's track beyond that"),
        (180, 500, "E04030", "the upper half of the flag"),
        (480, 540, "303050", "the letter I"),
        (760, 300, "E04030", "the inside of the frame, close to its edge"),
        (1150, 300, "F0A098", "the same behind white glass"),
        (100, 710, "6B8FCD", "the dark corner of the scene's picture, through which nothing shines"),
        (150, 1060, "7CBA5D", "grass, at the lower edge of the scene's picture"),
        (936, 890, "FFFFFF", "the light of the lamp"),
        (840, 800, "80B0F0", "the sky, beside that light"),
        (340, 1800, "2956A9", "the front of the blue tower"),
        (460, 1530, "5190FF", "the top of the tower, before the red soldier"),
        (560, 1700, "B12F25", "the soldier"),
        (700, 1970, "365841", "the shadow of the tower"),
        (800, 1810, "365841", "the shadow of the soldier"),
        (1000, 2000, "6FA15B", "grass in the sun"),
    ];

    [Fact]
    public void A_small_scene_looks_as_it_should()
    {
        using var stage = new EngineStage(draws: true);
        Build(stage);
        using var picture = TakePicture(stage);
        // Differences are gathered instead of asserted one by one, so that a single run names them
        // all.
        var wrong = new List<string>();
        foreach (var (x, y, colour, what) in sPlaces)
        {
            // Places are given in the units of the boxes; Screen.Scale turns them into pixels of
            // the saved picture.
            var (seen, meant) = (picture.GetPixel((int)(x * Screen.Scale), (int)(y * Screen.Scale)), SKColor.Parse(colour));
            if (!AreAlike(seen, meant)) wrong.Add($"{what}: {seen} instead of {meant}");
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    static void Build(EngineStage stage)
    {
        stage.Write("art/icons/flag.svg", Flag);
        stage.Write("art/kit/frame.svg", Flag);
        // The drawing keeps 20 of its 100 units at each side. Simply stretched to 500 by 400, its
        // golden edge would be 100 wide and 80 high and would cover the place looked at, which
        // lies 60 inside both edges.
        stage.Write("art/margins/kit.txt", "frame 100 100 20 20 20 20");
        stage.Write("models/clips.txt", "clip idle 1\nclip attack.swing 1");
        stage.Write("models/figures.txt", "paint team=2F6BE8\nkit block\n body b team 0 0 0 1 2 1\nunit block Block 1 = block");
        stage.Write("effects/lamps.txt", "effect lamp 1 loop\n glow 1 FFFFFF size=.8 life=0");
        stage.Write("scenes/world.xml", World);
        stage.Write("ui/form.xml", Form);
        // Everything has to be written by now, as the templates found below come from the files in
        // this folder.
        Templates.Load(new(stage.Folder));
        Templates.Find("scenes/world")!.Instantiate();
        var canvas = new SceneObject("canvas", flat: true);
        canvas.AddComponent<Canvas>();
        var form = Templates.Find("prefabs/ui/form")!.Instantiate(canvas.Transform).Transform;
        // A third of 500 ends the bar near 867, between the two places looked at, 760 and 960.
        form.Find("bar")!.GetComponent<Image>()!.Fill = 1 / 3f;
        form.Find("letter")!.GetComponent<Text>()!.Value = "I";
    }

    static SKBitmap TakePicture(EngineStage stage)
    {
        // The picture of the scene is ready after a few frames.
        stage.Frame(5);
        var file = Path.Combine(stage.Folder, "picture.png");
        GameHost.Current.SavePicture(file);
        return SKBitmap.Decode(file);
    }

    // Graphics cards differ a little.
    static bool AreAlike(SKColor a, SKColor b) =>
        Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue) < 30;
}
