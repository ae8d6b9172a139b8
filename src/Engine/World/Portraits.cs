using System.Numerics;

namespace OrvEngine;

/// <summary>How a portrait is cut: for a card, for a tall one, or the face alone.</summary>
public enum PortraitCut { Card, Tall, Face }

/// <summary>Pictures of the figures themselves, each drawn once, when it is first asked for.</summary>
public static class Portraits
{
    // Archers turn the other shoulder forward, or the bow would hide them.
    const float Distance = 6, Turn = 208, ArcherTurn = 150;

    readonly record struct Cut(int Width, int Height, float Lens, bool Bare)
    {
        public float Shape => (float)Width / Height;
    }

    static readonly Dictionary<PortraitCut, Cut> sCuts = new()
    {
        [PortraitCut.Card] = new(288, 318, 10.8f, Bare: false),
        [PortraitCut.Tall] = new(340, 460, 11.5f, Bare: false),
        [PortraitCut.Face] = new(288, 288, 8.5f, Bare: true),
    };

    static readonly Dictionary<(string, PortraitCut), RenderTexture> sPictures = [];

    /// <param name="tones">Blue unless given. A model keeps those that it was first drawn in.</param>
    public static Texture Of(FigureModel model, PortraitCut cut = PortraitCut.Card, Tones? tones = null)
    {
        if (sPictures.TryGetValue((model.Name, cut), out var known)) return known;
        var (width, height, lens, bare) = sCuts[cut];
        // A small window needs fewer pixels; some cards are shown larger than their cut.
        var detail = Math.Clamp(Screen.Scale * 4 / 3, .5f, 1);
        var picture = sPictures[(model.Name, cut)] = new((int)MathF.Round(width * detail), (int)MathF.Round(height * detail));
        Pose(model, tones ?? Tones.Blue, picture, lens, bare, missed: () => sPictures.Remove((model.Name, cut)));
        return picture;
    }

    /// <summary>The cut that suits a frame of this size.</summary>
    public static PortraitCut CutFor(Vector2 frame) => sCuts.MinBy(cut => MathF.Abs(cut.Value.Shape - frame.X / frame.Y)).Key;

    internal static void Clear()
    {
        foreach (var picture in sPictures.Values) picture.Dispose();
        sPictures.Clear();
    }

    // A stage of its own, away from every scene, with a camera that looks at it alone.
    static void Pose(FigureModel model, Tones tones, RenderTexture picture, float lens, bool bare, Action missed)
    {
        var stage = new SceneObject("portrait");
        Scenes.Keep(stage);
        stage.AddComponent(new Air { Sun = Vector3.Normalize(new(-.7f, .7f, -.8f)) });
        var figure = new SceneObject("figure");
        figure.Transform.SetParent(stage.Transform);
        figure.Transform.LocalScale = new(1 / model.Scale);
        figure.Transform.LocalRotation = Rotations.Yaw(model.Shoots ? ArcherTurn : Turn);
        var worn = figure.AddComponent<Figure>();
        (worn.Model, worn.Tones, worn.Bare) = (model, tones, bare);
        worn.ShowJoint(Joints.Tail, false);
        worn.Player!.Play("idle");

        var eyes = model.Pivots[Joints.Head].Y + model.Pivots[Joints.Body].Y;
        var lookout = new SceneObject("camera");
        lookout.Transform.SetParent(stage.Transform);
        lookout.Transform.LocalPosition = new(.3f, eyes + .77f, -Distance);
        var camera = lookout.AddComponent<Camera>();
        (camera.FieldOfView, camera.Target, camera.Subject) = (lens, picture, figure);
        camera.LookAt(new(0, eyes + .02f, 0));
        stage.AddComponent(new Glance(camera, missed));
    }

    // Takes the picture and ends the stage. A page full of new cards would stand still for them, so they take turns,
    // after the frame that makes them.
    sealed class Glance(Camera camera, Action missed) : Component
    {
        const int MostInFrame = 2;

        static (int Frame, int Taken) sTurns;

        readonly int mMadeIn = Time.Frame;

        protected internal override void OnCreated() => (camera.Draws, camera.Glances) = (false, true);

        protected internal override void OnLateUpdate()
        {
            if (sTurns.Frame != Time.Frame) sTurns = (Time.Frame, 0);
            if (camera.Draws) Object.Destroy();
            else if (Time.Frame > mMadeIn) camera.Draws = sTurns.Taken++ < MostInFrame;
        }

        protected internal override void OnDestroyed()
        {
            if (!camera.Draws) missed();
        }
    }
}
