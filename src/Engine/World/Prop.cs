namespace OrvEngine;

/// <summary>A thing that stands somewhere: a tent, a wall, a tree.</summary>
public sealed class Prop : Scenery
{
    public required FigureModel Model { get; init; }

    public Tones Tones { get; init; } = Tones.Blue;

    public bool ThrowsShadow { get; init; } = true;

    internal override void Build(SceneryMesh into)
    {
        var place = Transform.World;
        place.M42 += into.HeightAt(place.M41, place.M43);
        into.AddModel(Model, place, Tones, ThrowsShadow);
    }
}
