namespace OrvEngine;

/// <summary>A named piece of motion.</summary>
public class Clip(string name, float length, bool loop = false)
{
    public const float FramesPerSecond = 30;

    public string Name { get; } = name;

    /// <summary>Seconds at normal speed.</summary>
    public float Length { get; } = length;

    public bool Loop { get; } = loop;

    /// <summary>Moves what the clip moves. A figure's clips leave this to the drawing, which reads the player's clock.</summary>
    public virtual void Apply(ClipPlayer player, float before, float now) { }
}
