using OrvEngine;

namespace OrvGame;

/// <summary>Marks a place of a scene on which a unit may stand.</summary>
public sealed class Slot : Component
{
    public int index { get; set; }
}

/// <summary>Knows the places that a scene marks for each side, in the order of the scene.</summary>
public sealed class WorldEnvironment : Component
{
    public SceneObject playerSlotTransParent, zombieSlotTransParent;

    public Slot[] playerSlots => field ??= [.. playerSlotTransParent.GetAllInChildren<Slot>()];
    public Slot[] zombieSlots => field ??= [.. zombieSlotTransParent.GetAllInChildren<Slot>()];
}
